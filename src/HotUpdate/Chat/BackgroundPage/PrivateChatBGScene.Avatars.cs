/*
 * Loads the two avatars of the background scene and lets them act out the animation that belongs
 * to the chosen background. LoadIdle creates both and starts them idling; a side counts as ready
 * once its idle animation plays. Changes arrive through OnReceiveImBackgroundChangeWithAnim, wait
 * in a queue until both sides are ready and then go to ChangeAnimForIMBackground. That loads both
 * sides in parallel and adjusts the pair when they are done. Waiting is done frame by frame, and
 * the token of the destroyed scene ends it.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using ImPreviewData = Cfg.ImPreviewData;

// Both avatars and what they act.
public partial class PrivateChatBGScene
{
    /// <summary>
    /// Keyed by GetIndex, as are the players and _isReady: 0 is left, 1 is right.
    /// </summary>
    readonly Dictionary<int, ET_Avatar> _avatars = [];
    readonly Dictionary<int, AvatarAnimPlayer> _avatarAnimPlayers = [];
    readonly Queue<ImPreviewData> ImBackgroundAnimQueue = [];
    readonly bool[] _isReady = new bool[2];
    LogicWorld _world;
    CancellationTokenSource _loadingBgAnimTokenSource;

    /// <summary>The background whose movements were asked for last.</summary>
    public string CurrentBgId { get; private set; } = "";

    public bool isAvatarReady => _isReady[0] && _isReady[1];

    static int GetIndex(bool isLeft) => isLeft ? 0 : 1;

    /// <summary>
    /// The data writes "0" for no node, while the player is given an empty string for that.
    /// </summary>
    public static string CheckNodeId(string nodeId) => nodeId == "0" ? "" : nodeId;

    /// <summary>
    /// The user stands on the right, the other on the left. Neither task is awaited; errors are
    /// logged inside.
    /// </summary>
    public void LoadIdle(string selfUid, string otherUid)
    {
        _ = LoadAvatarAndPlayAnim(selfUid, false, _destroyed.Token, Idle, "");
        _ = LoadAvatarAndPlayAnim(otherUid, true, _destroyed.Token, Idle, "");
    }

    public async Task LoadAvatarAndPlayAnim(string uid, bool isLeft, CancellationToken token, string animAssetId, string nodeId)
    {
        try
        {
            var avatar = await Create(uid, token);
            if (avatar == null)
                return;
            // Parent first, then the reset, so the avatar ends up at the origin of its side.
            avatar.SceneObject.Transform.SetParent(isLeft ? avatarParentLeft : avatarParentRight, false);
            avatar.SceneObject.Transform.LocalIdentity();
            var player = new AvatarAnimPlayer(avatar);
            _avatars.TryAdd(GetIndex(isLeft), avatar);
            _avatarAnimPlayers.TryAdd(GetIndex(isLeft), player);
            // Set after the idle animation has started, as queued changes wait for this flag and
            // need both avatar and player.
            if (await Play(avatar, player, isLeft, animAssetId, nodeId, token))
                _isReady[GetIndex(isLeft)] = true;
        }
        catch (Exception e)
        {
            YLog.Error($"[PrivateChatBGScene.LoadAvatarAndPlayAnim] e: {e}");
        }
    }

    async Task<ET_Avatar> Create(string uid, CancellationToken token)
    {
        bool isKnown = DataManager.TryGetAssetUserInfo(uid, out var info);
        // The callback sets info and isKnown together, and the loop below waits for that. If the
        // info found is null, an empty one takes its place and leads to the default outfit.
        if (!isKnown)
            RequestUsers.Fetch(this.Life, uid, found => (info, isKnown) = (found, true));
        while (!isKnown && !token.IsCancellationRequested)
            await Loop.NextFrame();
        if (token.IsCancellationRequested)
            return null;
        var worn = (info ?? new()).GetEquipments();
        var outfit = worn?.dress is { Count: > 0 } ? GameUtility.CreateDressUp(GameUtility.Normal, worn, false) : null;
        var avatar = _world.CreateAvatar<ET_Avatar>(outfit ?? GameUtility.CreateDefaultDressUp(GameUtility.Normal));
        bool isDressed = false;
        avatar.GetCom<CM_DressUp>().onDressUpComplete += () => isDressed = true;
        // The avatar isn't handed out before its clothes are on.
        while (!isDressed && !token.IsCancellationRequested)
            await Loop.NextFrame();
        if (!token.IsCancellationRequested)
            return avatar;
        // Cancelled while dressing: the avatar isn't in _avatars yet, so TryRelease wouldn't find
        // it and it has to be destroyed here.
        avatar.SetDestroy(true);
        return null;
    }

    static async Task<bool> Play(ET_Avatar avatar, AvatarAnimPlayer player, bool isLeft, string asset, string node, CancellationToken token)
    {
        var loader = new AvatarAnimLoader(player, avatar, asset);
        while (!loader.IsDone && !token.IsCancellationRequested)
            await Loop.NextFrame();
        bool isThere = !token.IsCancellationRequested && loader.IsValid;
        // The rotation comes from the loader, so it has to be applied before the loader is
        // destroyed. Destroying it happens on success, failure and cancellation alike.
        if (isThere)
            loader.ApplyImRotate(isLeft);
        loader.Destroy();
        if (!isThere)
            return false;
        avatar.SceneObject.SetActive(true);
        player.ChangeAnim(AvatarAnimPlayer.AnimData.Endless(asset, node), null, true);
        return true;
    }

    /// <summary>Of what was chosen before both are there, only the last counts.</summary>
    public async void OnReceiveImBackgroundChangeWithAnim(ImPreviewData item)
    {
        // CurrentBgId starts empty, so choosing the usual room first changes nothing; LoadIdle
        // already covers it.
        if (item.AssetID == CurrentBgId)
            return;
        CurrentBgId = item.AssetID;
        ImBackgroundAnimQueue.Enqueue(item);
        while (!isAvatarReady && !_destroyed.IsCancellationRequested)
            await Loop.NextFrame();
        ImPreviewData newest = null;
        // If A, B and C are chosen during loading, three calls wait here. The first to wake
        // empties the queue and plays C; the other two find nothing and end.
        while (ImBackgroundAnimQueue.TryDequeue(out var next))
            newest = next;
        if (newest != null && !_destroyed.IsCancellationRequested)
            ChangeAnimForIMBackground(newest);
    }

    public void ChangeAnimForIMBackground(ImPreviewData data)
    {
        // Stops the loads of the previous background, so that they can't start their animation
        // after the new one. The linked token also ends with the scene.
        _loadingBgAnimTokenSource?.Cancel();
        _loadingBgAnimTokenSource = CancellationTokenSource.CreateLinkedTokenSource(_destroyed.Token);
        var token = _loadingBgAnimTokenSource.Token;
        _ = BoundInCenter(LoadAvatarAndPlayAnimForIMBackground(data, false, token), LoadAvatarAndPlayAnimForIMBackground(data, true, token));
    }

    public async Task LoadAvatarAndPlayAnimForIMBackground(ImPreviewData data, bool isLeft, CancellationToken token)
    {
        int side = GetIndex(isLeft);
        // Both avatars have to be there, even though one side is played per call.
        if (token.IsCancellationRequested || _avatars.Count < 2 || !_avatarAnimPlayers.TryGetValue(side, out var player))
            return;
        try
        {
            await Play(_avatars[side], player, isLeft, isLeft ? data.AssetlDLeft : data.AssetlDRight, CheckNodeId(isLeft ? data.NodeIdLeft : data.NodeIdRight), token);
        }
        catch (Exception e)
        {
            YLog.Error($"[PrivateChatBGScene.LoadAvatarAndPlayAnimForIMBackground] e: {e}");
        }
    }

    async Task BoundInCenter(Task one, Task other)
    {
        // Both loads catch their own exceptions, so a failure on one side doesn't keep the pair
        // from being adjusted.
        await one;
        await other;
        if (_avatars.Count == 2 && _avatarAnimPlayers.Count == 2)
            ChatAutoAdjust.AutoSetForCommon(_avatars[0], _avatarAnimPlayers[0], _avatars[1], _avatarAnimPlayers[1]);
    }

    public void TryRelease()
    {
        // Players go before the avatars they were built on.
        foreach (var player in _avatarAnimPlayers.Values)
            player.Destroy();
        _avatarAnimPlayers.Clear();
        foreach (var avatar in _avatars.Values)
            avatar.SetDestroy(true);
        _avatars.Clear();
    }
}
