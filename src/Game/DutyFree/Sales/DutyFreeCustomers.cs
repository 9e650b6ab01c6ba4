/*
 * Extends PassengerAssignmentService with the choice of duty-free customers. The table's stock
 * becomes a budget, and each customer's product is taken out of it, so that no more of a kind is
 * promised than is there while the budget lasts.
 */
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>Decides who buys what.</summary>
public static class DutyFreeCustomers
{
    extension(PassengerAssignmentService)
    {
        /// <summary>Picks as many customers as the level says, and for each a product that is in stock.</summary>
        public static List<NpcPassenger> PickAndAssignForDutyFree(
            IReadOnlyList<NpcPassenger> pool, DutyFreeProductCatalogSO catalog)
        {
            int count = PassengerAssignmentService.GetConfiguredDutyFreeCount();
            var customers = PassengerAssignmentService.PickForDutyFree(pool, count);
            if (customers.Count == 0) return customers;

            var budget = BuildStockBudget(catalog, count);
            foreach (var customer in customers)
            {
                // Once the budget is used up, the whole catalogue is drawn from, whatever the
                // stock.
                var product = budget.Count > 0 ? TakeFrom(budget) : catalog.PickRandomProductType();
                // A state left from an earlier sale is used again; AssignProduct resets it.
                var state = customer.Object.Get<DutyFreeCustomerState>()
                    ?? customer.Object.Add<DutyFreeCustomerState>();
                state.AssignProduct(product);
                customer.SetInTask(true);
                customer.BubbleController.ShowDutyFreeBubble(catalog.ResolveBubbleIcon(product));
            }
            return customers;
        }
    }

    static List<(DutyFreeProductType Type, int Stock)> BuildStockBudget(DutyFreeProductCatalogSO catalog, int needed)
    {
        // Distinct keeps a type with two entries from counting its stock twice. Without a table
        // each type gets the full number needed, so stock sets no limit.
        List<(DutyFreeProductType Type, int Stock)> budget = [.. catalog.Products
            .Select(product => product.ProductType).Where(type => type != DutyFreeProductType.None).Distinct()
            .Select(type => (Type: type, Stock: DutyFreeTableRoot.Instance?.GetAvailableStock(type) ?? needed))
            .Where(line => line.Stock > 0)];
        int total = budget.Sum(line => line.Stock);
        if (total < needed)
            Log.Warning($"PassengerAssignmentService: duty free needs {needed} products but the table only stocks "
                + $"{total}. Add stock objects to the DutyFreeAnchor slots or lower dutyFreeCustomerCount.");
        return budget;
    }

    static DutyFreeProductType TakeFrom(List<(DutyFreeProductType Type, int Stock)> budget)
    {
        // Draws among types, not units: with 3 perfumes and 1 watch, both are equally likely. A
        // type leaves with its last unit, so each line left has stock.
        int index = Chance.Range(0, budget.Count);
        var (type, stock) = budget[index];
        if (stock > 1) budget[index] = (type, stock - 1);
        else budget.RemoveAt(index);
        return type;
    }
}
