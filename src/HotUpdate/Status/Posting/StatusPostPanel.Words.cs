/*
 * Holds the words and picture of the speech bubble. While someone types, a native text field lies
 * over InputTxtArea and the drawn bubble is hidden; EndInput reads the field, writes its words
 * into the bubble and removes the field. _inputWidgetId ties these steps together: NoInput means
 * no field is open, and late answers are checked against it. The picture follows _curPicUrl, which
 * ShowPicture fills and RemovePicture empties.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Extension;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// What the bubble says, and its picture.
public partial class StatusPostPanel
{
    const int LongestText = 80, NoInput = -1;
    const float PictureSize = 76, SignSize = 44;

    int _inputWidgetId = NoInput;
    string _curPicUrl = "";

    /// <summary>Kept until they are out, or given up.</summary>
    readonly TypedWords typed = new("status");

    static NativeInputWidget Inputs => NativeInputWidget.Instance;

    bool HasPicture => _curPicUrl.Length > 0;

    void SetBubbleText(string text) => viewRef.TxtBubble.Text = text;

    void EditText()
    {
        if (_isPublishing || _curSelectedItem == null)
            return;
        StatusPostBusinessTrackHelper.ClickEditBtn(_previousPage);
        CreateInputWidget(false);
    }

    /// <param name="isNew">The field is empty and suggests something.</param>
    void CreateInputWidget(bool isNew)
    {
        // A field that is still open goes first, so there is one at a time. DeleteInput also
        // switches off the blocker and the input bubble, so it has to come before they are
        // switched on.
        DeleteInput();
        viewRef.BtnInputBlocker.SceneObject.SetActive(true);
        viewRef.InputBubble.SetActive(true);
        // The field lies where its row has room for it.
        Layout.Rebuild(viewRef.InputBubble.Rect);
        viewRef.Bubble.SetActive(false);
        _inputWidgetId = Inputs.CreateInputWidget(
            FieldPlace(), new() { color = "#0B0B0B", size = 15, style = "Regular" }, new() { color = "#999999", size = 15, style = "Regular" },
            true, isNew ? typed.Text : viewRef.TxtBubble.Text, "start", 0, 1, LongestText, "", isNew ? _curGrayText : "", true, false, false, 0, 0);
    }

    /// <summary>
    /// The corners run from bottom left (0) to top right (2), and the native field counts its top
    /// from the upper edge, so Y is turned round. On a screen 2000 high, corners at Y 1400 and 1500
    /// give top 500 and height 100.
    /// </summary>
    NativeInputWidget.InputFrameConfig FieldPlace()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        viewRef.InputTxtArea.GetWorldCorners(corners);
        var (low, high) = (corners[0], corners[2]);
        return new() { left = (int)low.X, top = (int)(Screen.Height - high.Y), width = (int)(high.X - low.X), height = (int)(high.Y - low.Y) };
    }

    public override void ScreenResolutionChange()
    {
        if (_inputWidgetId != NoInput)
            Inputs.Move(_inputWidgetId, FieldPlace());
    }

    /// <summary>
    /// Remembers the words at each change, so a field made with isNew starts from them again.
    /// Changes that come while no field is open are dropped.
    /// </summary>
    void OnText(string text, int count)
    {
        if (_inputWidgetId != NoInput)
            typed.Text = text;
    }

    void OnKeyboard(bool isShown, float height)
    {
        if (!isShown && _inputWidgetId != NoInput)
            EndInput();
    }

    /// <summary>
    /// The field answers later, so its id is kept and compared then. If this is called twice before
    /// the answer, the first answer clears the id and the second is ignored.
    /// </summary>
    void EndInput()
    {
        int id = _inputWidgetId;
        if (id == NoInput)
            return;
        Inputs.GetWidgetText(id, (text, _) =>
        {
            // Another state was chosen meanwhile, and has a field of its own.
            if (Life.HasEnded || id != _inputWidgetId)
                return;
            // Blank words, spaces included, fall back to the suggestion of the chosen state.
            SetBubbleText(string.IsNullOrWhiteSpace(text) ? _curGrayText : text);
            DeleteInput();
            viewRef.Bubble.SetActive(true);
        });
    }

    /// <summary>
    /// The id is cleared before the widget is deleted, so a keyboard event raised by the deletion
    /// finds no field and doesn't start EndInput. The bubble stays hidden; EndInput shows it again
    /// itself.
    /// </summary>
    void DeleteInput()
    {
        if (_inputWidgetId == NoInput)
            return;
        int id = _inputWidgetId;
        _inputWidgetId = NoInput;
        Inputs.DeleteWidget(id);
        viewRef.BtnInputBlocker.SceneObject.SetActive(false);
        viewRef.InputBubble.SetActive(false);
    }

    void OnClickPicture()
    {
        if (_isPublishing)
            return;
        StatusPostBusinessTrackHelper.ClickImgPicBtn(_previousPage);
        if (HasPicture)
        {
            NativePageRouter.OpenPreviewMediaPage(new()
            {
                mediaType = "photo", imageModel = [new() { imageUrl = _curPicUrl }], previousPage = "ShowOffScene", content = "", showType = "more",
            });
            return;
        }
        NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, new CallSystemPhotoAbilityClass
        {
            routePath = ServiceDefine.CallSystemPhotoAbilityRoute,
            @params = new()
            {
                actionType = 2, albumType = 2, cutOut = true, ratio = .75f, needsEdit = true, previousPage = "", excludeGif = true, galleryInfo = new() { showEdit = true },
            },
        })?.AddCallback(Life.Guard<JToken>(answer =>
        {
            // Only a filled array whose first entry has a path changes the picture; any other
            // answer leaves the bubble as it was.
            if (answer is JArray { Count: > 0 } && Json.Read<List<PhotoAbilityResultClass>>(answer) is [{ imagePath: { Length: > 0 } path }, ..])
                ShowPicture(path);
        }));
    }

    void ShowPicture(string path)
    {
        _curPicUrl = path;
        foreach (var shown in new[] { viewRef.ImgPic, viewRef.InputImgPic })
        {
            (shown.Color, shown.Rect.SizeDelta) = (Color.White, new(PictureSize));
            _ = shown.LoadImageFromPathAsync(path);
        }
        // No colours are known until a state is chosen. A picture picked before that gets its
        // background from SetBgColor later.
        if (_curColorValue.FirstOrDefault() is { } colour)
            viewRef.ImagePicBg.Color = viewRef.InputImagePicBg.Color = Parse(colour);
    }

    IEnumerator OnShowOffService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action == "BubblePicDelect")
            RemovePicture();
        yield break;
    }

    /// <summary>
    /// Undoes ShowPicture: the sign comes back in its own tint and smaller size, on white. With the
    /// path empty, the next tap opens the photo picker and not the preview.
    /// </summary>
    void RemovePicture()
    {
        _curPicUrl = "";
        foreach (var shown in new[] { viewRef.ImgPic, viewRef.InputImgPic })
            (shown.Sprite, shown.Color, shown.Rect.SizeDelta) = (viewRef.PicIcon, new(.553f, .478f, .525f), new(SignSize));
        viewRef.ImagePicBg.Color = viewRef.InputImagePicBg.Color = Color.White;
    }
}
