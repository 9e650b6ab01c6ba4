/*
 * Checks the rules that the player's data keeps about money, experience, buffs, turns, the flight
 * timer and the unlock fields. Each test gets a game of its own with the managers started and acts
 * on it through Data, BuffService or a bare SaveData record. Events are collected in lists, so
 * that their number and order are tested along with the final values.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Progress;

public sealed class PlayerDataTests : IDisposable
{
    readonly GameHost game = GameHost.WithManagers();

    DataManager Data => game.Data;

    public void Dispose() => game.Dispose();

    [Fact]
    public void MoneyStaysWholeAndPricesAreRefusedWithoutAChange()
    {
        var balances = new List<float>();
        EventManager.Subscribe<MoneyUpdated>(money => balances.Add(money.CurrentMoney));

        // Halves go to the even neighbour: 12.5 becomes 12, and 1.5 more makes 13.5, which becomes
        // 14.
        Data.MoneyUpdated(12.5f);
        Data.MoneyUpdated(1.5f);
        Assert.False(Data.TrySpendMoney(15) || Data.TrySpendMoney(0) || Data.TrySpendMoney(-5) || Data.TrySpendGem(1));
        Assert.True(Data.TrySpendMoney(14));
        Data.GemUpdated(-100);

        // Three entries show that the refused prices announced nothing.
        Assert.Equal([12, 14, 0], balances);
        Assert.Equal(0, Data.CurrentGem);
    }

    [Theory]
    [InlineData(150.5f, 1)]
    [InlineData(151.5f, 1)]
    [InlineData(101, 1.5f)]
    [InlineData(103, 1.5f)]
    public void WhatIsOwedIsPaidAsItIsShownWhateverThePlayerHas(float owed, float multiplier)
    {
        // The payment is rounded before it is added. With 1 in hand and 150.5 owed, rounding the
        // sum would give 152 and so pay 151 instead of 150.
        foreach (var had in (float[])[0, 1])
        {
            SaveData record = new() { Money = had, PendingLevelEndMoney = owed };
            new Wallet(record).PayOwed(multiplier);
            Assert.Equal(Maths.RoundToInt(owed * multiplier), record.Money - had);
        }
    }

    [Fact]
    public void ExperienceOverTwoLimitsAnnouncesTwoLevelsAndThenTheBar()
    {
        var heard = new List<(bool, int)>();
        EventManager.Subscribe<XPEarned>(xp => heard.Add((xp.LevelUpgraded, Data.CurrentLevel)));

        Data.XPEarned(Data.GetLevelRequirementXp(2) + 7);

        // The level has already risen when its event arrives. The closing event without a new
        // level carries the 7 left over.
        Assert.Equal([(true, 1), (true, 2), (false, 2)], heard);
        Assert.Equal(7, Data.GetRelativeXpForLevel(2, Data.CurrentXP));
        Assert.Equal(Data.GetLevelRequirementXp(3) - Data.GetLevelRequirementXp(2), Data.GetXpSpanForLevel(2));

        Data.XPEarned(100_000_000);
        Assert.Equal(Data.LevelProgressionData.LevelRequirements.Count - 1, Data.CurrentLevel);
        // The top level has no next limit; its span is 1, so dividing by it stays possible.
        Assert.Equal(1, Data.GetXpSpanForLevel(Data.CurrentLevel));
    }

    [Fact]
    public void BuffsOfSeveralSourcesCombineAndOnlyRealChangesAreAnnounced()
    {
        var (outfit, boost, changes) = (new object(), new object(), 0);
        BuffService.OnBuffsChanged += () => changes++;

        BuffService.SetSource(outfit, Salary(new(0.2f, 1, 0)));
        BuffService.SetSource(outfit, Salary(new(0.2f, 1, 0)));
        BuffService.SetSource(boost, Salary(new(1, 1.5f, 10)));
        // Percentages add up, then the factor and the flat amount follow: 1000 × (1 + 0.2 + 1) ×
        // 1.5 + 10 = 3310.
        Assert.Equal(3310, BuffService.Apply(BuffType.Salary, 1000), 0.01f);

        BuffService.SetSource(boost, new Dictionary<BuffType, BuffTotals>());
        BuffService.RemoveSource(boost);
        Assert.Equal(1200, BuffService.Apply(BuffType.Salary, 1000), 0.01f);
        // Setting the same totals again and removing a source already emptied don't count, which
        // leaves three changes.
        Assert.Equal(3, changes);

        static Dictionary<BuffType, BuffTotals> Salary(BuffTotals totals) => new() { [BuffType.Salary] = totals };
    }

    [Fact]
    public void TurnsStayWithinTheirCount()
    {
        Assert.Equal([0, 1, 2, 0], Enumerable.Range(0, 4).Select(_ => Data.ConsumeNextSafetyBriefingTimelineIndex(3)));

        Data.AdvanceLastPilotActionIndex(pilotCount: 3, usedIndex: -4);
        // The 1 fits a negative index being taken as 0 and moved on by one. A count of 0 yields 0
        // instead of a division by zero.
        Assert.Equal((1, 0), (Data.GetLastPilotActionIndex(3), Data.GetLastPilotActionIndex(0)));
    }

    [Fact]
    public void TheFlightTimerIgnoresTheTimeScaleAndStopsOnce()
    {
        Data.BeginLastFlightDurationTimer();
        Clock.Scale = 0;
        game.Run(2);
        Data.EndLastFlightDurationTimer();
        game.Run(1);

        // The timer was ended a second earlier, so ending it again returns the same 2 seconds.
        Assert.Equal(2, Data.EndLastFlightDurationTimer(), 0.01f);
        // Seconds are cut off, not rounded: 59.9 is still 0m, and 3725 is one hour, two minutes
        // and a dropped 5 seconds.
        Assert.Equal(
            ["0m", "0m", "2m", "1h 02m"],
            new[] { -5, 59.9f, 125, 3725 }.Select(DataManager.FormatDurationSeconds));
    }

    [Fact]
    public void EveryUnlockKeyHasAFieldOfItsOwn()
    {
        var constants = typeof(Consts.PlayerPrefKeys.UiUnlocks).GetFields();
        foreach (var key in constants.Select(field => (string)field.GetValue(null)!))
        {
            var record = new SaveData();
            UiUnlockFields.Set(record, key, 1);
            // One key is set in a fresh record and all are read back, so two keys that share a
            // field would both show up here.
            Assert.Equal([key], UiUnlockFields.Keys.Where(other => UiUnlockFields.Get(record, other) == 1));
        }
    }
}
