/*
 * Puts two coloured signs on a canvas and drives their size and place with tweens from three
 * buttons. Jump runs a single sequence on the first sign. Tremble starts an endless sequence on
 * the second and keeps it in _longPressSequence, which Stop needs in order to end it.
 */
using System.ComponentModel;
using System.Numerics;

/// <summary>How an echo's sign answers a tap and a long press.</summary>
[Description("A button that jumps, and one that trembles until it is stopped")]
public class sc_test_echoDoween : Bench
{
    /// <summary>
    /// The shake's t runs from 0 to 1, so 100 gives sin(100π): 50 full swings within 0.6 seconds,
    /// up to 5 units each way, ending at the middle again.
    /// </summary>
    const float Shakes = 100, Strength = 5, Aside = 130;

    Sequence _longPressSequence;
    Image DuckImage, LongDuckImage;

    protected override void Build()
    {
        var canvas = new SceneObject("Ducks", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        DuckImage = Duck("DuckImage", canvas.Transform, new(1, 0.79f, 0.3f), -Aside);
        LongDuckImage = Duck("LongDuckImage", canvas.Transform, new(0.49f, 0.8f, 0.7f), Aside);
        Panel.Button("Button", Jump);
        Panel.Button("LongButton", Tremble);
        Panel.Button("LongStopButton", Stop);
    }

    static Image Duck(string name, Transform parent, Color color, float x)
    {
        var duck = new SceneObject(name, parent, ui: true).Add<Image>();
        (duck.Color, duck.Radius, duck.Rect.SizeDelta) = (color, 60, new(120, 120));
        (duck.Rect.AnchorMin, duck.Rect.AnchorMax, duck.Rect.AnchoredPosition) = (new(0.4f, 0.65f), new(0.4f, 0.65f), new(x, 0));
        return duck;
    }

    void Jump()
    {
        DuckImage.Transform.KillTweens();
        new Sequence().Append(DuckImage.Transform.TweenScale(1.7f, 0.1f)).Append(DuckImage.Transform.TweenScale(1, 0.5f)).SetTarget(DuckImage);
    }

    void Tremble()
    {
        // A second press would otherwise leave two endless sequences pulling at the same sign.
        _longPressSequence?.Kill();
        // One that is stopped half-way stands a little aside.
        var (sign, middle) = (LongDuckImage.Rect, new Vector2(Aside, 0));
        var shake = Tween.Between(0f, 1, 0.6f, t =>
            sign.AnchoredPosition = middle + new Vector2(0, Strength * System.MathF.Sin(t * Shakes * System.MathF.PI))).SetTarget(sign);
        _longPressSequence = new Sequence();
        _longPressSequence.Append(sign.TweenScale(2, 0.8f)).Append(shake).Append(sign.TweenScale(1, 0.3f)).SetLoops(-1).SetTarget(LongDuckImage);
    }

    void Stop()
    {
        // The null left by an earlier stop makes another press do nothing. Killing leaves the sign
        // at whatever size it had, so a short tween brings it back to 1.
        if (_longPressSequence == null)
            return;
        _longPressSequence.Kill();
        _longPressSequence = null;
        LongDuckImage.Transform.TweenScale(1, 0.1f);
    }
}
