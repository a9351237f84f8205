/*
 * Works out which suit effects the worn pieces give, and switches the tailing and footprint pieces
 * on and off. The suit's id is derived from the asset ids in _dressProperties at each call, and
 * its EffectList row supplies the spawn, idle and skill assets. Tailing and footprint pieces are
 * found by their exact slot string instead. Switch writes their state into the scene objects and
 * Read takes it back from there, so no field keeps it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Cfg;

// Special suits and their effects.
public partial class DT_DressUp
{
    const string TailingSlot = "00000000000000008000000000000000", FootprintSlot = "00000000000000004000000000000000";

    /// <summary>The suit that is worn whole.</summary>
    public bool TryGetEffectListId(out int id)
    {
        id = GameUtility.TryGetSkillEffectsFromToSuitByAssetIds(_dressProperties.ConvertAll(p => p.AssetId)).FirstOrDefault()?.Id ?? 0;
        return id > 0;
    }

    /// <summary>
    /// Looked up afresh on each access, so it follows a change of clothes; null when there is no
    /// suit or its id has no row.
    /// </summary>
    EffectList Suit => TryGetEffectListId(out int id) && Conf.Get<EffectListConf>().TryGetDataById(id, out var row) ? row : null;

    public bool TryGetSpawnEffectAssetId(out (string assetId, List<string> nodeIds) animation) => TryGetAnimation(Suit?.SpawnEffect, out animation);

    public bool TryGetIdleAnimAssetId(out (string assetId, List<string> nodeIds) animation) => TryGetAnimation(Suit?.IdleAnim, out animation);

    static bool TryGetAnimation(string assetId, out (string assetId, List<string> nodeIds) animation)
    {
        animation = (assetId, null);
        if (assetId == null)
            return false;
        // Takes the first graph that has nodes: of graphs with 0, 3 and 2 nodes, the second gives
        // three ids. Without one the result is still true and nodeIds stays null, so callers must
        // allow for that.
        if (AssetConfig<AssetConfArtItem>.Get(assetId)?.Graphs.Find(g => g.Nodes is { Count: > 0 }) is { } graph)
            animation.nodeIds = graph.Nodes.ConvertAll(n => n.NodeId);
        return true;
    }

    public bool TryGetSkillEffectAssetId(out string assetId)
    {
        assetId = Suit?.SkillEffect;
        return !string.IsNullOrEmpty(assetId);
    }

    public void SetIsShowTailingEffect(bool isShow, bool isPreview) => Switch(TailingSlot, isShow, isPreview, nameof(SetIsShowTailingEffect));

    public void SetIsShowFootprintsEffect(bool isShow, bool isPreview) => Switch(FootprintSlot, isShow, isPreview, nameof(SetIsShowFootprintsEffect));

    public bool TryGetIsShowTailingEffect(out (bool isShow, bool isPreview) state) => Read(TailingSlot, out state);

    public bool TryGetIsShowFootprintsEffect(out (bool isShow, bool isPreview) state) => Read(FootprintSlot, out state);

    /// <summary>
    /// Lazy, so Switch runs the lookup inside its try. OfType drops pieces whose Model is null or
    /// of another kind.
    /// </summary>
    IEnumerable<SkinDressPartModel> Effects(string slots) => _dressProperties
        .Where(p => (p.GetConf() as SlotsConfItem)?.Slots == slots).Select(p => p.Model).OfType<SkinDressPartModel>();

    void Switch(string slots, bool isShow, bool isPreview, string operation)
    {
        try
        {
            foreach (var model in Effects(slots))
                foreach (var node in (Transform[])[model.Transform, .. model.EffectMountList.Values])
                {
                    if (node == null)
                        continue;
                    // With isShow true and isPreview false the node and its "_normal" children go
                    // on and its "_preview" children off; children with other names are left
                    // alone.
                    node.SceneObject.SetActive(isShow);
                    for (int i = 0; i < node.ChildCount; i++)
                    {
                        var look = node.GetChild(i).SceneObject;
                        if (look.Name.EndsWith("_preview"))
                            look.SetActive(isShow && isPreview);
                        else if (look.Name.EndsWith("_normal"))
                            look.SetActive(isShow && !isPreview);
                    }
                }
        }
        catch (Exception e)
        {
            YLog.Error($"{operation} error:{e}");
        }
    }

    bool Read(string slots, out (bool isShow, bool isPreview) state)
    {
        state = default;
        foreach (var model in Effects(slots))
        {
            // With several matching pieces the last one decides isShow. Only the model's own
            // object and children are read, not its effect mounts.
            state.isShow = model.SceneObject.ActiveSelf;
            for (int i = 0; i < model.Transform.ChildCount; i++)
                if (model.Transform.GetChild(i) is var look && look.Name.EndsWith("_preview"))
                {
                    state.isPreview = look.SceneObject.ActiveSelf;
                    break;
                }
        }
        // False means either that no such piece is loaded or that it is switched off.
        return state.isShow || state.isPreview;
    }
}
