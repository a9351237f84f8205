/*
 * Keeps a post's state, such as its owner, text, picture and page address, and hands the drawing
 * to a ShowoffBubble3Mono found on bubbleObject. CreateBubble makes the object from a prefab, or
 * SetObj takes over an existing one; SetShowData then fills it. SetObj also subscribes to the
 * audio messages, whose handlers act when the owner's id matches. Once the object is gone, the
 * forwarding calls do nothing, though the fields still take new values. Dispose stops the audio,
 * ends the subscriptions and destroys the object, in that order.
 */
using System;
using System.Numerics;
using App.Data.Models;

/// <summary>A post's bubble for panels and scenes: filled from its record, it follows the voice of one person, and opens pictures and pages.</summary>
public partial class ShowOffBubble
{
    /// <summary>Whether the post is still being written.</summary>
    public enum BubbleMode { Edit, Normal }

    public SceneObject bubbleObject;

    ShowOffBubbleType _bubbleType = ShowOffBubbleType.OnlyText;
    BubbleMode _mod = BubbleMode.Normal;
    /// <summary>
    /// _cacheText starts as null and not as "", so the first SetText("") still reaches the
    /// component and shows its hint for an empty text.
    /// </summary>
    string _ownerId, _h5Url, _cacheText, _cacheImageUrl = "";
    AudioSession _audioSession = AudioSession.ShowOffPost;
    bool _isCanOpenH5, _isMyShowoff;
    int _langdingPageType;
    ShowoffBubble3Mono _showOffBubbleIns;
    Lifetime life = new();

    public Transform transform => bubbleObject == null ? null : bubbleObject.Transform;

    /// <summary>Null once the bubble has gone.</summary>
    public ShowoffBubble3Mono _showOffBubbleMono
    {
        get
        {
            // Returns a plain null and forgets the kept component, so the "?." calls below skip a
            // destroyed bubble instead of touching it.
            if (bubbleObject == null)
                return _showOffBubbleIns = null;
            if (_showOffBubbleIns == null)
                _showOffBubbleIns = bubbleObject.Get<ShowoffBubble3Mono>();
            return _showOffBubbleIns;
        }
    }

    /// <summary>Null without its template.</summary>
    public static ShowOffBubble CreateBubble(AudioSession session, string ownerUid, Transform parent, Camera camera)
    {
        string url = UITypeConst.Folder + UITypeConst.UIUrl[UIType.ShowOffBubble3] + ".prefab";
        var made = ResourcesMgr.InstantiateSync(url);
        if (made == null)
        {
            YLog.Error("CreateBubble obj is null, url : " + url);
            return null;
        }
        var bubble = new ShowOffBubble();
        // Must come first, because the component is reached through bubbleObject. A SetText before
        // it would fill the cache without drawing, and the same text would then be skipped later.
        bubble.SetObj(session, ownerUid, parent, camera, made);
        bubble.SetText("", []);
        bubble.ChangeBubbleType(ShowOffBubbleType.OnlyText);
        return bubble;
    }

    /// <summary>For one that stands in a template already.</summary>
    public void SetObj(AudioSession session, string ownerId, Transform parent, Camera camera, SceneObject bubbleObj)
    {
        (_ownerId, bubbleObject, _audioSession) = (ownerId, bubbleObj, session);
        if (parent != null)
            SetParent(parent);
        if (camera != null)
            SetCamera(camera);
        SetEditTip(false);
        // Ends the subscriptions of an earlier SetObj, so that a reused bubble doesn't handle a
        // message twice.
        life.End();
        life = new();
        life.Hear<string, float>(MsgType.ShowOffAudioPlay, OnShowOffAudioPlay);
        life.Hear<string, bool>(MsgType.ShowOffAudioStop, OnShowOffAudioStop);
        life.Hear<string>(MsgType.ShowOffAudioMutePlay, OnShowOffAudioMutePlay);
    }

    public void SetShowData(ShowData showData, bool isMyShowoff, bool isCanOpenH5, bool setDefaultTheme)
    {
        // Has to run before the pictures below are asked for: it outdates the requests of the post
        // shown before, while the new ones take the new numbers.
        UpdateVersion();
        SetBubbleMode(BubbleMode.Normal);
        _isMyShowoff = isMyShowoff;
        // A field is passed over when it is null, not when it is empty: a final_text of "" wins
        // over a filled voice_to_text. With three nulls, SetText turns the result into "".
        SetText(showData.final_text ?? showData.voice_to_text ?? showData.origin_voice_text, [showData.voice_text_keywords_one]);
        var activity = showData.activity_info;
        if (setDefaultTheme)
            SetTheme(activity?.topicColor, activity?.bottomImageUrl, showData.voice_emotion_color);
        else
            SetStatusTheme(showData.voice_emotion_color);
        // Comes before SetImage because the type with a picture switches the loading sign on,
        // which would otherwise cover a picture that is already there.
        ChangeBubbleType(string.IsNullOrEmpty(showData.voice_icon) ? ShowOffBubbleType.OnlyText : ShowOffBubbleType.TextAndPic);
        SetIsCanOpenH5(isCanOpenH5);
        SetImage(showData.voice_icon);
        // Null removes the caller's action of an earlier post but keeps the built-in opening of
        // the picture. Callers therefore set their own actions after SetShowData, not before.
        SetPicClick(null);
        SetTextAreaClick(null);
        SetActivity(activity, showData.voice_emotion_color);
        SetActivityTextClick(null);
    }

    public void SetText(string text, System.Collections.Generic.HashSet<string> keywords)
    {
        text ??= "";
        // An unchanged text stops here, which also leaves its scroll place alone, since the
        // component goes back to the top for a new one.
        if (text == _cacheText)
            return;
        _cacheText = text;
        _showOffBubbleMono?.SetText(text, keywords);
    }

    public void SetImage(string url)
    {
        _cacheImageUrl = url;
        _showOffBubbleMono?.SetImg(url);
    }

    /// <summary>
    /// Without an activity the address becomes null and the page type 0, so a tap on the label
    /// opens no page of an earlier post.
    /// </summary>
    public void SetActivity(PublishActivityInfo activityInfo, string emotionColor)
    {
        (_h5Url, _langdingPageType) = (activityInfo?.urlH5, activityInfo?.langingPageType ?? 0);
        _showOffBubbleMono?.SetActivity(activityInfo, emotionColor);
    }

    public void SetIsCanOpenH5(bool isCanOpenH5)
    {
        _isCanOpenH5 = isCanOpenH5;
        _showOffBubbleMono?.SetArrow(isCanOpenH5);
    }

    public void ChangeBubbleType(ShowOffBubbleType type)
    {
        _bubbleType = type;
        _showOffBubbleMono?.ChangeBubbleType(type);
    }

    public void SetBubbleMode(BubbleMode mode)
    {
        _mod = mode;
        _showOffBubbleMono?.SetBubbleMode(mode);
    }

    public void SetTheme(string color, string url, string defaultColor) => _showOffBubbleMono?.SetTheme(color, url, defaultColor);
    public void SetStatusTheme(string color) => _showOffBubbleMono?.SetStatusTheme(color);
    public void SetActivityTxtBg(ShowData showData) => _showOffBubbleMono?.SetActivityTxtBg(showData);
    public void UpdateVersion() => _showOffBubbleMono?.UpdateVersion();
    public void SetParent(Transform parent) => _showOffBubbleMono?.SetParent(parent);
    public void SetCamera(Camera camera) => _showOffBubbleMono?.SetCamera(camera);
    public void SetEditTip(bool isShow) => _showOffBubbleMono?.SetEditTip(isShow);
    public void SetScrollText(bool isScrollText, bool isResetScroll) => _showOffBubbleMono?.SetScrollText(isScrollText, isResetScroll);
    public void PlayIdleAnim(bool isPlay) => _showOffBubbleMono?.PlayIdleAnim(isPlay);
    public void SetBubblesAlpha(float alpha) => _showOffBubbleMono?.SetBubblesAlpha(alpha);
    public void SetBubbleAlpha(float alpha) => SetBubblesAlpha(alpha);
    public void SetBubbleBtnPlayActive(bool isActive) => _showOffBubbleMono?.SetBtnPlayActive(isActive);
    public void SetUpdateScale(bool isUpdateScale) => _showOffBubbleMono?.SetUpdateScale(isUpdateScale);
    public void SetAudioSession(AudioSession session) => _audioSession = session;
    public void SetOwner(string id) => _ownerId = id;

    /// <summary>
    /// Sets the angle about the Z axis rather than adding to it: calling it twice with 30 leaves 30
    /// degrees, not 60.
    /// </summary>
    public void SetRotate(float degrees)
    {
        if (_showOffBubbleMono is { } mono)
            mono.viewRef.RootDetail.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees * Angles.ToRadians);
    }

    /// <summary>Runs after the picture has opened.</summary>
    public void SetPicClick(Action action) => _showOffBubbleMono?.SetPicClick(() =>
    {
        OpenPicPreView();
        action?.Invoke();
    });

    /// <summary>
    /// Mode and type are read at the time of the tap, so later changes count. In Edit mode, or
    /// without a picture, the tap runs just the caller's action.
    /// </summary>
    public void SetTextAreaClick(Action action) => _showOffBubbleMono?.SetTextAreaClick(() =>
    {
        if (_mod == BubbleMode.Normal && _bubbleType == ShowOffBubbleType.TextAndPic)
            OpenPicPreView();
        action?.Invoke();
    });

    public void SetActivityTextClick(Action action) => _showOffBubbleMono?.SetActivityTextClick(() =>
    {
        OpenH5Page();
        action?.Invoke();
    });

    /// <summary>Gets whether the voice is heard now.</summary>
    public void SetPlayClick(Action<bool> action) => _showOffBubbleMono?.SetPlayClick(action);

    public void SetEditPicClick(Action action) => _showOffBubbleMono?.SetEditPicClick(action);

    /// <summary>
    /// Shows the picture last given to SetImage. While writing, the page gets no text and "more"; a
    /// finished post passes its text, with "download" if it is one's own and null if it is somebody
    /// else's.
    /// </summary>
    void OpenPicPreView()
    {
        bool isDone = _mod == BubbleMode.Normal;
        NativePageRouter.OpenPreviewMediaPage(new()
        {
            mediaType = "photo",
            imageModel = [new() { imageUrl = _cacheImageUrl }],
            previousPage = "ShowOffScene",
            content = isDone ? _cacheText : "",
            showType = !isDone ? "more" : _isMyShowoff ? "download" : null,
        });
    }

    /// <summary>
    /// Needs both the permission from SetIsCanOpenH5 and an address from SetActivity; if either is
    /// missing the tap does nothing here.
    /// </summary>
    void OpenH5Page()
    {
        if (_isCanOpenH5 && !string.IsNullOrEmpty(_h5Url))
            NativeUtil.OpenHtmlPage(_h5Url, "ShowOffBubble", showType: _langdingPageType);
    }

    /// <summary>
    /// Asks the audio manager and leaves the component as it is; its own Stop runs in
    /// OnShowOffAudioStop, when the message for this owner arrives.
    /// </summary>
    public void Stop(bool isResetScroll) => ShowOffAudioManager.Instance.StopAudio(_audioSession, _ownerId, isResetScroll);

    /// <summary>
    /// An empty owner matches nobody, not even a message with an empty id. The check of the object
    /// lets the handlers use bubbleObject directly.
    /// </summary>
    bool IsMine(string ownerId) => !string.IsNullOrEmpty(_ownerId) && _ownerId == ownerId && bubbleObject != null;

    void OnShowOffAudioPlay(string ownerId, float length)
    {
        if (!IsMine(ownerId))
            return;
        // A play message also brings back a bubble that was hidden, before the countdown starts.
        bubbleObject.SetActive(true);
        _showOffBubbleMono?.Play(length);
    }

    void OnShowOffAudioStop(string ownerId, bool isResetScroll)
    {
        if (IsMine(ownerId))
            _showOffBubbleMono?.Stop(isResetScroll);
    }

    /// <summary>
    /// Shows the bubble without starting the countdown, so the text doesn't run and the play icon
    /// stays as it was.
    /// </summary>
    void OnShowOffAudioMutePlay(string ownerId)
    {
        if (IsMine(ownerId))
            bubbleObject.SetActive(true);
    }

    /// <summary>Silences its owner, and takes the bubble away.</summary>
    public void Dispose()
    {
        // Comes before the subscriptions end, so a stop message sent during this call can still
        // reach the bubble. Without an owner there is nothing to ask the manager for.
        if (!string.IsNullOrEmpty(_ownerId))
            Stop(true);
        life.End();
        _showOffBubbleMono?.Dispose();
    }
}

/// <summary>
/// ShowOffBubbleMono reacts to Idle and Detail. ShowoffBubble3Mono tells the last three apart and
/// lays out the others as plain text.
/// </summary>
public enum ShowOffBubbleType { Idle, Detail, OnlyText, TextAndPic, TipAddPic, TipEditText }

public enum ShowOffBubbleSize { Narrow, Wide }
