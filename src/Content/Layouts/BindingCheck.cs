/*
 * Compares the tree of a layout's panel with the elements that its list asks for and passes each
 * mismatch to the report callback as text. Run first reads the names and values of the root's
 * PrefabReference, then indexes the nodes of the tree by id, and only then can Problem follow a
 * value to its node. Fits compares type names for Problem, even where one of them can't be
 * resolved to a type.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Bindings;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>Whether a template has the elements of its list, each once and of the right kind.</summary>
static class BindingCheck
{
    public static void Run(JObject panel, BindingFile.Template list, Action<string> report)
    {
        // Only the root's own components are searched; without this one there is nothing to
        // compare, so the check ends after a single report.
        var references = panel["components"]?.OfType<JObject>().FirstOrDefault(c => Styles.TypeOf(c) is "KivoroFramework.PrefabReference" or "PrefabReference");
        if (references == null)
        {
            report($"the root of {list.View} has no PrefabReference");
            return;
        }
        var values = new Dictionary<string, string>();
        // On a repeated name the first value stays in the table and is the one checked below.
        foreach (var property in references["mProperties"] as JArray ?? [])
            if (!values.TryAdd((string)property["Name"], (string)property["Value"]))
                report($"\"{property["Name"]}\" stands twice");
        var ids = new Dictionary<string, JObject>();
        foreach (var node in panel.DescendantsAndSelf().OfType<JObject>())
            if ((string)node["id"] is { } id && !ids.TryAdd(id, node))
                report($"the id \"{id}\" stands twice");

        // Shaders are built in; who wants one finds it by name.
        foreach (var element in list.Elements.Where(e => e.Kind != "shader"))
            if (!values.TryGetValue(element.Name, out string value))
                report($"{list.Class} wants \"{element.Name}\" ({element.Kind})");
            else if (Problem(value, BindingFile.TypeOf(element.Kind), ids) is { } problem)
                report($"\"{element.Name}\" ({element.Kind}): {problem}");
    }

    static string Problem(string value, string wanted, Dictionary<string, JObject> ids)
    {
        if (string.IsNullOrEmpty(value))
            return "refers to nothing";
        // A value without # names an asset. That suits sprites and the like, but a component or
        // SceneObject has to come from the tree.
        if (value[0] != '#')
            return typeof(Component).IsAssignableFrom(TypeNames.Find(wanted)) || wanted == "SceneObject" ? "is an asset" : null;
        int colon = value.IndexOf(':');
        // "#e5:Button" gives the place "e5" and the type "Button"; "#e5" alone means the
        // SceneObject. For "#e5/Sub:Image" only "e5" is looked up.
        string place = colon < 0 ? value[1..] : value[1..colon], named = colon < 0 ? "SceneObject" : value[(colon + 1)..];
        if (!ids.TryGetValue(place.Split('/')[0], out var node))
            return $"nothing is called \"{place}\"";
        // What lies below such a path or in a template isn't listed in this tree, so the reference
        // passes once its first node is found.
        if (place.Contains('/') || node.ContainsKey("template"))
            return null;
        if (!Fits(named, wanted))
            return $"is a {named}";
        bool has = named is "SceneObject" or "Transform" || named == "RectTransform" && node.ContainsKey("rect")
            || (node["components"] as JArray ?? []).Any(c => Fits(Styles.TypeOf(c), named));
        return has ? null : $"{node["name"]} has no {named}";
    }

    /// <summary>Of the features' own classes only the names are known here.</summary>
    static bool Fits(string type, string wanted)
    {
        string name = type[(type.LastIndexOf('.') + 1)..];
        if (name == wanted)
            return true;
        var (actual, asked) = (TypeNames.Find(name), TypeNames.Find(wanted));
        // An unknown actual type passes if the wanted one is known; an unknown wanted type matches
        // by equal name only.
        return asked != null && (actual == null || asked.IsAssignableFrom(actual));
    }
}
