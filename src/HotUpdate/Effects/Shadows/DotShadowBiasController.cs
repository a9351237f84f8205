/*
 * Keeps the shadow material's _CamBias in step with the camera's size and the time of day. Awake
 * sorts the list, Nearest finds the entry closest in size, and At picks that entry's vector for
 * the current weather type. FixedUpdate writes the result only when the material holds another
 * one, and falls back to DefaultBias when no entry is found.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

[Serializable]
public struct ShadowBias
{
    public float orthographicSize;
    public Vector4 Morning, Noon, Afternoon, Night;

    public readonly Vector4 At(int time) => (WeatherTime)time switch
    {
        WeatherTime.Morning => Morning,
        WeatherTime.Afternoon => Afternoon,
        WeatherTime.Night => Night,
        _ => Noon,
    };
}

/// <summary>How far a shadow keeps off what casts it, by the camera's size and the time of day.</summary>
public class DotShadowBiasController : Behaviour
{
    public static readonly string CamBias = "_CamBias";

    public Vector4 DefaultBias;
    public List<ShadowBias> ShadowBiasList = [];

    [Runtime] Renderer _renderer;
    [Runtime] Camera mCamera;

    void Awake()
    {
        _renderer = Get<Renderer>();
        // Largest first; Nearest relies on this order.
        ShadowBiasList.Sort((a, b) => b.orthographicSize.CompareTo(a.orthographicSize));
        mCamera = Camera.Main;
    }

    public void SetCamera(Camera cam) => mCamera = cam;

    void FixedUpdate()
    {
        if (_renderer == null)
            return;
        var bias = DefaultBias;
        if (Nearest() is >= 0 and var i)
            bias = ShadowBiasList[i].At(GlobalWeather.CurrentWeatherType);
        if (_renderer.Material is { } material && material.GetVector(CamBias) != bias)
            material.SetVector(CamBias, bias);
    }

    /// <summary>Of two that are equally near, the smaller one.</summary>
    int Nearest()
    {
        // Without a camera the first entry serves, which is the largest size.
        if (mCamera == null)
            return ShadowBiasList.Count > 0 ? 0 : -1;
        int nearest = -1;
        float least = short.MaxValue;
        // Goes from the smallest size up and replaces only on a strictly smaller distance: with
        // sizes 4 and 6 and a camera of 5, 4 is found first and stays.
        for (int i = ShadowBiasList.Count - 1; i >= 0; i--)
            if (MathF.Abs(mCamera.OrthographicSize - ShadowBiasList[i].orthographicSize) is var distance && distance < least)
                (nearest, least) = (i, distance);
        return nearest;
    }
}
