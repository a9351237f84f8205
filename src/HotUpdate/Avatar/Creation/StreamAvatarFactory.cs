/*
 * Queues requests for avatars and turns them into living ones at a fixed pace. A request gets a
 * token and waits until DoUpdate, once Start has been called, picks the oldest unloaded one and
 * creates its avatar. The avatar then dresses by itself; when it is done, the creator's callback
 * runs and, if the request has a show-off sequence, this is loaded and played. The load type
 * carries a request through these stages, and finished requests leave the queue while their
 * avatars stay registered for removal by token.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

public enum StreamAvatarLoadType { UnLoaded, Loading, Loaded, Destroyed }

/// <summary>One avatar that somebody waits for.</summary>
public class StreamAvatarData
{
    public int tokenId;
    public DT_DressUp dressUp;

    /// <summary>What it acts once it is dressed, if anything.</summary>
    public ShowOffSequence showOffSequence;
    public string audioUrl;
    public AudioSession session;
    public StreamAvatarLoadType loadType;
    public Vector3 bornPos;

    public Action<ET_Avatar> createCallback { get; set; }
    public Action<DressupErrorData> dressupErrorCallback { get; set; }
    public Action preloadErrorCallback { get; set; }
}

/// <summary>Makes many avatars one after the other, so that no frame carries them all. Its owner updates it.</summary>
public class StreamAvatarFactory(LogicWorld world)
{
    const float AudioWait = 6;

    /// <summary>
    /// Keeps the order of the requests, so the oldest waiting one is made first, and gives the
    /// access by index that the clean-up in DoUpdate needs.
    /// </summary>
    readonly System.Collections.Generic.OrderedDictionary<int, StreamAvatarData> allLoadingAvatars = [];
    /// <summary>
    /// Holds an avatar from its creation until RemoveAvatar or Release, also after its request has
    /// left the queue.
    /// </summary>
    readonly Dictionary<int, ET_Avatar> allAvatars = [];
    int curFrame, tokenID;

    public bool IsStart { get; private set; }

    /// <summary>Frames from one avatar to the next.</summary>
    public int intervalFrame { get; set; } = 2;

    public void Preload()
    {
        AssetConfig<AssetConfArtItem>.Preload();
        AssetConfig<AssetItem>.Preload();
        AssetConfig<ClothArtItem>.Preload();
    }

    public StreamAvatarData AddSteamAvatarData(DT_DressUp dressUp, ShowOffSequence showOffSequence, string audioUrl, AudioSession session, Vector3 bornPos)
    {
        var request = new StreamAvatarData { tokenId = ++tokenID, dressUp = dressUp, showOffSequence = showOffSequence, audioUrl = audioUrl, session = session, bornPos = bornPos };
        allLoadingAvatars.TryAdd(request.tokenId, request);
        // Set dressupErrorCallback on the returned request before DoUpdate makes the avatar, since
        // Create copies it; the other two callbacks are read only once the avatar is dressed.
        return request;
    }

    public void RemoveAvatar(int tokenId)
    {
        // Works at each stage: a request still waiting is only dropped from the queue, while an
        // avatar already made is destroyed as well.
        if (allAvatars.Remove(tokenId, out var avatar))
            avatar.SetDestroy(true);
        allLoadingAvatars.Remove(tokenId);
    }

    public void Start() => IsStart = true;

    public void DoUpdate(float deltaTime)
    {
        if (!IsStart || allLoadingAvatars.Count == 0)
            return;
        // With intervalFrame 2 the first call raises the count to 1 and makes nothing; the second
        // reaches 2, resets it and makes one avatar.
        if (++curFrame >= intervalFrame)
        {
            curFrame = 0;
            if (allLoadingAvatars.Values.FirstOrDefault(r => r.loadType == StreamAvatarLoadType.UnLoaded) is not { } next)
                return;
            Create(next);
        }
        for (int i = allLoadingAvatars.Count - 1; i >= 0; i--)
            if (allLoadingAvatars.GetAt(i).Value.loadType is StreamAvatarLoadType.Loaded or StreamAvatarLoadType.Destroyed)
                allLoadingAvatars.RemoveAt(i);
    }

    void Create(StreamAvatarData request)
    {
        // Set first, so that the next search for an UnLoaded request passes this one over.
        request.loadType = StreamAvatarLoadType.Loading;
        var avatar = world.CreateAvatar<ET_Avatar>(request.dressUp, request.bornPos);
        if (avatar == null)
        {
            // An outfit without a body: nobody will ever come.
            request.loadType = StreamAvatarLoadType.Destroyed;
            return;
        }
        // Registered before it is dressed, so that RemoveAvatar and Release reach it half-finished
        // too.
        allAvatars[request.tokenId] = avatar;
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        (player.isUseGraphConflict, player.isForceLayer) = (false, true);
        avatar.RequireCom<CM_MouthVoice>();
        var outfit = avatar.GetCom<CM_DressUp>();
        outfit.onDressUpError = request.dressupErrorCallback;
        outfit.onDressUpComplete = () => Dressed(request, avatar);
    }

    static void Dressed(StreamAvatarData request, ET_Avatar avatar)
    {
        // Dressing spans several frames, in which the avatar may have been destroyed.
        if (avatar.data.isDestroy)
        {
            request.loadType = StreamAvatarLoadType.Destroyed;
            return;
        }
        request.createCallback?.Invoke(avatar);
        if (request.showOffSequence == null)
        {
            request.loadType = StreamAvatarLoadType.Loaded;
            return;
        }
        var sequences = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
        sequences.PreLoad(request.showOffSequence, request.audioUrl, _ =>
        {
            // Asked again, because the avatar may have gone while the sequence was loading.
            if (!avatar.data.isDestroy)
                sequences.Play(request.showOffSequence, request.audioUrl, request.session, true, true, true, ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, true);
            request.loadType = avatar.data.isDestroy ? StreamAvatarLoadType.Destroyed : StreamAvatarLoadType.Loaded;
        }, request.preloadErrorCallback, AudioWait);
    }

    public void Release()
    {
        foreach (var avatar in allAvatars.Values)
            avatar.SetDestroy(true);
        allAvatars.Clear();
        allLoadingAvatars.Clear();
    }
}
