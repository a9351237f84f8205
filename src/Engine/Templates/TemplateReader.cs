/*
 * Builds a SceneObject tree from JSON in two passes. ReadNode creates the objects recursively,
 * sets their own properties, registers ids and puts each component with its JSON into pending.
 * Read then goes through pending and calls Set, which finds a field or property and has Convert
 * turn the JSON into its type; Convert calls Set again for nested records and Refer for
 * references. Most mistakes are added to Problems and skipped, so one bad value doesn't cost the
 * rest. The ids and pending lists are never cleared, so each text needs its own reader.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Builds a template from its text: a tree of objects with their components. See docs/templates.md for the form.
/// </summary>
public sealed class TemplateReader
{
    readonly string path;
    readonly Func<string, Type, EngineObject> loadAsset;
    /// <summary>
    /// Only ids of this text. Objects inside an inner template are reached by path, as in
    /// "#id/child".
    /// </summary>
    readonly Dictionary<string, SceneObject> ids = [];
    /// <summary>
    /// Components whose fields wait until the whole tree stands.
    /// </summary>
    readonly List<(Component Component, JObject Source)> pending = [];
    readonly List<string> problems = [];

    /// <param name="path">For messages.</param>
    /// <param name="loadAsset">Finds another asset by path; null when there is none.</param>
    public TemplateReader(string path, Func<string, Type, EngineObject> loadAsset)
    {
        this.path = path;
        this.loadAsset = loadAsset;
    }

    /// <summary>What the text asked for and the program doesn't have.</summary>
    public IReadOnlyList<string> Problems => problems;

    public SceneObject Read(JObject source)
    {
        var root = ReadNode(source, null, ui: false);
        // Runs after all objects exist, so a component may refer to an id that stands further down
        // in the text.
        foreach (var (component, fields) in pending)
            foreach (var (name, value) in fields)
                if (name != "type")
                    Set(component, name, value);
        return root;
    }

    SceneObject ReadNode(JObject source, SceneObject parent, bool ui)
    {
        // Once an object has a rect, everything below it is made for the interface too.
        ui = ui || source.ContainsKey("rect");
        SceneObject node = null;
        // The copy of the inner template is the starting point, and the rest of this text is laid
        // over it.
        if ((string)source["template"] is { } inner)
        {
            if (loadAsset(inner, typeof(SceneObject)) is SceneObject template)
                node = Cloner.CopyIntoTemplate(template);
            else
                Report($"no template \"{inner}\"");
        }
        // Also reached when the inner template is missing, so that its children and components are
        // still read and checked.
        node ??= new SceneObject("", ui) { IsTemplate = true };
        if ((string)source["name"] is { } name)
            node.Name = name;
        // The first object keeps an id that stands twice.
        if ((string)source["id"] is { } id && !ids.TryAdd(id, node))
            Report($"the id \"{id}\" stands twice");
        if (parent is not null)
            node.Transform.Attach(parent.Transform);

        // Each key has its own try, so a bad value is reported and the next key still counts. Keys
        // read elsewhere are listed first to keep them from being reported as unknown; "note" is
        // free for remarks.
        foreach (var (key, value) in source)
        {
            try
            {
                switch (key)
                {
                    case "name" or "id" or "template" or "components" or "children" or "note":
                        break;
                    case "active":
                        node.SetActive((bool)value);
                        break;
                    case "layer":
                        int layer = Layers.Index((string)value);
                        if (layer < 0)
                            Report($"no layer \"{value}\"");
                        else
                            node.Layer = layer;
                        break;
                    case "tag":
                        node.Tag = (string)value;
                        break;
                    case "position":
                        node.Transform.LocalPosition = (Vector3)Convert(value, typeof(Vector3));
                        break;
                    case "rotation":
                        node.Transform.LocalEuler = (Vector3)Convert(value, typeof(Vector3));
                        break;
                    case "scale":
                        // One number scales all axes alike: 2 gives (2, 2, 2).
                        node.Transform.LocalScale = value.Type == JTokenType.Array ? (Vector3)Convert(value, typeof(Vector3)) : new Vector3((float)value);
                        break;
                    case "rect":
                        // A copied inner template may have no RectTransform, since ui only matters
                        // for a newly made object.
                        ReadRect(node.Rect ?? (RectTransform)node.Add(typeof(RectTransform)), (JObject)value);
                        break;
                    default:
                        Report($"{node.Name}: what is \"{key}\"?");
                        break;
                }
            }
            catch (Exception e) when (e is FormatException or InvalidCastException or ArgumentException or OverflowException)
            {
                Report($"{node.Name}.{key}: {e.Message}");
            }
        }

        foreach (var entry in source["components"] as JArray ?? [])
        {
            // An entry may be a bare name: "Door" is read as {"type": "Door"}.
            var fields = entry as JObject ?? new JObject { ["type"] = entry };
            var type = TypeNames.Find((string)fields["type"]);
            if (type == null || !typeof(Component).IsAssignableFrom(type) || type.IsAbstract)
            {
                Report($"{node.Name}: no component \"{fields["type"]}\"");
                continue;
            }
            // With an inner template, the fields go to the component it already brought; one is
            // added only when there is none. Without one, each entry adds a component, so a type
            // may stand twice.
            var component = (string)source["template"] != null ? node.Get(type) : null;
            pending.Add((component ?? node.Add(type), fields));
        }
        // These come in addition to the children an inner template brought.
        foreach (var child in source["children"] as JArray ?? [])
            ReadNode((JObject)child, node, ui);
        return node;
    }

    void ReadRect(RectTransform rect, JObject source)
    {
        foreach (var (key, value) in source)
        {
            // A single number becomes an array of one, so that the cases below can all index.
            float[] n = value.Type == JTokenType.Array ? [.. value.Select(v => (float)v)] : [(float)value];
            switch (key)
            {
                case "anchors":
                    rect.AnchorMin = new(n[0], n[1]);
                    // Two numbers make both anchors the same point; four, as in [0, 0, 1, 1], give
                    // the lower and the upper one.
                    rect.AnchorMax = n.Length < 4 ? rect.AnchorMin : new(n[2], n[3]);
                    break;
                case "pivot":
                    rect.Pivot = new(n[0], n[1]);
                    break;
                case "position":
                    rect.AnchoredPosition = new(n[0], n[1]);
                    break;
                case "size":
                    rect.SizeDelta = new(n[0], n[1]);
                    break;
                case "stretch":
                    rect.Stretch(n[0], n[1], n[2], n[3]);
                    break;
                default:
                    Report($"{rect.Name}: what is \"{key}\" of a rect?");
                    break;
            }
        }
    }

    /// <summary>
    /// Sets one member of a component or of a nested record. A struct record arrives boxed, so what
    /// is written stays in the box that Convert returns.
    /// </summary>
    void Set(object target, string name, JToken value)
    {
        var type = target.GetType();
        try
        {
            // Fields run from base to derived, so the last match is the most derived. Fields that
            // aren't authored don't appear here and end up reported, unless a property has the
            // name.
            var field = AuthoredState.Of(type).Fields.LastOrDefault(f => f.Name == name);
            if (field != null)
            {
                field.SetValue(target, Convert(value, field.FieldType));
                return;
            }
            // Properties are the second choice, and need a public setter.
            var property = type.GetProperty(name, BindingFlags.Instance | BindingFlags.Public);
            if (property?.SetMethod is { IsPublic: true })
                property.SetValue(target, Convert(value, property.PropertyType));
            else
                Report($"{type.Name} has no \"{name}\"");
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            // Reflection wraps what a setter throws; the inner message names the real cause. The
            // member keeps the value it had.
            Report($"{type.Name}.{name}: {(e as TargetInvocationException)?.InnerException?.Message ?? e.Message}");
        }
    }

    /// <summary>
    /// Turns JSON into a value of the given type. The order of the tests matters: engine objects,
    /// texts and the known structs have to be caught before the general cases at the end. What
    /// doesn't fit throws, and the caller reports it: one bad number in a list gives up the whole
    /// list, while a bad member of a record is reported by Set and costs only itself.
    /// </summary>
    object Convert(JToken value, Type type)
    {
        // Null gives a struct or number its default value.
        if (value.Type == JTokenType.Null)
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (typeof(EngineObject).IsAssignableFrom(type))
            return Refer((string)value, type);
        // Anything else in a text field is kept as compact JSON: 5 becomes "5".
        if (type == typeof(string))
            return value.Type == JTokenType.String ? (string)value : value.ToString(Newtonsoft.Json.Formatting.None);
        // Enums can be written by name or as a whole number.
        if (type.IsEnum)
            return value.Type == JTokenType.Integer ? Enum.ToObject(type, (long)value) : Enum.Parse(type, (string)value);
        if (type == typeof(Vector2))
            return value.Type == JTokenType.Array ? new Vector2((float)value[0], (float)value[1]) : new Vector2((float)value);
        if (type == typeof(Vector3))
            return value.Type == JTokenType.Array ? new Vector3((float)value[0], (float)value[1], (float)value[2]) : new Vector3((float)value);
        if (type == typeof(Vector4))
            return new Vector4((float)value[0], (float)value[1], (float)value[2], (float)value[3]);
        // Rotations are written as three angles, not as the four parts of the quaternion.
        if (type == typeof(Quaternion))
            return Angles.ToRotation((Vector3)Convert(value, typeof(Vector3)));
        // A text goes to the colour parser; an array has three or four numbers, and is opaque
        // without the fourth.
        if (type == typeof(Color))
            return value.Type == JTokenType.String
                ? Color.Parse((string)value)
                : new Color((float)value[0], (float)value[1], (float)value[2], value.Count() > 3 ? (float)value[3] : 1);
        if (type == typeof(Rect))
            return new Rect((float)value[0], (float)value[1], (float)value[2], (float)value[3]);
        if (type.IsArray)
        {
            var items = (JArray)value;
            var array = Array.CreateInstance(type.GetElementType(), items.Count);
            for (int i = 0; i < items.Count; i++)
                array.SetValue(Convert(items[i], type.GetElementType()), i);
            return array;
        }
        // The same types that AuthoredState.CanBeWritten lets through: arrays and List, nested to
        // any depth.
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var list = (IList)Activator.CreateInstance(type);
            foreach (var item in (JArray)value)
                list.Add(Convert(item, type.GetGenericArguments()[0]));
            return list;
        }
        if (typeof(SignalBase).IsAssignableFrom(type))
        {
            // The argument is stored as text whatever its type, in the invariant culture: 1.5 is
            // "1.5" on every machine. Without one it stays null.
            var signal = (SignalBase)Activator.CreateInstance(type);
            foreach (var call in (JArray)value)
                signal.Wired.Add(new WiredCall
                {
                    Target = Refer((string)call["target"], typeof(EngineObject)),
                    Method = (string)call["method"],
                    Argument = call["argument"] is { } a ? System.Convert.ToString(((JValue)a).Value, CultureInfo.InvariantCulture) : null,
                });
            return signal;
        }
        // ChangeType can't convert to a nullable type, so the type inside is used. Numbers too big
        // for the target throw: 3000000000 doesn't fit an int.
        if (value is JValue scalar)
            return System.Convert.ChangeType(scalar.Value, Nullable.GetUnderlyingType(type) ?? type, CultureInfo.InvariantCulture);

        var source = (JObject)value;
        // "type" can choose a subclass for a field declared as its base. A name that is unknown or
        // doesn't fit falls back to the declared type without a report.
        var actual = (string)source["type"] is { } named && TypeNames.Find(named) is { } sub && type.IsAssignableFrom(sub) ? sub : type;
        var record = Activator.CreateInstance(actual, nonPublic: true);
        // "type" has chosen the class and isn't a member, unless the class has a public field of
        // that name.
        foreach (var (name, member) in source)
            if (name != "type" || actual.GetField("type") != null)
                Set(record, name, member);
        return record;
    }

    /// <summary>"#id", "#id/child/path", "#id:Component", or an asset's path.</summary>
    EngineObject Refer(string text, Type type)
    {
        // An empty reference is a deliberate null and no problem.
        if (string.IsNullOrEmpty(text))
            return null;
        if (text[0] != '#')
        {
            // An asset that is missing or of the wrong type is reported and leaves null; it
            // doesn't throw.
            var asset = loadAsset(text, type);
            if (asset == null)
                Report($"no asset \"{text}\"");
            else if (!type.IsInstanceOfType(asset))
                Report($"\"{text}\" is no {type.Name}");
            else
                return asset;
            return null;
        }

        // For "#door/handle:Light" the place is "door/handle", the id "door", the path below it
        // "handle" and the component "Light".
        int colon = text.IndexOf(':');
        string place = colon < 0 ? text[1..] : text[1..colon];
        int slash = place.IndexOf('/');
        // An unknown id and a path that leads nowhere give the same report.
        if (!ids.TryGetValue(slash < 0 ? place : place[..slash], out var node)
            || slash >= 0 && (node = node.Transform.Find(place[(slash + 1)..])?.SceneObject) is null)
        {
            Report($"nothing is called \"{text}\"");
            return null;
        }
        // Without a colon the type asked for decides, so "#door" in a Light field finds the Light
        // on that object.
        var wanted = colon < 0 ? type : TypeNames.Find(text[(colon + 1)..]);
        if (wanted == null)
        {
            Report($"no component \"{text}\"");
            return null;
        }
        // True for SceneObject and its bases. A signal's target asks for EngineObject, so there
        // "#id" means the object itself and a component has to be named.
        if (wanted.IsAssignableFrom(typeof(SceneObject)))
            return node;
        // A named component that doesn't fit the field is still returned; setting the field then
        // throws, and Set reports it.
        var component = node.Get(wanted);
        if (component is null)
            Report($"{node.Name} has no {wanted.Name}");
        return component;
    }

    void Report(string problem) => problems.Add($"{path}: {problem}");
}
