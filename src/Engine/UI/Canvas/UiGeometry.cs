using System.Collections.Generic;

namespace Engine;

/// <summary>What one canvas draws: triangles in the canvas's own space, in order, cut into draws by material and texture.</summary>
public sealed class UiGeometry
{
    public readonly List<UiVertex> Vertices = [];
    public readonly List<int> Indices = [];
    public readonly List<UiDraw> Draws = [];

    /// <summary>Counts up when anything has changed.</summary>
    public int Revision;
}

/// <summary>A run of indices with one material. "_MainTex" comes from <see cref="Texture"/>, stencil states from the material.</summary>
public struct UiDraw
{
    public Material Material;
    public Texture Texture;
    public int First;
    public int Count;
}
