using System.Collections.Generic;
using System.Linq;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>
/// Empty objects in a hand that a game finds by name, to put a thing of its own there. One that is there only for some seconds is small
/// as nothing at all other times, and so is what follows it.
/// </summary>
static class HandPlaces
{
    const string Folder = "Assets/GameRes/Animation/Skills";

    /// <summary>Half as thick as what lies in the palm, and the seconds that it takes to appear.</summary>
    const float Grip = .05f, Growing = .12f;

    public static IEnumerable<JObject> Tracks(Stage stage, string node, string root, bool right, (string Path, float? From, float To)[] places)
    {
        var top = SkillTemplate.Node(root, null);
        var tracks = new JObject();
        foreach (var (path, from, to) in places)
        {
            var at = top;
            foreach (string name in path.Split('/').Skip(1))
            {
                var children = (JArray)(at["children"] ??= new JArray());
                if (children.FirstOrDefault(c => (string)c["name"] == name) is not JObject child)
                    children.Add(child = SkillTemplate.Node(name, null));
                at = child;
            }
            if (from is { } begin)
                tracks[path[(root.Length + 1)..]] = new JObject { ["scale"] = Sizes(begin, to) };
        }
        if (tracks.Count > 0)
        {
            string clip = $"{Folder}/{node}_{root}.anim";
            stage.Write(clip, new JObject { ["tracks"] = tracks }.ToString(Formatting.None));
            top["components"] = new JArray(SkillTemplate.Part("ClipPlayer", ("Clip", clip)));
        }
        yield return top;
        yield return Extras.GoesTo(node, root, right ? "Wrist_R_point" : "Wrist_L_point", new(0, 0, -Grip));
    }

    static JArray Sizes(float from, float to)
    {
        var keys = new JArray();
        if (from > 0)
        {
            keys.Add(Key(0, 0));
            keys.Add(Key(from, 0));
        }
        keys.Add(Key(from > 0 ? from + Growing : 0, 1));
        if (to > 0)
        {
            keys.Add(Key(to - Growing, 1));
            keys.Add(Key(to, 0));
        }
        return keys;

        static JArray Key(float time, float size) => new(time, size, size, size);
    }
}
