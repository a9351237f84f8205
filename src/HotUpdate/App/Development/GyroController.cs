/*
 * Turns its object towards the attitude of the gyroscope and shows the settings that steady it.
 * Start ties four sliders to their setters. Each Update takes a new attitude once the interval has
 * passed, averages the latest changes in rotationBuffer, and moves part of the way to quatMap.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A page for development: a camera that turns as the device does, and how steady that is.</summary>
public class GyroController : Behaviour
{
    const float Steadying = 0.001f, IntervalUnit = 0.01f;

    public int bufferSize = 2;

    /// <summary>How much of the way it turns in a frame.</summary>
    public float speed = 1;

    /// <summary>Only to the sides.</summary>
    public bool isLock;

    public Label text, fpsText, lowPassFilterText, stableText;
    public Slider slider, fpsSlider, lowPassFilterSlider, stableSlider;

    readonly Queue<Vector3> rotationBuffer = [];
    Quaternion quatMap = Quaternion.Identity, lastQuaternion = Quaternion.Identity;
    float stableFactor, interval, sinceLook;

    void Start()
    {
        slider.OnValueChanged.Add(SetGyroUpdateInterval);
        fpsSlider.OnValueChanged.Add(SetFPS);
        lowPassFilterSlider.OnValueChanged.Add(SetLowFilter);
        stableSlider.OnValueChanged.Add(_ => SetStableFactor());
    }

    void Update()
    {
        sinceLook += Time.Delta;
        // The interval is 0 until its slider moves, so each frame takes a new attitude. A slider
        // value of 5 makes it 0.05 s.
        if (sinceLook >= interval)
            (quatMap, sinceLook) = (Gyroscope.Attitude, 0);
        // Makes room for one more. The test for more than 0 keeps a bufferSize of 0 from emptying
        // an empty queue.
        while (rotationBuffer.Count >= bufferSize && rotationBuffer.Count > 0)
            rotationBuffer.Dequeue();
        rotationBuffer.Enqueue(Angles.FromRotation(lastQuaternion * Quaternion.Inverse(quatMap)));
        // The mean change in angle, weighted by the slider: changes of 6 and 2 with the slider at
        // 100 give 4 * 100 * 0.001 = 0.4. The queue was just added to, so the count is not 0.
        stableFactor = rotationBuffer.Sum(a => MathF.Abs(a.X) + MathF.Abs(a.Y) + MathF.Abs(a.Z)) / rotationBuffer.Count * stableSlider.Value * Steadying;
        SetStableFactor();
        // The larger of the two wins, so a big movement is followed faster than a low speed would
        // allow. At the first speed of 1 it turns all the way at once.
        Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, quatMap, Math.Clamp(MathF.Max(speed, stableFactor), 0, 1));
        if (isLock)
            Transform.Euler = new(0, Transform.Euler.Y, 0);
        lastQuaternion = quatMap;
    }

    public void SetGyroUpdateInterval(float value)
    {
        interval = value * IntervalUnit;
        text.Text = $"Update InterVal {interval}";
    }

    public void SetFPS(float value)
    {
        Runtime.TargetFrameRate = (int)value;
        fpsText.Text = $"FPS : {value}";
    }

    public void SetLowFilter(float value)
    {
        speed = value;
        lowPassFilterText.Text = $"{value}";
    }

    /// <summary>
    /// Only writes the number; Update works it out.
    /// </summary>
    public void SetStableFactor() => stableText.Text = $"{stableFactor}";
}
