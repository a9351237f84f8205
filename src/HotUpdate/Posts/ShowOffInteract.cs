using System.Collections;
using HotUpdate.Application.NAModuleManage;

/// <summary>Opens a new post for whoever may write one and is somewhere.</summary>
public class ShowOffInteract : Singleton<ShowOffInteract>
{
    /// <summary>What was tapped.</summary>
    public enum ShowOffContext { TabAvatar, TabActivityBubble, UserGuideBubble, BoopBubble, Square4600 }

    const string LogTag = "ShowOffInteract";

    Routine check;
    ServiceBusCaller.AsyncService opening;

    /// <summary>A second tap begins anew, or comes too late: the page opens once.</summary>
    public void OnShowOffClicked(ShowOffContext context, params object[] _) => Begin(context, false);

    /// <param name="isQuick">Held instead of tapped: begins with ready-made posts.</param>
    public void Begin(ShowOffContext context, bool isQuick)
    {
        if (opening is { IsDone: false } || NAModuleMgr.Instance.CurrentModule<ShowOffModuleEntry>() != null)
            return;
        TryAbortShowOff();
        check = CoroutineUtility.StartCoroutine(Check(context, isQuick));
    }

    public void TryAbortShowOff()
    {
        CoroutineUtility.StopCoroutine(check);
        check = null;
    }

    IEnumerator Check(ShowOffContext context, bool isQuick)
    {
        string tag = $"[{LogTag}][{context}]";
        HomePageLog.Log(tag + "---Begin");
        var permission = new PostPermission(tag);
        yield return permission.Ask();
        yield return permission.Locate();
        if (!permission.IsGiven)
            yield break;
        VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
        if (isQuick)
            Messenger.Broadcast(MsgType.TabLongTap);
        opening = NativeUtil.OpenShowOff(null, isQuick || context != ShowOffContext.TabAvatar ? "" : TabActivityOrSystemBubbleMgr.ConsumeActivityIdWhenClickTabAvatar(), isQuick);
        HomePageLog.Log(tag + "---End");
    }
}
