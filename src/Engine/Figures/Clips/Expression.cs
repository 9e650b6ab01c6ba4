namespace Engine.Figures;

/// <summary>A look on a face.</summary>
/// <param name="Name">By which clips ask for it.</param>
/// <param name="BrowTurn">Degrees by which the brows' inner ends go up.</param>
/// <param name="BrowLift">Metres by which the brows go up.</param>
/// <param name="UpperLid">Degrees by which the upper lids come down.</param>
/// <param name="LowerLid">Degrees by which the lower lids come up, and the cheeks with them.</param>
/// <param name="Mouth">The one of the mouths that shows.</param>
public sealed record Expression(
    string Name, float BrowTurn, float BrowLift, float UpperLid, float LowerLid, Bone Mouth)
{
    /// <summary>The degrees at which an upper lid is shut.</summary>
    public const float Shut = 56;
}

/// <summary>What the running clips want of the face: an expression, and perhaps another mouth than its own.</summary>
readonly record struct FaceCue(Expression Expression, Bone? Mouth);
