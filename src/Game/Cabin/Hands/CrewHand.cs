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

    /// <summary>The thumb over the rim of a box, the fingers below it.</summary>
    Rim,
}

/// <summary>
/// One of the player's own hands, in the character's skin or a glove, on an arm in the sleeve of what is worn. The arm
/// is as long as a real one, and bends at the elbow.
/// </summary>
public sealed class CrewHand : Component
{
    /// <summary>
    /// Metres from the elbow to the upper arm's open end, and what its sleeve takes of the picture beyond.
    /// </summary>
    const float UpperArm = 0.3f, SleeveWidth = 0.08f;

    /// <summary>
    /// Points at which the forearm and the upper arm are aimed: X and Z from the eyes, Y from where that part begins.
    /// </summary>
    [Authored] Vector3 elbow, shoulder;

    [Authored] HandHold hold;

    /// <summary>One child for each hold, in their order: bare, and in a glove.</summary>
    [Child] SceneObject holds = null!, gloves = null!;

    /// <summary>Lies at the wrist, its forward along the forearm.</summary>
    [Child] SceneObject arm = null!;

    /// <summary>Lies at the elbow, its forward along the upper arm.</summary>
    [Child("Arm/UpperArm")] SceneObject upperArm = null!;

    /// <summary>How it is closed.</summary>
    public HandHold Hold
    {
        get => hold;
        set
        {
            hold = value;
            Close(holds);
            Close(gloves);

            void Close(SceneObject shapes)
            {
                foreach (var shape in shapes.Children) shape.SetActive(shape.SiblingIndex == (int)value);
            }
        }
    }

    protected override void OnCreate() => Hold = hold;

    protected override void OnEnable()
    {
        var data = DataManager.Instance;
        var (skin, outfit) = (data.GetSelectedCharacter().Skin, data.GetEquippedOutfit());
        var (isLong, trim) = (outfit.HasLongSleeves, outfit.SleeveTrim);
        bool isBare = outfit.Gloves is null;
        Show(Object, "Holds", isBare, skin);
        Show(Object, "Gloves", !isBare, outfit.Gloves);
        Show(Object, "Wrist", !isBare, skin);
        Show(arm, "Bare", !isLong, skin);
        Show(arm, "Cuff", isLong, outfit.Cuff);
        Show(arm, "Strap", !isLong, outfit.Cuff);
        Show(arm, "Watch", !isLong && trim is not null, trim);
        Show(arm, "Sleeve", isLong, outfit.Sleeve);
        Show(arm, "Button", isLong && trim is not null, trim);
        Show(arm, "Rings", isLong && outfit.HasSleeveRings, trim);
        Show(upperArm, "Bare", !isLong, skin);
        Show(upperArm, "ShortSleeve", !isLong, outfit.Sleeve);
        Show(upperArm, "Sleeve", isLong, outfit.Sleeve);
    }

    protected override void LateStep() => ReachForShoulder();

    /// <summary>
    /// Bends the arm between the hand, wherever that is now, and the shoulder. It is drawn out as far as it takes for
    /// its end to stay below the picture, since who looks down has the hands above.
    /// </summary>
    public void ReachForShoulder()
    {
        if (Camera.Main is not { Object: var eyes } camera) return;
        Point(arm, elbow);
        Point(upperArm, shoulder);
        float edge = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        float above = AboveEdge(eyes.ToLocal(upperArm.Position)) + SleeveWidth;
        float sinking = -AboveEdge(eyes.ToLocalDirection(upperArm.Forward));
        upperArm.LocalScale = Vector3.One with { Z = MathF.Max(1, above / sinking / UpperArm) };

        float AboveEdge(Vector3 seen) => seen.Y + edge * seen.Z;

        void Point(SceneObject limb, Vector3 way)
        {
            way -= eyes.ToLocal(limb.Position) with { Y = 0 };
            limb.Rotation = Rotations.Look(Vector3.Transform(way, eyes.Rotation), eyes.Right);
        }
    }

    static void Show(SceneObject limb, string name, bool isShown, Color? color)
    {
        var part = limb.Find(name)!;
        part.SetActive(isShown);
        if (isShown) Dye(part, color!.Value);
    }

    static void Dye(SceneObject part, Color color)
    {
        foreach (var renderer in part.AllInChildren<MeshRenderer>(includeInactive: true)) renderer.Tint = color;
    }
}
