/*
 * Checks the rules of the event bus: who hears a raise, what happens when listeners change or fail
 * during one, and how a scope ends a subscription. Listeners write into the shared list heard,
 * which is compared with the expected order after the triggers. The test class is created anew for
 * each test, so that list and the host start fresh every time. Faults in subscribing or in a
 * listener are not thrown at the caller but logged as errors, which ExpectError looks for.
 */
using Sunmerra.Core;

namespace Tests.Core;

public sealed class EventBusTests : IDisposable
{
    readonly TestHost host = new();
    readonly List<string> heard = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void ChangesDuringADeliveryCountFromTheNextOne()
    {
        EventManager.Subscribe("Bell", First);
        EventManager.Subscribe("Bell", Second);

        // The first raise still reaches Second, although First has just removed it, and does not
        // yet reach the late listener. The second raise finds only that one.
        EventManager.Trigger("Bell");
        EventManager.Trigger("Bell");

        Assert.Equal(["first", "second", "late"], heard);

        void First()
        {
            heard.Add("first");
            EventManager.Unsubscribe("Bell", First);
            EventManager.Unsubscribe("Bell", Second);
            EventManager.Subscribe("Bell", () => heard.Add("late"));
        }
    }

    [Fact]
    public void AListenerHearsOnlyItsOwnKindOfRaise()
    {
        EventManager.Subscribe("Bell", () => heard.Add("plain"));
        EventManager.Subscribe<GemUpdated>("Bell", gems => heard.Add($"{gems.CurrentGem} gems"));
        EventManager.Subscribe<MoneyUpdated>("Bell", _ => heard.Add("money"));

        // A raise with a payload reaches only listeners of that payload type, and one without
        // reaches only the plain ones. Names are case-sensitive, so "bell" reaches nobody.
        EventManager.Trigger("Bell", new GemUpdated(3));
        EventManager.Trigger("bell");
        EventManager.Trigger("Bell");

        Assert.Equal(["3 gems", "plain"], heard);
    }

    [Fact]
    public void APayloadNamesItsEventAndAListenerThatCouldNeverHearIsReported()
    {
        EventManager.Subscribe<SceneLoadedEvent>(Consts.EventNames.SceneLoaded, _ => heard.Add("by name"));
        EventManager.Subscribe<SceneLoadedEvent>(_ => heard.Add("by payload"));
        // Known events have a fixed payload type, so this listener and the plain one below could
        // never be called. Both are reported as errors.
        EventManager.Subscribe<GemUpdated>(Consts.EventNames.SceneLoaded, _ => heard.Add("gems"));
        EventManager.Subscribe(Consts.EventNames.MoneyUpdated, () => heard.Add("plain"));

        // The name is left out because the payload type determines it; a listener that subscribed
        // by name hears this as well.
        EventManager.Trigger(new SceneLoadedEvent(ESceneType.Airport));

        Assert.Equal(["by name", "by payload"], heard);
        host.ExpectError("SceneLoaded carries SceneLoadedEvent, not GemUpdated");
        host.ExpectError("MoneyUpdated carries MoneyUpdated, not nothing");
    }

    [Fact]
    public void AFailingListenerStopsNobody()
    {
        EventManager.Subscribe("Bell", () => throw new InvalidOperationException("cracked"));
        EventManager.Subscribe("Bell", Second);
        EventManager.Subscribe<int>("Bell", _ => throw new InvalidOperationException("dented"));
        EventManager.Subscribe<int>("Bell", _ => Second());

        // Each raise has a listener that throws ahead of one that works. Second is heard both
        // times, so failures are caught one listener at a time, with and without a payload.
        EventManager.Trigger("Bell");
        EventManager.Trigger("Bell", 1);

        Assert.Equal(2, heard.Count);
        host.ExpectError("cracked");
        host.ExpectError("dented");
    }

    [Fact]
    public void AScopeTakesBackOneSubscriptionOfTwo()
    {
        EventManager.Subscribe("Bell", Second);
        using (var scope = new Scope())
        {
            // The same method is now subscribed twice. The end of the scope must remove just its
            // own entry, so the raise afterwards is heard once and not twice or never.
            EventManager.Subscribe("Bell", Second, scope);
            Assert.Equal(2, EventManager.Count("Bell"));
        }

        EventManager.Trigger("Bell");
        Assert.Single(heard);
    }

    void Second() => heard.Add("second");
}
