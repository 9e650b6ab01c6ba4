/*
 * Checks how an Animator moves through the states of a StateTable: blends, loops, clip events,
 * conditions, layers and tables based on others. Diner builds a host with the tables below and one
 * object that carries both an Animator and a Listener. A test then starts states, moves time on
 * through the host, and compares the animator's current and next state, or the calls the listener
 * has noted, with numbers worked out from the clip's length.
 */
using Engine.Figures;

namespace Tests.Figures;

public class AnimatorTests
{
    /// <summary>How long "eatPlate" lasts.</summary>
    const float Meal = 7.2f;

    // "eatPlate" calls BiteActive(1) at 0 and 3.65 s, and BiteActive(0) at 1.25 s;
    // "sitDown" calls SitStarted at 0.
    const string Tables = """
        {
          "Diner": { "type": "StateTable", "clips": "people/clips", "layers": [
            { "start": "Rest", "states": {
              "Rest": { "clip": "sit",
                "next": [{ "to": ["Sit"], "when": "Bell" }, { "to": ["Eat"], "when": "Hunger", "is": 2 }] },
              "Eat": { "clip": "eatPlate" },
              "Sit": { "clip": "sitDown", "next": [{ "to": ["Rest"], "after": 1, "fade": 0 }] } } },
            { "start": "None", "states": { "None": {}, "Wave": { "clip": "greetWave" } } } ] },
          "Sleeper": { "type": "StateTable", "basedOn": "Diner", "replace": { "sit": "sleep" } }
        }
        """;

    sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Runs after the bite is noted, while the animator is still firing, so a test can change
        /// the state from inside an event.
        /// </summary>
        public Action? OnBite { get; set; }

        public void SitStarted() => Heard.Add("sit");

        public void BiteActive(int active)
        {
            Heard.Add($"bite {active}");
            OnBite?.Invoke();
        }
    }

    /// <summary>
    /// The caller owns the host and disposes of it. The listener sits on the animator's own object,
    /// where the clip events reach its methods by name.
    /// </summary>
    static TestHost Diner(out Animator animator, out Listener listener, string table = "Diner")
    {
        // The host comes first, since it brings the tables that Content.Asset looks up below.
        var host = new TestHost(("diner.assets.json", Tables));
        var diner = new SceneObject("Diner");
        listener = diner.Add<Listener>();
        animator = diner.Add<Animator>(made => made.Table = Content.Asset<StateTable>(table));
        return host;
    }

    [Fact]
    public void DuringABlendTheOldStateIsCurrentAndTheNewOneNext()
    {
        using var host = Diner(out var animator, out _);
        var hooks = new List<string>();
        animator.StateEntered += state => hooks.Add($"enter {state}");
        animator.StateExited += state => hooks.Add($"exit {state}");

        // The offset counts in seconds here: 1 + 0.45 + 0.1 gives the 1.55 s expected below.
        animator.CrossFade("Eat", 0.5f, offset: 1);
        host.Run(0.45f);
        Assert.Equal(("Rest", "Eat", true),
            (animator.Current().Id.Name, animator.Next()?.Id.Name, animator.IsInTransition()));
        Assert.Equal(["enter Eat"], hooks);

        host.Run(0.1f);
        Assert.Equal(("Eat", null), (animator.Current().Id.Name, animator.Next()));
        Assert.Equal(1.55f / Meal, animator.Current().NormalizedTime, 0.001f);
        Assert.Equal(["enter Eat", "exit Rest"], hooks);
    }

    [Fact]
    public void ABlendByShareLastsThatShareOfTheOldState()
    {
        using var host = Diner(out var animator, out _);
        // Here both numbers are shares. The blend is still on after 0.95 s and over after 1.05 s,
        // so a fifth of "sit" lasts about a second, and "Eat" starts halfway through its clip.
        animator.CrossFadeByShare("Eat", 0.2f, offset: 0.5f);
        host.Run(0.95f);
        Assert.True(animator.IsInTransition());
        host.Run(0.1f);
        Assert.Equal(0.5f + 1.05f / Meal, animator.Current().NormalizedTime, 0.001f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1000)]
    public void ALoopCountsPastOneAndFiresEachEventOnceAPassHoweverLongTheFrame(float speed)
    {
        using var host = Diner(out var animator, out var listener);
        animator.Play("Eat");
        animator.Speed = speed;
        // Speed 1 takes 1000 steps and speed 1000 takes one, yet both cover 1000 / 60 = 16.67 s of
        // the clip.
        host.Step((int)(1000 / speed));

        Assert.Equal(1000 / 60f / Meal, animator.Current().NormalizedTime, 0.001f);
        // 16.67 s are 2.31 passes of 7.2 s. Two full passes give three bites each, and the third,
        // begun at 14.4 s, gets as far as 15.65 s and gives two.
        Assert.Equal(["bite 1", "bite 0", "bite 1", "bite 1", "bite 0", "bite 1", "bite 1", "bite 0"], listener.Heard);
    }

    [Fact]
    public void AnEventOnTheFirstFrameFiresOnceAndAgainAfterARestart()
    {
        using var host = Diner(out var animator, out var listener);
        animator.CrossFade("Sit", 0.4f);
        host.Run(1);
        Assert.Equal(["sit"], listener.Heard);

        animator.Play("Sit");
        host.Step();
        Assert.Equal(["sit", "sit"], listener.Heard);
    }

    [Fact]
    public void AStateThatIsBeingLeftFiresNothingMoreEvenIfItsOwnEventLeftIt()
    {
        using var host = Diner(out var animator, out var listener);
        listener.OnBite = () => animator.CrossFade("Rest", 10);
        animator.Play("Eat");
        // A step now covers 2 s of the clip, so "bite 0" at 1.25 s falls into the same step as the
        // "bite 1" whose handler leaves the state.
        animator.Speed = 120;
        host.Step(3);
        Assert.Equal(["bite 1"], listener.Heard);
    }

    [Fact]
    public void TheTableMovesOnByTimeByNumberAndOnceForATrigger()
    {
        using var host = Diner(out var animator, out _);
        animator.SetFloat("Hunger", 1);
        animator.SetTrigger("Bell");
        host.RunUntil(() => animator.Current().Id == "Sit", 0.5f);
        host.RunUntil(() => animator.Current().Id == "Rest", 2.7f);
        // A trigger that wasn't used up would ring again in this second and lead back to "Sit".
        host.Run(1);
        Assert.Equal(("Rest", false), (animator.Current().Id.Name, animator.IsInTransition()));

        animator.SetFloat("Hunger", 2);
        host.RunUntil(() => animator.Current().Id == "Eat", 0.5f);
    }

    [Fact]
    public void LayersRunApartAndATableBasedOnAnotherReplacesClips()
    {
        using var host = Diner(out var animator, out _, "Sleeper");
        animator.Play("Wave", layer: 1);
        host.Run(0.2f);

        Assert.Equal(("sleep", "Wave"), (animator.Current().Clip?.Name, animator.Current(1).Id.Name));
        // Asking for a layer the table doesn't have answers false.
        Assert.Equal((false, true, false),
            (animator.HasState("Wave"), animator.HasState("Wave", 1), animator.HasState("Wave", 2)));
    }

    [Fact]
    public void NothingMovesWhileGameTimeStandsStill()
    {
        using var host = Diner(out var animator, out var listener);
        animator.Play("Sit");
        Clock.Scale = 0;
        host.Run(1);
        Assert.Equal(0, animator.Current().NormalizedTime);
        // Even the event at 0 waits until time moves.
        Assert.Empty(listener.Heard);
    }
}
