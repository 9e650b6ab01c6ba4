using Engine.Interface;
using Engine.Sound;

namespace Platform.Pages;

/// <summary>
/// The full-screen page on which every ad plays, paid or the publisher's own. The game and its sound stand still under
/// it. It can be closed at any time, and closes by itself a moment after the spot has ended.
/// </summary>
public sealed class AdPage : Page
{
    /// <summary>The length of every spot.</summary>
    public const float Seconds = 5;

    const float FadeSeconds = 0.2f, FarewellSeconds = 0.8f;

    [Child(".")] Group page = null!;
    [Child] SceneObject screen = null!;
    [Child] Button leave = null!;
    [Child] Image ring = null!;
    [Child] Label remaining = null!;
    [Child] SceneObject done = null!;
    [Child] SceneObject earned = null!;

    /// <summary>What the button says while closing costs the reward, and while it costs nothing.</summary>
    [Authored] string forfeitCaption = "", closeCaption = "";

    bool isRewarded;
    int secondsShown;

    /// <summary>The spot has been seen to its end.</summary>
    public event Action? Watched;

    /// <summary>The spot's own button was pressed.</summary>
    public event Action? Clicked;

    /// <summary>The page has gone and the game runs again; with whether the spot was seen to its end.</summary>
    public event Action<bool>? Closed;

    public static bool IsOpen => World.All<AdPage>().Exists(page => page.Enabled);

    public Spot Spot { get; private set; } = null!;
    public bool WasWatched { get; private set; }

    /// <param name="spot">A template with a <see cref="Pages.Spot"/> at its root.</param>
    /// <param name="isRewarded">Whether the page speaks of a reward.</param>
    public static AdPage Play(Template spot, bool isRewarded)
    {
        var page = Open<AdPage>(pausesGame: true);
        page.Begin(spot, isRewarded);
        return page;
    }

    /// <summary>Closes the page as the player does.</summary>
    public void Dismiss()
    {
        if (!IsActive) return;
        (Enabled, page.Alpha) = (false, 0.01f);
        screen.SetActive(false);
        TellClosed().Forget();
    }

    protected override void Step()
    {
        Spot.Advance(Clock.UnscaledDelta);
        var time = Spot.Time;

        // Never quite invisible: a modal panel holds the keys only while it can be seen.
        page.Alpha = Math.Clamp(Math.Min(time, Seconds + FarewellSeconds - time) / FadeSeconds, 0.01f, 1);
        if (time < Seconds) CountDown(Seconds - time);
        else if (!WasWatched) Thank();
        else if (time >= Seconds + FarewellSeconds) Dismiss();
    }

    static void PopUp(SceneObject thing)
    {
        thing.SetActive(true);
        thing.LocalScale = new Vector3(0.3f);
        thing.TweenScale(Vector3.One, 0.3f).Eased(Ease.OutBack).Unscaled();
    }

    void Begin(Template spot, bool rewarded)
    {
        WhileEnabled.Add(Mixer.Hold());
        (isRewarded, page.Alpha) = (rewarded, 0.01f);
        leave.Text = rewarded ? forfeitCaption : closeCaption;
        leave.Clicked.Add(Dismiss);
        Spot = spot.Spawn<Spot>(screen);
        Spot.Clicked += () => Clicked?.Invoke();
    }

    void CountDown(float left)
    {
        ring.Amount = left / Seconds;
        var whole = (int)MathF.Ceiling(left);
        if (whole != secondsShown) remaining.Text = $"{secondsShown = whole}";
    }

    void Thank()
    {
        (WasWatched, ring.Amount, leave.Text) = (true, 0, closeCaption);
        remaining.Object.SetActive(false);
        PopUp(done);
        if (isRewarded) PopUp(earned);
        Watched?.Invoke();
    }

    async Task TellClosed()
    {
        await Wait.NextFrame(World.Current.Lifetime);
        Closed?.Invoke(WasWatched);

        // The reward takes a frame more. Till then, a late Escape must not close the panel that waits for it.
        await Wait.Frames(2, World.Current.Lifetime);
        if (this.IsAlive()) Close();
    }
}
