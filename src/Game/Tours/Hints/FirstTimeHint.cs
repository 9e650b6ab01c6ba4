using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Points at something until the player has used it once, and never again.</summary>
public abstract class FirstTimeHint : Component
{
    /// <summary>The finger or the highlight.</summary>
    [Authored] SceneObject hintVisual = null!;

    /// <summary>Real seconds for which it waits for the save.</summary>
    [Authored(Min = 0)] float readyTimeout = 10;

    /// <summary>Stored at the first use.</summary>
    protected abstract string TutorialId { get; }

    /// <summary>Whether the thing can be used now.</summary>
    protected abstract bool IsInviting { get; }

    /// <summary>The time between two looks at that.</summary>
    protected virtual Wait Pause => Wait.NextFrame();

    /// <summary>Calls <see cref="CompleteAndHide"/> at the use that ends the hint, until the scope ends.</summary>
    protected abstract void Subscribe(Scope scope);

    protected override void OnEnable()
    {
        hintVisual.SetActive(false);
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
        if (!SaveGameBridge.IsReady) yield return SaveWait.AtMost(readyTimeout);
        if (!SaveGameBridge.IsReady || SaveGameBridge.IsTutorialCompleted(TutorialId)) yield break;

        Subscribe(WhileEnabled);
        yield return Wait.NextFrame();
        while (true)
        {
            hintVisual.SetActive(IsInviting);
            yield return Pause;
        }
    }
}
