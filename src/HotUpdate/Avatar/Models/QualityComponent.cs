/*
 * Gives a model's renderers the materials of a chosen quality and enables only those of one level
 * of detail. SetQuality leads through it all: Init collects and sorts the renderers the first
 * time, Exchange swaps materials where _matDic has a set, and ShowLod switches the renderers. Sets
 * are found by renderer name and quality number, joined by Key. Forget makes the next SetQuality
 * start over, while UpdateLodRender adds a single renderer in between.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

/// <summary>
/// The numbers are part of the keys in _matDic, so renumbering would lose the authored sets.
/// </summary>
public enum PrefabQuality { None = -1, VeryHight, Hight, Middle, Low }

/// <summary>What a material passes on to the one that takes its place.</summary>
public struct QualityMatData
{
    public Texture _BaseMap;
    public Texture _BumpMap;
    public float _Stencil;
    public float _StencilCompare;
    public bool SHADOWCASTER;
}

[Serializable]
public class QualityMaterials : SerializableDictionary<string, Material[]>;

/// <summary>On the root of a model: shows one of its levels of detail, told by "LOD0" to "LOD3" in the names, and the materials of a quality.</summary>
[AlwaysNotifyDestroy]
public class QualityComponent : Behaviour
{
    static readonly string[] levels = ["LOD0", "LOD1", "LOD2", "LOD3"];

    [Runtime] Renderer[] _allRenders = [];
    [Runtime] readonly List<List<Renderer>> _LodList = new(4);
    [Authored] QualityMaterials _matDic;
    [Runtime] PrefabQuality _qualityCache = PrefabQuality.None;
    [Runtime] int _lodCache;
    /// <summary>
    /// While false, SetQuality collects the renderers again and Exchange carries nothing over from
    /// the old materials.
    /// </summary>
    [Runtime] bool _isInit;
    [Runtime] readonly List<QualityMatData> renderMatDataList = [];

    public void SetQuality(PrefabQuality quality, int LodBias)
    {
        if (!_isInit)
            Init();
        // Replaced before the comparison, so a cache that holds None never matches and the call
        // after Forget goes through.
        if (quality == PrefabQuality.None)
            quality = PrefabQuality.Middle;
        if (quality == _qualityCache && LodBias == _lodCache)
            return;
        _qualityCache = quality;
        _lodCache = LodBias;
        // A renderer without a set for this quality keeps the materials it has.
        if (_matDic is { Count: > 0 })
            foreach (var render in _allRenders)
                if (render != null && _matDic.TryGetValue(Key(render.Name, quality), out var set))
                    Exchange(render, set);
        ShowLod(LodBias);
        // Has to come last, because Exchange still asks whether this is the first time.
        _isInit = true;
    }

    /// <summary>Somebody else changed renderers: the next quality is set anew, whatever it is.</summary>
    internal void Forget() => (_isInit, _qualityCache) = (false, PrefabQuality.None);

    void Init()
    {
        _allRenders = [.. SceneObject.GetAllInChildren<Renderer>(true)];
        _LodList.Clear();
        foreach (var render in _allRenders)
            Sort(render);
    }

    void Sort(Renderer render)
    {
        // Takes the first level whose text occurs anywhere in the name. A renderer without one is
        // in no list, so ShowLod leaves it alone, though it can still get other materials.
        if (render == null || Array.FindIndex(levels, render.Name.Contains) is not (>= 0 and var level))
            return;
        if (level < _LodList.Count)
            _LodList[level].Add(render);
        else
            _LodList.Add([render]);
    }

    void Exchange(Renderer render, Material[] set)
    {
        if (!_isInit)
        {
            render.SharedMaterials = set;
            return;
        }
        // The old values must be read before the new set goes in, as they are reached through the
        // renderer's present materials.
        renderMatDataList.Clear();
        foreach (var old in render.SharedMaterials)
        {
            if (old == null)
            {
                Log.Error($"Warning!!!,render {render.Name} has null material,please check! ");
                continue;
            }
            renderMatDataList.Add(new()
            {
                _BaseMap = Carried(old),
                _BumpMap = old.GetTexture("_BumpMap"),
                _Stencil = old.GetFloat("_Stencil"),
                _StencilCompare = old.GetFloat("_StencilCompare"),
                SHADOWCASTER = old.IsPassOn("SHADOWCASTER"),
            });
        }
        render.SharedMaterials = set;
        var own = render.Materials;
        for (int i = 0; i < own.Length; i++)
        {
            // The set is longer than what was carried: the surplus materials keep their own
            // values.
            if (i >= renderMatDataList.Count)
            {
                Log.Error("SetQualityMatData Error: renderMatDataList.Count < materials.Length");
                continue;
            }
            if (own[i] == null)
                continue;
            var data = renderMatDataList[i];
            // Null means there is nothing to carry, so the new material keeps its own texture. The
            // stencil numbers have no such mark and go over even when they are 0.
            if (data._BaseMap != null && own[i].Has("_BaseMap"))
                own[i].SetTexture("_BaseMap", data._BaseMap);
            if (data._BumpMap != null && own[i].Has("_BumpMap"))
                own[i].SetTexture("_BumpMap", data._BumpMap);
            if (own[i].Has("_Stencil"))
                own[i].SetFloat("_Stencil", data._Stencil);
            if (own[i].Has("_StencilCompare"))
                own[i].SetFloat("_StencilCompare", data._StencilCompare);
            own[i].SetPass("SHADOWCASTER", data.SHADOWCASTER);
        }
    }

    /// <summary>
    /// Plain white counts as no texture, or it would cover the real one of the next material.
    /// </summary>
    static Texture Carried(Material material) => material.GetTexture("_BaseMap") is { } texture && texture != Texture2D.White ? texture : null;

    void ShowLod(int level)
    {
        // With two lists, level 3 becomes index 1, so the last list is shown instead of nothing. A
        // negative level matches no list and hides them all.
        int shown = Math.Min(level, _LodList.Count - 1);
        for (int i = 0; i < _LodList.Count; i++)
            foreach (var render in _LodList[i])
                if (render != null)
                    render.Enabled = i == shown;
    }

    /// <summary>Takes in a renderer that appeared while the model was in use.</summary>
    public void UpdateLodRender(Renderer render)
    {
        // Before Init there is nothing to update, as Init will find the renderer itself.
        if (render == null || !_isInit)
            return;
        foreach (var group in _LodList)
            group.RemoveAll(static r => r == null);
        Sort(render);
        _allRenders = [.. SceneObject.GetAllInChildren<Renderer>(true)];
    }

    /// <summary>
    /// The first set under a key wins; a later one is ignored.
    /// </summary>
    public void AddValue(string key, Material[] mats)
    {
        _matDic ??= [];
        if (!_matDic.ContainsKey(key))
            _matDic.Add(key, mats);
    }

    public void RemoveValue(string key) => _matDic?.Remove(key);

    public void UpdateKey(string oldKey, string newKey)
    {
        if (oldKey == newKey || _matDic == null)
            return;
        // Moves the sets of all qualities when a renderer is renamed, "Hat_2" to "Cap_2" for
        // example. AddValue doesn't overwrite, so a set already under the new key stays.
        foreach (var quality in Enum.GetValues<PrefabQuality>())
            if (_matDic.TryGetValue(Key(oldKey, quality), out var set))
            {
                _matDic.Remove(Key(oldKey, quality));
                AddValue(Key(newKey, quality), set);
            }
    }

    /// <summary>
    /// "Hat" in Middle gives "Hat_2". Invariant, because the minus sign of None could differ
    /// between cultures.
    /// </summary>
    static string Key(string name, PrefabQuality quality) => string.Create(CultureInfo.InvariantCulture, $"{name}_{(int)quality}");

    /// <summary>
    /// Writes into the target materials themselves and returns the same array. They are paired by
    /// index up to the shorter length, and a pair with a null is left out.
    /// </summary>
    public Material[] CopyMaterials(Material[] sourceMats, Material[] targetMats)
    {
        for (int i = 0; i < Math.Min(sourceMats.Length, targetMats.Length); i++)
        {
            var (from, to) = (sourceMats[i], targetMats[i]);
            if (from == null || to == null)
                continue;
            if (to.Has("_BaseMap") && Carried(from) is { } texture)
                to.SetTexture("_BaseMap", texture);
            if (from.Has("_BumpMap") && to.Has("_BumpMap"))
                to.SetTexture("_BumpMap", from.GetTexture("_BumpMap"));
            foreach (string state in new[] { "_Stencil", "_StencilCompare" })
                if (from.Has(state) && to.Has(state))
                    to.SetFloat(state, from.GetFloat(state));
            // Only switches the pass off: a target that has it off keeps it so, even if the source
            // has it on.
            if (!from.IsPassOn("SHADOWCASTER"))
                to.SetPass("SHADOWCASTER", false);
        }
        return targetMats;
    }

    void OnDestroy()
    {
        renderMatDataList.Clear();
        _matDic = null;
    }
}
