/*
 * Checks that granted rewards reach the wallet, the inventory and the rank, and that the
 * inventory's file withstands late changes and damage. xUnit makes a new instance for each test,
 * so each gets its own host with the two inline assets, disposed at the end. The systems are
 * reached through static instances, so they are usable only while that host lives.
 */
using Sunmerra.Progress;

namespace Tests.Progress;

public sealed class RewardTests : IDisposable
{
    /// <summary>
    /// Bundle names itself and also Inner, which names Bundle again, so both a direct and an
    /// indirect circle are covered.
    /// </summary>
    const string Rewards = """
        {
          "Bundle": { "type": "RewardSO", "successIcon": "gift", "extraRewards": ["Bundle", "Inner"],
            "currencyRewards": [{ "currency": "Gold", "amount": 100 }, { "currency": "Gem", "amount": 0 }],
            "itemRewards": [{ "item": "ComfortPack", "amount": 2 }] },
          "Inner": { "type": "RewardSO", "extraRewards": ["Bundle"],
            "currencyRewards": [{ "currency": "Gem", "amount": 5 }, { "currency": "Wings", "amount": 150 }] }
        }
        """;

    readonly GameHost game = GameHost.WithManagers(("test.assets.json", Rewards));

    static InventorySystem Inventory => InventorySystem.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ABundleWhoseRewardsFormACircleIsGrantedAndListedOnce()
    {
        var bundle = Content.Asset<RewardSO>("Bundle");
        var chips = new List<RewardDisplayEntry>();
        bundle.CollectDisplayEntries(chips);
        Assert.False(bundle.GrantRestorableUnlocks());
        Assert.True(bundle.Grant());
        // Reads the inventory back from storage, so the item count below shows what was saved.
        Inventory.LoadInventory();

        // Own currencies come first, then items, then the extra rewards. The zero Gem gives no
        // chip, so 100 and 2 are followed by Inner's 5 and 150.
        Assert.Equal(
            [("100", true), ("2", false), ("5", true), ("150", true)],
            chips.Select(chip => (chip.Text, chip.IsCurrency)));
        Assert.Equal((100, 5), (game.Data.CurrentMoney, game.Data.CurrentGem));
        Assert.Equal(2, Inventory.GetItemAmount(Content.Asset<InventoryItemSO>("ComfortPack")));
        Assert.Equal(
            ("Silver Wings", 0.25f),
            (RankSystem.Instance.CurrentRank?.RankName, RankSystem.Instance.GetProgressToNextRank()));
    }

    [Fact]
    public void ARecordWrittenOnAWorkerIsReadBackAsItWasWhenAskedFor()
    {
        List<int> record = [1, 2];
        var writing = PersistenceManager.SaveAsync(record);
        // Emptying the list while the write may still run shows that its content was taken before
        // SaveAsync returned.
        record.Clear();
        game.Await(writing);

        Assert.Equal([1, 2], game.AwaitAnswer(PersistenceManager.LoadAsync<List<int>>()));
    }

    /// <summary>
    /// The second text is valid JSON, but its null list must count as damage too.
    /// </summary>
    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "currencies": null }""")]
    public void ADamagedInventoryIsMovedAsideBeforeTheNextWrite(string text)
    {
        File.WriteAllText(PersistenceManager.SavePath, text);
        Inventory.LoadInventory();
        // The payment causes the next write, which must not overwrite the only copy of the damaged
        // text.
        PaymentSystem.Instance.ProcessPayment(50, PaymentMethod.CreditCard);

        game.ExpectError("Failed to load save data");
        Assert.Equal(text, File.ReadAllText(PersistenceManager.SavePath + ".damaged"));
        Assert.Contains("\"amount\": 50", File.ReadAllText(PersistenceManager.SavePath));
    }
}
