/*
 * Checks which level is played next once the list has run out, and that a level loaded by number
 * stays active until the game returns to the hub.
 */
using Sunmerra.Flow;

namespace Tests.Levels;

public class LevelChoiceTests
{
    /// <summary>
    /// Progress counts from 1. With three levels and a loop start of 1, the fourth play returns to
    /// index 1 and the sixth does so again. A start outside the list is clamped to its ends, and an
    /// empty list yields 0.
    /// </summary>
    [Theory]
    [InlineData(3, 1, new[] { 0, 1, 2, 1, 2, 1 })]
    [InlineData(3, -2, new[] { 0, 1, 2, 0, 1, 2 })]
    [InlineData(3, 9, new[] { 0, 1, 2, 2, 2, 2 })]
    [InlineData(1, 1, new[] { 0, 0, 0, 0, 0, 0 })]
    [InlineData(0, 1, new[] { 0, 0, 0, 0, 0, 0 })]
    public void AfterTheLastLevelPlayLoopsOverTheTail(int count, int loopStart, int[] played)
    {
        var list = Enumerable.Repeat(new LevelSO(), count).ToList();
        var levels = new LevelDatabaseSO { Levels = list, LoopStartIndex = loopStart };

        Assert.Equal(played, Enumerable.Range(1, 6).Select(levels.GetProgressionIndex));
    }

    [Fact]
    public void ALevelChosenByHandHoldsUntilTheHub()
    {
        using var game = GameHost.InFlight();
        var levels = LevelManager.Instance;
        LevelSO? applied = null;
        // Subscribed before loading, so that the event raised on the way is not missed.
        levels.LevelApplied += level => applied = level;

        game.Await(levels.LoadLevel(1, LoadMode.Single));
        Assert.Same(levels.GetLevel(1), applied);
        Assert.Same(applied, levels.ActiveLevel);

        game.GoTo(Sunmerra.Core.ESceneType.CharacterRoom);
        Assert.Same(levels.OnboardingLevel, levels.ActiveLevel);
    }
}
