/*
 * Lets the user mute a room's chat and, in a room of one's own, restrict it to friends. SetData
 * stores the space, shows the controls for owner or guest and loads the state: mute from local
 * storage, the friends rule from the server. Switching mute updates the chat, the storage and the
 * server together, while the friends switch is sent at once and put back if the server refuses.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>What is one's own about a room: whether its chat may disturb, and for the owner who may come in.</summary>
public class RoomSettingPanel : UIPanelViewRef<APP.RoomSettingPanelRef>
{
    const string Host = "PageSpaceSettingHost", Guest = "PageSpaceSettingFriend";

    string space_id;
    /// <summary>
    /// True if the space id is the user's own, or if it is the current room and that room counts as
    /// the user's.
    /// </summary>
    bool IsMeRoom;
    Toggle onlyFriends;
    Lifetime onlyFriendsAsked;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(() => Close());
        NetManager.Instance.RoomNet.ClearScreen(true);
        viewRef.SelfMessageImmunityToggle.OnValueChanged.Add(FieldMute);
        viewRef.GuestMessageImmunityToggle.OnValueChanged.Add(FieldMute);
        onlyFriends = Transform.FindDeep("OnlyFriends").Get<Toggle>();
        onlyFriends.OnValueChanged.Add(KeepOnlyFriends);
        // The knob is placed once for the initial state and then on each change. The loop variable
        // is new in each round, so a handler moves its own toggle's knob.
        foreach (var toggle in (Toggle[])[onlyFriends, viewRef.SelfMessageImmunityToggle, viewRef.GuestMessageImmunityToggle])
        {
            MoveKnob(toggle);
            toggle.OnValueChanged.Add(_ => MoveKnob(toggle));
        }
        viewRef.SelfInteractiveStrategyBtn.OnClick.Add(() =>
        {
            UIManager.Instance.ShowUI(UIType.RoomEditGuidePanel);
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Guest).SetCard("interact_card"));
        });
        viewRef.GuestReportBtn.OnClick.Add(() => NetManager.Instance.RoomNet.FieldChat_Report(Room.SpaceId));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a space id the panel keeps its former state.
        if (args is not [string { Length: > 0 } space, ..])
            return;
        (space_id, IsMeRoom) = (space, DataManager.IsMe(space) || space == Room.SpaceId && Room.IsMeRoom);
        foreach (var own in (Behaviour[])[onlyFriends, viewRef.SelfMessageImmunityToggle, viewRef.SelfInteractiveStrategyBtn])
            own.SceneObject.SetActive(IsMeRoom);
        foreach (var guests in (Behaviour[])[viewRef.GuestMessageImmunityToggle, viewRef.GuestReportBtn])
            guests.SceneObject.SetActive(!IsMeRoom);
        Refresh();
        if (IsMeRoom)
            LoadOnlyFriends();
    }

    // Until the server has told how it stands, a tap would change it blindly.
    void LoadOnlyFriends()
    {
        onlyFriends.Interactable = false;
        NetManager.Instance.RoomNet.GetOnlyFriends(Life.Instead(ref onlyFriendsAsked), DataManager.GetMyUid(), only =>
        {
            ShowOnlyFriends(only);
            onlyFriends.Interactable = true;
        });
    }

    void KeepOnlyFriends(bool only) => NetManager.Instance.RoomNet.SetOnlyFriends(only, success =>
    {
        if (success)
            return;
        UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        // The panel may be gone when the answer comes; the message is shown regardless.
        if (this != null)
            ShowOnlyFriends(!only);
    });

    void ShowOnlyFriends(bool only)
    {
        // Set without notice, so that showing the server's state or undoing a failed change
        // doesn't send it again. The knob's handler isn't called either, hence the MoveKnob below.
        onlyFriends.SetWithoutNotice(only);
        MoveKnob(onlyFriends);
    }

    /// <summary>
    /// The storage key contains the name of FieldMute: renaming that method would lose the settings
    /// already saved.
    /// </summary>
    void Refresh() => viewRef.SelfMessageImmunityToggle.IsOn = viewRef.GuestMessageImmunityToggle.IsOn = CacheStorageUtil.Load<bool>(space_id + nameof(FieldMute));

    void FieldMute(bool isMuted)
    {
        // Without a current group or its chat nothing is saved or sent.
        if (Room.CurChatRoomGroupID is not { Length: > 0 } group || Room.CurChatInfo.GetValueOrDefault(group)?.CurChatMsg is not { } chat)
            return;
        int mute = isMuted ? 1 : 0;
        // Both switches show the same.
        if (chat.mute == mute && CacheStorageUtil.Load<bool>(space_id + nameof(FieldMute)) == isMuted)
            return;
        chat.mute = mute;
        CacheStorageUtil.Save(space_id + nameof(FieldMute), isMuted);
        KivNet.RoomSpaceChat_mute(space_id, mute, null);
        var track = new BusinessTrackHelper.Builder().SetPage(IsMeRoom ? Host : Guest).SetCard("mute_card").SetActionID(isMuted ? "on" : "off");
        // A guest's tracking also names the room's owner through Room.Uid.
        if (!IsMeRoom)
            track.SetFriendId(Room.Uid);
        BusinessTrackHelper.ClickWidget(track);
    }

    static void MoveKnob(Toggle toggle) =>
        ((RectTransform)toggle.Transform.FindDeep("Knob")).AnchoredPosition = new(toggle.IsOn ? -30 : -74, 0);

    public override void OnClose()
    {
        base.OnClose();
        // Undoes the ClearScreen(true) from OnAwake.
        NetManager.Instance.RoomNet.ClearScreen(false);
    }
}
