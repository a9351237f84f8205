using System;
using System.Collections.Generic;

/// <summary>Opens and closes panels: a stack of them on four layers, one of them current. Its template holds what it refers to.</summary>
public partial class UIManager : SingletonBehaviour<UIManager>
{
    /// <summary>All panels that have been made and not yet closed, in that order.</summary>
    [Runtime] public List<UIBasePanel> UIList = [];

    /// <summary>The shown ones, the last on top.</summary>
    [Runtime] public List<UIBasePanel> UIStack = [];

    public AnimationCurve _BgMaskCurve;
    public Camera UICamera;
    public Canvas UICanvas;
    public CanvasScaler CanvasScaler;
    public int chainHeight;

    /// <summary>Darkens what lies below a dialog; its child shows the blurred scene.</summary>
    public RectTransform BgMask, BgMask_bg;

    public RectTransform CommonLayer, Layer1, Layer2, Layer3;
    public EventSystem EventSys;
    public SceneObject CachePoolsGo;
    public Signal<UIBasePanel> OnUIShow = new(), OnUIClose = new();

    [Runtime] public Image BgMasg_img, BgMasgBg_img;
    [Runtime] public UIBasePanel curUI;

    public int SortingOrder => UICanvas.SortingOrder;

    public RectTransform AlertLayer => Layer3;

    public bool IsChinScreen() => false;

    protected override void InitInstance()
    {
        // Made on demand, before the panels are there, it only shows messages.
        if (BgMask == null)
            return;
        BgMask.Get<Button>().OnClick.Add(OnCloseBgMask);
        BgMasg_img = BgMask.Get<Image>();
        BgMasgBg_img = BgMask_bg.Get<Image>();
        ReturnMessenger<bool>.AddListener(MsgType.BackGesture, BackGesture);
        SystemEventManager.Instance.LetSheetsClose(LeaveSheet);
        chainHeight = 0;
        foreach (var rect in new[] { BgMask, CommonLayer, Layer1, Layer2, Layer3 })
            rect.OffsetMax = new(0, chainHeight);
        base.InitInstance();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ReleaseBlur();
        ReturnMessenger<bool>.RemoveListener(MsgType.BackGesture, BackGesture);
        if (BgMask != null)
            SystemEventManager.Instance.LetSheetsClose(null);
    }

    void OnPause(bool pause)
    {
        if (curUI != null)
            curUI.OnAppPause(pause);
    }

    /// <summary>The newest panel of the type, notices last; null when none is open.</summary>
    public UIBasePanel GetUI(UIType uiType) => Newest(UIList, uiType) ?? Newest(_curNoticeUIs, uiType);

    public T GetUI<T>(UIType uiType) where T : UIBasePanel => GetUI(uiType) as T;

    public bool GetUIIsOpenning(UIType uiType) => GetUI(uiType) is { } panel && UIStack.Contains(panel);

    static UIBasePanel Newest(List<UIBasePanel> panels, UIType uiType)
    {
        for (int i = panels.Count - 1; i >= 0; i--)
            if (panels[i] != null && panels[i].uiType == uiType)
                return panels[i];
        return null;
    }

    /// <summary>Whether the panel on top takes the gesture; without any it is the host's.</summary>
    public bool BackGesture() => Top is { } top && (top.IsLeaving || top.OnEscape());

    /// <summary>The back key is a sheet's before it is its page's.</summary>
    public bool LeaveSheet() => Top is { IsSheet: true } && BackGesture();

    /// <summary>What only floats beside a panel doesn't hear the key.</summary>
    UIBasePanel Top => UIStack.FindLast(static p => p != null && !(p.uiDetail.ModelDialog && !p.IsSheet));

    public bool Back()
    {
        if (!CanLeaveByMask())
            return false;
        curUI.OnEscape();
        return true;
    }

    public void OnCloseBgMask()
    {
        if (CanLeaveByMask())
            curUI.Dismiss();
    }

    bool CanLeaveByMask() => curUI != null && curUI.IsActive() && !curUI.IsLeaving && curUI.uiDetail.CanCloseByBgMask;
}
