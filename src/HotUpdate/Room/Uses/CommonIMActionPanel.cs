/*
 * Lists the avatar's actions page by page and sends a chosen one to the room. SetData fetches the
 * first page and places the panel above the input line; the end of a drag asks for the next page
 * and appends it. Cells broadcast taps, which OnActionChatClick checks against the room's state
 * before passing them on. Update watches for a press outside the list and closes panel and
 * keyboard together.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

public class CommonIMActionParams : OpenUIParams
{
    public CommonIMActionPanel.OpenType curType;
}

/// <summary>What one's avatar can do, above the phone app's line to write in. A tap beside it closes both.</summary>
public class CommonIMActionPanel : UIPanelViewRef<APP.CommonIMActionPanelRef>
{
    public enum OpenType { Floating = 1, SimpleField, Room }

    public static readonly string ActionListUrl = "api/proxy/economy-go/asset/getsmallfieldchatasset",
        ActionListUrl_Room = "api/proxy/economy-go/asset/getbigfieldchatasset", ActionListUrl_Floating = "api/proxy/economy-go/asset/getfloatingchatasset";

    const string Ground = "ScrollBg";
    /// <summary>
    /// A last_id of -1 means there are no more pages. The other two are sent as show_type,
    /// depending on how the panel was opened.
    /// </summary>
    const int End = -1, InRooms = 14, Elsewhere = 15;
    const float CanvasHeight = 1624;

    [Runtime] CommonIMActionParams curParams;
    [Runtime] FloatingActionData _actionData;
    Lifetime asking;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear<AssetData>(MsgType.CommonActionItemClick, OnActionChatClick);
        viewRef.ScrollRect.onScrollEndDrag = _ => AskForMore();
        viewRef.ScrollRect.provideData = (cell, index) => cell.SceneObject.GetOrAdd<CommonActionItem>().Init(_actionData.asset_list[index], index);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Must be set before the request, whose address and show_type depend on it.
        curParams = curUIParams as CommonIMActionParams;
        ActionListReq(0, page =>
        {
            _actionData = page;
            if (page.asset_list is { } list)
                viewRef.ScrollRect.EnsureSize<CommonActionItem>(list.Count, false);
        });
        if (args is [float height, float width, ..])
            StandOn(height, width);
    }

    /// <param name="height">How far up the phone app's line reaches.</param>
    /// <param name="width">Of the line; 0 for all of the window.</param>
    public void StandOn(float height, float width)
    {
        var ground = viewRef.ScrollBg.Rect;
        ground.AnchoredPosition = ground.AnchoredPosition with { Y = height };
        // The width is stored as a difference from the parent's. In a parent of 750, a line of 600
        // gives -150; a line of 800 is held at 0, so the panel never grows wider than its parent.
        ground.SizeDelta = ground.SizeDelta with { X = width == 0 ? 0 : Math.Min(width - ((RectTransform)ground.Parent).Size.X, 0) };
        // Tells the top edge in screen pixels. A height of 100 and a list of 712 make 812 of 1624,
        // so half the screen's height.
        Messenger.Broadcast(MsgType.CommonActionPanelShow, (height + ground.Rect.Height) / CanvasHeight * Screen.Height);
    }

    void AskForMore()
    {
        if (_actionData != null && _actionData.last_id != End)
            ActionListReq(_actionData.last_id, page =>
            {
                // An empty page leaves both list and last_id alone, so the next drag asks for the
                // same page again.
                if (page.asset_list is not { Count: > 0 } more)
                    return;
                (_actionData.asset_list ??= []).AddRange(more);
                _actionData.last_id = page.last_id;
                viewRef.ScrollRect.EnsureSize<CommonActionItem>(_actionData.asset_list.Count, true);
            });
    }

    /// <summary>
    /// SimpleField and missing parameters both take the default address.
    /// </summary>
    string GetRequestPath() => curParams?.curType switch
    {
        OpenType.Floating => ActionListUrl_Floating,
        OpenType.Room => ActionListUrl_Room,
        _ => ActionListUrl,
    };

    Dictionary<string, object> GetRequestParams(int last_id) => new()
    {
        ["last_id"] = last_id, ["show_type"] = curParams?.curType == OpenType.Room ? InRooms : Elsewhere,
        ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch, ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch,
    };

    /// <summary>
    /// The first page and later ones share the asking lifetime. A failed answer never reaches the
    /// callback, so the list shown stays. The picture domain is set before the callback, because
    /// cells read it as they are filled.
    /// </summary>
    void ActionListReq(int last_id, Action<FloatingActionData> callback) =>
        Life.Instead(ref asking).Fetch<FloatingActionData>(GetRequestPath(), GetRequestParams(last_id), answer =>
        {
            if (!answer.IsGood)
                return;
            if (!string.IsNullOrEmpty(answer.Value.cdn_domain))
                GlobalNet.imageDomain = answer.Value.cdn_domain;
            callback(answer.Value);
        });

    void Update()
    {
        // The list's background is recognised by its object name, so Ground has to match the name
        // in the layout, or presses on the list would close the panel too.
        if (!viewRef.ScrollRect.SceneObject.IsActive || !Input.IsPointerPressed || RaycastUtility.IsPointerOverUIObject(Ground))
            return;
        Close();
        RoomTool.RoomNetHideKeyBoard();
        Messenger.Broadcast(MsgType.CommonIMAniPanelClose);
    }

    /// <summary>
    /// Being off stage is answered with a notice. Outside one's own home, or in another room mode,
    /// the tap is dropped without a word.
    /// </summary>
    static void OnActionChatClick(AssetData data)
    {
        if (!RoomTool.IsRoomExpressionState())
            return;
        string me = DataManager.GetMyUid();
        if (!DataManager.Instance.RoomDataModule.RoomIsOnStageByUid(me))
            UIManager.Instance.ShowMessage(LanguageManager.Instance.GetStringForKey("mine_personalspace_decorate_toast_expression_noaccess"));
        else if (RoomTool.IsInHome(me))
            Messenger.Broadcast(MsgType.RoomExpressionClick, data.GetFirstAssetId(), "");
    }

    public override void OnClose()
    {
        base.OnClose();
        Messenger.Broadcast(MsgType.CommonActionPanelHide);
        // The room is sent back to waiting for input just if it is still in the expression mode;
        // another mode entered meanwhile is left alone.
        if (RoomTool.IsRoomExpressionState())
            RoomTool.EnterWaitInputOperateState();
    }
}
