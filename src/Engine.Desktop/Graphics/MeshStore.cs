using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>A mesh on the graphics side.</summary>
/// <param name="Facings">For each part the way that it looks as a whole, if it is nearly flat; else zero.</param>
/// <param name="Joint">The one that its middle follows, or -1: where somebody's hair is, only their head tells.</param>
readonly record struct StoredMesh(uint Vertices, uint Buffer, uint Indices, int IndexCount, MeshPiece[]? Pieces, Vector3[] Facings, int Joint);

/// <summary>Sends each mesh over once and forgets those that nothing draws any more.</summary>
sealed class MeshStore(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    const int KeptPictures = 600;

    sealed class Entry
    {
        public StoredMesh Stored;
        public Lump[]? Lumps;
        public int LastUse;
    }

    readonly Dictionary<Mesh, Entry> entries = [];
    readonly List<Mesh> old = [];
    int picture;

    public StoredMesh Get(Mesh mesh) => Find(mesh).Stored;

    /// <summary>Where the mesh is; worked out only for what somebody asks for, and land is never asked for.</summary>
    public Lump[] LumpsOf(Mesh mesh)
    {
        Entry entry = Find(mesh);
        return entry.Lumps ??= Lump.Of(mesh);
    }

    Entry Find(Mesh mesh)
    {
        if (!entries.TryGetValue(mesh, out Entry? entry)) entries.Add(mesh, entry = new Entry { Stored = Send(mesh) });
        entry.LastUse = picture;
        return entry;
    }

    public void EndPicture()
    {
        if (++picture % KeptPictures != 0) return;
        foreach ((Mesh mesh, Entry entry) in entries)
            if (picture - entry.LastUse > KeptPictures) old.Add(mesh);
        foreach (Mesh mesh in old)
        {
            StoredMesh gone = entries[mesh].Stored;
            memory.Free(Kept.VertexArray, gone.Vertices);
            memory.Free(Kept.Buffer, gone.Buffer, gone.Indices);
            entries.Remove(mesh);
        }

        old.Clear();
    }

    unsafe StoredMesh Send(Mesh mesh)
    {
        uint vertices = memory.Make(Kept.VertexArray), buffer = memory.Make(Kept.Buffer), indices = memory.Make(Kept.Buffer);
        gl.BindVertexArray(vertices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        int size = Room(mesh.Positions) + Room(mesh.Normals) + Room(mesh.Colors) + Room(mesh.TexCoords)
            + Room(mesh.TexCoords2) + Room(mesh.Joints) + Room(mesh.Weights);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)size, null, BufferUsageARB.StaticDraw);

        int at = 0;
        Append(0, 3, mesh.Positions);
        Append(1, 3, mesh.Normals);
        Append(2, 4, mesh.Colors);
        Append(3, 2, mesh.TexCoords);
        Append(4, 2, mesh.TexCoords2);
        Append(5, 4, mesh.Joints);
        Append(6, 4, mesh.Weights);

        (uint[] order, MeshPiece[]? pieces) = MeshPiece.Cut(mesh);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, new ReadOnlySpan<uint>(order), BufferUsageARB.StaticDraw);
        gl.BindVertexArray(0);
        return new StoredMesh(vertices, buffer, indices, order.Length, pieces, [.. mesh.Parts.Select(part => FacingOf(mesh, part))], Lump.MiddleJointOf(mesh));

        void Append<T>(uint place, int count, T[] values) where T : unmanaged
        {
            if (values.Length == 0) return;
            if (values.Length != mesh.Positions.Length)
                throw new ArgumentException($"Mesh {mesh.Name} has {mesh.Positions.Length} points but {values.Length} values at {place}.");
            gl.BufferSubData(BufferTargetARB.ArrayBuffer, at, new ReadOnlySpan<T>(values));
            gl.EnableVertexAttribArray(place);
            if (typeof(T) == typeof((byte, byte, byte, byte))) gl.VertexAttribIPointer(place, count, VertexAttribIType.UnsignedByte, 0, (void*)at);
            else gl.VertexAttribPointer(place, count, VertexAttribPointerType.Float, false, 0, (void*)at);
            at += Room(values);
        }
    }

    static Vector3 FacingOf(Mesh mesh, MeshPart part)
    {
        const float NearlyFlat = 0.85f;
        if (mesh.Normals.Length == 0 || part.Count == 0) return Vector3.Zero;
        Vector3 sum = Vector3.Zero;
        for (int i = part.Start; i < part.Start + part.Count; i++) sum += mesh.Normals[mesh.Indices[i]];
        return sum.Length() > NearlyFlat * part.Count ? Vector3.Normalize(sum) : Vector3.Zero;
    }

    /// <summary>
    /// Drivers take arrays that begin near each other for one, and a driver that draws on the processor would compile the shaders anew
    /// for each small mesh, in the midst of a play.
    /// </summary>
    static int Room<T>(T[] values)
    {
        const int Apart = 2048;
        return values.Length == 0 ? 0 : Math.Max(values.Length * Unsafe.SizeOf<T>(), Apart);
    }
}
