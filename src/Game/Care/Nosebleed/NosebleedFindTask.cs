using Engine.Bodies;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Care;

/// <summary>The player takes a napkin from its box, which is made easy to hit.</summary>
public sealed class NosebleedFindTask : BaseTaskSo
{
    const float PickupColliderScaleMultiplier = 1.75f;
    const float LeastSphereRadius = 0.4f, LeastCapsuleRadius = 0.35f, LeastCapsuleHeight = 0.6f;

    static readonly Vector3 MinimumPickupCollider = new(0.75f, 0.45f, 0.75f);

    public override string TargetObjectTypeName => nameof(NapkinBoxObject);

    public override bool IsDisabledByPassengerConfig => Errand.IsDisabled;

    public override bool ShouldSkipAfterActionable => Errand.CameToNothing;

    static Errand Errand => NosebleedRuntime.Current;

    public static bool IsHoldingNapkin() => Interactor.InstanceIfExists?.GetHeldObject() is NapkinObject;

    public override Task WaitUntilActionableAsync(CancellationToken token) => Errand.UntilItCanBeFetched(token);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (Errand.Delivered) return;
        using var run = BeginRun();
        var boxes = TaskTargets.Objects<NapkinBoxObject>();
        if (boxes.Count == 0 && !IsHoldingNapkin())
        {
            Log.Warning("NosebleedFindTask: there are no napkins aboard.");
            Errand.CameToNothing = true;
            Errand.ReleaseAssignedPassenger();
            return;
        }

        // After a round with the extras they are stowed inside the trolley.
        FoodCartHoldableObject.EnsureServiceOnTopForAll(CartServiceShelf.Food);
        foreach (var box in boxes) MakeEasyToFind(box.Object, run.Scope);
        run.Activate(typeof(NapkinBoxObject));
        await TaskRun.Until(IsHoldingNapkin, token);
        Errand.ItemHeld |= IsHoldingNapkin();
    }

    // The next step cannot be done with empty hands.
    public override void ForceComplete()
    {
        if (!IsHoldingNapkin() && !Errand.CameToNothing) ServiceBox.For(OrderType.Napkin)?.TryPickOneIntoHands();
        Errand.ItemHeld = true;
    }

    static void MakeEasyToFind(SceneObject box, Scope until)
    {
        var (shape, marker) = (box.Require<Shape>(), box.Require<Marker>());
        var before = (shape.Enabled, box.Layer, marker.IsShown);
        var narrow = Widen(shape);
        (shape.Enabled, box.Layer, marker.IsShown) = (true, Layer.Interactable, true);
        until.Add(() =>
        {
            if (!box.IsAlive()) return;
            narrow?.Invoke();
            (shape.Enabled, box.Layer, marker.IsShown) = before;
        });
    }

    /// <summary>Answers what gives the shape its own size back.</summary>
    static Action? Widen(Shape shape)
    {
        switch (shape)
        {
            case BoxShape { Size: var size } box:
                box.Size = Vector3.Max(size * PickupColliderScaleMultiplier, MinimumPickupCollider);
                return () => box.Size = size;
            case CapsuleShape { Radius: var radius, Height: var height } capsule:
                capsule.Radius = MathF.Max(radius * PickupColliderScaleMultiplier, LeastCapsuleRadius);
                capsule.Height = MathF.Max(height * PickupColliderScaleMultiplier, LeastCapsuleHeight);
                return () => (capsule.Radius, capsule.Height) = (radius, height);
            case SphereShape { Radius: var radius } sphere:
                sphere.Radius = MathF.Max(radius * PickupColliderScaleMultiplier, LeastSphereRadius);
                return () => sphere.Radius = radius;
            default:
                return null;
        }
    }
}
