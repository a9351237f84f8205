using System;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

// On its way: each move ends when the pawn has arrived, and the space that it stands on is always the one where it is.
public partial class LdCharacter
{
    const float playerSpeed = 4, playerDodgeSpeed = 1.5f, playeFlySpeed = 1.2f, playerJumpSpeed = .4f, durationFantan = 1.2f, heightFantan = 1.5f, JumpHeight = 1.1f, FlightHeight = 1.6f;

    /// <summary>From the pad one jumps.</summary>
    public async Task MoveToTile(LdMapCom next, AnimState state)
    {
        bool isJump = CurMapCom.IsStart || state == AnimState.anim_jump;
        LookAt(next.Position);
        Play(isJump ? AnimState.anim_jump : state, isJump);
        if (CurMapCom.IsStart)
            await core.Life.Wait(500);
        CurMapCom = next;
        TellDistance();
        if (isJump)
        {
            await Arc(next.Position, playerJumpSpeed, JumpHeight);
            return;
        }
        core.Sound("sound_flying_walk");
        await Go(next.Position, state == AnimState.anim_movedodge ? playerDodgeSpeed : playerSpeed);
    }

    /// <summary>Backwards, as one slips.</summary>
    public Task Slide(LdMapCom back)
    {
        LookAt(back.Position, true);
        CurMapCom = back;
        return Go(back.Position, playerSpeed);
    }

    async Task Go(Vector3 to, float speed)
    {
        for (var left = to - Body.Position; left.LengthSquared() > 1e-10f; left = to - Body.Position)
        {
            float step = speed * Time.Delta, length = left.Length();
            Body.Position = step >= length ? to : Body.Position + left * (step / length);
            if (step >= length)
                return;
            await Loop.NextFrame();
            core.Life.Token.ThrowIfCancellationRequested();
        }
    }

    async Task Arc(Vector3 to, float seconds, float height)
    {
        var from = Body.Position;
        for (float t = 0; t < 1;)
        {
            await Loop.NextFrame();
            core.Life.Token.ThrowIfCancellationRequested();
            t = MathF.Min(t + Time.Delta / seconds, 1);
            Body.Position = Vector3.Lerp(from, to, t) + Vector3.UnitY * (4 * height * t * (1 - t));
        }
    }

    public async Task Jump(LdMapCom target)
    {
        Play(AnimState.anim_jump, true);
        LookAt(target.Position);
        await core.Life.Wait(600);
        CurMapCom = target;
        TellDistance();
        await Arc(target.Position, playerJumpSpeed, JumpHeight * 1.4f);
        await core.Life.Wait(400);
        Play(AnimState.anim_idle);
    }

    public async Task Fly(LdMapCom target)
    {
        LookAt(target.Position);
        Play(AnimState.anim_fly, true);
        core.Sound("sound_flying_through_clouds");
        CurMapCom = target;
        TellDistance();
        await Arc(target.Position, MathF.Max(Vector3.Distance(Body.Position, target.Position) / playeFlySpeed, .5f), FlightHeight);
        Play(AnimState.anim_idle);
    }

    /// <summary>Too many for what was left: back from the end, in one leap.</summary>
    public async Task FanTan(LdMapCom back)
    {
        if (core.Map.GetFinalTile() is { } end)
            LookAt(end.Position);
        Play(AnimState.finalback_up);
        await core.Life.Wait(1100);
        Play(AnimState.finalback_loop);
        CurMapCom = back;
        TellDistance();
        await Arc(back.Position, durationFantan, heightFantan);
        Play(AnimState.finalback_down);
        await core.Life.Wait(1800);
    }

    /// <summary>Sends another one home, with a blow unless it came from above.</summary>
    public async Task KillPlayer(LdCharacter victim, bool isFromAbove)
    {
        core.CharacterMgr.ShowNames(false);
        if (!isFromAbove)
        {
            LookAt(victim.Body.Position);
            victim.LookAt(Body.Position, true);
            Play(AnimState.anim_beat);
            victim.Play(AnimState.anim_bebeat);
            core.Sound("sound_flying_step_player");
            await core.Life.Wait(1300);
        }
        var story = core.CharacterMgr.PlayStoryboardAni(this, victim, "250224131334102400012310", "6230010110", "6230010210");
        await core.Life.Wait(600);
        victim.SendHome();
        await story;
        Play(AnimState.anim_idle);
        await victim.ComeHome();
    }

    /// <summary>Behind the storyboard, to its pad.</summary>
    public void SendHome()
    {
        Play(AnimState.anim_air);
        MovetoMapCom(core.Map.GetStartMapCom(color));
        core.Map.SetStartTileState(Seat, false);
        core.Cameras.SwitchTarget(this, true);
        LookAtBase();
    }

    public async Task ComeHome()
    {
        Play(AnimState.anim_gohome);
        TellDistance();
        await core.Life.Wait(3000);
        core.CharacterMgr.ShowNames(true);
        Play(AnimState.anim_start);
        LookAtBase();
    }

    /// <summary>Makes room for somebody who passes.</summary>
    public void DodgeTargetIn(LdMapCom from)
    {
        Play(AnimState.anim_idledodge);
        LookAt(from.Position, true);
    }

    public void DodgeTargetOut()
    {
        Play(AnimState.anim_idle);
        LookAhead();
    }
}
