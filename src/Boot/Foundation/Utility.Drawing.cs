using System.Collections.Generic;
using Engine;

namespace framework.common;

public static partial class Utility
{
    /// <summary>Each renderer gets materials of its own by this.</summary>
    public static void SetAllMeshRenderColor(List<Renderer> renderers, Color color)
    {
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
                material.SetColor(material.Has("_BaseColor") ? "_BaseColor" : "_Color", color);
    }
}
