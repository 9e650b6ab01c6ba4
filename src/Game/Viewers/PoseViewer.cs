using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Passengers;

namespace Sunmerra.Viewers;

/// <summary>For whoever makes clips: a row of bodies that play any state of the passengers' table.</summary>
public sealed class PoseViewer : Component
{
    /// <summary>One body with its seat.</summary>
    [Authored] Template stand = null!;

    /// <summary>How many stand in the row.</summary>
    [Authored(Min = 1)] int count = 8;

    /// <summary>Metres between them.</summary>
    [Authored] float spacing = 0.8f;

    /// <summary>The states that need no seat.</summary>
    [Authored] List<string> standing = [];

    /// <summary>The states in which the tray is down.</summary>
    [Authored] List<string> atTray = [];

    /// <summary>What is held, by a part of the state's name.</summary>
    [Authored] Dictionary<string, List<Prop>> props = [];

    [Child] Label caption = null!;
    [Child] InputField search = null!;

    readonly List<Figure> figures = [];
    List<(string Name, int Layer, StateSheet Sheet)> states = [];
    List<string> bodies = [];
    int stateIndex, firstBody;
    bool isStrip;

    /// <summary>The state that is shown.</summary>
    public string State => states[stateIndex].Name;

    protected override void OnStart()
    {
        for (var i = 0; i < count; i++)
        {
            var place = stand.Spawn(Object);
            place.LocalPosition = new Vector3((count - 1) / 2f - i, 0, 0) * spacing;
            figures.Add(place.GetInChildren<Figure>()!);
        }

        var layers = figures[0].Object.Require<Animator>().Table.Layers;
        states = [.. layers.SelectMany((layer, index) => layer.States.Select(one => (one.Key, index, one.Value)))];
        bodies = [.. Cast.OfGame.People.Keys];
        search.Submitted += Find;
        Show();
    }

    protected override void Step()
    {
        var (stateStep, bodyStep) = (Pressed(Key.F3) - Pressed(Key.F2), Pressed(Key.F5) - Pressed(Key.F4));
        var switches = Input.WasPressed(Key.F6);
        if (stateStep == 0 && bodyStep == 0 && !switches) return;
        stateIndex = (stateIndex + stateStep + states.Count) % states.Count;
        firstBody = (firstBody + bodyStep * count + bodies.Count) % bodies.Count;
        isStrip ^= switches;
        Show();
    }

    static int Pressed(Key key) => Input.WasPressed(key) ? 1 : 0;

    void Find(string name)
    {
        var found = states.FindIndex(state => state.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (found < 0) found = states.FindIndex(state => state.Name.Contains(name, StringComparison.OrdinalIgnoreCase));
        if (found < 0) return;
        stateIndex = found;
        search.SetWithoutNotice("");
        Show();
    }

    void Show()
    {
        caption.Text = State;
        foreach (var (index, figure) in figures.Index())
        {
            figure.Body = Content.File<ModelFile>($"people/{bodies[(firstBody + index) % bodies.Count]}");
            Furnish(figure);
            Play(figure.Object.Require<Animator>(), isStrip ? (index + 0.5f) / count : 0);
        }
    }

    void Furnish(Figure figure)
    {
        var (name, layer, sheet) = states[stateIndex];
        var place = figure.Object.Parent!;
        var tray = place.Find("Tray")!;
        place.Find("Seat")!.SetActive(layer == 0 && !standing.Contains(name));
        tray.SetActive(atTray.Contains(name));
        figure.Table = tray.IsActive ? PassengerPosture.Tray : null;
        figure.WearsBelt = true;

        var held = figure.Object.Require<PassengerProps>();
        held.HideAll();
        foreach (var prop in props.Where(entry => name.Contains(entry.Key)).SelectMany(entry => entry.Value))
            held.Show(prop, sheet.Mirror);
    }

    /// <summary>In a strip every body is stopped at a later moment than the one before it.</summary>
    void Play(Animator animator, float time)
    {
        var (name, layer, sheet) = states[stateIndex];
        for (var other = 0; other < animator.LayerCount; other++)
            animator.Play(animator.Table.Layers[other].Start, other);
        animator.Play(name, layer, time);
        animator.Speed = isStrip ? 0 : 1;

        var body = animator.Object;
        Tween.KillAll(body);
        body.LocalPosition = default;
        if (name == PassengerStates.SitDown || name == PassengerStates.StandUp) FollowSeat(body, name, time);
        if (sheet.Ahead is null || layer > 0 || name == PassengerStates.StandingIdle) return;
        var way = isStrip && sheet.Aside is not null ? new Vector3(0.6f, 0, 0) : new Vector3(0, 0, 1.1f);
        body.LocalPosition = -way / 2;
        body.TweenLocalMove(way / 2, 1).Looped(Tween.Forever).Delayed(time);
    }

    /// <summary>
    /// Moves the body into the seat or out of it in the clip's first second, as a passenger is moved.
    /// </summary>
    void FollowSeat(SceneObject body, StateId state, float time)
    {
        var row = new Vector3(0, 0, PassengerMovement.ArrivalTolerance);
        var (from, to) = state == PassengerStates.SitDown ? (row, Vector3.Zero) : (Vector3.Zero, row);
        var seconds = time * body.Require<Animator>().Current().Clip!.Length;
        body.LocalPosition = Vector3.Lerp(from, to, Maths.Clamp01(seconds));
        if (!isStrip) body.TweenLocalMove(to, 1);
    }
}
