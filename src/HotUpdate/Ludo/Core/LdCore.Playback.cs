using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

// How each thing that happens is shown. The referee waits as long: see ShowTimes in the server's rules.
public partial class LdCore
{
    const int PickUp = 1800, PickedUp = 500, Victory = 1000;

    static readonly string[] winners = ["6270010110", "6270010210", "6270010310", "6270010410"];

    internal async Task ProcessGameEvent(EventInfo one, IReadOnlyList<EventInfo> all)
    {
        var pawn = CurPlayer;
        switch ((GameEventId)one.EventId)
        {
            case GameEventId.RollDiceClick:
                await Roll(pawn, one.EventBody.Unpack<RollDiceClick>().DiceNumber);
                break;
            case GameEventId.RollDiceLongPress:
                await Roll(pawn, one.EventBody.Unpack<RollDiceLongPress>().DiceNumber);
                break;
            case GameEventId.Ready:
                Map.SetStartTileState(pawn.Seat, true);
                pawn.Play(AnimState.anim_happy);
                await Life.Wait(1500);
                break;
            case GameEventId.Walk:
                await ProcessMove(pawn, one.EventBody.Unpack<PlayerWalk>().SpaceIds);
                break;
            case GameEventId.Jump:
                var jump = one.EventBody.Unpack<PlayerJump>();
                await GoOn(jump.PlayerSeat, jump.SpaceIds, false);
                break;
            case GameEventId.Fly:
                var flight = one.EventBody.Unpack<PlayerFly>();
                await GoOn(flight.PlayerSeat, flight.SpaceIds, true);
                break;
            case GameEventId.KillByWalk:
                await Knock(one.EventBody.Unpack<PlayerKillByWalk>(), all, one);
                break;
            case GameEventId.GetPropShow:
                var seen = one.EventBody.Unpack<GetShowProp>();
                await ProcessGetProp(seen.PlayerSeat, seen.PropId, seen.PropSpaceId);
                break;
            case GameEventId.GetPropHide:
                Sound("sound_flying_item_question");
                var hidden = one.EventBody.Unpack<GetHideProp>();
                await ProcessGetProp(hidden.PlayerSeat, hidden.PropId, hidden.PropSpaceId);
                break;
            case GameEventId.StealProp or GameEventId.SwapPlayer or GameEventId.KillByProp or GameEventId.Rollback:
                await ShowProp(pawn, one);
                break;
            case GameEventId.EnterFinalLane:
                SetFinalLane(true);
                break;
            case GameEventId.LeaveFinalLane:
                SetFinalLane(false);
                break;
            case GameEventId.PlayerFinish:
                await Celebrate(CharacterMgr.GetPlayer(one.EventBody.Unpack<PlayerFinish>().WinnerSeat));
                break;
        }
    }

    async Task Roll(LdCharacter pawn, int number)
    {
        State = StateType.LdGameWaitState;
        diceController.Clear();
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, false);
        Messenger.Broadcast(MsgType.LudoGameTurnEndAutoDice);
        await CurDice.Roll(pawn, number, NetMgr.TakeRollTime());
    }

    /// <param name="way">Begins where the pawn stands. Beyond the end it leads back from there.</param>
    async Task ProcessMove(LdCharacter pawn, IReadOnlyList<int> way)
    {
        Cameras.SwitchTarget(pawn);
        for (int i = 1; i < way.Count; i++)
        {
            if (Map.GetTile(way[i]) is not { } next)
                continue;
            bool isLast = i == way.Count - 1;
            CurDice.ShowNumber(pawn, way.Count - i);
            if (next.IsEnd && !isLast)
            {
                await pawn.MoveToTile(next, AnimState.anim_move);
                CurDice.ShowNumber(pawn, 0);
                await pawn.FanTan(Map.GetTile(way[^1]));
                break;
            }
            var passed = isLast ? null : CharacterMgr.GetPlayerOn(next, pawn);
            if (passed != null)
            {
                Sound("sound_flying_pass_player");
                passed.DodgeTargetIn(pawn.CurMapCom);
            }
            await pawn.MoveToTile(next, passed != null ? AnimState.anim_movedodge : next.IsEnd ? AnimState.anim_finalgo : AnimState.anim_move);
            passed?.DodgeTargetOut();
        }
        CurDice.ShowNumber(pawn, 0);
        pawn.LookAhead();
        pawn.Play(AnimState.anim_idle);
    }

    async Task GoOn(int seat, IReadOnlyList<int> way, bool flies)
    {
        if (CharacterMgr.GetPlayer(seat) is not { } pawn || way.Count == 0 || Map.GetTile(way[^1]) is not { } target)
            return;
        Cameras.SwitchTarget(pawn);
        await (flies ? pawn.Fly(target) : pawn.Jump(target));
    }

    /// <summary>Somebody is sent home by who came to their space: on foot with a blow, else from above.</summary>
    async Task Knock(PlayerKillByWalk hit, IReadOnlyList<EventInfo> all, EventInfo one)
    {
        if (CharacterMgr.GetPlayer(hit.PlayerSeat) is not { } pawn || CharacterMgr.GetPlayer(hit.BeKillPlayerSeat) is not { } victim)
            return;
        Sounds?.PlayLudoBgm(LudoSoundCtrl.LudoBgmTensionDrumbeatKey);
        BroadcastHurt(true, 0, hit.BeKillPlayerSeat);
        Messenger.Broadcast(MsgType.LudoKillByWalk, hit.PlayerSeat, hit.BeKillPlayerSeat);
        var came = all.TakeWhile(e => e != one).LastOrDefault(e => (GameEventId)e.EventId is GameEventId.Walk or GameEventId.Jump or GameEventId.Fly or GameEventId.Rollback);
        await pawn.KillPlayer(victim, came?.EventId is (int)GameEventId.Jump or (int)GameEventId.Fly);
        BroadcastHurt(false, 0, hit.BeKillPlayerSeat);
        PlayUsualMusic();
    }

    async Task ProcessGetProp(int seat, int prop, int space)
    {
        if (CharacterMgr.GetPlayer(seat) is not { } pawn)
            return;
        Sound("sound_flying_step_item");
        pawn.LookAtBase();
        pawn.Play(AnimState.additem);
        await Life.Wait(PickUp / 2);
        Map.ClearItem(space);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerGetPropAnimStart, seat, prop);
        await Life.Wait(PickUp / 2);
        Messenger.Broadcast(MsgType.LudoPlayingPropGet, seat, prop);
        pawn.Play(AnimState.anim_idle);
        await Life.Wait(PickedUp);
    }

    async Task Celebrate(LdCharacter winner)
    {
        if (winner == null)
            return;
        winner.LookAtBase();
        winner.Play(AnimState.anim_happy);
        await Life.Wait(Victory);
        Sounds?.PlayLudoBgm(LudoSoundCtrl.LudoBgmArriveDestinationKey);
        LdCharacter[] all = [winner, .. CharacterMgr.listPlayer.Where(p => p != winner)];
        string asset = LudoGameData.Environment.AssetIdOf("anim_sp_win");
        await CharacterMgr.PlayStoryboardAniFourSlot(all, asset.Length > 0 ? asset : "250414054502103000008910", winners);
        foreach (var other in all.Skip(1))
            other.Play(AnimState.anim_disappoint);
    }

    void BroadcastHurt(bool isVisible, int skill, params int[] seats) => Messenger.Broadcast(MsgType.LudoItemInPlaying, isVisible, skill, new List<int>(seats));
}
