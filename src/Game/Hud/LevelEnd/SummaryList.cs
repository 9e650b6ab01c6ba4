using Engine.Interface;
using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>A scrolling list whose rows come in turn, each with a tick a little lower than the last.</summary>
public abstract class SummaryList : LevelEndPart
{
    /// <summary>What a row is made from.</summary>
    [Authored] Template rowTemplate = null!;

    /// <summary>What holds a row's place until it comes.</summary>
    [Authored] Template placeTemplate = null!;

    /// <summary>Seconds between the first two rows.</summary>
    [Authored(Min = 0)] float rowStagger = 0.2f;

    /// <summary>Each further gap is this share of the one before.</summary>
    [Authored(Min = 0.01f, Max = 1)] float rowStaggerDecay = 1;

    /// <summary>The shortest gap.</summary>
    [Authored(Min = 0)] float rowStaggerMin = 0.04f;

    /// <summary>Seconds in which a row's value counts up.</summary>
    [Authored(Min = 0)] float valueCountDuration = 0.3f;

    /// <summary>Seconds in which the list follows a new row.</summary>
    [Authored(Min = 0)] float scrollDuration = 0.2f;

    /// <summary>The tick of a new row.</summary>
    [Authored] SoundClip spawnClip = null!;

    /// <summary>The first tick's pitch.</summary>
    [Authored] float spawnPitchStart = 1.15f;

    /// <summary>How much lower each further tick is.</summary>
    [Authored(Min = 0)] float spawnPitchStep = 0.04f;

    /// <summary>The lowest pitch.</summary>
    [Authored] float spawnPitchMin = 0.75f;

    [Child(".")] ScrollView view = null!;
    [Child("Places")] SceneObject placesRoot = null!;

    readonly List<SummaryRow> rows = [];
    readonly List<Element> places = [];
    Tween? scroll;

    /// <summary>Seconds that a row takes to appear.</summary>
    [Authored(Min = 0)] public float RevealDuration { get; init; } = 0.16f;

    /// <summary>Seconds from the first row's start until the last has appeared.</summary>
    public float RevealWindow => rows.Count == 0 ? 0 : DelayOf(rows.Count - 1) + RevealDuration;

    /// <summary>Adds the rows' entrances to a sequence; each may report the sum of the rows shown so far.</summary>
    public void Schedule(Sequence sequence, float start, Action<int>? onSumShown = null)
    {
        foreach (var (index, row) in rows.Index())
        {
            sequence.CallAt(start + DelayOf(index), () =>
            {
                Reveal(row, index);
                onSumShown?.Invoke(rows.Take(index + 1).Sum(shown => shown.Value));
            });
        }
    }

    /// <summary>Adds a row, hidden until its turn.</summary>
    protected TRow AddRow<TRow>() where TRow : SummaryRow
    {
        var row = rowTemplate.Spawn<TRow>(Object);
        row.Hide();
        rows.Add(row);
        places.Add(placeTemplate.Spawn<Element>(placesRoot));
        return row;
    }

    float DelayOf(int index)
    {
        var (delay, gap) = (0f, rowStagger);
        for (var i = 0; i < index; i++)
            (delay, gap) = (delay + gap, Math.Max(rowStaggerMin, rowStaggerDecay * gap));
        return delay;
    }

    void Reveal(SummaryRow row, int index)
    {
        var pitch = Math.Max(spawnPitchMin, spawnPitchStart - spawnPitchStep * index);
        if (!Screen.IsHurried)
            SoundManager.Instance.PlayClip(spawnClip, pitch: pitch);

        row.Appear(RevealDuration, Screen.IsHurried ? 0 : valueCountDuration);
        places[index].TweenTint(Color.White with { A = 0 }, RevealDuration);

        var gap = view.Style.Gap.Y;
        var rowsEnd = (index + 1) * (row.Element.Height + gap) - gap;
        scroll?.Kill();
        scroll = Count(view.Offset, Math.Max(0, rowsEnd - view.Height), scrollDuration, offset => view.Offset = offset)
            .Eased(Ease.Linear);
    }
}
