/*
 * Scales and moves target until its bounds sit in those of viewport. A target message sets the
 * limits and the box's scale, then Refresh starts a routine that measures once a frame for
 * animYieldFrame frames and at last calls the message's OnComplete. ShopViewMgr waits for that
 * call before it makes the thing visible.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>Gives whatever is shown the size and place of one box, a cup like a wardrobe.</summary>
public class ShopPropAdapter : Behaviour
{
    /// <summary>The box; nobody sees it.</summary>
    public SceneObject viewport;
    public SceneObject target;
    public float minScale = 0.2f, maxScale = 2;

    /// <summary>How far from the box's middle the thing's foot may be.</summary>
    public float lockCenterDistance = 10;

    /// <summary>So many frames long it is fitted anew.</summary>
    public int animYieldFrame = 5;

    ShopCameraTargetTypeParam _shopCameraTargetTypeParam;
    Routine _co;

    void Awake() => this.Life.Hear<ShopCameraTargetTypeParam>(MsgType.ShopCameraTargetChange, OnShopCameraTargetType);

    public void OnShopCameraTargetType(ShopCameraTargetTypeParam message)
    {
        if (message == null)
            return;
        _shopCameraTargetTypeParam = message;
        // Without framing nothing is fitted for this message, and the limits stay as they were.
        if (message.CameraParam is not { } param)
            return;
        (animYieldFrame, lockCenterDistance) = (param.GetFrameIndex, param.LockCenterDistance);
        maxScale = message.TargetType switch
        {
            ShopCameraTargetType.Model or ShopCameraTargetType.Template => ShopConst.ModelMaxScale,
            ShopCameraTargetType.InteractiveProp => ShopConst.InteractivePropMaxScale,
            ShopCameraTargetType.None or ShopCameraTargetType.Lullen => maxScale,
            _ => throw new ArgumentOutOfRangeException(nameof(message), message.TargetType, null),
        };
        viewport.Transform.LocalScale = new(param.GetBoxScale);
        Refresh();
    }

    public void Refresh()
    {
        // Two routines at once would both scale the target and both report completion.
        _co?.Stop();
        _co = StartRoutine(Fit());
    }

    IEnumerator Fit()
    {
        for (int i = 0; i < animYieldFrame; i++)
        {
            // The wait comes first, so a thing just hung in has had a frame to take its pose
            // before it is measured.
            yield return null;
            UpdateBounds();
        }
        _shopCameraTargetTypeParam?.OnComplete?.Invoke();
    }

    public void UpdateBounds()
    {
        if (target == null || viewport == null)
            return;
        var thing = target.Transform;
        // Measured at scale 1, or the last fit would count into the new ratio. A box of 2 by 2 by
        // 2 and a thing of 4 by 1 by 1 give 0.5, 2 and 2, so 0.5 is taken.
        thing.LocalScale = Vector3.One;
        var (all, box) = (GetBounds(target, true), GetBounds(viewport, false));
        var ratio = box.Size / all.Size;
        // What has no extent in some direction fits there anyway.
        float scale = MathF.Min(ratio.X, MathF.Min(ratio.Y, ratio.Z));
        // A side of zero gives infinity, which the smallest ratio passes over; zero against zero
        // gives NaN, which is replaced by maxScale.
        thing.LocalScale = new(Math.Clamp(float.IsNaN(scale) ? maxScale : scale, minScale, maxScale));
        // Measured again, because scaling about the foot has moved the middle.
        thing.Position += box.Center - GetBounds(target, true).Center;
        var away = thing.Position - box.Center;
        // Pulls the foot back along the same line. With a distance of 0 it lands on the box's
        // middle.
        if (away.Length() > lockCenterDistance)
            thing.Position = box.Center + Vector3.Normalize(away) * lockCenterDistance;
    }

    public static Bounds GetBounds(SceneObject go, bool includeChildren) => BoundsUtility.GetBounds(go, includeChildren);
}
