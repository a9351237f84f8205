using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>An arrow band along a way: it shows from one of the way's anchors to the end.</summary>
public class ArrowModelPath : Behaviour
{
    const string Start_ = "_StartPos", End = "_EndPos", Alpha = "_Alpha";

    [Runtime] public float value;

    /// <summary>How far each anchor is from the first.</summary>
    readonly List<float> distances = [];
    Renderer band;
    Material _material;
    Tween move, fade;
    bool isReady;

    public float TotalLength => distances.Count == 0 ? 0 : distances[^1];

    void Start() => GetReady();

    /// <summary>Whoever comes back into a round needs the way in its first frame.</summary>
    void GetReady()
    {
        if (isReady)
            return;
        isReady = true;
        if (Transform.Find("AnchorPoints") is { } points)
            for (int i = 0; i < points.ChildCount; i++)
                distances.Add(i == 0 ? 0 : distances[^1] + Vector3.Distance(points.GetChild(i - 1).Position, points.GetChild(i).Position));
        else
            Log.Error("ArrowPoints parent not found in the object.");
        band = GetInChildren<Renderer>();
        _material = band == null ? null : band.Material;
        if (_material == null)
            return;
        _material.SetFloat(End, 1);
        _material.SetFloat(Alpha, 0);
        band.Enabled = false;
    }

    public void SetArrowPath(int startIndex)
    {
        GetReady();
        if (_material == null)
        {
            Log.Error("Material not found on the object.");
            return;
        }
        if (TotalLength <= 0)
            return;
        value = distances[Math.Clamp(startIndex, 0, distances.Count - 1)] / TotalLength;
        move?.Kill();
        move = Change(Start_, value, 0.1f);
    }

    public void SetArrowPathActive(bool on)
    {
        GetReady();
        if (_material == null)
            return;
        fade?.Kill();
        band.Enabled = true;
        fade = Change(Alpha, on ? 1 : 0, 1);
        // A band that nobody sees would still be drawn in every frame.
        if (!on)
            fade.OnComplete(() => band.Enabled = false);
    }

    Tween Change(string property, float to, float seconds) =>
        Tween.To(() => _material.GetFloat(property), v => _material.SetFloat(property, v), to, seconds).SetTarget(this);
}
