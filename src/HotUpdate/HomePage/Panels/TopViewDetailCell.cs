/*
 * Fills a head with somebody's picture, name, badges and online mark, and offers a button to
 * follow or to chat. Awake wires the buttons once and empties the head; SetData can then be called
 * again for each new person. The name and a fresher online status may come later through
 * callbacks. _params holds the person shown now, and clicks and late answers are checked against
 * it or read from it.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

public class TopViewDetailCellParams
{
    public string UserId, Profile, nickName;
    public bool vip_type, is_bff;

    /// <summary>0 for somebody to follow, 1 for somebody to chat with, -1 when nobody knows yet.</summary>
    public int Follow;
    public Action OnClickMoreBtn, OnBackBtn, OnClickHeadPortrait;
    public OnlineStatus OnlineStatus;
}

/// <summary>A head for detail pages: whose page it is, and what one can do with them. The home page has one of its own, so this stays switched off there.</summary>
public class TopViewDetailCell : UIComponentRef<APP.TopViewDetailCellRef>
{
    const int Stranger = 0, Friend = 1;

    readonly ImageLoader _imageLoader = new();
    /// <summary>
    /// Null until the first SetData; clicks before that do nothing.
    /// </summary>
    TopViewDetailCellParams _params;
    Lifetime named;

    /// <summary>
    /// The handlers look _params up at the moment of the click, so a later SetData needs no new
    /// wiring.
    /// </summary>
    protected override void Awake()
    {
        base.Awake();
        viewRef.BackBtn.OnClick.Add(() => _params?.OnBackBtn?.Invoke());
        viewRef.MoreBtn.OnClick.Add(() => _params?.OnClickMoreBtn?.Invoke());
        viewRef.Components.OnClick.Add(() => _params?.OnClickHeadPortrait?.Invoke());
        viewRef.RightButton.OnClick.Add(OnRightBtn);
        InitPanel();
    }

    public void InitPanel()
    {
        foreach (var hidden in new[]
                 {
                     viewRef.RightButton.SceneObject, viewRef.HeadPortrait.SceneObject, viewRef.BffIcon.SceneObject, viewRef.VipIcon.SceneObject,
                     viewRef.OnlineIcon.SceneObject,
                 })
            hidden.SetActive(false);
        // Names are shown as typed, so tags in them aren't read as formatting.
        viewRef.TxtName.Markup = false;
        viewRef.TxtName.Text = "";
    }

    public void SetData(TopViewDetailCellParams param)
    {
        // Null leaves the person shown before in place.
        if (param == null)
            return;
        // Has to be set before the name is asked for, since ShowRightButton reads it when the name
        // arrives.
        _params = param;
        viewRef.HeadPortrait.SceneObject.SetActive(true);
        _imageLoader.SetImage(viewRef.HeadPortrait, param.Profile);
        PersonalHomePageHelper.SetNoteNameAction(this.Life.Instead(ref named), param.UserId, viewRef.TxtName, name =>
        {
            param.nickName = name;
            // The right button waits for the name, because a chat is opened with it.
            ShowRightButton();
        });
        viewRef.BffIcon.SceneObject.SetActive(param.is_bff);
        viewRef.VipIcon.SceneObject.SetActive(param.vip_type);
        SetShowOnlineStatus(param.UserId, param.OnlineStatus);
        // The status that came with param shows first and a fetched one replaces it. If SetData
        // has meanwhile moved on to another person, param is no longer _params and the answer is
        // dropped.
        if (OnlineStatusManager.Instance.GetOnlineStatus(param.UserId) is { } asked)
            asked.completed += this.Life.Guard(() =>
            {
                if (asked.IsValid && asked.Result is { } now && param == _params)
                    SetShowOnlineStatus(param.UserId, now);
            });
    }

    /// <summary>
    /// A null status or 0 hides the mark, 1 or 2 shows it, and one's own head goes without it.
    /// </summary>
    void SetShowOnlineStatus(string userId, OnlineStatus status) =>
        viewRef.OnlineIcon.SceneObject.SetActive(status is { Status: > 0 } && !DataManager.IsMe(userId));

    /// <summary>
    /// Follow 0 gives the follow text and 1 the chat text; -1, or one's own id, gives no key and
    /// hides the button.
    /// </summary>
    void ShowRightButton()
    {
        string key = DataManager.IsMe(_params.UserId) ? null : _params.Follow switch
        {
            Friend => "mine_profile_profile_bottom_chat", Stranger => "global_relationship_management_button_follow", _ => null,
        };
        viewRef.RightButton.SceneObject.SetActive(key != null);
        if (key != null)
            viewRef.RightText.Text = LanguageManager.Instance.GetStringForKey(key);
    }

    void OnRightBtn()
    {
        // With _params null both comparisons are false, so nothing is opened or counted.
        if (_params?.Follow == Friend)
            NativeUtil.OpenPrivateConversation(_params.UserId, _params.nickName, _params.Profile, "PersonalHomePageScene");
        if (_params?.Follow is Friend or Stranger)
            PersonalHomePageUIBuryPoint.BuryPointClickShowOffDetails(_params.Follow == Friend ? "im" : "follow");
    }

    void OnDestroy() => _imageLoader.Dispose();
}
