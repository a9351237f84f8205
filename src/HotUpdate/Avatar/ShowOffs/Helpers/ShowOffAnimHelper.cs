/*
 * Builds the sequences of voice, preceding, resident and prop entries that an avatar's sequence
 * player runs, and passes calls on to that player. The builders fill a ShowOffSequence; the play,
 * preload and edit methods fetch the player component from the avatar and give it the sequence or
 * the change. No state is kept here: what is playing lives in the player. Photo props get their
 * own entry in a sequence, while other props overwrite the resident's ids, so a resident has to be
 * added before its prop.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>Makes show-offs out of posts and hands them to avatars.</summary>
public static class ShowOffAnimHelper
{
    const string Default = "Default", UnknownStatus = "240423033735100100012810";
    const float VoiceWait = 6;

    static CM_AvatarSequenceSkillPlayController Player(ET_Avatar avatar) => avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    public static ShowOffSequence GetPlayShowOffSequence(
        List<int> recordingIndex, AnimIdsInfo preAnimIdsInfo, List<AnimIdsInfo> resAnimIdsInfos, ShowOffAudioPlayParam audioPlayParam)
    {
        // One voice entry, at most one preceding and any number of residents are added in this
        // order. The voice entry is there even for a silent post; enablePlay alone says whether it
        // sounds, which needs both the flag and a URL.
        var sequence = new ShowOffSequence { isUseNewVoiceData = true };
        var voice = ShowOffHelper.GetRecordingAnimSkillData(recordingIndex, audioPlayParam.minDb, audioPlayParam.maxDb, Default);
        voice.enablePlay = audioPlayParam.isPlayAudio && !string.IsNullOrEmpty(audioPlayParam.audioUrl);
        sequence.AddSkillData(voice);
        if (!string.IsNullOrEmpty(preAnimIdsInfo?.AssetId))
            sequence.AddSkillData(new(preAnimIdsInfo.AssetId, preAnimIdsInfo.NodeId, SequenceSkillType.Preceding));
        // A null list counts as empty. Param travels along only for photo props, which need it as
        // their photo data; other residents get null.
        foreach (var info in resAnimIdsInfos ?? [])
            sequence.AddSkillData(new(info.AssetId, info.NodeId, SequenceSkillType.Resident, data: IsPhotoProp(info.AssetId) ? info.Param : null));
        return sequence;
    }

    public static bool IsPhotoProp(string assetId) => ShowOffUtility.KindOf(assetId) != ShowOffUtility.PhotoKind.None;

    public static string GetDefaultNodeId(string assetId)
    {
        // Graphs without nodes are passed over, so the answer is the first node of the first graph
        // that has one. A missing asset or one without nodes logs an error and gives an empty id.
        if (AssetConfig<AssetConfArtItem>.Get(assetId)?.Graphs?.Find(g => g.Nodes.Count > 0) is { } graph)
            return graph.Nodes[0].NodeId;
        YLog.Error("the first node id is null ::GetFirstNode");
        return "";
    }

    /// <summary>A photo stands beside the avatar; any other prop is an animation in place of its pose.</summary>
    public static void AddPropSkillData(ShowOffSequence sequence, PhotoParams propPhotoParams, string layer)
    {
        if (string.IsNullOrEmpty(propPhotoParams?.AssetId))
            return;
        string asset = propPhotoParams.AssetId;
        // The kind of asset decides. A photo prop becomes an entry of its own with loop count -1.
        // Another asset replaces the ids of the resident already in the sequence, and when there
        // is no resident nothing changes.
        if (IsPhotoProp(asset))
            sequence.AddSkillData(new(asset, GetDefaultNodeId(asset), SequenceSkillType.Prop, -1, layer, propPhotoParams));
        else if (sequence.GetSequenceSkillData(SequenceSkillType.Resident) is { } resident)
            (resident.assetId, resident.nodeId) = (asset, GetDefaultNodeId(asset));
    }

    public static void AddResidentSkillData(
        ShowOffSequence sequence, string residentId, string residentNodeId, float switchTime, int loopCount, PhotoParams propPhotoParams, string layer)
    {
        // residentId only chooses the branch here. For a photo prop the entry is built from
        // propPhotoParams, so its own AssetId is what gets added, and null params add nothing.
        if (IsPhotoProp(residentId))
            AddPropSkillData(sequence, propPhotoParams, layer);
        else
            sequence.AddSkillData(new(residentId, residentNodeId, SequenceSkillType.Resident, loopCount, switchTime: switchTime));
    }

    public static ET_Entity PlayShowOffHelper(
        ET_Avatar avatar, string precedingId, string precedingNodeId, string residentId, string residentNodeId, int nCycles, string audioUrl, bool isPlayAudio,
        AudioSession audioSession, string propAssetId, PhotoParams propPhotoParams, bool clear)
    {
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new(precedingId, precedingNodeId, SequenceSkillType.Preceding, 0));
        sequence.AddSkillData(new(residentId, residentNodeId, SequenceSkillType.Resident, nCycles));
        // Has to follow the resident, since a prop that is no photo is written over that entry.
        // propAssetId only switches this step on; the asset itself comes from propPhotoParams.
        if (!string.IsNullOrEmpty(propAssetId))
            AddPropSkillData(sequence, propPhotoParams, Default);
        Player(avatar).PlayWithUrl(sequence, audioUrl, isPlayAudio, audioSession, clear);
        return null;
    }

    public static void PreloadShowOffRes(
        ET_Avatar avatar, List<int> recordingIndex, string precedingId, string residentId, string audioUrl, Action<ShowOffHandle> callBack)
    {
        // Builds a sequence just for loading: full intensity range 0 to 1 and node "0", as only
        // the asset ids are given. callBack may be null and receives the handle from the player.
        var sequence = new ShowOffSequence { isUseNewVoiceData = true };
        sequence.AddSkillData(ShowOffHelper.GetRecordingAnimSkillData(recordingIndex, 0, 1, Default));
        sequence.AddSkillData(new(precedingId, "0", SequenceSkillType.Preceding, 0));
        sequence.AddSkillData(new(residentId, "0", SequenceSkillType.Resident, 2));
        Player(avatar).PreLoad(sequence, audioUrl, handle => callBack?.Invoke(handle), null, VoiceWait);
    }

    public static void PlayRandomUnknownStatusAnim(ET_Avatar avatar, Action complete)
    {
        // Gathers the node ids of all graphs of the asset; a missing asset or graph list gives an
        // empty array. In that case an error is logged and complete is not called.
        string[] nodes = [.. AssetConfig<AssetConfArtItem>.Get(UnknownStatus)?.Graphs?.SelectMany(g => g.Nodes).Select(n => n.NodeId) ?? []];
        if (nodes.Length == 0)
        {
            YLog.Error("cUnknownStatusAssetIdHomePage nodeIds.Count==0");
            return;
        }
        string node = nodes[Random.Shared.Next(nodes.Length)];
        // The timeline starts in the callback, once the skill group has been added for the avatar.
        // complete runs right after that start and does not wait for the animation's end.
        avatar.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(UnknownStatus, _ =>
        {
            avatar.PlaySkillTimeline(node, false, true, -1, 0, -1, 1, false);
            complete?.Invoke();
        });
    }

    public static void AddNewSkillAnim(
        ET_Avatar avatar, SequenceSkillType skillType, AnimIdsInfo animIdsInfo, Action<List<ShowOffSkillData>> curPlaySkillDatasCallBack)
    {
        // A resident is added beside those already there, with Param as its data, while a
        // preceding replaces the current one. Other types are only logged, and the callback is not
        // called for them.
        switch (skillType)
        {
            case SequenceSkillType.Resident:
                Player(avatar).AddAndPlayNewResident(animIdsInfo.AssetId, animIdsInfo.NodeId, curPlaySkillDatasCallBack, animIdsInfo.Param);
                break;
            case SequenceSkillType.Preceding:
                Player(avatar).ReplaceAndPlayPreceding(animIdsInfo.AssetId, animIdsInfo.NodeId, curPlaySkillDatasCallBack);
                break;
            default:
                YLog.Error("AddNewSkillAnim | skillType is invalid, skillType:" + skillType);
                break;
        }
    }

    public static void RemoveSkillAnim(
        ET_Avatar avatar, SequenceSkillType skillType, AnimIdsInfo animIdsInfo, Action<List<ShowOffSkillData>> curPlaySkillDatasCallBack) =>
        Player(avatar).RemoveSkillReplay(animIdsInfo.AssetId, animIdsInfo.NodeId, skillType, curPlaySkillDatasCallBack);

    public static void AddPhotoProp(ET_Avatar avatar, PhotoParams photoParams, Action complete)
    {
        // Set before AddProp, because AddProp starts playing within the same call. It replaces a
        // callback that an earlier prop left here.
        Player(avatar).OnPropCreateCallback = complete;
        Player(avatar).AddProp(photoParams.AssetId, photoParams.NodeId, complete, photoParams);
    }

    public static void RemoveProp(ET_Avatar avatar, string assetId)
    {
        if (IsPhotoProp(assetId))
            Player(avatar).RemoveProp(assetId);
    }

    public static void ClearSequenceSkill(ET_Avatar avatar) => Player(avatar).Clear(true, true, true, false);
    public static ET_Entity GetPropEntity(ET_Avatar avatar, string assetId) => Player(avatar).GetPropEntity(assetId);

    /// <summary>Puts the post's picture on the board or frame that the avatar shows it with.</summary>
    public static void SetPhotoPropTexture(ET_Avatar avatar, PhotoParams photoParams)
    {
        // The pattern also fails on null params, so a missing post, asset id or picture ends here
        // quietly.
        if (photoParams is not { AssetId: not null, UserContentImage: not null })
            return;
        // GetPropEntity answers only for the prop the player holds at the moment. Another asset
        // id, or an entity without photo data, leaves the picture unset.
        if (GetPropEntity(avatar, photoParams.AssetId) is ET_AnimatedThing { AnimatedData: DT_PhotoProp photo })
            photo.SetTexture(photoParams.UserContentImage);
    }

    /// <summary>A photo board that the avatar takes up as soon as it is there. It is answered at once.</summary>
    public static ET_PhotoBoard PlayPhotoBoardAnim(ET_Avatar avatar, PhotoParams photoParams, LogicWorld logicWorld, Action complete)
    {
        var board = logicWorld.CreatePhotoBoard(photoParams);
        // The board is returned before its skin is ready; PlayAni waits for onSkinComplete. When
        // no board or component was made, nothing is subscribed and complete is not called.
        if (board?.GetCom<CM_PhotoBoard>() is { } component)
            component.onSkinComplete += () => component.PlayAni(avatar, board, complete);
        return board;
    }

    public static ET_PhotoFrame PlayPhotoFrameAnim(ET_Avatar avatar, PhotoParams photoParams, LogicWorld logicWorld, Action complete)
    {
        var frame = logicWorld.CreatePhotoFrame(photoParams);
        // Works like the photo board: the frame is returned at once and its animation starts when
        // the skin is complete.
        if (frame?.GetCom<CM_PhotoFrame>() is { } component)
            component.onSkinComplete += () => component.PlayAni(avatar, frame, complete);
        return frame;
    }

    public static System.Numerics.Vector3 GetPokeRotation(string assetId, string nodeId, System.Numerics.Vector3 currentDirection) =>
        ShowOffPlayHelper.GetPokeAnimDefaultDirection(assetId, nodeId, currentDirection);

    public static void SkipVoiceSequence(ET_Avatar avatar) => Player(avatar).SkipVoiceSequence();
    public static bool PokeEnable(ET_Avatar avatar) => Player(avatar).PlayPokeEnable();

    /// <summary>What the avatar answers with; nothing when it can't now.</summary>
    public static (string assetId, string nodeId) Poke(ET_Avatar avatar, Action onCompleted)
    {
        var player = Player(avatar);
        void End()
        {
            // Clears the callback only if it is still this poke's own. When a later poke has put
            // its End there, that one stays and gets its answer. The comparison works because
            // delegates with the same method and target are equal.
            if (player.OnPokeFinishCallback == (Action)End)
                player.OnPokeFinishCallback = null;
            onCompleted?.Invoke();
        }
        // Registered before PlayHandShake, so that a poke which ends at once still reports.
        player.OnPokeFinishCallback = End;
        return player.PlayHandShake();
    }

    /// <summary>The animation that decides where the avatar faces.</summary>
    public static AnimIdsInfo GetShowOffAvatarRotationIdInfo(ET_Avatar avatar)
    {
        var playing = avatar.GetCom<CM_AvatarSequenceSkillPlayController>()?.GetSkillDataList();
        // The first resident decides, and without one the last preceding. With preceding A and
        // residents B and C, the answer is B. Without a player, or with neither type in its list,
        // the result has a null asset and node "0".
        var deciding = playing?.Find(s => s.type == SequenceSkillType.Resident) ?? playing?.FindLast(s => s.type == SequenceSkillType.Preceding);
        return deciding == null ? new(null, "0", SequenceSkillType.Resident) : new(deciding.assetId, deciding.nodeId, deciding.type);
    }
}
