/*
 * Lets the user pick a chat background from a list, preview it in the scene behind and save it.
 * SetData takes the module and InitUI loads the cards; once the list asks for the default card,
 * OnProvideData selects and previews it. A tap runs through OnClick, which records the choice in
 * the panel and the model, recolours the controls and changes the scene. SaveBackground sends the
 * selected card to the server, and Leave closes the panel and pops the module. Several methods
 * resume after an await and check first whether the panel still exists.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.NAModuleManage;

namespace KivoroFramework;

using Item = (bool isVip, bool isNew, string id, string thumbUrl, string color);

public class IMBackgroundMainPanel : UIPanelViewRef<APP.IMBackgroundMainPanelRef>
{
    const string ForMembers = "chat_background_members", Page = "PageIMBgPreview", _BubbleAniAssetId = "25111003461010030000320";
    const float ScrollTime = 0.1f;

    readonly AssetHandleWrapperPool tool = new();
    List<Item> _items = [];
    int _defaultIndex;
    /// <summary>
    /// Set when the default card is first supplied, so that scrolling back to it later doesn't undo
    /// the user's own choice.
    /// </summary>
    bool _isDefaultApplied;

    public ImBackgroundMdu ImBackgroundMdu { get; private set; }
    public Item CurrentSelectBgData { get; private set; }

    public ChatBackGroundMsg CurrentSelectChatBackground => ImBackgroundMdu.Model.CurrentSelectChatBackGround;

    /// <summary>
    /// Opening the page without a background id counts as coming from the general settings; this
    /// goes into the tracking calls.
    /// </summary>
    bool IsFromGeneral => string.IsNullOrEmpty(CurrentSelectChatBackground.bgId);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Has to be set before InitUI, which reads the model and the net through it.
        ImBackgroundMdu = args.FirstOrDefault() as ImBackgroundMdu;
        InitUI();
        ImBackgroundBusinessTrackHelper.ExposePageImBackgroundPage(DataManager.IsVip(), IsFromGeneral ? "default" : CurrentSelectChatBackground.bgId, IsFromGeneral);
        PlayBubbleRollingAnimation();
    }

    protected override void AddMessageHandlers() => Life.Back(OnHandleBack);

    async void InitUI()
    {
        viewRef.SaveBackgroundDialog.SceneObject.SetActive(false);
        viewRef.BtnClose.onClick = Leave;
        viewRef.BtntSubmit.onClick = SaveBackground;
        // No card is selected yet, so the colours come from what the page was opened with.
        RefreshTheTheme(CurrentSelectChatBackground.isDark);
        try
        {
            _items = await ImBackgroundMdu.ImBackgroundNet.GetIMSingleChatAsset(Life);
        }
        catch (OperationCanceledException)
        {
            // The panel's life ended while the list was loading, which is no error and needs no
            // log.
            return;
        }
        catch (InvalidOperationException e)
        {
            // The page stays open with an empty list. No card is selected then, so the submit
            // button simply leaves.
            YLog.Error($"[IMBackgroundMainPanel] {e.Message}");
            return;
        }
        if (_items.Count == 0 || this == null)
            return;
        // The one in use is marked; without a choice that is the usual room.
        string chosen = ImBackgroundMdu.Model.TappedCard ?? CurrentSelectChatBackground.bgId;
        _defaultIndex = _items.FindIndex(item => item.id == chosen);
        // The chosen id isn't among the cards: take the first card that isn't for members. If
        // there is none either, FindIndex gives -1 and Math.Max makes it 0.
        if (_defaultIndex < 0)
            _defaultIndex = Math.Max(0, _items.FindIndex(item => !item.isVip));
        var list = viewRef.SRectHor;
        list.provideData = OnProvideData;
        list.EnsureSize<IMBackgroundItem>(_items.Count, false);
        await Loop.NextFrame();
        // The panel may have been destroyed during the frame just waited for.
        if (list == null)
            return;
        list.RefreshCells();
        ScrollTo(_defaultIndex);
    }

    /// <summary>
    /// Aims two cards before the wanted one, so that its neighbours stay in reach. With 8 cards,
    /// index 5 scrolls to 3, and index 1 gives -1, which is clamped to 0.
    /// </summary>
    void ScrollTo(int index) => viewRef.SRectHor.ScrollToCellWithinTime(Math.Clamp(index - 2, 0, _items.Count - 1), ScrollTime);

    void OnProvideData(Transform cell, int index)
    {
        var view = cell.Get<IMBackgroundItem>();
        var item = _items[index];
        if (!_isDefaultApplied && index == _defaultIndex)
        {
            _isDefaultApplied = true;
            CurrentSelectBgData = item;
            Preview(item);
            RefreshTheTheme(null);
        }
        view.SetData(item, (Action)(() => OnClick(view, index)));
        // Items are tuples and compare by value. The flag keeps cards from being compared with the
        // empty selection that stands there before the default is applied.
        view.SetIsSelect(_isDefaultApplied && item == CurrentSelectBgData);
    }

    /// <summary>
    /// A card that isn't for members stands for the usual room, so it is previewed with an empty
    /// id.
    /// </summary>
    void Preview(Item item) => ImBackgroundMdu.ImBackgroundCtrlGroup.ImBackgroundMainCtrl.ChangeBg(item.isVip ? item.id : "");

    void OnClick(IMBackgroundItem view, int index)
    {
        var item = _items[index];
        ImBackgroundBusinessTrackHelper.ClickWidgetImBackgroundPage(DataManager.IsVip(), item.id, IsFromGeneral);
        // Those who aren't members are told, but still get the preview; SaveBackground is where
        // they are held back.
        if (item.isVip && !DataManager.IsVip())
            UIManager.Instance.ShowMessageWithKey(ForMembers);
        // Has to come before the selection changes, as it compares with the previous one. Tapping
        // the selected card again, or one that leads to the usual room, shows no loading sign.
        view.SetIsShowLoading(item.isVip && item.id != CurrentSelectBgData.id);
        CurrentSelectBgData = item;
        // The model outlives the panel, which is closed on pause and shown again on resume; InitUI
        // then finds this card as the default.
        ImBackgroundMdu.Model.TappedCard = item.id;
        RefreshTheTheme(null);
        Preview(item);
        ScrollTo(index);
        // Reaches the cells that exist now. Cards scrolled into view later get their mark in
        // OnProvideData.
        foreach (var cell in viewRef.SRectHor.Content.GetAllInChildren<IMBackgroundItem>())
            cell.SetIsSelect(cell.CurrentData == item);
    }

    /// <summary>Light signs on a dark background. Without a value, the chosen one's colour says.</summary>
    public void RefreshTheTheme(bool? isDark)
    {
        // The ?? binds tighter than the ?:, so a given isDark decides and the card's colour is
        // read only for null. True gives white signs, with a black label on the white submit
        // button.
        var (own, other) = isDark ?? RoomUtil.IsColorDark(CurrentSelectBgData.color) ? (Color.White, Color.Black) : (Color.Black, Color.White);
        viewRef.BtnClose.Transform.FindDeep("ImgClose").Get<Image>().Color = own;
        viewRef.TxtTitle.Color = own;
        viewRef.BtntSubmit.Get<Image>().Color = own;
        viewRef.BtntSubmit.GetInChildren<Label>().Color = other;
    }

    async void SaveBackground()
    {
        var item = CurrentSelectBgData;
        // The list couldn't be loaded: what hangs there stays.
        if (item == default)
        {
            Leave();
            return;
        }
        var net = ImBackgroundMdu.ImBackgroundNet;
        string owner = CurrentSelectChatBackground.bgOwnerId;
        // A members' card isn't saved for somebody who isn't one. The page stays open, so another
        // card can be chosen.
        if (!DataManager.GetMyModel().GetUserIsVip(out bool isInVipArea) && item.isVip)
        {
            if (string.IsNullOrEmpty(CurrentSelectChatBackground.VipURL))
                UIManager.Instance.ShowMessageWithKey(ForMembers);
            else if (isInVipArea)
                NativeUtil.OpenHtmlPage(CurrentSelectChatBackground.VipURL, Page, "", true, 1, "subscribePage");
            return;
        }
        // Starts before the dialog is shown, so the choice is saved for this chat whatever the
        // answer. Confirming the dialog sends a second request with an empty owner, which covers
        // all chats.
        var saving = net.SetBackground(item.id, owner, item.color);
        if (!string.IsNullOrEmpty(owner) && SaveBackgroundDialog.IsAsk)
        {
            viewRef.SaveBackgroundDialog.ShowUI(() =>
            {
                _ = net.SetBackground(item.id, "", item.color);
                Leave();
            }, Leave);
            return;
        }
        // The result isn't needed, as SetBackground reports a failure to the user itself; the page
        // leaves either way.
        await saving;
        if (this != null && !IsLeaving)
            Leave();
    }

    void PlayBubbleRollingAnimation()
    {
        string path = AssetUtility.LoadAssetItemResourcePath(_BubbleAniAssetId, 0);
        if (path == "")
            return;
        tool.LoadAssetAsync<SceneObject>(path, template =>
        {
            if (this == null)
                return;
            if (template == null)
                YLog.Error($"IMBackgroundMainPanel-PlayBubbleRollingAnimation:{path} is null");
            else
                Instantiate(template, viewRef.AnimationRoot.Transform).SetActive(true);
        });
    }

    /// <summary>The user goes; when the page goes by itself, nobody has to be told.</summary>
    void Leave()
    {
        // Close button, back and a finished save can all end up here, and the module must be
        // popped once.
        if (IsLeaving)
            return;
        Close();
        NAModuleMgr.Instance.PopModule(null);
    }

    bool OnHandleBack()
    {
        Leave();
        return true;
    }

    public override void OnClose()
    {
        base.OnClose();
        // Gives up the bubble animation's asset, which was loaded through this pool.
        tool.Destroy();
    }
}
