/*
 * Draws the shadows of up to 128 bodies in one call and leaves the rest to the card's flat
 * drawing. Gather splits a list into members and others; Draw, given the same list afterwards,
 * refills the mesh buffers only if the members' meshes have changed, but sends their bones every
 * time. A member's place in the sorted list ties these together: it is its row in the pose
 * texture, and is written into each of its corners.
 */
using System.Runtime.InteropServices;
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>
/// The shadows of all bodies in one call: their meshes lie in one buffer, which is filled anew when somebody comes or
/// goes, and each one's bones in a row of a texture.
/// </summary>
sealed unsafe class Crowd(Card card) : IDisposable
{
    const int MostMembers = 128, RowLength = Skin.MostBones * 3;
    const PixelFormat FourFloats = PixelFormat.UncompressedR32G32B32A32;

    readonly uint layout = Rlgl.LoadVertexArray();
    readonly uint poses = Rlgl.LoadTexture(null, RowLength, MostMembers, FourFloats, 1);
    readonly Vector4[] boneColumns = new Vector4[RowLength * MostMembers];
    readonly List<Style> members = [];
    readonly List<Batch> others = [];
    readonly List<MeshPart> buffered = [];
    readonly List<Corner> corners = [];
    readonly List<ushort> indices = [];
    uint cornerBuffer, indexBuffer;

    /// <summary>Finds the bodies of a list and what they carry; false if it has no body.</summary>
    public bool Gather(DrawList list)
    {
        members.Clear();
        others.Clear();
        // Indices have 16 bits and count through the corners of all members, so that together
        // these may have 65,535 at most.
        var room = (int)ushort.MaxValue;
        foreach (ref readonly var batch in list.Batches)
        {
            if (!batch.Style.IsOfPeople) continue;
            var size = batch.Style.Part.Vertices.Length;
            // A body too large for the room left goes to the others, yet a smaller one after it
            // may still fit: with 5,000 left, 6,000 is refused and 4,000 taken.
            if (batch.Style.Body is null || members.Count == MostMembers || size > room)
            {
                others.Add(batch);
                continue;
            }
            members.Add(batch.Style);
            room -= size;
        }

        // The list's own order changes with every step that somebody takes.
        members.Sort(static (one, other) => one.Body!.Object.Id.CompareTo(other.Body!.Object.Id));
        return members.Count > 0;
    }

    /// <summary>Draws what was gathered. Carried things, and bodies that find no room, take further calls.</summary>
    public void Draw(DrawList list, in Matrix4x4 viewProjection)
    {
        if (!AreAllBuffered()) FillBuffers();
        SendPoses();
        DrawBuffered(viewProjection);
        if (others.Count > 0) card.DrawFlat(list, CollectionsMarshal.AsSpan(others), viewProjection);
    }

    /// <summary>Draws a crowd of one, and of no size.</summary>
    public void Warm()
    {
        members.Clear();
        members.Add(new Style { Part = Solids.Quad.Parts[0], Indices = default });
        FillBuffers();
        // Skips SendPoses, which would need a body; the zero matrix leaves the triangles without
        // size.
        DrawBuffered(default);
    }

    public void Dispose()
    {
        UnloadBuffers();
        Rlgl.UnloadVertexArray(layout);
        Rlgl.UnloadTexture(poses);
    }

    void DrawBuffered(in Matrix4x4 viewProjection)
    {
        var program = card.Shaders.UseForCrowd();
        program.Set("viewProjection", viewProjection);
        program.SetTexture("poses", 1, poses);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableVertexArray(layout);
        Rlgl.DrawVertexArrayElements(0, indices.Count, null);
        card.Count(indices.Count / 3);
    }

    /// <summary>
    /// Compares meshes place by place, not who wears them: somebody replaced by another with the
    /// same mesh needs no refill, as poses are sent anew anyway.
    /// </summary>
    bool AreAllBuffered()
    {
        if (buffered.Count != members.Count) return false;
        for (var i = 0; i < members.Count; i++)
            if (buffered[i] != members[i].Part) return false;
        return true;
    }

    void FillBuffers()
    {
        buffered.Clear();
        corners.Clear();
        indices.Clear();
        foreach (var member in members)
        {
            // Indices go first, while corners.Count still tells how many corners lie before this
            // member: after a body of 3,000, index 5 becomes 3,005.
            foreach (var index in member.Part.Indices) indices.Add((ushort)(index + corners.Count));
            foreach (var vertex in member.Part.Vertices)
                corners.Add(new Corner(vertex.Position, buffered.Count, vertex.Bones, vertex.Weights));
            buffered.Add(member.Part);
        }

        UnloadBuffers();
        // The vertex array must be in use from here on, as it keeps the index buffer and the
        // attributes set below.
        Rlgl.EnableVertexArray(layout);
        fixed (void* first = CollectionsMarshal.AsSpan(corners))
            cornerBuffer = Rlgl.LoadVertexBuffer(first, corners.Count * sizeof(Corner), false);
        fixed (void* first = CollectionsMarshal.AsSpan(indices))
            indexBuffer = Rlgl.LoadVertexBufferElement(first, indices.Count * sizeof(ushort), false);
        // Position and Row travel as one attribute of 16 bytes; bones follow as whole numbers,
        // weights as bytes scaled to between 0 and 1.
        Rlgl.SetVertexAttribute(0, 4, Rlgl.FLOAT, false, sizeof(Corner), 0);
        Rlgl.SetVertexAttribute(1, 4, Rlgl.UNSIGNED_BYTE, false, sizeof(Corner), 16);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Corner), 20);
        for (var place = 0u; place < 3; place++) Rlgl.EnableVertexAttribute(place);
    }

    /// <summary>
    /// Each object's matrix is multiplied into its bones, so the shared call needs no instances.
    /// Only the rows in use are uploaded.
    /// </summary>
    void SendPoses()
    {
        for (var row = 0; row < members.Count; row++)
        {
            var body = members[row].Body!;
            Card.WriteColumns(body.Bones, body.Object.Matrix, boneColumns.AsSpan(row * RowLength));
        }
        fixed (void* first = boneColumns) Rlgl.UpdateTexture(poses, 0, 0, RowLength, members.Count, FourFloats, first);
    }

    /// <summary>
    /// Before the first fill both are zero, which OpenGL ignores.
    /// </summary>
    void UnloadBuffers()
    {
        Rlgl.UnloadVertexBuffer(cornerBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }

    /// <summary>As <c>crowd.vert</c> reads it.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Position, float Row, uint Bones, uint Weights);
}
