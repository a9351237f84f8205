/*
 * Makes the avatar of a seat move: idles, suit animations, and props with or without a picture.
 * All of it ends in PlaySuit or PlayProp, which load first and play in a callback. Both raise the
 * shared counter wishes and compare it when the load is done, so only the latest request plays.
 * New ways of acting should go through these two, or they may be overrun by an older load.
 */
using System;
using System.Linq;
using AssetCfg;
using Framework;

namespace VoiceRooms;

// Idling, gestures and what is held up.
public partial class GeneralRoomAvatarCtrl
{
    /// <summary>Counts what they were asked to do: what loads for an earlier wish comes too late.</summary>
    int wishes;

    CM_AvatarSequenceSkillPlayController Player => m_avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    public void PlayIdle(bool clear)
    {
        var model = GeneralRoomMdu.Model;
        // The index lies in the room's model, so all seats advance the same one, and it moves on
        // even if nobody is here. With three keys, 2 is followed by 0.
        model.randomIdleIndex = (model.randomIdleIndex + 1) % aryAnimIdleKey.Length;
        if (!IsThere)
            return;
        // A suit brings its own idle; the common ones are only for those without.
        if (m_avatar.GetIsWearT0Suit())
            PlayT0SuitIdle();
        else if (model.GetAssetIdByKey(aryAnimIdleKey[model.randomIdleIndex]) is { Length: > 0 } asset)
            PlayProp(asset, "0", null, clear, false, true);
    }

    public void PlayT0SuitIdle()
    {
        if (m_avatar.GetIsWearT0Suit() && m_avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var idle))
            PlaySuit(idle.assetId, idle.nodeIds.FirstOrDefault(), -1, null);
    }

    public void PlayT0SuitAppear()
    {
        // Place leaves the figure at scale zero, so somebody has to make it visible. Here that
        // waits until the suit's entrance has loaded, or happens at once if it has none.
        if (!IsThere || !m_avatar.GetIsWearT0Suit())
            return;
        if (m_avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var spawn))
            PlaySuit(spawn.assetId, spawn.nodeIds.FirstOrDefault(), 1, Show);
        else
            Show();

        void Show() => m_avatar.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// The node may be null if the suit lists none. Callers pass rounds as -1 for idling and 1 for
    /// the entrance.
    /// </summary>
    void PlaySuit(string asset, string node, int rounds, Action then)
    {
        int mine = ++wishes;
        var skills = m_avatar.RequireCom<CM_AvatarSkillPlayController>();
        skills.AddSkillGroup(asset, model =>
        {
            // An outdated load ends here and doesn't call then either.
            if (mine != wishes || !IsThere)
                return;
            if (model != null)
            {
                // Or what they did before would begin anew, and stay in their hands.
                Player.Clear(false, true, false, true);
                skills.ShowSkillGraphGroup(asset);
                m_avatar.PlaySkillTimeline(asset, node, false, rounds, 0, -1, 1);
                ApplyStencil();
            }
            // Also reached when the model is null, so a figure whose entrance couldn't be loaded
            // is still shown.
            then?.Invoke();
        });
    }

    /// <summary>Anything that avatars do, with a picture where the thing shows one. Nothing while they dress: the seat lets them go on afterwards.</summary>
    public void PlayProp(string assetId, string nodeId, string url, bool isClear, bool isHideProp, bool isLoop, Action loadComplete = null, Action playComplete = null)
    {
        if (!IsThere || string.IsNullOrEmpty(assetId))
            return;
        // Checked before wishes goes up: an unknown asset leaves whatever is still loading valid.
        if (AssetConfig<AssetConfArtItem>.Get(assetId) == null)
        {
            YLog.Warning("Nobody knows how to do " + assetId);
            return;
        }
        int mine = ++wishes;
        string user = Uid;
        var sequence = HeldThings.Sequence(assetId, nodeId, url);
        Player.PreLoad(sequence, "", _ =>
        {
            // The user is compared besides the counter because RefreshDressUp puts somebody else
            // on the seat without raising wishes.
            if (mine != wishes || user != Uid || !IsThere || !Dress.isDressUpComplete)
                return;
            // Set before Play and on each request, null included, so that callbacks of an earlier
            // prop don't fire for this one.
            Player.OnResidentCreateCallback = loadComplete;
            Player.OnResidentFinishCallback = playComplete;
            Player.Play(sequence, "", AudioSession.Test, false, isClear, isLoop, ShowOffLoopType.VoiceOneAndLoopPR, true, false, isHideProp, true);
            ApplyStencil();
            // ApplyStencil has just run for what is there now; it is handed on too, for what this
            // call may add to the figure.
            HeldThings.DealWithProp(m_avatar, assetId, Uid, ApplyStencil);
        }, null, 0);
    }

    /// <summary>
    /// Shows it here without waiting for the net, then tells the others. The request goes out even
    /// if PlayProp refused.
    /// </summary>
    public void PublishPlay(string assetId, string nodeId, string url)
    {
        PlayProp(assetId, nodeId, url, true, false, true);
        GeneralRoomMdu.CtrlGroup.NetCtrl.RequestPlayerUpdatePlacardProp(assetId, url);
    }

    public bool OnClickProp() => IsThere && HeldThings.Preview(HeldThings.GetClickObj(m_avatar), Uid, GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager);
}
