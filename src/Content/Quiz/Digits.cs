/*
 * Makes a balloon-like prefab for each digit, the minus and the point. Write goes through the
 * signs; Lines cuts each path into short straight pieces, and Balloon lays a tube around them as a
 * distance field and meshes it. A sign's place in the list becomes the number in its file name, so
 * the order must stay. QuizFiles.Run calls Write as part of its own step.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Rooms;
using Engine;
using Newtonsoft.Json;
using SkiaSharp;

namespace Content.Quiz;

/// <summary>Numbers like balloons, to hang above heads: each sign is a tube along its line.</summary>
static class Digits
{
    const string Folder = "Assets/IncludeRes/ExportBundle/sc_med/QuestionBoard/prefab";

    /// <summary>Half of a line's thickness; how large a sign is from middle to middle of its lines.</summary>
    const float Thick = .031f, Wide = .108f, High = .235f, Dot = 1.25f;

    /// <summary>Lines on a field of 10 by 16: the digits, minus, and the point.</summary>
    static readonly string[] signs =
    [
        "M5 0C8.500 0 10 3 10 8S8.500 16 5 16S0 13 0 8S1.500 0 5 0Z",
        "M1.500 3.500L6 0V16",
        "M.500 4C.500 1.500 2.500 0 5 0C8 0 9.700 2 9.700 4.400C9.700 8 5 11 .500 16H10",
        "M.500 1.600C1.500 .500 3 0 5 0C8 0 9.500 1.800 9.500 4C9.500 6.400 7.500 7.600 4.500 7.600C8 7.600 10 9.200 10 11.800C10 14.500 8 16 5 16C3 16 1.300 15.400 0 14.200",
        "M7.500 16V0L0 11H10",
        "M9 0H1.500L.800 7.200C2 6.300 3.400 5.900 5 5.900C8 5.900 10 7.900 10 10.900C10 14 8 16 5 16C3 16 1.300 15.300 0 14.100",
        "M8.500 .900C7.600 .300 6.600 0 5.500 0C2 0 0 3.500 0 9.500C0 14 2 16 5 16C8 16 10 14 10 11.100C10 8.200 8 6.300 5.200 6.300C2.600 6.300 .600 7.800 0 10",
        "M0 0H10C6.500 4.500 4 10 3.500 16",
        "M5 0C7.700 0 9.200 1.600 9.200 3.800S7.700 7.500 5 7.500S.800 6 .800 3.800S2.300 0 5 0ZM5 7.500C8.200 7.500 10 9.300 10 11.800S8.200 16 5 16S0 14.300 0 11.800S1.800 7.500 5 7.500Z",
        "M1.500 15.100C2.400 15.700 3.400 16 4.500 16C8 16 10 12.500 10 6.500C10 2 8 0 5 0C2 0 0 2 0 4.900C0 7.800 2 9.700 4.800 9.700C7.400 9.700 9.400 8.200 10 6",
        "M1 8.500H9",
        "M5 15.600H5.100",
    ];

    public static void Write(Stage stage)
    {
        for (int i = 0; i < signs.Length; i++)
        {
            string name = $"QV_gr_medprops_12_{i:00}";
            // The point, last in the list, is thicker than the lines: .031 * 1.25 = .039.
            var model = Models.Drawn(stage, Folder, Balloon(name, Lines(signs[i]), i == signs.Length - 1 ? Thick * Dot : Thick));
            // Replaces the materials on the first component, and has to do so before the prefab is
            // turned into text.
            model["components"][0]["SharedMaterials"] = new Newtonsoft.Json.Linq.JArray(Models.Soft, "Assets/GameRes/Kivshow/DigitRim.mat");
            stage.Write($"{Folder}/{name}.prefab", model.ToString(Formatting.None));
        }
    }

    /// <summary>As seen by whoever faces it, with its middle at the origin.</summary>
    static List<(Vector2 From, Vector2 To)> Lines(string sign)
    {
        var lines = new List<(Vector2, Vector2)>();
        using var path = SKPath.ParseSvgPathData(sign);
        using var measure = new SKPathMeasure(path);
        // The measure starts on the first contour, so the body runs before NextContour. An 8 has
        // two contours, and no piece joins one to the other.
        do
        {
            // Pieces are about .8 of the field long: the 1 is 21.7 long and gets 27. The point is
            // only .1 long, which would give 0, so one piece is the least.
            int steps = Math.Max(1, (int)(measure.Length / .8f));
            // Paths count y downwards, so y is flipped; x is mirrored because the viewer looks
            // from the other side. (0, 0) becomes (.054, .1175) and (10, 16) becomes (-.054,
            // -.1175).
            var points = Enumerable.Range(0, steps + 1).Select(i => measure.GetPosition(measure.Length * i / steps)).Select(static at => new Vector2((5 - at.X) / 10 * Wide, (8 - at.Y) / 16 * High)).ToArray();
            for (int i = 0; i < steps; i++)
                lines.Add((points[i], points[i + 1]));
        }
        while (measure.NextContour());
        return lines;
    }

    static MeshData Balloon(string name, List<(Vector2 From, Vector2 To)> lines, float thick)
    {
        float Shape(Vector3 p)
        {
            float nearest = float.MaxValue;
            var at = new Vector2(p.X, p.Y);
            foreach (var (from, to) in lines)
            {
                var way = to - from;
                // The nearest place on the piece, held between its ends, which rounds the tube's
                // ends. The small floor avoids dividing by zero: a piece without length gives t =
                // 0, its start.
                float t = Math.Clamp(Vector2.Dot(at - from, way) / MathF.Max(way.LengthSquared(), 1e-9f), 0, 1);
                nearest = MathF.Min(nearest, Vector2.DistanceSquared(at, from + way * t));
            }
            // Nearest is still squared. All lines lie at z = 0, so depth can be added once here
            // and a single root is enough.
            return MathF.Sqrt(nearest + p.Z * p.Z) - thick;
        }

        // Leaves .3 of the thickness free around the tube, provided that the lines stay within
        // their field of 10 by 16.
        var half = new Vector3(Wide / 2, High / 2, 0) + new Vector3(thick * 1.3f);
        var maker = new MeshMaker();
        // With cells of .008, a tube of .062 across is about eight cells wide.
        new Solid(Shape, 0xFFFFFF, -half, half) { Cell = .008f, Budget = [900, 450, 200], Shine = .5f }.Build(maker, 0);
        return maker.Finish(name, null, null, null);
    }
}
