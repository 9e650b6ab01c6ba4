namespace Tervani;

/// <summary>A text as it stands, or a key that the localization service translates.</summary>
public record LocalizedEntry(string Text, bool IsLocalizedStringKey = false)
{
    /// <summary>Without a localization service, a key stays as it is.</summary>
    public string GetTranslatedString() => IsLocalizedStringKey ? Core.Localization?.Translate(Text) ?? Text : Text;
}

/// <summary>An entry with parameters, put into words when it is read after a change.</summary>
public class LocalizedText(LocalizedEntry entry, params LocalizedEntry[] parameters)
{
    readonly List<LocalizedEntry> parameters = [.. parameters];
    readonly Semaphore batches = new();
    bool isDirty = true;
    string value = "";

    public event Action? BecameDirty, ValueUpdated;

    public string Value
    {
        get
        {
            if (isDirty && batches.IsUnlocked) UpdateValue();
            return value;
        }
    }

    public void SetLocalizedStringKey(string key) => Set(new LocalizedEntry(key, IsLocalizedStringKey: true));

    public void SetLocalizedStringParameter(int index, string key) =>
        Set(index, new LocalizedEntry(key, IsLocalizedStringKey: true));

    public void MarkDirty()
    {
        isDirty = true;
        BecameDirty?.Invoke();
    }

    public override string ToString() => Value;

    void Set(LocalizedEntry main)
    {
        entry = main;
        MarkDirty();
    }

    void Set(int index, LocalizedEntry parameter)
    {
        while (parameters.Count <= index) parameters.Add(new LocalizedEntry(""));
        parameters[index] = parameter;
        MarkDirty();
    }

    void UpdateValue()
    {
        value = entry.GetTranslatedString();
        if (Core.Localization is not null && parameters.Count > 0)
            value = string.Format(value, [.. parameters.Select(parameter => parameter.GetTranslatedString())]);
        isDirty = false;
        ValueUpdated?.Invoke();
    }

    // Nothing here calls what follows.

    public void SetRawString(string text) => Set(new LocalizedEntry(text));

    /// <summary>The older name of <see cref="SetLocalizedStringKey"/>.</summary>
    public void SetLocaleKey(string key) => SetLocalizedStringKey(key);

    public void SetRawStringParameter(int index, string text) => Set(index, new LocalizedEntry(text));

    /// <summary>The older name of <see cref="SetLocalizedStringParameter"/>.</summary>
    public void SetLocaleKeyParameter(int index, string key) => SetLocalizedStringParameter(index, key);

    /// <summary>Until the last batch has ended, the value stays as it was.</summary>
    public void BeginBatchEdit() => batches.Raise();

    public void EndBatchEdit()
    {
        batches.Release();
        if (isDirty && batches.IsUnlocked) UpdateValue();
    }
}

/// <summary>One entry of a <see cref="LabelContent"/>.</summary>
public sealed record LabelText(string Text, bool IsLocalizedStringKey = false)
    : LocalizedEntry(Text, IsLocalizedStringKey);

/// <summary>The text of a label.</summary>
public sealed class LabelContent(LabelText labelText, params LabelText[] labelTextParams)
    : LocalizedText(labelText, [.. labelTextParams]);
