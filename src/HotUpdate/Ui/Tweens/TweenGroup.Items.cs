/*
 * Turns one TweenItem into a playable tween. CreateTweenFromItem picks the value or the sequence
 * builder and adds loops; the sequence builder calls it again for its steps. Building already
 * changes the scene: CreateValueTween writes the beginning value to the target at once, before any
 * delay has passed.
 */
namespace KivoroFramework;

// From the list's records to tweens.
public partial class TweenGroup
{
    /// <summary>Null when there is nothing to animate.</summary>
    static Tween CreateTweenFromItem(TweenItem item)
    {
        if (item is not { CanPlay: true })
            return null;
        var tween = item.tweenType == TweenType.Sequence ? CreateSequenceTween(item) : CreateValueTween(item);
        return tween != null && item.loop ? tween.SetLoops(item.loops, item.loopType) : tween;
    }

    static Tween CreateValueTween(TweenItem item)
    {
        var (from, to) = item.isFrom ? (item.endValue, item.startValue) : (item.startValue, item.endValue);
        // Must come before the switch: the tweens are given only their goal, and for Alpha this
        // adds the CanvasGroup that is fetched below. With isFrom, start 0 and end 1, the target
        // is set to 1 and the goal is 0.
        Show(item, from);
        var target = item.targetObject;
        var place = target.Transform;
        var tween = item.tweenType switch
        {
            TweenType.Alpha => target.Get<CanvasGroup>().TweenAlpha(to.X, item.duration),
            TweenType.Move => place.TweenPosition(to, item.duration),
            TweenType.LocalMove => place.TweenLocalPosition(to, item.duration),
            TweenType.Rotate => place.TweenEuler(to, item.duration),
            TweenType.LocalRotate => place.TweenLocalEuler(to, item.duration),
            TweenType.Scale => place.TweenScale(to, item.duration),
            _ => target.Get<Image>() is { } image ? image.TweenColor(new(to.X, to.Y, to.Z), item.duration) : null,
        };
        return tween?.SetEase(item.easeType).SetDelay(item.delay).SetRelative(item.isRelative);
    }

    static Sequence CreateSequenceTween(TweenItem item)
    {
        if (item.subItems.Count == 0)
            return null;
        var sequence = new Sequence();
        if (item.delay > 0)
            sequence.AppendInterval(item.delay);
        foreach (var step in item.subItems)
        {
            // A sequence within a sequence is skipped, so nesting stops at one level.
            if (step == null || step.tweenType == TweenType.Sequence || CreateTweenFromItem(step) is not { } tween)
                continue;
            sequence.Append(tween);
            // The pause follows the last step too: two steps of 1 second with an interval of 0.5
            // take 3 in all.
            if (item.subItemInterval > 0)
                sequence.AppendInterval(item.subItemInterval);
        }
        // OutQuad is a TweenItem's default, so here it counts as not chosen.
        if (item.easeType != Ease.OutQuad)
            sequence.SetEase(item.easeType);
        return sequence;
    }
}
