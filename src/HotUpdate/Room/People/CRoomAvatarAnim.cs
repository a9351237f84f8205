/// <summary>The skill player of an avatar in a room. All that it does plays through it, silently unless somebody unmutes it.</summary>
public partial class CRoomAvatarAnim(string uid) : RoomBaseComponent(uid)
{
    CM_AvatarSkillPlayController _anim;
    ET_Avatar _avatar;
    /// <summary>
    /// The graph of the last seat that was bound, kept so that UnBindFurniture can remove it.
    /// </summary>
    SkillGraph _cacheSkillGraph;

    /// <summary>Null until there is a model.</summary>
    public CM_AvatarSkillPlayController Anim => _anim;

    public override bool IsComplete() => _avatar != null && _anim != null;

    public override void InitParam() => TrySetAvatar();

    /// <summary>
    /// The view component has to exist before this one is set up. Its avatar may still be null;
    /// then Anim stays null and the playing methods do nothing until SetAvatar brings a model.
    /// </summary>
    public void TrySetAvatar()
    {
        if (World.GetCRoomAvatarView(BussinessId, SpaceId) is { } view)
            SetAvatar(view.avatar);
        else
            YLog.Error("cRoomAvatarView is nil! UID = " + UID);
    }

    public void SetAvatar(ET_Avatar avatar)
    {
        _avatar = avatar;
        _anim = avatar?.RequireCom<CM_AvatarSkillPlayController>();
        // Repeated for each avatar that is set, since each brings a player of its own.
        _anim?.SetMuted(true);
    }

    public override void Destroy() => _anim?.DoRelease();

    public void Play(string nodeId, int loopCount) => _anim?.PlaySkillTimeline(nodeId, false, loopCount, 0, 0, false);
    public void PlayOrCreate(string assetId, string nodeId) => _anim?.PlaySkillTimeline(assetId, nodeId, false, -1, 0, -1, 1);
    public void Pause(string nodeId) => _anim?.PauseSkillTimeline(nodeId);
    public void StepUpdateAnim(string nodeId, float time) => _anim?.StepUpdateSkillTimeline(nodeId, time);
    public void Stop(string nodeId) => _anim?.StopSkillTimeline(nodeId);
    public void RemoveSkill(string assetId) => _anim?.RemoveSkillGraphGroup(assetId);
    public bool HasPlayingAnimGraph() => _anim?.HasSkillGraph() == true;

    /// <summary>
    /// An asset can have several graphs, and each is set. Ids that the player doesn't know are
    /// passed over, so this works only after the graphs were added.
    /// </summary>
    public void SetMute(string assetId, bool mute)
    {
        if (_anim == null)
            return;
        foreach (string id in GameUtility.GetGraphIds(assetId))
            _anim.GetSkillGraph(id)?.SetMuted(mute);
    }

    /// <summary>
    /// The answer comes through a callback. The timeline starts, and the graph is remembered, only
    /// once the seat is bound; a refusal leaves both as they were.
    /// </summary>
    public void BindFurniture(ET_Furniture furniture, string seatName, string nodeId) =>
        furniture?.BindAvatarToSeat(_avatar, seatName, nodeId, (isBound, graph) =>
    {
        if (!isBound)
            return;
        Play(nodeId, -1);
        _cacheSkillGraph = graph;
    });

    public void UnBindFurniture()
    {
        // Forgotten after removal, so a later call can't remove the graph of an earlier seat.
        _anim?.RemoveGraph(_cacheSkillGraph);
        _cacheSkillGraph = null;
    }
}
