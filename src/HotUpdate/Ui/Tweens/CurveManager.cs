/*
 * Keeps a list of curves found by key or index, and on each Update drives the object's own
 * transform from three separate curves. The list is only stored and looked up; nothing here
 * evaluates it. TryGetCurvesByStr stands apart: it is static and turns easing text into a new
 * curve.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Text.RegularExpressions;

namespace KivoroFramework;

/// <summary>Named curves of a template, for the code of its panel; three more can drive the object itself.</summary>
public partial class CurveManager : Behaviour, IEnumerable<CurveManager.CustomAnimationCurve>, IDisposable
{
    [Serializable]
    public class CustomAnimationCurve : IDisposable
    {
        /// <summary>
        /// Update asks this for its three curves; the lookup by key ignores it.
        /// </summary>
        public bool enable;
        public string key = "";
        public AnimationCurve curve = new();

        public CustomAnimationCurve() { }

        public CustomAnimationCurve(bool enable, string key, AnimationCurve curve) => (this.enable, this.key, this.curve) = (enable, key, curve);

        public virtual void Dispose() => (enable, key, curve) = (false, null, null);
    }

    public CustomAnimationCurve positionCurve = new(), eulerAngleCurve = new(), scaleCurve = new();
    public List<CustomAnimationCurve> curves = [];

    public int Count => curves.Count;

    /// <summary>The first of that name; null when there is none.</summary>
    public AnimationCurve this[string key] => TryGetValue(key, out var curve) ? curve : null;

    public CustomAnimationCurve this[int index] => curves[index];

    public void Add(string key, AnimationCurve curve) => curves.Add(new(true, key, curve));

    public bool TryGetValue(string key, out AnimationCurve curve)
    {
        // The first entry with the key decides: if its curve is null the answer is false, even
        // when a later entry has the same key.
        curve = curves.Find(c => c.key == key)?.curve;
        return curve != null;
    }

    public void Remove(CustomAnimationCurve curve) => curves.Remove(curve);

    public void Remove(string key) => curves.RemoveAll(c => c.key == key);

    public void Clear() => curves.Clear();

    /// <summary>
    /// Hands out the list itself, so changes by the caller change this manager.
    /// </summary>
    public List<CustomAnimationCurve> GetAllCurves() => curves;

    public virtual void Dispose()
    {
        foreach (var curve in curves)
            curve.Dispose();
        curves.Clear();
    }

    public virtual IEnumerator<CustomAnimationCurve> GetEnumerator() => curves.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Update()
    {
        // The curves read the running clock, not the time since they were enabled. Position
        // changes only X and rotation only Y, while scale takes one value for its axes.
        float now = (float)Time.Now;
        if (positionCurve.enable)
            Transform.LocalPosition = Transform.LocalPosition with { X = positionCurve.curve.Evaluate(now) };
        if (eulerAngleCurve.enable)
            Transform.LocalEuler = Transform.LocalEuler with { Y = eulerAngleCurve.curve.Evaluate(now) };
        if (scaleCurve.enable)
            Transform.LocalScale = new(scaleCurve.curve.Evaluate(now));
    }

    /// <summary>An easing written as its two control points: "0.25, 0.1, 0.25, 1", also in brackets.</summary>
    public static bool TryGetCurvesByStr(string curveStr, out AnimationCurve curve)
    {
        curve = null;
        if (string.IsNullOrEmpty(curveStr))
            return false;
        // The added brackets let bare numbers match. Text with its own brackets then has two
        // pairs, and the pattern finds the inner one: "(0.25, 0.1, 0.25, 1)" becomes
        // "((0.25,0.1,0.25,1))". Full-width brackets and commas are accepted too.
        string text = $"({curveStr})".Replace(" ", "").Replace('（', '(').Replace('）', ')').Replace('，', ',');
        var match = ControlPoints().Match(text);
        if (!match.Success)
            return false;
        curve = AnimationCurve.Bezier(Number(1), Number(2), Number(3), Number(4));
        return true;

        float Number(int group) => float.TryParse(match.Groups[group].ValueSpan, CultureInfo.InvariantCulture, out float number) ? number : 0;
    }

    /// <summary>
    /// Takes exactly four numbers, unsigned and with a digit before the point: "-0.5" or ".5" among
    /// them makes the parse fail.
    /// </summary>
    [GeneratedRegex(@"\(([0-9]+(?:\.[0-9]+)?),([0-9]+(?:\.[0-9]+)?),([0-9]+(?:\.[0-9]+)?),([0-9]+(?:\.[0-9]+)?)\)")]
    private static partial Regex ControlPoints();
}
