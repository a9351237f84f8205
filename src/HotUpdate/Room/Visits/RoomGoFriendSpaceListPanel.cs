/*
 * Lets the user go from one room to another through two outer tabs: three lists of rooms chosen by
 * toggles, and the record of visitors. OnAwake builds the lists, then SetData opens the wanted tab
 * and sets up the toggles. OuterTabCurentIndex and _selectToggleType decide which list is shown,
 * and so which one scrolling loads further. A click on a room of a friend or a recent one goes to
 * OnClickItemGo, which picks an owner with DoorOf and enters that room.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using static BusinessTrackHelper;

namespace KivoroFramework;

/// <summary>From one room to another: where one lives, rooms of friends, where one was lately, and who came by here.</summary>
public partial class RoomGoFriendSpaceListPanel : UIPanelViewRef<APP.RoomGoFriendSpaceListPanelRef>
{
    /// <summary>
    /// The order matters: 0 to 2 are also the indexes of the toggles, Lists, Covers and ListAt, and
    /// VisitorRecordTab has to come after them.
    /// </summary>
    public enum EntryType { MineTab, MineTab_Friend, MineTab_Recent, VisitorRecordTab }

    public const string PageName = "PageSpaceDropby";
    public static readonly string Action_Go = "go", Action_Collect = "collect", Action_Callback = "callback", Action_Im = "im",
        Card_friend_tab = "friend_tab", Card_recent_visit_tab = "recent_visit_tab", Card_my_occupancy_tab = "my_occupancy_tab",
        Card_visitor_record_tab = "visitor_record_tab";

    const int InFullWindow = 1, MostListed = 99;
    const float AtEnd = 0.01f, TitleWidth = 280, LeastSpace = 8;

    [Runtime] EntryType _selectToggleType;
    [Runtime] int OuterTabCurentIndex;
    [Runtime] List<Toggle> toggles = [];

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public static void OpenMySelf(EntryType type) => UIManager.Instance.ShowUI(UIType.RoomGoFriendSpaceListPanel, type);

    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomGoFriendSpaceListPanel);

    public static void ClickCard(string card, string actionId, string spaceId, string friendId)
    {
        ClickDialog(new Builder().SetPage(PageName).SetCard(card).SetActionID(actionId).SetParam("space_id", spaceId).SetParam("friend_id", friendId));
        YLog.Debug($"{PageName} {card} {actionId} {spaceId} {friendId}");
    }

    public string GetTrackCard() => _selectToggleType switch
    {
        EntryType.MineTab => Card_my_occupancy_tab,
        EntryType.MineTab_Friend => Card_friend_tab,
        EntryType.MineTab_Recent => Card_recent_visit_tab,
        _ => Card_visitor_record_tab,
    };

    ScrollRect[] Lists => [viewRef.MyCheckInScrollView, viewRef.FriendScrollView, viewRef.RecentFriendScrollView];
    SceneObject[] Empties => [viewRef.EmptyMyCheckIn, viewRef.EmptyFriend, viewRef.EmptyRecentFriend];
    SceneObject[] Covers => [viewRef.UnSelectMyCheckIn, viewRef.UnSelectMyFriend, viewRef.UnSelectRecentVisit];

    public override void OnAwake()
    {
        base.OnAwake();
        // Comes first, as the tabs that SetData opens use these lists.
        MakeLists();
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.FriendGray.OnClick.Add(OnClickMyTab);
        viewRef.GuestGray.OnClick.Add(OnClickVisitorRecordTab);
        viewRef.RankBtn.OnClick.Add(OnRankingBtnClick);
        foreach (var list in Lists.Append(viewRef.ScrollViewVisitRecordTab))
            list.OnValueChanged.Add(place => OnScrolled(place));
        // Hidden until a list knows that it is empty or a toggle is chosen.
        foreach (var hidden in Empties.Concat(Covers).Append(viewRef.VisitRecordTabImgEmpty))
            hidden.SetActive(false);
        viewRef.RankRedDot.SetActive(Room.IsMeRoom && Room.GetRoomData<RoomData>()?.like_red_point == true);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var type = args is [EntryType wanted, ..] ? wanted : EntryType.MineTab;
        if (type < EntryType.VisitorRecordTab)
        {
            _selectToggleType = type;
            OnClickMyTab();
        }
        else if (type == EntryType.VisitorRecordTab)
            OnClickVisitorRecordTab();
        // With VisitorRecordTab the inner choice stays as it was, so the toggles are ready when
        // the user changes to the other tab.
        InitMyTabToggleListener((int)_selectToggleType);
    }

    void OnClickMyTab() => ShowOuterTab(0);

    void OnClickVisitorRecordTab() => ShowOuterTab(1);

    void ShowOuterTab(int index)
    {
        // Set before the rest, because OnClickOneToggle and Shown read it.
        OuterTabCurentIndex = index;
        bool isRecord = index == 1;
        viewRef.FriendGray.SceneObject.SetActive(isRecord);
        viewRef.FriendNormal.SetActive(!isRecord);
        viewRef.GuestGray.SceneObject.SetActive(!isRecord);
        viewRef.GuestNormal.SetActive(isRecord);
        viewRef.VisitRecordTab.SetActive(isRecord);
        viewRef.MyTab.SetActive(!isRecord);
        if (isRecord)
        {
            // Shows at once what is known of the list; Enter then asks the server if nothing is
            // listed yet.
            visits.Tell(true);
            Enter(visits);
        }
        else
            OnClickOneToggle((int)_selectToggleType, true);
    }

    void InitMyTabToggleListener(int chosen)
    {
        viewRef.ToggleGroup.AllowSwitchOff = false;
        toggles = [.. Enumerable.Range(0, viewRef.ToggleGroup.Transform.ChildCount).Select(i => viewRef.ToggleGroup.Transform.GetChild(i).Get<Toggle>()).Where(t => t != null)];
        for (int i = 0; i < toggles.Count; i++)
        {
            // A copy for the closure. The loop's own variable would have reached toggles.Count by
            // the time of a click.
            int index = i;
            toggles[i].Group = viewRef.ToggleGroup;
            // SetData may run again, and listeners would pile up.
            toggles[i].OnValueChanged.RemoveAll();
            toggles[i].OnValueChanged.Add(isOn => OnClickOneToggle(index, isOn));
            // Set after the listener was added, so that a change also switches the marks of the
            // tab.
            toggles[i].IsOn = i == chosen;
        }
        viewRef.TagRootScrollView.Horizontal = false;
        // The width is right only after the rebuild. The tags scroll sideways only if they are
        // wider than their parent.
        Layout.Rebuild(viewRef.TagRoot);
        viewRef.TagRootScrollView.Horizontal = viewRef.TagRoot.Rect.Width > ((RectTransform)viewRef.TagRoot.Parent).Rect.Width;
    }

    void OnClickOneToggle(int index, bool isOn)
    {
        if (viewRef.ToggleGroup.Transform.GetChild(index) is { } tab)
        {
            tab.Find("Select").SceneObject.SetActive(isOn);
            tab.Find("UnSelect").SceneObject.SetActive(!isOn);
        }
        // The toggle that goes off only changes its marks; the one that goes on changes the lists.
        if (!isOn)
            return;
        _selectToggleType = (EntryType)index;
        // A new choice is a new try, so scrolling may ask again after a failure.
        foreach (var list in new[] { homes, friends, recent, visits })
            list.HasFailed = false;
        for (int i = 0; i < Lists.Length; i++)
        {
            Covers[i].SetActive(i != index);
            ListAt(i).Tell(i == index);
            Lists[i].SceneObject.SetActive(i == index);
        }
        // While the visitor record is open, the toggles may change but load nothing. A second call
        // for a list that is already loading is ignored by Ask.
        if (OuterTabCurentIndex == 0)
            Enter(Chosen);
    }

    void OnScrolled(Vector2 place)
    {
        // The position runs down to 0 at the bottom. A list without items is at its end too, but
        // is left to Enter, and after a failure the same scrolling doesn't ask again.
        if (place.Y <= AtEnd && Shown is { IsStarted: true, HasFailed: false })
            Shown.Ask();
    }

    /// <summary>One of the room's owners opens the door: who blocks or is blocked first, then a friend, then whom one follows.</summary>
    public static room_user_info DoorOf(FriendRoomInfo room)
    {
        // Null when there are no owners; a single owner is taken without any test.
        if (room.user_info_list is not { Count: > 0 } users)
            return null;
        if (users is not [var first, var second, ..])
            return users[0];
        // Each rule is tried on both owners before the next one. If the first is only followed and
        // the second is a friend, the second is taken by the friend rule; if both fit the same
        // rule, the first is.
        foreach (var isIt in new Func<room_user_info, bool>[]
        {
            u => u.block_status == 1 || u.blockedStatus == 1, u => u is { follow_status: 1, followed_status: 1 }, u => u.follow_status == 1,
        })
            if (isIt(first) || isIt(second))
                return isIt(first) ? first : second;
        // No rule fits either of them, so chance decides.
        return Random.Shared.NextDouble() > 0.5 ? first : second;
    }

    void OnClickItemGo(FriendRoomInfo room)
    {
        if (DoorOf(room) is not { } owner)
            return;
        string card = _selectToggleType == EntryType.MineTab_Recent ? Card_recent_visit_tab : Card_friend_tab;
        NAModuleMgr.Instance.RelpaceModule("PersonalSpaceScene", new EnterRoomSceneMsg { userId = owner.userid, cameraFovType = InFullWindow });
        ClickDialog(new Builder().SetPage("PageMySpace").SetCard(card).SetActionID(Action_Go).SetFriendId(owner.userid));
    }

    void OnRankingBtnClick()
    {
        ClickDialog(new Builder().SetPage(PageName).SetCard("rank_card").SetParam("space_id", Room.SpaceId));
        // Cleared in the data as well, or the dot would be back when the panel is next created
        // from it.
        if (Room.GetRoomData<RoomData>() is { } room)
            room.like_red_point = false;
        viewRef.RankRedDot.SetActive(false);
        Messenger.Broadcast(MsgType.RoomRankingRedDotChange, false);
        NativeUtil.OpenHtmlPage("#/k-zone-ranking-list", "", "", false, 0, "", false, null, "dark");
    }

    void Update()
    {
        // The title gets what the button leaves of 280, but at least 8: a button 100 wide leaves
        // 180, one 275 wide leaves 8.
        if (viewRef.RankBtn.SceneObject.ActiveSelf)
            viewRef.TitleSpace.PreferredWidth = MathF.Max(TitleWidth - viewRef.RankBtn.Get<RectTransform>().Rect.Width, LeastSpace);
    }

    /// <summary>
    /// Called when a list with items has no further page, so the tip closes the list.
    /// </summary>
    void CreateItemTailTip(RectTransform content, int count)
    {
        var tip = EngineObject.Instantiate(viewRef.TailTip, content);
        tip.SetActive(true);
        // From 100 items on the text says that the list is limited; up to 99 the template's own
        // text stays.
        if (count > MostListed && tip.GetInChildren<Label>(true) is { } text)
            text.Text = LanguageManager.Instance.GetStringForKey("mine_myprofile_profile_buttom_limited");
        // Gives the layout the tip's own height.
        tip.GetOrAdd<LayoutElement>().PreferredHeight = tip.Rect.Rect.Height;
        tip.Transform.SetLast();
    }
}
