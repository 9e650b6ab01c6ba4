using Engine.Bodies;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A passenger takes the napkin that was served, wipes their mouth and lays it back.</summary>
sealed class NapkinUse(Consumption consumption)
{
    const float TakeSeconds = 0.6f;

    SceneObject? pile, napkin;
    bool wasShown;
    (SceneObject? Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale)? origin;
    Tween? taking;

    public void Begin(SceneObject served)
    {
        PutBack();

        napkin = OneOf(served);
        consumption.Owner.ShowGoodEmoji();
        Use();
        consumption.Say(ENpcSoundType.Napkin);
    }

    public void Use()
    {
        consumption.Begin();
        consumption.Anim.PlayNapkin();
        float busy = consumption.Owner.Object.Require<ReachingOut>().SecondsUntilSetDown;
        taking = consumption.After(MathF.Max(TakeSeconds, busy), Take).Unscaled();
        consumption.ReturnFrom(PassengerStates.Napkin, PutBack);
    }

    public void Take()
    {
        if (!napkin.IsAlive() || origin is not null) return;
        wasShown = napkin.IsActiveSelf;
        origin = (napkin.Parent, napkin.LocalPosition, napkin.LocalRotation, napkin.LocalScale);
        napkin.SetActive(true);
        Place(napkin, (consumption.Props.Show(Prop.Napkin), Vector3.Zero, Quaternion.Identity, Vector3.One));
    }

    public void PutBack()
    {
        taking?.Kill();
        if (napkin.IsAlive() && origin is { } before)
        {
            napkin.SetActive(wasShown);
            Place(napkin, before with { Parent = before.Parent.IfAlive() });
        }
        (napkin, origin) = (null, null);
        consumption.Props.Hide(Prop.Napkin);
    }

    /// <summary>Takes a napkin into the hand without any pose.</summary>
    public void Hold(SceneObject? given)
    {
        PutBack();
        consumption.Props.Show(Prop.Napkin);
        if (given is null) return;
        given.Get<Shape>()?.Enabled = false;
        (pile, napkin) = (given, OneOf(given));
        Take();

        // It was handed over in the air, where nothing can stay.
        if (napkin != pile) pile.SetActive(false);
    }

    public void Discard()
    {
        napkin.IfAlive()?.Destroy();
        pile.IfAlive()?.Destroy();
        (pile, origin) = (null, null);
        PutBack();
    }

    /// <summary>What the hand takes: one towel from the dish or one napkin from the pile, which stay where they are.</summary>
    static SceneObject OneOf(SceneObject served) =>
        served.Subtree().FirstOrDefault(part => part is { Name: "single", Parent.IsActive: true }) ?? served;

    static void Place(
        SceneObject thing, (SceneObject? Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale) pose)
    {
        Tween.KillAll(thing);
        thing.SetParent(pose.Parent, keepWorldPose: false);
        (_, thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = pose;
    }
}
