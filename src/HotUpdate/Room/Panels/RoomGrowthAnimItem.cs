/*
 * Plays one growth number as a single sequence of one second: 0.5 s rising and fading in, 0.2 s at
 * rest, 0.3 s sinking and fading out. At the end the item hides itself and calls back, so its
 * maker can remove it.
 */
using System;

namespace KivoroFramework;

/// <summary>A number that rises, rests and sinks.</summary>
public class RoomGrowthAnimItem : UIItemViewRef<APP.RoomGrowthAnimItemRef>
{
    const float Way = 20;

    [Runtime] Sequence _roomGrowthSeq;

    public void SetData(int value, Action completed)
    {
        viewRef.TxtAddGrowth.Text = $"+{value}";
        var rect = (RectTransform)Transform;
        var group = SceneObject.GetOrAdd<CanvasGroup>();
        var curve = viewRef.RoomGrowthAnimItem.positionCurve.curve;
        // Read before the tween starts, so that the sinking ends where the item began.
        float y = rect.AnchoredPosition.Y;
        group.Alpha = 0;
        _roomGrowthSeq = new Sequence().Append(rect.TweenAnchoredY(y + Way, 0.5f).SetEase(curve)).Join(group.TweenAlpha(1, 0.5f))
            .AppendInterval(0.2f).Append(rect.TweenAnchoredY(y, 0.3f).SetEase(curve)).Join(group.TweenAlpha(0, 0.3f));
        _roomGrowthSeq.SetTarget(this).OnComplete(() =>
        {
            SceneObject.SetActive(false);
            completed?.Invoke();
        });
    }
}
