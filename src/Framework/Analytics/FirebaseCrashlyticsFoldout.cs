using Tervani.Native;
using Tervani.Tester;

namespace Tervani.Analytics;

/// <summary>Ends the app as an uncaught error would, to see the report arrive.</summary>
public sealed class FirebaseCrashlyticsFoldout : ITesterGUIFoldout
{
    public string Name => "FirebaseCrashlytics";

    public void FillContent(IElementFactory factory) => factory.AddButton("Crash", Crash);

    static void Crash()
    {
        Log.Info("FirebaseCrashlyticsFoldout :: CrashTest");
        TestCrash.Provoke();
    }
}
