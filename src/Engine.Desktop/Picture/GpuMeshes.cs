/*
 * Keeps mesh parts in buffers on the card and draws batches of them by instancing. Upload records
 * a part's vertices, indices and attributes in a vertex array, and Draw points that array at the
 * shared instance buffer. SetInstances must therefore come before the draws, with the same list
 * from which their batches count.
 */
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>The graphics card's copies of mesh parts, and the one buffer of instances that they all read.</summary>
sealed unsafe class GpuMeshes : Uploads<MeshPart, (uint Layout, uint Vertices, uint Indices)>
{
    const uint FirstInstanceAttribute = 6, InstanceAttributes = 5;

    uint instances;

    /// <summary>
    /// Sends the instances that the next calls count. A new buffer, so that earlier calls need not finish.
    /// </summary>
    public void SetInstances(ReadOnlySpan<Instance> all)
    {
        // Zero means that there is no buffer yet.
        if (instances != 0) Rlgl.UnloadVertexBuffer(instances);
        fixed (void* first = all) instances = Rlgl.LoadVertexBuffer(first, all.Length * sizeof(Instance), true);
    }

    /// <summary>Makes sure that a part is on the card.</summary>
    public void Send(MeshPart part) => CopyOf(part);

    public void Draw(in Batch batch)
    {
        Rlgl.EnableVertexArray(CopyOf(batch.Style.Part).Layout);
        Rlgl.EnableVertexBuffer(instances);
        for (var i = 0u; i < InstanceAttributes; i++)
        {
            // The draw call counts instances from zero, so the batch's first one goes into the
            // offset. For i = 2 in a batch that starts at instance 10, that is ten whole instances
            // plus 32 bytes. The vertex array remembers the offset and the buffer, so both must be
            // set again for each batch.
            var offset = batch.First * sizeof(Instance) + (int)i * sizeof(Vector4);
            Rlgl.SetVertexAttribute(FirstInstanceAttribute + i, 4, Rlgl.FLOAT, false, sizeof(Instance), offset);
        }
        // With null the indices come from the part's own buffer, which is bound along with its
        // vertex array. First counts 16-bit indices, not bytes.
        Rlgl.DrawVertexArrayElementsInstanced(batch.Style.Indices.First, batch.Style.Indices.Count, null, batch.Count);
    }

    protected override (uint, uint, uint) Upload(MeshPart source)
    {
        uint layout = Rlgl.LoadVertexArray(), vertices, indices;
        // Bound before the rest, so that it records the index buffer and the attributes.
        Rlgl.EnableVertexArray(layout);
        fixed (void* first = source.Vertices)
            vertices = Rlgl.LoadVertexBuffer(first, source.Vertices.Length * sizeof(Vertex), false);
        fixed (void* first = source.Indices)
            indices = Rlgl.LoadVertexBufferElement(first, source.Indices.Length * sizeof(ushort), false);

        // The offsets must match the fields of Vertex: three floats take 12 bytes, four small
        // numbers take 4. With asShare a byte of 255 reads as 1, without it as 255.
        Attribute(0, 3, Rlgl.FLOAT, offset: 0);
        Attribute(1, 3, Rlgl.FLOAT, offset: 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, offset: 24, asShare: true);
        Attribute(3, 4, Rlgl.FLOAT, offset: 28);
        Attribute(4, 4, Rlgl.UNSIGNED_BYTE, offset: 44);
        Attribute(5, 4, Rlgl.UNSIGNED_BYTE, offset: 48, asShare: true);
        // These advance once per instance instead of once per vertex. Where they read from is left
        // to Draw.
        for (var i = FirstInstanceAttribute; i < FirstInstanceAttribute + InstanceAttributes; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttributeDivisor(i, 1);
        }
        return (layout, vertices, indices);
    }

    protected override void Unload((uint Layout, uint Vertices, uint Indices) copy)
    {
        Rlgl.UnloadVertexArray(copy.Layout);
        Rlgl.UnloadVertexBuffer(copy.Vertices);
        Rlgl.UnloadVertexBuffer(copy.Indices);
    }

    static void Attribute(uint place, int size, int type, int offset, bool asShare = false)
    {
        Rlgl.SetVertexAttribute(place, size, type, asShare, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
