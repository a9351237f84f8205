using System;

/// <summary>Panels that cover a scene, and the way out of it.</summary>
public static class ARUIHelper
{
    public static bool IsAnyUIActive(params UIType[] uiTypes) => Array.Exists(uiTypes, static type => UIManager.Instance.GetUI(type) is { } panel && panel.IsActive());

    /// <summary>Asks first.</summary>
    public static void OpenLeaveARPopUps(Action leaveAction) => UIManager.Instance.ShowUI(UIType.CommonDialogPanel2, new DialogActionParamWithIconText
    {
        TitleKey = "mine_profile_myandotherprofile_popup_leave", NoNeedCloseBtn = true,
        RightBlackBtn = new() { Key = "global_popupbutton_general_center_confirm", TextColor = Color.White, Action = leaveAction },
        LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_cancel", TextColor = Color.Black },
    });

    /// <summary>Leaves for the room of a place of the town.</summary>
    public static void EnterTheOnlinePOISpace(string poiSpaceId) => OpenLeaveARPopUps(() => NativeUtil.OpenEventSpace(poiSpaceId, "PageAR"));
}

public static class ARInputHelper
{
    /// <summary>The piece of furniture that was tapped; null for anything else.</summary>
    public static Furniture GetClickFurniture(Transform tsf) =>
        tsf.GetInParents<Furniture>() ?? tsf.GetInParents<EntityDestroyChecker>()?.GetInChildren<Furniture>();
}
