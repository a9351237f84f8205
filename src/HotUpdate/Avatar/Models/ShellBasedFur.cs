using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Fur as shells: what it is on is drawn again some times, each time a little further out. How often follows the picture's quality.</summary>
public abstract class ShellBasedFur : Behaviour, IQuantifiableOverdraw
{
    const string FurLength = "_FurLength", LayerCount = "_LayerCount", Shell = "_Shell", Plainest = "LOD2";
    static readonly string[] masked = ["_Stencil", "_StencilCompare", "_ZTest"];

    /// <summary>Rooms in which avatars are seen from near, and how many children they have then.</summary>
    static readonly (string World, int Least)[] near = [("[DressUpWorld]", 1), ("[HomePageWorld]", 1), ("[ShowOffWorld]", 2)];

    /// <summary>Shells of the same fur are the same for all.</summary>
    static readonly Dictionary<(Material, float, int), Material[]> made = [];

    static ShellBasedFur() => TestReset.Register(static () =>
    {
        made.Clear();
        material = null;
    });

    public Material m_Material;

    /// <summary>0 takes the material's own.</summary>
    public float m_FurInitLength, maxFurLength = 0.16f;

    [Runtime] public bool needMaxFurLayerCount;

    Renderer m_Renderer;

    /// <summary>On a piece of cloth, in lengths of the scene. Far away nobody sees it.</summary>
    public static void Grow(SceneObject cloth, float length)
    {
        if (material == null)
            material = new(Shader.Find("Avatar/Fur"));
        foreach (var renderer in cloth.GetAllInChildren<Renderer>(true))
        {
            if (renderer.SceneObject.Get<ShellBasedFur>() != null || renderer.SceneObject.Name.EndsWith(Plainest, StringComparison.Ordinal))
                continue;
            ShellBasedFur fur = renderer is SkinnedRenderer ? renderer.SceneObject.Add<SkinnedShellBasedFur>() : renderer.SceneObject.Add<StaticShellBasedFur>();
            (fur.m_Material, fur.m_FurInitLength) = (material, length);
            FurSwitcher switcher = renderer is SkinnedRenderer ? renderer.SceneObject.Add<SkinnedFurSwitcherByScene>() : renderer.SceneObject.Add<StaticFurSwitcherByScene>();
            switcher.FurContainer = fur;
        }
    }

    static Material material;

    void Awake()
    {
        m_Renderer = Get<Renderer>();
        needMaxFurLayerCount = near.Select(static w => (Found: SceneObject.Find(w.World), w.Least)).FirstOrDefault(static w => w.Found != null) is { Found: { } world } first && world.Transform.ChildCount >= first.Least;
    }

    void Update() => Wear(needMaxFurLayerCount ? RendererGlobalControllerFeature.maxFurLayerCount : RendererGlobalControllerFeature.furLayerCount);

    void OnEnable() => Count(true);

    void OnDisable()
    {
        Count(false);
        Wear(0);
    }

    /// <summary>Among all fur that grows just now.</summary>
    protected abstract void Count(bool isOn);

    void Wear(int layers)
    {
        if (m_Renderer == null || m_Material == null)
            return;
        // Whoever changes the renderer's materials may have copied or forgotten these.
        var all = m_Renderer.SharedMaterials;
        if (all.Count(IsFur) == Math.Max(layers, 0))
            return;
        Material[] cloth = [.. all.Where(m => !IsFur(m))];
        m_Renderer.SharedMaterials = cloth.Length == 0 || layers <= 0 ? cloth : [.. cloth, .. Shells(layers).Select(m => Like(cloth[^1], m))];
    }

    /// <summary>Behind the same masks as the cloth.</summary>
    static Material Like(Material cloth, Material shell)
    {
        if (cloth.GetInt(masked[0]) == 0)
            return shell;
        var copy = new Material(shell) { RenderQueue = cloth.RenderQueue };
        foreach (string state in masked)
            copy.SetInt(state, cloth.GetInt(state));
        return copy;
    }

    bool IsFur(Material material) => material != null && material.Shader == m_Material.Shader;

    public float GetFurLength() => MathF.Min(m_FurInitLength > 0 ? m_FurInitLength : m_Material.GetFloat(FurLength), maxFurLength);

    /// <summary>How much of a camera's view it takes; 0 while nobody sees it.</summary>
    public float GetRelativeHeight(Camera camera)
    {
        if (m_Renderer == null || !m_Renderer.IsVisible)
            return 0;
        var (size, distance) = (m_Renderer.Bounds.Size, Vector3.Distance(m_Renderer.Bounds.Center, camera.Transform.Position));
        return FurLayerBalancer.DistanceToRelativeHeight(camera, distance, MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
    }

    Material[] Shells(int layers)
    {
        float length = GetFurLength();
        if (made.TryGetValue((m_Material, length, layers), out var known) && known.All(static m => m != null))
            return known;
        return made[(m_Material, length, layers)] = [.. Enumerable.Range(1, layers).Select(layer =>
        {
            var shell = new Material(m_Material);
            shell.SetFloat(FurLength, length);
            shell.SetFloat(LayerCount, layers);
            shell.SetFloat(Shell, layer);
            return shell;
        })];
    }
}

public class SkinnedShellBasedFur : ShellBasedFur
{
    protected override void Count(bool isOn)
    {
        if (isOn)
            FurLayerBalancer.RegisterSkinned(this);
        else
            FurLayerBalancer.UnregisterSkinned(this);
    }
}

public class StaticShellBasedFur : ShellBasedFur
{
    protected override void Count(bool isOn)
    {
        if (isOn)
            FurLayerBalancer.RegisterStatic(this);
        else
            FurLayerBalancer.UnregisterStatic(this);
    }
}
