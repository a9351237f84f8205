using System;
using System.Linq;
using System.Numerics;

namespace KivoroGame;

/// <summary>One throws by tapping one's own pawn; who holds it shakes the dice, as all can see.</summary>
public class LdDiceController(LdCore core)
{
    const float longPressDuration = .5f, Reach = 1.5f, Chest = 1.2f;

    bool inPressed, isLongPress;
    double pressTime;

    bool IsOn(LdCharacter pawn) => PointerTo(pawn) < Reach;

    /// <summary>How far the pointer is from a pawn, as large as the board is in the picture.</summary>
    float PointerTo(LdCharacter pawn)
    {
        var camera = core.Cameras.mainCamera;
        var place = camera.WorldToScreen(pawn.Avatar.Transform.Position + Vector3.UnitY * Chest);
        return Vector2.Distance(new(place.X, place.Y), Input.PointerPosition) / Screen.Height * 2 * camera.OrthographicSize;
    }

    /// <summary>Null for none.</summary>
    public LdCharacter Pointed => core.CharacterMgr.listPlayer.Where(IsOn).MinBy(PointerTo);

    public void Update()
    {
        if (!core.CanRoll || core.Cameras.isPinch || core.CurPlayer is not { } pawn)
        {
            Clear();
            return;
        }
        if (Input.IsPointerPressed && !RaycastUtility.IsPointerOverUIObject() && IsOn(pawn))
            (inPressed, isLongPress, pressTime) = (true, false, Time.Now);
        if (!inPressed)
            return;
        float held = (float)(Time.Now - pressTime);
        if (Input.IsPointerReleased)
        {
            bool isOn = IsOn(pawn);
            bool wasLong = held >= longPressDuration;
            Clear();
            if (wasLong || isOn)
                core.NetMgr.RequestRoll(wasLong, wasLong ? held : 0);
        }
        else if (held >= longPressDuration && !isLongPress)
        {
            isLongPress = true;
            Shake(pawn);
            core.NetMgr.RequestLongRoll();
        }
    }

    /// <summary>Somebody else holds the dice; only who is on turn can.</summary>
    public void SyncLongPress(string uid)
    {
        if (core.CurPlayer is { IsMe: false } pawn && pawn.RoomUserInfo?.Uid == uid)
            Shake(pawn);
    }

    void Shake(LdCharacter pawn)
    {
        core.Sounds?.PlayLudoSfxByKey("sound_flying_dice_long", true);
        pawn.Play(AnimState.anim_dice_longpress, true, () => core.CurDice.PrePare(pawn, "Kiv_game_flight_throw_003_LP"));
    }

    public void Clear()
    {
        if (isLongPress)
            core.Sounds?.StopLoop();
        inPressed = isLongPress = false;
    }
}
