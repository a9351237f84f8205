/*
 * Paints what lies behind the avatar. InitBg must come first: it splits the box's canvas into a
 * colour image and an activity picture above it, and moves some of the page's views in there. From
 * then on SetBg paints both for a post, colour before activity, while SetUnknownStatusBg swaps
 * them for the separate background. The painting methods check for null, so calls before InitBg do
 * nothing to the images.
 */
using System.Collections.Generic;
using System.Numerics;
using ImageRCResource = WebImagePool.ImageRCResource;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

namespace KivoroFramework;

// What is behind the avatar: the colour of the post's mood, its activity's picture, or a place of its own for pages without posts.
public partial class PersonalHomePagePreviewPanel
{
    /// <summary>
    /// Looked up by the mood's colour string, exactly as written here, with the sign and capitals.
    /// A colour that is missing falls back to the post's own three colours.
    /// </summary>
    static readonly Dictionary<string, (string Begin, string Middle, string End)> _colorTheme = new()
    {
        ["#FFDBFB"] = ("#FFD6E1", "#FFEAF0", "#FFFFFF"),
        ["#88E7FF"] = ("#C3DFF8", "#E3F0FC", "#FFFFFF"),
        ["#FFF6AA"] = ("#FFE9A8", "#FFF5D6", "#FFFFFF"),
        ["#ACFFD4"] = ("#BDE9D7", "#E2F5EC", "#FFFFFF"),
        ["#CCB8FD"] = ("#D6C8F5", "#EDE6FC", "#FFFFFF"),
    };

    Image _bgColor, _bgActivity;
    SceneObject _unknownStatusBg;
    ImageRCResource _activityPicture;
    /// <summary>
    /// SetColorBg runs before SetActivityBg renews this, so while the colour is painted it still
    /// tells about the post before.
    /// </summary>
    bool LastShowOffIsActivity;

    void InitBg(Independent3DBox box)
    {
        if (box.SceneRoot == null)
            return;
        var canvas = box.Camera.Transform.FindDeep("BgCanvas").SceneObject;
        canvas.SetActive(true);
        _bgActivity = canvas.Transform.Find("Bg").Get<Image>();
        // Copied before the original is switched off below, so the copy doesn't inherit that. As
        // first sibling it is drawn behind the activity picture.
        var copy = EngineObject.Instantiate(_bgActivity.SceneObject, _bgActivity.Transform.Parent);
        copy.Transform.SetFirst();
        (_bgActivity.SceneObject.Name, copy.Name) = ("ActivityBg", "ColorBg");
        _bgColor = copy.Get<Image>();
        _bgActivity.SceneObject.SetActive(false);
        var place = canvas.Transform.Find("RawImage");
        place.SceneObject.SetActive(true);
        // These views become children of the canvas and take its layer, then lose their old
        // offsets and sizes so that they follow the new parent.
        foreach (var behind in new[] { viewRef.ShowOffRoot.Transform.Find("Hour").SceneObject, viewRef.Canvas3D, viewRef.KeyWordGroup })
        {
            behind.Transform.SetParent(place, keepWorld: false);
            behind.SetLayer(canvas.Layer);
            PersonalHomePageViewMgr.Reset(behind.Transform);
            behind.Rect.AnchoredPosition = behind.Rect.SizeDelta = Vector2.Zero;
        }
        _unknownStatusBg = box.SceneRoot.Transform.FindDeep("BagBg")?.SceneObject;
        SetUnknownStatusBg(IsUnknownStatus);
        SetBg(CurrentShowOff, false);
        SetActiveCanvas3D(CurrentShowOff != null && !IsUnknownStatus);
    }

    /// <summary>
    /// With b true the activity picture is hidden too. With b false it isn't brought back here;
    /// that is left to SetActivityBg.
    /// </summary>
    void SetUnknownStatusBg(bool b)
    {
        if (_unknownStatusBg != null)
            _unknownStatusBg.SetActive(b);
        if (_bgColor != null)
            _bgColor.SceneObject.SetActive(!b);
        if (Views.PersonalHomePagePropAdapter is var stage && stage != null)
            stage.viewport.SetActive(!b);
        if (b && _bgActivity != null)
            _bgActivity.SceneObject.SetActive(false);
        Game.HomePageWorld.EnvSetting(b);
    }

    void SetBg(ShowOffItem s, bool needAnim)
    {
        SetColorBg(s, needAnim);
        SetActivityBg(s);
    }

    void SetColorBg(ShowOffItem showOffItem, bool needAnim)
    {
        if (_bgColor == null || showOffItem == null || IsUnknownStatus)
            return;
        // A post that isn't a status gets one flat colour, faded in if wanted; a status gets a
        // gradient at once.
        if (!showOffItem.IsStatus)
            SetBgColor(showOffItem.GetVoiceEmotionColor(), needAnim ? Usual : 0);
        else if (_colorTheme.TryGetValue(showOffItem.GetVoiceEmotionColorString() ?? "", out var theme))
            SetTheGradientBg(ConvertColorFormats(theme.Begin), ConvertColorFormats(theme.Middle), ConvertColorFormats(theme.End));
        else
            SetTheGradientBg(showOffItem.GetVoiceEmotionColor(), showOffItem.GetSecondColor(), showOffItem.GetThirdColor());
    }

    void SetBgColor(Color color, float duration)
    {
        // The gradient's material has to go, or the flat colour would be drawn through it.
        _bgColor.Material = null;
        // After an activity post the colour is set without a fade, whatever duration was asked
        // for.
        Paint(_bgColor, color, LastShowOffIsActivity ? 0 : duration, easeEven);
    }

    void SetTheGradientBg(Color begin, Color middle, Color end)
    {
        var material = viewRef.BgMaterial;
        if (material == null)
        {
            YLog.Error("material is null.");
            return;
        }
        // A colour fade still running would go on tinting the image, so it ends before the white
        // that leaves the gradient's colours unchanged.
        _bgColor.KillTweens();
        _bgColor.Color = Color.White;
        _bgColor.Material = material;
        material.SetColor("_BeginColor", begin);
        material.SetColor("_MiddleColor", middle);
        material.SetColor("_EndColor", end);
    }

    static Color ConvertColorFormats(string inputColor)
    {
        if (ColorExtension.TryParse(inputColor, out var color))
            return color;
        YLog.Error("PersonalHomePagePreviewPanel Color parse failed: " + inputColor);
        return Color.White;
    }

    void SetActivityBg(ShowOffItem showOffItem)
    {
        if (_bgActivity == null)
            return;
        // The last picture is given up before anything else, so a post without an activity, or a
        // page without a post, doesn't keep showing it.
        _activityPicture?.Dispose();
        _activityPicture = null;
        _bgActivity.Sprite = null;
        _bgActivity.SceneObject.SetActive(false);
        if (showOffItem == null || IsUnknownStatus)
            return;
        LastShowOffIsActivity = showOffItem.IsActivity();
        // The comparison is case-sensitive and lets https through as well. Any other address
        // leaves the picture off.
        if (LastShowOffIsActivity && showOffItem.GetEventBgUrl() is { } address && address.StartsWith("http",
            System.StringComparison.Ordinal))
            _activityPicture = _imageLoader.SetImage(_bgActivity, address);
    }
}
