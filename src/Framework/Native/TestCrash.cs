namespace Tervani.Native;

/// <summary>Ends the app the way of a real uncaught exception, so that the crash reporter sees it too.</summary>
public static class TestCrash
{
    public static void Provoke()
    {
        var exception = Phone.New("java.lang.Exception", "This is a test crash, ignore.");
        var thread = Phone.Class("android.os.Looper").Call<INativeObject>("getMainLooper")
            .Call<INativeObject>("getThread");
        thread.Call<INativeObject>("getUncaughtExceptionHandler").Call("uncaughtException", thread, exception);
    }
}
