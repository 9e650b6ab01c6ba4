namespace Sunmerra.Flow;

/// <summary>What the player faces when standing up from the jump seat.</summary>
public enum LandingStandLookKind
{
    /// <summary>Whatever the seat faces.</summary>
    Default,

    /// <summary>The nearest duty-free table.</summary>
    DutyFreeTable,

    /// <summary>The nearest food trolley.</summary>
    SpecialCart,
}

/// <summary>Tells from a task which station the player will need.</summary>
public static class LandingStandLookResolver
{
    /// <summary>Whether the class is one of the food trolley's two forms.</summary>
    public static bool IsCartTarget(string? typeName) => typeName is "FoodCartHoldableObject" or "FoodCartObject";

    /// <summary>Whether the class is one of the duty-free table's two forms.</summary>
    public static bool IsDutyFreeTableTarget(string? typeName) =>
        typeName is "DutyFreeTableHoldableObject" or "DutyFreeTablePushableObject";

    /// <summary>The station that the task itself works on.</summary>
    public static LandingStandLookKind ResolveKindFromTarget(BaseTaskSo? task) =>
        IsDutyFreeTableTarget(task?.TargetObjectTypeName) ? LandingStandLookKind.DutyFreeTable
        : IsCartTarget(task?.TargetObjectTypeName) ? LandingStandLookKind.SpecialCart
        : LandingStandLookKind.Default;

    /// <summary>The station of a task; of a group, that of its first step which will run and has one.</summary>
    public static LandingStandLookKind ResolveKindFromTask(BaseTaskSo? task)
    {
        if (task is not TaskGroupSO group) return ResolveKindFromTarget(task);

        var ownsSpecialRequests = SpecialRequestOwnership.HasAnyOwned();
        var specialCart = new SpecialCartTaskGate();
        foreach (var step in group.InnerTasks.OfType<BaseTaskSo>())
        {
            specialCart.AdvancePhaseBoundary(step);
            if (!ownsSpecialRequests && specialCart.ShouldSkipTask(step)) continue;
            if (PassengerConfigTaskGate.ShouldSkipTask(step)) continue;

            var kind = ResolveKindFromTarget(step);
            if (kind != LandingStandLookKind.Default) return kind;
        }
        return LandingStandLookKind.Default;
    }
}
