/*
 * Writes debug lines that join the tag, the step and its details with double underscores. The step
 * methods that go through Write differ just in name: the name becomes the step, and Tell turns the
 * argument into JSON with userSig masked.
 */
using System.Linq;
using System.Runtime.CompilerServices;

/// <summary>The steps of a search and a meeting, for whoever looks for a fault in them.</summary>
public static class FloatingProcessLogHelper
{
    const string Tag = "FloatingProcess";

    public static void StartMatching(object about) => Write(about);
    public static void MatchingSucess(object about) => Write(about);
    public static void StartMeeting(object about) => Write(about);
    public static void FloatingIdentityPublicNotification(object about) => Write(about);
    public static void FloatingInviteIdentityPublicNotification(object about) => Write(about);
    public static void FloatingStageChange(object about) => Write(about);
    public static void FloatingMeetingScenery(object about) => Write(about);
    public static void FloatingNetworkStatusChanges(object about) => Write(about);
    public static void ImMessageReceived(object about) => Write(about);
    public static void StartConference(object about) => Write(about);
    public static void StopConference(object about) => Write(about);
    public static void FloatingEndMessage(object about) => Write(about);
    public static void ShowFloatingInviteDialog(object about) => Write(about);
    public static void FloatingChangesNumberRoute(object about) => Write(about);
    public static void ClickAvatarName(object about, string action) => YLog.Debug($"{Tag}__{nameof(ClickAvatarName)}__{about}\t{action}");

    /// <summary>
    /// CallerMemberName fills step with the calling method's name, so renaming a step method
    /// renames it in the log too. StartMatching(null) gives FloatingProcess__StartMatching__{}.
    /// </summary>
    static void Write(object about, [CallerMemberName] string step = "") => YLog.Debug($"{Tag}__{step}__{Tell(about)}");

    /// <summary>Without what opens the voice channel.</summary>
    static string Tell(object about)
    {
        if (about == null)
            return "{}";
        var told = Json.ToToken(about);
        // Matches userSig at any depth. ToList finishes the search first, because Replace changes
        // the tree that the query would still be walking.
        foreach (var key in told.SelectTokens("$..userSig").ToList())
            key.Replace("***");
        return Json.Write(told);
    }
}
