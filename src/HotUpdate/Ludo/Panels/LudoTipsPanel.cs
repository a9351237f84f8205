/*
 * Shows two independent kinds of notice. The ShowTip methods P0 to P2 go through Put, which drops
 * the current tip and makes a copy of a template; P0 and P1 start a timer that turns them into a
 * standing P2. Invitations reuse two fixed cards that Move slides in and out, with one card shown
 * at a time and a timer of its own. The collapsing and inviting lifetimes hold those timers, and a
 * newer notice of the same kind replaces the older one's.
 */
using System;
using App.Common.Localization;
using Extension;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Short notices over whatever the game shows: one at a time, and what was told last stays. Invitations have a card of their own.</summary>
public class LudoTipsPanel : UIPanelViewRef<APP.LudoTipsPanelRef>
{
    const float Collapse = 3, InvitationSeconds = 5, Growing = .18f, Bigger = 1.05f, Hold = .28f, Quick = 2, Coming = .5f, Going = .3f, Away = 60;

    SceneObject currentTip;
    bool isStanding;
    double currentTipShowTimestamp;
    Lifetime collapsing, inviting;
    Action accepted, declined;

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var template in new[] { viewRef.TipP0, viewRef.TipP1, viewRef.TipP2, viewRef.TipInvitedP0.SceneObject, viewRef.TipInvitedP1.SceneObject })
            template.SetActive(false);
        viewRef.BtnInvitedP0Apply.OnClick.Add(() => Answer(accepted));
        viewRef.BtnInvitedP0Close.OnClick.Add(() => Answer(declined));
        viewRef.BtnInvitedP1Close.OnClick.Add(HideTipInvited);
    }

    public void PlaceTips(float place)
    {
        var rect = (RectTransform)viewRef.TipsLayout.Transform;
        // The place is a distance downwards, so 150 becomes a Y of -150; X is kept.
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = -place };
    }

    /// <summary>What one should do now, or what one has to bear; after a while a line of it remains.</summary>
    public void ShowTipP0(string title, string content, string normalStr)
    {
        var tip = Put(viewRef.TipP0, true, false).Transform;
        tip.FindDeep("TitleTextP0").Get<Label>().Text = title;
        tip.FindDeep("ContentTextP0").Get<Label>().Text = content;
        this.Life.Instead(ref collapsing).After(Collapse, () => ShowTipP2(normalStr));
    }

    /// <summary>Something that has just happened; after a while it says so more quietly.</summary>
    public void ShowTipP1(string content)
    {
        Put(viewRef.TipP1, true, false).GetInChildren<AutoResizeTextBox>(true).text = content;
        this.Life.Instead(ref collapsing).After(Collapse, () => ShowTipP2(content));
    }

    /// <summary>What holds until something else does; it may be a question.</summary>
    public void ShowTipP2(string content, Action onPositive = null, Action onNegative = null)
    {
        // Without this the timer of an earlier P0 or P1 could replace the new words. Whether the
        // tip is in place must be worked out before Put, which overwrites both isStanding and the
        // timestamp: a P2 that comes 1.2 seconds after another P2 is swapped without animation,
        // one that follows a P1 grows in.
        collapsing?.End();
        // Words that follow each other quickly don't jump.
        bool isInPlace = isStanding && currentTip != null && Time.Now - currentTipShowTimestamp < Quick;
        var tip = Put(viewRef.TipP2, !isInPlace, true).Transform;
        tip.SceneObject.GetInChildren<AutoResizeTextBox>(true).text = content;
        Offer(tip.Find("BtnYes").SceneObject, onPositive);
        Offer(tip.Find("BtnNo").SceneObject, onNegative);
    }

    void Offer(SceneObject button, Action chosen)
    {
        button.SetActive(chosen != null);
        // Keeps the tip this button belongs to; currentTip has moved on by the time an old button,
        // still shrinking, is clicked.
        var mine = currentTip;
        if (chosen != null)
            button.Get<Button>().OnClick.Add(() =>
            {
                // One that is leaving has been answered.
                if (mine == currentTip)
                    chosen();
            });
    }

    SceneObject Put(SceneObject template, bool isAnimated, bool stands)
    {
        // Has to be read before Drop, which clears currentTip. The old tip swells for .18 seconds
        // and then shrinks for .18, so a delay of .28 lets the new one start while the old is
        // nearly gone.
        float hold = currentTip == null ? 0 : Hold;
        Drop(isAnimated);
        currentTip = EngineObject.Instantiate(template);
        (isStanding, currentTipShowTimestamp) = (stands, Time.Now);
        currentTip.Transform.SetParent(viewRef.TipsLayout.Transform, false);
        currentTip.SetActive(true);
        if (!isAnimated)
            return currentTip;
        var tip = currentTip.Transform;
        // Zero scale keeps the new tip invisible during the delay; it then overshoots to 1.05 and
        // settles at 1.
        tip.LocalScale = default;
        tip.TweenScale(Bigger, Growing).SetDelay(hold).OnComplete(() => tip.TweenScale(1, Growing));
        return currentTip;
    }

    void Drop(bool isAnimated)
    {
        if (currentTip == null)
            return;
        var gone = currentTip;
        // Cleared at once although the object lives on through its animation, so its buttons stop
        // answering and a second Drop can't catch it again.
        currentTip = null;
        // A tip dropped while still growing would otherwise have two tweens pulling at its scale.
        gone.Transform.KillTweens();
        if (isAnimated)
            gone.Transform.TweenScale(Bigger, Growing).OnComplete(() => gone.Transform.TweenScale(0, Growing).OnComplete(() => EngineObject.Destroy(gone)));
        else
            EngineObject.DestroyNow(gone);
    }

    public void HideTips()
    {
        collapsing?.End();
        Drop(true);
    }

    /// <param name="relation">Who they are to the user; empty for a stranger.</param>
    public void ShowTipInvitedP0(string nickName, string profile, string relation, Action onPositive, Action onNegative = null)
    {
        (accepted, declined) = (onPositive, onNegative);
        viewRef.TxtInvitedP0NickName.Text = TextLooks.Plain(nickName);
        string wants = LanguageManager.Instance.GetStringForKey("ludo_roompage_notice_content_invite");
        viewRef.TxtInvitedP0Content.Text = string.IsNullOrEmpty(relation) ? wants : $"{relation}<size=20> </size>{wants}";
        if (!string.IsNullOrEmpty(profile))
            _ = viewRef.ImgInvitedP0Headshot.LoadImageFromUrlAsync(profile);
        ShowInvitation(viewRef.TipInvitedP0, viewRef.TipInvitedP1);
    }

    /// <summary>One can't go there now, but knows who has asked.</summary>
    public void ShowTipInvitedP1(string content)
    {
        viewRef.TxtInvitedP1Content.Text = content;
        ShowInvitation(viewRef.TipInvitedP1, viewRef.TipInvitedP0);
    }

    /// <summary>From above, and after a while back there.</summary>
    void ShowInvitation(RectTransform card, RectTransform other)
    {
        // Completing the tween, rather than just stopping it, puts the other card back at its
        // resting height before it is switched off.
        other.KillTweens(true);
        other.SceneObject.SetActive(false);
        Move(card, true);
        // Running out of time merely hides the card; neither of the two actions is called.
        this.Life.Instead(ref inviting).After(InvitationSeconds, HideTipInvited);
    }

    static Tween Move(RectTransform card, bool isComing)
    {
        var looks = card.SceneObject.GetOrAdd<CanvasGroup>();
        // One that was just leaving is gone by then.
        card.KillTweens(true);
        looks.KillTweens(true);
        if (isComing)
            card.SceneObject.SetActive(true);
        // Read after the tweens are completed, since a card in mid-flight would give a false
        // resting place. With a rest at -100 it comes in from -40 and leaves towards -40.
        float place = card.AnchoredPosition.Y;
        if (isComing)
            (looks.Alpha, card.AnchoredPosition) = (0, card.AnchoredPosition with { Y = place + Away });
        looks.TweenAlpha(isComing ? 1 : 0, isComing ? Coming : Going);
        return card.TweenAnchoredY(isComing ? place : place + Away, isComing ? Coming : Going).SetEase(isComing ? Ease.OutBack : Ease.InQuad).OnComplete(() =>
        {
            // After leaving, the card is set back to its resting height, where the next Move
            // expects to find it.
            card.AnchoredPosition = card.AnchoredPosition with { Y = place };
            card.SceneObject.SetActive(isComing);
        });
    }

    void Answer(Action chosen)
    {
        // Hides first, because the action may bring up another invitation, which would be hidden
        // again if the order were reversed.
        HideTipInvited();
        chosen?.Invoke();
    }

    public void HideTipInvited()
    {
        inviting?.End();
        // A card that is already off is skipped, so calling this with nothing on show does no
        // harm.
        foreach (var card in new[] { viewRef.TipInvitedP0, viewRef.TipInvitedP1 })
            if (card.SceneObject.ActiveSelf)
                Move(card, false);
    }
}
