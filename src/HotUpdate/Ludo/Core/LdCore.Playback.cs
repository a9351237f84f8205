/*
 * Turns the events of a round into what is seen and heard on the board. ProcessGameEvent takes one
 * event, unpacks its body and awaits the show that belongs to it, so a caller that awaits it can
 * play events one after another. It also gets the list the event came in, because a move and the
 * knock at its end are separate events but are shown as one. Longer shows switch music and a
 * "hurt" broadcast on before they start and must switch both back afterwards; UseItemStart and
 * UseItemEnd do this for a rollback, from outside the switch.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

// How each thing that happens is shown. The referee waits as long: see ShowTimes in the server's rules.
public partial class LdCore
{
    /// <summary>
    /// PickUp lasts from the grasp until the space is cleared, PickedUp from then until the find is
    /// announced, and Ready follows the lowering of the pad.
    /// </summary>
    const int PickUp = 1800, PickedUp = 500, Ready = 1500;

    internal async Task ProcessGameEvent(EventInfo one, IReadOnlyList<EventInfo> all)
    {
        // Who is on turn, which need not be who the event is about: jumps, flights, finds and wins
        // look up their own seat. Rolling, getting ready and walking need a pawn here; rollback
        // and ShowSkill do without a show when there is none.
        var pawn = CharacterMgr.GetCurPlayer();
        switch ((GameEventId)one.EventId)
        {
            case GameEventId.RollDiceClick:
                await Roll(pawn, one.EventBody.Unpack<RollDiceClick>().DiceNumber);
                break;
            case GameEventId.RollDiceLongPress:
                await Roll(pawn, one.EventBody.Unpack<RollDiceLongPress>().DiceNumber);
                break;
            case GameEventId.Ready:
                await ProcessReady(pawn);
                break;
            case GameEventId.Walk:
                var walk = one.EventBody.Unpack<PlayerWalk>();
                SwitchTarget(pawn);
                // The knock is looked up by the walk's last space, so that ProcessMove can make it
                // the final step.
                await ProcessMove(pawn, walk.SpaceIds, GetPlayerKillByWalk(all, walk.SpaceIds.LastOrDefault()));
                break;
            case GameEventId.Jump:
                var jump = one.EventBody.Unpack<PlayerJump>();
                await GoOn(jump.PlayerSeat, jump.SpaceIds, false, all);
                break;
            case GameEventId.Fly:
                var flight = one.EventBody.Unpack<PlayerFly>();
                await GoOn(flight.PlayerSeat, flight.SpaceIds, true, all);
                break;
            case GameEventId.KillByWalk:
                // The move that led there has shown it.
                var kill = one.EventBody.Unpack<PlayerKillByWalk>();
                // Left for this case are knocks that no walk, jump or flight ends on, such as one
                // after a rollback, which EndOf counts as 0. The pawn already stands there, hence
                // no space to go to.
                if (!all.Any(e => EndOf(e) == kill.BeKillPlayerSpaceId))
                    await FuncPlayerKillByWalk(kill, null, false);
                break;
            case GameEventId.GetPropShow:
                var seen = one.EventBody.Unpack<GetShowProp>();
                await ProcessGetProp(seen.PlayerSeat, seen.PropId, seen.PropSpaceId, false);
                break;
            case GameEventId.GetPropHide:
                Sound("sound_flying_item_question");
                var hidden = one.EventBody.Unpack<GetHideProp>();
                await ProcessGetProp(hidden.PlayerSeat, hidden.PropId, hidden.PropSpaceId, true);
                break;
            case GameEventId.UseProp:
                // Only closes the choice; what the prop does arrives as an event of its own.
                CharacterMgr.SetPlayerChoose(false, 0, "", PropBackType.PropUse);
                break;
            case GameEventId.StealProp:
                var steal = one.EventBody.Unpack<PlayerStealProp>();
                await ShowSkill<LdSkillSteal>(LdSkillMgr.Steal, skill => skill.itemId = steal.PropId, pawn, CharacterMgr.GetPlayer(steal.TargertPlayerSeat), steal.TargertPlayerSeat);
                break;
            case GameEventId.SwapPlayer:
                var swap = one.EventBody.Unpack<SwapPlayerSeat>();
                // Both seats and both destinations are needed below; with fewer, nothing is shown.
                if (swap.PlayerSeats.Count < 2 || swap.PlayerSpaceIdMapAfter.Count < 2)
                    break;
                var (first, second) = (swap.PlayerSeats[0], swap.PlayerSeats[1]);
                // The map is keyed by seat and tells where each one stands afterwards: tileId1 is
                // where the first seat lands, not where it comes from.
                await ShowSkill<LdSkillSwap>(LdSkillMgr.Swap, skill => (skill.tileId1, skill.tileId2) = (swap.PlayerSpaceIdMapAfter[first], swap.PlayerSpaceIdMapAfter[second]),
                    CharacterMgr.GetPlayer(first), CharacterMgr.GetPlayer(second), first, second);
                break;
            case GameEventId.KillByProp:
                int hit = one.EventBody.Unpack<PlayerKillByProp>().BeKillPlayerSeat;
                await ShowSkill<LdSkillKill>(LdSkillMgr.Kill, null, pawn, CharacterMgr.GetPlayer(hit), hit);
                break;
            case GameEventId.Rollback:
                var back = one.EventBody.Unpack<RollBack>();
                // Goes out even when the slip itself can't be shown for lack of a pawn.
                Messenger.Broadcast(MsgType.LudoItemRollBack, back);
                if (SkillMgr.GetOrCreateSkill(LdSkillMgr.Rollback) is LdSkill_move_random slip && pawn != null && CharacterMgr.GetPlayer(back.PlayerSeat) is { } slips)
                {
                    // The last value only says whether somebody stands where the slide ends; the
                    // knock itself is left to its own event.
                    slip.SetNetData(back.Moves, back.SpaceIds, GetPlayerKillByWalk(all, back.SpaceIds.LastOrDefault()) != null);
                    await slip.Play(pawn, slips);
                }
                break;
            case GameEventId.EnterFinalLane:
                SetFinalLane(true);
                break;
            case GameEventId.LeaveFinalLane:
                SetFinalLane(false);
                break;
            case GameEventId.PlayerFinish:
                if (CharacterMgr.GetPlayer(one.EventBody.Unpack<PlayerFinish>().WinnerSeat) is { } winner)
                    await winner.Win();
                break;
        }
    }

    async Task Roll(LdCharacter pawn, int number)
    {
        // Whoever still thought of a prop has no time left.
        CharacterMgr.SetPlayerChoose(false, 0, "", PropBackType.AutoTime);
        diceController.Clear();
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, false);
        Messenger.Broadcast(MsgType.LudoGameTurnEndAutoDice);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, false);
        // Only on one's own turn is RollTime handed over; for everybody else it is 0.
        await diceController.ldDice.Roll(pawn, number, LudoGameData.IsMyTurn ? NetMgr.RollTime : 0);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, true);
        Messenger.Broadcast(MsgType.LudoShowDiceNumEff, true, pawn.Avatar.Transform, number);
        Messenger.Broadcast(MsgType.LudoShowDiceNum, true, pawn.Avatar.Transform, number);
        // The number stays up this long. Both broadcasts after it take down what the two before it
        // put up, so they have to remain in pairs.
        await Show.Wait(LdDice.ReadFor);
        Messenger.Broadcast(MsgType.LudoShowDiceNum, false, pawn.Avatar.Transform, 0);
        Messenger.Broadcast(MsgType.LudoShowDiceNumEff, false, pawn.Avatar.Transform, 0);
    }

    /// <summary>The pad goes down, and one may leave it.</summary>
    async Task ProcessReady(LdCharacter pawn)
    {
        Map.SetStartTileState(pawn.Seat, true);
        Map.SetStartTileFx(pawn.Seat, true);
        pawn.Play(AnimState.anim_happy);
        await Show.Wait(Ready);
    }

    /// <summary>Somebody who is sent home from there; null for nobody.</summary>
    static PlayerKillByWalk GetPlayerKillByWalk(IEnumerable<EventInfo> all, int space) =>
        all.Where(e => e.EventId == (int)GameEventId.KillByWalk).Select(e => e.EventBody.Unpack<PlayerKillByWalk>()).FirstOrDefault(kill => kill.BeKillPlayerSpaceId == space);

    /// <summary>Where a move leads; 0 for what is none.</summary>
    static int EndOf(EventInfo one) => (GameEventId)one.EventId switch
    {
        GameEventId.Walk => one.EventBody.Unpack<PlayerWalk>().SpaceIds.LastOrDefault(),
        GameEventId.Jump => one.EventBody.Unpack<PlayerJump>().SpaceIds.LastOrDefault(),
        GameEventId.Fly => one.EventBody.Unpack<PlayerFly>().SpaceIds.LastOrDefault(),
        _ => 0,
    };

    /// <param name="way">Begins where the pawn stands. Beyond the end it leads back from there.</param>
    /// <param name="kill">Who stands where it ends; null for nobody.</param>
    internal async Task ProcessMove(LdCharacter pawn, IReadOnlyList<int> way, PlayerKillByWalk kill)
    {
        // Who stepped aside on the space the pawn stands on now. They may come back only after the
        // pawn has gone on, one step later.
        LdCharacter left = null;
        // Starts at 1, since entry 0 is where the pawn already is. With four entries the steps
        // left read 3, 2, 1.
        for (int i = 1; i < way.Count; i++)
        {
            // A space the map doesn't know is passed over without a move.
            if (Map.GetTile(way[i]) is not { } next)
                continue;
            bool isLast = i == way.Count - 1;
            ShowSteps(pawn, way.Count - i);
            // The end comes before the last entry, so the throw was too high. With the way 8, End,
            // 8 the pawn walks to End at i = 1, and FanTan takes it from there straight to the
            // last entry; the loop doesn't go through the rest.
            if (next.specialType == FlyingTileSpecialType.End && !isLast)
            {
                await pawn.MoveToTile(next, AnimState.anim_move);
                ShowSteps(pawn, 0);
                await pawn.FanTan(Map.GetTile(way[^1]));
                // FanTan has already brought the pawn to the space, so there is none left to go
                // to.
                if (kill != null)
                    await FuncPlayerKillByWalk(kill, null, false);
                return;
            }
            if (isLast && kill != null)
            {
                ShowSteps(pawn, 0);
                // Here the last step isn't walked: the space is handed on, and the blow includes
                // the way there.
                await FuncPlayerKillByWalk(kill, next, false);
                left?.DodgeTargetOut2();
                return;
            }
            // Asked before the move, so that the other one makes room while the pawn comes. On the
            // last space nobody is asked to.
            var passed = GetDodgePlayer(pawn, next, isLast);
            if (passed != null)
            {
                Sound("sound_flying_pass_player");
                passed.DodgeTargetIn(pawn.CurMapCom);
            }
            // Stepping past somebody goes before the walk onto the end, and that before the plain
            // step.
            await pawn.MoveToTile(next, passed != null ? AnimState.anim_movedodge : next.specialType == FlyingTileSpecialType.End ? AnimState.anim_finalgo : AnimState.anim_move);
            // If A stands on the first space and B on the second, A returns once the pawn has
            // reached B's space, and B takes A's place in left.
            left?.DodgeTargetOut2();
            left = passed;
        }
        // Usually nobody is left, as the last step passes no one. It matters when the last space
        // is unknown and the loop skipped it.
        left?.DodgeTargetOut2();
        ShowSteps(pawn, 0);
        pawn.LookAhead();
        pawn.Play(AnimState.anim_idle);
    }

    /// <summary>Who has to step aside; null for nobody.</summary>
    LdCharacter GetDodgePlayer(LdCharacter comes, LdMapCom next, bool stays) => stays ? null : CharacterMgr.GetPlayerWithComIdAndNoColor(comes.TypeColor, next.id);

    /// <summary>
    /// 0 hides the number, so each way out of a move has to end with it.
    /// </summary>
    static void ShowSteps(LdCharacter pawn, int left) => Messenger.Broadcast(MsgType.LudoShowDiceNumEff_Move, left > 0, pawn.Avatar.Transform, left);

    async Task GoOn(int seat, IReadOnlyList<int> way, bool flies, IEnumerable<EventInfo> all)
    {
        // Nothing to show without a pawn, a way or a known target, or when the pawn is there
        // already. The count must be checked before way[^1], which throws on an empty way.
        if (CharacterMgr.GetPlayer(seat) is not { } pawn || way.Count == 0 || Map.GetTile(way[^1]) is not { } target || target == pawn.CurMapCom)
            return;
        SwitchTarget(pawn);
        var kill = GetPlayerKillByWalk(all, target.id);
        // The knock travels with the move, and the KillByWalk case then passes it over, because
        // EndOf finds this move ending there.
        await (flies ? pawn.Fly(target, kill) : pawn.Jump(target, kill));
    }

    /// <summary>Somebody will slip: until all of it is over, they are in the middle of it.</summary>
    internal void UseItemStart(EventInfo rollback)
    {
        // An open choice and its hints are cleared first, so that they don't lie over the show.
        CharacterMgr.SetPlayerChoose(false, 0, "", PropBackType.PropUse);
        CharacterMgr.HidePropGo();
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropEnd);
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmFunnyItemFocus();
        BroadcastHurt(true, LdSkillMgr.Rollback, rollback.EventBody.Unpack<RollBack>().PlayerSeat);
    }

    internal void UseItemEnd(EventInfo rollback)
    {
        // Must get the same event as UseItemStart: the seat in it decides for whom the hurt state
        // ends.
        BroadcastHurt(false, LdSkillMgr.Rollback, rollback.EventBody.Unpack<RollBack>().PlayerSeat);
        PlayUsualMusic();
    }

    /// <summary>Somebody is sent home by who comes to their space.</summary>
    /// <param name="space">Where the one who comes still has to go; null when they are there.</param>
    /// <param name="isFromAbove">Without a blow.</param>
    internal async Task FuncPlayerKillByWalk(PlayerKillByWalk kill, LdMapCom space, bool isFromAbove)
    {
        // Checked before music and broadcasts start, so that leaving here has nothing to undo.
        if (CharacterMgr.GetPlayer(kill.PlayerSeat) is not { } pawn || CharacterMgr.GetPlayer(kill.BeKillPlayerSeat) is not { } victim)
            return;
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTensionDrumbeat();
        BroadcastHurt(true, 0, kill.BeKillPlayerSeat);
        Messenger.Broadcast(MsgType.LudoKillByWalk, kill.PlayerSeat, kill.BeKillPlayerSeat);
        await pawn.KillPlayer(victim, space, isFromAbove);
        BroadcastHurt(false, 0, kill.BeKillPlayerSeat);
        PlayUsualMusic();
    }

    async Task ProcessGetProp(int seat, int prop, int space, bool isHidden)
    {
        if (CharacterMgr.GetPlayer(seat) is not { } pawn)
            return;
        Sound("sound_flying_step_item");
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, false);
        pawn.LookAtBase();
        pawn.Play(AnimState.additem);
        // A hidden prop shows what it was only now, so its picture is passed along; an open one
        // needs none.
        Map.Lift(space, isHidden ? LudoGameData.GetPropAssetId(prop) : null);
        await Show.Wait(PickUp);
        Map.ClearItem(space);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerGetPropAnimStart, seat, prop);
        pawn.Play(AnimState.anim_idle);
        // The prop is added before BroadcastPropGet, so whoever listens to that finds it already
        // counted.
        LudoGameData.GetPlayerInfo(seat)?.AddItem(prop);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, true);
        await Show.Wait(PickedUp);
        BroadcastPropGet(seat, prop);
    }

    /// <param name="tell">What the server says of it.</param>
    async Task ShowSkill<T>(int id, Action<T> tell, LdCharacter self, LdCharacter target, params int[] seats) where T : LdSkill
    {
        // Also ends here when the id belongs to another kind of skill than T.
        if (SkillMgr.GetOrCreateSkill(id) is not T skill || self == null || target == null)
            return;
        CharacterMgr.HidePropGo();
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropEnd);
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmFunnyItemFocus();
        BroadcastHurt(true, id, seats);
        // Play gets only the two pawns, so anything else the server said must be on the skill
        // before it.
        tell?.Invoke(skill);
        await skill.Play(self, target);
        BroadcastHurt(false, id, seats);
        PlayUsualMusic();
    }

    /// <param name="skill">0 for a knock.</param>
    void BroadcastHurt(bool isVisible, int skill, params int[] seats)
    {
        // The listeners get a list of their own, not the caller's array.
        Messenger.Broadcast(MsgType.LudoItemInPlaying, isVisible, skill, new List<int>(seats));
        if (isVisible)
            return;
        // Only when it is over: the people involved may stand elsewhere by then, and their
        // distance has changed.
        foreach (int seat in seats)
            CharacterMgr.GetPlayer(seat)?.TellDistance();
    }

    /// <param name="seat">-1 when only something has changed hands.</param>
    internal void BroadcastPropGet(int seat, int prop) => Messenger.Broadcast(MsgType.LudoPlayingPropGet, new LdGameData.LdPropGetInfo(LudoGameData.GetCurPlayerInfo(), seat, prop));
}
