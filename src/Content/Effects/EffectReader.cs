/*
 * Parses the text of effects into drafts that EffectFiles turns into prefabs. Read goes line by
 * line: an "effect" line opens a new EffectDraft, and any other adds an EmitterDraft to the latest
 * one, so the order of lines carries meaning. Emitter translates words into fields of the particle
 * system, with Number, Numbers, Range, Burst and Gradient for the values. These throw a
 * FormatException on bad text, which Read turns into a report with the line's number.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Effects;

/// <summary>
/// Reads content/effects: "effect NAME", perhaps the seconds that it lives and "head" for one that belongs to the head; below it a line for each kind of particle: its sprite, then words and "name=value".
/// docs/effects.md lists them.
/// </summary>
sealed class EffectReader(Action<int, string> report)
{
    readonly List<EffectDraft> effects = [];

    public IReadOnlyList<EffectDraft> Effects => effects;

    public void Read(IEnumerable<string> lines)
    {
        int number = 0;
        foreach (string raw in lines)
        {
            // Counted before anything is skipped, so that reports match the lines of the file,
            // from 1.
            number++;
            var words = raw.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Only a # at the start makes a comment; within a line it may begin a colour.
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            // Tried line by line, so a bad one is reported and reading goes on. An emitter is
            // added only once all its words are read, never half done. IndexOutOfRangeException
            // stands for a word that is too short or absent, such as "effect" without a name.
            try
            {
                if (words[0] == "effect")
                    effects.Add(Effect(words, number));
                else if (effects.Count == 0)
                    throw new FormatException("particles before the first effect");
                else
                    effects[^1].Emitters.Add(Emitter(words, effects[^1]));
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                report(number, e.Message);
            }
        }
    }

    static EffectDraft Effect(string[] words, int line)
    {
        // "head" is always the last word, so it mustn't be taken for the seconds: "effect glow
        // head" has three words and a life of 0, "effect glow 1.5 head" has four and a life of
        // 1.5.
        bool isAtHead = words[^1] == "head";
        return new(words[1], words.Length > (isAtHead ? 3 : 2) ? Number(words[2]) : 0, isAtHead, line);
    }

    static EmitterDraft Emitter(string[] words, EffectDraft effect)
    {
        var emitter = new EmitterDraft(words[0]);
        var fields = emitter.Fields;
        // What follows from the effect is set before the words are read, so that words such as
        // "tilts" can override it. Only an effect without an end loops.
        fields["Loop"] = fields["Seamless"] = effect.Life == 0;
        fields["Upright"] = effect.IsAtHead;
        foreach (string word in words.Skip(1))
        {
            // "size=1-2" becomes "size" and "1-2"; a word without "=" has null as its value. One
            // that starts with "=" stays whole and fails below as unknown.
            var (name, value) = word.IndexOf('=') is var at and > 0 ? (word[..at], word[(at + 1)..]) : (word, null);
            switch (name)
            {
                case "add": emitter.Shader = "VFX_particles_add"; break;
                case "way": fields["Facing"] = "Way"; break;
                // Sets the shader as "add" does and the facing as "way" does; of such words in one
                // line the last wins.
                case "free": (fields["Facing"], emitter.Shader) = ("Free", "CommonEffect"); break;
                case "tilts": fields["Upright"] = false; break;
                case "world": fields["InWorld"] = true; break;
                case "at": emitter.Place = Numbers(value, 3); break;
                case "area": fields["Area"] = Numbers(value, 3); break;
                case "shape": fields["Shape"] = char.ToUpperInvariant(value[0]) + value[1..]; break;
                case "go": fields["Velocity"] = Numbers(value, 3); break;
                case "out": fields["Outward"] = Range(value); break;
                // Given as a positive number: fall=2 pulls by -2 along Y.
                case "fall": fields["Gravity"] = new JArray(0, -Number(value), 0); break;
                // "burst=0:10,.5:5" gives ten particles at once and five more after half a second.
                case "burst": fields["Bursts"] = new JArray(value.Split(',').Select(Burst)); break;
                case "grow": fields["SizeOverLife"] = Numbers(value); break;
                // White leaves the colours alone, so only the alphas change, spread evenly over
                // the life: 1,.5,0 fall at 0, .5 and 1.
                case "fade": fields["ColorOverLife"] = Gradient(["#FFFFFF"], [.. value.Split(',').Select(Number)]); break;
                // Each colour's time is the end of its share: three of them stand at 1/3, 2/3 and
                // 1, in steps instead of a blend.
                case "colors": fields["Colors"] = Gradient(value.Split(','), [1]); break;
                case "life" or "size" or "angle" or "turn": fields[Field(name)] = Range(value); break;
                case "duration" or "rate" or "spread" or "drag" or "sway" or "seed": fields[Field(name)] = Number(value); break;
                default: throw new FormatException($"there is no \"{name}\"");
            }
        }
        // Bursts alone, unless it says otherwise.
        if (fields.ContainsKey("Bursts") && !fields.ContainsKey("Rate"))
            fields["Rate"] = 0;
        return emitter;
    }

    /// <summary>
    /// The words are the names of fields but for the capital: "drag" sets "Drag". A new word of
    /// this kind has to match its field.
    /// </summary>
    static string Field(string name) => char.ToUpperInvariant(name[0]) + name[1..];

    /// <summary>
    /// The invariant culture keeps the point as the decimal sign on every machine.
    /// </summary>
    static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is no number");

    /// <summary>
    /// A count of 0 takes any length; otherwise the length has to match, as for the three of a
    /// place.
    /// </summary>
    static JArray Numbers(string text, int count = 0)
    {
        var numbers = text.Split(',').Select(Number).ToArray();
        return count == 0 || numbers.Length == count ? new(numbers) : throw new FormatException($"\"{text}\" should be {count} numbers");
    }

    /// <summary>"1-2", "-40-40", or one number for both ends.</summary>
    static JArray Range(string text)
    {
        // The search starts at the second character, so a leading minus stays a sign: "-40-40"
        // splits at the second one into -40 and 40.
        int at = text.IndexOf('-', 1);
        return at < 0 ? new(Number(text), Number(text)) : new(Number(text[..at]), Number(text[(at + 1)..]));
    }

    /// <summary>
    /// Takes exactly two parts; a count with a fraction is cut, so 2.9 becomes 2.
    /// </summary>
    static JObject Burst(string text) => text.Split(':') is [var time, var count]
        ? new() { ["Time"] = Number(time), ["Count"] = (int)Number(count) }
        : throw new FormatException("a burst is \"seconds:count\"");

    /// <summary>Colours are picked, each as often as the others; alphas flow.</summary>
    static JObject Gradient(string[] colors, float[] alphas) => new()
    {
        ["Mode"] = colors.Length > 1 ? "Steps" : "Blend",
        ["Colors"] = new JArray(colors.Select((c, i) => new JObject { ["Color"] = Engine.Color.Parse(c).ToHex(), ["Time"] = (i + 1f) / colors.Length })),
        ["Alphas"] = new JArray(alphas.Select((a, i) => new JObject { ["Alpha"] = a, ["Time"] = alphas.Length > 1 ? i / (alphas.Length - 1f) : 0 })),
    };
}

/// <param name="Life">Seconds; 0 for ever.</param>
/// <param name="IsAtHead">Its origin is the head's middle instead of the feet.</param>
sealed record EffectDraft(string Name, float Life, bool IsAtHead, int Line)
{
    /// <summary>
    /// Starts empty; the reader fills it from the lines that follow the effect's own.
    /// </summary>
    public readonly List<EmitterDraft> Emitters = [];
}

sealed record EmitterDraft(string Sprite)
{
    /// <summary>
    /// Holds unless "add" or "free" is among the words.
    /// </summary>
    public string Shader = "VFX_particles_blend";
    public JArray Place = new(0, 0, 0);

    /// <summary>Of the particle system, by name.</summary>
    public readonly JObject Fields = [];
}
