namespace Tervani.CrossPromo;

/// <summary>A screen with the square and the icons, for which the game itself has no place.</summary>
public sealed class CrossPromoSample : Component
{
    public static void Open()
    {
        if (World.First<CrossPromoSample>() is null)
            Engine.Content.Template(nameof(CrossPromoSample)).Spawn(Core.Scene);
    }

    public void Close() => Object.Destroy();
}
