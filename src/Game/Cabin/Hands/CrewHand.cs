using Engine.Picture;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>How a hand is closed.</summary>
public enum HandHold
{
    /// <summary>Round a bar or a handle.</summary>
    Fist,

    /// <summary>Round a cup, a can or a glass.</summary>
    Cup,

    /// <summary>The thumb on top of something thin, the fingers below.</summary>
    Flat,

    /// <summary>Round nothing.</summary>
    Open,

    /// <summary>Closed, with the thumb up.</summary>
    Thumb,
}

/// <summary>
/// One of the player's own hands, in the character's skin, with a sleeve of what is worn that reaches out of view.
/// </summary>
public sealed class CrewHand : Component
{
    /// <summary>Where the sleeve ends, from the eyes.</summary>
    [Authored] Vector3 shoulder;

    [Authored] HandHold hold;

    /// <summary>One child for each hold, in their order.</summary>
    [Child] SceneObject holds = null!;

    /// <summary>Lies at the wrist. Sleeve and bare arm are a metre long, along its forward.</summary>
    [Child] SceneObject arm = null!;

    [Child("Arm/Cuff")] SceneObject cuff = null!;
    [Child("Arm/Sleeve")] SceneObject sleeve = null!;
    [Child("Arm/Bare")] SceneObject bareArm = null!;

    /// <summary>How it is closed.</summary>
    public HandHold Hold
    {
        get => hold;
        set
        {
            hold = value;
            foreach (var shape in holds.Children) shape.SetActive(shape.SiblingIndex == (int)value);
        }
    }

    protected override void OnCreate() => Hold = hold;

    protected override void OnEnable()
    {
        var data = DataManager.Instance;
        var (skin, outfit) = (data.GetSelectedCharacter().Skin, data.GetEquippedOutfit());
        Dye(holds, skin);
        Dye(bareArm, skin);
        Dye(sleeve, outfit.Sleeve);
        Dye(cuff, outfit.Cuff);
        sleeve.SetActive(outfit.HasLongSleeves);
        cuff.SetActive(outfit.HasLongSleeves);
        bareArm.SetActive(!outfit.HasLongSleeves);
    }

    protected override void LateStep() => ReachForShoulder();

    /// <summary>Lays the arm between the hand, wherever that is now, and the shoulder.</summary>
    public void ReachForShoulder()
    {
        if (Camera.Main is not { Object: var eyes }) return;
        var way = eyes.ToWorld(shoulder) - arm.Position;
        arm.Rotation = Rotations.Look(way, eyes.Right);
        float metre = Vector3.TransformNormal(Vector3.UnitZ, arm.Matrix).Length();
        sleeve.LocalScale = bareArm.LocalScale = new(1, 1, way.Length() / metre);
    }

    static void Dye(SceneObject part, Color color)
    {
        foreach (var renderer in part.AllInChildren<MeshRenderer>(includeInactive: true)) renderer.Tint = color;
    }
}
