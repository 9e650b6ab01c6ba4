namespace Engine.Figures;

/// <summary>Advances all animators in every frame, then poses the figures that are worth it.</summary>
public sealed class FigureSystem : WorldSystem
{
    readonly List<Animator> animators = [], advancing = [];
    readonly List<Figure> figures = [];

    public override Phase Phase => Phase.Figures;

    /// <summary>How many figures were posed in the last frame.</summary>
    public int Posed { get; private set; }

    public override void Step()
    {
        // A clip's event may show or hide people.
        advancing.Clear();
        advancing.AddRange(animators);
        var seconds = Clock.Delta;
        foreach (var animator in advancing)
            if (animator.IsActive) animator.Advance(seconds);

        Posed = 0;
        var frame = Clock.Frame;
        for (var i = 0; i < figures.Count; i++)
        {
            if ((frame + i) % figures[i].FramesPerPose != 0) continue;
            figures[i].TakePose();
            Posed++;
        }
    }

    internal void Add(Animator animator, Scope scope)
    {
        animators.Add(animator);
        scope.Add(() => animators.Remove(animator));
    }

    internal void Add(Figure figure, Scope scope)
    {
        figures.Add(figure);
        scope.Add(() => figures.Remove(figure));
    }
}
