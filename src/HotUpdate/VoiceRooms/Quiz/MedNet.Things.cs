/*
 * Handles props, placards and animations in the hands of the players. InitThings, called from
 * Init, asks for the greeting keys, answers the phone app's question whether somebody may act, and
 * listens for prop messages. CanAct decides what is seen at once: a status or placard is stored in
 * any phase, while a used prop outside the right phases is dropped.
 */
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using Placard = Kivoro.Base.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

// What the players hold up, throw and do.
public partial class MedNet
{
    const string APIPlayerUpdatePlacardPropUrl = "game/kivchat/update/placard/prop", GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get";
    const int GreetingScene = 3, SwitchWait = 3000;

    void InitThings()
    {
        core.Life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = GreetingScene }, answer =>
        {
            // A failed or empty answer leaves the list as it is.
            if (answer is { IsGood: true, Value: not null })
                core.DataMgr.GreetingKeys = [.. answer.Value.Keys];
        });
        core.VoiceRoomCommonHandle.VMAskForWhetherCanMakeAction = asset =>
        {
            var (texture, ratio, type) = new GeneralRoomPropTool().GetPropConf(asset);
            // Protobuf strings don't accept null, so a missing texture or ratio becomes an empty
            // one.
            return new UnityWhetherCanMakeActionResponse { CanMakeAction = CanAct, Texture = texture ?? "", CutRatio = ratio ?? "", Type = type };
        };
        var server = core.MedianImpIMReceiver;
        // Each of these two messages passes null for the other kind, so a new status takes the
        // placard's place and the reverse. A cleared placard passes null for both.
        server.On<Placard.IMPlayerChoseStatusProp.Message>(message => Show(message.Player, message.StatusProp, null));
        server.On<Placard.IMPlayerUpdatePlacardProp.Message>(message => Show(message.Player, null, message.ClearPlacard ? null : message.PlacardProp));
        server.On<IMRoomPropResult>(OnReceivedRoomPropUseResultAction);
    }

    /// <summary>One thing at a time. During a turn it has to wait.</summary>
    void Show(PlayerInfo who, StatusProp status, PlacardProp placard)
    {
        if (who == null || core.CharacterMgr.GetPlayerFromUid(who.PlayerUid) is not { } player)
            return;
        // Stored even when it can't be shown now, so a later PlayIdleWithProp, as in Rest, can
        // pick it up.
        player.SetPropData(status, placard);
        if (CanAct)
            player.PlayIdleWithProp();
    }

    public void RequestPlayerUpdatePlacardProp(string assetId, string url) => core.Life.Ask<Placard.APIPlayerUpdatePlacardProp.Response>(APIPlayerUpdatePlacardPropUrl,
        new Placard.APIPlayerUpdatePlacardProp.Request { GameId = Round.GameId, RoomId = Round.RoomId, PlacardProp = new() { PlacardAssetId = assetId ?? "", PlacardImgUrl = url ?? "" } }, _ => { }, ServerFamily.QuizShow);

    /// <summary>A die, for example: everybody sees the same side.</summary>
    void OnReceivedRoomPropUseResultAction(IMRoomPropResult result)
    {
        if (!CanAct || core.CharacterMgr.GetPlayerFromUid(result.Uid) is not { } player)
            return;
        // Puts the position, counted from 1, before each side: "4,2" becomes "1-4,2-2".
        string keys = string.Join(',', result.Results.Split(',').Select(static (side, i) => $"{i + 1}-{side}"));
        player.PlayProp(result.AssetId, "0", null, true, false, false, () => core.Life.Play(async () =>
        {
            // It comes into the hand some frames later.
            ChildSwitchController thing = null;
            // Also stops waiting when the avatar is destroyed, which counts as success too; hence
            // the second check for null. If nothing turns up in time, the prop stays as it is.
            if (await core.Life.Until(() => player.Avatar.data.isDestroy || (thing = player.Avatar.GetModelObj().Alive()?.GetInChildren<ChildSwitchController>(true)) != null, SwitchWait) && thing != null)
                thing.SwitchChildrenByKeys(keys);
        }), () => Rest(player));
    }

    /// <summary>
    /// Where an animation ends: with the prop in hand while the topic is being chosen, in the plain
    /// waiting pose otherwise.
    /// </summary>
    void Rest(MedCharacter player)
    {
        if (core.GameMachine.CurrentStateType == Phase.MedGameChooseTopicState)
            player.PlayIdleWithProp();
        else
            player.PlayIdle(MedCharacter.MyIdleType.wait);
    }
}
