using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Points at something until the player has used it once, and never again.</summary>
public abstract class FirstTimeHint : Component
{
    /// <summary>The finger or the highlight.</summary>
    [Authored] SceneObject hintVisual = null!;

    /// <summary>Stored at the first use.</summary>
    protected abstract string TutorialId { get; }

    /// <summary>Whether the thing can be used now.</summary>
    protected abstract bool IsInviting { get; }

    /// <summary>Calls <see cref="CompleteAndHide"/> at the use that ends the hint, until the scope ends.</summary>
    protected abstract void Subscribe(Scope scope);

    protected override void OnEnable()
    {
        hintVisual.SetActive(false);
        if (!SaveGameBridge.IsReady || SaveGameBridge.IsTutorialCompleted(TutorialId)) return;
        Subscribe(WhileEnabled);
        Run(Follow());
    }

    protected override void OnDisable() => hintVisual.IfAlive()?.SetActive(false);

    protected void CompleteAndHide()
    {
        SaveGameBridge.MarkTutorialCompleted(TutorialId);
        Enabled = false;
    }

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.NextFrame();
            hintVisual.SetActive(IsInviting);
        }
    }
}
