using Engine.Interface;

namespace Platform.Pages;

/// <summary>Asks whether the player is of an age, where the law of the region wants that known.</summary>
public sealed class AgeQuestion : Page
{
    public const string OldEnough = "Granted";
    public const string TooYoung = "Denied";
    public const string Declined = "Declined";

    [Child] Label question = null!;
    [Child] Button older = null!;
    [Child] Button younger = null!;
    [Child] Button decline = null!;

    /// <summary>Asks; the answer is one of this class's three constants.</summary>
    public void Show(int requiredAge, Action<string> answered)
    {
        foreach (var label in (Label[])[question, older, younger]) label.Text = string.Format(label.Text, requiredAge);
        older.Clicked.Add(() => Finish(OldEnough));
        younger.Clicked.Add(() => Finish(TooYoung));
        decline.Clicked.Add(() => Finish(Declined));

        void Finish(string status)
        {
            Close();
            answered(status);
        }
    }
}
