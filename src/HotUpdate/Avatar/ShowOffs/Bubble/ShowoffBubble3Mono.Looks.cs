/*
 * Loads and shows what the bubble gets from elsewhere: the picture, the frame and the activity's
 * icon. Answers may come late, so a request remembers a number, _version for the picture, themes
 * for the frame and activities for the label, and its answer is dropped if that number has moved
 * on. UpdateVersion raises the three together for a new post. Missing colours and frames fall back
 * to the defaults taken from the component.
 */
using System;
using System.Numerics;
using App.Common.Localization;

// Picture, colours and the activity's label.
public partial class ShowoffBubble3Mono
{
    const float PictureHeight = 320, PictureWidth = 240, LongestName = 176;

    public void SetImg(string url)
    {
        // Stays on until SetBubbleImage has a texture to show.
        viewRef.PicLoading.SetActive(true);
        DropPicture();
        if (string.IsNullOrEmpty(url))
        {
            viewRef.Img.Sprite = null;
            return;
        }
        if (!LocalPictures.IsWeb(url))
        {
            // Only what its writer has just chosen lies on this device.
            string own = IsEdited ? LocalPictures.Own(url) : null;
            localPicture = own == null ? null : MonoUtility.LoadTextureFromFile(own);
            if (localPicture != null)
                SetBubbleImage(localPicture);
            return;
        }
        // SetImg reads this number but doesn't raise it, so the answer is judged by the
        // UpdateVersion calls made since. The check of "this" covers a bubble destroyed while its
        // picture was loading.
        int version = _version;
        _iconImageResource = WebImagePool.SetImage(url, url, (_, _, picture) =>
        {
            if (this != null && version == _version && picture.Result is { } texture)
                SetBubbleImage(texture);
        });
    }

    void SetBubbleImage(Texture2D texture)
    {
        viewRef.PicLoading.SetActive(false);
        var image = viewRef.Img;
        image.Sprite = new(texture);
        image.PreserveAspect = true;
        // Brings the shorter side to its limit and lets the longer one run over: 800 by 400 is
        // scaled by 0.8 to 640 by 320, and 400 by 800 by 0.6 to 240 by 480. A square counts as
        // upright, so 500 by 500 becomes 240 by 240.
        image.Rect.SizeDelta = new Vector2(texture.Width, texture.Height)
            * (texture.Width > texture.Height ? PictureHeight / texture.Height : PictureWidth / texture.Width);
        image.SceneObject.SetActive(true);
    }

    /// <summary>
    /// A web picture is given back through its handle, while a local texture was loaded by SetImg
    /// itself and has to be destroyed here. Clearing both fields makes a second call harmless.
    /// </summary>
    void DropPicture()
    {
        _iconImageResource?.Dispose();
        _iconImageResource = null;
        if (localPicture != null)
            EngineObject.Destroy(localPicture);
        localPicture = null;
    }

    Color Parse(string color) => Color.TryParse(color, out var parsed) ? parsed : _defaultColor;

    /// <summary>An activity's own frame, else that of the voice's mood.</summary>
    public void SetTheme(string color, string url, string defaultColor)
    {
        // Raised before the choice below, so even a plain mood frame outdates an activity's frame
        // that is still loading.
        int mine = ++themes;
        if (string.IsNullOrEmpty(color) || string.IsNullOrEmpty(url))
        {
            SetNormalTheme(defaultColor);
            return;
        }
        // The play button takes its colour at once, while the old frame stays until the new
        // picture arrives. If none arrives, the mood's theme replaces both.
        viewRef.BtnPlayBg.Color = Parse(EmotionColors.Play(color));
        _icon2ImageResource?.Dispose();
        _icon2ImageResource = null;
        try
        {
            _icon2ImageResource = WebImagePool.SetImage(url, url, (_, _, picture) =>
            {
                if (this == null || mine != themes || viewRef.Bg == null)
                    return;
                if (picture.Result is not { } texture)
                {
                    SetNormalTheme(defaultColor);
                    return;
                }
                viewRef.Bg.Sprite = new(texture);
                viewRef.Bg.Color = viewRef.Bg.Color.WithAlpha(1);
                viewRef.Bg.SceneObject.SetActive(true);
            });
        }
        catch (Exception e)
        {
            YLog.Error("error:" + e.Message);
        }
    }

    public void SetNormalTheme(string color) => SetFrame(color, EmotionColors.Frame);

    public void SetStatusTheme(string color)
    {
        // Without this, an activity's frame asked for earlier could still arrive and cover the
        // mood's frame.
        themes++;
        SetFrame(color, EmotionColors.StatusFrame);
    }

    void SetFrame(string color, Func<string, string> frameOf)
    {
        bool isKnown = !string.IsNullOrEmpty(color);
        viewRef.Bg.Sprite = isKnown ? LoadFrame(frameOf(color)) : _bgDefaultSprite;
        viewRef.BtnPlayBg.Color = isKnown ? Parse(EmotionColors.Play(color)) : _defaultColor;
    }

    /// <summary>
    /// Loads a path once and keeps its handle until OnDestroy, as the frame may be showing the
    /// sprite. A handle without a sprite is released at once and not kept, so the next call for
    /// that path tries again.
    /// </summary>
    Sprite LoadFrame(string path)
    {
        if (!_loadedSprites.TryGetValue(path, out var handle))
        {
            handle = ResourcesMgr.LoadAssetSyncByHandle<Sprite>(path);
            if (handle.GetAssetObject<Sprite>() == null)
            {
                handle.Release();
                return _bgDefaultSprite;
            }
            _loadedSprites.Add(path, handle);
        }
        return handle.GetAssetObject<Sprite>();
    }

    public void SetActivity(PublishActivityInfo activityInfo, string voiceEmotionColor)
    {
        // The label stays hidden until its icon has loaded, and hidden if that fails. The number
        // below is raised even without an activity, so that a late icon of the former one can't
        // bring the label back.
        viewRef.EventTitle.SetActive(false);
        int mine = ++activities;
        if (string.IsNullOrEmpty(activityInfo?.activityId))
            return;
        // The activity's own colour comes first, then the mood's, then _defaultColor through
        // Parse.
        var color = Color.TryParse(activityInfo.topicColor, out var topic) ? topic : Parse(voiceEmotionColor);
        _imageLoader.SetImage(viewRef.EventPic, activityInfo.iconUrl, _ => ShowActivity(mine, true), () => ShowActivity(mine, false));
        _imageLoader.SetImage(viewRef.EventPicShadow, activityInfo.iconUrl, _ => viewRef.EventPicShadow.Color = Color.Black.WithAlpha(0.3f));

        viewRef.BtnEventTitleTextBg.Get<Image>().Color = color;
        var name = viewRef.BtnEventTitleText;
        var outlined = GetActiveText();
        name.Text = outlined.Text = activityInfo.nameText;
        outlined.OutlineColor = color;
        viewRef.ImgArrow.Get<Image>().Color = color;
        // The text has just changed, so its measures are read one frame later, when it has been
        // laid out.
        CoroutineUtility.YieldFrameAction(1, () =>
        {
            if (this == null)
                return;
            SetActivitySpacing(name);
            CheckEventTitleLength(name);
            // Both end at the same letter.
            (outlined.Wrap, outlined.Overflow) = (name.Wrap, name.Overflow);
        });
    }

    void ShowActivity(int activity, bool isShown)
    {
        if (this != null && activity == activities)
            viewRef.EventTitle.SetActive(isShown);
    }

    void SetActivitySpacing(Label name)
    {
        var letters = name.Layout.Characters;
        // An empty name has no last letter to measure and keeps the old spacing. With a width of
        // 100 and a last right edge of 50 the spacing is -2; from 176 up it is fixed at -10.
        if (letters.Length > 0)
            viewRef.BtnEventTitleTextBg.Get<HorizontalLayout>().Spacing =
                name.PreferredWidth >= LongestName ? -10 : letters[^1].Right - name.PreferredWidth / 2 - 2;
    }

    static void CheckEventTitleLength(Label name)
    {
        bool isLong = name.PreferredWidth > LongestName;
        var limit = name.SceneObject.GetOrAdd<LayoutElement>();
        // Set both ways because the label is reused: a short name after a long one must lose the
        // limit. A width of exactly 176 still counts as short.
        limit.Enabled = isLong;
        if (isLong)
            limit.PreferredWidth = LongestName;
        name.Wrap = !isLong;
        name.Overflow = TextOverflow.Ellipsis;
    }

    /// <summary>The outlined copy whose letters suit the language.</summary>
    Label GetActiveText()
    {
        bool isEastAsian = LanguageManager.Instance.CurLanguage is Language.ko or Language.ja or Language.zh_hans or Language.zh_hant;
        viewRef.BtnEventTitleTextOutlineNoto.SceneObject.SetActive(isEastAsian);
        viewRef.BtnEventTitleTextOutlineKanit.SceneObject.SetActive(!isEastAsian);
        return isEastAsian ? viewRef.BtnEventTitleTextOutlineNoto : viewRef.BtnEventTitleTextOutlineKanit;
    }

    public void SetActivityTxtBg(ShowData showData)
    {
        // An activity with a colour of its own keeps what SetActivity gave it.
        if (!string.IsNullOrEmpty(showData.activity_info?.topicColor))
            return;
        if (EmotionColors.Text(showData.voice_emotion_color) is not { } soft)
        {
            YLog.Error("Emotion color is not exist");
            return;
        }
        GetActiveText().OutlineColor = Parse(soft);
        viewRef.ImgArrow.Get<Image>().Color = Parse(soft);
    }
}
