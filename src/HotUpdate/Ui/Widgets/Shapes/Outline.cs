/*
 * Modify gathers four shifted, recoloured copies of the mesh in static buffers and puts them below
 * the original. All instances share these buffers, so each call must leave indices empty and start
 * by clearing copy.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>Draws the graphic beside it once more in every diagonal direction, behind itself.</summary>
public class Outline : MeshModifier
{
    static readonly MeshBuilder copy = new();
    static readonly List<int> indices = [];

    [Authored] Color effectColor = new(0, 0, 0, 0.5f);
    [Authored] Vector2 effectDistance = new(1, -1);

    public Color EffectColor { get => effectColor; set => Set(ref effectColor, value); }
    public Vector2 EffectDistance { get => effectDistance; set => Set(ref effectDistance, value); }

    public override void Modify(MeshBuilder mesh, Graphic graphic)
    {
        copy.Clear();
        int count = mesh.VertexCount;
        for (int direction = 0; direction < 4; direction++)
        {
            // The four sign pairs in turn: (+,+), (+,-), (-,+), (-,-), applied to effectDistance.
            var by = new Vector3(direction < 2 ? effectDistance.X : -effectDistance.X, direction % 2 == 0 ? effectDistance.Y : -effectDistance.Y, 0);
            foreach (var source in mesh.Vertices)
            {
                var vertex = source;
                vertex.Position += by;
                // The top byte is the source's alpha, so a half-transparent vertex (128) under an
                // effect alpha of 0.5 gives about 0.25.
                vertex.Color = effectColor.WithAlpha(effectColor.A * (source.Color >> 24) / 255).Pack();
                copy.Add(vertex);
            }
            // Each copy's vertices follow the previous ones: with 4 vertices, index 3 becomes 11
            // in direction 2.
            foreach (int index in mesh.Indices)
                indices.Add(index + direction * count);
        }
        for (int i = 0; i < indices.Count; i += 3)
            copy.Triangle(indices[i], indices[i + 1], indices[i + 2]);
        indices.Clear();
        mesh.PutBelow(copy);
    }
}
