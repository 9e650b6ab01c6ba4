using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.DutyFree;

/// <summary>What is seen and heard of the terminal itself: its screen, its keys and its paper.</summary>
public sealed class PosDevice : Component
{
    const float KeyTravel = 0.002f, KeySeconds = 0.06f, PrintSeconds = 1.4f, StowSeconds = 0.35f;
    const int ReadingDots = 4;

    /// <summary>From the hand to where it is out of sight.</summary>
    static readonly Vector3 Stowed = new(0, -0.12f, -0.3f);

    [Child] Label posScreenText = null!;
    [Child] Label status = null!;

    /// <summary>Grows along its z as it is printed.</summary>
    [Child] SceneObject receipt = null!;

    /// <summary>Comes up into view.</summary>
    public void Raise()
    {
        Tween.KillAll(Object);
        Object.LocalPosition = Stowed;
        Object.TweenLocalMove(Vector3.Zero, StowSeconds).Eased(Ease.OutCubic);
        receipt.SetActive(false);
        Show("0$", "Amount");
    }

    /// <summary>Sinks out of view, and is gone after so many seconds.</summary>
    public Tween Lower(float seconds) =>
        Object.TweenLocalMove(Stowed, StowSeconds).Eased(Ease.InCubic).Delayed(seconds - StowSeconds);

    public void Show(string amount, string state) => (posScreenText.Text, status.Text) = (amount, state);

    /// <summary>Presses one of its keys along with the numpad's.</summary>
    public void Press(string key, string entry)
    {
        posScreenText.Text = entry;
        if (Object.FindDeep($"key_{key}") is not { } cap || Tween.AnyRunning(cap)) return;
        cap.TweenLocalMove(cap.LocalPosition - Vector3.UnitY * KeyTravel, KeySeconds).Looped(2, Looping.BackAndForth);
    }

    /// <summary>Adds the reading of a card, in so many seconds, to a sequence.</summary>
    public void AppendReading(Sequence sequence, float seconds)
    {
        foreach (int dots in Enumerable.Range(1, ReadingDots))
        {
            sequence.Call(() =>
            {
                status.Text = new string('•', dots);
                ESoundType.DigitalClick1.Play();
            });
            sequence.Pause(seconds / ReadingDots);
        }
        sequence.Call(() =>
        {
            status.Text = "Approved";
            ESoundType.Purchase.Play();
        });
    }

    /// <summary>Prints the receipt.</summary>
    public void ReceiptStarted()
    {
        ESoundType.ReceiptPrint.Play();
        receipt.SetActive(true);
        receipt.LocalScale = new(1, 1, 0.01f);
        receipt.TweenScale(Vector3.One, PrintSeconds).Eased(Ease.Linear);
    }
}
