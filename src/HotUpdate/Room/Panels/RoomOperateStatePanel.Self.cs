/*
 * Fills the panel when the room is the user's own, alone or as half of a couple. Self_OnAwake
 * wires the buttons; SetData then calls InitSelfUI, which sets the card, the name, the level and
 * the hints from the room data. Tips for a new level or flower score are spent when shown: their
 * flag in the data goes back to 0. The click handlers open panels, ask the state machine for
 * another state, or switch between the personal and the couple space. Self_OnClose stops the
 * animations, lets the pictures go and reports the time spent.
 */
using System;
using System.Linq;
using App;
using static BaseRoomStateMachine;
using static UnityRedBadgeManager;

namespace KivoroFramework;

// The owner's view: name and growth above, a menu, and the lower bar.
public partial class RoomOperateStatePanel
{
    const float TipSeconds = 5, HintSeconds = 15;
    const string MySpace = "PageMySpace", Frozen = "global_security_toast_mineaccout_frozen";

    /// <summary>
    /// Keeps the flower hint to one showing per panel, even while NoNeedFlowerTips is still false.
    /// </summary>
    bool _isFlowerHinted;

    void Self_OnAwake()
    {
        // What depends on the room or its data starts hidden; the later steps show it once they
        // know.
        Show(false, viewRef.SelfCard.SceneObject, viewRef.SelfSubjectBtn.SceneObject, viewRef.SelfSubjectArea, viewRef.SelfSubjectGroup,
            viewRef.SelfBtnFlowerBubble.SceneObject, viewRef.SelfCoupleSpaceGuideItem.SceneObject, viewRef.Line4,
            viewRef.SelfChangeSpaceItem.SceneObject,
            viewRef.SelfSubBar.SceneObject, viewRef.ImgGrowthShine.SceneObject);
        Show(true, viewRef.SelfMainBar.SceneObject);
        viewRef.SelfReturnBtn.OnClick.Add(OnClickSelfReturnBtn);
        viewRef.SelfGrowthValueBtn.OnClick.Add(OnClickGrowthValueBtn);
        viewRef.SelfMoreMenuBtn.OnClick.Add(OnClickSelfMoreMenuBtn);
        viewRef.BtnRoomIcon.OnClick.Add(OnClickRoomIcon);
        viewRef.SelfInvitePlimmoItem.OnClick.Add(OnClickPlimmoEditBtn);
        viewRef.SelfChangeSpaceItem.OnClick.Add(OnClickChangeSpaceBtn);
        viewRef.SelfDecorationBtn.OnClick.Add(OnClickSelfDecorationBtn);
        viewRef.SelfFlowerBtn.OnClick.Add(OnClickEditFlowerBtn);
        viewRef.SelfInteractionBtn.OnClick.Add(OnClickSelfInteractionBtn);
        viewRef.SlefBtnBack.OnClick.Add(OnClickSelfBackBtn);
        viewRef.SelfBtnToyItem.OnClick.Add(OnClickSelfToyItemBtn);
        viewRef.SelfBtnNoteItem.OnClick.Add(OnClickSelfNoteBtn);
        viewRef.SelfSubBar.FindDeep("SelfStatusItem").Get<Button>().OnClick.Add(OnClickStatusItem);
        viewRef.SelfShareItem.OnClick.Add(OnClickShareItem);
        viewRef.SelfCard.FindDeep("SelfNoticeItem").Get<Button>().OnClick.Add(OnClickNoticeItem);
        viewRef.SelfCard.FindDeep("SelfBoostsItem").Get<Button>().OnClick.Add(OnClickRoomBuffBtn);
        viewRef.SelfCard.FindDeep("SelfSettingsItem").Get<Button>().OnClick.Add(OnClickSettingsItem);
        viewRef.SelfGuideItem.OnClick.Add(OnClickGuideItem);
        Initialize_Ranking();
        Life.Hear(MsgType.EnterFlowerEditState, OnClickEditFlowerBtn);
        Life.Hear<string, int>(MsgType.RoommateStatusChange, SelfRoommateStatusChange);
        Life.Hear(MsgType.RefreshNoteRedPoint, RefreshNoteRedDot);
        Life.Hear<RedBadgeType, int>(MsgType.UpdateRedBadge, _OnRedBadgeUpdate);
        _selfStartTime = TimeUtility.GetTimeStamp();
    }

    void Self_OnClose()
    {
        Dispose_Ranking();
        _interactionSeq?.Kill();
        _backSeq?.Kill();
        ReleasePictures();
        // The room is judged as it is at closing, so time over somebody else's room isn't
        // reported. The count runs from Self_OnAwake.
        if (IsMeRoom)
            BusinessTrackHelper.PageTime(new BusinessTrackHelper.Builder().SetPage(MySpace).SetDurationTime(TimeUtility.GetTimeStamp() - _selfStartTime));
    }

    static void Track(string card) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(MySpace).SetCard(card));

    void InitSelfUI()
    {
        Show(true, viewRef.Self);
        Show(false, viewRef.Friend);
        SetSelfCard();
        SetSelfRoomNameTxt();
        SetBubble();
        // Has to come before the two refreshes: each may show its tip and spend the flag, and
        // hiding afterwards would lose that tip.
        Show(false, viewRef.RoomRankTip, viewRef.RoomUpLvTip);
        RefreshRoomLvUpTip();
        RefreshFlowerScoreUpTip();
    }

    void SetSelfCard()
    {
        UpdatePlimmoEditBtn();
        Show(!IsCoupleRoom, viewRef.SelfGuideItem.SceneObject);
        Show(IsCoupleRoom, viewRef.SelfCoupleSpaceGuideItem.SceneObject);
        // The way to the other space is offered in the couple room, or in the personal one if the
        // data says there is a couple space; missing data counts as none.
        Show(DataManager.IsMe(Uid) && (IsCoupleRoom || Room.PersonalRoomData?.OwnedSpaceInfo?.HasCoupleSpace == 1),
            viewRef.SelfChangeSpaceItem.SceneObject, viewRef.Line4);
    }

    void UpdatePlimmoEditBtn() => Show(RoomDiskCacheHelper.PlimmoOpenFlag, viewRef.SelfInvitePlimmoItem.SceneObject, viewRef.Line);

    /// <summary>Measured only once the panel stands.</summary>
    void SetSelfRoomNameTxt() => OnOpenLister = SetSelfName;

    void SetSelfName()
    {
        string me = DataManager.GetMyName();
        Show(!IsCoupleRoom, viewRef.RoomIcon.SceneObject, viewRef.ImgGrowth);
        // The couple room hides the icon and the growth picture, so the left padding is 32 instead
        // of 9; the copy made by "with" keeps the other sides.
        if (viewRef.SelfMiddle.Get<HorizontalLayout>() is { } line)
            line.Padding = line.Padding with { Left = IsCoupleRoom ? 32 : 9 };
        if (IsCoupleRoom)
        {
            // The first owner who isn't the user; null when the room's info or its owners are
            // missing.
            string partner = Room.GetRoomInfo<RoomInfoNew>()?.GetRoomOwnerUserIds()?.FirstOrDefault(id => !DataManager.IsMe(id));
            viewRef.SelfRoomName.Text = FormatCoupleName(me, Room.GetUserNameFromDynamic(partner));
            SetSelfCoupleRoomLevel();
        }
        else
        {
            viewRef.SelfRoomName.Text = RoomHelper.TrimText(me, 16);
            SetSelfGrowthValue();
        }
        // Comes last, because the layout depends on the text and padding set above.
        Layout.Rebuild(viewRef.SelfMiddle);
    }

    void SetSelfCoupleRoomLevel() =>
        viewRef.GrowthValue.Text =
            Text("mine_profile_couplespace_grade_lv").Replace("%s", $"{Room.PersonalRoomData?.OwnedSpaceInfo?.CoupleLevel}");

    void SetSelfGrowthValue()
    {
        Show(true, viewRef.RoomIcon.SceneObject);
        // A missing level, or one without an icon, leaves the number and the picture as they are.
        if (Room.PersonalRoomData?.SpaceLevelInfo is not { SpaceLevelIcon.Length: > 0 } level)
            return;
        // While the value is held its text stays, but the icon is loaded all the same.
        if (!IsGrowthValueHeld)
            viewRef.GrowthValue.Text = FormatUtil.Instance.GetNumberFormat(level.CurrentEnergyPoints);
        LoadPicture(level.SpaceLevelIcon, viewRef.RoomIcon);
    }

    void UpdateRoomGrowthValue()
    {
        if (IsCoupleRoom)
        {
            SetSelfCoupleRoomLevel();
            return;
        }
        SetSelfGrowthValue();
        RefreshRoomLvUpTip();
    }

    void RefreshRoomLvUpTip()
    {
        if (Room.PersonalRoomData?.SpaceLevelInfo is not { HasRoomNewLv: 1 } level)
            return;
        // Set back in the room data before the tip shows, so that neither the next SetData nor the
        // next UpdateRoomGrowthValue message announces the same rise again.
        level.HasRoomNewLv = 0;
        ShowTip(viewRef.RoomUpLvTip);
        viewRef.RoomUpLvTip.GetInChildren<Label>().Text = Text(Room.PersonalRoomData.HasNewSpace ? "room_level_up_room" : "room_level_up");
    }

    void RefreshFlowerScoreUpTip()
    {
        if (Room.PersonalRoomData is not { flower_score_upgrade_tip: 1 } room)
            return;
        room.flower_score_upgrade_tip = 0;
        ShowTip(viewRef.RoomRankTip);
    }

    void ShowTip(SceneObject tip)
    {
        Show(true, tip);
        Life.After(TipSeconds, () => Show(false, tip));
    }

    void SetBubble()
    {
        var seen = Room.RoomExtraData;
        if (IsCoupleRoom || seen == null)
            return;
        // For who knows the room as it was before.
        if (!seen.NoNeed492Tips && seen.IsOldUser)
            Attention.Instance.Ask(this, () => !seen.NoNeed492Tips, done =>
            {
                Room.SetNoNeed492Tips();
                ShowSpaceRevisionNotesDialog();
                done();
            });
        Show(false, viewRef.SelfBtnFlowerBubble.SceneObject);
        // Tested here and handed over as a condition too, because the hint may have become
        // needless in the meantime. The second test reads RoomExtraData anew and takes null as a
        // no.
        if (!seen.NoNeedFlowerTips && !_isFlowerHinted)
            Attention.Instance.Ask(this, () => Room.RoomExtraData is { NoNeedFlowerTips: false } && !_isFlowerHinted, ShowFlowerHint);
    }

    /// <summary>It goes by itself, or with a tap on it.</summary>
    void ShowFlowerHint(Action done)
    {
        _isFlowerHinted = true;
        var hint = viewRef.SelfBtnFlowerBubble;
        hint.SetTheNotice(new()
        {
            theText = Text("mine_kzone_flowers_hint_toplant"), HorizontalDir = ArrowHorizontalDirection.Right,
            VerticalDir = ArrowVerticallDirection.Buttom,
            theSpace = 0, theAddType = TheAddType.Add2Double, isShowEffect = false, MaxWidth = 532, ClickAction = Hide,
        }, -1);
        Show(true, hint.SceneObject);
        Life.After(HintSeconds, Hide);

        void Hide()
        {
            Show(false, hint.SceneObject);
            done();
        }
    }

    void RefreshNoteRedDot()
    {
        // Two reasons light both dots: a new note, whatever the room; or the first-time hint,
        // which needs the personal room and the flower hint already done with.
        Show(DataManager.Instance.NoteDataModule.HasNewNote
            || Room.RoomExtraData is { NoNeedNoteTips: false, NoNeedFlowerTips: true } && RoomType == RoomType.Personale, viewRef.NoteRedDotImg, viewRef.NewNoteDot);
    }

    void _OnRedBadgeUpdate(RedBadgeType type, int value)
    {
        if (type == RedBadgeType.PersonalSpaceNewItems)
            Show(value > 0, viewRef.EditRedDotImg);
    }

    void SelfRoommateStatusChange(string uid, int isRoommate) => SetAvatarGroup();

    void OnClickGrowthValueBtn()
    {
        if (IsCoupleRoom)
        {
            NativeManager.SendNativeService("PageRouterService", "openPage",
                new { routePath = "relation_intimate_detail_page", @params = new { user_id = Me, previousPage = MySpace } });
            return;
        }
        RoomBusinessTrackHelper.ClickSelfEnergyValueCard();
        Open(UIType.RoomEnergyDetailPanel);
    }

    void OnClickRoomIcon()
    {
        Track("space_level_card");
        // Who finds the levels needs no guide to them.
        if (Room.RoomExtraData is { NoNeedFlowerUpgradeTips510: false })
            Room.SetNoNeedFlowerUpgradeTips510(true);
        OpenRoomLevel();
    }

    void OnClickPlimmoEditBtn()
    {
        Track("invite_to_K-zone");
        GoTo(StateType.RoomPlimmoEditState);
    }

    static void GoTo(StateType state)
    {
        // Without a world there is no machine, and the wish is dropped.
        if (Machine is { } machine)
            machine.CurState = state;
    }

    void OnClickChangeSpaceBtn()
    {
        // Kept from before the request: by the time the answer comes the room type may have
        // changed, and the toast must name the space gone to. From the couple room that is the
        // personal one.
        bool isCouple = IsCoupleRoom;
        Track(isCouple ? "switch_personal_space" : "switch_cp_space");
        Net.OnPostSpaceSwitch((int)(isCouple ? RoomType.Personale : RoomType.CoupleRoom), success =>
        {
            if (!success)
                return;
            // Cleared before the broadcast, so that whoever hears it no longer finds the old
            // target.
            if (Room.RoomSceneMsg is { } scene)
                scene.targetSpaceId = null;
            Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
            Toast(isCouple ? "mine_kzone_toast_show_mykzone" : "mine_kzone_toast_show_couplespace");
        });
    }

    static bool IsFrozen()
    {
        // A user the room doesn't know gives null, which differs from the suspended state and so
        // passes as not frozen. The toast is shown here, so callers only have to return.
        if (Room.GetRoomUserInfoByUid(DataManager.GetMyUid())?.user_status != (int)AccountState.Suspended)
            return false;
        Toast(Frozen);
        return true;
    }

    void OnClickSettingsItem()
    {
        Show(false, viewRef.SelfCard.SceneObject);
        UIManager.Instance.ShowUI(UIType.RoomSettingPanel, Room.SpaceId);
    }

    void OnClickSelfToyItemBtn()
    {
        // Counted before the check, so a tap by a suspended account is reported too.
        RoomBusinessTrackHelper.ClickSelfToyCard();
        if (IsFrozen())
            return;
        SetRoomUpperPos();
        OpenToys();
    }

    void OnClickSelfNoteBtn()
    {
        RoomBusinessTrackHelper.ClickSelfPostNote();
        if (IsFrozen())
            return;
        // The same condition that lights the dot as a hint. Opening the notes uses the hint up,
        // and the refresh then leaves the dot to new notes.
        if (Room.RoomExtraData is { NoNeedNoteTips: false } && RoomType == RoomType.Personale)
        {
            Room.SetNoNeedNoteTips();
            RefreshNoteRedDot();
        }
        Open(UIType.RoomNoteFoldPanel, Uid);
    }

    void OnClickSelfReturnBtn()
    {
        // A tap right after opening is ignored: with the panel opened at 10.0, one at 10.2 does
        // nothing and one at 10.5 goes through. OnEscape waits this time out, because its key
        // would be lost here.
        if (Time.Now - _openTime < TapRest)
            return;
        RoomMgr.Instance.QuitRoomDetaile(false);
        // From the near camera the button only steps back, and the panel stays open.
        if (Machine?.CurState == StateType.RoomNearCameraState)
        {
            Messenger.Broadcast<bool, Transform>(MsgType.ChangeRoomNearCameraState, false, null);
            return;
        }
        Close();
        if (Room.RoomSceneMsg is not { } scene)
            return;
        // The panel is closed by now. A cameraFovType of 0 goes back through RoomMgr, another
        // value pops a module, and without a scene message closing is all that happens.
        if (scene.cameraFovType == 0)
        {
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
            return;
        }
        NAModuleMgr.Instance.PopModule(null);
    }
}
