using System;

namespace KivoroFramework;

/// <summary>
/// The base of every panel. Over its life it hears OnAwake, SetData, OnActive, OnStart; OnPause when covered and OnActive when
/// uncovered; OnPause and OnClose at its end.
/// </summary>
public partial class UIBasePanel : Behaviour
{
    public enum UIStatus { Pause, Active, Closed }

    [Runtime] public UIDetail uiDetail;
    [Runtime] public UIStatus Status;
    [Runtime] public UIType uiType;

    /// <summary>The first child, which animations move; null when it is missing or inactive.</summary>
    [Runtime] public RectTransform m_root;

    /// <summary>Run once, when the panel has closed or its opening has ended.</summary>
    [Runtime] public Action OnCloseLister, OnOpenLister;

    /// <summary>An opening that came while the panel was closing.</summary>
    [Runtime] public Action ReOpenAction;

    [Runtime] public SpriteAtlas _spriteAtlas, _commonSpriteAtlas;
    [Runtime] public bool isPlayAni = true;
    [Runtime] public OpenUIParams curUIParams;
    [Runtime] public bool isHideInScreen;
    bool isLeaving;
    [Runtime] public bool _passStart;

    /// <summary>Being taken apart: a further close changes nothing.</summary>
    [Runtime] internal bool IsEnding;

    /// <summary>What those who closed it wait for.</summary>
    [Runtime] internal Action AfterClosing;

    public bool IsCloseing { get; private set; }

    /// <summary>Until the panel has closed, or has gone with its page.</summary>
    public Lifetime Life => BehaviourLifetime.get_Life(this);

    /// <summary>From the first step of its end on: an opening has to wait for the next panel.</summary>
    internal bool IsLeaving => IsCloseing || IsEnding;

    protected void Awake()
    {
        var first = Transform.ChildCount > 0 ? Transform.GetChild(0).SceneObject : null;
        m_root = first is { ActiveSelf: true } ? first.Rect : null;
        if (m_root == null)
            YLog.Warning("UI ofrootNode is empty or not displayed");
        uiDetail = Get<UIDetail>();
        if (uiDetail == null)
            YLog.Warning("UIDetail is missing!");
        OnAwake();
    }

    protected void Start()
    {
        _passStart = true;
        OnStart();
    }

    protected virtual void OnDestroy() => KillSequences();

    public virtual void SetData(params object[] args) { }
    public virtual void OnAwake() { }
    public virtual void OnStart() { }

    /// <summary>Became the current panel, also again.</summary>
    public virtual void OnActive() { }

    /// <summary>Covered by a panel of that type; its own type when it closes.</summary>
    public virtual void OnPause(UIType coverUIType) { }

    public virtual void OnClose() { }

    /// <summary>
    /// The back key: a sheet closes as by a tap beside it, any other panel does what its own way back does. False when it has none:
    /// then the page ends.
    /// </summary>
    public virtual bool OnEscape()
    {
        if (!IsSheet)
            return WayBack.Press(this);
        Dismiss();
        return true;
    }

    /// <summary>A tap beside a sheet, or the back key.</summary>
    internal virtual void Dismiss() => Close();

    /// <summary>It lies over a page, which is there again when it closes.</summary>
    public bool IsSheet => uiDetail != null && uiDetail.CanCloseByBgMask;

    public virtual void OnShowInScreen() { }
    public virtual void OnHideInScreen() { }

    /// <summary>The window has another size. What the phone app draws over the panel doesn't move by itself.</summary>
    public virtual void ScreenResolutionChange() { }

    public virtual void OnAppPause(bool pauseStatus) { }

    public virtual void internal_PlayAnimation(Action callBack, bool isEnter)
    {
        if (m_root != null)
            UIAnimationControl.Instance.PlayAnimation(this, callBack, isEnter);
        else
            callBack?.Invoke();
    }

    public void Close(bool immediately = false) => UIManager.Instance.CloseUI(this, null, immediately);

    public bool IsActive() => Status == UIStatus.Active;
    public bool IsClosed() => Status == UIStatus.Closed;
    public bool IsPaused() => Status == UIStatus.Pause;

    public UIAnimatioinDetail GetAnimationDetail() => uiDetail.m_AnimationDetail;

    public void internal_Resume()
    {
        Status = UIStatus.Active;
        OnActive();
    }

    public void internal_Pause(UIType coverUIType)
    {
        Status = UIStatus.Pause;
        OnPause(coverUIType);
    }

    public void internal_EndOpening()
    {
        var listener = OnOpenLister;
        OnOpenLister = null;
        listener?.Invoke();
    }

    /// <summary>From now on its own elements don't react; all others do.</summary>
    public void internal_BeginClosing()
    {
        IsCloseing = true;
        SceneObject.GetOrAdd<CanvasGroup>().IsInert = true;
    }

    public void internal_EndClosing()
    {
        IsCloseing = false;
        var listener = OnCloseLister;
        OnCloseLister = null;
        try
        {
            listener?.Invoke();
        }
        finally
        {
            Status = UIStatus.Closed;
        }
    }

    /// <summary>Back from beside the screen, where <see cref="HideInScreen"/> puts the panel without closing it.</summary>
    public void ShowInScreen()
    {
        isLeaving = false;
        MoveTo(0);
        isHideInScreen = false;
        OnShowInScreen();
    }

    public void HideInScreen()
    {
        isLeaving = true;
        CoroutineUtility.YieldNullAction(() =>
        {
            if (this == null || !isLeaving)
                return;
            MoveTo(10000);
            isHideInScreen = true;
            OnHideInScreen();
        });
    }

    public bool IsHideInScreen() => isHideInScreen;

    void MoveTo(float x)
    {
        var rect = (RectTransform)Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = x };
    }
}
