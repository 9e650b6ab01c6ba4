using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>A scene has finished loading and its objects have started.</summary>
[EventName(Consts.EventNames.SceneLoaded)]
public readonly record struct SceneLoadedEvent(ESceneType SceneType);

/// <summary>How far the whole trip behind the loading screen has come, from 0 to 1.</summary>
[EventName(Consts.EventNames.SceneLoadProgress)]
public readonly record struct SceneLoadProgressEvent(float Progress);

/// <summary>A new section of the flight begins.</summary>
public readonly record struct SectionStart(
    string SectionName, Sprite? SectionIcon, Sprite? HeaderSprite, Section Section);

/// <summary>The runner starts a task.</summary>
public readonly record struct TaskStart(string TaskName);

/// <summary>A task has ended, in whatever way.</summary>
public readonly record struct TaskComplete(string TaskName, TaskOutcome Outcome, TaskSkipReason SkipReason)
{
    public bool IsFailed => Outcome == TaskOutcome.Failed;

    /// <summary>Whether the task was skipped.</summary>
    public bool IsSkipped => Outcome == TaskOutcome.Skipped;
}

/// <summary>The level-end screen has opened. It is empty, but a plain raise would not reach its listeners.</summary>
public readonly record struct LevelEndPanelShown;

/// <summary>A cutscene begins or has handed the cabin back.</summary>
public readonly record struct CutsceneAction(bool Started);

/// <summary>A named request from the debug tools.</summary>
public readonly record struct GameEvent(string Name, bool Initialized)
{
    /// <summary>Asks the flight display to open the level-end screen and pay the flight.</summary>
    public const string ShowLevelEnd = "DebugShowLevelEndUIWithProgression";
}

/// <summary>A painkiller was given, or refused.</summary>
public readonly record struct PainkillerResult(bool Given, SceneObject? Recipient = null);

/// <summary>The vomit bag came in time, or did not.</summary>
public readonly record struct VomitResult(bool GoodVomit);

/// <summary>The stretches of a flight.</summary>
public enum Section
{
    None = 0,
    PreBoarding = 1,
    Boarding = 2,
    InFlight = 3,
    Landing = 4,
    EndFlight = 5,
}
