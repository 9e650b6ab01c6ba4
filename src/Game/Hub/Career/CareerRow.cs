/*
 * Fills one reusable row from an offer and passes presses of its button to whatever action was
 * bound last.
 */
using Engine.Interface;

namespace Sunmerra.Hub;

/// <summary>Shows one <see cref="CareerOffer"/>.</summary>
public sealed class CareerRow : Component
{
    [Child] Image icon = null!;
    [Child] Label title = null!;
    [Child] Label detail = null!;
    [Child] Label heldState = null!;
    [Child] Label lockedState = null!;
    [Child] Button deedButton = null!;

    /// <summary>
    /// Replaced on each Bind, while the button is subscribed once in OnCreate, so a row bound again
    /// does not call its earlier actions too.
    /// </summary>
    Action? pressed;

    /// <summary>Shows an offer; its button calls <paramref name="onPressed"/>.</summary>
    public void Bind(CareerOffer offer, Action onPressed)
    {
        pressed = onPressed;
        Object.Name = offer.Id;
        icon.Sprite = offer.Icon;
        icon.SetClass("picture-tile", offer.Icon.Texture is not null);
        (title.Text, detail.Text) = (offer.Title, offer.Detail);
        // All three carry the caption; the switches below decide which is seen.
        heldState.Text = lockedState.Text = deedButton.Text = offer.Caption;
        heldState.Object.SetActive(offer.IsHeld);
        // Only for an offer neither held nor with a deed.
        lockedState.Object.SetActive(!offer.IsHeld && offer.Deed is null);
        deedButton.Object.SetActive(offer.Deed is not null);
        deedButton.SetClass("too-dear", offer.IsTooDear);
        deedButton.SetClass("go", offer.IsPromotion);
    }

    protected override void OnCreate() => deedButton.Clicked.Add(() => pressed?.Invoke());
}
