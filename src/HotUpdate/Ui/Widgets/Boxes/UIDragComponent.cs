/*
 * Moves the sheet with the pointer, downwards only, from the place where the drag began. On
 * release it either calls FinishAction and leaves the sheet where it is, or tweens it back.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>A sheet that can be pulled down and away. Let go before that, it comes back.</summary>
public class UIDragComponent : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    const float FarEnough = 80, BackSeconds = 0.2f;

    [Runtime] public Action FinishAction;

    Vector2 place;
    float grip;

    RectTransform Sheet => (RectTransform)Transform;

    public void OnBeginDrag(PointerEvent e)
    {
        Sheet.KillTweens();
        (place, grip) = (Sheet.AnchoredPosition, HeightOf(e));
    }

    /// <summary>
    /// Measured in the parent, which doesn't move along with the sheet. If that fails, grip makes
    /// the drag distance zero.
    /// </summary>
    float HeightOf(PointerEvent e) => Sheet.Parent is RectTransform around && around.ScreenToLocal(e.Position, out var local) ? local.Y : grip;

    public void OnDrag(PointerEvent e) => Sheet.AnchoredPosition = place + new Vector2(0, Math.Min(0, HeightOf(e) - grip));

    public void OnEndDrag(PointerEvent e)
    {
        if (place.Y - Sheet.AnchoredPosition.Y >= FarEnough)
            FinishAction?.Invoke();
        else
            Sheet.TweenAnchoredPosition(place, BackSeconds);
    }

    void OnDestroy() => FinishAction = null;
}
