using System;

namespace Engine;

/// <summary>The 32 layers that cameras, lights and rays choose objects by.</summary>
public static class Layers
{
    static readonly string[] names = new string[32];

    static Layers()
    {
        string[] known =
        [
            "Default", "UI", "UI3D", "Player", "NPC", "User", "Object", "PointToObject", "Terrain", "CameraMovement",
            "TimelinePartHiddenLayer", "Furniture", "WallContainer", "LullenBubbles", "Lullen", "Flower", "Space",
            "SnapshotRoomScene", "IgnoreRays", "Snapshot", "NativeMapGround", "NativeMapCapture", "FloatingPhoto", "Collider",
        ];
        known.CopyTo(names, 0);
        Usual = ~Mask("Snapshot");
    }

    /// <summary>What cameras see and lights light unless told otherwise: all but "Snapshot", where things stand to be photographed.</summary>
    public static readonly int Usual;

    /// <summary>-1 for an unknown name.</summary>
    public static int Index(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(names, name);

    public static string Name(int index) => names[index] ?? "";

    public static int Define(string name)
    {
        int index = Index(name);
        if (index >= 0)
            return index;
        index = Array.IndexOf(names, null);
        if (index < 0)
            throw new InvalidOperationException("all 32 layers are taken");
        names[index] = name;
        return index;
    }

    /// <summary>One bit a layer; unknown names add nothing and are reported.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        int mask = 0;
        foreach (var name in layers)
            if (Index(name) is >= 0 and var index)
                mask |= 1 << index;
            else
                Log.Warning($"there is no layer \"{name}\"");
        return mask;
    }
}
