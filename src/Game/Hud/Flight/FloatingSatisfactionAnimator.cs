using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>Lets "+XP" and "-XP" pop out where the player acted and fly into the satisfaction bar.</summary>
public sealed class FloatingSatisfactionAnimator : LocalSingleton<FloatingSatisfactionAnimator>, IPointsDisplay
{
    const int MostTexts = 5;
    const float Stagger = 0.05f;
    static readonly Vector2 BelowThePoints = new(0, 76);

    /// <summary>The label of a gain.</summary>
    [Authored] Template satisfactionTextPrefab = null!;

    /// <summary>The label of a loss; that of a gain unless given.</summary>
    [Authored] Template? negativeSatisfactionTextPrefab;

    /// <summary>Where the texts live and move.</summary>
    [Authored] Element container = null!;

    /// <summary>Where they start, unless told otherwise.</summary>
    [Authored] Element releaseButtonStartPoint = null!;

    /// <summary>Multiplies the spin.</summary>
    [Authored] float duration = 1.5f;

    /// <summary>Units by which each text's start is scattered.</summary>
    [Authored] float positionRandomness = 30;

    /// <summary>The most that a text spins, in degrees before <see cref="duration"/>.</summary>
    [Authored] float maxRotation;

    /// <summary>Units by which the texts swing out on their way, round the face that the player looks at.</summary>
    [Authored(Min = 0)] float detour = 300;

    Vector2? nextStart;
    string? nextLoss;

    /// <inheritdoc/>
    public void SetNextStartScreenPosition(Vector2 screenPosition) => nextStart = screenPosition;

    /// <inheritdoc/>
    public void NameNextLoss(string missed) => nextLoss = missed;

    /// <summary>Shows one text for each point gained or lost, five at most.</summary>
    public void ShowSatisfaction(int amount)
    {
        if (amount == 0) return;
        var start = container.ToLocal(nextStart ?? releaseButtonStartPoint.ScreenCenter);
        var template = amount > 0 ? satisfactionTextPrefab : negativeSatisfactionTextPrefab ?? satisfactionTextPrefab;
        if (amount < 0 && nextLoss is not null) Explain(nextLoss, template, start + BelowThePoints);
        (nextStart, nextLoss) = (null, null);
        for (var i = 0; i < Math.Min(Math.Abs(amount), MostTexts); i++)
        {
            var text = PoolManager.Instance.Get<Label>(template, container.Object);
            text.Text = amount > 0 ? "+XP" : "-XP";
            Fly(text, start + new Vector2(Scatter(positionRandomness), Scatter(positionRandomness)))
                .Delayed(i * Stagger).Unscaled().OnComplete(() => PoolManager.Instance.Release(text));
        }
    }

    protected override void OnStart()
    {
        PoolManager.Instance.Register<Label>(satisfactionTextPrefab);
        if (negativeSatisfactionTextPrefab is not null)
            PoolManager.Instance.Register<Label>(negativeSatisfactionTextPrefab);
    }

    void Explain(string missed, Template template, Vector2 place)
    {
        var text = PoolManager.Instance.Get<Label>(template, container.Object);
        (text.Text, text.Position, text.Tint) = ($"Missed: {missed}", place, Color.White with { A = 0 });
        (text.Object.LocalPosition, text.Object.LocalScale, text.Object.LocalEuler) = (Vector3.Zero, new(0.8f), Vector3.Zero);
        new Sequence(this)
            .Append(text.TweenTint(Color.White, 0.1f))
            .Pause(1.6f)
            .Append(text.TweenTint(Color.White with { A = 0 }, 0.2f))
            .Unscaled().OnComplete(() => PoolManager.Instance.Release(text));
    }

    static float Scatter(float reach) => Chance.Range(-reach, reach);

    /// <summary>
    /// The indicator is still sliding to its new value, so the text aims at where it is in each frame.
    /// </summary>
    Sequence Fly(Label text, Vector2 start)
    {
        var (thing, clear) = (text.Object, Color.White with { A = 0 });
        var popped = start + new Vector2(Scatter(50), Chance.Range(-60f, 30f));
        var indicator = IngameUIManager.Instance.IndicatorTransform;
        (text.Position, text.Tint) = (start, clear);
        (thing.LocalPosition, thing.LocalScale, thing.LocalEuler) = (Vector3.Zero, Vector3.Zero, Vector3.Zero);
        return new Sequence(this)
            .Insert(0, text.TweenTint(Color.White, 0.1f))
            .Insert(0, thing.TweenScale(0.8f, 0.3f).Eased(Ease.OutBack))
            .Insert(0, text.TweenPosition(popped, 0.3f).Eased(Ease.OutCubic))
            .Insert(0, thing.TweenLocalEuler(new Vector3(0, 0, Scatter(maxRotation) * duration), 1.1f))
            .Insert(0.3f, Tween.Progress(text, 0.8f, Home).Eased(Ease.InBack))
            .Insert(0.3f, thing.TweenScale(0.4f, 0.8f).Eased(Ease.InBack))
            .Insert(0.9f, text.TweenTint(clear, 0.2f));

        // The root makes it leave sideways first; the sine brings it back in over the head.
        void Home(float share) =>
            text.Position = Vector2.Lerp(popped, container.ToLocal(indicator.ScreenCenter), share)
                + Vector2.UnitX * detour * float.SinPi(MathF.Sqrt(Maths.Clamp01(share)));
    }
}
