/*
 * Turns the phone's answer about the microphone into a yes or no, and switches one's sound in the
 * room by it. OpenMicrophone queries first, requests only when the query says no, and unmutes
 * through the room manager after a yes from either.
 */
using System;

namespace KivoroGame;

/// <summary>Whether the phone lets one speak: it may ask the user.</summary>
public static class LudoAuthorizationHelper
{
    const string Scene = "LudoGameScene";

    public static void QueryAuthorizationMicrophone(Action<bool> then) => Tell(AuthorizationServiceHelper.QueryAuthorization(AuthorizationType.Microphone), then);

    public static void RequestAuthorizationMicrophone(string previousScene, Action<bool> then) => Tell(AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Microphone, previousScene), then);

    /// <summary>
    /// Limited access counts as a yes and a failed call as a no, so the caller needs no error path
    /// of its own.
    /// </summary>
    static void Tell(ICallbackWaitResult<AuthorizationStatus> asked, Action<bool> then) =>
        asked.AddCallback(status => then(status is AuthorizationStatus.Granted or AuthorizationStatus.Limited), _ => then(false));

    /// <summary>As the button in the room and in the round wants it.</summary>
    /// <param name="then">Whether one is heard now.</param>
    public static void OpenMicrophone(LudoMdu mdu, bool isOn, Action<bool> then)
    {
        var room = mdu.GameRoomMgr;
        if (!isOn || !room.MayTalk)
        {
            // Switching off, or a room where MayTalk is false, goes straight to the room without
            // asking the phone.
            room.MuteAudio(!isOn, then);
            return;
        }
        QueryAuthorizationMicrophone(mdu.Life.Guard<bool>(isGranted =>
        {
            if (isGranted)
                room.MuteAudio(false, then);
            else
                RequestAuthorizationMicrophone(Scene, mdu.Life.Guard<bool>(isAllowed =>
                {
                    if (isAllowed)
                        room.MuteAudio(false, then);
                    else
                        then(false);
                }));
        }));
    }
}
