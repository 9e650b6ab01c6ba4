using Tervani.Tester;

namespace Tervani.Attribution;

/// <summary>Reports a made-up purchase, which then stands in the journal.</summary>
public sealed class AppsFlyerFoldout : ITesterGUIFoldout
{
    public string Name => "AppsFlyer";

    public void FillContent(IElementFactory factory) => factory.AddButton("Track Dummy Custom Purchase",
        () => Core.GetService<AppsFlyerService>()?.TrackCustomPurchase(100, "USD", "dummy_content_id", "dummy_source"));
}
