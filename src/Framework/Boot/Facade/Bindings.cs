using Engine.Interface;

namespace Tervani;

// One-step operations for content to wire to a signal.

/// <summary>Marks an operation as meant for that.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EventMethodAttribute : Attribute;

/// <summary>Marks a component that holds the argument of such an operation, where a plain value won't do.</summary>
public abstract class EventParameterComponent : Component;

/// <summary>Writes to the framework's log.</summary>
public sealed class LogEvents : Component
{
    [EventMethod]
    public void Info(string text) => Log.Info(text);

    [EventMethod]
    public void Warning(string text) => Log.Warning(text);

    [EventMethod]
    public void Error(string text) => Log.Error(text);
}

/// <summary>Sets one property of the data service.</summary>
public sealed class DataCommands : Component
{
    [Authored] string property = "";

    [EventMethod]
    public void SetStringProperty(string value) => Core.Data?.SetProperty(property, value);

    [EventMethod]
    public void SetBoolProperty(bool value) => Core.Data?.SetProperty(property, value);
}

/// <summary>Sets the language of the localization service.</summary>
public sealed class LocaleCommands : Component
{
    [EventMethod]
    public void SetActiveLanguage(string language)
    {
        Log.Warning("LocaleCommands is obsolete and will be removed in the future. Use LocalizationCommands instead.");
        Core.Localization?.ActiveLanguage = language;
    }
}

/// <summary>The texts of a message dialog, in the order of its labels.</summary>
public sealed class MessageDialogContent(params LabelContent[] content)
{
    public void Fill(IEnumerable<Label> labels)
    {
        foreach (var (label, text) in labels.Zip(content)) label.Text = text.Value;
    }
}

/// <summary>What a routine yields to wait for a window of the UI service.</summary>
public static class WindowWaits
{
    // Nothing here calls what follows.

    public static Wait WaitForWindowShow(this IWindow window) => Wait.Until(() => window.IsShown);

    public static Wait WaitForWindowHide(this IWindow window) => Wait.Until(() => !window.IsShown);
}
