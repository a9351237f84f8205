using System.Numerics;

namespace KivoroFramework;

/// <summary>Turns the element. An earlier play goes on beside a new one.</summary>
public class RotationTween : PropertyTween
{
    public Vector3 startRotation, endRotation;

    public override Tween PlayTween() => enabled ? tween = Shape(Make()) : tween;

    protected override Tween Make() => Tween.Between(startRotation, endRotation, duration, angles => Transform.LocalEuler = angles);

    protected override void ShowStart() => Transform.LocalEuler = startRotation;
}

/// <summary>Scales the element. An earlier play goes on beside a new one.</summary>
public class ScaleTween : PropertyTween
{
    public Vector3 startScale, endScale;

    public override Tween PlayTween() => enabled ? tween = Shape(Make()) : tween;

    protected override Tween Make() => Tween.Between(startScale, endScale, duration, scale => Transform.LocalScale = scale);

    protected override void ShowStart() => Transform.LocalScale = startScale;
}
