/*
 * Builds a row for each provider, with buttons that call it directly, and keeps the labels current
 * by polling. The constructor goes through the controller's providers, fills the labels once and
 * then has the factory repeat Refresh while the section is expanded. A provider that joined the
 * list later would get no row.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Shows a controller's providers as they stand, and drives each of them past the selector.</summary>
public sealed class AdUnitControllerStatus<T> : IGetVisualElement where T : IAdResult
{
    /// <summary>Milliseconds.</summary>
    public const int StatusRefreshTime = 100;

    const string Placement = "testergui";

    static readonly Color SelectedProviderColor = new(0.6f, 0.3f, 0.7f, 0.8f);

    /// <summary>
    /// Cuts the format's name out of the type's: IRewardedAdResult becomes IRewardedAd, then
    /// IRewarded, and without its first letter Rewarded. This relies on T being an interface named
    /// in that pattern.
    /// </summary>
    readonly string adUnitName = typeof(T).Name.Replace("Result", "").Replace("Ad", "")[1..];
    readonly List<(IAdUnitProvider<T> Provider, Label Name, Label Status)> rows = [];
    readonly IAdUnitController<T> controller;
    readonly IElementFactory factory;
    readonly Label summary;

    public AdUnitControllerStatus(IElementFactory section, IAdUnitController<T> controller)
    {
        this.controller = controller;
        factory = section.GetSubFactory("Controller Status");
        summary = factory.AddLabel("Controller status:");
        foreach (var provider in controller.Providers) AddProvider(provider);
        // Fills the labels at once, as the timer does nothing while the section is collapsed.
        Refresh();
        factory.ExecuteEvery(Refresh, StatusRefreshTime, onlyWhenExpanded: true);
    }

    public Element GetVisualElement() => factory.Content;

    /// <summary>
    /// Drops what the rows have in common, so LevelPlayRewardedProvider in the Rewarded section is
    /// listed as LevelPlay.
    /// </summary>
    string ShortName(IAdUnitProvider<T> provider) =>
        provider.GetType().Name.Replace("Provider", "").Replace(adUnitName, "");

    void AddProvider(IAdUnitProvider<T> provider)
    {
        var name = factory.AddLabel(ShortName(provider)).WithClass("pad=8,4 radius=6");
        var buttons = factory.AddRow();
        buttons.AddButton("Prepare", () => provider.Prepare(Placement));
        buttons.AddButton("Show", () => provider.Show(Placement));
        // The status label is created here, after the buttons, and so is added to the section
        // below them.
        rows.Add((provider, name, factory.AddLabel("Status: ")));
    }

    void Refresh()
    {
        var current = controller.CurrentProvider;
        factory.Text = $"Controller Status {adUnitName} {(controller.IsReady ? " Ready" : "")}";
        summary.Text = current is null
            ? $"No active provider: [Null] [State:{controller.State}]"
            : $"Active provider: [{ShortName(current)}]\n[Ready:{controller.IsReady}] [State:{controller.State}]";
        foreach (var (provider, name, status) in rows)
        {
            // The default colour takes the highlight off a provider that is no longer current;
            // with no current provider no row is lit.
            name.Fill = provider == current ? SelectedProviderColor : default;
            status.Text = $"   Status: [{provider.State}]\n   [Ready:{provider.IsReady}]";
        }
    }
}
