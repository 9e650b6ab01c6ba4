using Engine.Interface;

namespace Platform.Pages;

/// <summary>A spot for one of the publisher's own games: its clip, and a card that leads to the store.</summary>
public sealed class HouseSpot : Component
{
    [Child] Element backdrop = null!;
    [Child] ClipScreen clip = null!;
    [Child] Label kind = null!;
    [Child] Label brand = null!;
    [Child] Label slogan = null!;
    [Child] Button ask = null!;

    public void Show(Source source, string clipPath)
    {
        (kind.Text, brand.Text, slogan.Text) = (source.Genre, source.Title, source.Slogan);
        ask.Text = Label.Literal(source.CallToAction);
        if (Color.TryParse(source.Color, null, out var color)) (backdrop.Fill, brand.Color) = (color, color);
        clip.Play(clipPath);
    }

    /// <summary>What a downloaded page says.</summary>
    public sealed record Source(
        string Title, string Genre, string Slogan, string CallToAction, string Color, string Clip);
}
