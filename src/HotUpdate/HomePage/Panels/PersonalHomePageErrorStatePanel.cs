/*
 * Shows why a home page can't be displayed and offers a retry or a way back. SetData takes the
 * reason, decides where going back leads, places the content and shows the one group that GroupOf
 * picks. Screen messages later move the content between centre and top, with isInCenter keeping
 * track of where it is. The retry buttons reload the page through the view manager, while the back
 * button and the back handler leave it, mostly through Pop.
 */
using App.Common.Localization;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;

/// <summary>Why a home page can't be shown. The one that applies first counts.</summary>
public class PersonalHomePageErrorStatePanelParams
{
    public AccountState AccountState;
    /// <summary>
    /// Several of these can be true together. GroupOf ranks them, so a deleted post wins over a
    /// network error, and a network error over a block.
    /// </summary>
    public bool ShowOffIsDelete, IsBlock, LoadFailed, NetError;
    public ScreenType ScreenType;
    /// <summary>
    /// These two don't select a group of their own. They only help to decide whether going back
    /// leads to the profile.
    /// </summary>
    public bool IsPrivate, IsFriend;
}

namespace KivoroFramework
{
    /// <summary>In place of a home page that can't be shown: why, and what one can do about it.</summary>
    public class PersonalHomePageErrorStatePanel : UIPanelViewRef<APP.PersonalHomePageErrorStatePanelRef>
    {
        /// <summary>
        /// The first is worked out anew with each reason and read by Pop. The second starts false,
        /// so a move to the top does nothing until the content has been centred.
        /// </summary>
        bool _needBackToProfile, isInCenter;
        PersonalHomePageErrorStatePanelParams _panelParams;

        static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;

        /// <summary>There is nothing to try again: the page may grow with its reason.</summary>
        public bool CanEnterCenter => _panelParams is not ({ NetError: true } or { LoadFailed: true });

        public override void OnAwake()
        {
            base.OnAwake();
            viewRef.LoadFailedText.Text = Text("global_toast_server_popup_error");
            viewRef.NetErrorText.Text = Text("global_networkerrorpage_network_popup_error");
            viewRef.LoadFailedButtonText.Text = viewRef.NetErrorButtonText.Text = Text("global_content_general_tryagain");
            viewRef.ShowOffIsDeleteText.Text = Text("map_focuspage_center_contentdeleted");
            viewRef.BlockText.Text = Text("mine_myprofile_homepage_blocked");
            viewRef.BatckBtn.SceneObject.SetActive(false);
            viewRef.BatckBtn.OnClick.Add(OnClickBackBtn);
            viewRef.NetErrorButton.OnClick.Add(OnReload);
            viewRef.LoadFailedButton.OnClick.Add(OnReload);
            Life.Hear(MsgType.HomePageUIHalfScreen, MoveToTop);
            Life.Hear(MsgType.HomePageUIFullScreen, MoveToCenter);
            // Only these two entry styles register a back handler. A plain home page leaves
            // through its back button instead.
            if (Data.EntryStyle is not (EntryStyle.ShowOffHistoryDetail or EntryStyle.RecommendDetail))
                return;
            Life.Back(OnHandleBack);
        }

        static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

        public override void SetData(params object[] args)
        {
            base.SetData(args);
            if (args is not [PersonalHomePageErrorStatePanelParams reason, ..])
                return;
            _panelParams = reason;
            SendNaErrorStatus(reason);
            // Other screen types leave the content where it is.
            if (reason.ScreenType == ScreenType.Center)
                MoveToCenter();
            else if (reason.ScreenType == ScreenType.Top)
                MoveToTop();
            SceneObject[] all =
            [
                viewRef.BgImageShowOffIsDelete, viewRef.BgImageNetError, viewRef.BgImageBlock, viewRef.BgImageCancelled,
                viewRef.BgImageSuspendedPermanently,
                viewRef.BgImageLoadFailed,
            ];
            var shown = GroupOf(reason);
            foreach (var group in all)
                group.SetActive(group == shown);
        }

        SceneObject GroupOf(PersonalHomePageErrorStatePanelParams reason) => reason switch
        {
            { ShowOffIsDelete: true } => viewRef.BgImageShowOffIsDelete,
            { NetError: true } => viewRef.BgImageNetError,
            { IsBlock: true } => viewRef.BgImageBlock,
            { AccountState: AccountState.Cancelled } => viewRef.BgImageCancelled,
            { AccountState: AccountState.SuspendedPermanently } => viewRef.BgImageSuspendedPermanently,
            { LoadFailed: true } => viewRef.BgImageLoadFailed,
            _ => null,
        };

        /// <summary>There is nothing to come back to but the person's profile.</summary>
        void SendNaErrorStatus(PersonalHomePageErrorStatePanelParams reason) =>
            _needBackToProfile = Data.EntryStyle == EntryStyle.ShowOffHistoryDetail
                && (reason is { IsBlock: true } or { IsPrivate: true, IsFriend: false }
                    || reason.AccountState is AccountState.SuspendedPermanently or AccountState.Cancelled);

        public void MoveToCenter()
        {
            // SetData and the full-screen message can both ask for the centre, so the content is
            // moved only on the first call. The back button is switched on each time.
            if (!isInCenter)
                PersonalHomePageHelper.Center(viewRef.BarContent.Rect);
            isInCenter = true;
            viewRef.BatckBtn.SceneObject.SetActive(true);
        }

        public void MoveToTop()
        {
            // Without a move to the centre before it, there is nothing to undo, and the back
            // button is still hidden from OnAwake.
            if (!isInCenter)
                return;
            isInCenter = false;
            PersonalHomePageHelper.Top(viewRef.BarContent.Rect);
            viewRef.BatckBtn.SceneObject.SetActive(false);
        }

        public void OnReload() => PersonalHomePageViewMgr.Instance.ReloadHomePage();

        void OnClickBackBtn()
        {
            // A plain home page isn't popped: its camera setting goes back to 0 and the back click
            // is passed on.
            if (Data.EntryStyle == EntryStyle.PersonalHomePage)
            {
                Data.EnterParams.CameraFovType = 0;
                PersonalHomePageNet.Instance.UnityBackClick();
            }
            else
            {
                Pop();
            }
        }

        bool OnHandleBack()
        {
            Pop();
            return true;
        }

        void Pop()
        {
            if (_needBackToProfile)
                NativeUtil.PopProfilePage(Data.EnterParams.UserId);
            else
                NAModuleMgr.Instance.PopModule(null);
        }

        public override bool OnEscape() => false;
    }
}
