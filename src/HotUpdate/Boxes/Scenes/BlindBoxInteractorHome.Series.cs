/*
 * Puts the box of another series on the stage, with or without animation. SwitchBlindBoxSeries
 * replaces the box; when animated, Spin turns it in, and SwitchBackground slides the old
 * background out and the new one in. The two backgrounds are kept in MapCtrl as lastBg and
 * currentBg, while the angles set by Spin are shared with Update.
 */
using System;
using System.Linq;
using System.Numerics;

// Another series takes the stage: its box comes in with a turn, its background layer by layer.
public partial class BlindBoxInteractorHome
{
    const float SlideWay = 5, SlideSeconds = 0.5f, NewLater = 0.2f;
    const int Layers = 4;

    /// <summary>
    /// Extra seconds for each layer, by its index; each array needs at least as many entries as
    /// Layers. Going back uses the same times in reverse order.
    /// </summary>
    static readonly float[] forwardLag = [0, 0.2f, 0.1f, 0.3f], backwardLag = [0.3f, 0.1f, 0.2f, 0];

    /// <summary>
    /// The id is an index into goBoxList. One out of range leaves the present box standing.
    /// </summary>
    public void SwitchBlindBoxSeries(int id, bool animed)
    {
        var boxes = Ctrl.ResourceCtrl.goBoxList;
        if (id < 0 || id >= boxes.Count || modelPoint == null)
            return;
        EngineObject.DestroyNow(currentBlindBox);
        // A turn that still runs would go on writing angles over the new box, so the tweens of
        // both transforms that Spin uses are ended. The root needs at least one child.
        root.Transform.KillTweens();
        var inner = root.Transform.GetChild(0);
        inner.KillTweens();
        root.Transform.LocalEuler = inner.LocalEuler = Vector3.Zero;

        currentBlindBox = EngineObject.Instantiate(Ctrl.ResourceCtrl.goBoxStruct, modelPoint);
        if (boxes[id] != null)
            EngineObject.Instantiate(boxes[id], currentBlindBox.Transform.FindDeep("Mod"));
        // Press takes only a ray that hits the box's own collider; an active strip before it could
        // catch the ray.
        if (currentBlindBox.Transform.FindDeep("Collider_Teartape").Alive()?.Get<Collider>() is { IsDestroyed: false } strip)
            strip.Enabled = false;
        collider = currentBlindBox.Transform.FindDeep("Collider_Box").Alive()?.Get<Collider>();
        if (animed)
        {
            Spin(inner);
            SwitchBackground(id);
        }
        // The next reading of gravity becomes the new level position.
        ResetPitchCalibration();
    }

    /// <summary>
    /// Two turns run together: the root goes to 25 or -25 degrees and its child makes a full
    /// circle. Update also writes the root's angle from currentAngle, so at the end both angle
    /// fields get the rest value and the box doesn't jump.
    /// </summary>
    void Spin(Transform inner)
    {
        float rest = isTurnRight ? RestAngle : -RestAngle;
        root.Transform.TweenLocalEuler(new(0, rest, 0), SpinSeconds).SetEase(Ease.OutCubic).OnComplete(() =>
        {
            inner.LocalEuler = Vector3.Zero;
            currentAngle = targetAngle = rest;
        });
        (currentAngle, targetAngle) = (0, rest);
        float turn = isTurnRight ? 360 : -360;
        Tween.Between(0f, turn, SpinSeconds, y => inner.LocalEuler = new(0, y, 0)).SetEase(Ease.OutCubic).SetTarget(inner);
    }

    void SwitchBackground(int id)
    {
        var (map, templates) = (Ctrl.MapCtrl, Ctrl.ResourceCtrl.goBgList);
        if (id >= templates.Count || templates[id] == null)
            return;
        // On a quick second switch the background before last may still be sliding; it goes before
        // lastBg is overwritten.
        EngineObject.Destroy(map.lastBg);
        map.lastBg = map.currentBg;
        map.currentBg = EngineObject.Instantiate(templates[id]);
        map.BlindBoxBg.Alive()?.FitElementToBg(map.currentBg);
        // With no background in view there is nothing to slide away, so the new one stands there
        // at once.
        if (!BlindBoxState.isBgActive)
        {
            map.SetBgActive(true);
            EngineObject.Destroy(map.lastBg);
            return;
        }
        bool isBack = id < BlindBoxState.LastSeriesId;
        float[] lag = isBack ? backwardLag : forwardLag;
        // At least the width of the fitted quad, so that a layer's path grows with a wide view.
        float way = SlideWay;
        if (map.BlindBoxBg.Alive() is { } bg)
            way = MathF.Max(way, bg.Transform.LocalScale.X);
        // Forwards, with a way of 5, a layer resting at 0 comes from 5 while the old one leaves to
        // -5; going back turns both signs round.
        if (isBack)
            way = -way;
        var (old, now) = (map.lastBg, map.currentBg);
        if (old != null)
            foreach (var (layer, i) in LayersOf(old))
                Slide(layer, layer.Position.X - way, SlideSeconds + lag[i]).OnComplete(() => EngineObject.Destroy(old));
        foreach (var (layer, i) in LayersOf(now))
        {
            // The rest position is read before the layer is moved to its start, and the move
            // happens now, not after the delay, so it isn't seen in place too early. With the
            // longest lag it arrives after 0.2 + 0.5 + 0.3 = 1 s.
            float rest = layer.Position.X;
            layer.Position = layer.Position with { X = rest + way };
            Slide(layer, rest, SlideSeconds + lag[i]).SetDelay(NewLater);
        }
    }

    /// <summary>
    /// At most four, which keeps the index inside the lag arrays; none if there is no "Ani".
    /// </summary>
    static (Transform, int)[] LayersOf(SceneObject background) => background.Transform.FindDeep("Ani") is { IsDestroyed: false } layers
        ? [.. Enumerable.Range(0, Math.Min(Layers, layers.ChildCount)).Select(i => (layers.GetChild(i), i))] : [];

    static Tween Slide(Transform layer, float to, float seconds) =>
        Tween.Between(layer.Position.X, to, seconds, x => layer.Position = layer.Position with { X = x }).SetEase(Ease.OutCubic).SetTarget(layer);
}
