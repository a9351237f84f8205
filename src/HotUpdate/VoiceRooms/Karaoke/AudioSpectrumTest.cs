/*
 * Draws spectrumData as a row of coloured boxes. Each Update first adds the boxes that are missing
 * for the array's length, then moves the height of each towards its value.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace VoiceRooms;

/// <summary>What is heard, as a row of bars from bass to treble.</summary>
public class AudioSpectrumTest : Behaviour
{
    const float cubeWidth = 0.014f, spacing = 0.004f, Quietest = -100, Size = 1.2f, Following = 12;
    static readonly Color bass = Color.Parse("#F2776B"), treble = Color.Parse("#7DB4EA");

    readonly List<Transform> cubes = [];

    /// <summary>In decibels.</summary>
    [Runtime] public float[] spectrumData = [];

    void Update()
    {
        int count = spectrumData.Length;
        for (int i = cubes.Count; i < count; i++)
            cubes.Add(Shapes.Add(Transform, PlainShapeKind.Box, Vector3.One, Color.Lerp(bass, treble, i / (float)count), new((i - count / 2f) * (cubeWidth + spacing), 0, 0)).Transform);
        for (int i = 0; i < count; i++)
        {
            // -50 decibels give 1 - 0.5 = 0.5 and a height of 0.014 + 0.6 = 0.614; at -100 or
            // below only the width of 0.014 is left, so a silent bar is a small cube.
            float wanted = cubeWidth + Math.Clamp(1 - spectrumData[i] / Quietest, 0, 1) * Size, now = cubes[i].LocalScale.Y;
            // A new box has a height of exactly 1 and jumps straight to its value; later ones
            // cover a share of the gap, 0.24 in a frame of 0.02 seconds.
            cubes[i].LocalScale = new(cubeWidth, now == 1 ? wanted : float.Lerp(now, wanted, Math.Clamp(Following * Time.Delta, 0, 1)), cubeWidth);
        }
    }
}
