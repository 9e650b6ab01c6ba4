using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>Pours a drink before the player's eyes. She can neither move nor act meanwhile.</summary>
public sealed class LiquidPourPresenter : Component
{
    /// <summary>Metres below its place at which a prop isn't seen yet.</summary>
    const float OutOfSight = 0.45f;

    /// <summary>A drink without a setup is handed out at once.</summary>
    [Authored] Dictionary<LiquidPourVariant, LiquidPourSetup> setups = [];

    /// <summary>Plays the pour, which uses the source up, and hands the vessel to a target if there is one.</summary>
    public async Task PlayPourSequenceAsync(LiquidPourVariant variant, SceneObject source, SceneObject? passengerTarget)
    {
        if (ResolveSetup(variant) is not { Vessel: { } vessel } setup) return;
        using var pour = new Scope();
        InputLocks.Hold(pour, Controls.Body);
        foreach (var prop in new[] { vessel, setup.Pot, setup.Cap, setup.Handle }.OfType<SceneObject>())
            PutBackAfterwards(prop, pour);

        await Fetch(setup, source, variant == LiquidPourVariant.Coffee ? vessel : setup.Pot ?? vessel).Ended(Lifetime);
        await Fill(setup).Ended(Lifetime);
        await Close(setup).Ended(Lifetime);
        setup.Pot?.SetActive(false);
        if (!passengerTarget.IsAlive()) return;
        var toGuest = (passengerTarget.Position, passengerTarget.Rotation);
        await Fly(vessel, toGuest, setup.VesselToPassengerDuration, Ease.InOutQuad).Ended(Lifetime);
    }

    /// <summary>Puts a new item where the vessel last was, with the drink as high in it.</summary>
    public void ApplyPouredLook(LiquidPourVariant variant, SceneObject target)
    {
        if (ResolveSetup(variant)?.Vessel is { } vessel) target.SetPose(vessel.Position, vessel.Rotation);
        if (ResolveSetup(variant)?.Liquid?.Parent is { } poured && target.FindDeep(poured.Name) is { } served)
            CopyLook(poured, served);
    }

    /// <summary>Shows and fills the parts of one vessel like those of the same name in another.</summary>
    public static void CopyLook(SceneObject source, SceneObject target)
    {
        foreach (var part in source.Children)
        {
            if (target.Find(part.Name) is not { } twin) continue;
            twin.SetActive(part.IsActiveSelf);
            twin.LocalScale = part.LocalScale;
            CopyLook(part, twin);
        }
    }

    /// <summary>The props of a drink, if it has any.</summary>
    public LiquidPourSetup? ResolveSetup(LiquidPourVariant variant) => setups.GetValueOrDefault(variant);

    /// <summary>A copy of the whiskey's glass for the hands, if there is one that can be held.</summary>
    public HoldableObject? SpawnWhiskeyHoldable() =>
        ServiceItemInteractable.CopyHoldable(ResolveSetup(LiquidPourVariant.Whiskey)?.Vessel);

    static void PutBackAfterwards(SceneObject prop, Scope pour)
    {
        var (position, rotation, isShown) = (prop.LocalPosition, prop.LocalRotation, prop.IsActiveSelf);
        pour.Add(() =>
        {
            if (!prop.IsAlive()) return;
            prop.SetActive(isShown);
            (prop.LocalPosition, prop.LocalRotation) = (position, rotation);
        });
    }

    Sequence Fly(SceneObject thing, (Vector3 Position, Quaternion Rotation) to, float seconds, Ease ease) =>
        new Sequence(this)
            .Append(thing.TweenMove(to.Position, seconds).Eased(ease))
            .Join(thing.TweenRotation(to.Rotation, seconds).Eased(ease));

    /// <summary>
    /// One hand takes the item from its shelf, as the prop that it is from then on, and the other comes up with what
    /// goes with it. Lid and sleeve follow later.
    /// </summary>
    Sequence Fetch(LiquidPourSetup setup, SceneObject source, SceneObject taken)
    {
        setup.ShowLevel(0);
        setup.Cap?.SetActive(false);
        setup.Handle?.SetActive(false);
        var place = (taken.Position, taken.Rotation);
        taken.SetPose(source.Position, source.Rotation);
        taken.SetActive(true);
        source.SetActive(false);
        var fetch = Fly(taken, place, setup.TableToHandDuration, Ease.OutQuad);
        if ((taken == setup.Pot ? setup.Vessel : setup.Pot) is not { } other) return fetch;

        var rest = other.LocalPosition;
        other.LocalPosition -= Vector3.UnitY * OutOfSight;
        other.SetActive(true);
        return fetch.Join(other.TweenLocalMove(rest, setup.TableToHandDuration).Eased(Ease.OutQuad));
    }

    Tween Fill(LiquidPourSetup setup)
    {
        setup.Cap?.SetActive(true);
        setup.Handle?.SetActive(true);
        setup.PourParticle?.Play();
        ESoundType.FillingLiquid.Play();
        float full = setup.FillDuration > 0 ? setup.FillTargetWeight : 0;
        return Tween.Value(this, 0, full, setup.FillDuration, setup.ShowLevel)
            .Eased(Ease.OutQuad)
            .OnComplete(() => setup.PourParticle?.Stop());
    }

    Sequence Close(LiquidPourSetup setup)
    {
        var closing = new Sequence(this);
        if (setup.Cap is { } cap)
            closing.Append(cap.TweenLocalMove(Vector3.Zero, setup.CapCloseDuration).Eased(Ease.OutQuad));
        float capped = closing.Duration;
        if (setup.Handle is { } handle)
            closing.Insert(capped, handle.TweenLocalMove(Vector3.Zero, setup.HandleCloseDuration).Eased(Ease.OutQuad));
        if (setup.Pot is { } pot)
        {
            var away = pot.LocalPosition with { X = setup.PotHideLocalX };
            closing.Insert(capped, pot.TweenLocalMove(away, setup.PotHideDuration).Eased(Ease.InQuad));
        }
        return closing;
    }
}
