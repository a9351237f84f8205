/*
 * Draws spectrumData as a fixed row of bars. Start makes all of them from the prefab, and Update
 * eases their heights towards the current values.
 */
using System;
using System.Numerics;

namespace VoiceRooms;

/// <summary>The music as a row of bars behind the stage, from bass to treble.</summary>
public class AudioSpectrumTest : Behaviour
{
    const int numberOfCubes = 256;
    const float Depth = 24, Thin = 0.01f, Quietest = 300, Following = 0.2f;

    public SceneObject cubePrefab;
    public float cubeWidth = 0.01f, spacing = 0.01f, Size = 1;

    /// <summary>In decibels.</summary>
    public float[] spectrumData = [];

    readonly Transform[] cubes = new Transform[numberOfCubes];

    void Start()
    {
        float step = cubeWidth + spacing;
        for (int i = 0; i < numberOfCubes; i++)
        {
            var cube = cubes[i] = EngineObject.Instantiate(cubePrefab, Transform).Transform;
            // Centres the row: with a step of 0.02 the first bar lies at -127.5 * 0.02 = -2.55 and
            // the last at 2.55.
            cube.LocalPosition = new((i - (numberOfCubes - 1) / 2f) * step, 0, Depth);
            cube.LocalScale = new(cubeWidth, Thin, cubeWidth);
            cube.SceneObject.SetActive(true);
        }
    }

    void Update()
    {
        // A shorter array leaves the remaining bars as they are, and values beyond the last bar
        // are ignored.
        for (int i = 0; i < Math.Min(numberOfCubes, spectrumData.Length); i++)
        {
            // Maps -300 to 0 decibels onto -1 to 1: -150 gives 0, and so a height of 1 * Size
            // below.
            float value = Math.Clamp((spectrumData[i] + Quietest) / Quietest, 0, 1) * 2 - 1;
            // A frame of 0.05 seconds covers a quarter of the gap; from 0.2 seconds on the bar
            // arrives at once and does not overshoot.
            cubes[i].LocalScale = Vector3.Lerp(cubes[i].LocalScale, new(cubeWidth, (value + 1) * Size, cubeWidth), Math.Min(1, Time.Delta / Following));
        }
    }
}
