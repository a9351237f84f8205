/*
 * Keeps one looping animation on an avatar in step with the first entry of its record. IsRefresh
 * compares that entry with _assetId, StartPlayAnim loads the skill group, and Play starts the
 * timeline, writes the record through StartData and subscribes to the graph. Completion starts the
 * same asset again, and replacement or Stop forgets it. A derived class works on another part of
 * the record by overriding IsEmpty, Lists, StartData and StopData.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>An expression that an avatar keeps until it has another one.</summary>
public class CPersistentAnim(string uid) : CAbsRoomAnim(uid)
{
    /// <summary>What was heard once already.</summary>
    protected readonly List<string> _cacheAssetList = [];
    /// <summary>
    /// What plays or is being loaded, null or empty for nothing. A load that ends late compares
    /// itself with this to see whether it is still wanted.
    /// </summary>
    protected string _assetId;

    int _index;
    string lastAssetId;
    FurnitureConf lastFurnitureConf;

    protected CM_AvatarSkillPlayController Player => _avatarAnim?.Anim;

    public virtual bool IsEmpty() => _avatarData?.Info?.PersistentAnimation is not { Count: > 0 };

    /// <summary>Whether the record names it.</summary>
    protected virtual bool Lists(string assetId) => _avatarData.Info?.PersistentAnimation?.ContainsKey(assetId) == true;
    public virtual bool IsAnimLoadCComplete() => TruAnimGraph != null;

    public override bool IsRefresh()
    {
        string first = _avatarData?.GetFirstEmoteByParam();
        // With nothing in the record, a refresh is due only while something is still set here, so
        // that it can be ended.
        if (string.IsNullOrEmpty(first))
            return !string.IsNullOrEmpty(_assetId);
        // The config is kept between calls and looked up again only when the first entry changes.
        if (first != lastAssetId)
        {
            // The empty string stands in for null, which a dictionary doesn't take as a key.
            _syncAssetList.Remove(lastAssetId ?? "");
            (lastAssetId, lastFurnitureConf) = (first, RoomNewDataUtil.GetConf(first));
        }
        // Fireworks are things of their own.
        return lastFurnitureConf != null && lastFurnitureConf.furnitureType != nameof(FURNITURETYPE.fireworks) && first != _assetId;
    }

    public virtual void StartPlayAnim(string assetId, int index)
    {
        if (string.IsNullOrEmpty(assetId) || Player is not { } player)
            return;
        if (!string.IsNullOrEmpty(_assetId) && _assetId != assetId)
            player.RemoveSkillGraphGroup(_assetId, false);
        (_assetId, _index) = (assetId, index);
        // Noted before the load: an asset that was listed and has left the record meanwhile isn't
        // played. One that wasn't listed yet may play, and StartData lists it then.
        bool isListed = Lists(assetId);
        player.AddSkillGroup(assetId, model =>
        {
            // It may have been given up meanwhile.
            if (model == null || _assetId != assetId || isListed && !Lists(assetId))
                return;
            if (_avatarData.IsPoke)
                // Afterwards.
                (TruAnimGraph, _assetId) = (null, "");
            else
                Play(model, assetId, index);
        });
    }

    void Play(SkinDressPartModel model, string assetId, int index)
    {
        RoomUtil.SetFurnitureToRoot(model.Transform, SpaceId);
        var conf = RoomAnimHelper.GetAssetConf(assetId);
        TruAnimGraph = conf?.Graphs.FirstOrDefault() is { } first ? Player?.GetSkillGraph(first.GroupId) : null;
        if (TruAnimGraph is not { } graph)
        {
            YLog.Error("CPersistentAnim.StartPlayAnim  Error  TruAnimGraph is null");
            return;
        }
        StartData(assetId, index);
        _avatarAnim.Play(RoomAnimHelper.GetNodeIdByIndex(conf, graph.GroupId, index), -1);
        // The player is muted as a whole, so only an asset still due to be heard is opened.
        if (_syncAssetList.ContainsKey(assetId))
            _avatarAnim.SetMute(assetId, false);
        // Play runs again after each completion; without taking the handlers off first, they would
        // pile up.
        graph.OnCompleted -= OnAnimCompleted;
        graph.OnCompleted += OnAnimCompleted;
        graph.OnReplace -= OnGraphReplaced;
        graph.OnReplace += OnGraphReplaced;
        Messenger.Broadcast(MsgType.AnimInteractSucceed);
    }

    /// <summary>It goes on, silently.</summary>
    public virtual void OnAnimCompleted(SkillGraph graph)
    {
        // Remove is true only the first time, so the asset is muted and cached once, and later
        // rounds just start again.
        if (_assetId != null && _syncAssetList.Remove(_assetId))
        {
            _avatarAnim.SetMute(_assetId, true);
            _cacheAssetList.Add(_assetId);
        }
        // If the asset was cleared meanwhile, StartPlayAnim returns at once and nothing begins
        // again.
        StartPlayAnim(_assetId, _index);
    }

    public virtual void OnGraphReplaced(SkillGraph graph)
    {
        Player?.RemoveGraph(graph, abortSkill: false);
        // Only the current graph clears _assetId. The record keeps its entry, so IsRefresh can ask
        // for the asset again.
        if (graph == TruAnimGraph)
            (TruAnimGraph, _assetId) = (null, "");
    }

    /// <summary>
    /// Ends the playing only. The entry in the record stays until StopData removes it.
    /// </summary>
    public virtual void Stop()
    {
        TruAnimGraph?.Stop(true);
        if (!string.IsNullOrEmpty(_assetId))
            Player?.RemoveSkillGraphGroup(_assetId);
        (TruAnimGraph, _assetId, _index) = (null, null, 0);
    }

    public virtual void StartData(string assetId, int index) => _avatarData.StartPersistentAnim(assetId, 0);
    public virtual void StopData(string assetId) => _avatarData.StopPersistentAnim(assetId);
}
