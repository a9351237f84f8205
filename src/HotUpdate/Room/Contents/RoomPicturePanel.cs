/*
 * Shows the photo of one frame inside its border and lets the room's owner replace it or a visitor
 * report it. SetData takes the frame's view, chooses the template for its shape and starts loading
 * the border and pictures, which arrive by callback and go through CheckPictureShow and
 * UpdatePictureShow. A picked photo goes from Pick to PackSendData, which shows it and publishes
 * it through the same view. Callbacks can outlive the panel, so they check for that before they
 * touch it.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

using static CommonHandlePanel;

/// <summary>One frame's photo, as large as the window allows. Who lives in the room picks another one here, others can report it.</summary>
public class RoomPicturePanel : UIPanelViewRef<APP.RoomPicturePanelRef>
{
    public enum PictureType { FiveSeven = 1, OneOne, FourThree, ThreeFour }

    const string Page = "PagePhotoFrame";
    const float HeadSeconds = 0.2f;

    readonly ImageLoader loader = new();
    CPhotoFrameView _photoView;
    [Runtime] PictureType pictureType;
    [Runtime] bool _hasPic;
    [Runtime] Image curPictureImage, curBonderFrontImage;
    [Runtime] RectTransform curBonder;
    [Runtime] Texture2D _bonderTexture;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    /// <summary>
    /// Width comes before height, and what isn't listed, null included, counts as square.
    /// </summary>
    public static PictureType TypeOf(string functionParams) => functionParams switch
    {
        "5,7" => PictureType.FiveSeven,
        "4,3" => PictureType.FourThree,
        "3,4" => PictureType.ThreeFour,
        _ => PictureType.OneOne,
    };

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.ReturnBtn.OnClick.Add(ReturnBtnClick);
        viewRef.HandleBtn.OnClick.Add(HandleBtnClick);
        viewRef.SelectPictureBtn.OnClick.Add(SelectPictureBtnClick);
        viewRef.SelectPictureText.Text = App.Common.Localization.LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_photo_choose");
    }

    /// <param name="args">The view of a frame.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The first argument must be the frame's view; the other methods rely on it.
        _photoView = (CPhotoFrameView)args[0];
        pictureType = TypeOf(_photoView.Conf.functionParams);
        // Settled when the panel opens; picking a photo later doesn't change it.
        _hasPic = !_photoView.IsUsingDefaultImage();
        // Called before the loading starts, because the picture callbacks need curPictureImage.
        // The border isn't there yet, so it is called again when that arrives.
        CheckPictureShow();
        _photoView.GetBorderTexture(border =>
        {
            _bonderTexture = border;
            if (this != null && !IsLeaving)
                CheckPictureShow();
        });
        UpdateButtonShow();
        _photoView.GetDefaultTexture(own =>
        {
            if (this != null && !IsLeaving)
                UpdatePictureShow(_hasPic ? _photoView.GetRemoteImageTexture() : own);
        });
        UpdateImageShow(_photoView.GetContentMsgResult()?.Content);
    }

    /// <summary>
    /// In the user's own room the picker shows, elsewhere the report button, and that only if the
    /// frame has a photo of its own to report.
    /// </summary>
    void UpdateButtonShow()
    {
        viewRef.SelectPictureBtn.SceneObject.SetActive(Room.IsMeRoom);
        viewRef.HandleBtn.SceneObject.SetActive(!Room.IsMeRoom && _hasPic);
        viewRef.Head.Alpha = 0;
        viewRef.Head.TweenAlpha(1, HeadSeconds);
    }

    /// <summary>The border is as wide as the template has it; all else follows from its picture.</summary>
    void CheckPictureShow()
    {
        (curPictureImage, var border, curBonderFrontImage) = pictureType switch
        {
            PictureType.FiveSeven => (viewRef.Bg57Img, viewRef.Border57Img, viewRef.Border57FrontImg),
            PictureType.FourThree => (viewRef.Bg43Img, viewRef.Border43Img, viewRef.Border43FrontImg),
            PictureType.ThreeFour => (viewRef.Bg34Img, viewRef.Border34Img, viewRef.Border34FrontImg),
            _ => (viewRef.Bg11Img, viewRef.Border11Img, viewRef.Border11FrontImg),
        };
        foreach (var each in new[] { viewRef.Border11Img, viewRef.Border57Img, viewRef.Border43Img, viewRef.Border34Img })
            each.SetActive(each == border);
        foreach (var each in new[] { viewRef.Bg11Img, viewRef.Bg57Img, viewRef.Bg43Img, viewRef.Bg34Img })
            each.SceneObject.SetActive(each == curPictureImage);
        curBonder = border.Rect;
        // Until the border is loaded its image is made transparent, and the sizes stay as the
        // template has them.
        if (_bonderTexture == null)
        {
            curBonderFrontImage.Color = default;
            return;
        }
        var conf = _photoView.Conf;
        // A place 600 wide and a border of 1200 by 1600 give a scale of 0.5 and a height of 800.
        // Content of 1000 by 1400 at 100, 100 then becomes 500 by 700 at 50, -50; y is negated
        // because the configuration counts downwards.
        float scale = curBonder.Rect.Width / _bonderTexture.Width, height = scale * _bonderTexture.Height;
        curBonder.SizeDelta = curBonder.SizeDelta with { Y = height };
        var front = curBonderFrontImage.SceneObject.Rect;
        front.SizeDelta = front.SizeDelta with { Y = height };
        (curBonderFrontImage.Sprite, curBonderFrontImage.Color) = (new(_bonderTexture), Color.White);
        var picture = curPictureImage.SceneObject.Rect;
        (picture.SizeDelta, picture.AnchoredPosition) =
            (new(scale * conf.contentWidth, scale * conf.contentHeight), new(scale * conf.contentPositionX, -scale * conf.contentPositionY));
    }

    /// <summary>Larger than the room needs it.</summary>
    public void UpdateImageShow(string address)
    {
        if (!string.IsNullOrEmpty(address))
            loader.Set(address, loaded => UpdatePictureShow(loaded.Texture2D));
    }

    public void UpdatePictureShow(Texture2D picture)
    {
        // A picture that failed to load is null and leaves the one before it in place.
        if (this == null || IsLeaving || picture == null)
            return;
        curPictureImage.Sprite = new(picture);
        // A photo of another ratio than the frame's is fitted in, not stretched.
        curPictureImage.PreserveAspect = true;
    }

    void SelectPictureBtnClick()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("select_photo"));
        RoomMgr.Instance.OnAccountStateTipsAction(DataManager.GetMyUid(), Pick);
    }

    void Pick()
    {
        // The picker is told to cut the photo to the frame's ratio, so that it fills the place.
        var call = NativeManager.SendNativeService("PageRouterService", "openPage", new CallSystemPhotoAbilityClass
        {
            routePath = ServiceDefine.CallSystemPhotoAbilityRoute,
            @params = new() { actionType = 2, albumType = 0, cutOut = true, ratio = GetPictureRatio(), needsEdit = false, showCamera = true },
        });
        if (call != null)
            call.completed += () =>
            {
                // Without a valid call, a non-empty list and a path in its first entry nothing
                // changes, as when the user picks nothing.
                if (this != null && call.IsValid && call.Result is JArray { Count: > 0 } picked
                    && Json.Read<List<PhotoAbilityResultClass>>(picked)[0].imagePath is { Length: > 0 } path)
                    PackSendData(path);
            };
    }

    float GetPictureRatio() => _photoView.Shape;

    /// <summary>It shows at once, here and in the room, and is taken back when it can't be sent.</summary>
    void PackSendData(string path)
    {
        UpadteLocalPictureShow(path);
        _photoView.UpdatePhotoWithLocalImage(path);
        _photoView.PublishContent(path, onFinish: isDone =>
        {
            // Success is tracked even if the panel has closed; failure puts the earlier picture
            // back only while it is open.
            if (isDone)
                BusinessTrackHelper.PicUpload(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("upload_photo"));
            else if (this != null && !IsLeaving)
                UpdatePictureShow(_photoView.GetRemoteImageTexture());
        });
    }

    async void UpadteLocalPictureShow(string path)
    {
        // Gives null if the file can't be read or isn't the app's own; the picture shown then
        // stays.
        var picture = await PhotoFile.Load(path, ContainerPhotoPreviewPanel.LongestSide);
        if (this == null || IsLeaving)
        {
            // No one else holds the texture loaded here, so a panel that closed in the meantime
            // must destroy it itself.
            EngineObject.Destroy(picture);
            return;
        }
        // Tied to the panel's life and not destroyed on the next pick, so several picks keep their
        // textures until the end.
        Life.OnEnd(() => EngineObject.Destroy(picture));
        UpdatePictureShow(picture);
    }

    void HandleBtnClick() => UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Report, (System.Action)OnClickReportAction);

    void OnClickReportAction()
    {
        // Without content there is nothing to report. A content_id that is missing or no string is
        // sent as null.
        if (_photoView.GetContentMsgResult() is { } content)
            RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_Photo_Report_Picture, new()
            {
                ContentId = content.ExtraContent?.TryGetValue("content_id", out object id) == true ? id as string : null, Content = content.Content,
                AuditBusinessId = content.AuditBusinessId, UserId = Room.Uid, Type = 2, spaceId = _photoView.SpaceId,
                pushScene = ((int)Room.RoomType).ToString(System.Globalization.CultureInfo.InvariantCulture),
            });
    }

    void ReturnBtnClick()
    {
        viewRef.Head.TweenAlpha(0, HeadSeconds);
        Close();
    }

    public override void OnClose()
    {
        loader.Dispose();
        ChatCover.Remove(this);
        base.OnClose();
    }
}
