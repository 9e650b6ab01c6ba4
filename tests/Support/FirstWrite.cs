using Sunmerra.Progress;

namespace Tests;

/// <summary>What a program leaves behind that is killed at the worst moment.</summary>
static class FirstWrite
{
    /// <summary>The record on disk after a deed's first write. The deed must not step, or a second follows.</summary>
    public static SaveData Of(GameHost game, Action deed)
    {
        game.RunUntil(() => !SaveManager.Instance.IsSaving);
        var before = File.ReadAllText(SaveFilePaths.Main);

        deed();
        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(SaveFilePaths.Main) != before, TimeSpan.FromMinutes(1)));
        return OnDisk();
    }

    /// <summary>The gems that a player has who starts again after all was written.</summary>
    public static int GemsAtNextStart(GameHost game)
    {
        game.RunUntil(() => !SaveManager.Instance.IsSaving);
        return GemsAtNextStart(OnDisk());
    }

    public static int GemsAtNextStart(SaveData record)
    {
        SaveSettling.Apply(record, ladder: null);
        return record.Gem;
    }

    /// <summary>The record as the next start would find it.</summary>
    public static SaveData OnDisk() =>
        new SaveFile<SaveData>(SaveFilePaths.Main, SaveFilePaths.Backup, SaveManager.CurrentVersion).Read()!;
}
