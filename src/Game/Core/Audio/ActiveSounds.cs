using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// The sources that are lent out, with the timers that take one-shots back and the fades. A source serves one play
/// only, so whoever keeps one for too long can never stop somebody else's sound with it.
/// </summary>
sealed class ActiveSounds
{
    readonly List<Loan> loans = [];

    /// <summary>Raised after a source was handed back, whatever ended it.</summary>
    public event Action<SoundSource>? Returned;

    public int Count => loans.Count;

    public SoundSource Start(SoundSource source, float delay = 0)
    {
        var seconds = source.Loop ? float.PositiveInfinity : source.Duration + delay;
        loans.Add(new Loan(source) { SecondsLeft = seconds });
        source.Play(delay);
        return source;
    }

    public void Return(SoundSource? source)
    {
        if (Find(source) is not { } loan)
            return;
        loans.Remove(loan);
        loan.Source.Stop();
        Returned?.Invoke(loan.Source);
    }

    /// <summary>Moves the volume in a straight line from where it is; replaces a running fade.</summary>
    public void Fade(SoundSource? source, float volume, float seconds, bool thenReturn)
    {
        if (Find(source) is not { } loan)
            return;
        loan.Fade = new VolumeFade(loan.Source.Volume, volume, seconds, thenReturn);
        loan.FadedSeconds = 0;
        if (seconds <= 0)
            Advance(loan, 0);
    }

    public bool IsFading(SoundSource? source) => Find(source)?.Fade is not null;

    public void SilenceVoices()
    {
        foreach (var loan in loans)
            if (loan.Source.IsSpeech)
                loan.Source.Volume = 0;
    }

    public void Advance(float seconds)
    {
        // Backwards: a return takes its loan out, and may append the next announcement.
        for (var index = loans.Count - 1; index >= 0; index--)
            Advance(loans[index], seconds);
    }

    void Advance(Loan loan, float seconds)
    {
        loan.SecondsLeft -= seconds;
        if (loan.Fade is { } fade)
        {
            loan.FadedSeconds += seconds;
            var share = loan.FadedSeconds < fade.Seconds ? loan.FadedSeconds / fade.Seconds : 1;
            loan.Source.Volume = float.Lerp(fade.From, fade.To, share);
            if (share == 1)
                loan.Fade = null;
            if (share == 1 && fade.ThenReturn)
                loan.SecondsLeft = 0;
        }
        if (loan.SecondsLeft <= 0)
            Return(loan.Source);
    }

    Loan? Find(SoundSource? source)
    {
        foreach (var loan in loans)
            if (loan.Source == source)
                return loan;
        return null;
    }

    readonly record struct VolumeFade(float From, float To, float Seconds, bool ThenReturn);

    sealed class Loan(SoundSource source)
    {
        public SoundSource Source => source;
        public float SecondsLeft { get; set; }
        public VolumeFade? Fade { get; set; }
        public float FadedSeconds { get; set; }
    }
}
