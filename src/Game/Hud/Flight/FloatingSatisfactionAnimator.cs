using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>
/// Lets "+XP" and "-XP" pop out beside whom the player dealt with, and fly into the satisfaction bar as a trail.
/// </summary>
public sealed class FloatingSatisfactionAnimator : LocalSingleton<FloatingSatisfactionAnimator>, IPointsDisplay
{
    const int MostTexts = 5;
    const float Stagger = 0.05f;
    const string WordsClass = "floating-words";

    /// <summary>
    /// Seconds after which a text has swung back and leaves for the bar. Until then only the first is seen: one can be
    /// read, five in one place are a heap.
    /// </summary>
    const float UnderWay = 0.8f;

    /// <summary>Units by which the texts pop up from their start.</summary>
    const float PopUp = 20;

    /// <summary>Metres ahead at which they start, about where the player deals with somebody.</summary>
    const float Ahead = 1.5f;

    /// <summary>
    /// Units from the bar's face down to the words for a loss. Beside a guest, they would seem to be about the next one.
    /// </summary>
    const float BelowBar = 60;

    /// <summary>Units that a text takes, and the words for a loss.</summary>
    static readonly Vector2 TextSize = new(60, 34), WordsSize = new(330, 44);

    /// <summary>The label of a gain.</summary>
    [Authored] Template satisfactionTextPrefab = null!;

    /// <summary>The label of a loss; that of a gain unless given.</summary>
    [Authored] Template? negativeSatisfactionTextPrefab;

    /// <summary>Where the texts live and move.</summary>
    [Authored] Element container = null!;

    /// <summary>Where they start, unless told otherwise or somebody's face is there.</summary>
    [Authored] Element releaseButtonStartPoint = null!;

    /// <summary>Multiplies the spin.</summary>
    [Authored] float duration = 1.5f;

    /// <summary>Units above and below the start over which the texts' own starts are spread.</summary>
    [Authored] float positionRandomness = 30;

    /// <summary>The most that a text spins, in degrees before <see cref="duration"/>.</summary>
    [Authored] float maxRotation;

    readonly FreeRoom room = new();
    readonly List<Label> flying = [];
    Vector2? nextStart;

    static Vector2 Goal => IngameUIManager.Instance.IndicatorTransform.ScreenCenter;

    public void SetNextStartScreenPosition(Vector2 screenPosition) => nextStart = screenPosition;

    /// <summary>Shows one text for each point gained or lost, five at most.</summary>
    public void ShowSatisfaction(int amount, string? missed = null, float delay = 0)
    {
        if (amount == 0 || Camera.Main is not { } eyes) return;
        if (delay > 0)
        {
            After(delay, () => ShowSatisfaction(amount, missed)).Unscaled();
            return;
        }

        room.Reset();
        room.TakeFacesAndSigns();
        var reach = TextSize + Vector2.UnitY * (PopUp + 2 * positionRandomness);
        var start = nextStart ?? FindRoom(releaseButtonStartPoint.ScreenCenter, reach);
        var template = amount > 0 ? satisfactionTextPrefab : negativeSatisfactionTextPrefab ?? satisfactionTextPrefab;
        nextStart = null;
        if (missed is not null)
        {
            var below = Vector2.UnitY * BelowBar * Canvas.ScreenDensity;
            Explain(missed, template, container.ToLocal(FindRoom(Goal + below, WordsSize)));
        }
        var place = eyes.ScreenPointToRay(start).At(Ahead);
        var count = Math.Min(Math.Abs(amount), MostTexts);
        for (var i = 0; i < count; i++)
        {
            var text = PoolManager.Instance.Get<Label>(template, container.Object);
            text.Text = amount > 0 ? "+XP" : "-XP";
            flying.Add(text);
            var offset = float.Lerp(-positionRandomness, positionRandomness, (i + 0.5f) / count);
            var flight = Fly(text, place, offset, seenFrom: i == 0 ? 0 : UnderWay);
            flight.Delayed(i * Stagger).Unscaled().OnComplete(() =>
            {
                flying.Remove(text);
                PoolManager.Instance.Release(text);
            });
        }
    }

    protected override void OnStart()
    {
        PoolManager.Instance.Register<Label>(satisfactionTextPrefab);
        if (negativeSatisfactionTextPrefab is not null)
            PoolManager.Instance.Register<Label>(negativeSatisfactionTextPrefab);
    }

    /// <summary>The texts pass behind faces.</summary>
    protected override void LateStep()
    {
        foreach (var text in flying)
            text.Object.Require<Group>().Alpha = KeptInSight.IsUnder(text.ScreenRect) ? 0 : 1;
    }

    /// <summary>The nearest pixel around which texts of that size, in units, cover no face, sign or display.</summary>
    Vector2 FindRoom(Vector2 pixel, Vector2 size)
    {
        var wanted = Rect.Around(pixel, size * Canvas.ScreenDensity);
        var shift = room.ShiftFor(wanted) ?? Vector2.Zero;
        room.Take(wanted.Moved(shift.X, shift.Y));
        return pixel + shift;
    }

    void Explain(string missed, Template template, Vector2 place)
    {
        var text = PoolManager.Instance.Get<Label>(template, container.Object);
        (text.Text, text.Position, text.Tint) = ($"Missed: {missed}", place, Color.White with { A = 0 });
        var shown = text.Object;
        (shown.LocalPosition, shown.LocalScale, shown.LocalEuler) = (Vector3.Zero, Vector3.One, Vector3.Zero);
        shown.Require<Group>().Alpha = 1;
        text.SetClass(WordsClass, true);
        new Sequence(this)
            .Append(text.TweenTint(Color.White, 0.1f))
            .Pause(1.2f)
            .Append(text.TweenTint(Color.White with { A = 0 }, 0.2f))
            .Unscaled().OnComplete(() =>
            {
                text.SetClass(WordsClass, false);
                PoolManager.Instance.Release(text);
            });
    }

    /// <summary>
    /// The player turns to the next guest, and the indicator is still sliding to its new value. So the text stays with
    /// whom it is about and aims at where the indicator is, in each frame anew.
    /// </summary>
    /// <param name="text">What flies.</param>
    /// <param name="place">Where in the world it pops up.</param>
    /// <param name="offset">Units below that.</param>
    /// <param name="seenFrom">Seconds until it is seen.</param>
    Sequence Fly(Label text, Vector3 place, float offset, float seenFrom)
    {
        var thing = text.Object;
        var spin = Chance.Range(-maxRotation, maxRotation) * duration;
        (text.Position, text.Tint) = (Popped(0), Color.White with { A = 0 });
        (thing.LocalPosition, thing.LocalScale, thing.LocalEuler) = (Vector3.Zero, Vector3.Zero, Vector3.Zero);
        return new Sequence(this)
            .Insert(seenFrom, text.TweenTint(Color.White, 0.1f))
            .Insert(0, thing.TweenScale(0.8f, 0.3f).Eased(Ease.OutBack))
            .Insert(0, Tween.Progress(text, 0.3f, way => text.Position = Popped(way)).Eased(Ease.OutCubic))
            .Insert(0, thing.TweenLocalEuler(new Vector3(0, 0, spin), 1.1f))
            .Insert(0.3f, Tween.Progress(text, 0.8f, Home).Eased(Ease.InBack))
            .Insert(0.3f, thing.TweenScale(0.4f, 0.8f).Eased(Ease.InBack));

        Vector2 Popped(float way) => container.ToLocal(PixelOf(place)) + Vector2.UnitY * (offset - PopUp * way);

        void Home(float way) => text.Position = Vector2.Lerp(Popped(1), container.ToLocal(Goal), way);
    }

    /// <summary>Where a place is seen now. What is out of view counts as being at the bar already.</summary>
    static Vector2 PixelOf(Vector3 place)
    {
        var seen = Camera.Main?.ToScreen(place) ?? default;
        var pixel = new Vector2(seen.X, seen.Y);
        return seen.Z > 0 && new Rect(Vector2.Zero, Screens.Size).Contains(pixel) ? pixel : Goal;
    }
}
