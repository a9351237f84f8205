/*
 * Turns a node of a panel file into plain JSON by laying it over the style it names. Expand calls
 * itself for the style and for each child, joins rects and components by the rules of Place and
 * Merge, and fills in text and icon last, when the components that may take them are there.
 * WithOwnIds numbers the ids of a style so that it can be used many times. What the styles lack
 * goes to the report callback.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>
/// The looks that panels share. A node with "style": "Button" begins as content/styles/Button.json says and goes on with its own
/// keys; "text" and "icon" fill the style's label and drawing, "$coral" is a colour of colors.json.
/// </summary>
sealed class Styles
{
    readonly Dictionary<string, JObject> all = [];
    readonly Dictionary<string, string> colors = [];
    /// <summary>
    /// Counts style uses over the life of the object and never goes back, so numbered ids differ
    /// between panels too.
    /// </summary>
    int used;

    public Styles(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.json"))
        {
            var json = JObject.Parse(File.ReadAllText(file));
            if (Path.GetFileName(file) == "colors.json")
                colors = json.ToObject<Dictionary<string, string>>();
            else
                all[Path.GetFileNameWithoutExtension(file)] = json;
        }
    }

    public bool Has(string style) => all.ContainsKey(style);

    /// <param name="report">Told what a node asks for and the styles lack.</param>
    public JObject Expand(JObject node, Action<JToken, string> report)
    {
        var result = new JObject();
        if ((string)node["style"] is { } name)
        {
            // Cloned, as renaming would change the stored style for later uses. A style may name
            // another style; such a chain must end.
            if (all.TryGetValue(name, out var style))
                result = Expand(WithOwnIds((JObject)style.DeepClone()), report);
            else
                report(node["style"], $"no style \"{name}\"; there are {string.Join(", ", all.Keys.Order())}");
        }
        result.Remove("note");
        foreach (var (key, value) in node)
            switch (key)
            {
                case "style" or "text" or "icon" or "note":
                    break;
                // The style's references to its root have to follow the new id, so replacing the
                // value alone is not enough.
                case "id" when (string)result["id"] is { } id:
                    Rename(result, id, (string)value);
                    break;
                case "rect" when result["rect"] is JObject rect:
                    Place(rect, (JObject)value);
                    break;
                case "components":
                    result[key] = Merge(result[key] as JArray ?? [], (JArray)value, report);
                    break;
                case "children":
                    var children = result[key] as JArray ?? [];
                    foreach (var child in value)
                        children.Add(Expand((JObject)child, report));
                    result[key] = children;
                    break;
                default:
                    result[key] = value.DeepClone();
                    break;
            }
        if (node["text"] is { } text && !Fill(result, "Text", text, "Label", "EmojiLabel", "Text"))
            report(text, "the style has no label for the text");
        if (node["icon"] is { } icon && !Fill(result, "Sprite", Icons.Path((string)icon), "Image"))
            report(icon, "the style has no place for the icon");
        return result;
    }

    /// <summary>A style used twice would have each of its ids twice.</summary>
    JObject WithOwnIds(JObject style)
    {
        // In the third use an id label becomes label.3, along with the references to it.
        used++;
        foreach (var id in style.DescendantsAndSelf().OfType<JObject>().Select(o => (string)o["id"]).Where(id => id != null).ToArray())
            Rename(style, id, $"{id}.{used}");
        return style;
    }

    static void Rename(JObject node, string id, string name)
    {
        // With id label and name label.3, #label:Text becomes #label.3:Text. #labels stays,
        // because only the end, a colon or a slash may follow the id.
        foreach (var value in node.Descendants().OfType<JValue>().Where(v => v.Type == JTokenType.String).ToArray())
        {
            string text = (string)value;
            if (text == id && value.Parent is JProperty { Name: "id" })
                value.Value = name;
            else if (text.StartsWith('#') && text.AsSpan(1).StartsWith(id) && (text.Length == id.Length + 1 || text[id.Length + 1] is ':' or '/'))
                value.Value = "#" + name + text[(id.Length + 1)..];
        }
    }

    static void Place(JObject rect, JObject own)
    {
        // A stretch of the node's own clears the style's whole rect; own anchors or size drop only
        // the style's stretch. Without these, the keys are laid over what is there.
        if (own.ContainsKey("stretch"))
            rect.RemoveAll();
        else if (own.ContainsKey("anchors") || own.ContainsKey("size"))
            rect.Remove("stretch");
        foreach (var (key, value) in own)
            rect[key] = value.DeepClone();
    }

    /// <summary>Fields of a component that the style has already go onto it: of two alike the first onto the first.</summary>
    JArray Merge(JArray style, JArray own, Action<JToken, string> report)
    {
        // Indexes of the style's components that nothing has claimed. Each is given out once, so a
        // second Image goes onto the style's second Image, or is added at the end.
        var free = Enumerable.Range(0, style.Count).ToList();
        foreach (var component in own)
        {
            string type = TypeOf(component);
            // FindIndex gives a place in free, not in style: with 0 and 2 free, place 1 means
            // component 2. Without a match it is -1, and removing that does nothing.
            int at = free.FindIndex(i => TypeOf(style[i]) == type) is var found and >= 0 ? free[found] : -1;
            free.Remove(at);
            var merged = at >= 0 && style[at] is JObject known ? known : new JObject { ["type"] = type };
            foreach (var (key, value) in component as JObject ?? [])
                merged[key] = Coloured(value.DeepClone(), report);
            // A component with no field but its type goes back to the short form, the bare type
            // name.
            JToken result = merged.Count == 1 ? type : merged;
            if (at >= 0)
                style[at] = result;
            else
                style.Add(result);
        }
        return style;
    }

    JToken Coloured(JToken value, Action<JToken, string> report)
    {
        // Only a string directly in a component's field is looked up; objects and arrays pass
        // through as they are. An unknown colour is reported and left.
        if (value is not JValue { Type: JTokenType.String } text || !((string)text).StartsWith('$'))
            return value;
        if (colors.TryGetValue(((string)text)[1..], out string color))
            return color;
        report(value, $"no colour \"{value}\"");
        return value;
    }

    public static string TypeOf(JToken component) => component is JObject fields ? (string)fields["type"] : (string)component;

    /// <summary>The first of such components that has no such value yet, from the node downwards.</summary>
    static bool Fill(JObject node, string field, JToken value, params string[] types)
    {
        if (node["components"] is JArray components)
            for (int i = 0; i < components.Count; i++)
            {
                // A drawing keeps its shape; other images are the ground it lies on.
                if (!types.Contains(TypeOf(components[i])) || field == "Sprite" && components[i]["PreserveAspect"] == null)
                    continue;
                // A bare type name becomes an object, since it must now hold a field.
                var fields = components[i] as JObject ?? new JObject { ["type"] = components[i] };
                fields[field] = value.DeepClone();
                components[i] = fields;
                return true;
            }
        // Any stops at the first child that takes the value, so it is set only once.
        return node["children"] is JArray children && children.Any(c => Fill((JObject)c, field, value, types));
    }
}
