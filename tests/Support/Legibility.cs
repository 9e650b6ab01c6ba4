/*
 * Calculates legibility from the layout instead of reading pixels back. For the centre of each
 * label in view it paints the filled boxes beneath, in the order of the element list, over white
 * and over black, and compares the label's inks with the result. The worst pairing decides, and
 * faults are gathered so that one failure reports them together.
 */
using System.Text.RegularExpressions;
using Engine.Interface;

namespace Tests;

/// <summary>
/// Computes the contrast of every text on screen against the boxes under it: at least 4.5, or 3 from 21 bold on.
/// </summary>
public static partial class Legibility
{
    /// <summary>The world behind the screens may be of any brightness.</summary>
    static readonly Color[] Backdrops = [Color.White, Color.Black];

    /// <summary>Fails if a text of the topmost panel, or else of any screen, is too faint.</summary>
    public static void AssertHolds(ScreenDriver screen)
    {
        using var held = screen.HoldLayout();
        var elements = screen.All<Element>().Where(element => element.Canvas is not WorldPanel).ToList();
        // Indexed before filtering, so a box keeps its place among all elements and can be
        // compared with a label's.
        var boxes = elements.Index().Where(box => IsFilled(box.Item)).ToList();
        List<string> faults = [];
        foreach (var (index, element) in elements.Index())
        {
            if (element is not Label { Text: not "" } label || !IsInView(label)) continue;
            var needed = label.Style is { TextSize: >= 21, Font: FontWeight.Bold or FontWeight.Heavy } ? 3 : 4.5f;
            var pixel = label.ScreenCenter;
            // The label's own index is included, since its fill lies under its text.
            var under = boxes.TakeWhile(box => box.Index <= index).Select(box => box.Item)
                .Where(box => Covers(box, pixel)).ToList();
            // One colour tag makes four contrasts, two inks on two backdrops; over an opaque box
            // both backdrops give the same paper.
            var contrast = (
                from backdrop in Backdrops
                let paper = Painted(under, pixel, backdrop)
                from ink in Inks(label)
                select Contrast(Over(paper, ink), paper)).Min();
            if (contrast < needed) faults.Add($"{label.Object.Path} \"{label.Text}\": {contrast:0.00} of {needed}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Without a scroll view around the label the comparison is null != false, which lets it pass.
    /// </summary>
    static bool IsInView(Label label) =>
        (Screens.TopModal is not { } modal || label.Object.IsInside(modal.Object))
        && label.Object.GetInParents<ScrollView>()?.ScreenRect.Contains(label.ScreenCenter) != false
        && !IsCutOff(label.ScreenCenter, label.Object.Parent);

    static bool IsCutOff(Vector2 pixel, SceneObject? around) => around is not null
        && (around.Get<Element>() is { Style.Clips: true } clip && !clip.ScreenRect.Contains(pixel)
            || IsCutOff(pixel, around.Parent));

    /// <summary>
    /// The label's own colour is tested even if tags cover the whole text.
    /// </summary>
    static IEnumerable<Color> Inks(Label label) =>
        ColorTag().Matches(label.Text).Select(tag => Theme.ColorOf(tag.Groups[1].Value)).Append(label.Color);

    static bool IsFilled(Element element) => element is not Spotlight && element.Fill.Top.A + element.Fill.Bottom.A > 0;

    /// <summary>
    /// A quarter of the way down a box, its colour is a quarter of the way from Top to Bottom.
    /// </summary>
    static Color Painted(List<Element> boxes, Vector2 pixel, Color backdrop) =>
        boxes.Aggregate(backdrop, (below, element) =>
        {
            var (fill, area) = (element.Fill.Shaded(element.Style.Shade), element.ScreenRect);
            return Over(below, Color.Lerp(fill.Top, fill.Bottom, (pixel.Y - area.Min.Y) / area.Size.Y));
        });

    /// <summary>Asked in the element's own space, since it may be turned.</summary>
    static bool Covers(Element element, Vector2 pixel) =>
        new Rect(Vector2.Zero, element.Size).Contains(element.ToLocal(pixel));

    /// <summary>
    /// Alpha serves only as the weight; setting it to 1 in the colour keeps an opaque ground
    /// opaque.
    /// </summary>
    static Color Over(Color below, Color above) => Color.Lerp(below, above with { A = 1 }, above.A);

    static float Contrast(Color one, Color other)
    {
        // White on black gives 1.05 / 0.05 = 21, and the reciprocal makes the order of the two
        // irrelevant.
        var ratio = (Luminance(one) + 0.05f) / (Luminance(other) + 0.05f);
        return Math.Max(ratio, 1 / ratio);
    }

    static float Luminance(Color color) =>
        0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

    static float Linear(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);

    [GeneratedRegex("<color=([^>]+)>")]
    private static partial Regex ColorTag();
}
