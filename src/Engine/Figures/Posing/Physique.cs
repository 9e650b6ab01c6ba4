using Engine.Picture;

namespace Engine.Figures;

/// <summary>One body's measures, and how they differ from those of the adult for whom the clips are made.</summary>
sealed class Physique
{
    /// <summary>That adult's navel: how high it is, and how far in front of the spine, clothes included.</summary>
    const float NavelHeight = 1.04f, SlimBelly = 0.115f;

    /// <summary>The height at which that adult's hand lies on a thigh, were they standing.</summary>
    const float MiddleOfThigh = 0.64f;

    const float TallestChild = 0.8f;

    /// <summary>Degrees by which a head may be tipped to each side, for its highest points.</summary>
    const float Tipped = 35;

    public Physique(ModelFile body, ClipFile clips)
    {
        var skin = body.Skin!;
        var bones = Enum.GetValues<Bone>();
        SkinIndex = [.. bones.Select(bone => IndexIn(body, bone))];
        Rest = [.. SkinIndex.Select(index => skin.RestPlaces[index])];
        Parent = [.. SkinIndex.Select(index => Array.IndexOf(SkinIndex, skin.Parents[index]))];
        FromParent = [.. Rest.Select((place, bone) => Parent[bone] < 0 ? place : place - Rest[Parent[bone]])];

        var usual = clips.RestPlaces;
        Size = Rest[0].Y / usual[Bone.Hips].Y;
        SeatedHips = clips.Seat + clips.Flesh * Size;
        Seat = clips.Seat;
        var (mouth, usualMouth) = (FromParent[(int)Bone.MouthSoft], usual[Bone.MouthSoft] - usual[Bone.Head]);
        HeadSize = mouth.Z / usualMouth.Z;
        MouthSurplus = mouth - usualMouth * Size;
        ShoulderSurplus = Rest[(int)Bone.UpperArmR].X - usual[Bone.UpperArmR].X * Size;
        BellySurplus = Math.Max(0, FrontAt(body, NavelHeight * Size, 0) - SlimBelly * Size);
        ThighThickness = FrontAt(body, MiddleOfThigh * Size, Rest[(int)Bone.ThighR].X) - Rest[(int)Bone.ThighR].Z;
        Crown = HighestOfHead(body);
        Grips = [body.Find("gripL")!, body.Find("gripR")!];
        DanglingLegs = IsChild ? clips.Clips.GetValueOrDefault("dangle") : null;
    }

    /// <summary>For each <see cref="Bone"/>, its number in the body's skin.</summary>
    public int[] SkinIndex { get; }

    public int[] Parent { get; }

    public Vector3[] Rest { get; }

    public Vector3[] FromParent { get; }

    /// <summary>Where the left and the right hand hold things.</summary>
    public ModelNode[] Grips { get; }

    public float Size { get; }

    public bool IsChild => Size < TallestChild;

    public float HeadSize { get; }

    /// <summary>The one point that lies in the same place for all seated bodies.</summary>
    public Vector3 Seat { get; }

    public Vector3 SeatedHips { get; }

    /// <summary>From where the mouth would be, were the head as large as the body, to where it is.</summary>
    public Vector3 MouthSurplus { get; }

    /// <summary>Metres by which each shoulder lies further out than the body's size explains.</summary>
    public float ShoulderSurplus { get; }

    /// <summary>Metres by which the belly stands further out than the body's size explains.</summary>
    public float BellySurplus { get; }

    /// <summary>Metres from a thigh's bone to where a hand lies on it, clothes included.</summary>
    public float ThighThickness { get; }

    /// <summary>
    /// The points that may be the highest of the head, whichever way it is tipped, with hair and hat: from its joint.
    /// </summary>
    public Vector3[] Crown { get; }

    /// <summary>What the legs do in a seat, if they don't reach the floor.</summary>
    public Clip? DanglingLegs { get; }

    static int IndexIn(ModelFile body, Bone bone)
    {
        var name = bone.ToString();
        var index = Array.FindIndex(body.Skin!.Names, own => own.Equals(name, StringComparison.OrdinalIgnoreCase));
        return index >= 0 ? index : throw new InvalidDataException($"the body {body.Name} has no bone \"{name}\"");
    }

    Vector3[] HighestOfHead(ModelFile body)
    {
        var (head, joint) = (SkinIndex[(int)Bone.Head], Rest[(int)Bone.Head]);
        var points = (body.Find("near")?.Mesh?.Parts ?? []).SelectMany(part => part.Vertices)
            .Where(vertex => (byte)vertex.Bones == head).Select(vertex => vertex.Position - joint).ToList();
        float[] ways = [-Tipped, 0, Tipped];
        return points.Count == 0 ? [] :
        [
            .. from pitch in ways from roll in ways
               let up = Rotations.Euler(pitch, 0, roll).Turn(Vector3.UnitY)
               select points.MaxBy(point => Vector3.Dot(point, up)),
        ];
    }

    /// <summary>How far ahead the body reaches at a height, within a hand's width of a place.</summary>
    static float FrontAt(ModelFile body, float height, float aside)
    {
        const float HalfWidth = 0.04f;
        var front = 0f;
        foreach (var part in body.Find("near")?.Mesh?.Parts ?? [])
        {
            for (var i = 0; i < part.Indices.Length; i++)
            {
                var next = i % 3 < 2 ? i + 1 : i - 2;
                var (from, to) = (part.Vertices[part.Indices[i]].Position, part.Vertices[part.Indices[next]].Position);
                if (from.Y > height == to.Y > height) continue;
                var crossing = Vector3.Lerp(from, to, (height - from.Y) / (to.Y - from.Y));
                if (MathF.Abs(crossing.X - aside) < HalfWidth) front = Math.Max(front, crossing.Z);
            }
        }

        return front;
    }
}
