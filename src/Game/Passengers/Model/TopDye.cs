using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>
/// Colours a passenger's top: as it was made, unless that is the seats' colour, a neighbour's, or that of what they
/// wear round the neck.
/// </summary>
public sealed class TopDye : Component
{
    /// <summary>Metres from which on a like colour hardly strikes the eye, and how much it still does.</summary>
    const float Far = 2.1f, FarOff = 0.05f;

    /// <summary>How much people like their own colour, and how little that of the seats or of a scarf.</summary>
    const float Own = 0.25f, Seats = 1.4f, Scarf = 1.2f;

    /// <summary>What it can have instead.</summary>
    [Authored] Color[] dyes = [];

    [Child(".")] Figure figure = null!;

    /// <summary>What it has now.</summary>
    public Color Color => figure.Skin.Dye ?? figure.Skin.Cloth;

    /// <summary>Chooses a colour for the seat that the passenger is to have.</summary>
    /// <param name="seats">The seats' colour.</param>
    /// <param name="scarf">The colour of what is worn round the neck.</param>
    /// <param name="others">Who is dressed already.</param>
    public void Choose(Color seats, Color? scarf, IReadOnlyList<NpcPassenger> others)
    {
        if (Object.Get<NpcBodyMaterialVariant>()?.Worn?.Cloth is { } cloth)
        {
            figure.Skin.Dye = cloth;
            return;
        }
        var near = others.Select(other => (Dye: other.Object.Get<TopDye>(), Weight: Nearness(other)))
            .Where(other => other.Dye is not null && other.Weight > 0)
            .Select(other => (other.Dye!.Color, other.Weight)).ToList();
        if (scarf is { } color) near.Add((Likeness.Muted(color), Scarf));
        near.Add((seats, Seats));

        var own = figure.Skin.Cloth;
        figure.Skin.Dye = dyes.Prepend(own).MinBy(dye =>
            near.Sum(other => Likeness.Of(dye, other.Color) * other.Weight) - (dye == own ? Own : 0));
    }

    /// <summary>Twins are compared wherever they sit.</summary>
    float Nearness(NpcPassenger other)
    {
        if (other.Object == Object || other.SeatPoint is not { } seat) return 0;
        if (other.Object.Require<Figure>().Body == figure.Body) return 1;
        var own = Object.Require<NpcPassenger>().SeatPoint;
        return own is null ? 0 : MathF.Max(FarOff, 1 - Vector3.Distance(own.Position, seat.Position) / Far);
    }
}
