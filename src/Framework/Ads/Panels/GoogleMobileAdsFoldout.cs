/*
 * Adds one button that asks GoogleMobileAdsService for its inspector, and that does nothing when
 * there is no such service.
 */
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Opens the ad network's own inspector.</summary>
public sealed class GoogleMobileAdsFoldout : ITesterGUIFoldout
{
    public string Name => "Google Mobile Ads";

    public void FillContent(IElementFactory factory) =>
        factory.AddButton("Open Ad Inspector", () => Core.GetService<GoogleMobileAdsService>()?.OpenAdInspector());
}
