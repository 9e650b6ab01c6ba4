/*
 * Checks the interaction point of a passenger and the button that shows the player's target. The
 * point can hold several open modes at once: the text and the usability follow the one on top, and
 * ending it uncovers the one below. PointOf prepares a point, the tests open modes on it, and
 * Interact acts on whichever is showing.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class PassengerPointTests
{
    /// <summary>
    /// Gives the first passenger the behaviors, then has the point work out its state anew from
    /// them. Registering the type lets the point be used at all; without it IsInteractable could
    /// not become true.
    /// </summary>
    static NPCInteractable PointOf(Flight flight, NpcBehavior behaviors = NpcBehavior.None)
    {
        var passenger = flight.Passengers[0];
        passenger.RuntimeProfile = passenger.RuntimeProfile.With(behaviors);
        passenger.Interactable.ChangeState();
        TaskManager.Instance.RegisterActiveTaskTypeSoft(typeof(NPCInteractable));
        return passenger.Interactable;
    }

    [Theory]
    [InlineData(EInteractionText.Check, EInteractionText.WakeUp)]
    [InlineData(EInteractionText.WakeUp, EInteractionText.Check)]
    public void EndingOneOfTwoOpenModesShowsTheOther(EInteractionText ended, EInteractionText left)
    {
        using var flight = new Flight(1).LineUp();
        var point = PointOf(flight, NpcBehavior.Sleep);
        point.BeginDirectInteraction(EInteractionText.Check);
        point.BeginDirectInteraction(EInteractionText.WakeUp);

        // Calm was never opened, so ending it must leave the mode on top alone.
        point.EndDirectInteraction(EInteractionText.Calm);
        Assert.Equal(EInteractionText.WakeUp, point.InteractionText);
        point.EndDirectInteraction(ended);
        Assert.Equal((left, true), (point.InteractionText, point.IsInteractable()));
        point.EndDirectInteraction(left);
        // With no mode left the point falls back to the text Warn and can't be used.
        Assert.Equal((EInteractionText.Warn, false), (point.InteractionText, point.IsInteractable()));
    }

    [Fact]
    public void AWarningTakesOnlyThePhoneAwayAndLeavesTheModeBelowUsable()
    {
        using var flight = Flight.Seated(1);
        var point = PointOf(flight, NpcBehavior.Phone | NpcBehavior.LostItem);
        Assert.False(point.IsInteractable());
        point.BeginDirectInteraction(EInteractionText.Help);
        // The warning lies above Help, and the phone still owns the pose until the player acts on
        // it.
        point.EnableWarnMode();
        Assert.Equal(PassengerPoseOwner.Phone, point.Passenger.PoseOwner);

        point.Interact();
        flight.Game.RunUntil(() => point.Passenger.PoseOwner == PassengerPoseOwner.LostItem);

        // Only the Phone flag is taken out of the combined behaviors. Help, opened before the
        // warning, is on top again.
        Assert.Equal(NpcBehavior.LostItem, point.Passenger.RuntimeProfile.Behaviors);
        Assert.Equal((EInteractionText.Help, true), (point.InteractionText, point.IsInteractable()));
    }

    [Fact]
    public void AGiftThatNoTaskHandsOverLeavesThePointUsable()
    {
        using var flight = Flight.Seated(1);
        var point = PointOf(flight);
        var hasKit = false;
        // The callback reads hasKit anew at every use. While it answers false the gift is refused
        // and the mode stays open; the first true closes it.
        point.EnableGiveMode(OrderType.SleepKit, _ => hasKit);

        point.Interact();
        Assert.True(point.IsInteractable());
        hasKit = true;
        point.Interact();
        Assert.False(point.IsInteractable());
    }

    [Fact]
    public void ThePlainButtonNamesTheTargetUsesItAndHidesWhileTheHandsAreFull()
    {
        using var flight = new Flight(0, files: [("PlainButton.template.json", """
            {
              "Canvas": {}, "GenericInteractionButton": { "button": "Root/Press", "canvasGroup": "Root" },
              "children": {
                "Root": {
                  "Group": {}, "children": { "Press": { "Button": {}, "children": { "Text": { "Label": {} } } } }
                }
              }
            }
            """)]);
        var button = Content.Template("PlainButton").Spawn().GetInChildren<Button>()!;
        var (hands, door) = (Interactor.Instance, World.First<DoorObject>()!);
        Assert.False(button.IsShown);

        flight.Start("CloseDoor");
        // The task marks the door after a while, and the button can only name a target that is
        // ready for use.
        flight.Game.RunUntil(() => door.IsMarked);
        new Attendant(flight.Game).AimAt(door);
        Assert.Equal((true, door.GetInteractionText()), (button.IsShown, button.Text));

        // Full hands hide the button although the door is still aimed at; emptying them brings it
        // back without aiming again.
        var bottle = Content.Template("Water").Spawn<HoldableObject>();
        hands.TryHoldDirectly(bottle);
        Assert.False(button.IsShown);
        hands.ForceClear(bottle, triggerRelease: false);
        Assert.True(button.IsShown);

        // A click has to do the same as using the door directly.
        button.Clicked.Raise();
        Assert.False(door.IsOpen);
    }
}
