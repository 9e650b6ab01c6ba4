namespace Tervani.Tester;

/// <summary>Owns the overlay's document, on an object that outlives the scenes.</summary>
public sealed class TesterGUIDocumentHandler : Component
{
    const string CheckName = $"[{nameof(TesterGUIDocumentHandler)}:{nameof(CheckDocument)}]";

    /// <summary>Whether the overlay opens when this component starts.</summary>
    [Authored] bool showOnStart;

    bool? isDocumentValid;

    /// <summary>The first in the scenes, or else one that is made now.</summary>
    public static TesterGUIDocumentHandler Instance => World.First<TesterGUIDocumentHandler>() ?? Make();

    /// <summary>Whether the document is shown, which it is a frame before the overlay has finished opening.</summary>
    public static bool IsVisible => World.First<TesterGUIDocumentHandler>()?.Doc is { Enabled: true };

    public UIDocument? Doc { get; private set; }

    public static void ShowStatic()
    {
        if (!Instance.ShowUIDocument())
            Log.Error("[TesterGUI] Could not show UI Document.");
    }

    public static void HideStatic() => World.First<TesterGUIDocumentHandler>()?.HideUIDocument();

    /// <summary>Builds the tree and has the service fill it. False if its layout or settings are missing.</summary>
    public bool ShowUIDocument()
    {
        if (Doc is { Enabled: true })
            return true;
        if (!(isDocumentValid ??= CheckDocument()))
            return false;
        Doc!.Enabled = true;
        Core.GetService<ITesterGUIService>()?.AttachToDocument(Doc);
        return true;
    }

    public void HideUIDocument() => Doc?.Enabled = false;

    protected override void OnStart()
    {
        if (Instance != this)
            Destroy();
        else if (showOnStart)
            ShowUIDocument();
    }

    static TesterGUIDocumentHandler Make()
    {
        var holder = new SceneObject("TesterGUI");
        holder.KeepAcrossScenes();
        return holder.Add<TesterGUIDocumentHandler>();
    }

    bool CheckDocument()
    {
        var display = TesterGUIConfigNode.Current.displayConfiguration;
        if (Content.FindTemplate(display.uxmlFileName) is not { } layout)
        {
            Log.Error($"{CheckName} Failed to load UXML Layout.");
            return false;
        }
        if (Content.FindAsset<PanelSettings>(display.panelSettingsFileName) is not { } settings)
        {
            Log.Info($"{CheckName} Failed to load panel settings.");
            return false;
        }
        Doc = Object.Add<UIDocument>(document => document.Enabled = false);
        (Doc.Layout, Doc.PanelSettings, Doc.SortingOrder) = (layout, settings, (int)display.sortingOrder);
        return true;
    }
}
