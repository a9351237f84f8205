using System;
using Extension;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Short notices over whatever the game shows: one at a time, and what was told last stays. Invitations have a card of their own.</summary>
public class LudoTipsPanel : UIPanelViewRef<APP.LudoTipsPanelRef>
{
    const float Collapse = 3, InvitationSeconds = 5, Growing = .18f, Hold = .28f;

    SceneObject currentTip;
    Lifetime collapsing, inviting;
    Action accepted, declined;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.TipP1.SetActive(false);
        viewRef.TipP2.SetActive(false);
        viewRef.TipInvitedP0.SceneObject.SetActive(false);
        viewRef.BtnInvitedP0Apply.OnClick.Add(() => Answer(accepted));
        viewRef.BtnInvitedP0Close.OnClick.Add(() => Answer(declined));
    }

    /// <summary>Something that has just happened; after a while it says so more quietly.</summary>
    public void ShowTipP1(string content)
    {
        Put(viewRef.TipP1, content);
        this.Life.Instead(ref collapsing).After(Collapse, () => ShowTipP2(content));
    }

    /// <summary>What holds until something else does; it may be a question.</summary>
    public void ShowTipP2(string content, Action onPositive = null, Action onNegative = null)
    {
        collapsing?.End();
        var tip = Put(viewRef.TipP2, content).Transform;
        Offer(tip.Find("BtnYes").SceneObject, onPositive);
        Offer(tip.Find("BtnNo").SceneObject, onNegative);
    }

    static void Offer(SceneObject button, Action chosen)
    {
        button.SetActive(chosen != null);
        if (chosen != null)
            button.Get<Button>().OnClick.Add(chosen);
    }

    SceneObject Put(SceneObject template, string content)
    {
        float hold = currentTip == null ? 0 : Hold;
        Drop();
        currentTip = EngineObject.Instantiate(template);
        currentTip.Transform.SetParent(viewRef.TipsLayout.Transform, false);
        currentTip.GetInChildren<AutoResizeTextBox>(true).text = content;
        currentTip.Transform.LocalScale = default;
        currentTip.SetActive(true);
        currentTip.Transform.TweenScale(1, Growing).SetDelay(hold).SetEase(Ease.OutBack);
        return currentTip;
    }

    void Drop()
    {
        if (currentTip == null)
            return;
        var gone = currentTip;
        currentTip = null;
        gone.Transform.KillTweens();
        gone.Transform.TweenScale(0, Growing).OnComplete(() => EngineObject.Destroy(gone));
    }

    public void HideTips()
    {
        collapsing?.End();
        Drop();
    }

    public void ShowTipInvitedP0(string nickName, string profile, string relation, Action onPositive, Action onNegative = null)
    {
        (accepted, declined) = (onPositive, onNegative);
        viewRef.TxtInvitedP0NickName.Text = TextLooks.Plain(nickName);
        viewRef.TxtInvitedP0Content.Text = relation;
        if (!string.IsNullOrEmpty(profile))
            _ = viewRef.ImgInvitedP0Headshot.LoadImageFromUrlAsync(profile);
        viewRef.TipInvitedP0.SceneObject.SetActive(true);
        viewRef.TipInvitedP0.LocalScale = default;
        viewRef.TipInvitedP0.TweenScale(1, Growing).SetEase(Ease.OutBack);
        this.Life.Instead(ref inviting).After(InvitationSeconds, HideTipInvited);
    }

    void Answer(Action chosen)
    {
        HideTipInvited();
        chosen?.Invoke();
    }

    void HideTipInvited()
    {
        inviting?.End();
        viewRef.TipInvitedP0.SceneObject.SetActive(false);
    }
}
