/*
 * Lets the user record the console's messages and open log files found under the data folder. The
 * buttons hand the work to the console and its recorder, and the recording buttons are then set
 * from the recorder's own state. Opening a file takes the console away from the live feed, and the
 * live button or Stop brings it back.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Records the console into a file, and shows a recorded file in place of the live messages.</summary>
[DefaultVisibility(false)]
public sealed class ConsoleLogReplayFoldout : ITesterGUIFoldout
{
    const int LongName = 20, ManyFiles = 10;

    TesterGUIService service = null!;
    Button recordAll = null!, record = null!, stop = null!, marker = null!, live = null!;

    public string Name => "Console Log Files";

    OutputPanel Console => service.Console;

    public void FillContent(IElementFactory factory)
    {
        service = TesterGUIService.Running;
        factory.AddLabel("Record control");
        var pairs = factory.AddPairs();
        recordAll = pairs.AddButton("Save current and record", () => Record(true)).WithClass(UIStyles.ConfirmButton);
        record = pairs.AddButton("Record from now on", () => Record(false)).WithClass(UIStyles.ConfirmButton);
        stop = pairs.AddButton("Stop and back to live", Stop);
        marker = pairs.AddButton("Log a marker",
            () => Engine.Log.Info($"[Manual log marker placed] {Clock.UtcNow.ToLocalTime()}"));
        live = factory.AddButton("Switch to live console", Console.StartLiveFeed).WithClass(UIStyles.CancelButton);
        live.IsEnabled = !Console.IsLive;
        // Needs the recording buttons above to exist already, as it sets their state.
        ShowRecordingState();
        ListFiles(factory.AddSubFactory("Log files"));
    }

    void Record(bool previous)
    {
        // With previous set, the messages kept so far are to go into the file too.
        Console.Recorder.StartRecordingLog(Console.AllMessages, previous);
        // Asks the recorder whether it did start, and logs the line only then.
        if (Console.Recorder.IsRecording)
            Engine.Log.Info("Started writing log");
        ShowRecordingState();
    }

    void Stop()
    {
        Console.Recorder.StopRecordingLog();
        Console.StartLiveFeed();
        ShowRecordingState();
    }

    void ShowRecordingState()
    {
        // Starting and stopping exclude each other, and a marker can be placed only while
        // recording.
        stop.IsEnabled = marker.IsEnabled = Console.Recorder.IsRecording;
        recordAll.IsEnabled = record.IsEnabled = !Console.Recorder.IsRecording;
    }

    void ListFiles(IElementFactory list)
    {
        string folder = World.Current.DataFolder;
        // Read once as the panel is filled, so a file recorded later is listed only when
        // FillContent runs again. These options skip hidden files and folders that cannot be read.
        string[] paths = Directory.GetFiles(folder, "*.log", new EnumerationOptions { RecurseSubdirectories = true });
        foreach (string path in paths)
        {
            string name = Path.GetFileName(path);
            // The button shows the bare name but loads the full path, since the file may lie in a
            // subfolder.
            var button = list.AddButton(name, () => Load(path));
            button.Plain = true;
            button.SetClass(UIStyles.SmallText, name.Length > LongName);
        }
        list.AddLabel($"Found {paths.Length} *.log files in {folder}").WithClass(UIStyles.DimText);
        // Nine files leave the list open; ten fold it.
        list.IsExpanded = paths.Length < ManyFiles;
    }

    void Load(string path)
    {
        service.DisplayStatus($"Loading {path}");
        Console.OpenFile(path);
        // FillContent sets this button only once, so it must be enabled here when a file replaces
        // the live messages.
        live.IsEnabled = true;
    }
}
