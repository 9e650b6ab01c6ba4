using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Gives materials and images the look of the player's employer.</summary>
public sealed class EmployerColours : Component
{
    /// <summary>Gets the logo as its picture.</summary>
    [Authored] Material? badge;

    /// <summary>Gets the picture of the aircraft.</summary>
    [Authored] Material? aircraft;

    /// <summary>Gets the colour.</summary>
    [Authored] Material? livery;

    /// <summary>What that colour is mixed with: light brightens it, and cloth is duller than a logo.</summary>
    [Authored] Color shade = Color.Black;

    /// <summary>How much of the mixture that is.</summary>
    [Authored(Min = 0, Max = 1)] float shadeShare = 0.22f;

    /// <summary>The first two again, on a screen.</summary>
    [Authored] Image? badgeImage, aircraftImage;

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, Paint, WhileEnabled);
        Paint();
    }

    void Paint()
    {
        if (DataManager.InstanceIfExists is not { } data
            || data.GetAirlineRequirementObject(data.CurrentAirlineCompany) is not { } employer) return;

        badge?.Texture = employer.CompanyLogo;
        badgeImage?.Sprite = employer.CompanyIdLogo;
        livery?.Color = Color.Lerp(employer.Livery, shade, shadeShare);
        if (employer.CompanyCardBackground is not { } picture) return;
        aircraft?.Texture = picture.Texture;
        aircraftImage?.Sprite = picture;
    }
}
