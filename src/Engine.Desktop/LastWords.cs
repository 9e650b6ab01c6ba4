using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Gets the sentence with which the program gives up to its user, with or without a terminal.</summary>
public static partial class LastWords
{
    const int ParentProcess = -1;
    const uint ErrorIcon = 0x10;

    /// <summary>
    /// On Windows a windowed program has no console; this joins that of the terminal which started it. On any system the
    /// game outlives that terminal.
    /// </summary>
    public static void JoinTerminal()
    {
        if (OperatingSystem.IsWindows()) _ = AttachConsole(ParentProcess);
        Console.SetOut(new Terminal(Console.Out));
        Console.SetError(new Terminal(Console.Error));
    }

    /// <summary>Prints a sentence, and shows it in a box to somebody who started the program by its icon.</summary>
    public static void Say(string sentence)
    {
        Console.Error.WriteLine(sentence);
        if (Environment.GetCommandLineArgs().Length == 1 && Console.IsErrorRedirected) ShowBox(sentence);
    }

    static void ShowBox(string sentence)
    {
        var title = AppDomain.CurrentDomain.FriendlyName;
        if (OperatingSystem.IsWindows())
            _ = MessageBox(0, sentence, title, ErrorIcon);
        else if (OperatingSystem.IsMacOS())
            TryRun("osascript", "-e", "on run words", "-e", "display alert item 1 of words", "-e", "end run", sentence);
        else if (!TryRun("zenity", "--error", "--no-markup", $"--title={title}", $"--text={sentence}"))
            TryRun("xmessage", "-center", sentence);
    }

    static bool TryRun(string program, params string[] arguments)
    {
        try
        {
            using var box = Process.Start(program, arguments);
            box.WaitForExit();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
