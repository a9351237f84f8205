/*
 * Pairs a clickable element of the row with a text bubble that stands in the scene. Init makes the
 * bubble and asks for its icon; LateUpdate waits until the text has a width, sizes the element by
 * it and reports to the manager, which lays out the row and calls Place. A click only asks the
 * manager for the focus, which comes back through ScaleTo and SetPlaying.
 */
using System.Numerics;
using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>One ready-made post of the row: an element as large as its text in the scene looks.</summary>
public class QuicklyShowOffBubbleItem : Behaviour, IPointerClick
{
    const float TextScale = 0.45f;

    public readonly record struct InitData(string ContentText, string IconUrl, Color Color);

    public SceneObject textBubbleTemplate;

    /// <summary>The stage's own when there is none.</summary>
    public Camera camera;

    QuicklyShowOffBubbleMgr _bubbleMgr;
    InitData _initData;
    SceneObject _textBubbleGo;
    SetTMPBubbleQuickShowOff _bubbleScript;
    ImageRCResource _imageResource;
    bool _isSetWH, _isPlaying, isGone;

    public RectTransform Rect => (RectTransform)Transform;

    Camera Eye => camera.Alive() ?? Game.ShowOffWorld.Config.camera;

    public void Init(QuicklyShowOffBubbleMgr mgr, InitData data)
    {
        (_bubbleMgr, _initData) = (mgr, data);
        _textBubbleGo = Instantiate(textBubbleTemplate);
        var place = _textBubbleGo.Transform;
        // Kept far off until Place moves it, as the row can't be laid out before its texts are
        // measured.
        place.Position = new(1000);
        place.SetParent(mgr.TextBubbleParent.Transform, keepWorld: true);
        place.LocalRotation = Quaternion.Identity;
        place.LocalScale = new(TextScale);
        _bubbleScript = _textBubbleGo.Transform.Find("TextBubble3").SceneObject.Get<SetTMPBubbleQuickShowOff>();
        _bubbleScript.SetBubbleText(data.ContentText, data.Color);
        SetPlaying(false);
        if (string.IsNullOrEmpty(data.IconUrl))
            return;
        WebImagePool.SetImage(data.IconUrl, data.IconUrl, (_, _, picture) =>
        {
            // A picture that arrives after Release was not there to be disposed of then, so that
            // is done here.
            if (isGone)
            {
                picture.Dispose();
                return;
            }
            _imageResource = picture;
            // Shows the icon at once if the item got the focus while the picture was loading.
            SetPlaying(_isPlaying);
        });
    }

    void LateUpdate()
    {
        if (_isSetWH || _bubbleScript == null)
            return;
        _bubbleScript.CalculateCenter();
        // Without a width yet, the next frame tries again. _isSetWH then keeps SizeSet to one call
        // per item, on which the manager's count relies.
        if (_bubbleScript.widthWS <= 0)
            return;
        _isSetWH = true;
        Rect.Size = new(_bubbleMgr.WorldToCanvasLength(_bubbleScript.widthWS, Eye), _bubbleMgr.WorldToCanvasLength(_bubbleScript.heightWS, Eye));
        _bubbleMgr.SizeSet();
    }

    /// <summary>Puts the text where the element is on the screen.</summary>
    public void Place()
    {
        var middle = Rect.LocalToScreen(Vector2.Zero);
        // The text goes where the ray through the element's middle meets the layer; without a hit
        // it stays where it was.
        if (Physics.Raycast(Eye.ScreenRay(middle), out var hit, mask: Layers.Mask(KivoroFramework.ShowOffMainPanel.TextBubbleLayer)))
            _textBubbleGo.Transform.Position = hit.Point;
        else
            YLog.Error($"Pos error: {Rect.Position} {middle}");
    }

    public void ScaleTo(float factor, float seconds)
    {
        if (isGone)
            return;
        // Running tweens end first, or an earlier shrinking would pull against a new growth. A
        // factor of 1.777 takes the text to 0.45 * 1.777, about 0.8, and the element to 1.777.
        _textBubbleGo.Transform.KillTweens();
        Transform.KillTweens();
        _textBubbleGo.Transform.TweenScale(TextScale * factor, seconds);
        Transform.TweenScale(factor, seconds);
    }

    public void SetPlaying(bool isPlaying)
    {
        _isPlaying = isPlaying;
        if (isGone || _bubbleScript == null)
            return;
        _bubbleScript.SetPlayIcon(isPlaying);
        _bubbleScript.SetIcon(_imageResource?.Result, _initData.Color, isPlaying && _imageResource?.Result != null);
        _bubbleScript.CalculateCenter();
    }

    public void OnPointerClick(PointerEvent e)
    {
        EventSystem.Answer();
        _bubbleMgr.FocusItemBegin(this);
    }

    public void Release()
    {
        isGone = true;
        _imageResource?.Dispose();
        _imageResource = null;
        Destroy(_textBubbleGo);
        Destroy(SceneObject);
    }
}
