// Whether it was nice.
namespace KivoroFramework;

public partial class FloatingSettlementDialog
{
    const float RatingSeconds = 0.4f, Aside = 40;

    void OnBtnLikeClick()
    {
        AnimateLikeBtnToCenterAndFade();
        _dialogFloatingSettlementParam.PositiveFeedbackAction?.Invoke();
    }

    void OnBtnDislikeClick()
    {
        AnimateDisLikeBtnToCenterAndFade();
        isRating = true;
        NativeUtil.OpenFloatingEvaluationPopUps(Meeting.FloatingId);
    }

    /// <summary>The phone has heard what was wrong; the time goes on from where it stood.</summary>
    void OnCloseFloatingEvaluationPopUps() => isRating = false;

    void AnimateLikeBtnToCenterAndFade() => Choose(viewRef.BtnLike, viewRef.BtnDislike, -Aside, "world_floating_matching_end_popup_appraise_satisfied");

    void AnimateDisLikeBtnToCenterAndFade() => Choose(viewRef.BtnDislike, viewRef.BtnLike, Aside, "world_floating_matching_end_popup_appraise_dissatisfied");

    /// <summary>The chosen thumb moves to the middle, the other one goes; neither can be pressed again.</summary>
    void Choose(Button chosen, Button other, float x, string thanks)
    {
        chosen.Interactable = other.Interactable = false;
        var curve = viewRef.Anim.positionCurve.curve;
        chosen.Get<Image>().Sprite = viewRef.BtnBg;
        ((RectTransform)chosen.Transform).TweenAnchoredPosition(new(x, 0), RatingSeconds).SetEase(curve);
        other.Get<CanvasGroup>().TweenAlpha(0, RatingSeconds).SetEase(curve);
        viewRef.TxtFeedbackDes.Text = Text(thanks);
    }
}
