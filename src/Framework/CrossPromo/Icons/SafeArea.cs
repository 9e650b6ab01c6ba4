using Engine.Interface;
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Fills its parent but for what the screen's notches and corners hide. Presses pass through it.</summary>
public sealed class SafeArea : Element
{
    Vector2 fittedTo;

    protected override string BaseStyle => "fill touch=off";

    protected override void Step()
    {
        if (fittedTo == Screens.Size) return;
        fittedTo = Screens.Size;
        var hidden = Phone.Facts.ScreenInsets / Canvas.ScreenDensity;
        SetClass($"inset={hidden.X},{hidden.Y},{hidden.Z},{hidden.W}");
    }
}
