/*
 * Fills a tip bubble from a UIBubbleParam, turns its arrow and removes it after a time.
 * SetTheNotice is the way in: it prepares the parts, starts the timer, lays the bubble out through
 * Show and Turn, and then takes over the callbacks. A text with a line limit waits far aside until
 * Measure has run and brings it back. However the bubble ends, OnDestroy stops what is pending and
 * calls curDestroyAction.
 */
using System;
using System.Numerics;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A speech bubble that explains the control beside it.</summary>
public class UINoticeBubbleItem : Behaviour
{
    const float ArrowYBelow = -52, ArrowYAbove = 11.5f;
    /// <summary>
    /// Out of sight, where the bubble stands until its height is known.
    /// </summary>
    static readonly Vector3 aside = new(99999);

    public SceneObject Root, theBg, theContent, theArrows, theEffect;

    /// <summary>
    /// Despite their names, these fields are used outside tests: Designed makes the notice from
    /// them when IsDefault is set.
    /// </summary>
    public string Test_Content = "";
    public float Test_Distance_Arrow_Left = 105, Test_MaxWidth = 532;
    public TheAddType Test_CurTxtAddType = TheAddType.Add2Left;
    public ArrowHorizontalDirection Test_arrowHorizontalDirection = ArrowHorizontalDirection.Right;
    public ArrowVerticallDirection Test_arrowVerticallDirection = ArrowVerticallDirection.Buttom;
    public bool Test_IsHaveEffert = true;
    public int Test_TxtMaxLinet = -1;

    [Runtime] public ArrowHorizontalDirection arrowHorizontalDirection;
    [Runtime] public ArrowVerticallDirection arrowVerticallDirection;
    [Runtime] public float Distance_Arrow_Left = 105;
    [Runtime] public TheAddType CurTxtAddType;
    [Runtime] public Action curClickAction, curDestroyAction;
    [Runtime] public Vector3 ArrowPosition;

    public readonly Vector2 TopPivot = new(0, 1), ButtomPivot = new(0, 0);

    LayoutElement element;
    Label text;
    [Authored] int _duration = -1;
    int timer;
    IFrameActionIndex measuring;

    /// <summary>Whole seconds until the bubble destroys itself; -1 for one that stays.</summary>
    public int Duration
    {
        get => _duration;
        set
        {
            // The old timer goes first, or it would destroy the bubble before the new time is up.
            Timers.Cancel(timer);
            _duration = value;
            if (value != -1)
                timer = Timers.After(value, SetDestroy);
        }
    }

    void Awake() => Prepare();

    /// <summary>One that is hidden from the start is written on before it awakes.</summary>
    void Prepare()
    {
        // The text is found last, so it marks that all is ready. After a failure the next call
        // tries again, and RemoveAll keeps the click from being added twice.
        if (text != null)
            return;
        if (theBg == null || Root == null || theContent == null || theArrows == null)
        {
            YLog.Error($"{Name}: the bubble's template is incomplete");
            return;
        }
        var button = theBg.Get<Button>();
        button.OnClick.RemoveAll();
        button.OnClick.Add(OnClickBubble);
        element = theContent.Get<LayoutElement>();
        if (element == null)
            element = theContent.Add<LayoutElement>();
        text = theContent.GetInChildren<EmojiLabel>();
        if (text == null)
        {
            YLog.Error($"{Name}: the bubble has no text");
            return;
        }
        // A value set in the template hasn't gone through the property, so this starts its timer.
        // SetTheNotice replaces it straight away.
        if (_duration != -1)
            Duration = _duration;
    }

    public void SetTheNotice(UIBubbleParam param, int duration)
    {
        Prepare();
        Duration = duration;
        // IsDefault swaps just the text and layout; both callbacks and the arrow's place still
        // come from param.
        Show(param.IsDefault ? Designed() : param);
        (curClickAction, curDestroyAction, ArrowPosition) = (param.ClickAction, param.DestroyAction, param.ArrowPosition);
        // After Show, because Turn puts the arrow at its distance and would undo this.
        if (ArrowPosition != Vector3.Zero)
            PointTo(ArrowPosition);
    }

    UIBubbleParam Designed() => new()
    {
        theText = Test_Content,
        HorizontalDir = Test_arrowHorizontalDirection,
        VerticalDir = Test_arrowVerticallDirection,
        theSpace = Test_Distance_Arrow_Left,
        isShowEffect = Test_IsHaveEffert,
        theAddType = Test_CurTxtAddType,
        MaxWidth = Test_MaxWidth,
        TxtMaxLine = Test_TxtMaxLinet,
    };

    void Show(UIBubbleParam param)
    {
        // A measurement still pending from an earlier notice would bring the bubble back too soon.
        measuring?.Remove();
        measuring = null;
        var root = Root.Rect;
        root.LocalPosition = aside;
        // Before Turn, which reads the width to place the arrow.
        root.SizeDelta = root.SizeDelta with { X = param.MaxWidth };
        (arrowHorizontalDirection, arrowVerticallDirection) = (param.HorizontalDir, param.VerticalDir);
        (Distance_Arrow_Left, CurTxtAddType) = (param.theSpace, param.theAddType);
        Turn();

        text.Text = LanguageManager.Instance.GetStringForKey(param.theText);
        theBg.Get<VerticalLayout>().ControlHeight = true;
        // Takes back the height that an earlier Measure has fixed.
        element.PreferredHeight = -1;
        if (param.TxtMaxLine < 1)
        {
            text.MaxVisibleLines = 999999;
            text.Overflow = TextOverflow.Overflow;
            root.LocalPosition = Vector3.Zero;
        }
        else
        {
            text.MaxVisibleLines = param.TxtMaxLine;
            text.Overflow = TextOverflow.Ellipsis;
            // The size of the shortened text is read later, in Measure, and not here.
            measuring = FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, Measure, 2, 0, false);
        }
        if (theEffect != null)
            theEffect.SetActive(param.isShowEffect);
    }

    void Turn()
    {
        Root.Get<VerticalLayout>().Alignment = CurTxtAddType switch
        {
            TheAddType.Add2Double => ChildAlignment.MiddleCenter,
            TheAddType.Add2Left => ChildAlignment.MiddleRight,
            _ => ChildAlignment.MiddleLeft,
        };
        bool isBelow = arrowVerticallDirection == ArrowVerticallDirection.Buttom;
        // The pivot is on the arrow's side, so with the arrow below, the bubble grows upwards and
        // its lower edge stays.
        theContent.Rect.Pivot = Root.Rect.Pivot = theBg.Rect.Pivot = isBelow ? ButtomPivot : TopPivot;
        float width = Root.Rect.Size.X;
        var arrow = theArrows.Rect;
        arrow.AnchorMin = arrow.AnchorMax = Root.Rect.Pivot;
        arrow.LocalEuler = new(0, arrowHorizontalDirection == ArrowHorizontalDirection.Left ? 180 : 0, isBelow ? 0 : 180);
        // X counts from the left edge, as both pivots have 0 there. With a width of 532 and a
        // distance of 105, Add2Double gives 266 - 105 = 161, Add2Left 427 and Add2Right 105.
        arrow.LocalPosition = arrow.LocalPosition with
        {
            X = CurTxtAddType switch
            {
                TheAddType.Add2Double => width / 2 - Distance_Arrow_Left,
                TheAddType.Add2Left => width - Distance_Arrow_Left,
                _ => Distance_Arrow_Left,
            },
            Y = isBelow ? ArrowYBelow : ArrowYAbove,
        };
    }

    /// <summary>As high as the lines that are left.</summary>
    void Measure()
    {
        // The action has run, so nobody should remove it later.
        measuring = null;
        if (this == null)
            return;
        var size = text.Layout.ContentSize;
        text.Rect.SizeDelta = size;
        // Fixes the height for the layout, then the bubble can come back into sight.
        element.PreferredHeight = size.Y;
        Root.Rect.LocalPosition = Vector3.Zero;
    }

    void PointTo(Vector3 place)
    {
        var arrow = theArrows.Transform;
        // Moves along x alone; the height that Turn chose stays.
        arrow.Position = arrow.Position with { X = place.X };
    }

    /// <summary>Moves the bubble inside the screen, once it is laid out.</summary>
    public void AdjustPositionToFitScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        theBg.Rect.GetWorldCorners(corners);
        float left = corners[0].X, right = corners[2].X, bottom = corners[0].Y, top = corners[2].Y;
        float x = Math.Max(0, -left), y = -Math.Max(0, top - Screen.Height);
        x -= Math.Max(0, right - Screen.Width);
        y += Math.Max(0, -bottom);
        theBg.Transform.Position += new Vector3(x, y, 0);
    }

    public void OnClickBubble() => curClickAction?.Invoke();

    public void SetDestroy()
    {
        // The bubble may be gone already when this is called.
        if (this != null)
            Destroy(SceneObject);
    }

    public void Test() => SetTheNotice(new() { IsDefault = true }, -1);

    void OnDestroy()
    {
        Timers.Cancel(timer);
        measuring?.Remove();
        curDestroyAction?.Invoke();
    }
}
