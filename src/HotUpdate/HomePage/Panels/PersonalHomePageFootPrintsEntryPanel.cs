/*
 * Closes the series of posts on a home page with a panel that leads to all of the person's
 * footprints. SetData pauses the current post, keeps the parameters and lets Init copy the page's
 * backgrounds and fill the texts. From there the user opens the full list, goes back through the
 * caller's action, or taps the background to replay the last post. Each of these ways closes the
 * panel.
 */
using System;
using App.Common.Localization;

public class PersonalHomePageFootPrintsEntryPanelParams
{
    public string UserId;
    /// <summary>
    /// Runs before the panel closes, and may be null.
    /// </summary>
    public Action BackBtnAction;

    /// <summary>What the page has behind its avatar.</summary>
    public Image ColorBg, ActivityBg;
}

namespace KivoroFramework
{
    /// <summary>Behind the last post of a home page: the way to all others.</summary>
    public class PersonalHomePageFootPrintsEntryPanel : UIPanelViewRef<APP.PersonalHomePageFootPrintsEntryPanelRef>
    {
        const float WideText = 400, WideButton = 500;

        PersonalHomePageFootPrintsEntryPanelParams _params;
        /// <summary>
        /// Handed by reference to Life.Instead each time the name is set, so repeated calls of
        /// SetTxt share one slot.
        /// </summary>
        Lifetime named;

        string UserId => _params?.UserId;

        public override void OnAwake()
        {
            base.OnAwake();
            viewRef.AlFootPrintsBtnSelf.OnClick.Add(OnAlFootPrintsBtnSelf);
            viewRef.BackBtn.OnClick.Add(OnBackBtn);
            viewRef.BgButton.OnClick.Add(OnBgButton);
            viewRef.TitleTxt.Text = viewRef.AlFootPrintsTxt.Text = viewRef.Tips.Text = "";
            viewRef.AlFootPrintsBtnSelf.SceneObject.SetActive(false);
        }

        public override void SetData(params object[] args)
        {
            base.SetData(args);
            if (args is not [PersonalHomePageFootPrintsEntryPanelParams given, ..])
                return;
            PersonalHomePageViewMgr.Instance.PauseShowOff();
            _params = given;
            Init();
            PersonalHomePageUIBuryPoint.ExposePageFindAllShowoff();
        }

        /// <summary>
        /// Needs _params, which SetData stores just before; SetBg reads it without a null check.
        /// </summary>
        public void Init()
        {
            SetBg();
            SetTxt();
        }

        void SetBg()
        {
            Copy(_params.ColorBg, viewRef.ColorBg);
            Copy(_params.ActivityBg, viewRef.ActivityBg);
            // Copy has made this active only if the source exists and is live, so the sprite can
            // be read without another check.
            if (viewRef.ActivityBg.SceneObject.ActiveSelf)
                viewRef.ActivityBg.Sprite = _params.ActivityBg.Sprite;
        }

        static void Copy(Image from, Image to)
        {
            to.SceneObject.SetActive(from != null && from.IsLive);
            // The colour is taken even from an image that is no longer live, although the target
            // is then hidden.
            if (from != null)
                to.Color = from.Color;
        }

        void SetTxt()
        {
            viewRef.AlFootPrintsBtnSelf.SceneObject.SetActive(true);
            PersonalHomePageHelper.SetNoteNameAction(Life.Instead(ref named), UserId, viewRef.TitleTxt, null);
            viewRef.Tips.Text = LanguageManager.Instance.GetStringForKey("mine_myprofile_showoff_gototrack_content");
            viewRef.AlFootPrintsTxt.Text = LanguageManager.Instance.GetStringForKey("mine_myprofile_showoff_gototrack_button");
            // Measured only after the text is set, as the width depends on the language. At 400 or
            // less the layout stays untouched; at 420 the button gets a fixed width of 500.
            if (viewRef.AlFootPrintsTxt.PreferredWidth <= WideText)
                return;
            viewRef.AlFootPrintsBtnSelfLayout.Enabled = true;
            viewRef.AlFootPrintsBtnSelfLayout.PreferredWidth = WideButton;
        }

        void OnAlFootPrintsBtnSelf()
        {
            Close();
            PersonalHomePageNet.Instance.OpenAllFootPrintsPage(UserId, "HomePage");
            PersonalHomePageUIBuryPoint.ClickWidgetAllShowoffBtn();
        }

        void OnBackBtn()
        {
            _params?.BackBtnAction?.Invoke();
            Close();
        }

        /// <summary>Back to the last post.</summary>
        public void OnBgButton()
        {
            // Undoes the pause from SetData. The back button doesn't replay, but leaves the next
            // step to the caller's action.
            PersonalHomePageViewMgr.Instance.ReplayShowOff(false);
            Close();
        }

        public override bool OnEscape()
        {
            OnBackBtn();
            return false;
        }
    }
}
