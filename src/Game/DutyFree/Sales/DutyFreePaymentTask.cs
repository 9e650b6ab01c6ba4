/*
 * Waits for customers who were served but have not paid, opens a payment at each one's NPCObject,
 * and runs until each has reported its completion. It relies on the serve step having marked them
 * in DutyFreeCustomerState. What has to be undone goes into the run's scope, so open payments are
 * also closed when the run ends early.
 */
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>Collects what the customers owe: from the first by card, from the others in cash.</summary>
public sealed class DutyFreePaymentTask : DutyFreeTask
{
    const float PatienceSeconds = 15;

    public override string TargetObjectTypeName => nameof(NPCObject);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        // Called for its effect: the customers' prices are looked up in the catalogue in use.
        UseCatalog();
        var points = await AwaitCustomers(Debtors, PatienceSeconds, token);
        if (points.Count == 0)
        {
            Log.Warning("DutyFreePaymentTask: no customers require duty-free payment within timeout. "
                + "Payment step will skip after 15s.");
            return;
        }

        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCObject));
        foreach (var point in points)
        {
            AskForPayment(point, byCard: point == points[0]);
            run.Scope.Add(() => Close(point));
        }
        run.Scope.Add(() => PosController.Current?.PutAway());
        await run.UntilEach(points, (point, count) => WhenPaid(point, count, run.Scope), token);
    }

    static List<NPCObject> Debtors() => TaskTargets.Objects<NPCObject>()
        .FindAll(point => point is { Enabled: true, Purchase: DutyFreeCustomerState { NeedsPayment: true } });

    static DutyFreeCustomerState StateOf(NPCObject point) => point.Object.Require<DutyFreeCustomerState>();

    static void AskForPayment(NPCObject point, bool byCard)
    {
        StateOf(point).AssignPaymentMethod(byCard);
        point.LightUp();
        point.Passenger.SetInTask(true);
        if (!byCard) point.Passenger.Payment.StartCashPayment();
    }

    static void WhenPaid(NPCObject point, Action count, Scope until)
    {
        point.PaymentCompleted += OnPaymentCompleted;
        until.Add(() => point.PaymentCompleted -= OnPaymentCompleted);

        void OnPaymentCompleted()
        {
            // Marked before Close, which would otherwise take a cash payment for unfinished and
            // call ExitCashPayment.
            StateOf(point).MarkPaid();
            Close(point);
            count();
        }
    }

    static void Close(NPCObject point)
    {
        // Reached on payment and again at the end of the run, so a point that is gone or no longer
        // enabled is passed over.
        if (!point.IsAlive() || !point.Enabled) return;
        if (StateOf(point) is { NeedsPayment: true, PaysByCard: false }) point.Passenger.Payment.ExitCashPayment();
        point.Dispose();
        point.Close();
        point.Passenger.SetInTask(false);
    }
}
