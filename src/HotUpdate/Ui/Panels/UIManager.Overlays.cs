/*
 * Shows what doesn't take part in the panel stack: a counted waiting view, notices sorted by
 * priority, and a single current guide. Notices and guides are made by Make, given their data,
 * resumed, hung into their layer by Fill and then animated in. Their closing skips the exit
 * animation and collects exceptions with Try, so that the teardown finishes before Raise throws
 * the first. Calls of showWaiting and hideWaiting must pair up, as they share one counter.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

// Above the panels: the waiting view, notices in their order, one guide at a time.
public partial class UIManager
{
    [Runtime] public List<UIBasePanel> _curNoticeUIs = [], GuideUIList = [];
    [Runtime] public UIBasePanel _curGuideUI;
    [Runtime] public SceneObject WaitingObj;
    [Runtime] public int showWaitingCount;

    public RectTransform TopNoticeLayer, GuideLayer;

    public void ShowLoading(bool isShowBg = true, bool isShowWaitingText = true) => showWaiting(isShowBg, isShowWaitingText);

    public void HideLoading() => hideWaiting();

    /// <summary>Every call needs its <see cref="hideWaiting"/>. What the view shows is decided by the first call of all.</summary>
    public void showWaiting(bool isShowBg = true, bool isShowWaitingText = true)
    {
        if (WaitingObj == null)
            WaitingObj = MakeWaiting(isShowBg, isShowWaitingText);
        // Surplus calls of hideWaiting can push the count below zero. From -2 it restarts at 0 and
        // becomes 1, so a single hide is enough again.
        showWaitingCount = Math.Max(showWaitingCount, 0) + 1;
        if (!WaitingObj.ActiveSelf || showWaitingCount == 1)
            FadeIn(WaitingObj);
        // The view shares Layer3 with panels, and one opened since the last call would otherwise
        // cover it.
        WaitingObj.Transform.SetLast();
        Messenger.Broadcast(MsgType.UIShowWaiting);
    }

    public void hideWaiting()
    {
        showWaitingCount--;
        if (showWaitingCount >= 1 || WaitingObj == null)
            return;
        WaitingObj.SetActive(false);
        Messenger.Broadcast(MsgType.UIHideWaiting);
    }

    /// <summary>True while nothing is waited for.</summary>
    public bool isShowWaiting() => showWaitingCount <= 0;

    static void FadeIn(SceneObject view)
    {
        view.SetActive(true);
        if (view.Get<BaseTween>() is not { } tweens)
            return;
        tweens.ShowTween();
        tweens.ResetTween();
    }

    /// <summary>
    /// The template must have the children bg and bg/loadingText. Their components are switched off
    /// here, not their objects, so hiding the background leaves the text visible.
    /// </summary>
    SceneObject MakeWaiting(bool background, bool text)
    {
        var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "commonPanel/MessageWaiting.prefab");
        made.Transform.Find("bg").Get<Image>().Enabled = background;
        made.Transform.Find("bg/loadingText").Get<Label>().Enabled = text;
        var rect = made.Rect;
        rect.SetParent(Layer3, keepWorld: false);
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
        rect.LocalPosition = Vector3.Zero;
        rect.LocalScale = Vector3.One;
        return made;
    }

    /// <summary>Above everything, without a place in the stack.</summary>
    public void OpenTopNoticeUI(UIType uiType, params object[] args)
    {
        if (GetUI(uiType) is { } open)
        {
            // The request is kept with its arguments and runs once the closing has ended. For a
            // notice that is open and staying, the new arguments are dropped.
            if (open.IsLeaving)
                open.ReOpenAction = () => OpenTopNoticeUI(uiType, args);
            return;
        }
        if (Make(uiType, added: true) is not { } panel)
            return;
        // The sorting below reads the settings and transform of each notice in the list, so
        // destroyed ones must be out first.
        ForgetDestroyed();
        _curNoticeUIs.Add(panel);
        panel.GetTween(panel);
        panel.SetData(args);
        panel.internal_Resume();
        Fill(panel, TopNoticeLayer);
        // Ascending, and the list index becomes the sibling index: priorities 5, 1, 3 end as 1, 3,
        // 5, with 5 drawn last. Sort isn't stable, so equal priorities have no promised order.
        _curNoticeUIs.Sort((a, b) => a.uiDetail.NoticePriority.CompareTo(b.uiDetail.NoticePriority));
        for (int i = 0; i < _curNoticeUIs.Count; i++)
            _curNoticeUIs[i].Transform.SiblingIndex = i;
        panel.EnterTween(panel.internal_EndOpening);
        OnUIShow.Invoke(panel);
    }

    public void CloseTopNoticeUI(UIType uiType)
    {
        if (GetUI(uiType) is not { } panel)
            return;
        // These have a place in the panels' lists or an exit under way, so CloseUI must end them,
        // with their callbacks and the return of the panel below.
        if (UIList.Contains(panel) || UIStack.Contains(panel) || panel.IsLeaving)
        {
            CloseUI(panel, immediately: true);
            return;
        }
        // Taken out before OnClose runs, so GetUI no longer finds it from there.
        _curNoticeUIs.Remove(panel);
        // Makes ActualCloseUI return at once should OnClose ask for another closing.
        panel.IsEnding = true;
        var failures = new List<Exception>();
        Try(failures, panel.OnClose);
        panel.Life.End();
        OnUIClose.Invoke(panel);
        Destroy(panel.SceneObject);
        Raise(failures);
    }

    /// <summary>Does nothing while another guide is shown.</summary>
    public void AddGuideUI(UIType uiType, params object[] args)
    {
        // The order matters: with a guide present, Make isn't reached and no template is
        // instantiated.
        if (_curGuideUI != null || Make(uiType, added: true) is not { } panel)
            return;
        _curGuideUI = panel;
        panel.GetTween(panel);
        panel.SetData(args);
        panel.internal_Resume();
        Fill(panel, GuideLayer);
        panel.EnterTween(() =>
        {
            // The guide may have been removed before its animation ends.
            if (_curGuideUI != null)
                _curGuideUI.internal_EndOpening();
        });
        GuideUIList.Add(panel);
        OnUIShow.Invoke(panel);
    }

    public void RemoveGuideUI(UIType uiType, Action callback = null)
    {
        if (GetGuideUI(uiType) is not { } panel)
            return;
        if (panel == _curGuideUI || panel.IsCloseing)
        {
            HideMask();
            _curGuideUI = null;
        }
        var failures = new List<Exception>();
        Try(failures, () =>
        {
            if (panel.IsActive())
                panel.internal_Pause(uiType);
        });
        panel.internal_BeginClosing();
        Try(failures, panel.OnClose);
        panel.Life.End();
        GuideUIList.Remove(panel);
        OnUIClose.Invoke(panel);
        // Both callbacks run after the guide has left the list, so they can already add the next
        // one.
        Try(failures, callback);
        Try(failures, panel.ReOpenAction);
        Destroy(panel.SceneObject);
        Raise(failures);
    }

    public UIBasePanel GetGuideUI(UIType uiType) => Newest(GuideUIList, uiType);
}
