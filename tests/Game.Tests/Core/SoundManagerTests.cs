/*
 * Plays real sound assets through the sound managers and checks what the mixer does with them over
 * simulated time. Each test asks for sounds by type, lets the host run for some seconds, then
 * reads the mixer's sources: which clips play, how loud, and how far along. The cases cover
 * announcements that queue, speech that makes other sounds step back, ambience and music that
 * replace each other, and sequences. Waits are set just before and just after a moment of change,
 * so durations in the tests must stay in step with those of the managers.
 */
using Engine.Interface;
using Engine.Sound;
using Sunmerra.Core;

namespace Tests.Core;

public sealed class SoundManagerTests : IDisposable
{
    /// <summary>
    /// The Page template serves only the tab test; its toggle names a sound type to use in place of
    /// the usual click.
    /// </summary>
    readonly GameHost game = GameHost.WithManagers(("Page.template.json", """
        { "Toggle": {}, "ButtonClickSound": { "soundType": "TakePaper" } }
        """));

    /// <summary>
    /// Stops the menu music before each test, since many of them compare the whole list of playing
    /// clips.
    /// </summary>
    public SoundManagerTests() => Sound.StopMainMenuMusic();

    static SoundManager Sound => SoundManager.Instance;

    /// <summary>
    /// Names the clips in the mixer whatever their volume, so a source faded to silence but not yet
    /// stopped still shows up here.
    /// </summary>
    static string[] Playing => [.. Mixer.Playing.Select(source => source.Clip.Name)];

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryTypeHasASoundForBothGendersAndOnlyTheRightOnesLoop()
    {
        ESoundType[] loops =
        [
            ESoundType.AirportPublicAmbience, ESoundType.MainMenuMusic, ESoundType.AirplaneInteriorAmbience,
            ESoundType.VacuumCleanerLoop, ESoundType.FireExtinguisher, ESoundType.Turbulence, ESoundType.SmokeAlarm,
            ESoundType.ScratchCardScratching, ESoundType.Footsteps, ESoundType.CartPush,
            ESoundType.VacuumRattle, ESoundType.Wiping, ESoundType.CabinMurmur,
        ];
        var variants = Content.AssetsIn<SoundSO>("sounds").ToLookup(sound => sound.SoundType);

        // Skip(1) leaves out the lowest enum value, for which no sound is demanded.
        Assert.All(Enum.GetValues<ESoundType>().Skip(1), type =>
        {
            // A lookup answers a missing key with an empty group, so a type without a sound counts
            // 0 genders and fails here. The loop check below would pass on an empty group, so it
            // relies on this line.
            Assert.Equal(type.IsHostessVoice() ? 2 : 1, variants[type].DistinctBy(sound => sound.VoiceGender).Count());
            Assert.All(variants[type], sound => Assert.Equal(loops.Contains(type), sound.Loop));
        });
        Assert.All(Content.AssetsIn<NpcVoiceProfileSO>(), voice =>
            Assert.All(NpcSoundTypeMapping.AllProfileSoundTypes, line => Assert.NotNull(voice.GetEntry(line)?.Clip)));
    }

    [Fact]
    public void APassengerAnswersDuringAnAnnouncementWhichStaysAsLoud()
    {
        var captain = Sound.PlaySound(ESoundType.PilotFlightEnd)!;
        game.Run(0.5f);

        Assert.True(NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.Greeting, ENpcVoiceGender.Male));
        game.Run(0.3f);

        // A Ducking of 1 means not turned down: the passenger's greeting neither stops nor softens
        // the captain.
        Assert.Equal((true, 1f), (captain.IsPlaying, captain.Ducking));
    }

    [Fact]
    public void TheCaptainTurnsEverythingDownButWarnings()
    {
        ESoundType[] warnings = [ESoundType.SmokeAlarm, ESoundType.Turbulence, ESoundType.CabinAlert];
        var sounds = warnings.Select(type => type.Play()!).ToList();
        var extinguisher = ESoundType.FireExtinguisher.Play()!;
        ESoundType.PilotService.Play();
        // Half a second gives the turning down time to take hold before the levels are read.
        game.Run(0.5f);

        Assert.All(sounds, sound => Assert.Equal(1, sound.Ducking));
        Assert.InRange(extinguisher.Ducking, 0, 0.5f);
    }

    [Fact]
    public void TheCaptainLetsTheAttendantFinish()
    {
        var words = Sound.PlaySound(ESoundType.CalmPassenger)!;
        game.Run(1);
        var captain = Sound.PlaySound(ESoundType.PilotLanding)!;

        // Stops 0.1 s before the attendant's last word. The captain already has a source then, and
        // its negative Time shows that it is scheduled but not started. The next 0.2 s carry it
        // about 0.1 s into its clip.
        game.Run(words.Duration - words.Time - 0.1f);
        Assert.True(captain.Time < 0);
        game.Run(0.2f);
        Assert.InRange(captain.Time, 0, 0.2f);
    }

    [Fact]
    public void AsDecodedEveryLoopEndsWhereItBegins() =>
        Assert.All(Content.AssetsIn<SoundSO>().Where(sound => sound.Loop).Select(sound => sound.Clip), clip =>
        {
            clip.Decode();
            // Samples of the channels are interleaved, so every Channels-th one gives the first
            // channel alone.
            var left = clip.Samples.Where((_, index) => index % clip.Format.Channels == 0).ToArray();
            // Pairs each sample with its neighbour near the end and near the start of the clip.
            // The largest of these steps is what the sound does naturally there, and the jump from
            // last sample to first may not exceed it, or the loop would click.
            var ordinarySteps = left[^2000..].Zip(left[^1999..]).Concat(left[..2000].Zip(left[1..]));
            var largest = ordinarySteps.Max(step => Math.Abs(step.First - step.Second));
            Assert.True(Math.Abs(left[^1] - left[0]) <= largest, $"{clip.Name} clicks");
            // Silence at the end counts as a gap only if the beginning is audible, so a loop that
            // is quiet on both sides passes.
            Assert.False(left[^32..].All(sample => sample == 0) && left[..32].Max() > 100, $"{clip.Name} has a gap");
        });

    [Fact]
    public void TwoAnnouncementsAreSpokenOneAfterTheOther()
    {
        var first = Sound.PlaySound(ESoundType.PilotTakeOff)!;
        var second = Sound.PlaySoundWithOptionalWaitAsync(ESoundType.Boarding, waitForClipToFinish: true);

        // The first run ends 0.1 s before the first announcement does, the second 0.1 s after it,
        // so exactly one voice must be heard on either side of the change.
        game.Run(first.Duration - 0.1f);
        Assert.Equal([first.Clip.Name], Playing);
        game.Run(0.2f);
        Assert.StartsWith("Boarding_female", Assert.Single(Playing));
        // The task stands for the whole wait: it is still open while the second clip speaks and
        // completes only when that has ended.
        Assert.False(second.IsCompleted);
        game.Await(second, seconds: 20);
        Assert.Empty(Playing);
    }

    [Fact]
    public void StoppingAnAnnouncementStartsTheNextAndLeavingTheFlightDropsAll()
    {
        var first = Sound.PlaySound(ESoundType.PilotWelcome);
        // An announcement that has to queue returns the source already in use. Stopping that
        // source therefore ends PilotWelcome alone and lets PilotService begin at once, without a
        // step in between.
        Assert.Same(first, Sound.PlaySound(ESoundType.PilotService));
        var third = Sound.PlaySoundWithOptionalWaitAsync(ESoundType.Landing, waitForClipToFinish: true);
        AtmosphereVariantSequencer.Start(ESoundType.VomitGagging);

        Sound.StopSound(first);
        Assert.StartsWith("PilotService", Assert.Single(Playing));

        Sound.LeaveFlight();
        // Leaving must also complete the task of the announcement that was never spoken, or its
        // caller would wait forever. The three seconds after it would expose a late start by the
        // queue or by the gagging sequence.
        game.Await(third, seconds: 0.1f);
        game.Run(3);
        Assert.Empty(Playing);
    }

    [Fact]
    public void TakeOffCrossFadesInTwoSecondsWithoutAGap()
    {
        var ear = new Ear(game);
        Sound.StartAmbience();
        var before = Ear.Level(ear.Listen(2));

        Sound.CrossFadeAmbience(ESoundType.AirplaneInteriorAmbience, 2);
        // Seven slices of 0.25 s cover 1.75 s of the 2 s fade, so both ambiences are still playing
        // afterwards. A further 0.3 s passes the end, where only the new one remains, at full
        // volume.
        for (var slice = 0; slice < 7; slice++)
            Assert.InRange(Ear.Level(ear.Listen(0.25f)), before - 6, before + 8);
        Assert.Equal(2, Playing.Length);
        game.Run(0.3f);
        Assert.Equal(["AirplaneInteriorAmbience"], Playing);
        Assert.Equal(1, Mixer.Playing.Single().Volume);
    }

    [Fact]
    public void MusicAndAmbienceNeverOverlapNorPileUp()
    {
        Sound.StartMainMenuMusic();
        Sound.StartAmbience();
        var terminal = Assert.Single(Mixer.Playing);
        // Asking for the ambience that already plays must keep its source and not add a second.
        Sound.StartAmbience();
        Assert.Same(terminal, Assert.Single(Mixer.Playing));

        Sound.CrossFadeAmbience(ESoundType.AirplaneInteriorAmbience, 2);
        game.Run(1);
        // Turns back halfway through a fade. The sources of both fades must be gone 2.1 s later,
        // with only the terminal left.
        Sound.CrossFadeAmbience(ESoundType.AirportPublicAmbience, 2);
        game.Run(2.1f);
        Assert.Equal(["AirportPublicAmbience"], Playing);

        Sound.CrossFadeAmbience(ESoundType.AirplaneInteriorAmbience, 2);
        game.Run(1);
        // Music cuts into a running fade; neither of its two ambiences may survive or come back.
        Sound.StartMainMenuMusic();
        game.Run(2);
        Assert.Equal(["MainMenuMusic"], Playing);
    }

    [Fact]
    public void ThreeVariantsNeverRepeatDirectly()
    {
        // All 200 plays fall into one moment, so most may be silenced, but each still returns a
        // source whose clip shows the choice.
        var played = Enumerable.Range(0, 200).Select(_ => ESoundType.UIButtonClick.Play()!.Clip).ToList();

        Assert.Equal(3, played.Distinct().Count());
        Assert.All(played.Zip(played.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    [Theory]
    [InlineData("hostess_a", "Boarding_female", ENpcVoiceGender.Male, ENpcVoiceGender.Female)]
    [InlineData("host_a", "Boarding_male", ENpcVoiceGender.Female, ENpcVoiceGender.Male)]
    public void TheCharacterDecidesWhoAnnouncesAndWhoRemarks(
        string character, string announcer, ENpcVoiceGender remarks, ENpcVoiceGender keepsQuiet)
    {
        game.Data.SelectCharacter(character);

        var announcement = ESoundType.Boarding.Play()!;
        Assert.StartsWith(announcer, announcement.Clip.Name);

        announcement.StopSound();
        Assert.False(PassesBy(keepsQuiet));
        Assert.True(PassesBy(remarks));

        // Remarks are a matter of chance, so 400 tries stand for "can happen": one success is
        // enough for the gender that remarks, and the other must fail in all of them.
        static bool PassesBy(ENpcVoiceGender gender) =>
            Enumerable.Range(0, 400).Any(_ => NpcSoundManager.Instance.TryPlayProximitySound(gender));
    }

    [Fact]
    public void PassengersShareOneChannelThatOnlyCoffeeIgnores()
    {
        var voices = NpcSoundManager.Instance;
        voices.ReserveVoiceChannel(2);
        // The shorter reservation may not cut the longer one short. At 1 s it would have run out,
        // yet the channel is still refused; at 2.05 s the first has run out as well.
        voices.ReserveVoiceChannel(0.5f);
        game.Run(1);
        Assert.False(voices.TryPlayInteractionSound(ENpcSoundType.Greeting, ENpcVoiceGender.Male));
        game.Run(1.05f);
        Assert.True(voices.TryPlayInteractionSound(ENpcSoundType.Greeting, ENpcVoiceGender.Male));
        Assert.False(voices.TryPlayInteractionSound(ENpcSoundType.Farewell, ENpcVoiceGender.Female));
        Assert.True(voices.TryPlayInteractionSound(ENpcSoundType.Coffee, ENpcVoiceGender.Female));
    }

    [Fact]
    public void TheAttendantBreaksOneLineOffForTheNext()
    {
        ESoundType.Greeting.Play();
        game.Run(0.5f);
        ESoundType.WarnPhone.Play();
        // By now the broken-off greeting must have left the mixer, not merely been turned down.
        game.Run(0.2f);

        Assert.StartsWith("WarnPhone", Assert.Single(Playing));
    }

    [Fact]
    public void OnePressIsAnsweredByOneSound()
    {
        // Sounds started together compete, and volume 0 marks the loser. The specific sound beats
        // the general one in either order, as Hold after Interact and Purchase before
        // UIButtonClick show; of two equal ones the first is heard. A door and a greeting don't
        // compete, and Interact alone is heard.
        Assert.Equal([0, 1], Loudness(ESoundType.Interact, ESoundType.Hold));
        Assert.Equal([1, 0], Loudness(ESoundType.Purchase, ESoundType.UIButtonClick));
        Assert.Equal([0, 0, 1], Loudness(ESoundType.Interact, ESoundType.Release, ESoundType.Greeting));
        Assert.Equal([1, 1], Loudness(ESoundType.PlaneDoorClose, ESoundType.Greeting));
        Assert.Equal([1, 0], Loudness(ESoundType.Push, ESoundType.Push));
        Assert.Equal([1], Loudness(ESoundType.Interact));

        float[] Loudness(params ESoundType[] together)
        {
            // Moves time on, so that each group counts as a press of its own.
            game.Run(0.1f);
            // ToList starts all sounds before any volume is read. Without it each volume would be
            // read right after its own Play, before a later sound could silence it.
            return [.. together.Select(type => type.Play()!).ToList().Select(source => source.Volume)];
        }
    }

    [Fact]
    public void ATabCanHaveASoundOfItsOwn()
    {
        var page = Content.Template("Page").Spawn<Toggle>();
        game.Step();
        page.Click();

        Assert.StartsWith("TakePaper", Assert.Single(Mixer.Playing, source => source.Volume > 0).Clip.Name);
    }

    [Fact]
    public void TheAttendantAnnouncesSoftlyWhileSheSpeaksToSomebody()
    {
        var announcement = ESoundType.Boarding.Play()!;
        var greeting = ESoundType.Greeting.Play()!;
        game.Run(0.3f);
        Assert.Equal((0.5f, 1f), (announcement.Volume, greeting.Volume));

        // Together with the 0.3 s above this passes the end of the greeting, and the announcement
        // must have regained its full volume.
        game.Run(greeting.Duration);
        Assert.Equal(1, announcement.Volume);
    }

    [Fact]
    public void ALowPitchedLineIsNotCutOffAndAPauseHoldsItsTimer()
    {
        var line = Sound.PlayClip(Content.File<SoundClip>("Npc/Coffee_male1"), pitch: 0.5f);
        Mixer.Paused = true;
        game.Run(10);
        Mixer.Paused = false;

        // At half pitch the clip lasts twice its length, so at 1.9 lengths it must still play. The
        // ten paused seconds may not count towards its end.
        game.Run(line.Clip.Length * 1.9f);
        Assert.True(line.IsPlaying);
    }

    [Fact]
    public void ASequenceKeepsItsRhythmInRealTime()
    {
        // Stops game time; the sequence has to keep its pauses of about 2 s regardless.
        Clock.Scale = 0;
        AtmosphereVariantSequencer.Start(ESoundType.FireCrackling);
        game.Run(1.9f);
        Assert.Empty(Playing);
        game.Run(0.2f);
        Assert.Equal(["FireCrackling_1"], Playing);

        // Must leave the running sequence alone. A restart would upset the pause measured below,
        // which runs from the end of the first variant.
        AtmosphereVariantSequencer.StartIfNotPlaying(ESoundType.FireCrackling);
        game.Run(Mixer.Playing.Single().Duration + 1.8f);
        Assert.Empty(Playing);
        game.Run(0.3f);
        // A stop that isn't immediate lets the current variant finish but starts no further one,
        // as the 15 s of waiting confirm.
        AtmosphereVariantSequencer.Stop(ESoundType.FireCrackling, immediate: false);
        Assert.Equal(["FireCrackling_2"], Playing);
        game.Run(15);
        Assert.Empty(Playing);
    }

    [Fact]
    public void AfterTenMinutesOnlyTheLoopsAreActive()
    {
        var types = Enum.GetValues<ESoundType>().Where(type => type >= ESoundType.UIButtonClick).ToArray();
        Sound.StartAmbience();
        for (var second = 0; second < 580; second++)
        {
            // Every thirtieth second brings an announcement, so the queue is exercised along with
            // the random sounds.
            var source = (second % 30 == 0 ? ESoundType.InFlight : Chance.Pick(types)).Play()!;
            game.Run(1);
            // A loop has no end of its own and would stay active, so the test fades it out.
            if (source.Loop)
                source.FadeOutSound(Chance.Range(0, 2));
        }
        // With the 580 s above this makes ten minutes and lets the last sounds run out. Any source
        // still active besides the ambience was not given back.
        game.Run(20);

        Assert.Equal(1, Sound.ActiveSourceCount);
        Assert.Equal(["AirportPublicAmbience"], Playing);
    }
}
