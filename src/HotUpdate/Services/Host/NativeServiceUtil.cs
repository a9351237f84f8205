using System;
using System.Collections.Generic;

/// <summary>A start-up task that asks the host something.</summary>
public interface IHostQuery
{
    bool Success { get; set; }
    bool IsStopRequested { get; }
}

/// <summary>The host's account, membership and configuration services.</summary>
public static partial class NativeServiceUtil
{
    public const string NativeAccountService = "NativeAccountService";
    public const string GetLocalUserInfoAction = "getLocalUserInfo";
    public const string GetEcoSystemStateAction = "getEcoSystem";
    public const string MembershipService = "MembershipService";
    public const string GetVipQuerySwitchAction = "querySwitch";
    public const string GetVipQueryInfoAction = "getVipType";
    public const string GetAreaInformationAction = "getAreaInformation";

    public static void NotifyNANewUserInfo(int registerFlowBlockingPhase) =>
        NotifyNANewUserInfo(new Dictionary<string, object> { ["register_flow_blocking_phase"] = registerFlowBlockingPhase });

    public static void NotifyNANewUserInfo(Dictionary<string, object> paramDic) =>
        NativeManager.SendNativeService(NativeAccountService, "updateUserInfo", paramDic);

    /// <summary>The callback gets null when the host has nothing readable.</summary>
    public static CancellableCallback<LocalUserInfoMsg> QueryLocalUserInfo(Action<LocalUserInfoMsg> callback)
    {
        var cancellable = new CancellableCallback<LocalUserInfoMsg>(callback);
        var call = NativeManager.SendNativeService(NativeAccountService, GetLocalUserInfoAction);
        if (call != null)
            call.completed += () => cancellable.Invoke(Read<LocalUserInfoMsg>(call, out _));
        return cancellable;
    }

    public static void QueryEcoSystemState(IHostQuery task, Action<EcoSystemStateMsg> callBack) =>
        Ask(NativeAccountService, GetEcoSystemStateAction, null, task, callBack);

    public static void GetVipQuerySwitch(IHostQuery task, Action<VipSwitchMsg> callBack) =>
        Ask(MembershipService, GetVipQuerySwitchAction, null, task, callBack);

    public static void GetVipQueryInfo(IHostQuery task, Action<VipInfoMsg> callBack) =>
        Ask(MembershipService, GetVipQueryInfoAction, null, task, callBack);

    public static void GetGlobalConfig(IHostQuery task, Action<GlobalConfig> callback) => Ask<GlobalConfig>(
        "AppConfig",
        "getDynamicConfig",
        new Dictionary<string, string> { ["conf_id"] = "u3d_global_config", ["type"] = "normal" },
        task,
        callback,
        text => Log.Info("GetGlobalConfig: " + text));

    // The task counts as done whatever the host answers, unless it was stopped.
    static void Ask<T>(string service, string action, object parameters, IHostQuery task, Action<T> callback, Action<string> onText = null) where T : class
    {
        var call = NativeManager.SendNativeService(service, action, parameters);
        if (call == null)
            return;
        call.completed += () =>
        {
            if (task is { IsStopRequested: true })
                return;
            var answer = Read<T>(call, out string text);
            if (answer != null)
                onText?.Invoke(text);
            callback?.Invoke(answer);
            if (task != null)
                task.Success = true;
        };
    }

    static T Read<T>(ServiceBusCaller.AsyncService call, out string text) where T : class
    {
        text = "";
        if (!call.IsValid)
            return null;
        text = Json.TextOf(call.Result);
        if (text == "")
            return null;
        try
        {
            return Json.Read<T>(text);
        }
        catch (Exception e)
        {
            YLog.Error(e, $"NativeServiceUtil {typeof(T).Name}");
            return null;
        }
    }
}
