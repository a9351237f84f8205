using System;
using System.Numerics;

/// <summary>Bends a text of the UI around a circle; can shorten it first.</summary>
public class SetTMPUGUICircle : Behaviour
{
    public Label text;
    public float radius, spaceCoff = 1, rotOffset, limitTextWidth, multiplier = 1;
    public bool enableCircle = true, enableCircleMiddleAlignment, useLimitTextWidth, isTag;

    /// <summary>Bends anew in every frame.</summary>
    public bool needUpdate;

    /// <summary>Draws in front of the scene, whatever stands there.</summary>
    public bool needZtestAlways;

    /// <summary>The part of a full turn that the text covers, and the angle of half its first character.</summary>
    [Runtime] public float radians, halfCharWidth;

    /// <summary>Set after a change of the others.</summary>
    [Runtime] public bool needResetParams;

    [Runtime] public bool finishClipText, isLongerThanLimit;

    Vector3 originalPos;
    Material drawnInFront;

    void Awake() => originalPos = Transform.LocalPosition;

    void OnEnable() => InitTMPParams();

    void Update()
    {
        if (text == null)
            return;
        if (useLimitTextWidth && !finishClipText)
            ClipText();
        if (needUpdate || needResetParams)
        {
            needResetParams = false;
            InitTMPParams();
        }
        if (needZtestAlways && isTag && drawnInFront == null)
        {
            drawnInFront = text.OwnMaterial;
            drawnInFront.SetInt("_ZTest", (int)CompareFunction.Disabled);
        }
    }

    void ClipText()
    {
        Transform.LocalPosition = originalPos * multiplier;
        while (text.PreferredWidth > limitTextWidth && text.Layout.Characters is [.., var last] && last.Index > 0)
        {
            isLongerThanLimit = true;
            text.Text = text.Text[..last.Index];
        }
        finishClipText = true;
        if (isLongerThanLimit)
            text.Text += "...";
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
        text.Rearrange();
        _ = text.Layout;
        radians = circle.Arc / MathF.PI * 0.5f;
        halfCharWidth = circle.HalfFirst;
    }
}
