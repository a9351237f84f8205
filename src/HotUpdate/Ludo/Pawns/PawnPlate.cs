/*
 * Keeps a label over one pawn. Messages set its text, its colour and two switches for whether it
 * may be seen; Follow applies the switches and sets place, direction and size, so it has to be
 * called again whenever pawn or camera has moved. The pawn needs its avatar before the first
 * Follow.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.Common;

namespace KivoroGame;

/// <summary>Whose pawn it is, above its head and legible from anywhere. Who sleeps or has gone, or never was, is pale: there the pawn goes by itself.</summary>
sealed class PawnPlate
{
    const float Height = 2.5f, Size = 3.8f, UsualView = 9, Smallest = .6f, Largest = 1.7f;

    static readonly Color ink = Color.Parse("#3B2A3A"), mine = Color.Parse("#D9433F"), pale = Color.Parse("#8C8497");

    readonly LdCharacter pawn;
    readonly WorldLabel name;
    /// <summary>
    /// Kept apart, so that the end of a story does not bring back names that were switched off.
    /// </summary>
    bool isVisible = true, isStory;

    public PawnPlate(LdCore core, LdCharacter pawn, Transform parent)
    {
        this.pawn = pawn;
        name = new SceneObject("Name", parent, ui: true).Add<WorldLabel>();
        (name.Markup, name.Weight, name.FontSize, name.Align, name.Anchor) = (false, 700, Size, TextAlign.Center, TextAnchor.Middle);
        (name.OutlineColor, name.OutlineWidth) = (Color.White, .3f);
        core.Life.Hear<LdPlayerInfo>(MsgType.LudoUpdatePlayerName, Tell);
        core.Life.Hear<bool>(MsgType.LudoUpdatePlayerVisible, isOn => isVisible = isOn);
        core.Life.Hear<bool>(MsgType.EnterTheStoryboardAct, isOn => isStory = isOn);
    }

    void Tell(LdPlayerInfo player)
    {
        // Each plate hears the message for any seat and takes only its own.
        if (player.PlayerSeatIndex != pawn.Seat)
            return;
        bool isAutomatic = player.controlMode == MoveControllMode.Automatic;
        name.Text = pawn.IsMe ? LanguageManager.Instance.GetStringForKey("ludo_avatar_name_me") : pawn.RoomUserInfo?.NickNameBySplit ?? "";
        name.Color = isAutomatic ? pale : pawn.IsMe ? mine : ink;
    }

    public void Follow(Camera camera)
    {
        bool isShown = isVisible && !isStory;
        name.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        var body = pawn.Avatar.Transform;
        // The height shrinks with the pawn: at half scale the name hangs 1.25 above it instead of
        // 2.5.
        name.Transform.Place(body.Position + Vector3.UnitY * (Height * body.LocalScale.X), camera.Transform.Rotation);
        // Grows with the view to stay legible, within limits: a view of 9 gives 1, one of 18 would
        // give 2 but stops at 1.7, and one of 4 stops at .6.
        name.Transform.LocalScale = new(Math.Clamp(camera.OrthographicSize / UsualView, Smallest, Largest));
    }
}
