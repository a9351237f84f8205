using System.Collections.Generic;

namespace Engine;

/// <summary>Something that cameras see.</summary>
public abstract class Renderer : Component, ILive
{
    static readonly List<Renderer> live = [];

    /// <summary>All that are switched on, in no order.</summary>
    internal static List<Renderer> Live => live;

    int ILive.Place { get; set; } = -1;
    bool[] owned = [];
    PropertyBlock properties;
    PropertyBlock[] submeshProperties = [];

    [Authored] Material[] materials = [];

    public bool CastsShadow = true;

    /// <summary>Opaque, and behind all else wherever a camera looks that sees it: nothing under the picture shows through.</summary>
    public bool FillsPicture;

    /// <summary>Order among transparent things; higher is in front whatever the distance.</summary>
    public int SortingOrder;

    /// <summary>32 bits that passes choose renderers by, beside the object's layer.</summary>
    public int RenderingLayers = 1;

    /// <summary>It stands where some camera looks.</summary>
    public bool IsVisible
    {
        get
        {
            var box = Bounds;
            foreach (var camera in Camera.Live)
                if ((camera.CullingMask >> SceneObject.Layer & 1) != 0 && camera.Sees(box))
                    return true;
            return false;
        }
    }

    /// <summary>Around all that it draws, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Materials as they are, perhaps shared with other renderers; one a submesh. Extra ones draw the last submesh again.</summary>
    public Material[] SharedMaterials
    {
        get => materials;
        set
        {
            materials = value ?? [];
            owned = [];
        }
    }

    public Material SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set => SharedMaterials = materials.Length > 1 ? [value, .. materials[1..]] : [value];
    }

    /// <summary>Materials of its own: copies named "... (Instance)" are made at the first read.</summary>
    public Material[] Materials
    {
        get
        {
            for (int i = 0; i < materials.Length; i++)
                Own(i);
            return materials;
        }
        set => SharedMaterials = value;
    }

    public Material Material
    {
        get
        {
            if (materials.Length == 0)
                return null;
            Own(0);
            return materials[0];
        }
        set => SharedMaterial = value;
    }

    void Own(int index)
    {
        if (owned.Length != materials.Length)
        {
            // The array may be someone else's too.
            materials = [.. materials];
            owned = new bool[materials.Length];
        }
        if (owned[index] || materials[index] == null)
            return;
        var copy = new Material(materials[index]);
        copy.Name += " (Instance)";
        materials[index] = copy;
        owned[index] = true;
    }

    /// <summary>Values over those of all its materials, or of the one for a submesh; null takes them away.</summary>
    public void SetProperties(PropertyBlock block, int submesh = -1)
    {
        if (submesh < 0)
        {
            properties = block;
            return;
        }
        if (submeshProperties.Length <= submesh)
            System.Array.Resize(ref submeshProperties, submesh + 1);
        submeshProperties[submesh] = block;
    }

    public PropertyBlock GetProperties(int submesh = -1) =>
        submesh < 0 ? properties : submesh < submeshProperties.Length ? submeshProperties[submesh] : null;

    internal PropertyBlock PropertiesFor(int submesh) =>
        submesh < submeshProperties.Length && submeshProperties[submesh] is { } own ? own : properties;

    void OnEnable() => live.Enter(this);

    void OnDisable() => live.Leave(this);

    /// <summary>Comes before it is drawn.</summary>
    /// <param name="pixels">What a metre of it takes on the picture.</param>
    internal virtual void Fit(float pixels) { }

    /// <summary>Its triangles; null when there is nothing to draw.</summary>
    internal abstract GpuMesh PrepareMesh(CommandList list);

    internal abstract int SubmeshCount { get; }

    internal abstract (int First, int Count) Submesh(int index);

    internal virtual bool IsSkinned => false;

    /// <summary>How often its triangles are drawn at once; 0 for what has no such choice.</summary>
    internal virtual int InstanceCount => 0;

    internal virtual bool HasSrgbColors => false;

    int objectMoment, objectOffset;

    /// <summary>Its block of uniforms, written once for all cameras of a frame.</summary>
    internal int PrepareObject(CommandList list)
    {
        if (objectMoment == Drawing.Moment)
            return objectOffset;
        objectMoment = Drawing.Moment;
        return objectOffset = list.Write(DescribeObject(list));
    }

    internal virtual ObjectBlock DescribeObject(CommandList list) => new()
    {
        Object = Transform.LocalToWorld,
        SrgbColors = HasSrgbColors ? 1 : 0,
        LayerBit = 1 << SceneObject.Layer,
        RenderingLayers = RenderingLayers,
    };
}
