using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>The tips of the loading screen.</summary>
public sealed class LoadingMessagesSO : Asset
{
    /// <summary>Each should fit on two lines.</summary>
    [Authored] public List<string> Messages { get; init; } = [];
}

/// <summary>Shows one tip after another: each once before any comes again, and none twice in a row.</summary>
public sealed class LoadingMessageRotator : Component
{
    /// <summary>The tips.</summary>
    [Authored] LoadingMessagesSO messages = null!;

    /// <summary>Real seconds for which a tip stays.</summary>
    [Authored(Min = 0)] float displayDuration = 3;

    /// <summary>Seconds of each fade; a slower one would show how few frames the warm-up leaves.</summary>
    [Authored(Min = 0)] float fadeDuration = 0.35f;

    readonly List<string> bag = [];
    string? lastShown;

    Group Fader => Object.Require<Group>();

    /// <summary>Starts anew with a fresh shuffle, and shows the first tip at once.</summary>
    public void StartRotation()
    {
        StopRotation();
        if (messages.Messages.Count == 0)
            return;

        bag.Clear();
        ShowNext();
        Run(Rotate());
    }

    /// <summary>Stops, leaving the tip fully visible.</summary>
    public void StopRotation()
    {
        StopRoutines();
        Fader.SetActive(true);
    }

    protected override void OnDisable() => StopRotation();

    IEnumerator<Wait> Rotate()
    {
        while (true)
        {
            yield return Wait.RealSeconds(displayDuration);
            yield return FadeTo(0);
            ShowNext();
            yield return FadeTo(1);
        }
    }

    Wait FadeTo(float alpha)
    {
        var fade = Fader.TweenAlpha(alpha, fadeDuration).Unscaled();
        return Wait.Until(() => !fade.IsRunning);
    }

    void ShowNext()
    {
        if (bag.Count == 0)
            RefillBag();

        lastShown = bag[^1];
        bag.RemoveAt(bag.Count - 1);
        if (lastShown != "")
            Object.Require<Label>().Text = lastShown;
    }

    void RefillBag()
    {
        bag.AddRange(messages.Messages);
        Chance.Shuffle(bag);
        if (bag[^1] == lastShown)
            (bag[0], bag[^1]) = (bag[^1], bag[0]);
    }
}
