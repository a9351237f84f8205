/*
 * Plays props: a status or a placard that was left for the player, or one chosen right now.
 * SetPropData stores them by user, PlayIdleWithProp takes them out again, and PlayProp loads and
 * plays them. PlayProp shares the counter plays with the other animations, so whichever begins
 * last wins.
 */
using System;
using System.Collections.Generic;
using Kivoro.Base.Protobuf.GameCommon;

namespace VoiceRooms;

// What they hold up or do while nothing else happens.
public partial class MedCharacter : GeneralRoomPropAnimInterface
{
    /// <summary>Shown once, as soon as they have time for it.</summary>
    public void SetPropData(StatusProp status, PlacardProp placard) => (core.DataMgr.PlayerStatusPropDict[Uid], core.DataMgr.PlayerPlacardPropDict[Uid]) = (status, placard);

    public void PlayIdleWithProp()
    {
        // They begin with it when they are dressed.
        if (!IsLoadFinish)
        {
            // None makes LoadOk come back here, or to the suit, instead of repeating a state.
            CurAnimState = AnimState.none;
            return;
        }
        var (status, placard) = (core.DataMgr.PlayerStatusPropDict.GetValueOrDefault(Uid), core.DataMgr.PlayerPlacardPropDict.GetValueOrDefault(Uid));
        // Emptied before playing, so the next idle finds nothing. If both were set, the status is
        // shown and the placard is lost.
        SetPropData(null, null);
        if (status is { StatusPropId.Length: > 0 })
            PlayProp(status.StatusPropId, "0", null, true, false, true, null, null);
        else if (placard is { PlacardAssetId.Length: > 0 })
            PlayProp(placard.PlacardAssetId, "0", placard.PlacardImgUrl, true, false, true, null, null);
        else
            PlayIdle(MyIdleType.idle);
    }

    public void PlayProp(string assetId, string nodeId, string url, bool isClear, bool isHideProp, bool isLoop, Action loadComplete, Action playComplete)
    {
        CurAnimState = AnimState.none;
        // Raised even if there is nothing to play, which outdates whatever still loads.
        int mine = ++plays;
        if (!IsLoadFinish || string.IsNullOrEmpty(assetId))
            return;
        var (player, sequence) = (Avatar.RequireCom<CM_AvatarSequenceSkillPlayController>(), HeldThings.Sequence(assetId, nodeId, url));
        player.PreLoad(sequence, "", _ =>
        {
            // Loading takes time; without this check a late prop would replace something newer.
            if (mine != plays || core.Life.HasEnded)
                return;
            player.OnResidentCreateCallback = loadComplete;
            player.OnResidentFinishCallback = playComplete;
            player.Play(sequence, "", AudioSession.Test, false, isClear, isLoop, ShowOffLoopType.VoiceOneAndLoopPR, true, false, isHideProp, true);
            HeldThings.DealWithProp(Avatar, assetId, Uid, null);
        }, null, 0);
    }

    public void PublishPlay(string assetId, string nodeId, string url)
    {
        // Shown here at once, without waiting for the server.
        PlayProp(assetId, nodeId, url, true, false, true, null, null);
        core.Net.RequestPlayerUpdatePlacardProp(assetId, url);
    }

    public string GetUserId() => Uid;

    /// <summary>
    /// True only if a held thing was hit and took the tap; UpdateInput then stops there.
    /// </summary>
    public bool OnClickProp() => IsLoadFinish && HeldThings.Preview(HeldThings.GetClickObj(Avatar), Uid, core.VoiceRoomManager);
}
