/*
 * Builds a controller from parsed JSON: layers of named states, each with a clip or a blend, and
 * the ways that lead out of them. Read goes from the top down: parameters first, then each layer,
 * whose states pass through ReadState and whose ways pass through Ways and ReadCondition. Clips
 * and masks come from the two functions that the caller hands in. The nested classes hold
 * definitions alone; the targets of ways and the start state stay names, which reading doesn't
 * compare with the states.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>States and the ways between them, read from a "*.controller" file; see docs/animation.md.</summary>
public sealed class AnimatorController : EngineObject
{
    internal sealed class State
    {
        public string Name;
        public int Hash;
        public float Speed = 1;
        public AnimationClip Clip;

        /// <summary>Several clips by a parameter's value, in step with each other.</summary>
        public string BlendBy;
        public (float At, AnimationClip Clip)[] Blend = [];

        public Way[] Ways = [];

        /// <summary>
        /// Clip goes before Blend. A blend answers with its first clip, the one at the lowest
        /// value, and a state with neither doesn't loop.
        /// </summary>
        public bool Loop => (Clip ?? (Blend.Length > 0 ? Blend[0].Clip : null)) is { Loop: true };
    }

    internal sealed class Way
    {
        public string To;
        public Condition[] When;
        public float Fade;

        /// <summary>Turns of the state that must have passed; negative when that doesn't matter.</summary>
        public float After;
    }

    internal readonly record struct Condition(string Parameter, char Test, float Value);

    internal sealed class Layer
    {
        public string Name;
        public float Weight = 1;
        public BodyMask Mask;
        public string Default;
        public List<State> States = [];
        public Way[] FromAny = [];
    }

    internal readonly List<Layer> Layers = [];
    internal readonly Dictionary<string, float> Parameters = [];
    internal readonly HashSet<string> Triggers = [];

    /// <summary>All clips that its states play.</summary>
    public IEnumerable<AnimationClip> Clips =>
        Layers.SelectMany(l => l.States).SelectMany(s => s.Blend.Select(b => b.Clip).Prepend(s.Clip)).Where(c => c != null).Distinct();

    /// <summary>Of the first clip of that name; 0 when there is none.</summary>
    public float ClipLength(string name) => Clips.FirstOrDefault(c => c.Name == name) is { } clip ? clip.Length : 0;

    internal sealed class Loader : JsonLoader
    {
        protected override EngineObject Create(AssetSource source, JObject file) => Read(file, source.Load<AnimationClip>, source.Load<BodyMask>);
    }

    public static AnimatorController Read(JObject file, Func<string, AnimationClip> clip, Func<string, BodyMask> mask)
    {
        var controller = new AnimatorController();
        foreach (var (name, value) in (JObject)file["parameters"] ?? [])
        {
            // A text marks a trigger, whatever it says, and the trigger starts at 0. Other values
            // become numbers, so true is 1.
            if (value.Type == JTokenType.String)
                controller.Triggers.Add(name);
            controller.Parameters[name] = value.Type == JTokenType.String ? 0 : (float)value;
        }
        // Without a "layers" array the file itself is the one layer, with "states", "any" and
        // "start" at its top.
        foreach (JObject source in file["layers"] as JArray ?? [file])
        {
            var layer = new Layer { Name = (string)source["name"] ?? "", Weight = (float?)source["weight"] ?? 1, FromAny = Ways(source["any"]) };
            if ((string)source["mask"] is { } path)
                layer.Mask = mask(path);
            // A plain text instead of an object is short for a state that has only that clip.
            foreach (var (name, state) in (JObject)source["states"])
                layer.States.Add(ReadState(name, state is JObject o ? o : new JObject { ["clip"] = state }, clip));
            // Without "start" the first state in the file's order is the default; null when the
            // layer has none.
            layer.Default = (string)source["start"] ?? layer.States.FirstOrDefault()?.Name;
            controller.Layers.Add(layer);
        }
        return controller;
    }

    static State ReadState(string name, JObject source, Func<string, AnimationClip> clip)
    {
        var state = new State { Name = name, Hash = Animator.Hash(name), Speed = (float?)source["speed"] ?? 1, Ways = Ways(source["to"]) };
        if ((string)source["clip"] is { Length: > 0 } path)
            state.Clip = clip(path);
        if (source["blend"] is JObject blend)
        {
            state.BlendBy = (string)source["by"];
            // The property names are the parameter's values, so { "4": run, "0": idle } becomes
            // idle at 0, run at 4. Sorting makes neighbours in value neighbours in the array,
            // whatever the file's order.
            state.Blend = [.. blend.Properties().Select(p => (float.Parse(p.Name, CultureInfo.InvariantCulture), clip((string)p.Value))).OrderBy(b => b.Item1)];
        }
        return state;
    }

    /// <summary>
    /// Anything but an object, a missing one too, gives an empty array, so states and layers that
    /// were read never have null here.
    /// </summary>
    static Way[] Ways(JToken source) => source is not JObject ways ? [] :
        [.. ways.Properties().Select(p =>
        {
            var way = p.Value as JObject ?? new JObject { ["when"] = p.Value };
            // Empty pieces are dropped, so ReadCondition can rely on a first character.
            var when = ((string)way["when"] ?? "").Split('&', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            // With neither conditions nor "after", the way waits for one full turn of the state;
            // with conditions alone, After is -1 and they decide.
            return new Way
            {
                To = p.Name,
                When = [.. when.Select(ReadCondition)],
                Fade = (float?)way["fade"] ?? 0.2f,
                After = (float?)way["after"] ?? (when.Length == 0 ? 1 : -1),
            };
        })];

    /// <summary>
    /// "Speed &gt; 0.5" becomes (Speed, '&gt;', 0.5), "!Grounded" becomes (Grounded, '=', 0), and
    /// "Jump" alone becomes (Jump, '!', 0), which means not equal to 0.
    /// </summary>
    static Condition ReadCondition(string text)
    {
        if (text[0] == '!')
            return new(text[1..], '=', 0);
        var parts = text.Split(' ');
        // A comparison needs exactly one space on each side of its sign, or the whole text is
        // taken as a name. Only the sign's first character is kept, so "==" is '=' and "!=" is
        // '!'.
        return parts.Length == 3 && "<>=!".Contains(parts[1][0])
            ? new(parts[0], parts[1][0], float.Parse(parts[2], CultureInfo.InvariantCulture))
            : new(text, '!', 0);
    }
}
