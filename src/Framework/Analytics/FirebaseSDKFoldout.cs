using Tervani.Tester;

namespace Tervani.Analytics;

/// <summary>Sends a test event, which then stands in the journal.</summary>
public sealed class FirebaseSDKFoldout : ITesterGUIFoldout
{
    public string Name => "FirebaseSDK";

    public void FillContent(IElementFactory factory) => factory.AddButton("Test Event", () =>
    {
        Log.Info("FirebaseSDKFoldout :: Test Event");
        Core.GetService<IFirebaseService>()
            ?.LogEvent("testEvent", new() { ["keyA"] = 1f, ["keyB"] = "val2", ["keyC"] = 15 });
    });
}
