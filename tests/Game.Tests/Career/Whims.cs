using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Requests;
using Tests.Briefing;
using Tests.Flights;
using static Sunmerra.Core.Consts.RewardedNames;
using Offers = Tests.Hud.AnsweringOffers;

namespace Tests.Career;

/// <summary>
/// The choices that a career makes in its flights. They go by what has yet to be met, never by a flight's number or a
/// price: an emergency is first met without its equipment and won by a video, then lost, and from then on won.
/// </summary>
sealed class Whims
{
    public const string Interstitial = "an interstitial", GemsForSupplies = "supplies for gems";

    const string Declined = "an offer declined", Lost = "an emergency lost", Won = "an emergency won";
    const string Sale = "a sale", Cleaning = "a seat cleaned";

    static readonly IReadOnlyDictionary<ItemType, string> EquipmentVideos = new Dictionary<ItemType, string>
    {
        [ItemType.FireExtinguisher] = FireExtinguishRewardedPlacement,
        [ItemType.FirstAidKit] = FirstAidKitRewardedPlacement,
        [ItemType.VomitBags] = VomitBagRewardedPlacement,
    };

    readonly TestPlayer player;
    readonly Sightings sightings;

    public Whims(TestPlayer player, Sightings sightings)
    {
        (this.player, this.sightings) = (player, sightings);
        sightings.Expect(Declined, Lost, Won, Sale, Cleaning, Interstitial, GemsForSupplies);
        Order.Wants = IsWanted;
        Order.Browsing += Splurge;
        player.Repertoire.Get<Freezing>().Before = IsToBeLost;
        player.Repertoire.Get<Offers>().Answered += NoteRefusal;
        EventManager.Subscribe<SatisfactionRegistered>(NoteDeed);
        EventManager.Subscribe<FireExtinguished>(fire => sightings.Note(fire.Success ? Won : Lost));
        EventManager.Subscribe(Consts.EventNames.InterstitialClosed, () => sightings.Note(Interstitial));
    }

    /// <summary>Whether this flight's order is for the best of everything, whatever it costs.</summary>
    bool IsLavish => Order.Stars > 1;

    OrderingSupplies Order => player.Repertoire.Get<OrderingSupplies>();

    bool HasWatchedForAWish => Extra.All.Any(extra => sightings.HasWatched(extra.Placement));

    /// <summary>The reports have no name for that video, and would warn of it.</summary>
    static bool IsAskedForCoffee => Interactor.InstanceIfExists?.Current switch
    {
        NPCInteractable guest => guest.GetServingArea()?.GetOrderType() == OrderType.Coffee,
        PilotInteractable => PilotNpc.HasActiveRequest(PilotRequestType.Coffee),
        _ => false,
    };

    /// <summary>Call before each flight. Extras stay unbought until their offer has been taken and declined.</summary>
    public void Plan(Random dice)
    {
        var isLavish = sightings.HasMet(Declined) && (dice.Next(3) == 0 || !sightings.HasWatched(X2ContentMoney));
        Order.Stars = isLavish ? 3 : 1;
    }

    /// <summary>Call before every frame.</summary>
    public void Reconsider()
    {
        if (World.First<CountdownBase>() is not { } clock)
        {
            var refuses = !sightings.HasMet(Declined) && HasWatchedForAWish || IsAskedForCoffee;
            player.Repertoire.Get<Offers>().Always = refuses ? Offers.Answer.NoThanks : null;
            return;
        }
        player.Repertoire.Get<Offers>().Always = null;
        if (clock.GetRemainingSeconds() > 0) return;
        sightings.Note(LossOf(clock));
        sightings.Note(Lost);
    }

    static string LossOf(CountdownBase clock) => $"{clock.GetType().Name} ran out";

    static string? VideoFor(ContentSubCategorySo supply) =>
        Extra.All.FirstOrDefault(extra => extra.Supply == supply.ItemType)?.Placement
        ?? EquipmentVideos.GetValueOrDefault(supply.ItemType);

    bool IsWanted(ContentSubCategorySo supply) => VideoFor(supply) is not { } video || sightings.HasWatched(video)
        || IsLavish && !sightings.HasWatched(X2ContentMoney) && !EquipmentVideos.ContainsKey(supply.ItemType);

    bool IsToBeLost(CountdownBase clock) => !sightings.HasMet(LossOf(clock))
        && !TaskRunner.Instance.HasConsumedAdSkipForBucket(TaskRunner.AdSkipBucket.Emergency)
        && sightings.HasWatched(clock switch
        {
            FireCountdown => FireExtinguishRewardedPlacement,
            VomitingCountdown => VomitBagRewardedPlacement,
            _ => FirstAidKitRewardedPlacement,
        });

    /// <summary>Goes over the budget by video and by gems, and has it doubled once both have been tried.</summary>
    void Splurge()
    {
        if (!IsLavish) return;
        var supplies = ContentManager.Instance;
        var left = supplies.GetAllCategories()
            .SelectMany(category => category.SubCategories.Where(item => !category.IsService || item.StarRating == 3))
            .Where(item => IsWanted(item) && supplies.IsUnlocked(item) && !supplies.IsPurchased(item));
        foreach (var item in left)
        {
            if (player.Pressable(item.Name).FirstOrDefault() is not { } card) continue;
            if (supplies.CanPurchaseWithContentMoney(item))
            {
                player.Press(card);
            }
            else if (supplies.CanAffordGemAlternate(item))
            {
                player.Press(card);
                if (player.TryPress("GemConfirm/ApplyButton")) sightings.Note(GemsForSupplies);
            }
            else if (supplies.ShouldUseRewardedAdUnlock(item) && !sightings.HasWatched(PreFlightBriefingContentUnlock))
            {
                player.TryWatch(item.Name);
            }
        }
        if (sightings.HasWatched(PreFlightBriefingContentUnlock) && sightings.HasMet(GemsForSupplies))
            player.TryWatch("RewardedAdButton");
    }

    void NoteRefusal(Offers.Answer answer)
    {
        if (answer == Offers.Answer.NoThanks) sightings.Note(Declined);
    }

    void NoteDeed(SatisfactionRegistered deed)
    {
        if (deed is (SatisfactionType.DutyFree, true, _)) sightings.Note(Sale);
        if (deed is (SatisfactionType.CleanRandomSeat, true, _)) sightings.Note(Cleaning);
    }
}
