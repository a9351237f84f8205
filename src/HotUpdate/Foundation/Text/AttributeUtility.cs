/*
 * Reads the public members of an object by reflection and passes each to a callback or joins them
 * into text. One path, through ShowValue, reports members chosen by their SummaryAttribute; the
 * other, through GetKeyValueAction, reports names and values without looking at attributes. Both
 * take properties before fields, static properties of the object's own type included, but only
 * instance fields. A null object yields nothing.
 */
using System;
using System.Reflection;
using System.Text;

/// <summary>Describes a member to people.</summary>
[AttributeUsage(AttributeTargets.All)]
public class SummaryAttribute(string name) : Attribute
{
    public readonly string des = name;

    /// <summary>
    /// Leaves the description null, and that null is then reported as the member's name.
    /// </summary>
    public SummaryAttribute() : this(null) { }
}

/// <summary>Lists the public members of any object with their values: properties first, then fields.</summary>
public static class AttributeUtility
{
    const BindingFlags Instance = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>Only described members by their description, or all by their name.</summary>
    public static void ShowValue<T>(
        object obj, Action<string, PropertyInfo> pAction = null, Action<string, FieldInfo> fAction = null, Action de = null, bool needAttribute = true)
        where T : SummaryAttribute
    {
        if (obj == null)
            return;
        Report(obj.GetType().GetProperties(Instance | BindingFlags.Static), pAction);
        Report(obj.GetType().GetFields(Instance), fAction);

        void Report<M>(M[] members, Action<string, M> action) where M : MemberInfo
        {
            foreach (var member in members)
            {
                // Without needAttribute the attribute isn't looked up, so T plays no part and the
                // member's name is reported.
                var summary = needAttribute ? member.GetCustomAttribute<T>() : null;
                if (needAttribute && summary == null)
                    continue;
                action?.Invoke(needAttribute ? summary.des : member.Name, member);
                // Comes after each reported member, even when there is no action for its kind.
                de?.Invoke();
            }
        }
    }

    /// <summary>Null without described members.</summary>
    public static string GetKeyValueWithAttribute(object obj, string split = "\t")
    {
        string text = null;
        // Each entry begins with a line break, the first one too: a member described as Size with
        // value 3 gives a break, Size, the split and 3.
        ForEachSummary(obj, (name, value) => text += $"\n{name}{split}{value}");
        return text;
    }

    public static void LogKeyValueWithAttribute(object obj) => ForEachSummary(obj, static (name, value) => Log.Info($"{name}\t{value}"));

    public static void GetKeyValueAction(object obj, Action<string, object> action = null)
    {
        if (obj == null || action == null)
            return;
        foreach (var property in obj.GetType().GetProperties(Instance | BindingFlags.Static))
            if (property.GetIndexParameters().Length == 0)
                action(property.Name, property.GetValue(obj));
        foreach (var field in obj.GetType().GetFields(Instance))
            action(field.Name, field.GetValue(obj));
    }

    /// <summary>Null without members.</summary>
    public static string GetKeyValue(object obj, string split = "\t", string assign = " = ")
    {
        StringBuilder text = null;
        // The builder is made at the first member, which is how no members end up as null. The
        // split stands before each entry, so the text starts with it.
        GetKeyValueAction(obj, (name, value) => (text ??= new()).Append(split).Append(name).Append(assign).Append(value ?? "null"));
        return text?.ToString();
    }

    /// <summary>
    /// Reads the values for ShowValue, which hands out only the members; a described property must
    /// be readable without an index.
    /// </summary>
    static void ForEachSummary(object obj, Action<string, object> action) => ShowValue<SummaryAttribute>(
        obj,
        (name, property) => action(name, property.GetValue(obj)),
        (name, field) => action(name, field.GetValue(obj)));
}
