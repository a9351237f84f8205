/*
 * Shows a screen's video in its frame and lets the room's owner choose, replace or delete it,
 * while others can report it. SetData takes the CVideoView; OnStart loads the frame's picture,
 * fits frame and screen to the panel, and only then calls Begin, as the player's place is worked
 * out from that layout. Begin may first offer an unfinished upload; otherwise Refresh sets the
 * buttons and makes the native player. Later changes arrive as messages and lead back to Refresh,
 * which takes its state from the view and CVideoMgr. Uploads belong to CVideoMgr and go on after
 * the panel is closed.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

using static CommonHandlePanel;

/// <summary>A screen of the room, close up: the phone app plays its video within the frame.</summary>
public class RoomVideoPanel : UIPanelViewRef<APP.RoomVideoPanelRef>
{
    const float Margin = 96;
    /// <summary>
    /// Goes out as the Type of a report, which is a different scale from the "1" that CVideoMgr
    /// sends with an address.
    /// </summary>
    const int Video = 3;

    [Runtime] CVideoView _videoView;
    /// <summary>
    /// The id of the native player, -1 while there is none.
    /// </summary>
    [Runtime] int curVideoIndex = -1;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    string ObjectId => _videoView.BussinessId;
    /// <summary>
    /// Only the room's owner counts here, not the owner of the piece of furniture.
    /// </summary>
    bool IsMine => Room.IsMeRoom;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.ReturnBtn.OnClick.Add(() => Close());
        viewRef.AddVideoBtn.OnClick.Add(OnClickChoseVideo);
        viewRef.HandleBtn.OnClick.Add(ShowMore);
        viewRef.TheLastBg.SceneObject.SetActive(false);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnChange);
        Life.Hear<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnChange);
        Life.Hear(MsgType.RoomVideoUploadFailed, SendNativeService_UploadVideo_Failed);
        Life.Hear(MsgType.RoomVideoUploadSuccess, SendNativeService_UploadVideo_Success);
    }

    /// <summary>
    /// These messages name no screen, so the end of another screen's upload refreshes this panel,
    /// too.
    /// </summary>
    void SendNativeService_UploadVideo_Failed() => Refresh();
    void SendNativeService_UploadVideo_Success() => Refresh();

    void OnChange(RoomPropContentMsg content)
    {
        // The message only says that something changed. Refresh reads the addresses from the view,
        // which must have taken in the same message by then.
        if (content?.ObjectId == ObjectId)
            Refresh();
    }

    /// <param name="args">The <see cref="CVideoView"/>.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _videoView = (CVideoView)args[0];
        viewRef.AddVideoBtn.SceneObject.SetActive(IsMine);
        viewRef.AddVideoBtnText.Text = Text("mine_personalspace_myspace_video_choose");
        viewRef.LoadingLayout.SetActive(false);
        viewRef.HandleBtn.SceneObject.SetActive(false);
    }

    public override void OnStart()
    {
        base.OnStart();
        var conf = _videoView.Conf;
        LocalAssets.LoadAssetInCurrentModule<Texture2D>(conf.asset_id, conf.modelTexture, (frame, _) =>
        {
            if (this == null || IsLeaving)
                return;
            viewRef.VideoFrame.Sprite = new(frame);
            // One scale for frame and screen: a panel 846 wide and a frame of 1500 give (846 - 96)
            // / 1500 = 0.5, so a content area of 1000 by 600 becomes 500 by 300.
            float scale = (SceneObject.Rect.Rect.Width - Margin) / frame.Width;
            viewRef.VideoFrame.SceneObject.Rect.SizeDelta = new Vector2(frame.Width, frame.Height) * scale;
            var screen = viewRef.Videobg.SceneObject.Rect;
            screen.SizeDelta = new Vector2(conf.contentWidth, conf.contentHeight) * scale;
            // The configured y counts downwards while the panel's counts upwards, hence the sign.
            screen.AnchoredPosition = new Vector2(conf.contentPositionX, -conf.contentPositionY) * scale;
            Begin();
        }, E_ResLoadType.Async);
    }

    /// <summary>What the program's end has cut off is offered again for a while, before the video of until now plays.</summary>
    void Begin()
    {
        var (state, path) = CVideoMgr.GetCurFurnitureUploadState(ObjectId);
        if (state == CVideoMgr.UploadState.None || !IsMine)
        {
            Refresh();
            return;
        }
        void Forget()
        {
            CVideoMgr.ClearUploadCatchData(ObjectId);
            Refresh();
        }
        // An interrupted upload can be tried again with the saved path. For an expired one both
        // buttons only forget it, and the player waits for that choice.
        bool canGoOn = state == CVideoMgr.UploadState.Interrupted;
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text(canGoOn ? "mine_personalspace_video_popup_failtopost" : "mine_personalspace_video_popup_expire"),
            canGoOn ? () => UploadTheLocalVideo(path) : (Action)Forget, (Action)Forget,
            canGoOn ? "global_content_general_tryagain" : "global_popupbutton_general_center_known", "global_popupbutton_general_center_cancel");
    }

    /// <summary>
    /// Builds the state anew each time instead of changing it: the old player is deleted, and a new
    /// one is made only if there is a video and no upload is running.
    /// </summary>
    void Refresh()
    {
        // Also keeps late messages and callbacks from making a player for a panel that is closing.
        if (this == null || IsLeaving)
            return;
        bool isLoading = CVideoMgr.VideoIsLoading(ObjectId);
        viewRef.LoadingLayout.SetActive(isLoading);
        viewRef.AddVideoBtn.SceneObject.SetActive(IsMine && !isLoading);
        viewRef.HandleBtn.SceneObject.SetActive(_videoView.videoUrl != "" && !isLoading);
        if (curVideoIndex >= 0)
            NativeVideoWidget.Instance.DeleteWidget(curVideoIndex);
        // Set before the new player is asked for, as its id arrives through the callback and must
        // not be overwritten.
        curVideoIndex = -1;
        if (_videoView.videoUrl != "" && !isLoading)
            NativeVideoWidget.Instance.CreateInputWidget(GetDefaultConfig(), _videoView.videoUrl, false, _videoView.coverUrl, id => curVideoIndex = id, null);
    }

    public override void ScreenResolutionChange() => NativeVideoWidget.Instance.Move(curVideoIndex, GetDefaultConfig());

    /// <summary>In pixels of the window.</summary>
    NativeVideoWidget.InputFrameConfig GetDefaultConfig()
    {
        var screen = viewRef.Videobg.SceneObject.Rect;
        // Pixels of the window for each unit of the panel: 2000 pixels over a height of 1000 give
        // 2.
        float unit = Screen.Height / SceneObject.Rect.Rect.Height;
        // The upper left corner, measured from the panel's middle with y upwards; the window
        // counts from its upper left with y downwards. In a window of 1000 by 2000 with unit 2, a
        // corner at (-200, 300) gives left 500 - 400 = 100 and top 1000 - 600 = 400.
        var corner = Transform.ToLocalPoint(screen.ToWorldPoint(new(screen.Rect.X, screen.Rect.Y + screen.Rect.Height, 0)));
        return new()
        {
            left = (int)(Screen.Width / 2f + corner.X * unit), top = (int)(Screen.Height / 2f - corner.Y * unit),
            width = (int)(screen.Rect.Width * unit), height = (int)(screen.Rect.Height * unit),
        };
    }

    void OnClickChoseVideo()
    {
        NativeVideoWidget.Instance.HideWidget(curVideoIndex);
        // Its sides give the ratio for the cut, so that the video fits the screen: 800 by 450 is
        // 1.78. Without the cast the division of whole numbers would give 1.
        var frame = GetDefaultConfig();
        var call = NativeManager.SendNativeService("PageRouterService", "openPage", new CallSystemPhotoAbilityClass
        {
            routePath = ServiceDefine.CallSystemPhotoAbilityRoute,
            @params = new() { actionType = 2, albumType = 4, cutOut = true, ratio = frame.width / (float)frame.height, needsEdit = true, onlyPhoto = false },
        });
        if (call == null)
            return;
        call.completed += () =>
        {
            // Only the first pick counts. With no pick, or one without a path, the hidden player
            // comes back; otherwise Refresh replaces it.
            if (this != null && call.IsValid && call.Result is JArray { Count: > 0 } picked && Json.Read<List<PhotoAbilityResultClass>>(picked)[0].videoPath is { Length: > 0 } path)
                UploadTheLocalVideo(path);
            else
                NativeVideoWidget.Instance.ShowWidget(curVideoIndex);
        };
    }

    void UploadTheLocalVideo(string path)
    {
        CVideoMgr.SendNativeService_UploadVideo(_videoView, path);
        // Follows the start, when the id is already listed as uploading, so the loading sign
        // appears and the buttons go.
        Refresh();
    }

    void ShowMore()
    {
        // The button is only shown with a video and no upload running, so there is something to
        // delete or report.
        if (IsMine)
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Delete, (Action)Delete);
        else
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Report, (Action)Report);
    }

    void Delete()
    {
        UIManager.Instance.showWaiting();
        NetManager.Instance.RoomNet.DeletePropContent(new()
        {
            sceneType = (int)Room.RoomType, spaceId = _videoView.SpaceId, objectId = ObjectId, objectType = FunctionType.video, objectOwnerId = _videoView.Info?.owner_userid,
        }).completedResult += reply =>
        {
            // Ends the waiting for either outcome. On success the broadcast alone does the rest:
            // the view drops its video, and OnChange refreshes this panel, which stays open.
            UIManager.Instance.hideWaiting();
            if (reply.Error != null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            else
                Messenger.Broadcast(MsgType.RoomPhotoBoardContentDeleteMessage, new RoomPropContentMsg { ObjectId = ObjectId, SpaceId = _videoView.SpaceId });
        };
    }

    /// <summary>
    /// The video counts as the room owner's, so UserId and SpaceUserId are the same.
    /// </summary>
    void Report() => RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_Video_Report_Video, new()
    {
        ContentId = _videoView.videoUrl_report, Content = _videoView.videoUrl, AuditBusinessId = _videoView.Content?.AuditBusinessId,
        UserId = Room.Uid, SpaceUserId = Room.Uid,
        SpaceNickname = DataManager.GetName(Room.Uid), Type = Video, spaceId = _videoView.SpaceId,
    });

    public override void OnClose()
    {
        // The player is a native widget with an id of its own, so it is deleted here explicitly;
        // -1 means there is none.
        if (curVideoIndex >= 0)
            NativeVideoWidget.Instance.DeleteWidget(curVideoIndex);
        ChatCover.Remove(this);
        base.OnClose();
    }
}
