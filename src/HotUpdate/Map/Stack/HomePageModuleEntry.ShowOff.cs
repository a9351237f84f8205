/*
 * Leads from a tap or long tap on the tab's avatar or a bubble to a new post. OnShowOffClicked
 * starts ShowOffCoroutine and reports the tap; the coroutine asks for permission and place, checks
 * that the modules haven't changed meanwhile, and then broadcasts the long tap or pushes the
 * post's scene.
 */
using System.Collections;
using System.Collections.Generic;
using static ShowOffInteract;

namespace HotUpdate.Application.NAModuleManage;

// The avatar in the tab, or a bubble over it, leads to a new post.
public partial class HomePageModuleEntry
{
    const string Page = "PageMapFind";

    Lifetime showOff;

    /// <param name="isLongTap">Begins with ready-made posts.</param>
    /// <param name="otherParams">A bubble names its "ActivityId".</param>
    public void OnShowOffClicked(ShowOffContext context, bool isLongTap, IReadOnlyDictionary<string, object> otherParams = null)
    {
        if (!CanAct)
            return;
        Life.Instead(ref showOff).Run(ShowOffCoroutine(context, isLongTap, otherParams));
        string activity = TabActivityOrSystemBubbleMgr.CurrentShowingActivityId;
        // The pattern after "is" covers both contexts, so !isLongTap holds for either. Long taps
        // elsewhere and taps on other bubbles aren't reported.
        if (isLongTap && context == ShowOffContext.TabAvatar)
            BusinessTrackHelper.PressWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("show_off_card"));
        else if (!isLongTap && context is ShowOffContext.TabAvatar or ShowOffContext.TabActivityBubble)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("showoff_bottom_tab").SetParam("activity_name", "").SetActivityId(activity).SetParam("has_bubble", activity != "" ? "1" : "0"));
    }

    IEnumerator ShowOffCoroutine(ShowOffContext context, bool isLongTap, IReadOnlyDictionary<string, object> otherParams)
    {
        string tag = $"{LogTag}[ShowOffCoroutine({context}, {isLongTap})]";
        // Only the BoopBubble may start away from the map's square.
        if (context != ShowOffContext.BoopBubble && ShownModule != ModulesMgr.ModuleType.MapSquare)
        {
            HomePageLog.Log($"{tag}---End. Not in ModulesMgr.ModuleType.Square. {ShownModule}");
            yield break;
        }
        // Remembered across the waits: if it was 7 and is 8 afterwards, the user has moved on and
        // nothing opens. After a language choice it is read anew, so only changes during Locate
        // count.
        int version = _modulesMgr.Version;
        var permission = new PostPermission(tag);
        yield return permission.Ask();
        // Whoever was asked for a language has seen another page meanwhile.
        if (permission.HasSelectLanguage)
            version = _modulesMgr.Version;
        yield return permission.Locate();
        if (!permission.IsGiven)
            yield break;
        if (version != _modulesMgr.Version)
        {
            HomePageLog.Log($"{tag}---End. Version changed: {version} -> {_modulesMgr.Version}");
            yield break;
        }
        SquareVibrateHelper.PlayVibrate();
        // ActivityOf runs only on a short tap that passed all checks, so an abandoned or long tap
        // doesn't consume the tab's activity. A named "ActivityId" goes before the tab's, but the
        // BoopBubble joins nothing.
        if (isLongTap)
            Messenger.Broadcast(MsgType.TabLongTap);
        else
            _modulesMgr.Push(ModulesMgr.ModuleType.ShowOffScene, new ShowOffModule.CreateParam { ActivityId = ActivityOf(context, otherParams), OtherParams = otherParams });
    }

    /// <summary>What the post joins; empty for nothing.</summary>
    static string ActivityOf(ShowOffContext context, IReadOnlyDictionary<string, object> otherParams) =>
        context == ShowOffContext.BoopBubble ? ""
            : otherParams?.GetValueOrDefault("ActivityId") is string { Length: > 0 } named ? named
            : context == ShowOffContext.UserGuideBubble ? "" : TabActivityOrSystemBubbleMgr.ConsumeActivityIdWhenClickTabAvatar();
}
