using Engine.Interface;

namespace Tervani;

/// <summary>Shorthands for building diagnostic panels in code. Lengths are pixels.</summary>
public static class UIElementExtensions
{
    static readonly Color BubbleGrey = new(0.35f, 0.35f, 0.35f, 0.35f);

    public static Label SetFontSize(this Label label, float size) => label.Styled($"text={size}");

    public static void SetBorderColor(this Element element, Color color) => element.Styled($"border={color}");

    public static Label AddLabel(this Element? content, string text) =>
        new SceneObject(nameof(Label), content?.Object).Add<Label>(label => label.Text = text);

    public static Label AddLabelSmall(this Element? content, string text) =>
        content.AddLabel(text).Styled("text=10 opacity=0.65 pad=4,0");

    /// <summary>Makes it a rounded grey panel.</summary>
    public static void MakeElementBubble(this Element content) =>
        content.Styled($"fill={BubbleGrey} radius=5 pad=4,5 inset=5 clip=on");

    /// <summary>Later classes win, so a style that was set once before has to move to the end.</summary>
    static T Styled<T>(this T element, string style) where T : Element
    {
        element.SetClass(style, isOn: false);
        element.SetClass(style);
        return element;
    }

    public static void SetBorderWidth(this Element element, float width) => element.Styled($"border={width}");

    // Nothing here calls what follows.

    public static Label SetColor(this Label label, Color color) => label.Styled($"color={color}");

    public static T SetOpacity<T>(this T element, float opacity) where T : Element =>
        element.Styled($"opacity={opacity}");

    public static void SetBorderRadius(this Element element, float radius) => element.Styled($"radius={radius}");

    public static void SetPadding(this Element element, float padding) => element.Styled($"pad={padding}");

    /// <summary>Only an anchored element has a margin; in a flow, its parent's gap keeps the distance.</summary>
    public static void SetMargin(this Element element, float margin) => element.Styled($"inset={margin}");

    public static void SetBorder(this Element element, int width) => element.SetBorderWidth(width);

    public static Label AddLabelHeader(this Element? content, string text) => content.AddLabel(text).SetFontSize(16);

    public static Element AddSpace(this Element content, float height) =>
        new SceneObject("Space", content.Object).Add<Element>().Styled($"h={height}");
}
