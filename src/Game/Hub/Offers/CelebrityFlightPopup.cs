using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Offers, for nothing, to fly two famous guests in place of the cabin that is due.</summary>
public sealed class CelebrityFlightPopup : FlightOfferPopup
{
    /// <summary>Who they are, in the order in which the passengers' spawner lets the pairs fly.</summary>
    [Authored] List<Guests> pairs = [];

    [Child] Image firstGuest = null!;
    [Child] Image secondGuest = null!;
    [Child] Label introduction = null!;
    [Child] Button acceptButton = null!;

    protected override FlightBuffConfigSO Worth => DataManager.Instance.CelebrityFlightConfig;

    public override void Show(Action closed)
    {
        var due = pairs[SaveGameBridge.GetCelebrityPairIndex() % pairs.Count];
        (firstGuest.Sprite, secondGuest.Sprite, introduction.Text) = (due.First, due.Second, due.Introduction);
        base.Show(closed);
    }

    public override void Check(Problems problems) => problems.Require(pairs.Count > 0, nameof(pairs), "there is none");

    protected override void OnCreate()
    {
        base.OnCreate();
        acceptButton.Clicked.Add(() => Answer(isTaken: true));
    }

    protected override void SetTaken(bool isTaken) => DataManager.Instance.SetCelebrityFlight(isTaken);

    /// <summary>Two who fly together.</summary>
    [Authored]
    public sealed class Guests
    {
        /// <summary>The portrait at the left.</summary>
        public Sprite First { get; init; } = null!;

        /// <summary>The portrait at the right.</summary>
        public Sprite Second { get; init; } = null!;

        /// <summary>Who they are and why they want the aircraft to themselves.</summary>
        public string Introduction { get; init; } = "";
    }
}
