/*
 * Holds a panel's animation settings and builds the tweens from them. Animate puts the root at its
 * starting scale or position and returns the tween to the end; Fade does the same for the alpha.
 * ClickPlayAnimation runs them on a chosen transform and swaps direction each time, while
 * UIAnimationControl calls Animate and Fade for real panels.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

public enum UIAnimationType { None, Built_In, Custom }

public enum UIBuildInAnimationStyle { NONE, SCALE }

public enum UIAnimationStyle { NONE, SCALE, MOVE_FROM_LEFT, MOVE_FROM_RIGHT, MOVE_FROM_TOP, MOVE_FROM_B0TTOM }

public enum EaseType { Ease, Curve }

/// <summary>How a panel's root moves, scales and fades when panel code asks for it.</summary>
[Serializable]
public class UIAnimatioinDetail
{
    /// <summary>
    /// Decides which of the fields below count: Built_In uses m_BuildInAnimation alone, Custom the
    /// styles, times and eases.
    /// </summary>
    public UIAnimationType m_AnimationType = UIAnimationType.Built_In;
    public UIBuildInAnimationStyle m_BuildInAnimation = UIBuildInAnimationStyle.SCALE;
    public UIAnimationStyle m_ShowAnimationStyle, m_HideAnimationStyle;
    public float m_EnterTime = 0.5f, m_ExitTime = 0.5f;
    public EaseType m_EaseType;
    public Ease m_EnterEaseType = Ease.Linear, m_ExitEaseType = Ease.Linear;
    public AnimationCurve m_EnterCurve, m_ExitCurve;

    /// <summary>How far it moves; 0 or less stands for the screen's size.</summary>
    public float m_Postion_Offset = -1;

    public float m_Scal_Offset = 1;
    /// <summary>
    /// The fade has its own times, so it can end before or after the move or scale.
    /// </summary>
    public float AlhaSetTime_Enter = 0.5f, AlhaSetTime_Exit = 0.5f;
    public bool isAniWithAplha;

    [Runtime] public Tween m_CurrentTween;
    [Runtime] public bool IsEnter = true;
    [Runtime] public Transform m_CurrentTransform;

    /// <summary>Shows the animation on <see cref="m_CurrentTransform"/>, the two directions in turn.</summary>
    public void ClickPlayAnimation()
    {
        if (m_CurrentTransform == null)
        {
            YLog.Error("No corresponding animation has been specified yetRootnode！！！");
            return;
        }
        if (m_CurrentTween is { IsPlaying: true })
            m_CurrentTween.Kill();
        if (m_AnimationType == UIAnimationType.Custom && Animate(m_CurrentTransform, IsEnter, largestScale: 1) is { } tween)
            m_CurrentTween = tween;
        if (isAniWithAplha)
            m_CurrentTween = Fade(m_CurrentTransform.Get<CanvasGroup>(), IsEnter);
        // Turns round even when the settings gave no tween to play.
        IsEnter = !IsEnter;
    }

    /// <summary>Null when the style has no animation.</summary>
    internal Tween Animate(Transform root, bool isEnter, float largestScale)
    {
        // Where the root stands now is the end of an entrance and the start of an exit, so it must
        // be at its resting place when this is called.
        var (from, to) = UIAnimationControl.SetAnimtionPos(this, root.LocalPosition, isEnter);
        float seconds = isEnter ? m_EnterTime : m_ExitTime;
        Tween tween;
        switch (isEnter ? m_ShowAnimationStyle : m_HideAnimationStyle)
        {
            case UIAnimationStyle.NONE:
                return null;
            case UIAnimationStyle.SCALE:
                // The small end of the scale, 0 unless the offset lies between 0 and the limit.
                // With a limit of 1, 0.3 stays 0.3 and 1 becomes 0; with a limit of 1.1, 1 stays
                // 1.
                float small = m_Scal_Offset > 0 && m_Scal_Offset < largestScale ? m_Scal_Offset : 0;
                root.LocalScale = new Vector3(isEnter ? small : 1);
                tween = root.TweenScale(isEnter ? 1 : small, seconds);
                break;
            default:
                // The four moves share this branch. The root jumps to its start at once, before
                // the tween's first step.
                root.LocalPosition = from;
                tween = root.TweenLocalPosition(to, seconds);
                break;
        }
        var curve = isEnter ? m_EnterCurve : m_ExitCurve;
        // In Ease mode the curves are ignored; in Curve mode a missing curve means linear.
        if (m_EaseType == EaseType.Ease)
            return tween.SetEase(isEnter ? m_EnterEaseType : m_ExitEaseType);
        return curve != null ? tween.SetEase(curve) : tween.SetEase(Ease.Linear);
    }

    internal Tween Fade(CanvasGroup group, bool isEnter)
    {
        group.Alpha = isEnter ? 0 : 1;
        return group.TweenAlpha(isEnter ? 1 : 0, isEnter ? AlhaSetTime_Enter : AlhaSetTime_Exit);
    }
}
