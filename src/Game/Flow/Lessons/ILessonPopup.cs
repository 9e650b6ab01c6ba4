namespace Sunmerra.Flow;

/// <summary>The popup in which a lesson demonstrates walking and looking.</summary>
public interface ILessonPopup
{
    /// <summary>Makes it follow this manager's lessons.</summary>
    void Bind(TutorialManager manager);

    void PrepareForBlockingTutorial();

    void HideTutorialPopup();

    /// <summary>Ends the demonstration; the step's words stay.</summary>
    void StopCurrentStepAnimation();
}
