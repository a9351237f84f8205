using System;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

// On its way: each move ends when the pawn has arrived, and the space that it stands on is always the one where it is.
public partial class LdCharacter
{
    const float playerSpeed = 4, playerDodgeSpeed = 1.5f, playeFlySpeed = 1.2f, playerJumpSpeed = .4f, playerBeatSpeed = .8f, minDisFly = 1.15f, durationFantan = 1.2f, heightFantan = 1.5f,
        JumpHeight = 1.1f, FlightHeight = 1, Rising = 1.2f, Nearer = .25f, BlowSeconds = 1.3f;

    /// <summary>How near one sees somebody who has come home.</summary>
    const float Homecoming = 5;

    /// <summary>Where one looked before one stepped aside.</summary>
    Quaternion dodgeAngle = Quaternion.Identity;

    static readonly string[] winners = ["6270010110", "6270010210", "6270010310", "6270010410"];

    /// <summary>From the pad one jumps.</summary>
    public async Task MoveToTile(LdMapCom next, AnimState state)
    {
        bool isStart = CurMapCom.specialType == FlyingTileSpecialType.Start;
        LookAt(next.Position);
        Play(isStart ? AnimState.anim_jump : state, isStart);
        if (isStart)
            await core.Show.Wait(500);
        StandOn(next);
        if (isStart)
        {
            await Arc(next.Position, playerJumpSpeed, JumpHeight);
            core.Map.SetStartTileFx(Seat, false);
            return;
        }
        core.Sound("sound_flying_walk");
        await Go(next.Position, state == AnimState.anim_movedodge ? playerDodgeSpeed : playerSpeed);
    }

    void StandOn(LdMapCom space)
    {
        CurMapCom = space;
        TellDistance();
        if (IsMe)
            core.Map.UpdateArrowPathFx(core.Map.OneLineCount - GetLessMapCount() - 1);
    }

    /// <summary>Backwards, as one slips.</summary>
    public Task Slide(LdMapCom back)
    {
        LookAt(back.Position, true);
        StandOn(back);
        return Go(back.Position, playerSpeed);
    }

    /// <summary>Straight there, above all that lies between.</summary>
    /// <param name="near">Somebody stands there: so near is near enough.</param>
    async Task Glide(Vector3 to, float near)
    {
        var from = Body.Position;
        float far = Vector3.Distance(from, to);
        for (float gone = 0, all = MathF.Max(far - near, .1f); gone < all;)
        {
            await core.Show.NextFrame();
            gone = MathF.Min(gone + playeFlySpeed * Time.Delta, all);
            float high = Math.Clamp(MathF.Min(gone, all - gone) / Rising, 0, 1);
            Body.Position = Vector3.Lerp(from, to, gone / MathF.Max(far, all)) + Vector3.UnitY * (FlightHeight * high * high * (3 - 2 * high));
        }
    }

    async Task Go(Vector3 to, float speed)
    {
        for (var left = to - Body.Position; left.LengthSquared() > 1e-10f; left = to - Body.Position)
        {
            float step = speed * Time.Delta, length = left.Length();
            Body.Position = step >= length ? to : Body.Position + left * (step / length);
            if (step >= length)
                return;
            await core.Show.NextFrame();
        }
    }

    async Task Arc(Vector3 to, float seconds, float height)
    {
        var from = Body.Position;
        for (float t = 0; t < 1;)
        {
            await core.Show.NextFrame();
            t = MathF.Min(t + Time.Delta / seconds, 1);
            Body.Position = Vector3.Lerp(from, to, t) + Vector3.UnitY * (4 * height * t * (1 - t));
        }
    }

    /// <param name="kill">Who stands there; null for nobody.</param>
    public async Task Jump(LdMapCom target, PlayerKillByWalk kill)
    {
        ShowMsgFirst("ludo_gamepage_toast_jump");
        core.CharacterMgr.PlayJumpTipFx(CurMapCom.Position, target.Position);
        Play(AnimState.anim_jump, true);
        LookAt(target.Position);
        await core.Show.Wait(600);
        StandOn(target);
        await Arc(target.Position, playerJumpSpeed, JumpHeight * 1.4f);
        core.CharacterMgr.StopJumpTipFx();
        if (kill != null)
        {
            await core.FuncPlayerKillByWalk(kill, null, true);
            return;
        }
        await core.Show.Wait(400);
        Play(AnimState.anim_idle);
    }

    /// <param name="kill">Who stands there; null for nobody.</param>
    public async Task Fly(LdMapCom target, PlayerKillByWalk kill)
    {
        ShowMsgFirst("ludo_gamepage_toast_fly");
        core.CharacterMgr.PlayJumpTipFx(CurMapCom.Position, target.Position);
        LookAt(target.Position);
        Play(AnimState.anim_fly, true);
        core.Sound("sound_flying_walk");
        StandOn(target);
        await Glide(target.Position, kill == null ? 0 : minDisFly);
        core.CharacterMgr.StopJumpTipFx();
        if (kill != null)
            await core.FuncPlayerKillByWalk(kill, target, false);
        else
            Play(AnimState.anim_idle);
    }

    /// <summary>Too many for what was left: back from the end, in one leap.</summary>
    public async Task FanTan(LdMapCom back)
    {
        if (core.Map.GetFinalTile() is { } end)
            LookAt(end.Position);
        Play(AnimState.finalback_up);
        await core.Show.Wait(1100);
        Play(AnimState.finalback_loop);
        StandOn(back);
        await Arc(back.Position, durationFantan, heightFantan);
        Play(AnimState.finalback_down);
        await core.Show.Wait(1200);
        LookAhead();
        Play(AnimState.anim_idle);
    }

    /// <summary>Sends another one home, with a blow unless it came from above.</summary>
    /// <param name="space">Where there is still to go; null when the pawn is there.</param>
    public async Task KillPlayer(LdCharacter victim, LdMapCom space, bool isFromAbove)
    {
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, false);
        if (!isFromAbove)
        {
            LookAt(victim.Body.Position);
            victim.LookAt(Body.Position, true);
            Play(AnimState.anim_beat);
            victim.Play(AnimState.anim_bebeat);
            core.Sound("sound_flying_step_player");
            if (space != null)
                Float(Vector3.Lerp(Body.Position, space.Position, Nearer), BlowSeconds);
            await core.Show.Wait((int)(BlowSeconds * 1000));
        }
        core.Map.SetFinalScreenFx(false);
        var story = ShowCollider(victim, this, "250224131334102400012310", "6230010110", "6230010210");
        await core.Show.Wait(600);
        victim.SendHome();
        if (space != null)
        {
            StandOn(space);
            // The blow may have been the first step.
            core.Map.SetStartTileFx(Seat, false);
            Float(space.Position, playerBeatSpeed);
        }
        await story;
        core.Map.SetFinalScreenFx(core.LudoGameData.isFinalLane);
        LookAhead();
        Play(AnimState.anim_idle);
        await victim.ComeHome();
    }

    /// <summary>Behind the storyboard, to its pad.</summary>
    public void SendHome()
    {
        Play(AnimState.anim_air);
        MovetoMapCom(core.Map.GetStartMapCom(color));
        core.Map.SetStartTileState(Seat, false);
        core.Cameras.SwitchTarget(Body, true, Homecoming, 0);
        LookAtBase();
    }

    public async Task ComeHome()
    {
        Play(AnimState.anim_gohome);
        TellDistance();
        await core.Show.Wait(2500);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, true);
        Play(AnimState.anim_start);
        LookAtBase();
    }

    /// <summary>First at the end: all four show what they think of it.</summary>
    public async Task Win()
    {
        LookAtBase();
        Play(AnimState.anim_happy);
        await core.Show.Wait(1000);
        core.Map.SetFinalScreenFx(false);
        core.LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmArriveDestination();
        LdCharacter[] all = [this, .. core.CharacterMgr.listPlayer.Where(p => p != this)];
        await core.CharacterMgr.PlayStoryboardAniFourSlot(all, core.LudoGameData.GetAssetId("anim_sp_win") is { Length: > 0 } asset ? asset : "250414054502103000008910", winners);
        foreach (var other in all.Skip(1))
            other.Play(AnimState.anim_disappoint);
    }

    /// <summary>Two act something out, apart from the board.</summary>
    /// <param name="p1">Who has to bear it; null for one alone.</param>
    public static Task ShowCollider(LdCharacter p1, LdCharacter p2, string assetid, string nodeid1, string nodeid2) => LdCore.CurCharacterMgr.PlayStoryboardAni(p1, p2, assetid, nodeid1, nodeid2);

    /// <summary>Makes room for somebody who passes.</summary>
    public void DodgeTargetIn(LdMapCom from)
    {
        Play(AnimState.anim_idledodge);
        dodgeAngle = Body.Rotation;
        LookAt(from.Position, true);
    }

    /// <summary>They are leaving: one still stands aside.</summary>
    public void DodgeTargetOut1() { }

    /// <summary>They have passed.</summary>
    public void DodgeTargetOut2()
    {
        Play(AnimState.anim_idle);
        TurnTo(dodgeAngle, .2f);
    }
}
