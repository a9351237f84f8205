/*
 * Plays what the four props do as sequences of animations, camera moves and waits. ShowProp
 * chooses by event id and runs the choice through its local Show, which puts the hurt broadcast
 * around it. The waits are in milliseconds while tweens count in seconds, and nothing else keeps
 * the two in step: whoever lengthens an animation must lengthen its wait as well. Whatever the
 * event, the usual music returns at the end.
 */
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

// What props do to people. Who used it keeps the dice.
public partial class LdCore
{
    /// <summary>
    /// These ids go out with the hurt broadcast, so listeners tell the props apart by them.
    /// </summary>
    public const int Back = 1001, Steal = 1002, Bomb = 1003, Swap = 1004;
    const float High = 1.5f, Large = 1.5f;

    async Task ShowProp(LdCharacter user, EventInfo one)
    {
        Sounds?.PlayLudoBgm(LudoSoundCtrl.LudoBgmFunnyItemFocusKey);
        switch ((GameEventId)one.EventId)
        {
            case GameEventId.Rollback:
                var back = one.EventBody.Unpack<RollBack>();
                // The target is looked up inside the lambda, that is after the user's gesture and
                // not before.
                await Show(Back, () => ShowRollback(user, CharacterMgr.GetPlayer(back.PlayerSeat), back), back.PlayerSeat);
                break;
            case GameEventId.StealProp:
                int robbed = one.EventBody.Unpack<PlayerStealProp>().TargertPlayerSeat;
                await Show(Steal, () => ShowSteal(user, CharacterMgr.GetPlayer(robbed)), robbed);
                break;
            case GameEventId.KillByProp:
                int hit = one.EventBody.Unpack<PlayerKillByProp>().BeKillPlayerSeat;
                await Show(Bomb, () => ShowBomb(user, CharacterMgr.GetPlayer(hit)), hit);
                break;
            case GameEventId.SwapPlayer:
                var swap = one.EventBody.Unpack<SwapPlayerSeat>();
                if (swap.PlayerSeats.Count >= 2 && swap.PlayerSpaceIdMapAfter.Count >= 2)
                    await Show(Swap, () => ShowSwap(swap), [.. swap.PlayerSeats]);
                break;
        }
        PlayUsualMusic();

        async Task Show(int skill, System.Func<Task> show, params int[] seats)
        {
            BroadcastHurt(true, skill, seats);
            // Stealing and swapping begin with movements of their own, so only these two need the
            // gesture of using something.
            if (skill is Back or Bomb)
            {
                user.Play(AnimState.anim_useItem);
                await Life.Wait(1500);
            }
            await show();
            BroadcastHurt(false, skill, seats);
            foreach (int seat in seats)
                CharacterMgr.GetPlayer(seat)?.TellDistance();
        }
    }

    async Task ShowRollback(LdCharacter user, LdCharacter target, RollBack back)
    {
        Cameras.SwitchTarget(target);
        await Life.Wait(700);
        CurDice.ShowNumber(target, back.Moves);
        Sound("sound_flying_dice_normal");
        await Life.Wait(1000);
        target.Play(AnimState.beslow);
        await Life.Wait(900);
        // Entry 0 is where the target stands. With four entries the number counts 3, 2, 1; it also
        // goes on for a space the map doesn't know, where nobody slides.
        for (int i = 1; i < back.SpaceIds.Count; i++)
        {
            CurDice.ShowNumber(target, back.SpaceIds.Count - i);
            if (Map.GetTile(back.SpaceIds[i]) is { } space)
                await target.Slide(space);
        }
        CurDice.ShowNumber(target, 0);
        target.LookAhead();
        target.Play(AnimState.anim_idle);
        Cameras.SwitchTarget(user);
    }

    async Task ShowSteal(LdCharacter user, LdCharacter target)
    {
        user.LookAtBase();
        target.LookAtBase();
        user.Play(AnimState.anim_robber);
        Cameras.SwitchTarget(user);
        // The waits cut the scene into three: the robber for 1800, the robbed for 2600, the robber
        // again for 1800, 6200 in all.
        await Life.Wait(1800);
        target.Play(AnimState.anim_berobber);
        Cameras.SwitchTarget(target);
        await Life.Wait(2600);
        user.Play(AnimState.anim_happy);
        Cameras.SwitchTarget(user);
        await Life.Wait(1800);
        target.Play(AnimState.anim_idle);
    }

    async Task ShowBomb(LdCharacter user, LdCharacter target)
    {
        Cameras.SwitchTarget(target);
        await Life.Wait(500);
        // Started but not yet awaited: the target has to be sent home while the story is running,
        // 600 after its start.
        var story = CharacterMgr.PlayStoryboardAni(target, user, "250414034657103000000910", "6240070110", "6240070210");
        await Life.Wait(600);
        target.SendHome();
        // Only when the story is over may the target come home.
        await story;
        await target.ComeHome();
        Cameras.SwitchTarget(user);
    }

    /// <summary>Both rise, pass each other in the air, and come down in the other's place.</summary>
    async Task ShowSwap(SwapPlayerSeat swap)
    {
        Cameras.SetFullScreen(true);
        var pawns = swap.PlayerSeats.Take(2).Select(CharacterMgr.GetPlayer).ToArray();
        // Where each one stands afterwards, in the order of the pawns: spaces[0] is the first
        // pawn's new place.
        var spaces = swap.PlayerSeats.Take(2).Select(seat => Map.GetTile(swap.PlayerSpaceIdMapAfter[seat])).ToArray();
        await Both((pawn, i) => pawn.Play(i == 0 ? AnimState.teleport_rise : AnimState.beteleport_rise), Large, 0, .5f, 1200);
        await Both((pawn, i) => pawn.Play(i == 0 ? AnimState.teleport_loop : AnimState.beteleport_loop), Large, High, .5f, 500);
        for (int i = 0; i < 2; i++)
            pawns[i].Avatar.Transform.TweenPosition(spaces[i].Position + Vector3.UnitY * High, 1.6f).SetEase(Ease.InOutSine);
        // A little longer than the flight of 1.6 seconds, because the descent is reckoned from
        // where the pawn is when it starts.
        await Life.Wait(1650);
        // Undoes the rise: back to scale 1, and 1.5 down after 1.5 up.
        await Both((pawn, i) => pawn.Play(i == 0 ? AnimState.teleport_down : AnimState.beteleport_down), 1, -High, .6f, 1200);
        for (int i = 0; i < 2; i++)
        {
            // So far only the bodies have been moved; this tells the pawn itself which space it is
            // on.
            pawns[i].MovetoMapCom(spaces[i]);
            pawns[i].LookAhead();
            pawns[i].Play(AnimState.anim_idle);
        }
        Cameras.SetFullScreen(false);

        // Starts both pawns at once and waits a single time. The wait may not be shorter than the
        // tween, since the next call adds its height to the position reached by then: .5 seconds
        // go with 500 or more, .6 with 1200.
        Task Both(System.Action<LdCharacter, int> what, float scale, float up, float seconds, int wait)
        {
            for (int i = 0; i < 2; i++)
            {
                what(pawns[i], i);
                var body = pawns[i].Avatar.Transform;
                body.TweenScale(scale, seconds);
                if (up != 0)
                    body.TweenPosition(body.Position + Vector3.UnitY * up, seconds);
            }
            return Life.Wait(wait);
        }
    }
}
