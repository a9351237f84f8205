/*
 * Lets the user choose expressions, moves and poses in a room, together with a text line drawn by
 * the phone app. A chosen card is marked as loading and broadcast; the room answers with a result
 * message and one that ends the loading mark. The phone app reports its input line as a status,
 * which shows the lower area, hides it or closes the panel. Other features can take the screen for
 * a while, during which the panel closes that line itself and must not take the answer for the
 * user leaving.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>Feelings, moves and poses for one's avatar in a room, with the phone app's short line to write in above them.</summary>
public class EmotionActionPanel : UIPanelViewRef<APP.EmotionActionPanelRef>
{
    enum EmotionActionPanelState { None, Input, Exit }

    const string GetKnapsackCategoryListUrl = "api/proxy/economy-go/asset/getspaceinteractmenu_combine",
        GetKnapsackCategoryDetailListUrl = "api/proxy/economy-go/asset/getspaceinteractasset_combine", InputChanged = "kFieldChatIMActionComponentElementNotification";

    /// <summary>Nothing more is to be told of feelings and moves.</summary>
    const int Feelings = 24, Moves = 25;
    const float HeightShare = 628f / 1624;

    /// <summary>
    /// The two lists pair up by place: what closes the input line has a counterpart that brings it
    /// back. A message added to one needs its partner in the other, or the line stays closed.
    /// </summary>
    static readonly int[] takesOver = [MsgType.ShowGetFlowerSeed, MsgType.ContainerEnterEdit, MsgType.ContainerEnterPreview, MsgType.UIShowWaiting],
        givesBack = [MsgType.ShowGetFlowerSeedEnd, MsgType.ContainerExitEdit, MsgType.ContainerExitPreview, MsgType.UIHideWaiting];

    readonly HashSet<string> loadingAssetIdList = [], selectedAssetIdList = [];
    /// <summary>
    /// The panel's share of the screen, sent to the phone app as the height its line sits at: a
    /// screen 2436 high gives 942. It is read once, when the panel is made.
    /// </summary>
    readonly float _panelHeight = Screen.Height * HeightShare;
    EmotionActionPanelState _currentState;
    /// <summary>
    /// _hideTag marks that the panel closed the input line itself, so that one exit status is to be
    /// swallowed. _isClearPropSuccess carries the outcome of a clearing broadcast back to the
    /// method that sent it.
    /// </summary>
    bool _hideTag, _isClearPropSuccess;
    Card _currentSelectItem;
    string _currentSelectItemAssetId;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static UIManager Panels => UIManager.Instance;
    static string Me => DataManager.GetMyUid();

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.OkBtnText.Text = App.Common.Localization.LanguageManager.Instance.GetStringForKey("global_operate_general_top_that");
        viewRef.BackBtn.OnClick.Add(_onBackBtnClick);
        viewRef.BtnClear.OnClick.Add(OnBtnClearClickRoom);
        viewRef.BtnSwitch.OnClick.Add(_OnSwitchBtnClickRoom);
        viewRef.BtnDetail.OnClick.Add(_OnDetailBtnClickRoom);
        Life.Hear<PropUseType, Dictionary<string, string>>(MsgType.RoomKnapsackMutuallyExclusiveResult, ReturnMutuallyExclusiveResult);
        Life.Hear<string>(MsgType.KnapsackCloseAssetLoadingAnim, OnCloseAssetLoadingAnim);
        Life.Hear(MsgType.ClearKnapsakPropFailed, OnClearKnapsakPropFailed);
        ChatInit();
    }

    void ChatInit()
    {
        Life.HearHost(InputChanged, _HandleNaInputStateChange);
        foreach (int message in takesOver)
            Life.Hear(message, OnGetFlowerSeed);
        foreach (int message in givesBack)
            Life.Hear(message, OnGetFlowerSeedEnd);
        _ShowNaInputLayout();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Matched by the call with false in OnClose.
        NetManager.Instance.RoomNet.CoverTalk(true);
        Init();
        // With no furniture of one's own and nothing playing, the switch and clear buttons are
        // left as they are.
        if (RoomTool.GetOwnFurnitureID(Me).Count == 0 && !IsPlaying)
            return;
        viewRef.BtnSwitch.SceneObject.SetActive(RoomTool.GetAllExtraAnimCount(Room.SpaceId) > 0);
        viewRef.BtnClear.SceneObject.SetActive(true);
    }

    static bool IsPlaying => Room.GetGuestInfoByUid(Me) is { } me && (me.PersistentAnimation is { Count: > 0 } || me.PoseAnimation is { Count: > 0 });

    /// <summary>
    /// Hands the menu its addresses and first parameters. Taps on its cards come back through
    /// OnAssetClickCallBack.
    /// </summary>
    void Init() => viewRef.CommonAnimCategoryItem.SetData(new()
    {
        categoryType = CategoryType.ThreeLevelMenu, uiType = UIType.EmotionActionPanel, assetClickCallBack = OnAssetClickCallBack,
        CommonAnimCategoryListUrl = GetKnapsackCategoryListUrl, CommonAnimCategoryAssetListUrl = GetKnapsackCategoryDetailListUrl,
        param = new()
        {
            ["last_id"] = 0, ["vip_entrance_switch"] = DataManager.GetMyModel().GetIsInVipArea() ? "on" : "off",
            ["economic_entrance_switch"] = DataManager.GetMyModel().IsEcoSystemEnable() ? "on" : "off",
        },
    });

    void TellInput(bool isActive) => NativeManager.SendNativeService("FieldChatService", "fieldChatGroupSimple", new
    {
        display_mode = "light", active = isActive, field_chat_id = Room.CurChatRoomGroupID, gid = Room.CurChatRoomGId, bottom_height = _panelHeight,
    });

    void _ShowNaInputLayout()
    {
        // Starts again from None, so the lower area is visible before the phone app is told to
        // show its line.
        _currentState = EmotionActionPanelState.None;
        _HandleStatusChange();
        TellInput(true);
    }

    void _CloseNaInputLayout() => TellInput(false);

    void _HandleStatusChange()
    {
        if (_currentState == EmotionActionPanelState.Exit)
            _onBackBtnClick();
        else
            viewRef.BottomArea.SetActive(_currentState == EmotionActionPanelState.None);
    }

    /// <summary>
    /// The body may be a parsed object or text to parse. An unknown or missing status keeps the
    /// current state.
    /// </summary>
    void _HandleNaInputStateChange(object body)
    {
        int status = (int?)(body as JObject ?? Json.Read<JObject>(body?.ToString() ?? ""))?["status"] ?? 0;
        _currentState = status switch
        {
            1 => EmotionActionPanelState.None, 2 => EmotionActionPanelState.Input, 3 => EmotionActionPanelState.Exit, _ => _currentState,
        };
        // This exit is the echo of the panel's own closing. It is turned into None, which keeps
        // the panel open, and the tag is cleared so that the next exit counts.
        if (_currentState == EmotionActionPanelState.Exit && _hideTag)
            (_hideTag, _currentState) = (false, EmotionActionPanelState.None);
        _HandleStatusChange();
    }

    void OnGetFlowerSeed()
    {
        _CloseNaInputLayout();
        _hideTag = true;
    }

    void OnGetFlowerSeedEnd() => _ShowNaInputLayout();

    /// <summary>
    /// Reached from the back button and from an exit status alike. It also puts the camera and the
    /// room's mode back to normal.
    /// </summary>
    void _onBackBtnClick()
    {
        Panels.CloseUI(UIType.EmotionActionPanel);
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        RoomTool.EnterWaitInputOperateState();
    }

    void OnAssetClickCallBack(Card item)
    {
        string assetId = item.GetFirstAssetId();
        YLog.Debug($"{assetId} {item.GetFirstObjectId()}");
        if (!Room.RoomIsOnStageByUid(Me))
        {
            YLog.Error("Is not on Stage");
            return;
        }
        // Also refuses when there is no room world or sync component, since null isn't true.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomSync(Room.SpaceId)?.RoomSyncModuel?.CanPostSyncMsg() != true)
        {
            Panels.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        (_currentSelectItem, _currentSelectItemAssetId) = (item, assetId);
        ShowDetailButton();
        // Cleared first, so at most one card is marked as loading, the one tapped last.
        loadingAssetIdList.Clear();
        loadingAssetIdList.Add(assetId);
        RefreshMarks();
        // Sent after the marks are set: an answer that comes during the broadcast can then clear
        // the loading mark, and isn't overwritten by it.
        Messenger.Broadcast(MsgType.RoomKnapsackClick, assetId, item.GetFirstObjectId() ?? item.GetObjectId() ?? "");
    }

    public int GetCurMenuType() => viewRef.CommonAnimCategoryItem.GetCurrentMenuType();

    // No goods page tells more of what costs nothing.
    void ShowDetailButton() => viewRef.BtnDetail.SceneObject.SetActive(GetCurMenuType() is not (Feelings or Moves) && _currentSelectItem?.GetFirstObjectId() is { Length: > 0 });

    void RefreshMarks() => viewRef.CommonAnimCategoryItem.RefreshAssetItemState(selectedAssetIdList, loadingAssetIdList);

    /// <summary>
    /// The buttons change on success alone. The loading mark isn't taken off here but in
    /// OnCloseAssetLoadingAnim; this just redraws the marks.
    /// </summary>
    void ReturnMutuallyExclusiveResult(PropUseType result, Dictionary<string, string> returned)
    {
        if (result == PropUseType.LoadAssetFailure)
            Panels.ShowMessageWithKey("global_toast_server_popup_error");
        else if (result == PropUseType.NoSpace)
            Panels.ShowMessageWithKey("kzone_personalspace_knapsack_toast_noposition");
        else if (result == PropUseType.Success)
        {
            viewRef.BtnSwitch.SceneObject.SetActive(RoomTool.GetAllExtraAnimCount(Room.SpaceId) > 0);
            ShowDetailButton();
            viewRef.BtnClear.SceneObject.SetActive(true);
        }
        RefreshMarks();
    }

    void OnCloseAssetLoadingAnim(string assetId)
    {
        // Clears the whole set whatever id comes in, which suffices as it holds one id at most.
        loadingAssetIdList.Clear();
        RefreshMarks();
    }

    void OnClearKnapsakPropFailed() => _isClearPropSuccess = false;

    /// <summary>The room's mode does it, and tells the server.</summary>
    void OnBtnClearClickRoom()
    {
        if (RoomTool.GetRoomAvatarView(Room.SpaceId) == null)
            return;
        // Success is assumed, and OnClearKnapsakPropFailed turns it to false if the failure
        // message comes while the broadcast runs. This relies on listeners being called before
        // Broadcast returns, and on the flag being set before it.
        _isClearPropSuccess = true;
        Messenger.Broadcast(MsgType.ClearKnapsakProp);
        // After a failure the selection and buttons stay, as the avatar still has what it had.
        if (!_isClearPropSuccess)
        {
            Panels.ShowMessageWithKey("kzone_personalspace_knapsack_toast_noposition");
            return;
        }
        (_currentSelectItem, _currentSelectItemAssetId) = (null, null);
        viewRef.LullenLayout.SceneObject.SetActive(false);
        RefreshMarks();
        foreach (var button in new[] { viewRef.BtnSwitch, viewRef.BtnDetail, viewRef.BtnClear })
            button.SceneObject.SetActive(false);
    }

    void _OnSwitchBtnClickRoom() => Messenger.Broadcast(MsgType.RoomSwitchAnim);

    void _OnDetailBtnClickRoom()
    {
        if (_currentSelectItem != null)
            NativeUtil.ShowItemDetail(new() { sku_id = "", asset_id = _currentSelectItemAssetId, show_buy = false, is_half = true, previousPage = "PageDecorate" });
    }

    public override void OnClose()
    {
        // Closes the phone app's line along with the panel, since it isn't part of this panel and
        // wouldn't go by itself.
        _CloseNaInputLayout();
        NetManager.Instance.RoomNet.CoverTalk(false);
        base.OnClose();
    }
}
