namespace Sunmerra.Flow;

/// <summary>The popup in which a lesson demonstrates walking and looking.</summary>
public interface ILessonPopup
{
    /// <summary>Makes it follow this manager's lessons.</summary>
    void Bind(TutorialManager manager);

    void PrepareForBlockingTutorial();

    void HideTutorialPopup();

    /// <summary>Puts a tapping hand so many units from the screen's middle. Other animations show none.</summary>
    void ShowHandHint(TutorialHandAnimationType animationType, Vector2 anchoredPosition);

    void HideHandHintImmediate();

    /// <summary>Ends the demonstration; the step's words stay.</summary>
    void StopCurrentStepAnimation();
}
