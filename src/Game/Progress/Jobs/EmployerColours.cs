using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Gives materials and images the look of the player's employer.</summary>
public sealed class EmployerColours : Component
{
    /// <summary>Sunlight brightens paint, so it is mixed this much darker than the logo.</summary>
    const float SunlightAllowance = 0.22f;

    /// <summary>Gets the logo as its picture.</summary>
    [Authored] Material? badge;

    /// <summary>Gets the picture of the aircraft.</summary>
    [Authored] Material? aircraft;

    /// <summary>Gets the colour.</summary>
    [Authored] Material? livery;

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
        livery?.Color = Color.Lerp(employer.Livery, Color.Black, SunlightAllowance);
        if (employer.CompanyCardBackground is not { } picture) return;
        aircraft?.Texture = picture.Texture;
        aircraftImage?.Sprite = picture;
    }
}
