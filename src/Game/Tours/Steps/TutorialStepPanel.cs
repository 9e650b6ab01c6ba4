using Engine.Interface;
using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>
/// All that is seen and heard of a tour. It lies over the screen that it explains, and Escape does nothing meanwhile.
/// </summary>
public sealed class TutorialStepPanel : Component
{
    const float LookSeconds = 0.25f;

    /// <summary>Seconds in which nobody has read a step yet, so that no tap ends it.</summary>
    [Authored(Min = 0)] float unreadSeconds = 1;

    /// <summary>Seconds that a deed may be out of reach before a tap is taken in its place.</summary>
    [Authored(Min = 0)] float patienceSeconds = 3;

    [Child] Modal layer = null!;
    [Child] TutorialSpotlightOverlay spotlightOverlay = null!;
    [Child] Button tapAnywhereButton = null!;
    [Child] StepCard card = null!;
    [Child] TutorialHand hand = null!;
    [Child] FlyingRewards flyingRewards = null!;

    SoundSource? voice;

    /// <summary>The player has clicked anywhere, or pressed a key, on a step that allows it.</summary>
    public Signal Tapped => tapAnywhereButton.Clicked;

    /// <summary>The tour that it shows.</summary>
    public GuidedTour? Tour { get; private set; }

    /// <summary>How many tours have begun on it.</summary>
    public int ToursBegun { get; private set; }

    /// <summary>Whether it keeps out of sight and out of the way, for a popup that has to be answered.</summary>
    public bool StandsAside { set => layer.Object.Require<Group>().SetActive(!value); }

    /// <summary>Dims the screen for a tour.</summary>
    public void Open(GuidedTour tour)
    {
        (Tour, StandsAside) = (tour, false);
        ToursBegun++;
        layer.Object.SetActive(true);
        spotlightOverlay.Show(null);
        card.Hide();
        EndStep();
    }

    /// <summary>Gives the screen back.</summary>
    public void Close()
    {
        Tour = null;
        EndStep();
        layer.Object.SetActive(false);
    }

    /// <summary>Draws a step, counted from 0 among so many.</summary>
    public void Show(TutorialStep step, int index, int count, string counterFormat, SpotlightBinding? binding)
    {
        card.Show(step, index, count, counterFormat, binding?.PanelPosition ?? default);
        spotlightOverlay.Show(binding?.Target);
        if (step.IsCondition || step.ShowSequentialHandsOnStart) hand.PointAt(binding?.FindHands() ?? []);
        if (!step.IsCondition)
        {
            Run(AwaitTap());
            return;
        }

        card.InvitesTap = false;
        layer.KeyboardArea = binding?.Target;
        Run(AwaitDeed(step));
    }

    /// <summary>Moves the finger to a control from another of its name.</summary>
    public void PointAt(Control choice)
    {
        if (hand.Target?.Object.Name == choice.Object.Name) hand.PointAt([choice]);
    }

    /// <summary>Has the guide speak after so many real seconds, unless the step is over by then.</summary>
    public void PlayStepAudio(TutorialStep step, float delay) => Run(Speak(step, delay));

    /// <summary>Ends the voice, the finger and all input, until the next step is drawn.</summary>
    public void EndStep()
    {
        StopRoutines();
        voice.StopSound();
        voice = null;
        hand.PointAt([]);
        tapAnywhereButton.Interactable = false;
        tapAnywhereButton.IsTouchable = true;
        layer.KeyboardArea = null;
        Screens.Focus(null);
    }

    /// <summary>Puts the card away, and sends what it promised to a counter.</summary>
    public Tween PlayReward(int amount, Element counter, Element? lit)
    {
        spotlightOverlay.Show(lit);
        card.Close();
        return flyingRewards.Fly(amount, card.RewardImage, counter);
    }

    IEnumerator<Wait> AwaitTap()
    {
        card.InvitesTap = false;
        tapAnywhereButton.IsTouchable = true;
        layer.KeyboardArea = null;
        yield return Wait.RealSeconds(unreadSeconds);
        card.InvitesTap = tapAnywhereButton.Interactable = true;
        while (true)
        {
            // With the focus in place, the first Enter already goes on.
            if (Screens.TopModal == layer && Screens.Focused is null) Screens.Focus(tapAnywhereButton);
            if (Screens.TopModal == layer && Input.WasPressed(GameKeys.Take)) tapAnywhereButton.Click();
            yield return Wait.NextFrame();
        }
    }

    IEnumerator<Wait> AwaitDeed(TutorialStep step)
    {
        tapAnywhereButton.IsTouchable = false;
        for (var blocked = 0f; blocked < patienceSeconds;)
        {
            yield return Wait.RealSeconds(LookSeconds);
            blocked = Screens.TopModal != layer || spotlightOverlay.HasWayThrough ? 0 : blocked + LookSeconds;
        }

        Log.Warning($"Nothing can be pressed for the tour's step '{step.Heading}'; a tap will do instead.");
        spotlightOverlay.Hide();
        hand.PointAt([]);
        Run(AwaitTap());
    }

    IEnumerator<Wait> Speak(TutorialStep step, float delay)
    {
        if (delay > 0) yield return Wait.RealSeconds(delay);
        if (VoiceMute.Muted) yield break;
        if (step.AudioClip is { } clip) voice = SoundManager.Instance.PlayClip(clip, isVoice: true);
        else if (step.StepSound != ESoundType.None) voice = step.StepSound.Play();
    }
}
