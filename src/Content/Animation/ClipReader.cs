/*
 * Reads clip descriptions line by line into drafts. Read cuts off comments and gives each line to
 * ReadLine, which either defines a pose, opens a clip, mirrors a finished one or adds to the open
 * clip. Begin sets up the state of a clip and Finish turns it into a ClipDraft, called before the
 * next pose, clip or mirrored line and at the end of a file. Poses and clips stay across calls of
 * Read, so the order of files matters.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Content.Animation;

/// <summary>Reads pose descriptions (content/animation/*.txt); their form stands in docs/animation.md.</summary>
public sealed class ClipReader
{
    readonly Dictionary<string, float[]> poses = [];
    readonly List<ClipDraft> clips = [];
    readonly Action<string, int, string> report;

    string file;
    int line;
    /// <summary>
    /// Null while no clip is open; the other fields of a clip count only while this is set.
    /// </summary>
    string[] header;
    List<KeyPose> keys;
    List<(float, string)> events;
    /// <summary>
    /// The pose that the clip starts from and "back" returns to, and the running pose that each key
    /// line changes. A key line thus needs to name only what differs from the key before.
    /// </summary>
    float[] from, now;
    float beat, speed;

    public ClipReader(Action<string, int, string> report)
    {
        this.report = report;
        // All zeros, and the base on which each described pose is built.
        poses["rest"] = new float[Controls.Count];
    }

    public IReadOnlyList<ClipDraft> Clips => clips;

    public void Read(string file, string text)
    {
        this.file = file;
        line = 0;
        foreach (var raw in text.Split('\n'))
        {
            line++;
            string content = raw.Split('#')[0].Trim();
            if (content == "")
                continue;
            try
            {
                ReadLine(content);
            }
            catch (FormatException e)
            {
                // A bad line is reported and left out, and reading goes on, so one run shows many
                // mistakes.
                report(file, line, e.Message);
            }
        }
        Finish();
    }

    void ReadLine(string content)
    {
        var words = Words(content);
        switch (words[0])
        {
            case "pose":
                Finish();
                var pose = (float[])poses["rest"].Clone();
                int colon = content.IndexOf(':');
                // Applied before it is stored, so a pose with a mistake doesn't get into the
                // dictionary.
                Apply(pose, content[(colon + 1)..]);
                poses[content[4..colon].Trim()] = pose;
                return;
            case "clip":
                Finish();
                Begin(words);
                return;
            case "mirrored":
                Finish();
                Mirror(words[1], words[2]);
                return;
        }
        if (header == null)
            throw new FormatException("outside a clip");
        switch (words[0])
        {
            case "beat":
                // Seconds for one unit of the times that follow: after "beat .5" a key at 3 stands
                // at 1.5 s. The clip's own length in its header is not scaled.
                beat = Number(words[1]);
                return;
            case "call":
                events.Add((Number(words[1]) * beat, words[2]));
                return;
            case "again":
                Again(Number(words[1]) * beat, Number(words[2]) * beat, (int)Number(words[3]), words.Length > 4 && words[4] == "mirrored");
                return;
            case "gait":
                Gait(words);
                return;
        }
        float time = Number(words[0]) * beat;
        // Keys must rise strictly in time.
        if (keys.Count > 0 && time <= keys[^1].Time)
            throw new FormatException($"{time} s is not after {keys[^1].Time} s");
        string rest = content[words[0].Length..].Trim();
        bool even = rest.EndsWith(" even");
        Apply(now, even ? rest[..^5] : rest);
        // The copy is needed because the running pose goes on changing with later lines.
        keys.Add(new(time, (float[])now.Clone(), even));
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float n) ? n : throw new FormatException($"\"{word}\" is no number");

    /// <summary>clip NAME LENGTH [loop] [from POSE] [parts PARTS]</summary>
    void Begin(string[] words)
    {
        header = words;
        beat = 1;
        speed = 0;
        keys = [];
        events = [];
        int at = Array.IndexOf(words, "from");
        from = Pose(at < 0 ? "stand" : words[at + 1]);
        now = (float[])from.Clone();
    }

    float[] Pose(string name) => poses.TryGetValue(name, out var pose) ? pose : throw new FormatException($"no pose \"{name}\"");

    void Finish()
    {
        if (header == null)
            return;
        int parts = Array.IndexOf(header, "parts");
        float length = Number(header[2]);
        // A clip without a key at 0 gets its starting pose there, so the keys always cover the
        // beginning.
        if (keys.Count == 0 || keys[0].Time > 0)
            keys.Insert(0, new(0, from));
        if (keys[^1].Time > length + 1e-3f)
            report(file, line, $"{header[1]} has poses after its end");
        clips.Add(new(header[1], length, header.Contains("loop"), keys)
        {
            Parts = parts < 0 ? "all" : header[parts + 1],
            Speed = speed,
            Events = events,
        });
        header = null;
    }

    void Mirror(string name, string of)
    {
        var source = clips.Find(c => c.Name == of) ?? throw new FormatException($"no clip \"{of}\"");
        // Length, loop, parts, speed and events are taken over as they are; only the name and the
        // poses differ.
        clips.Add(source with { Name = name, Keys = [.. source.Keys.Select(k => k with { Values = Controls.Mirror(k.Values) })] });
    }

    /// <summary>Plays a stretch some more times behind itself.</summary>
    void Again(float start, float end, int times, bool mirrored)
    {
        // The key at the start is left out and the one at the end taken, so passes join without a
        // double key. With keys at 0, .5 and 1, a stretch from 0 to 1 played 2 more times adds
        // 1.5, 2, 2.5 and 3. ToArray fixes the stretch before keys grows.
        var stretch = keys.Where(k => k.Time > start + 1e-4f && k.Time <= end + 1e-4f).ToArray();
        for (int n = 1; n <= times; n++)
            foreach (var key in stretch)
                keys.Add(key with { Time = key.Time + n * (end - start), Values = mirrored && n % 2 == 1 ? Controls.Mirror(key.Values) : key.Values });
        // The next key line builds on the last repeated pose, which may be a mirrored one.
        now = (float[])keys[^1].Values.Clone();
    }

    /// <summary>gait STRIDE LIFT GROUND: both feet walk on the spot, each on the ground for that share of the clip.</summary>
    void Gait(string[] words)
    {
        float stride = Number(words[1]), lift = Number(words[2]), ground = Number(words[3]), length = Number(header[2]);
        // A foot on the ground passes one stride in that share of the clip: stride .9, length 1
        // and ground .6 give 1.5 a second.
        speed = stride / (length * ground);
        const int steps = 24;
        // Gathered apart because At still reads the old keys for each step. The feet are added on
        // top of what those keys say, and only then are the keys replaced.
        var walked = new List<KeyPose>();
        for (int i = 0; i < steps; i++)
        {
            var pose = At(i * length / steps);
            Step(pose, "R", i / (float)steps);
            // The left foot runs half a clip away from the right: at phase .75 of the right it is
            // at .25.
            Step(pose, "L", (i / (float)steps + .5f) % 1);
            walked.Add(new(i * length / steps, pose, Even: true));
        }
        keys = walked;

        void Step(float[] pose, string side, float phase)
        {
            int foot = Controls.Find("foot" + side).At, sole = Controls.Find("sole" + side).At;
            if (phase < ground)
            {
                float t = phase / ground;
                // On the ground the foot slides evenly from half a stride in front to half a
                // stride behind, which matches the steady speed above.
                pose[foot + 2] += stride * (.5f - t);
                // down on the heel, off from the toes
                pose[sole] += -22 * MathF.Max(0, 1 - t * 6) + 34 * Smooth((t - .62f) / .38f);
                return;
            }
            float s = (phase - ground) / (1 - ground);
            // The power moves the highest point forward, to about .42 of the way through the air
            // instead of .5.
            pose[foot + 1] += lift * MathF.Sin(MathF.PI * MathF.Pow(s, .8f));
            pose[foot + 2] += stride * (-.5f + Smooth(s));
            // Goes from 34, where the ground part ends, back to -22, where it begins, so the sole
            // doesn't jump. The factor 1.15 gets it there at about .87 of the swing.
            pose[sole] += 34 + (-22 - 34) * Smooth(s * 1.15f);
        }
    }

    static float Smooth(float t)
    {
        // The clamp lets callers pass values outside 0 to 1, which then stay at the ends.
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    float[] At(float time) => Motion.Between(keys, time, Number(header[2]), loop: true);

    /// <summary>"handR .3 1.2 .1, fingersR open, @nod, back"</summary>
    void Apply(float[] pose, string text)
    {
        foreach (var part in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = Words(part);
            if (words[0] == "back")
            {
                if (words.Length == 1)
                    from.CopyTo(pose, 0);
                // With "back" alone this has nothing to go through; with names, only those
                // controls return.
                foreach (var name in words[1..])
                    foreach (var control in Meant(name))
                        Array.Copy(from, control.At, pose, control.At, control.Size);
                continue;
            }
            if (words[0][0] == '@')
            {
                // Replaces the whole pose, so it undoes what stands before it on the same line.
                Pose(words[0][1..]).CopyTo(pose, 0);
                continue;
            }
            foreach (var control in Meant(words[0]))
            {
                // Fingers take six numbers, so a single word after them can only be the name of a
                // hand.
                var values = control.Name.StartsWith("fingers") && words.Length == 2
                    ? Controls.Hands.GetValueOrDefault(words[1]) ?? throw new FormatException($"no hand \"{words[1]}\"")
                    : [.. words[1..].Select(Number)];
                if (values.Length != control.Size)
                    throw new FormatException($"{control.Name} takes {control.Size} numbers");
                values.CopyTo(pose, control.At);
            }
        }
    }

    static Control[] Meant(string name) =>
        Controls.Meant(name) is { Length: > 0 } controls ? controls : throw new FormatException($"no \"{name}\"; there are: {Controls.Names}");
}
