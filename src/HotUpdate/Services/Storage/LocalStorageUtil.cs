using System.Collections.Generic;

/// <summary>Small facts kept between runs.</summary>
public static class LocalStorageUtil
{
    public const string WelcomeShakeTipKey = "WelcomeShakeTipKey";
    public const string InviteFriendFinishedPrefKey = "InviteFriendFinishedPrefKey";
    public const string SendStatusSuccessKey = "SendStatusSuccessKey";
    public const string SendStatusSuccessCloseKey = "SendStatusSuccessCloseKey";
    public const string UnityGlobalDynamicConfigKey = "UnityGlobalDynamicConfigKey";
    public const string UnityDeleteStatusKey = "UnityDeleteStatusKey";
    public const string UnityHasStateFileNameKey = "UnityHasStateFileNameKey";
    public const string IsFirstTimeEditLullenKey = "isFirstTimeEditLullenKey";
    public const string IsSuperKivOn = "IsSuperKivOn";
    public const string SuperKivWhiteList = "SuperKivWhiteList";
    public const string IsKivDecorationOn = "IsKivDecorationOn";
    public const string KivDecorationWhiteListKey = "KivDecorationWhiteList";

    public static bool GetWelcomeShakeTipFlag(string uid) => LocalStorage.GetBool(WelcomeShakeTipKey + uid);
    public static void SetWelcomeShakeTipFlag(string uid) => LocalStorage.SetBool(WelcomeShakeTipKey + uid, true);

    public static bool GetInviteFriendFinishedFlag(string uid) => LocalStorage.GetBool(InviteFriendFinishedPrefKey + uid);
    public static void SetInviteFriendFinishedFlag(string uid) => LocalStorage.SetBool(InviteFriendFinishedPrefKey + uid, true);
    public static void DeleteInviteFriendFinishedFlag(string uid) => LocalStorage.Delete(InviteFriendFinishedPrefKey + uid);

    public static bool GetSendStatusSuccessFlag() => LocalStorage.GetBool(SendStatusSuccessKey);
    public static void SetSendStatusSuccessFlag(bool flag) => LocalStorage.SetBool(SendStatusSuccessKey, flag);

    public static bool GetSendStatusSuccessCloseFlag() => LocalStorage.GetBool(SendStatusSuccessCloseKey);
    public static void SetSendStatusSuccessCloseFlag(bool flag) => LocalStorage.SetBool(SendStatusSuccessCloseKey, flag);

    public static bool GetUnityGlobalDynamicConfigFlag() => LocalStorage.GetBool(UnityGlobalDynamicConfigKey);
    public static void SetUnityGlobalDynamicConfigFlag(bool flag) => LocalStorage.SetBool(UnityGlobalDynamicConfigKey, flag);

    public static bool GetUnityDeleteStatusFlag() => LocalStorage.GetBool(UnityDeleteStatusKey);
    public static void SetUnityDeleteStatusFlag(bool flag) => LocalStorage.SetBool(UnityDeleteStatusKey, flag);

    public static string GetHasStateFileName() => LocalStorage.GetString(UnityHasStateFileNameKey, null);
    public static void SetHasStateFileName(string name) => LocalStorage.SetString(UnityHasStateFileNameKey, name);
    public static void DeleteHasStateFileName() => LocalStorage.Delete(UnityHasStateFileNameKey);

    public static bool GetIsFirstTimeEditLullen() => LocalStorage.GetBool(IsFirstTimeEditLullenKey);
    public static void SetIsFirstTimeEditLullen(bool flag) => LocalStorage.SetBool(IsFirstTimeEditLullenKey, flag);

    public static bool GetSuperKivOn() => LocalStorage.GetBool(IsSuperKivOn);
    public static void SetSuperKivOn(bool flag) => LocalStorage.SetBool(IsSuperKivOn, flag);

    public static List<string> GetSuperKivWhiteList() => LocalStorage.GetObject<List<string>>(SuperKivWhiteList) ?? [];
    public static void SetSuperKivWhiteList(List<string> list) => LocalStorage.SetObject(SuperKivWhiteList, list);

    public static bool KivDecorationOn
    {
        get => LocalStorage.GetBool(IsKivDecorationOn);
        set => LocalStorage.SetBool(IsKivDecorationOn, value);
    }

    public static List<string> KivDecorationWhiteList
    {
        get => LocalStorage.GetObject<List<string>>(KivDecorationWhiteListKey) ?? [];
        set => LocalStorage.SetObject(KivDecorationWhiteListKey, value);
    }
}
