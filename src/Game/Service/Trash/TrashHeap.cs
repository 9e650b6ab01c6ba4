namespace Sunmerra.Service;

/// <summary>What lies in the trash trolley. Its children are the pieces; each one collected shows the next.</summary>
public sealed class TrashHeap : Component
{
    const float SettleSeconds = 0.25f;

    int shown;

    public void Grow()
    {
        if (shown == Object.Children.Count) return;
        var piece = Object.Children[shown++];
        var size = piece.LocalScale;
        piece.LocalScale = size / 2;
        piece.SetActive(true);
        piece.TweenScale(size, SettleSeconds).Eased(Ease.OutBack);
    }

    protected override void OnCreate()
    {
        foreach (var piece in Object.Children) piece.SetActive(false);
    }
}
