/*
 * Shows the head, name, place and speech bubble for one item in focus on the square. SetData
 * stores the square and the item, fills the head, makes the bubble, starts the item's playback and
 * sets up the answer bar, in that order. The bubble appears when the camera has finished focusing,
 * and Update makes it later if it wasn't ready. Messages from the square can change head, place
 * and bar while the panel is open.
 */
using System.Collections.Generic;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>Beside a post, or one of its answers: who says it, from where, and the bar to answer it.</summary>
public partial class ShowOffSquarePanel : SquareBasePanel<APP.ShowOffSquarePanelRef, ShowOffSquareFocusNode>
{
    [Runtime] SquareMdu mdu;
    [Runtime] EchoListInfo _showOffInfo;
    /// <summary>
    /// Null until SquarePostBubble.Make gives one; Update keeps trying while it is null.
    /// </summary>
    [Runtime] ShowOffBubble _showOffBubble;

    ShowoffRetOfSingleShowoff Shown => mdu.Model?.showOffInfo;
    /// <summary>
    /// False as well when there is no list, since the pattern doesn't match null.
    /// </summary>
    bool IsEchoes => Shown is { echo_type: not EchoType.showoff };
    SingleShowOffData HostPost => Shown?.show_off_list is [var first, ..] ? first : null;
    bool IsHostMe => DataManager.IsMe(HostPost?.userid);

    /// <summary>What is shown is what all others answered.</summary>
    bool IsHostPost => _showOffInfo.UserId == HostPost?.userid;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(Return);
        viewRef.BtnMore.OnClick.Add(OnClickMore);
        viewRef.BtnName.OnClick.Add(() =>
        {
            if (!Game.EchoRecordWorld.IsOpen)
                NativeUtil.OpenProfilePage(_showOffInfo.UserId, true, null);
        });
        Life.Hear<bool>(MsgType.SquareShowOffShowHead, OnShowHead);
        Life.Hear(MsgType.SquareShowOffEcho, SetEchoBar);
        Life.Hear(MsgType.SquareShowOffShowBubbleLocation, ShowLocation);
        viewRef.EchoBar.SceneObject.SetActive(false);
        viewRef.ImgEcho.SetActive(false);
    }

    /// <param name="args">The square, and the post to show; without one nothing shows.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        mdu = args.Length > 0 ? args[0] as SquareMdu : SquareMdu;
        _showOffInfo = args.Length > 1 ? args[1] as EchoListInfo : null;
        // Called before the null check, so that without a post the head and the more button are
        // hidden.
        OnShowHead(_showOffInfo != null);
        if (mdu == null || _showOffInfo == null)
            return;
        SetUI();
        var camera = mdu.ControllerGroup.SquareCameraCtrl;
        // The camera is held in a local, so the handler is taken off the same object it was put
        // on, whatever mdu is by then.
        camera.OnSquareFocusAvatarEnd += ShowBubble;
        Life.OnEnd(() => camera.OnSquareFocusAvatarEnd -= ShowBubble);
        MakeBubble();
        // One hears a listed answer when one comes back to it.
        bool isPlayAudio = !IsEchoes || _showOffInfo.isPlayAudio;
        // Set only after it was read: in an echo square the first focus passes the old value, and
        // coming back passes true.
        _showOffInfo.isPlayAudio = true;
        Agent?.PlayShowOffOnce(isPlayAudio);
        SetEchoBar();
    }

    /// <summary>Who it is, and what they say.</summary>
    void OnShowHead(bool isShown)
    {
        viewRef.AvatarGroup.SetActive(isShown);
        viewRef.BtnMore.SceneObject.SetActive(isShown);
        if (!isShown)
            HideBubble();
        // Sent on hiding too, and without a post the id is null, since SetData comes here before
        // it checks for one.
        Messenger.Broadcast(MsgType.SquareShowOffShowBubbleTime, isShown, _showOffInfo?.ShowOffId);
    }

    /// <summary>
    /// Looked up afresh at each use and null when there is no such agent, which is why callers use
    /// a null check on it.
    /// </summary>
    SquareShowOffAgent Agent => mdu.ControllerGroup?.SquareAgentCtr.GetSquareAgent<SquareShowOffAgent>(_showOffInfo.UniqueId);

    void Play(bool isOn)
    {
        if (isOn)
            Agent?.PlayShowOffOnce(true);
        else
            Agent?.StopShowOffVoice();
        Track("bubble_card", isOn ? "play" : "stop");
    }

    public void SetUI()
    {
        // An item without a name is shown with the user's own name and picture.
        bool isNameless = string.IsNullOrEmpty(_showOffInfo.NickName);
        var me = DataManager.GetMyAvatarInfo();
        // Off before the name is set, so that tags in a name are not taken as markup.
        viewRef.TxtName.Markup = false;
        viewRef.TxtName.Text = isNameless ? me?.name : _showOffInfo.NickName;
        _ = viewRef.HeadPortrait.LoadImageFromUrlAsync(isNameless ? me?.avatarUrl : _showOffInfo.Profile);
        viewRef.ImgEcho.SetActive(IsHostPost);
        ShowLocation();
    }

    /// <summary>
    /// Runs from SetUI and on the message UpdateLocation sends, which can come without a post;
    /// hence the null checks.
    /// </summary>
    void ShowLocation()
    {
        bool isShown = !string.IsNullOrEmpty(_showOffInfo?.CustomizeLocation);
        viewRef.Location.SetActive(isShown);
        viewRef.LocationTxt.Markup = false;
        viewRef.LocationTxt.Text = _showOffInfo?.CustomizeLocation ?? "";
        // The place can appear, vanish or change its length, so the head is laid out again
        // afterwards.
        Layout.Rebuild(viewRef.AvatarGroup.Rect);
    }

    void MakeBubble()
    {
        // The bubble tells whether it is playing now, while Play wants what should come next: true
        // becomes Play(false), which stops the voice.
        _showOffBubble = SquarePostBubble.Make(mdu, _showOffInfo, Life, isPlaying => Play(!isPlaying));
        if (IsEchoes && _showOffInfo.ShowData?.activity_info is { } activity)
            _showOffBubble?.SetActivityTextClick(() => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
                .SetPage(mdu.ControllerGroup.SquareDataCtr.TrackedPage).SetCard("activity_card")
                .SetParam("activity_name", activity.nameText).SetParam("activity_id", activity.activityId)));
    }

    /// <summary>Whoever was still on their way speaks when they are there.</summary>
    void Update()
    {
        // Does its work only while data is set and the bubble is missing, then rests.
        if (_showOffBubble != null || mdu == null || _showOffInfo == null)
            return;
        MakeBubble();
        // The camera may have finished before there was a bubble, and then its event has nothing
        // to show.
        ShowBubble();
    }

    void ShowBubble() => _showOffBubble?.bubbleObject.Alive()?.SetActive(true);

    public void HideBubble() => _showOffBubble?.bubbleObject.Alive()?.SetActive(false);

    public void HideEchoBar() => viewRef.EchoBar.SceneObject.SetActive(false);

    void Return()
    {
        // Goes back to the node that waits for input; without a node manager the panel closes
        // itself.
        if (mdu?.BusinessNodeManager is { } nodes)
            nodes.Push(SquareBusinessNodeType.ShowOffSquareWaitInputNode, null);
        else
            Close();
    }

    /// <summary>
    /// Reads mdu and the shown item unchecked, so both must be set before this is called.
    /// </summary>
    void Track(string card, string action) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(mdu.ControllerGroup.SquareDataCtr.TrackedPage)
        .SetCard(card).SetActionID(action).SetParam("friend_id", _showOffInfo.UserId).SetParam("show_off_id", _showOffInfo.ShowOffId));
}
