/*
 * Plays a two-second timeline over a small scene of cart, bell and shot. Each test gets a fresh
 * host and director, loaded in the constructor and released in Dispose, and counts the director's
 * Stopped reports in one shared field.
 */
using Engine.Timelines;

namespace Tests.Timelines;

public sealed class DirectorTests : IDisposable
{
    readonly TestHost host = new(("Show.scene.json", """
        {
          "Show": {
            "Director": {
              "playOnStart": false,
              "signals": { "ring": ["Bell:SetActive(true)"] },
              "timeline": { "duration": 2, "cues": { "ring": [1] }, "tracks": [
                { "type": "MoveTrack", "target": "Cart", "position": [[0, 0, 0, 0], [1, 0, 0, 4], [2, 0, 9, 8]] },
                { "type": "ShotTrack", "target": "Shot", "from": 1, "position": [[0, 5, 0, 0]],
                  "follows": "Cart", "watches": "Cart" }
              ] }
            },
            "children": { "Cart": {}, "Bell": { "active": false }, "Shot": { "active": false, "Camera": {} } }
          }
        }
        """));

    readonly Director director;
    int stops;

    public DirectorTests()
    {
        host.Load("Show");
        director = World.First<Director>()!;
        director.Stopped.Add(() => stops++);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void PlaysToTheEndRaisesItsCueOnceAndReportsOnce()
    {
        var bell = director.Find("Bell");
        director.Play();
        host.RunUntil(() => bell.IsActive, seconds: 1.1f);
        // Switched off again, so that a second ring would leave the bell active and fail the check
        // below.
        bell.SetActive(false);

        host.RunUntil(() => !director.IsPlaying, seconds: 1.1f);
        // The end has already been reported, so this call must not raise the count to 2.
        director.Stop();

        Assert.Equal((1, false), (stops, bell.IsActive));
        Assert.Equal(new Vector3(0, 9, 8), director.Find("Cart").Position);
        Assert.Equal(-1, director.Find("Shot").Forward.X, 0.001f);
    }

    [Fact]
    public void StopReportsTooAndAJumpRaisesNoCue()
    {
        // Starts beyond the cue at 1, which must therefore stay unheard.
        director.Time = 1.5f;
        director.Play();
        host.Step();
        director.Stop();

        Assert.Equal((1, false, 0f), (stops, director.Find("Bell").IsActive, director.Time));
    }

    [Fact]
    public void WhatRestsBetweenTwoKeysDoesNotSwingOutBeforeItRises()
    {
        // The cart's Y keys are 0, 0 and 9; a curve smoothed through them could leave 0 before
        // time 1.
        for (director.Time = 0; director.Time < 1; director.Time += 0.1f)
        {
            director.Evaluate();
            Assert.Equal(0, director.Find("Cart").Position.Y);
        }
    }
}
