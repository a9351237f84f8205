/*
 * Starts a panel's enter or exit animation and calls back when it is over. PlayAnimation stops the
 * one still running, picks the kind from the panel's detail, and passes the tween to Keep, which
 * stores it until it completes or is killed. Where there is no tween, the callback runs at once,
 * so callers can wait for it in either case.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Plays the root animations of panels, one at a time for each.</summary>
public class UIAnimationControl : Singleton<UIAnimationControl>
{
    const float BuiltInSeconds = 0.5f, LargestScale = 1.1f;

    readonly Dictionary<UIBasePanel, Tween> m_AnimationDic = [];

    public void PlayAnimation(UIBasePanel baseUI, Action callBack, bool isEnter)
    {
        // The kill handler set in Keep only drops the entry; it doesn't run the callback of the
        // animation that was cut short.
        if (m_AnimationDic.TryGetValue(baseUI, out var running) && running.IsPlaying)
            running.Kill();
        var detail = baseUI.GetAnimationDetail();
        switch (detail.m_AnimationType)
        {
            case UIAnimationType.None:
                AnimationComplete(baseUI, callBack);
                break;
            case UIAnimationType.Built_In:
                PlayBuildInAnimation(baseUI, detail.m_BuildInAnimation, callBack, isEnter);
                break;
            case UIAnimationType.Custom:
                var root = baseUI.m_root;
                // The callback hangs on the move or scale alone. The fade isn't kept: with 0.5
                // seconds for the move and 1 for the fade, it comes at 0.5.
                Keep(baseUI, detail.Animate(root, isEnter, LargestScale), callBack);
                if (detail.isAniWithAplha)
                    detail.Fade(root.SceneObject.GetOrAdd<CanvasGroup>(), isEnter);
                break;
        }
    }

    public void PlayBuildInAnimation(UIBasePanel baseUI, UIBuildInAnimationStyle animationType, Action callBack, bool isEnter)
    {
        Tween tween = null;
        if (animationType == UIBuildInAnimationStyle.SCALE)
        {
            // The start scale is set at once, so an entering panel isn't seen at full size first.
            baseUI.m_root.LocalScale = new Vector3(isEnter ? 0 : 1);
            tween = baseUI.m_root.TweenScale(isEnter ? 1 : 0, BuiltInSeconds).SetEase(isEnter ? Ease.OutBack : Ease.InBack);
        }
        Keep(baseUI, tween, callBack);
    }

    public void AnimationComplete(UIBasePanel baseUI, Action callback)
    {
        callback?.Invoke();
        m_AnimationDic.Remove(baseUI);
    }

    void Keep(UIBasePanel baseUI, Tween tween, Action callBack)
    {
        if (tween == null)
        {
            AnimationComplete(baseUI, callBack);
            return;
        }
        m_AnimationDic[baseUI] = tween.OnComplete(() => AnimationComplete(baseUI, callBack));
        // A panel that goes in the middle of it is forgotten too.
        tween.OnKill(() =>
        {
            // Drops the entry only if it still holds this tween; a newer animation of the same
            // panel keeps its own.
            if (m_AnimationDic.TryGetValue(baseUI, out var kept) && kept == tween)
                m_AnimationDic.Remove(baseUI);
        });
    }

    /// <summary>Where a move begins and ends for a root that stands at a place.</summary>
    public static (Vector3 From, Vector3 To) SetAnimtionPos(UIAnimatioinDetail detail, Vector3 place, bool isEnter)
    {
        // One and a half times the offset, or the screen's size without one: 200 gives 300, while
        // -1 on a screen 1000 wide gives 1500.
        float across = 1.5f * (detail.m_Postion_Offset > 0 ? detail.m_Postion_Offset : Screen.Width);
        float up = 1.5f * (detail.m_Postion_Offset > 0 ? detail.m_Postion_Offset : Screen.Height);
        // An edge is a fixed local position, not a distance from place: coming from the left
        // starts at y 0 whatever place's y is.
        Vector3 edge = (isEnter ? detail.m_ShowAnimationStyle : detail.m_HideAnimationStyle) switch
        {
            UIAnimationStyle.MOVE_FROM_LEFT => new(-across, 0, 0),
            UIAnimationStyle.MOVE_FROM_RIGHT => new(across, 0, 0),
            UIAnimationStyle.MOVE_FROM_TOP => new(0, up, 0),
            UIAnimationStyle.MOVE_FROM_B0TTOM => new(0, -up, 0),
            _ => place,
        };
        // The exit runs the same way backwards, from the place to the edge.
        return isEnter ? (edge, place) : (place, edge);
    }
}
