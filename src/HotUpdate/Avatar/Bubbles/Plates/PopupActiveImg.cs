/*
 * Shows a status picture, taken from the web by SetImage or from a local file by UpdateImg, and
 * passes taps to the controller. Init must come first, since resetting and fading need the canvas
 * group. Each SetImage drops the load before it, and a version number keeps late results from
 * being shown. A flag in local storage tells whether the picture pops in when it arrives.
 */
using System;
using System.IO;
using System.Numerics;
using App.Common.Avatar.Controller;

namespace App.Common.Avatar.Bubble;

/// <summary>The picture of a status. A new one pops in once.</summary>
public class PopupActiveImg : Behaviour, IPopUpBubble
{
    const float _scale = 0.007f;
    const string NewStatus = "newStatus", Size = "type=jpg_300x0";

    static readonly Color _color1 = Color.White, _color2 = new(1, 1, 1, 0.6f);

    public Image activeImage, bgImage;

    string _currentActiveUrl;
    Sprite _sourceSprite;
    CanvasGroup _canvasGroup;
    IAvatarBubbleController _control;
    WebImagePool.ImageResource _imageResource;
    int _imageResourceVersion;
    bool _ignoreAnim, _fadeOuting;

    public void Init(IAvatarBubbleController c, bool ignoreAnim)
    {
        Transform.LocalScale = new(_scale, _scale, 0);
        _control = c;
        _ignoreAnim = ignoreAnim;
        _canvasGroup = Get<CanvasGroup>();
        bgImage.Get<Button>().OnClick.Add(OnTap);
    }

    void OnTap() => _control?.BubbleClicked();

    public void SetImage(string url)
    {
        // Runs for an empty address too: the old load and fade stop, while the sprite already
        // shown stays.
        ResetPicture();
        if (string.IsNullOrEmpty(url))
            return;
        // "a.jpg" becomes "a.jpg?type=jpg_300x0"; an address that already has a query gets "&"
        // instead.
        url += (url.Contains('?') ? "&" : "?") + Size;
        bool isNew = TakeNew();
        int version = _imageResourceVersion;
        _currentActiveUrl = url;
        _imageResource = ImageCache.Instance.LoadWebImage(url);
        // The callback needs the load it belongs to, and the field may hold a newer one by then.
        var asked = _imageResource;
        asked.completed += () =>
        {
            // Drops the result if another SetImage has followed, the image is gone or no texture
            // came.
            if (version != _imageResourceVersion || activeImage == null || asked.Target is not { } texture)
                return;
            // Cuts a square with the shorter side: 400 x 300 gives 300 x 300, starting at the
            // texture's origin.
            float side = Math.Min(texture.Width, texture.Height);
            Show(new(texture, new(0, 0, side, side), new(0.5f)));
            if (isNew)
                PopIn();
        };
    }

    /// <summary>Whether this status hasn't popped in yet.</summary>
    bool TakeNew()
    {
        // The flag is kept per user id.
        string key = NewStatus + _control?.AvatarInfo?.uid;
        bool isNew = LocalStorage.GetBool(key);
        // While _ignoreAnim is set the stored flag is only read, and _ignoreAnim drops once the
        // flag is found false. Otherwise reading a set flag also clears it.
        if (_ignoreAnim)
            _ignoreAnim = isNew;
        else if (isNew)
            LocalStorage.SetBool(key, false);
        return isNew;
    }

    void ResetPicture()
    {
        _imageResource?.Dispose();
        _imageResource = null;
        // Makes the callbacks of earlier loads fail their version check.
        _imageResourceVersion++;
        _fadeOuting = false;
        // A fade left running would go on lowering the alpha and then hide the new picture.
        _canvasGroup.KillTweens();
        _canvasGroup.Alpha = 1;
    }

    void PopIn()
    {
        // Starts almost at nothing, then goes to 1.2, 0.9 and 1 times the normal scale within 0.4
        // s.
        Transform.LocalScale = new(0.0001f, 0.0001f, 1);
        new Sequence()
            .Append(Transform.TweenScale(new Vector3(_scale, _scale, 1) * 1.2f, 0.15f))
            .Append(Transform.TweenScale(new Vector3(_scale, _scale, 1) * 0.9f, 0.15f))
            .Append(Transform.TweenScale(new Vector3(_scale, _scale, 1), 0.1f))
            .SetTarget(Transform);
    }

    /// <summary>A picture that the phone app has put into the app's own folders.</summary>
    public void UpdateImg(string path, string animPath)
    {
        // The same path is loaded again only when animPath is given; animPath itself is not
        // opened.
        if (activeImage == null || string.IsNullOrEmpty(path) || path == _currentActiveUrl && string.IsNullOrEmpty(animPath))
            return;
        _currentActiveUrl = path;
        string own = LocalPictures.Own(path);
        // If the path is refused, missing or unreadable, the earlier picture stays.
        if (own != null && File.Exists(own) && MonoUtility.LoadTextureFromFile(own) is { } texture)
            Show(new(texture));
    }

    void Show(Sprite picture)
    {
        _sourceSprite = picture;
        activeImage.Sprite = picture;
    }

    public void UpdateBgPic(int weatherType) => bgImage.Color = weatherType is 1 or 2 ? _color1 : _color2;

    public void SetReadStatus(bool unRead)
    {
        // Reading dims the picture, but the background keeps whatever UpdateBgPic gave it.
        activeImage.Color = unRead ? _color1 : _color2;
        if (unRead)
            bgImage.Color = _color1;
    }

    public void DelayShow() => _canvasGroup.ShowLater();

    public void TweenFadeOut()
    {
        _canvasGroup.Alpha = 1;
        // Tells Hide to leave the switching off to this fade, which ends after 0.7 s.
        _fadeOuting = true;
        _canvasGroup.TweenAlpha(0, 0.3f).SetDelay(0.4f).OnComplete(() =>
        {
            SceneObject.SetActive(false);
            _fadeOuting = false;
        });
    }

    public void Hide()
    {
        // Switching off now would cut the fade short.
        if (!_fadeOuting)
            SceneObject.SetActive(false);
    }

    void OnDestroy() => _imageResource?.Dispose();
}
