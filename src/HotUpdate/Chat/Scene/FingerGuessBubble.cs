/*
 * Shows an open invitation as a bubble with a countdown and changing icons. Show stores the avatar
 * and the invitation, plays a short squeeze and fills everything in at once; LateUpdate then keeps
 * text, place and icon current. Hide shrinks the bubble and resets it in the tween's completion
 * handler, and until that has run isHiding holds off a second Hide.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using App.Common.Localization;

/// <summary>Hangs over the friend while a game of rock, paper, scissors is open. Who is invited accepts by tapping it.</summary>
public class FingerGuessBubble : Behaviour
{
    const float AnimDuration = 0.3f, AvatarAnimScale = 0.9f, RetIconAnimInterval = 0.2f;
    static readonly Vector3 aboveHead = new(0, 0.6f, 0);

    /// <summary>Heads below this lie or sit, and have no room beside them.</summary>
    const float Standing = 1.5f;

    public SceneObject animRoot;
    public Label timerText;
    public Image addIcon;
    public Button button;
    public SceneObject bubbleBgGo;
    public AnimationCurve animCurve, avatarAnimCurve = new(new CurveKey(0, 0), new CurveKey(.5f, 1), new CurveKey(1, 0));
    public Image retIcon;
    public List<Sprite> retIcons = [];

    ET_Avatar _avatar;
    bool canClick, isHiding;
    PrivateChatMgr.InviteData _invite;
    double _lastIconTime;
    int _iconIndex = -1;
    Vector2 _beside;

    void Awake()
    {
        button.OnClick.Add(OnClick);
        _beside = ((RectTransform)animRoot.Transform).AnchoredPosition;
    }

    public void Show(ET_Avatar avatar, bool canClick, PrivateChatMgr.InviteData inviteData)
    {
        // The completion handler of Hide switches the bubble off and clears _avatar. It has to be
        // over before the new values are set, or it would wipe them.
        if (isHiding)
            AbortHide();
        (_avatar, this.canClick, _invite) = (avatar, canClick, inviteData);
        animRoot.SetActive(true);
        bubbleBgGo.KillTweens(true);
        Pop(bubbleBgGo, bubbleBgGo.Transform.TweenScale(AvatarAnimScale, AnimDuration));
        if (avatar?.GetModelObj() is { } model && model != null)
        {
            // With the default curve the height goes from 1 to 0.9 at half time and back to 1. An
            // earlier squeeze is ended first, so that the new one doesn't start from a height in
            // between.
            model.KillTweens(true);
            Pop(model, Tween.To(() => model.Transform.LocalScale.Y, y => model.Transform.LocalScale = model.Transform.LocalScale with { Y = y }, AvatarAnimScale, AnimDuration));
        }
        addIcon.SceneObject.SetActive(canClick);
        SetTimerText();
        FollowHead();
        SetRetIconAnim();
        SceneObject.SetActive(true);
    }

    void Pop(EngineObject target, Tween tween)
    {
        tween.SetEase(avatarAnimCurve);
        // Names the owner, so that KillTweens on the same object finds this tween.
        tween.SetTarget(target);
    }

    void LateUpdate()
    {
        SetTimerText();
        FollowHead();
        if (Time.Now - _lastIconTime >= RetIconAnimInterval)
            SetRetIconAnim();
    }

    public void SetTimerText()
    {
        // Seconds below zero are shown as 0. Without an invitation the text stays as it was.
        if (_invite != null)
            timerText.Text = LanguageManager.Instance.GetStringForKey(canClick ? "message_privatechat_losetell_tap" : "message_privatechat_losetell_countdown")
                .Replace("%s", Math.Max(0, _invite.LeftSeconds).ToString(CultureInfo.InvariantCulture));
    }

    public void FollowHead()
    {
        var cameras = ChatCameraMgr.Ins;
        if (_avatar?.GetHeadObj() is not { } head || head == null || cameras == null || cameras.controlCamera == null)
            return;
        // Set afresh from the head each time, so the shift made by KeepBelowTitle doesn't add up.
        // That call comes last because it measures the bubble where these steps have put it.
        Transform.Position = cameras.controlCamera.WorldToScreen(head.Transform.Position + aboveHead) with { Z = 0 };
        ((RectTransform)animRoot.Transform).AnchoredPosition = head.Transform.Position.Y < Standing ? Vector2.Zero : _beside;
        KeepBelowTitle(Transform, (RectTransform)bubbleBgGo.Transform);
    }

    /// <summary>Moves what hangs over a head down until all of it can be seen.</summary>
    public static void KeepBelowTitle(Transform hanging, RectTransform shown)
    {
        float top = float.MinValue;
        Span<Vector3> corners = stackalloc Vector3[4];
        shown.GetWorldCorners(corners);
        foreach (var corner in corners)
            top = Math.Max(top, corner.Y);
        // On a screen 1920 high with a title of 100, a top edge at 1900 is lowered by 80. One at
        // 1700 gives -120, which becomes 0, so nothing is pulled up.
        hanging.Position -= new Vector3(0, Math.Max(0, top - Screen.Height + BaiscService.TitleHeight), 0);
    }

    public void SetRetIconAnim()
    {
        _lastIconTime = Time.Now;
        if (retIcons.Count == 0)
            return;
        // Starting from -1, the first call shows icon 0, and three icons run 0, 1, 2, 0. The check
        // above keeps an empty list from dividing by zero.
        _iconIndex = (_iconIndex + 1) % retIcons.Count;
        retIcon.Sprite = retIcons[_iconIndex];
    }

    public void Hide()
    {
        if (isHiding || !SceneObject.IsActive)
            return;
        isHiding = true;
        button.Interactable = false;
        bubbleBgGo.KillTweens(true);
        bubbleBgGo.Transform.TweenScale(0, AnimDuration).SetTarget(bubbleBgGo).OnComplete(() =>
        {
            SceneObject.SetActive(false);
            // The tween has shrunk it to 0, so the scale is put back for the next Show.
            bubbleBgGo.Transform.LocalScale = Vector3.One;
            button.Interactable = true;
            isHiding = false;
            _avatar = null;
        });
    }

    public void AbortHide() => bubbleBgGo.KillTweens(true);

    public void OnClick()
    {
        if (!canClick)
            return;
        PrivateChatMgr.Instance.OnClickFingerGuessBubble();
        Hide();
    }
}
