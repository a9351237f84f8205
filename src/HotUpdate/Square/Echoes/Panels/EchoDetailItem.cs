/*
 * Fills one row of the list of answers and keeps its follow state up to date. SetData takes the
 * echo and the callback, writes the texts and pictures, then calls ShowRelation, which picks the
 * one sign of friendship to show and ends in FitNames, where the texts get the width that is left.
 * A tap on the follow button asks the server, and only its success writes to the shared echo and
 * runs ShowRelation again. A tap on the background opens the profile and then runs the callback.
 */
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>Somebody who answered: who they are, why they came up, and a button to follow them.</summary>
public class EchoDetailItem : UIItemViewRef<APP.EchoDetailItemRef>
{
    const int Official = 9, Yes = 1, No = 0;
    const float TotalWidth = 574, Padding = 48, SignWidth = 33, HighestReason = 72;

    [Runtime] EchoSquareShowOffInfo _echoSquareShowOffInfo;
    [Runtime] System.Action _callback;

    public float GetAdjustedTotalWidth() => TotalWidth;

    /// <param name="isShowTxtReason">Whether to tell why they came up.</param>
    /// <param name="callback">Runs when their page opens.</param>
    public void SetData(EchoSquareShowOffInfo echo, bool isShowTxtReason, System.Action callback)
    {
        (_echoSquareShowOffInfo, _callback) = (echo, callback);
        viewRef.BtnFollow.OnClick.Add(OnClickFollow);
        viewRef.BtnProfileBg.OnClick.Add(OnClickProfileBg);
        // Nicknames and reasons come from users, so markup is off before they are set, and a tag
        // in them shows as plain letters.
        viewRef.TxtName.Markup = viewRef.TxtReason.Markup = false;
        viewRef.TxtName.Text = echo.NickName;
        viewRef.TxtReason.Text = echo.MatchReason;
        viewRef.TxtReason.SceneObject.SetActive(isShowTxtReason && !string.IsNullOrEmpty(echo.MatchReason));
        viewRef.ImgOperationIcon.SceneObject.SetActive(echo.UserType == Official);
        viewRef.ImgOnline.SetActive(!DataManager.IsMe(echo.UserId) && echo.OnlineStatus is { Status: > 0 });
        if (!string.IsNullOrEmpty(echo.Profile))
            _ = viewRef.ImgProfile.LoadImageFromUrlAsync(echo.Profile);
        ShowRelation();
        EchoSquareBusinessTrackHelper.ShowEchoDetailItem(true, echo.UserId, echo.MatchReason);
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void ShowRelation()
    {
        var (follows, isFollowed) = (_echoSquareShowOffInfo.FollowStatus, _echoSquareShowOffInfo.FollowedStatus);
        bool isMe = DataManager.IsMe(_echoSquareShowOffInfo.UserId);
        // At most one of these three shows. Not following gives the button, following without
        // being followed gives the sign, and both ways gives the friend text. On the user's own
        // row all three stay hidden.
        viewRef.BtnFollow.SceneObject.SetActive(!isMe && follows == No);
        viewRef.ImgFollowed.SetActive(!isMe && follows == Yes && isFollowed == No);
        viewRef.TxtFriend.SceneObject.SetActive(!isMe && follows == Yes && isFollowed == Yes);
        viewRef.BlackBtnTxt.Text = Text(isFollowed == Yes ? "global_relationship_management_button_followback" : "global_relationship_management_button_follow");
        viewRef.WhiteImgTxt.Text = Text("global_relationship_management_button_followed");
        viewRef.TxtFriend.Text = Text("relationship_addfriend_requestlist_center_alreadyfriends");
        FitNames();
    }

    void FitNames()
    {
        // Reads which sign is active and how wide its text is, so it has to run after ShowRelation
        // has set both. A button text 80 wide with the official icon leaves 574 - (80 + 48) - 48 -
        // 33 = 365 for the name and reason.
        float taken = viewRef.BtnFollow.SceneObject.IsActive ? viewRef.BlackBtnTxt.PreferredWidth + Padding
            : viewRef.ImgFollowed.IsActive ? viewRef.WhiteImgTxt.PreferredWidth + Padding
            : viewRef.TxtFriend.SceneObject.IsActive ? viewRef.TxtFriend.PreferredWidth : 0;
        float left = GetAdjustedTotalWidth() - taken - Padding - (viewRef.ImgOperationIcon.SceneObject.IsActive ? SignWidth : 0);
        foreach (var text in new Label[] { viewRef.TxtName, viewRef.TxtReason })
            text.Rect.Size = new(left, text.Rect.Size.Y);
        // Measured only after the width is set, since a narrower label wraps into more lines and
        // grows higher.
        viewRef.TxtReasonLayout.Enabled = viewRef.TxtReason.PreferredHeight > HighestReason;
    }

    void OnClickProfileBg()
    {
        NativeUtil.OpenProfilePage(_echoSquareShowOffInfo.UserId, true, null);
        _callback?.Invoke();
    }

    void OnClickFollow()
    {
        var echo = _echoSquareShowOffInfo;
        EchoSquareBusinessTrackHelper.ClickFollowBtn(echo.ShowOffId, echo.UserId);
        ARCollectHelper.CollectGet(echo.UserId, (success, _) =>
        {
            if (!success)
                return;
            // The echo itself is changed, so the new status lasts even if this row is gone when
            // the answer comes; only then is the redraw skipped.
            echo.FollowStatus = Yes;
            if (this != null)
                ShowRelation();
        });
    }
}
