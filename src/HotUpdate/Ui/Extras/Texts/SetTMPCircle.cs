using System;

/// <summary>Bends a text of the scene around a circle.</summary>
public class SetTMPCircle : Behaviour
{
    public WorldLabel text;
    public float radiansOffset, radius, spaceCoff = 1, rotOffset, ellipsisOffset = 3;
    public bool enableCircle = true, enableCircleMiddleAlignment;

    /// <summary>The part of a full turn that the text covers.</summary>
    [Runtime] public float radians;

    /// <summary>Set after a change of the others.</summary>
    [Runtime] public bool needResetParams;

    void OnEnable() => InitTMPParams();

    void Update()
    {
        if (!needResetParams)
            return;
        needResetParams = false;
        InitTMPParams();
    }

    void InitTMPParams()
    {
        if (text == null)
            return;
        var circle = text.Circle;
        circle.Radius = radius;
        circle.Spacing = spaceCoff;
        circle.On = enableCircle;
        circle.Turn = rotOffset;
        circle.Middle = enableCircleMiddleAlignment;
        circle.EllipsisOffset = ellipsisOffset;
        text.Rearrange();
        _ = text.Layout;
        radians = circle.Arc / MathF.PI * 0.5f + radiansOffset;
    }
}
