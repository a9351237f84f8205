/*
 * Drives the Y and W parts of a material's wave vector from a loudness value. OnEnable finds the
 * material and keeps the vector it had, OnUpdate writes a changed copy, and OnDisable puts the
 * kept vector back, so OnUpdate relies on OnEnable having run first.
 */
using System;
using System.Numerics;

/// <summary>Makes a wave's material beat with a voice.</summary>
public class GetAudioSpectrum : Behaviour
{
    const string propertyID = "_WaveSpeedParams";

    public float maxScale = 200, minValue, maxValue, waveThreshold = 0.1f;

    /// <summary>The material is an image's, not a mesh's.</summary>
    public bool isForUI;

    public SceneObject go;
    public Material mat;

    Vector4 originalValue, newValue;

    void OnEnable()
    {
        if (mat == null && go != null)
            mat = Find();
        if (mat == null)
            return;
        originalValue = mat.GetVector(propertyID);
        newValue = originalValue with { W = 0 };
        OnUpdate(1);
    }

    Material Find()
    {
        if (isForUI)
            return go.Get<Image>() is var image && image != null ? image.Material : null;
        return go.Get<MeshRenderer>() is var mesh && mesh != null ? mesh.Material : null;
    }

    /// <summary>0 is silence.</summary>
    public void OnUpdate(float spectrumData)
    {
        if (mat == null || !SceneObject.IsActive)
            return;
        // With maxScale 200, a value of 0.0025 lands halfway between maxValue and minValue, and
        // from 0.005 up Y stays at minValue.
        newValue.Y = maxValue + (minValue - maxValue) * Math.Clamp(maxScale * spectrumData, 0, 1);
        newValue.W = spectrumData < waveThreshold ? 0 : originalValue.W;
        mat.SetVector(propertyID, newValue);
    }

    void OnDisable()
    {
        if (mat != null)
            mat.SetVector(propertyID, originalValue);
    }
}
