/*
 * Picks the camera's numbers and height limits for the current look mode out of a table. The base
 * class gets them through Row and HeightLimits, so the mode is set before the base switches. For
 * the body, the limits slide between two rows with the camera's size.
 */
using System;

/// <summary>Shows the avatar of the fitting room: its head, its body, or all of it.</summary>
public class DressUpCameraController(Transform cameraTransform) : SubjectController(cameraTransform)
{
    /// <summary>
    /// Indexed by the number of the LookMode, so the rows must keep its order.
    /// </summary>
    static readonly SwitchParameter[] Parameters =
    [
        new(0.93f, 0.9399f, 1.78f, 1.9f, 1.899f, 1.991f),
        new(1.6f, 1.599f, 2.56f, 0.57f, 0.568f, 0.58f),
        new(1.73f, 1.699f, 1.731f, 0.7f, 0.409f, 3),
        new(1.4f, 1.399f, 1.51f, 0.81f, 0.7999f, 0.82f),
        new(3.4f, 3.399f, 3.7f, 4.37f, 4.369f, 4.4f),
    ];

    LookMode _currentMode = LookMode.BODY;

    protected override SwitchParameter Row => Parameters[(int)_currentMode];

    public override void SwitchSpriteCamera(LookMode mode, bool immediately)
    {
        _currentMode = mode;
        base.SwitchSpriteCamera(mode, immediately);
    }

    /// <summary>The nearer the body has come, the more of it can be looked at.</summary>
    protected override (float Min, float Max) HeightLimits(float size)
    {
        if (_currentMode != LookMode.BODY)
            return base.HeightLimits(size);
        SwitchParameter body = Parameters[(int)LookMode.BODY], head = Parameters[(int)LookMode.HEAD];
        // 0 at the body's size and 1 at the head's, held there beyond both; halfway between, the
        // limits are halfway too.
        float t = Math.Clamp((size - body.Size) / (head.Size - body.Size), 0, 1);
        return (float.Lerp(body.MinHeight, head.MinHeight, t), float.Lerp(body.MaxHeight, head.MaxHeight, t));
    }

    public override void SetCameraParam(CameraParameter param)
    {
        base.SetCameraParam(param);
        // Replaces the height the base has left: a Height of 2 and a Size of 1.5 give 0.5.
        if (_transform != null)
            _transform.Position = _transform.Position with { Y = param.Height - param.Size };
    }
}
