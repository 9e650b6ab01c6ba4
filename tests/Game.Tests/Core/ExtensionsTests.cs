/*
 * Checks the extension helpers for random picks, component lists, sorting, path comparison, sound
 * changes and circular movement, mostly at their edges. The plain collection tests need no game
 * time, while the sound and movement tests run the host for set spans and look at the state
 * partway and after the end.
 */
using Engine.Interface;
using Engine.Sound;
using Sunmerra.Core;

namespace Tests.Core;

public sealed class ExtensionsTests : IDisposable
{
    readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void PicksCopeWithWhatIsEmptyFullOrExcluded()
    {
        HashSet<string> set = ["only"];
        string?[] slots = ["taken", null];
        // Evaluated only when the outcomes are compared below. Thirty draws make it very unlikely
        // that one of the two allowed outcomes is missed: about 1 in 537 million if both are
        // equally likely.
        var outcomes = Enumerable.Range(0, 30)
            .Select(_ => Extensions.GetRandomElement<TaskOutcome>(exception: TaskOutcome.Failed));

        Assert.Null(Array.Empty<string>().GetRandomElement());
        Assert.Equal(("only", null), (set.SelectAndRemove(), set.SelectAndRemove()));
        // The first text takes the single empty slot. The second finds none and gets false, as the
        // array does not grow.
        Assert.Equal((true, false), (slots.AddToArrayNonAlloc("new"), slots.AddToArrayNonAlloc("late")));
        Assert.Equal([TaskOutcome.Completed, TaskOutcome.Skipped], outcomes.Distinct().Order());
    }

    [Fact]
    public void ListsOfComponentsKnowWhichAreOnAndWhichAreGone()
    {
        List<Component> groups = [new SceneObject("A").Add<Group>(), new SceneObject("B").Add<Group>()];
        groups.SetActive(false);
        // With nothing switched on there is no index to choose, which is answered with -1 and not
        // with an exception.
        Assert.Equal(-1, groups.GetRandomIndex(active: true));
        groups[1].SetObjectActive(true);
        Assert.Equal(1, groups.GetRandomIndex(active: true));

        groups[0].Object.Destroy();
        // The destroyed group is still an entry in the list after this frame; only the clean-up
        // takes it out.
        host.Step();
        groups.CleanNullUnitsFromList();

        Assert.Equal("B", Assert.Single(groups).Object.Name);
    }

    /// <summary>
    /// "a" and "c" share the value 2, and "a" was added first, so it has to stay ahead.
    /// </summary>
    [Fact]
    public void SortingByValueKeepsTheOrderOfEquals() => Assert.Equal(
        ["b", "a", "c"], new Dictionary<string, int> { ["a"] = 2, ["b"] = 1, ["c"] = 2 }.SortByValue().Keys);

    /// <summary>
    /// A gap of a millionth counts as rounding and one of a ten-thousandth does not. NaN must come
    /// out as different, which a test for "gap too large" would miss, since every comparison with
    /// NaN is false.
    /// </summary>
    [Theory]
    [InlineData(1e-6f, true)]
    [InlineData(1e-4f, false)]
    [InlineData(float.NaN, false)]
    public void PathsAreEqualButForRounding(float apart, bool areEqual) =>
        Assert.Equal(areEqual, Extensions.IsPointsEqual([Vector3.Zero], [Vector3.Zero.SetX(apart)]));

    [Fact]
    public void AClipIsChangedInTheSilenceBetweenTwoFades()
    {
        var first = Content.File<SoundClip>("VacuumCleanerStart");
        var second = Content.File<SoundClip>("Npc/Coffee_male1");
        var source = new SoundSource(first) { Volume = 0.8f, Loop = true };
        source.Play();
        source.ChangeAudioClip(second, seconds: 1, new SceneObject("Radio"));

        // The old clip fades out in the first half second, so at 0.45 s it is still set but almost
        // silent.
        host.Run(0.45f);
        Assert.True(source.Clip == first && source.Volume < 0.1f);
        host.Run(0.7f);
        // At 1.15 s the change is over: the new clip has the old volume of 0.8, and the source is
        // not playing.
        Assert.Equal((second, 0.8f, false), (source.Clip, source.Volume, source.IsPlaying));
    }

    [Fact]
    public void ACircleRunsAroundWhereTheObjectStood()
    {
        var thing = new SceneObject("Moth") { LocalPosition = new(1, 2, 3) };
        // Zero degrees points along Z and the angle grows towards X. A quarter of the four seconds
        // leads to (1 + 2, 2, 3), and the full turn ends at the starting angle, (1, 2, 3 + 2), not
        // at the centre where the object stood.
        thing.DOCircularLocalMove(seconds: 4, radius: 2, startDegrees: 0);

        host.Run(1);
        Assert.True(Vector3.Distance(new(3, 2, 3), thing.LocalPosition) < 0.1f);
        host.Run(3.1f);
        Assert.True(Vector3.Distance(new(1, 2, 5), thing.LocalPosition) < 0.001f);
    }
}
