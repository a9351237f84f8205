/*
 * Applies prop messages to the avatars of the quiz. A status or placard is stored on the player
 * and shown at once if CanAct allows it, while a room prop result plays an animation whose
 * callback sets the side of the model. Handlers look the player up by uid and do nothing if there
 * is none.
 */
using System.Linq;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Props = Kivoro.Base.Protobuf;

namespace VoiceRooms;

// What the players hold up, throw and do.
public partial class MedNet
{
    const int SwitchWait = 3000;

    void OnGRReceivedPlayerChoseStatusProp(Props.IMPlayerChoseStatusProp.Message message) => Show(message.Player, message.StatusProp, null);

    void GRReceivedPlayerUpdatePlacardProp(Props.IMPlayerUpdatePlacardProp.Message message) => Show(message.Player, null, message.ClearPlacard ? null : message.PlacardProp);

    /// <summary>One thing at a time. During a turn it has to wait.</summary>
    void Show(PlayerInfo who, StatusProp status, PlacardProp placard)
    {
        if (who == null || core.CharacterMgr.GetPlayerFromUid(who.PlayerUid) is not { } player)
            return;
        // Stored even when CanAct is false; only the pose is left out then.
        player.SetPropData(status, placard);
        if (CanAct)
            player.PlayIdleWithProp();
    }

    /// <summary>A die, for example: everybody sees the same side.</summary>
    void OnReceivedRoomPropUseResultAction(IMRoomPropResult result)
    {
        if (!CanAct || core.CharacterMgr.GetPlayerFromUid(result.Uid) is not { } player)
            return;
        // Counts from one, so "4,2" becomes "1-4,2-2".
        string keys = string.Join(',', result.Results.Split(',').Select(static (side, i) => $"{i + 1}-{side}"));
        player.PlayProp(result.AssetId, "0", null, true, false, false, () => core.Life.Play(async () =>
        {
            // It comes into the hand some frames later.
            ChildSwitchController thing = null;
            // A destroyed avatar ends the wait too, with thing still null, hence the second check.
            if (await core.Life.Until(() => player.Avatar.data.isDestroy || (thing = player.Avatar.GetModelObj().Alive()?.GetInChildren<ChildSwitchController>(true)) != null, SwitchWait) && thing != null)
                thing.SwitchChildrenByKeys(keys);
        }), () => Rest(player));
    }

    void Rest(MedCharacter player)
    {
        if (Now == Phase.MedGameChooseTopicState)
            player.PlayIdleWithProp();
        else
            player.PlayIdle(MedCharacter.MyIdleType.wait);
    }
}
