using System.Collections;
using System.Collections.Generic;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json;

/// <summary>Opens a new post for whoever may write one and is somewhere.</summary>
public class ShowOffInteract : Singleton<ShowOffInteract>
{
    /// <summary>What was tapped.</summary>
    public enum ShowOffContext { TabAvatar, TabActivityBubble, UserGuideBubble, BoopBubble, Square4600 }

    const string LogTag = "ShowOffInteract", NoPlace = "map_showoff_toast_gps";
    const double LongestSearch = 3;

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
        var state = DataManager.GetMyAvatarInfo()?.accountState;
        if (state is AccountState.Suspended or AccountState.Muzzled)
        {
            UIManager.Instance.ShowMessageWithKey(state == AccountState.Suspended ? "global_toast_account_frozen" : "global_toast_account_banned");
            yield break;
        }
        var permission = NativeManager.SendNativeService(NativeServiceUtil.NaSpeechService, "showOffPermission", null);
        if (permission != null)
            yield return permission;
        if (permission is not { IsValid: true })
        {
            YLog.Error(tag + "---End. Request failed.");
            yield break;
        }
        if (!IsAllowed(permission, tag))
            yield break;
        if (LocationMgr.Instance.LocationDetail == null)
        {
            double begun = Time.UnscaledNow;
            var search = LocationMgr.Instance.RequestLocation();
            while (search is { IsDone: false } && Time.UnscaledNow - begun <= LongestSearch)
                yield return null;
            if (search is not { IsDone: true } || LocationMgr.Instance.LocationDetail == null)
            {
                YLog.Error(tag + (search is { IsDone: false } ? "---End. Request location timeout." : "---End. No location."));
                UIManager.Instance.ShowMessageWithKey(NoPlace);
                yield break;
            }
        }
        VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
        if (isQuick)
            Messenger.Broadcast(MsgType.TabLongTap);
        opening = NativeUtil.OpenShowOff(null, isQuick || context != ShowOffContext.TabAvatar ? "" : TabActivityOrSystemBubbleMgr.ConsumeActivityIdWhenClickTabAvatar(), isQuick);
        HomePageLog.Log(tag + "---End");
    }

    static bool IsAllowed(ServiceBusCaller.AsyncService permission, string tag)
    {
        try
        {
            if (Json.Read<Dictionary<string, bool>>(Json.TextOf(permission.Result))?.TryGetValue("hasPermission", out bool isAllowed) != true)
                YLog.Error($"{tag}---End. e: no permission in the answer");
            else if (isAllowed)
                return true;
            else
                HomePageLog.Log(tag + "---End. No permission.");
        }
        catch (JsonException e)
        {
            YLog.Error($"{tag}---End. e: {e}");
        }
        return false;
    }
}
