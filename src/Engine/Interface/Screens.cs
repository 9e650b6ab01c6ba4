namespace Engine.Interface;

/// <summary>Questions and notices that concern all screens at once.</summary>
public static class Screens
{
    /// <summary>Escape was pressed while no modal was open.</summary>
    public static Signal Escaped => System.Escaped;

    /// <summary>The window in pixels.</summary>
    public static Vector2 Size => World.Current.ScreenSize;

    /// <summary>The open modal that lies on top, if any.</summary>
    public static Modal? TopModal => System.TopModal;

    /// <summary>The control that the keyboard works.</summary>
    public static Control? Focused => System.Keyboard.Focused;

    /// <summary>A control was clicked, by pointer or key.</summary>
    public static event Action<Control>? Clicked
    {
        add => System.Clicked += value;
        remove => System.Clicked -= value;
    }

    static InterfaceSystem System => World.Local<InterfaceSystem>();

    /// <summary>Gives a control the keyboard, or takes it from all.</summary>
    public static void Focus(Control? control) => System.Keyboard.Focus(control);

    /// <summary>Fills the list with every touchable element at a pixel, topmost first.</summary>
    public static void Cast(Vector2 pixel, List<Element> hits) => System.Cast(pixel, hits);
}
