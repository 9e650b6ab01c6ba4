using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Lets announcements speak one at a time, in the order they were asked for. No waiter is left behind.
/// </summary>
sealed class CrewVoiceQueue
{
    const float GiveWaySeconds = 0.15f, LongestPatience = 2;

    readonly Queue<(ESoundType Type, Promise? Waiter)> requests = new();
    readonly SoundCatalogue catalogue;
    readonly ActiveSounds active;
    Promise? waiter;
    float fullVolume;
    bool isAttendants, givesWay;

    public CrewVoiceQueue(SoundCatalogue catalogue, ActiveSounds active)
    {
        this.catalogue = catalogue;
        this.active = active;
        active.Returned += OnReturned;
    }

    /// <summary>The announcement that speaks now.</summary>
    public SoundSource? Speaking { get; private set; }

    /// <summary>How long the captain lets whoever is talking finish.</summary>
    static float SecondsToSilence =>
        Mixer.Speaker is { } voice ? Math.Min(voice.Duration * (1 - voice.Time / voice.Clip.Length), LongestPatience) : 0;

    public void Request(ESoundType type, Promise? ended)
    {
        requests.Enqueue((type, ended));
        if (Speaking is null)
            SpeakNext();
        else if (!Speaking.IsPlaying)
            active.Return(Speaking); // In slow motion a clip is over before its timer.
    }

    /// <summary>Halves the attendant's announcement while she also talks to somebody before her.</summary>
    public void GiveWay(bool wanted)
    {
        if (wanted == givesWay || !isAttendants) return;
        givesWay = wanted;
        active.Fade(Speaking, wanted ? fullVolume / 2 : fullVolume, GiveWaySeconds, thenReturn: false);
    }

    /// <summary>Drops what waits and lets the speaker trail off.</summary>
    public void Clear(float fadeSeconds)
    {
        isAttendants = false;
        while (requests.TryDequeue(out var request))
            request.Waiter?.Fulfil();
        active.Fade(Speaking, 0, fadeSeconds, thenReturn: true);
    }

    void OnReturned(SoundSource source)
    {
        if (source != Speaking)
            return;
        Speaking = null;
        ReleaseWaiter();
        SpeakNext();
    }

    void SpeakNext()
    {
        while (Speaking is null && requests.TryDequeue(out var request))
        {
            waiter = request.Waiter;
            var delay = request.Type.IsHostessVoice() ? 0 : SecondsToSilence;
            Speaking = catalogue.Pick(request.Type) is { } sound ? active.Start(sound.CreateSource(), delay) : null;
            (isAttendants, givesWay, fullVolume) = (request.Type.IsHostessVoice(), false, Speaking?.Volume ?? 0);
            if (Speaking is null or { Loop: true })
                ReleaseWaiter();
        }
    }

    void ReleaseWaiter()
    {
        waiter?.Fulfil();
        waiter = null;
    }
}
