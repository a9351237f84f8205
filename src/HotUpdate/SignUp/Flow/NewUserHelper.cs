using System.Collections.Generic;
using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

public static class NewUserOnboardingConstant
{
    /// <summary>Before the user's id: how far they got.</summary>
    public const string KEY_REGISTERNODE = "key_registernode_";
}

/// <summary>How far somebody got, by user; the phone app hears of each step.</summary>
public static class NewUserHelper
{
    public static string GetKey(string userId) => NewUserOnboardingConstant.KEY_REGISTERNODE + userId;

    public static void SaveRegisterNode(NewUserOnboardingMdu mdu, RegisterFlowBlockingProgress progress)
    {
        LocalStorage.SetInt(GetKey(mdu.Params.UserId), (int)progress);
        LocalStorage.Save();
        NativeServiceUtil.NotifyNANewUserInfo((int)progress);
    }

    public static void DeleteRegisterNode(NewUserOnboardingMdu mdu)
    {
        LocalStorage.Delete(GetKey(mdu.Params.UserId));
        LocalStorage.Save();
    }

    /// <summary>Where the flow goes on: at the card, the questions or the dressing.</summary>
    public static RegisterFlowBlockingProgress GetRegisterNode(NewUserOnboardingMdu mdu) =>
        LocalStorage.GetInt(GetKey(mdu.Params.UserId), 1) switch
    {
        >= 3 => RegisterFlowBlockingProgress.UnCompleteDressUp,
        2 => RegisterFlowBlockingProgress.UnCompleteAnswer,
        _ => RegisterFlowBlockingProgress.UnCompleteGender,
    };

    public static void SendNativeCompleteBasicInfo(Dictionary<string, object> basicInfo) =>
        NativeServiceUtil.NotifyNANewUserInfo(basicInfo);
}
