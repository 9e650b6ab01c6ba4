using Engine.Figures;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>Picks the customers, and counts the goods that reach them from the table.</summary>
public sealed class DutyFreeServeTask : DutyFreeTask
{
    const float PatienceSeconds = 20, LookRoundSeconds = 0.3f;

    /// <summary>Degrees from straight ahead at which they turn back to the front, and round to the table.</summary>
    const float Beside = 85, Behind = 100;

    /// <summary>Metres of what is sold, where fingers close round it.</summary>
    const float GripRadius = 0.035f;

    /// <summary>Where a hand puts on sunglasses, seen from the head.</summary>
    static readonly Vector3 Face = new(0, 0.13f, 0.17f);

    /// <summary>Where the right hand stows all else, seen from the hips: between them and the armrest.</summary>
    static readonly Vector3 BelowArmrest = new(0.2f, -0.1f, 0);

    public override string TargetObjectTypeName => nameof(NPCInteractable);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (UseCatalog() is not { } catalog)
        {
            Log.Error("DutyFreeServeTask: product catalog is missing.");
            return;
        }

        DutyFreeTableRoot.Instance?.ResetAllSlots();
        var customers = await AwaitCustomers(
            () => PassengerAssignmentService.PickAndAssignForDutyFree(NpcSpawner.Boarded, catalog),
            PatienceSeconds, token);
        if (customers.Count == 0)
        {
            Log.Warning("DutyFreeServeTask: no eligible duty-free passengers found within timeout. "
                + "Duty Free flow will skip serve after 20s.");
            return;
        }

        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        run.Require(customers.Count);
        foreach (var customer in customers)
        {
            customer.Interactable.EnableGiveMode(_ => HandleGive(run, customer));
            customer.Serve.BeginProductRequest();
            var looking = customer.Run(LookForTheTable(customer));
            run.Scope.Add(() =>
            {
                looking.Stop();
                TurnAway(customer);
            });
        }
        await run.UntilDone(token);
    }

    static DutyFreeCustomerState StateOf(NpcPassenger customer) => customer.Object.Require<DutyFreeCustomerState>();

    /// <summary>The table comes from behind, and nobody likes to sell to the back of a head.</summary>
    static IEnumerator<Wait> LookForTheTable(NpcPassenger customer)
    {
        for (var isTurned = false; !StateOf(customer).IsServed;)
        {
            var way = (ObjectManager.Instance.FirstPersonController!.Object.Position - customer.Object.Position).Flat();
            if (Maths.Angle(customer.Object.Forward, way) > (isTurned ? Beside : Behind) != isTurned)
            {
                isTurned = !isTurned;
                if (isTurned) customer.Anim.PlayOrderBack(Vector3.Dot(customer.Object.Right, way) > 0);
                else customer.Anim.PlayOrder();
            }
            yield return Wait.Seconds(LookRoundSeconds);
        }
    }

    static bool HandleGive(TaskRun run, NpcPassenger customer)
    {
        var state = StateOf(customer);
        if (state.IsServed) return false;
        if (DutyFreeTableRoot.Instance is not { } table)
            return GiveUp(run, customer, "DutyFreeTableRoot not found in scene.");
        if (table.GetAvailableStock(state.AssignedProduct) < 1)
            return GiveUp(run, customer, $"no stock left for {state.AssignedProduct}; the customer goes without.");

        state.MarkServed();
        var (figure, hand) = (customer.Object.Require<Figure>(), customer.AisleHandBone);
        figure.Take(hand, new InHand(default, GripRadius), DutyFreeProductSlot.SecondsToGive);
        return table.TryConsumeForCustomer(
            state.AssignedProduct, figure.Socket(hand), () => OnProductDelivered(run, customer));
    }

    /// <summary>
    /// Sunglasses are put on. Anything else is stowed in the seat. Only then is the hand free for what it held before.
    /// </summary>
    static void PutAway(DutyFreeProductType product, NpcPassenger customer)
    {
        var (figure, hand) = (customer.Object.Require<Figure>(), customer.AisleHandBone);
        bool isPutOn = product == DutyFreeProductType.Sunglasses;
        var inSeat = BelowArmrest with { X = hand == Bone.HandR ? BelowArmrest.X : -BelowArmrest.X };
        figure.Carry(hand, isPutOn
            ? figure.Socket(Bone.Head).ToWorld(Face)
            : figure.PlaceOf(Bone.Hips) + customer.Object.Rotation.Turn(inSeat));
        Tween.After(customer, Figure.SecondsToCarry, () =>
        {
            if (isPutOn) customer.ShowDutyFreeGlasses();
            SitBack(customer);
        });
    }

    /// <summary>A customer who can never be served must not hold up the flight.</summary>
    static bool GiveUp(TaskRun run, NpcPassenger customer, string reason)
    {
        Log.Warning($"DutyFreeServeTask: {reason}");
        TurnAway(customer);
        run.Require(run.RequiredCount - 1);
        if (run.CurrentCount >= run.RequiredCount) run.Complete();
        return false;
    }

    static void OnProductDelivered(TaskRun run, NpcPassenger customer)
    {
        if (!customer.IsAlive()) return;
        var state = StateOf(customer);
        if (state.Definition is { } product)
            FlightScore.Current.Add(product.SatisfactionType);
        ESoundType.Collect.Play();
        StopAsking(customer);
        PutAway(state.AssignedProduct, customer);
        run.Count();
    }

    static void TurnAway(NpcPassenger customer)
    {
        if (!customer.IsAlive() || StateOf(customer) is { IsServed: true } or { WantsDutyFree: false }) return;
        StateOf(customer).ResetForSpawn();
        StopAsking(customer);
        SitBack(customer);
    }

    static void StopAsking(NpcPassenger customer)
    {
        customer.Interactable.DisableGiveMode();
        customer.BubbleController.HideAllBubbles();
    }

    static void SitBack(NpcPassenger customer)
    {
        customer.SetInTask(false);
        customer.Serve.ReturnToIdle();
    }
}
