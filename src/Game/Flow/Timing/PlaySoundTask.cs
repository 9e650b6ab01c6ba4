using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>Plays the task's sound.</summary>
public sealed class PlaySoundTask : BaseTaskSo
{
    /// <summary>Whether the flow waits until it has been heard to the end.</summary>
    [Authored] public bool WaitForClipToFinish { get; init; }

    public override bool IsWork => false;

    public override Task RunAsync(TaskRunner runner, CancellationToken token) =>
        SoundManager.Instance.PlaySoundWithOptionalWaitAsync(SoundType, WaitForClipToFinish);
}
