using System;
using System.Linq;
using System.Numerics;
using Kivoro.Ludogame.Protobuf.Common;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroGame;

/// <summary>One throws by tapping one's own pawn; who holds it shakes the dice, as all can see.</summary>
public partial class LdDiceController
{
    const float longPressDuration = .5f, Reach = 1.5f, Chest = 1.2f;
    const int Beat = 11;

    readonly LdCore core;
    bool inPressed, isLongPress;
    double pressTime;
    int tick;

    /// <summary>Since when somebody else holds the dice; null for nobody.</summary>
    double? peer;

    public LdDiceController(LdCore core)
    {
        this.core = core;
        ldDice = new(core);
        InitVfx();
        // Whoever leaves while it is shaken hears it no more.
        core.Life.OnEnd(core.LudoMdu.CtrlGroup.SoundCtrl.StopLoop);
    }

    public LdDice ldDice { get; }

    bool IsOn(LdCharacter pawn) => PointerTo(pawn) < Reach * pawn.Avatar.Transform.LocalScale.X;

    /// <summary>How far the pointer is from a pawn, as large as the board is in the picture.</summary>
    float PointerTo(LdCharacter pawn)
    {
        var camera = core.Cameras.mainCamera;
        var body = pawn.Avatar.Transform;
        var place = camera.WorldToScreen(body.Position + Vector3.UnitY * (Chest * body.LocalScale.X));
        return Vector2.Distance(new(place.X, place.Y), Input.PointerPosition) / Screen.Height * 2 * camera.OrthographicSize;
    }

    /// <summary>Null for none.</summary>
    public LdCharacter Pointed => core.CharacterMgr.listPlayer.Where(IsOn).MinBy(PointerTo);

    public void Update()
    {
        DiceInput();
        if (peer is { } other)
            ldDice.SetAnimSpeedByLongPressTime((float)(Time.Now - other));
        ldDice.DiceMoveUpdate();
        VfxFollow();
    }

    void DiceInput()
    {
        if (!core.CanRoll() || core.Cameras.isPinch || core.CharacterMgr.GetCurPlayer() is not { } pawn)
        {
            bool wasShaken = isLongPress;
            EndPress();
            // Two fingers hold the view, and no dice.
            if (wasShaken && core.CanRoll())
                core.CharacterMgr.GetCurPlayer()?.PlayDiceDefault();
            return;
        }
        if (Input.IsPointerPressed && !LdCore.HandleUIClick() && IsOn(pawn))
            (inPressed, isLongPress, pressTime) = (true, false, Time.Now);
        if (!inPressed)
            return;
        float held = (float)(Time.Now - pressTime);
        if (Input.IsPointerReleased)
            OnPointerUp(held, IsOn(pawn));
        else if (held >= longPressDuration)
            LongPress(pawn, held);
    }

    void OnPointerUp(float held, bool isOn)
    {
        EndPress();
        if (held >= longPressDuration)
            core.NetMgr.RequestRoll(RollDiceMode.LongPress, held);
        else if (isOn)
        {
            core.NetMgr.RequestRoll(RollDiceMode.Click, 0);
            Vibrate();
        }
    }

    void Vibrate() => core.LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(Level.Level4);

    void LongPress(LdCharacter pawn, float held)
    {
        if (!isLongPress)
        {
            (isLongPress, tick) = (true, 0);
            ldDice.LongPressStart(pawn);
            core.NetMgr.RequestLongRoll();
        }
        if (tick++ % Beat == 0)
            Vibrate();
        ldDice.SetAnimSpeedByLongPressTime(held);
    }

    /// <summary>Somebody else holds the dice; only who is on turn can.</summary>
    public void SyncLongPress(string uid)
    {
        if (core.CharacterMgr.GetCurPlayer() is not { IsMe: false } pawn || pawn.RoomUserInfo?.Uid != uid || peer != null)
            return;
        peer = Time.Now;
        ldDice.LongPressStart(pawn);
    }

    void EndPress()
    {
        if (isLongPress)
            core.LudoMdu.CtrlGroup.SoundCtrl.StopLoop();
        inPressed = isLongPress = false;
    }

    /// <summary>Nobody holds the dice any more.</summary>
    public void Clear()
    {
        EndPress();
        if (peer != null)
            core.LudoMdu.CtrlGroup.SoundCtrl.StopLoop();
        peer = null;
        PlayDiceNumberVFX(null, 0);
    }
}
