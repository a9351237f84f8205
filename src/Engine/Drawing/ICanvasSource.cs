using System.Numerics;

namespace Engine;

public enum CanvasSpace
{
    /// <summary>Over everything; the matrix leads to pixels, origin bottom left.</summary>
    Screen,
    /// <summary>In the scene, or before one camera; the matrix leads to the world.</summary>
    World,
}

/// <summary>A canvas as drawing sees it. Those that are live stand in <see cref="Drawing.Canvases"/>.</summary>
public interface ICanvasSource
{
    /// <summary>Null while there is nothing to draw.</summary>
    UiGeometry Geometry { get; }
    CanvasSpace Space { get; }
    Matrix4x4 Placement { get; }

    /// <summary>The only camera that sees it, or null for all that see its layer.</summary>
    Camera Camera { get; }

    /// <summary>Index of its layer.</summary>
    int DrawLayer { get; }

    /// <summary>Higher is in front.</summary>
    int SortingOrder { get; }
}
