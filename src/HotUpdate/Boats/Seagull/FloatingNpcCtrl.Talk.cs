/*
 * Shows what the seagull says in one bubble, which the first ShowMessage creates and later ones
 * fill again. ShowMessage sets the parts, places the bubble over the seagull, lets it pop up and
 * then types the text or pulses; a timer, a tap, a button or a caller ends it through HideMessage.
 * StayWithSeagull, called with each update, moves the bubble when the seagull's point on the
 * screen has shifted far enough. Being active means that there is a message, while ShowBubble only
 * makes it transparent, so its tweens and timers needn't stop for a covered page.
 */
using System;
using System.Numerics;

// What the seagull says.
public partial class FloatingNpcCtrl
{
    const string ChatBubblePath = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/floating/prefab/Item/FloatingNpcChatBubbleItem.prefab";
    /// <summary>
    /// Margin, Corner, RoomForButtons and Rocking are in the canvas's units; Layer3's scale turns
    /// them into screen pixels.
    /// </summary>
    const float SecondsALetter = 0.08f, Forever = -1, PulseSeconds = 0.667f, Margin = 24, Corner = 52, RoomForButtons = 162, Rocking = 60, Haste = 12;

    static readonly Vector3 above = new(-0.15f, 0.55f, 0);
    static readonly UIType[] _blockUITypeList = [UIType.FloatingExchangeAnswerPanel];
    /// <summary>
    /// Grows a little too large, shrinks a little too small, then settles: about 0.43 seconds in
    /// all. Each step takes the curve NpcBubbleEnter1, 2 or 3 by its index, so a further step needs
    /// a further curve.
    /// </summary>
    static readonly (float Size, float Seconds)[] entry = [(1.03f, 1 / 6f), (0.98f, 2 / 15f), (1, 2 / 15f)];

    CommonChatBubbleItem _commonChatBubbleItem;
    Lifetime hiding;
    /// <summary>
    /// placed is the seagull's screen point at the last Place, put is where the bubble went for it;
    /// they differ at the screen's edge and with buttons.
    /// </summary>
    Vector3 placed, put;
    bool isCatchingUp;
    Action _onHideCallback;

    /// <summary>Null until it has said something.</summary>
    public CommonChatBubbleItem GetMessage() => _commonChatBubbleItem;

    /// <summary>With answers below, it reaches up to where the clock is.</summary>
    public bool IsAsking { get; private set; }

    /// <summary>
    /// Taps are ignored while it waits and no timer runs, so it stays until ShowMessage,
    /// HideMessage or DestroyMessage.
    /// </summary>
    public CommonChatBubbleItem ShowLoadingMessage() => ShowMessage("", null, null, Forever, true, false);

    /// <param name="duration">Seconds from its last letter on; -1 for no end.</param>
    /// <param name="waiting">Only dots, until something else is said.</param>
    /// <param name="pulse">All at once, and so that one notices it.</param>
    /// <param name="buttons">Pictures, and what a tap on them does; each hides the bubble.</param>
    public CommonChatBubbleItem ShowMessage(string content, Action onTap, Action onHide, float duration, bool waiting, bool pulse, params (Sprite Picture, Action Tapped)[] buttons)
    {
        // The hiding timer of the message before hangs on the old lifetime and mustn't hide this
        // one.
        var life = Life.Instead(ref hiding);
        _onHideCallback = onHide;
        if (_commonChatBubbleItem == null)
        {
            _commonChatBubbleItem = ResourcesMgr.InstantiateSync(ChatBubblePath).Get<CommonChatBubbleItem>();
            _commonChatBubbleItem.Transform.SetParent(UIManager.Instance.Layer3, false);
        }
        var bubble = _commonChatBubbleItem;
        Part("ImgRightArrow").SetActive(false);
        bubble.SceneObject.SetActive(true);
        // Hidden first, then told: onTap may show the next message, which would otherwise be
        // hidden at once.
        bubble.SetClickBackgroundCallback(() =>
        {
            if (waiting)
                return;
            HideMessage();
            onTap?.Invoke();
        });
        Part("Thinking").SetActive(waiting);
        Part("ImgDownArrow").SetActive(onTap != null && buttons.Length == 0);
        bubble.TMPText.SceneObject.SetActive(!waiting);
        bubble.SetTextContent(waiting ? "     " : content);
        // Typing that was broken off leaves its limit behind.
        bubble.TMPText.MaxVisibleCharacters = int.MaxValue;
        // Must be set before Place, which lifts the bubble to make room for the buttons.
        IsAsking = buttons.Length > 0;
        if (NpcMod != null)
            Place(FloatingMdu.Camera.WorldToScreen(NpcMod.Position + above));
        // Kills whatever tween still targets the bubble, so it has to come before the typing below
        // starts.
        PopUp(pulse);
        ShowButtons(buttons);
        if (!waiting && !string.IsNullOrEmpty(content))
        {
            if (pulse)
                HideAfter(duration);
            else
            {
                PlayAnimaSpeak();
                // 25 letters take 2 seconds. The duration counts from the last letter, not from
                // the first.
                Tween.Between(0f, content.Length, content.Length * SecondsALetter, letters => bubble.TMPText.MaxVisibleCharacters = (int)letters).SetEase(Ease.Linear).SetTarget(bubble).OnComplete(() =>
                {
                    bubble.TMPText.MaxVisibleCharacters = int.MaxValue;
                    PlayAnimaIdle();
                    HideAfter(duration);
                });
            }
        }
        ShowBubble(MayBeSeen);
        return bubble;

        void HideAfter(float seconds)
        {
            if (MathF.Abs(seconds - Forever) > 1e-4f)
                life.After(seconds, HideMessage);
        }
    }

    /// <summary>Over the seagull, but within the picture; its tail stays where the seagull is.</summary>
    void Place(Vector3 screen)
    {
        placed = screen;
        var bubble = _commonChatBubbleItem.rectTransform;
        // With a scale of 1, a bubble 400 wide on a screen of 1000 has a half of 224: a seagull at
        // 100 gets its bubble at 224. Where the bubble is wider than the screen, Math.Max keeps
        // the upper bound from falling below the lower, for which Math.Clamp would throw.
        float scale = UIManager.Instance.Layer3.WorldScale.X, half = (bubble.Size.X / 2 + Margin) * scale, x = Math.Clamp(screen.X, half, Math.Max(Screen.Width - half, half));
        bubble.Position = put = new(x, screen.Y + (IsAsking ? RoomForButtons * scale : 0), 0);
        var tail = (RectTransform)bubble.Find("Tail");
        float reach = bubble.Size.X / 2 - Corner;
        // Back from pixels to the bubble's units. In the example the tail goes to -124, within the
        // 148 that keep it off the round corner.
        tail.AnchoredPosition = tail.AnchoredPosition with { X = Math.Clamp((screen.X - x) / scale, -reach, reach) };
    }

    /// <summary>Where the camera turns, the bubble goes with the seagull; it doesn't rock with the boat.</summary>
    void StayWithSeagull()
    {
        if (_commonChatBubbleItem == null || !_commonChatBubbleItem.SceneObject.ActiveSelf)
            return;
        var there = FloatingMdu.Camera.WorldToScreen(NpcMod.Position + above);
        // In a window of another size everything on the canvas has moved.
        if (Vector3.Distance(_commonChatBubbleItem.rectTransform.Position, put) > 1)
            Place(there);
        // Two thresholds: it sets out when the seagull is more than Rocking away and goes on until
        // 1 pixel is left. With one small threshold it would follow the boat's rocking.
        isCatchingUp = Vector3.Distance(there, placed) > (isCatchingUp ? 1 : Rocking * UIManager.Instance.Layer3.WorldScale.X);
        if (!isCatchingUp)
            return;
        // Takes the same share of the way in the same time at any frame rate; at 60 frames a
        // second about 18% of what is left.
        Place(Vector3.Lerp(placed, there, 1 - MathF.Exp(-Haste * Time.Delta)));
        ShowBubble(MayBeSeen);
    }

    SceneObject Part(string name) => _commonChatBubbleItem.Transform.FindDeep(name).SceneObject;

    AnimationCurve Curve(string name) => _commonChatBubbleItem.Get<CurveManager>()[name];

    /// <param name="pulse">Afterwards it goes on calling for attention.</param>
    void PopUp(bool pulse)
    {
        var bubble = _commonChatBubbleItem;
        bubble.KillTweens();
        bubble.Transform.LocalScale = default;
        var steps = new Sequence();
        for (int i = 0; i < entry.Length; i++)
            steps.Append(bubble.Transform.TweenScale(entry[i].Size, entry[i].Seconds).SetEase(Curve($"NpcBubbleEnter{i + 1}")));
        steps.SetTarget(bubble);
        // Begins after the entry because both change the same scale. It has no end of its own;
        // KillTweens stops it.
        if (pulse)
            steps.OnComplete(() => bubble.Transform.TweenScale(0.9f, PulseSeconds).SetEase(Curve("NpcBubbleScaleCurve")).SetLoops(-1, LoopKind.BackAndForth).SetTarget(bubble));
    }

    void ShowButtons((Sprite Picture, Action Tapped)[] buttons)
    {
        var (row, template) = (Part("Btns").Transform, Part("BtnItem"));
        template.SetActive(false);
        // The template lives in the same row and must survive. Backwards, so that removing a child
        // doesn't shift those still to come.
        for (int i = row.ChildCount - 1; i >= 0; i--)
            if (row.GetChild(i).SceneObject != template)
                EngineObject.Destroy(row.GetChild(i).SceneObject);
        foreach (var (picture, tapped) in buttons)
        {
            var made = EngineObject.Instantiate(template, row);
            made.SetActive(true);
            made.Name = template.Name + row.ChildCount;
            var image = made.Transform.Find("Picture").Get<Image>();
            image.SceneObject.SetActive(picture != null);
            image.Sprite = picture;
            made.Get<Button>().OnClick.Add(() =>
            {
                // As with onTap, what the tap does may show a new message.
                HideMessage();
                tapped?.Invoke();
            });
        }
    }

    /// <summary>While one types, the seagull sits at the upper edge, and waits with what it has to say.</summary>
    bool HasRoom => _commonChatBubbleItem.Alive()?.rectTransform is { } bubble && bubble.Position.Y + bubble.Size.Y * UIManager.Instance.Layer3.WorldScale.Y < Screen.Height;

    bool MayBeSeen => HasRoom && !Array.Exists(_blockUITypeList, UIManager.Instance.GetUIIsOpenning) && !FloatingMdu.FloatingBoatMgr.CameraController.IsTopCameraActive();

    /// <summary>Seen, and touched.</summary>
    void ShowBubble(bool isShown)
    {
        // Alpha instead of SetActive, since HideMessage and StayWithSeagull take an inactive
        // bubble for no message.
        if (_commonChatBubbleItem != null && _commonChatBubbleItem.Get<CanvasGroup>() is { } group)
            (group.Alpha, group.BlocksRaycasts) = (isShown ? 1 : 0, isShown);
    }

    public override void OnPause()
    {
        base.OnPause();
        ShowBubble(false);
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBubble(MayBeSeen);
    }

    /// <summary>Tells whoever showed it; the second time nobody.</summary>
    public void HideMessage()
    {
        hiding?.End();
        IsAsking = false;
        var bubble = _commonChatBubbleItem;
        if (bubble == null || !bubble.SceneObject.ActiveSelf)
            return;
        bubble.KillTweens();
        bubble.Content = "";
        bubble.SceneObject.SetActive(false);
        // Taken out before the call: a callback that hides again isn't called twice, and one that
        // shows a new message keeps the new callback.
        var told = _onHideCallback;
        _onHideCallback = null;
        told?.Invoke();
    }

    /// <summary>
    /// Unlike HideMessage it doesn't call onHide. The next ShowMessage creates a new bubble.
    /// </summary>
    void DestroyMessage()
    {
        hiding?.End();
        if (_commonChatBubbleItem != null)
            EngineObject.Destroy(_commonChatBubbleItem.SceneObject);
        _commonChatBubbleItem = null;
    }
}
