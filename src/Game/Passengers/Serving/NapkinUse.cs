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

    /// <summary>Takes it into the right hand, which wipes the mouth.</summary>
    public void Take() => TakeInto(mirrored: false);

    void TakeInto(bool mirrored)
    {
        if (!napkin.IsAlive() || origin is not null) return;
        wasShown = napkin.IsActiveSelf;
        origin = (napkin.Parent, napkin.LocalPosition, napkin.LocalRotation, napkin.LocalScale);
        napkin.SetActive(true);
        Place(napkin, (consumption.Props.Show(Prop.Napkin, mirrored), Vector3.Zero, Quaternion.Identity, Vector3.One));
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

    /// <summary>Takes a napkin without any pose, into the hand that dabs a bleeding nose.</summary>
    public void Hold(SceneObject? given)
    {
        PutBack();
        bool mirrored = !consumption.Owner.IsLeftSideOfAisle;
        consumption.Props.Show(Prop.Napkin, mirrored);
        if (given is null) return;
        given.Get<Shape>()?.Enabled = false;
        (pile, napkin) = (given, OneOf(given));
        TakeInto(mirrored);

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
