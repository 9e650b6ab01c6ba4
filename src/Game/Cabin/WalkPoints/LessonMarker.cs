using Engine.Interface;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A lesson comes before its task marks anything. This shows a marker for the lesson to speak of.</summary>
public sealed class LessonMarker : Component
{
    /// <summary>The lesson during which it shows.</summary>
    [Authored] TutorialDefinition lesson = null!;

    [Child(".")] Marker marker = null!;

    protected override void OnEnable()
    {
        if (TutorialManager.InstanceIfExists is not { } lessons) return;
        lessons.BlockingTutorialStarted += Show;
        lessons.BlockingTutorialCompleted += Hide;
        WhileEnabled.Add(() =>
        {
            lessons.BlockingTutorialStarted -= Show;
            lessons.BlockingTutorialCompleted -= Hide;
        });
    }

    void Show(TutorialDefinition begun) => marker.Enabled = begun == lesson;

    void Hide(TutorialDefinition ended) => marker.Enabled = false;
}
