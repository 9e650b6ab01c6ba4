/*
 * Step drives everything, and its order matters: it follows a change of the top modal, drops a
 * focus that became unusable, offers the keys to the focused control, and only then pages, presses
 * or moves. Move gathers the reachable controls afresh and picks among them, and Focus carries the
 * highlight over. The pointer's router ends the focus by passing null to Focus.
 */
namespace Engine.Interface;

/// <summary>
/// Moves the focus with Tab and the arrows, and presses with Enter or Space. The first key shows it; a click ends it.
/// </summary>
sealed class KeyboardFocus(InterfaceSystem system)
{
    /// <summary>How much more a step sideways counts than a step in the arrow's direction.</summary>
    const float SidewaysCost = 3;

    /// <summary>
    /// Refilled by Move in canvas and child order, which is also the Tab order.
    /// </summary>
    readonly List<Control> reachable = [];
    readonly Dictionary<Modal, Control> leftBehind = [];
    Modal? scope;

    public Control? Focused { get; private set; }

    static Vector2 Arrow =>
        Input.WasPressedOrRepeated(Key.Left) ? -Vector2.UnitX
        : Input.WasPressedOrRepeated(Key.Right) ? Vector2.UnitX
        : Input.WasPressedOrRepeated(Key.Up) ? -Vector2.UnitY
        : Input.WasPressedOrRepeated(Key.Down) ? Vector2.UnitY : Vector2.Zero;

    /// <summary>
    /// Clears the old state before setting the new, so focusing the same control again leaves it
    /// lit; null only clears.
    /// </summary>
    public void Focus(Control? control)
    {
        Focused?.SetState(ControlState.Focus, false);
        (Focused = control)?.SetState(ControlState.Focus, true);
        control?.Object.GetInParents<ScrollView>()?.Reveal(control);
    }

    public void Step()
    {
        if (scope != system.TopModal)
            Enter(system.TopModal);
        if (Focused is not null && (!Focused.IsAlive() || !Focused.IsUsable || Input.IsCaptured))
            Focus(null);
        // A control that returns true from OnKeys has used the keys, so nothing below may act on
        // them too.
        if (Input.IsCaptured || Focused?.OnKeys() == true)
            return;

        if (Input.WasPressedOrRepeated(Key.PageUp) || Input.WasPressedOrRepeated(Key.PageDown))
            NearestList()?.Page(Input.WasPressedOrRepeated(Key.PageUp) ? -1 : 1);

        bool presses = Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space);
        if (presses)
            Press();
        else if (Input.WasPressed(Key.Tab) || Arrow != Vector2.Zero)
            Move();
    }

    /// <summary>A panel with a single button leaves nothing to choose, so there the first Enter counts.</summary>
    void Press()
    {
        if (Focused is null)
        {
            // Fills the reachable list, which the next line reads, and focuses a starting control.
            Move();
            if (scope is null || reachable is not [Button] || !Input.WasPressed(Key.Enter))
                return;
        }
        Focused?.Click();
    }

    /// <summary>A panel that is covered remembers its focus and gets it back.</summary>
    void Enter(Modal? modal)
    {
        // Must run before the scope is replaced, as the focus still belongs to the old panel.
        if (scope is { IsOpen: true } && Focused is not null)
            leftBehind[scope] = Focused;
        // Forgets closed panels, so a reopened one starts afresh; Dictionary allows Remove during
        // enumeration in modern .NET.
        foreach (var closed in leftBehind.Keys)
            if (!closed.IsOpen)
                leftBehind.Remove(closed);
        scope = modal;
        Focus(modal is not null && leftBehind.Remove(modal, out var control) ? control.IfAlive() : null);
    }

    /// <summary>The list that holds the focus, or else the first of the open panel.</summary>
    ScrollView? NearestList() => Focused?.Object.GetInParents<ScrollView>()
        ?? scope?.Object.AllInChildren<ScrollView>().Find(list => list is { Range: > 0, IsShown: true });

    void Move()
    {
        reachable.Clear();
        foreach (var canvas in system.Canvases)
            if (canvas is not WorldPanel)
                Collect(canvas, isInScope: scope is null || canvas.Object.GetInParents<Modal>() == scope);
        if (reachable.Count == 0)
            return;

        if (Focused is null)
        {
            Focus(scope?.First is { } first && reachable.Contains(first) ? first : reachable[0]);
        }
        else if (Arrow != Vector2.Zero)
        {
            Focus(Nearest(Focused.ScreenRect, Arrow) ?? Focused);
        }
        else
        {
            // Count - 1 steps back by one without a negative index: of 4 controls, index 0 goes to
            // (0 + 3) % 4 = 3.
            int step = Input.IsDown(Key.Shift) ? reachable.Count - 1 : 1;
            Focus(reachable[(reachable.IndexOf(Focused) + step) % reachable.Count]);
        }
    }

    void Collect(Element element, bool isInScope)
    {
        // Once the keyboard area or the panel is met, everything beneath it is in scope too.
        isInScope |= element.Object == (scope?.KeyboardArea?.Object ?? scope?.Object);
        if (isInScope && element is Control { IsUsable: true, IsShown: true } control
            && GroupState.Of(control.Object).BlocksInput)
            reachable.Add(control);
        foreach (var child in element.Children)
            Collect(child, isInScope);
    }

    /// <summary>
    /// Cost is the distance ahead between centres plus three times the sideways gap between edges,
    /// which is 0 when they overlap. Going right, a control 100 ahead in the same row (100) beats
    /// one 40 ahead with a gap of 30 (130). Null means nothing lies ahead.
    /// </summary>
    Control? Nearest(Rect from, Vector2 direction)
    {
        (Control? best, float bestCost) = (null, float.PositiveInfinity);
        foreach (var control in reachable)
        {
            var to = control.ScreenRect;
            Vector2 apart = Vector2.Max(Vector2.Max(to.Min - from.Max, from.Min - to.Max), Vector2.Zero);
            float ahead = Vector2.Dot(to.Center - from.Center, direction);
            float cost = ahead + SidewaysCost * (direction.X != 0 ? apart.Y : apart.X);
            if (ahead > 1 && cost < bestCost)
                (best, bestCost) = (control, cost);
        }
        return best;
    }
}
