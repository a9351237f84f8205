/*
 * Bakes a clip's key poses into rows of control values, 30 to the second. Of first lets Figure
 * fill in the wrist values of copied keys, then runs each number through its keys with Ways and
 * the spring in Follow. Step, the eye curve and Live then rework the rows in that order, each
 * building on what the one before left. Chance comes from one generator seeded by the clip's name,
 * so the order of its draws shapes the result. Between skips all this and gives the bare curve at
 * one time.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Animation;

/// <summary>
/// Turns key poses into moments at an even rate: soft ways between the keys, parts that follow at their own pace,
/// breath, small restlessness, blinks and talking lips.
/// </summary>
public static class Motion
{
    public const int Rate = 30;
    /// <summary>
    /// Spring steps for each moment, so the spring runs at 120 steps a second.
    /// </summary>
    const int Fine = 4;

    /// <summary>A row of control values for each moment; the last one stands at the clip's end.</summary>
    public static float[][] Of(ClipDraft clip)
    {
        var figure = new Figure();
        // Aim writes into the values it is given, so the keys are cloned to leave the caller's
        // clip as it was.
        clip = clip with { Keys = [.. clip.Keys.Select(k => k with { Values = (float[])k.Values.Clone() })] };
        foreach (var key in clip.Keys)
            figure.Aim(key.Values);
        // One row more than there are intervals: 2 seconds give 61. Even an empty clip gets two,
        // which keeps the divisions by Length - 1 below from being by zero.
        int count = Math.Max((int)MathF.Round(clip.Length * Rate), 1) + 1;
        var moments = new float[count][];
        for (int i = 0; i < count; i++)
            moments[i] = new float[Controls.Count];
        foreach (var control in Controls.All)
            for (int k = control.At; k < control.At + control.Size; k++)
                Follow(clip, control, k, moments);
        // Has to follow the springs, because it replaces their way for the feet. The eyes must be
        // reshaped before Live, since Blink reads them.
        Step(clip, moments);
        // Half-closed laughing eyes look cross: they open and close quickly.
        foreach (var eye in new[] { At("happy"), At("winkL"), At("winkR") })
            foreach (var moment in moments)
                moment[eye] = 100 * Smooth((moment[eye] - 25) / 50);
        Live(clip, moments);
        // Breath, blinks and the spring leave small differences at the seam; copying the first row
        // closes it exactly.
        if (clip.Loop)
            moments[^1] = (float[])moments[0].Clone();
        return moments;
    }

    /// <summary>A damped spring that runs after the keys, looking ahead by about as much as it lags.</summary>
    static void Follow(ClipDraft clip, Control control, int at, float[][] moments)
    {
        var keys = new Ways(clip.Keys, at, clip.Length, clip.Loop);
        // Without pace the curve is taken as it is, and a number that never changes needs no
        // spring.
        if (control.Pace == 0 || keys.IsStill)
        {
            for (int i = 0; i < moments.Length; i++)
                moments[i][at] = keys.At(i / (float)Rate);
            return;
        }
        // Short loops are steps and beats, which must arrive.
        float stiffness = control.Pace * MathF.Tau * (clip.Loop ? MathF.Max(2 / clip.Length, 1) : 1), step = 1f / (Rate * Fine), ahead = control.Damping / stiffness * 1.3f;
        float place = keys.At(0), speed = 0;
        // A loop has been running before: its third round is the one that closes.
        int rounds = clip.Loop ? 3 : 1, steps = (moments.Length - 1) * Fine;
        // place and speed carry over between rounds, and each round overwrites the rows of the
        // last, so the start-up swing is gone from what stays.
        for (int round = 0; round < rounds; round++)
            for (int i = 0; i <= steps; i++)
            {
                if (i % Fine == 0)
                    moments[i / Fine][at] = place;
                // The end of one round is the same instant as the start of the next, so the spring
                // must not advance here.
                if (i == steps)
                    break;
                // Looking past the end is fine: a loop wraps round, and anything else holds its
                // last value.
                float goal = keys.At(i * step + ahead);
                // stiffness is an angular frequency, so Pace counts swings per second. Loops under
                // 2 seconds are stiffer: one of .5 seconds by four times. The place is moved with
                // the speed just updated, which is steadier than the other way round.
                speed += (stiffness * stiffness * (goal - place) - 2 * control.Damping * stiffness * speed) * step;
                place += speed * step;
            }
        if (clip.Loop)
            return;
        // One that plays once ends exactly in its last pose.
        float rest = keys.At(clip.Length) - moments[^1][at];
        // The gap to the last key is spread over at most 7 intervals, from nothing up to the
        // whole, so the end is met without a jump. There are always two rows or more, so soft is
        // at least 1.
        int soft = Math.Min(Rate / 4, moments.Length - 1);
        for (int i = 0; i <= soft; i++)
            moments[moments.Length - 1 - soft + i][at] += rest * Smooth(i / (float)soft);
    }

    /// <summary>A standing foot that has to be elsewhere steps there, one after the other.</summary>
    static void Step(ClipDraft clip, float[][] moments)
    {
        int left = At("footL"), right = At("footR"), lift = At("lift");
        for (int k = 0; k < clip.Keys.Count; k++)
        {
            if (k == clip.Keys.Count - 1 && !clip.Loop)
                return;
            KeyPose from = clip.Keys[k], to = clip.Keys[(k + 1) % clip.Keys.Count];
            // In a loop the last key leads back to the first, whose time is earlier; that stretch
            // ends with the clip.
            float end = to.Time > from.Time ? to.Time : clip.Length;
            // No steps in even movement, in the air or while the body spins.
            if (from.Even || from.Values[lift] + to.Values[lift] > 0 || from.Values[At("spin")] != to.Values[At("spin")])
                continue;
            bool both = Way(left) > .004f && Way(right) > .004f;
            foreach (int foot in new[] { left, right })
            {
                float way = Way(foot);
                // A foot already off the ground at either key is moved on purpose and keeps its
                // spring. Offsets 0, 1 and 2 are sideways, height and depth.
                if (way < .004f || from.Values[foot + 1] > .01f || to.Values[foot + 1] > .01f)
                    continue;
                // If both feet move, the left takes the first half and the right the second. A way
                // of .1 lifts the foot .049; from about .13 on it stays at .06.
                float start = both && foot == right ? .5f : 0, share = both ? .5f : 1, height = MathF.Min(.014f + way * .35f, .06f);
                for (int i = (int)MathF.Ceiling(from.Time * Rate); i <= end * Rate && i < moments.Length; i++)
                {
                    // t runs below 0 before a foot's turn and above 1 after it. Smooth and the
                    // clamp hold it still then, so a waiting foot stays planted.
                    float t = ((i / (float)Rate - from.Time) / (end - from.Time) - start) / share, there = Smooth(t);
                    // Sideways and depth replace what the spring made, while the height is added
                    // to it.
                    moments[i][foot] = float.Lerp(from.Values[foot], to.Values[foot], there);
                    moments[i][foot + 2] = float.Lerp(from.Values[foot + 2], to.Values[foot + 2], there);
                    moments[i][foot + 1] += height * MathF.Sin(MathF.PI * Math.Clamp(t, 0, 1));
                }
            }

            float Way(int foot) => MathF.Abs(from.Values[foot] - to.Values[foot]) + MathF.Abs(from.Values[foot + 2] - to.Values[foot + 2]);
        }
    }

    /// <summary>
    /// The pose on the keys' own curve, without spring, steps or life. It doesn't aim the hands
    /// either: wrist values are blended as the keys hold them.
    /// </summary>
    public static float[] Between(IReadOnlyList<KeyPose> keys, float time, float length, bool loop)
    {
        var pose = new float[Controls.Count];
        for (int k = 0; k < pose.Length; k++)
            pose[k] = new Ways(keys, k, length, loop).At(time);
        return pose;
    }

    /// <summary>One number through its keys: slopes that never overshoot, rest at the ends of what doesn't loop.</summary>
    readonly struct Ways
    {
        readonly List<(float Time, float Value, bool Even)> points = [];
        readonly float[] slopes;
        readonly float length;
        readonly bool loop;

        public readonly bool IsStill = true;

        /// <summary>
        /// Wants at least one key, with times that rise, since slopes divide by the time between
        /// neighbours.
        /// </summary>
        public Ways(IReadOnlyList<KeyPose> keys, int at, float length, bool loop)
        {
            (this.length, this.loop) = (length, loop);
            foreach (var key in keys)
                points.Add((key.Time, key.Values[at], key.Even));
            // A loop whose keys stop early gets a closing point with the first value, so it
            // travels back rather than jumping.
            if (loop && points[^1].Time < length - 1e-4f)
                points.Add((length, points[0].Value, false));
            slopes = new float[points.Count];
            foreach (var point in points)
                IsStill &= point.Value == points[0].Value;
            if (IsStill)
                return;
            for (int i = 0; i < slopes.Length; i++)
            {
                bool first = i == 0, last = i == slopes.Length - 1;
                if ((first || last) && !loop)
                    continue;
                // Round a loop the first and last point see the same two neighbouring stretches,
                // so both get one slope and the seam is smooth.
                float before = Slope(first ? slopes.Length - 2 : i - 1), after = Slope(last ? 0 : i);
                // Harmonic mean, which leans to the flatter side: 2 and 6 give 3. At a peak, a dip
                // or beside a level stretch the slope stays 0, so the curve can't overshoot.
                if (before * after > 0)
                    slopes[i] = 2 * before * after / (before + after);
            }
        }

        float Slope(int i) => (points[i + 1].Value - points[i].Value) / (points[i + 1].Time - points[i].Time);

        public float At(float time)
        {
            if (IsStill)
                return points[0].Value;
            // The second remainder brings negative times into range: -.5 in a loop of 2 becomes
            // 1.5.
            if (loop)
                time = (time % length + length) % length;
            if (time <= points[0].Time)
                return points[0].Value;
            int i = 0;
            while (i < points.Count - 2 && points[i + 1].Time <= time)
                i++;
            if (time >= points[i + 1].Time)
                return points[i + 1].Value;
            float d = points[i + 1].Time - points[i].Time, t = (time - points[i].Time) / d;
            float a = points[i].Value, b = points[i + 1].Value;
            if (points[i].Even)
                return a + (b - a) * t;
            float t2 = t * t, t3 = t2 * t;
            // Cubic Hermite curve. Slopes are per second, so they are multiplied by the stretch's
            // length d.
            return a * (2 * t3 - 3 * t2 + 1) + slopes[i] * d * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + slopes[i + 1] * d * (t3 - t2);
        }
    }

    static void Live(ClipDraft clip, float[][] moments)
    {
        // The six drifts draw first, then Blink, then Talk. Another draw in between changes
        // everything after it in every clip.
        var random = new Random(Seed(clip.Name));
        // Whole breaths only, so that a loop closes: 10 seconds hold 3.
        int breaths = Math.Max((int)MathF.Round(clip.Length / 3.3f), 1);
        int hips = At("hips"), head = At("head"), waist = At("waist"), calm = At("calm"), talk = At("talk"), blink = At("blink");
        var drift = new Drift[6];
        for (int i = 0; i < drift.Length; i++)
            drift[i] = new(random, clip.Length);
        for (int i = 0; i < moments.Length; i++)
        {
            float t = i / (float)(moments.Length - 1);
            // Clips that play once fade the life in and out over .4 seconds, which leaves their
            // first and last pose untouched.
            float edge = clip.Loop ? 1 : Smooth(t * clip.Length / .4f) * Smooth((1 - t) * clip.Length / .4f);
            var m = moments[i];
            float life = (1 - m[calm]) * edge;
            // Swings between -.22 and .78, so breathing in goes further than breathing out. Clips
            // under 1.4 seconds don't breathe.
            float breath = MathF.Sin(t * MathF.Tau * breaths - .6f) * .5f + .28f;
            if (clip.Length < 1.4f)
                breath = 0;
            m[waist] -= 1.5f * breath * life;
            m[head] += 1.0f * breath * life;
            m[hips + 1] += .0022f * breath * life;
            foreach (string side in new[] { "L", "R" })
            {
                m[At("shrug" + side)] += 2.2f * breath * life;
                m[At("hand" + side) + 1] += .0035f * breath * life;
            }
            m[head] += 1.1f * drift[0].At(t) * life;
            m[head + 1] += 2.0f * drift[1].At(t) * life;
            m[head + 2] += 1.3f * drift[2].At(t) * life;
            m[hips] += .0040f * drift[3].At(t) * life;
            m[waist + 2] += .8f * drift[4].At(t) * life;
            m[waist + 1] += .9f * drift[5].At(t) * life;
        }
        Blink(clip, moments, random, blink);
        Talk(clip, moments, random, talk);
    }

    static int At(string control) => Controls.Find(control).At;

    static void Blink(ClipDraft clip, float[][] moments, Random random, int blink)
    {
        int happy = At("happy"), left = At("winkL"), right = At("winkR");
        int last = moments.Length - 1;
        // First blink after .5 to 2.1 seconds, then gaps of 1.8 to 4.6, and none in the last .3.
        for (float at = .5f + random.NextSingle() * 1.6f; at < clip.Length - .3f; at += 1.8f + random.NextSingle() * 2.8f)
        {
            int start = (int)(at * Rate);
            var there = moments[Math.Min(start + 2, last)];
            // Looks where the lids would be shut; eyes already partly closed there don't blink as
            // well.
            if (there[happy] + there[left] + there[right] + there[blink] > 30)
                continue;
            // shut in two moments, open in three
            ReadOnlySpan<float> shut = [65, 100, 100, 45, 12];
            // Stops short of the last row, and the larger value wins, so a blink never opens an
            // eye that a key has closed.
            for (int i = 0; i < shut.Length && start + i < last; i++)
                moments[start + i][blink] = MathF.Max(moments[start + i][blink], shut[i]);
        }
    }

    /// <summary>Syllables in words in phrases, with the mouth at rest between them.</summary>
    static void Talk(ClipDraft clip, float[][] moments, Random random, int talk)
    {
        string[] shapes = ["a", "o", "e", "s"];
        float at = .08f;
        while (at < clip.Length - .15f)
        {
            int syllables = 2 + random.Next(5);
            for (int n = 0; n < syllables && at < clip.Length - .15f; n++)
            {
                // Each mouth shape lasts 1.35 times its syllable, so it fades while the next one
                // opens.
                float length = .13f + random.NextSingle() * .09f, open = 45 + random.NextSingle() * 50;
                int shape = At(shapes[random.Next(shapes.Length)]);
                for (int i = (int)(at * Rate); i <= (int)((at + length * 1.35f) * Rate) && i < moments.Length; i++)
                {
                    float t = (i / (float)Rate - at) / (length * 1.35f);
                    // "talk" scales the opening. Syllables are drawn even where it is 0, so
                    // raising it in one place doesn't shift the rhythm elsewhere.
                    if (t is > 0 and < 1)
                        moments[i][shape] = MathF.Max(moments[i][shape], open * MathF.Sin(t * MathF.PI) * moments[i][talk]);
                }
                at += length;
            }
            at += .12f + random.NextSingle() * .3f;
        }
    }

    /// <summary>
    /// string.GetHashCode differs between runs of the program, so the seed is made by hand. Long
    /// names count on the sum wrapping round.
    /// </summary>
    static int Seed(string name)
    {
        int seed = 17;
        foreach (char c in name)
            seed = seed * 31 + c;
        return seed;
    }

    static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>A wandering value that closes after one round.</summary>
    sealed class Drift
    {
        readonly (int Turns, float Phase, float Size)[] waves = new (int, float, float)[3];

        public Drift(Random random, float length)
        {
            // Whole turns make each wave meet itself at t = 1. For 10 seconds slow is 2, and the
            // waves turn 2 times, 4 or 5 times, and 6 or 8 times, the faster ones smaller.
            int slow = Math.Max((int)MathF.Round(length / 5), 1);
            for (int i = 0; i < waves.Length; i++)
                waves[i] = (slow * (i + 1) + random.Next(2) * i, random.NextSingle() * MathF.Tau, 1f / (i + 1.3f));
        }

        public float At(float t)
        {
            float sum = 0;
            foreach (var (turns, phase, size) in waves)
                sum += MathF.Sin(t * MathF.Tau * turns + phase) * size;
            return sum;
        }
    }
}
