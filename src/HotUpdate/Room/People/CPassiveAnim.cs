/*
 * Plays an animation on an avatar for a given number of loops and announces its end. StartPlayAnim
 * asks the avatar's player for the skill group; once that is loaded, the callback sets
 * TruAnimGraph, calls OnBegin, starts the node and subscribes to the graph. OnAnimCompleted then
 * removes the graph and broadcasts AvatarAnimEnd, while Stop removes the whole group. A start is
 * ignored while another is loading.
 */
using System.Linq;

/// <summary>Something that is done to an avatar, once.</summary>
public abstract class CPassiveAnim(string uid) : CAbsRoomAnim(uid)
{
    string _assetId;
    int _index;

    public string AssetId => _assetId;
    /// <summary>
    /// True from the request on, before anything is seen; isLoading covers only the wait for the
    /// group.
    /// </summary>
    protected bool isPlaying { get; private set; }
    protected bool isLoading { get; private set; }

    public override bool IsRefresh() => false;

    public override void Destroy() { }

    public void StartPlayAnim(string assetId, int index, bool isDefault, int loopCount)
    {
        if (isLoading || _avatarAnim?.Anim is not { } player)
            return;
        if (!string.IsNullOrEmpty(_assetId) && _assetId != assetId)
            Stop();
        isPlaying = isLoading = true;
        (_assetId, _index) = (assetId, index);
        player.AddSkillGroup(assetId, _ =>
        {
            isLoading = false;
            var conf = RoomAnimHelper.GetAssetConf(assetId);
            TruAnimGraph = conf?.Graphs.FirstOrDefault() is { } first ? player.GetSkillGraph(first.GroupId) : null;
            if (TruAnimGraph is not { } graph)
            {
                YLog.Error("no animation graph of " + assetId);
                // A missing graph still counts as an end, so that isPlaying is cleared and
                // listeners get their message. Null skips the removal.
                OnAnimCompleted(null);
                return;
            }
            OnBegin();
            _avatarAnim.Play(RoomAnimHelper.GetNodeIdByIndex(conf, graph.GroupId, _index), loopCount);
            // Taken off first, so a graph that is played again has one handler, not two.
            graph.OnCompleted -= OnAnimCompleted;
            graph.OnCompleted += OnAnimCompleted;
            graph.OnReplace -= OnGraphReplaced;
            graph.OnReplace += OnGraphReplaced;
        });
    }

    public void Stop()
    {
        if (!string.IsNullOrEmpty(_assetId))
            _avatarAnim?.Anim?.RemoveSkillGraphGroup(_assetId);
        (TruAnimGraph, isLoading, _assetId, _index) = (null, false, null, 0);
    }

    /// <summary>Its animation has come.</summary>
    protected virtual void OnBegin() { }

    public virtual void OnAnimCompleted(SkillGraph graph)
    {
        if (graph != null)
            _avatarAnim?.Anim?.RemoveGraph(graph);
        isPlaying = false;
        Messenger.Broadcast(MsgType.AvatarAnimEnd, BussinessId);
    }

    public virtual void OnGraphReplaced(SkillGraph graph)
    {
        // The replacement of any other graph leaves the current one alone.
        if (graph == TruAnimGraph)
            (TruAnimGraph, _assetId) = (null, "");
    }
}
