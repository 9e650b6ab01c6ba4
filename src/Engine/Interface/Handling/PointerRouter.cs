namespace Engine.Interface;

/// <summary>Gives each press to one element from its beginning to its end, and keeps it from the world.</summary>
sealed class PointerRouter(InterfaceSystem system)
{
    /// <summary>Units that a press on a row must travel before it scrolls the list instead.</summary>
    const float DragThreshold = 12;

    /// <summary>Seconds after a click in which the next one at its place may be the rest of a double click.</summary>
    const float EchoSeconds = 0.35f;

    Element? holder;
    Control? lit;
    Modal? clickedPanel;
    float clickedAt = float.MinValue;
    Vector2 start, last;

    public Element? Hovered { get; private set; }

    static Vector2 Position => Input.Pointer.Position;

    Press Current => new(Position, start, Position - last);

    public void Step()
    {
        Hovered = system.TopmostAt(Position, worldOnly: Input.IsCaptured);
        if (Input.Pointer.Phase == PointerPhase.Began)
            Begin();
        else if (holder is not null && Position != last)
            Drag(holder);
        if (holder is not null && (!Input.Pointer.IsDown || !holder.IsAlive() || !holder.Object.IsActive))
            Release(isClick: !Input.Pointer.IsDown && Taker(Hovered) == holder);
        if (Input.Wheel != 0)
            for (var element = Hovered; element is not null && !element.OnScroll(Input.Wheel);)
                element = element.Parent;

        Light(Taker(Hovered) is Control { IsUsable: true } control && (holder ?? control) == control ? control : null);
        last = Position;
    }

    public void HandTo(Element element)
    {
        Release(isClick: false);
        holder = element;
        element.OnPress(Current);
    }

    /// <summary>The nearest element, from this one upward, that has a use for presses.</summary>
    public static Element? Taker(Element? hit)
    {
        while (hit is { TakesPresses: false })
            hit = hit.Parent;
        return hit;
    }

    void Begin()
    {
        system.Keyboard.Focus(null);
        if (Hovered is null || !Input.Pointer.Take())
            return;

        // Whoever clicks twice means what was there, and not the panel that the first click has brought up.
        bool isMeant = system.TopModal == clickedPanel || Clock.RealTime - clickedAt > EchoSeconds
            || Vector2.Distance(Position, start) > DragThreshold * Canvas.ScreenDensity;
        start = last = Position;
        if (isMeant && Taker(Hovered) is { } taker && (taker is Control || GroupState.Of(taker.Object).Interactable))
            HandTo(taker);
    }

    void Drag(Element element)
    {
        if (element is Button or Toggle or DropDown && element.Object.GetInParents<ScrollView>() is { Range: > 0 } list
            && Math.Abs((Position - start)[list.Axis]) > DragThreshold * Canvas.ScreenDensity)
            HandTo(list);
        holder!.OnDrag(Current);
    }

    void Release(bool isClick)
    {
        (var released, holder) = (holder, null);
        if (isClick)
            (clickedPanel, clickedAt) = (system.TopModal, Clock.RealTime);
        if (released.IsAlive())
            released.OnRelease(Current with { IsClick = isClick });
    }

    void Light(Control? control)
    {
        if (control == lit)
            return;
        lit?.SetState(ControlState.Hover, false);
        (lit = control)?.SetState(ControlState.Hover, true);
    }
}
