/*
 * Gathers the names, route numbers, times and limits that the boat code shares. As constants they
 * are compiled into the code that uses them, so a changed value needs that code built again.
 */
namespace Boot.Module.Floating.MVC.Model;

/// <summary>Times are seconds.</summary>
public static class FloatingConst
{
    public const string
        FloatingModName = "Floating", FloatingBusinessId = "Floating",
        XEventUserInformationCompletionResult = "user_information_completion_result", KUserStartFloatingMatch = "kUserStartFloatingMatch";

    /// <summary>
    /// Voice and Text are compared with the RouteType sent by the server and have to match its
    /// numbers.
    /// </summary>
    public const int
        Voice = 1, Text = 2,
        HeartbeatIntervalTime = 15, UpdateMatchingTipsIntervalTime = 5, MaxNumberUserTag = 3, LongBubbleDisplayTime = 10, ShortBubbleDisplayTime = 5, CountdownAlarm = 60;

    /// <summary>After that many the next one is the last that is shown.</summary>
    public const int MaxNumInvitations = 2;

    /// <summary>
    /// VoiceRoomDefaultMusicVolume and NpcFlySpeed are no times.
    /// </summary>
    public const float
        VoiceRoomDefaultMusicVolume = 0.2f, InvitedStatusInterval = 30, GetOnlineNumInterval = 300, TimeOfDisplayOfMessageArea = 20, PublicIdentityDialogDuration = 10,
        BubbleDisappearTime = 10, DelayPlayVibrate = 2, NpcFlySpeed = 8;
}
