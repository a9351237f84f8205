using System;
using System.Collections.Generic;
using System.Runtime.ExceptionServices;

public partial class UIManager
{
    public void CloseUI(UIType uiType, Action callback = null, bool immediately = false)
    {
        late.Remove(uiType);
        CloseUI(GetUI(uiType), callback, immediately);
    }

    /// <summary>
    /// With its exit animation, during which it doesn't react, or at once. A panel that is closing already isn't closed again, but an
    /// opening that waits for its end is called off.
    /// </summary>
    public void CloseUI(UIBasePanel baseUI, Action callback = null, bool immediately = false)
    {
        if (baseUI == null)
            return;
        bool isLeaving = baseUI.IsLeaving, isAwaited = baseUI.ReOpenAction != null;
        baseUI.ReOpenAction = null;
        if (!isLeaving || isAwaited || immediately)
            baseUI.AfterClosing += callback;
        if (immediately)
            ActualCloseUI(baseUI);
        if (immediately || isLeaving)
            return;
        baseUI.internal_BeginClosing();
        FadeMaskWith(baseUI);
        try
        {
            baseUI.ExitTween(() => ActualCloseUI(baseUI));
        }
        catch (Exception e)
        {
            YLog.Error("CloseUI Error:" + e.Message);
            if (baseUI != null)
                ActualCloseUI(baseUI);
            throw;
        }
    }

    /// <summary>Closes at once from the last panel down to that index, then notices likewise.</summary>
    public void Clear(int keepCount = 0)
    {
        ForgetDestroyed();
        for (int i = UIList.Count - 1; i >= keepCount; i--)
            if (i < UIList.Count)
                CloseUI(UIList[i], null, true);
        for (int i = _curNoticeUIs.Count - 1; i >= keepCount; i--)
            if (i < _curNoticeUIs.Count)
                CloseTopNoticeUI(_curNoticeUIs[i].uiType);
    }

    // Whatever a panel throws, it goes and the one below comes back; the first exception reaches the caller then.
    void ActualCloseUI(UIBasePanel baseUI)
    {
        if (baseUI.IsEnding)
            return;
        baseUI.IsEnding = true;
        if (curUI == baseUI)
        {
            HideMask();
            curUI = null;
        }
        var failures = new List<Exception>();
        Try(failures, () =>
        {
            if (baseUI.IsActive())
                baseUI.internal_Pause(baseUI.uiType);
        });
        Try(failures, baseUI.internal_EndClosing);
        Try(failures, baseUI.OnClose);
        baseUI.Life.End();
        UIList.Remove(baseUI);
        UIStack.Remove(baseUI);
        _curNoticeUIs.Remove(baseUI);
        OnUIClose.Invoke(baseUI);
        Try(failures, baseUI.AfterClosing);
        Try(failures, baseUI.ReOpenAction);
        // What takes its place shows in this very frame.
        if (baseUI != null)
            baseUI.SceneObject.SetActive(false);
        Destroy(baseUI.SceneObject);
        Try(failures, ResumePreUI);
        Raise(failures);
    }

    static void Try(List<Exception> failures, Action step)
    {
        try
        {
            step?.Invoke();
        }
        catch (Exception e)
        {
            failures.Add(e);
        }
    }

    static void Raise(List<Exception> failures)
    {
        for (int i = 1; i < failures.Count; i++)
            Log.Exception(failures[i], "closing a panel");
        if (failures.Count > 0)
            ExceptionDispatchInfo.Throw(failures[0]);
    }

    /// <summary>A panel may have gone together with something else.</summary>
    void ForgetDestroyed()
    {
        foreach (var panels in new[] { UIList, UIStack, _curNoticeUIs, GuideUIList })
            panels.RemoveAll(static panel => panel == null);
    }

    void ResumePreUI()
    {
        ForgetDestroyed();
        if (UIStack.Count == 0 || curUI != null)
            return;
        curUI = UIStack[^1];
        curUI.internal_Resume();
        SetBgMask(curUI);
    }
}
