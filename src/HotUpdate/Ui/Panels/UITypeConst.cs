/*
 * Maps panel and list item types to the paths of their templates, relative to Folder and without
 * the extension. The dictionary's initializer takes the types whose file is named differently from
 * them; the static constructor then adds the others through In, one call for each folder.
 * UIManager reads UIUrl by index and adds Folder and .prefab, so a type without an entry throws
 * there, while GetPrefabUrl logs an error and returns null. A new type needs one entry, in one of
 * the two places.
 */
using System.Collections.Generic;

namespace App.Common.UISystem;

// Within the namespace the values win over the panel classes of the same names.
using static UIType;

/// <summary>Where the template of each panel lies below the panels' folder.</summary>
public static class UITypeConst
{
    /// <summary>
    /// Ends with a slash because the paths are appended to it directly.
    /// </summary>
    public const string Folder = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    /// <summary>
    /// Several types can share a template: FloatingTextChatPanel and FloatingVoiceChatPanel both
    /// use floating/FloatingChatPanel. UIManager.Make looks the class up by the type's name and
    /// adds it where the template lacks it, so each still gets a panel of its own class.
    /// </summary>
    public static readonly Dictionary<UIType, string> UIUrl = new()
    {
        [FloatingTextChatPanel] = "floating/FloatingChatPanel",
        [FloatingVoiceChatPanel] = "floating/FloatingChatPanel",
        [FloatingRecallMatchingPanel] = "floating/FloatingMatchingPanel",
        [RoomGuestListPanel] = "personalRoomGuestPanel/PersonalRoomGuestPanel",
        [RoomGuestGalleryPanel] = "personalRoomGuestPanel/PersonalRoomGuestGalleryPanel",
        [ContainerPhotoEditPreviewPanel] = "room/RoomPhotoBoardPanel/ContainerPhotoPreviewPanel",
        [ContainerTextEditPanel] = "room/RoomPostTextBoardPanel/RoomPostTextBoardPanel",
        [ContainerTextPreviewPanel] = "room/RoomTextBoardPanel/RoomTextBoardPanel",
        [CommonKivIdleEditPanel] = "Kiv/CommonIdeaEditPanel",
        [ContainerMusicEditPreviewPanel] = "commonPanel/Container/ContainerMusicPreviewPanel",
        [ShowOffItem] = "showoff/showOffItem",
        [EchoSquareMainPanel] = "square/ShowOffSquareUnselectedPanel",
        [QualitySettingPanel] = "qualitySetting/QualitySetting",
    };

    /// <summary>
    /// The value is a bare file name with its extension, unlike the paths above, which have a
    /// folder and no extension.
    /// </summary>
    public static readonly Dictionary<UIType, string> UIAtlasUrl = new() { [RoomEditPanel] = "Room_EditorPanel.spriteatlas" };

    /// <summary>
    /// Field initializers run before this body, so UIUrl exists and holds the special cases when
    /// the first In adds to it.
    /// </summary>
    static UITypeConst()
    {
        // RoomEditPanel becomes room/RoomEditPanel, which UIManager loads as
        // room/RoomEditPanel.prefab below Folder. Subfolders aren't searched: templates in
        // room/Item/ have a call of their own further down.
        In(
            "room/",
            RoomPlayerPanel, RoomAtHomePanel, RoomOperateStatePanel, RoomGrowthAnimPanel, RoomPinListPanel, RoomEditPanel, SpaceUnlockPanel,
            RoomNotePanel, RoomPicturePanel, RoomVisitPanel, RoomSharePanel, RoomPostNotePanel, RoomFurniturePanel, RoomBuffPanel,
            RoomEnergyDetailPanel, RoomGuestShowPanel, RoomErrorStatePanel, RoomVersionCheckPanel, RoomEditGuidePanel, RoomClearScreenPanel,
            RoomPostMessagePanel, RoomNoteFoldPanel, FoldNoteItem, RoomVisitorListPanel, RoomRecoverConfirmPanel, RoomVisitorRecordPanel,
            RoomKickVisitorConfirmPanel, RoomSettingPanel, RoomSubjectEditPanel, RoomNotEmptyPosTipsPanel, RoomLoadingStatePanel,
            RoomFlowerEditPanel, RoomFlowerFocusPanel, RoomGetFlowerSeedPanel, RoomFlowerSeedSelectPanel, RoomFlowerPollenPanel, FlowerGrowthPanel,
            RoomFlowerGrowthPanel, RoomLevelPanel, RoomFlowerGrowthDetailPanel, RoomFlowerGrowthUpgradePanel, RoomFlowerGrowthUpgradeBuyPanel,
            RoommateRequestListPanel, RoomGetInteractionGiftPanel, RoomFlowerTip1Panel, RoomFlowerTip2Panel, RoomGoFriendSpaceListPanel);
        // The start of a name doesn't tell the folder: ApartmentMainPanel lies here,
        // ApartmentNetErrorPanel in apartment/.
        In(
            "commonPanel/",
            TestPanel1, TestPanel2, TestPanel3, DefaultFaultPanel, CommonPlayerInfoDialog, CommonDialogPanel1, CommonDialogPanel2, CommonHandlePanel,
            CommonHandlePanel2, CommonConfirmPanel, CommonDialogWithImage, CommonToastPanel, CommonLoadingPanel, CommonConfirmPanel2,
            CommonNetErrorPanel, CommonConfirmPanel3, CommonConfirmPanel4, ApartmentMainPanel, PersonalSpaceLoadingPanel, ItemShopPanel,
            CommonIMActionPanel, RoomGoStageTipsPanel, PSShopChildTextItem, PlimmoSortPanel, CommonOnboardingPanel);
        // A number at the end belongs to the file name, so ToggleTextItem and ToggleTextItem2 are
        // two templates. Items lie in other folders too, such as RoomPinListItem in room/Item/.
        In(
            "commonItem/",
            RoomEditGuideItem, NoteItem, RoomVisitorRecordItem, PSLoopScrollItem, RoomToyLoopScrollItem, EditScrollItem, CommonAnimAssetItem,
            CommonAnimTextItem, ToggleTextItem, ToggleTextItem2, ToggleStatusTextItem, MidToggleTextItem, MidToggleTextItem2, PSChildTextItem,
            PSChildTextItem2, HomePageShowoOffItem, ToggleTextItem3, ToggleTextItem4, ToggleTextItem5, PlimmoEditItem, RoomMateRequestItem);
        // ShowOffSquareUnselectedPanel gets the same path here that EchoSquareMainPanel has in the
        // initializer, so moving or changing that template touches both types.
        In(
            "square/",
            SquareMainPanel, SquareFocusPanel, FirebaseTestPanel, SquareUserFocusPanel, SquareSpaceChatPanel, ShowOffSquarePanel,
            ShowOffSquareUnselectedPanel, ShowOffSquareTipPanel, EchoSquarePanel, EchoSquareFocusPanel, EchoSquarePlimmoFocusPanel,
            EchoSquareDetailPanel, EchoSquarePlimmoDetailPanel, EchoMatchingStatePanel, QuickShowoffEchoMatchingPanel, IntimateSquareFocusPanel,
            IntimateSquareHomePageLoadingPanel, IntimateHomePageModuleEntryLoadingPanel, SquareGuideFirstPanel, SquareGuideSecondPanel,
            SquareGuideThirdPanel, SquareGuideFourthPanel);
        // Names needn't end in Panel, as LudoGameSettlementCard and LudoTransitionView show; they
        // have to match the file.
        In(
            "ludoGame/",
            LudoLoadingPanel, LudoRoomPreparePanel, LudoHomePanel, LudoAvatarChatPanel, LudoGamePlayingPanel, LudoGamePreparePropPanel,
            LudoGameSettlementPanel, LudoGameSettlementCard, LudoGamePlayingEffectPanel, LudoTransitionView, LudoTipsPanel, LudoDefaultFaultPanel,
            LudoVolumeSettingPanel);
        In(
            "PlimmoPanel/",
            PlimmoMainPanel, PlimmoDetailPanel, PlimmoUnlockPanel, PlimmoBookPanel, PlimmoErrorPanel, PlimmoEditPanel, PlimmoIllustratedPanel,
            PlimmoIllustratedDetailPanel, PlimmoAllSortPanel, LocationRequestPanel, PlimmoNearPanel, PlimmoPayPanel);
        In(
            "blindbox/",
            BlindBoxMainPanel, BlindBoxGetCardPanel, BlindBoxResultPanel, BlindBoxNewUserEndInfoPanel, BlindBoxNewUserSelectPanel, BlindBoxMenuPanel,
            BlindBoxLoadingPanel, BlindBoxPayPanel, BlindBoxBonusPanel, BlindBoxAlbumPanel, BlindBoxAvatarPreviewPanel);
        // ShowOffItem is left out because its file begins with a small letter and the initializer
        // has it. Adding it here as well would throw for a duplicate key.
        In(
            "showoff/",
            ShowOffAnimTextItem, ShowOffMainPanel, ShowOffEchoBornPanel, SayHiEchoBornPanel, SayHiNotificationBarPanel, SayHiInterceptClickPanel,
            SayHiGuidePanel, ShowOffActivityItem, ShowOffPopItem, ShowOffPropItem, ShowOffVoiceItem);
        // Types that begin with KivMap lie here, but KivEditPanel lies in Kiv/ and
        // KivVoteDetailPanel in Kiv/detail/.
        In(
            "LbsMapPanel/",
            LBSMapPanel, LBSMapFarZoomPanel, LBSMapMidAvatarPanel, LBSMapNearAvatarPanel, LBSMapNearLetsKivPanel, LBSLocalSelectPanel,
            MapDetailInfoItem, KivMapPanel, KivMapDatePanel, KivMapCardPanel);
        // FloatingMatchingPanel also serves FloatingRecallMatchingPanel, which the initializer
        // sends to the same file.
        In(
            "floating/",
            FloatingHomePanel, FloatingCampaignScriptPanel, FloatingMatchingPanel, FloatingRoomStartPanel, FloatingRoomFinishPanel,
            FloatingIntroducePanel, FloatingLoadingPanel, FloatingExchangeAnswerPanel, FloatingSelectCharacterPanel, FloatingSelectVoicePanel);
        In(
            "poiSpace/",
            POISpaceImagePanel, POISpaceMainPanel, POISpaceKivTipsPanel, POISpaceAssetPanel, POISpaceEditPanel, POISpaceTextPanel, POIItemShow,
            POISpaceShowPanel, POINetErrorPanel, POIWeatherPanel);
        In(
            "medGame/",
            MedResultPanel, MedPlayingPanel, MedRoomPreparePanel, MedFollowPanel, CellMedMatcher, CellMedFollow, MedLoadingPanel,
            MedGamePlayingPanel, MedEffectPanel);
        // The ending Mono is part of the file name as well, since the whole name of the value is
        // appended.
        In(
            "room/Item/",
            RoomFocusFlowerItem, FlowerSeedItem, FlowerSeedGuideItem, RoomFlowerGrowthDetailItemMono, RoomPinListItem,
            RoomFlowerGrowthUpgradeItemMono, RoomGoFriendRoomListItem);
        In(
            "skinToneStart/",
            SkinToneUI, NewUserSkinToneUIPanel, MyImagePanel, NewUserMyImagePanel, NewUserBasicInfoPanel, NewUserGenerateAvatarPanel, NewUserBgmPanel);
        // A folder within floating/ that must be written out in full: EnableVipDialog becomes
        // floating/dialog/EnableVipDialog.
        In(
            "floating/dialog/",
            FloatingInviteDialog, FloatingPublicWarningDialog, FloatingSettlementDialog, FloatingActivityDesDialog, FloatingCharacterSelectDialog,
            EnableVipDialog);
        In("Kiv/detail/", KivVoteDetailPanel, KivGroupDetailPanel, KivMomentExchangeImageItem, KivImageListItem);
        In("amusementPark/", AmusementParkMainPanel, AmusementParkErrorPanel, AmusementPark2DPanel, AmusementParkTestPanel);
        In("buzzSituation/", BuzzSituationMainPanel, BuzzMyMoreOperationPanel, BuzzOtherMoreOperationPanel, BuzzPrivilegePanel);
        In(
            "eventSpace/",
            EventSpaceErrorDismissPanel, EventSpaceErrorBlockUserPanel, EventSpaceErrorPeopleMaxPanel, EventSpaceErrorBlockedCannotPanel);
        In("knapsackPanel/", KnapsackPanel, EmotionActionPanel, InteractivePropItem, ActionAssetItem);
        In("messageBox/", UIMessageBox, UIMessagePanel, UIFeedbackPanel, MessageNearAvatarPanel);
        In(
            "personalHomePage/",
            PersonalHomePagePreviewPanel, PersonalHomePageErrorStatePanel, PersonalHomePageLoadingPanel, PersonalHomePageFootPrintsEntryPanel);
        In("poiSpace/poiFocus/", POIFocusMainPanel, HistoryItem, POIFocusWaitPanel, VisibleRangePanel);
        In("poiSpace/poiSetting/", PoiSettingPanel, PoiKivRemovePanel, PoiBlockPanel, PoiVisitorPanel);
        In("Kiv/", KivEditPanel, KivMomentExchangeDetailPanel, KivImageListPanel);
        In("room/RoomEditBoardPanel/", RoomScrollHangingPanel, RoomDailyItemPanel, RoomEditTextWall);
        In("UI/", PaletteColorPanel, DressUpPersonSpacePanel);
        In("commonItem/Bubble/", ShowOffBubble, ShowOffBubble3);
        In("eventPost/", EventPostPreviewPanel, PostItNotes);
        In("floating/prefab/Item/", CommonActionItem, FloatingTextChatCellItem);
        In("generalVoiceRoom/", GeneralRoomMainPanel, GeneralRoomLoadingPanel);
        In("kivRecord/", UIKivRecord, UIKivRecordView);
        In("ktvGame/", KTVEffectPanel, KTVMockDataPanel);
        // ContainerPhotoPreviewPanel shares its template with ContainerPhotoEditPreviewPanel from
        // the initializer.
        In("room/RoomPhotoBoardPanel/", RoomPhotoBoardPanel, ContainerPhotoPreviewPanel);
        In("", RoomVisitorQueueingItem);
        In("apartment/", ApartmentNetErrorPanel);
        // The same file is used by ContainerMusicEditPreviewPanel.
        In("commonPanel/Container/", ContainerMusicPreviewPanel);
        In("dovSapce/", DovSpaceMoreOperationsPanel);
        In("imBackground/", IMBackgroundMainPanel);
        In("imBackground/Item/", IMBackgroundItem);
        In("ludoGame/Item/", ActionItemMono);
        In("lullen/", LullenEditPanel);
        // Folder and file have the same name here, and ContainerTextEditPanel uses this template
        // too.
        In("room/RoomPostTextBoardPanel/", RoomPostTextBoardPanel);
        // Shared with ContainerTextPreviewPanel in the same way.
        In("room/RoomTextBoardPanel/", RoomTextBoardPanel);
        In("room/RoomVideoPanel/", RoomVideoPanel);
        In("room/status/", RoomStatusPanel);
        In("shop/", ShopPreviewPanel);
        In("statusPost/", StatusPostPanel);
    }

    /// <summary>Null and an error when the type has no template.</summary>
    public static string GetPrefabUrl(UIType uiType)
    {
        // The path comes back as it is stored, so a caller that loads it has to add Folder and the
        // extension.
        if (UIUrl.TryGetValue(uiType, out string path))
            return path;
        YLog.Error($"[UIType]: {uiType}  is not exit");
        return null;
    }

    /// <summary>List items are called like their type.</summary>
    public static string GetPrefabUrl(System.Type item) => GetPrefabUrl(System.Enum.TryParse(item.Name, out UIType uiType) ? uiType : None);

    // Templates that are called like their type.
    static void In(string folder, params System.ReadOnlySpan<UIType> types)
    {
        // The value's name becomes the file name, so renaming a UIType value changes its path and
        // needs the template renamed with it. Add throws for a type that is listed twice; within
        // the static constructor that makes each use of UIUrl fail with a
        // TypeInitializationException, not just the lookup of that type.
        foreach (var type in types)
            UIUrl.Add(type, folder + type);
    }
}
