/*
 * Decides by reflection which fields of a type count as authored, and copies them from one
 * instance to another. Of gives the one cached description of a type; TemplateReader looks up
 * names in its Fields, and Cloner calls Copy. Copy begins with reflection and changes to a
 * compiled delegate once a class has been copied often enough. Values that hold references go
 * through Cloner.Map, which calls back into Copy for nested records.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Which fields of a class templates set and copies carry: public ones and those marked <see cref="AuthoredAttribute"/>,
/// of types that can be written down (numbers, texts, enums, structs, engine objects, classes marked Serializable, lists of these).
/// </summary>
sealed class AuthoredState
{
    /// <summary>Machine code for a class takes as long as some dozen copies without it.</summary>
    const int WorthCompiling = 24;

    static readonly ConcurrentDictionary<Type, AuthoredState> known = new();
    /// <summary>
    /// Remembers the answers of HoldsReferences, which cost a reflected call.
    /// </summary>
    static readonly ConcurrentDictionary<Type, bool> holdReferences = new();

    public readonly FieldInfo[] Fields;

    readonly Type type;
    /// <summary>
    /// Null until the background task has finished; volatile, so that other threads see the
    /// finished delegate.
    /// </summary>
    volatile Action<object, object, Cloner> compiled;
    /// <summary>
    /// Counts only up to 25. The 25th copy starts the compiling, and later ones still go field by
    /// field until it is done.
    /// </summary>
    int copies;

    public static AuthoredState Of(Type type) => known.GetOrAdd(type, static t => new AuthoredState(t));

    AuthoredState(Type type)
    {
        var fields = new List<FieldInfo>();
        // Goes from the class up to its bases, putting each one's fields in front. Base fields
        // therefore come first, and a search from the end finds the most derived field of a name.
        // DeclaredOnly keeps inherited fields from being listed twice.
        for (var t = type; t != null && t != typeof(object) && t != typeof(EngineObject) && t != typeof(ValueType); t = t.BaseType)
            fields.InsertRange(0, t
                .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(IsAuthored));
        Fields = [.. fields];
        this.type = type;
    }

    static bool IsAuthored(FieldInfo field)
    {
        // These marks win over public and Authored alike.
        if (field.IsInitOnly || field.IsDefined(typeof(RuntimeAttribute)) || field.IsDefined(typeof(NonSerializedAttribute)))
            return false;
        if (!field.IsPublic && !field.IsDefined(typeof(AuthoredAttribute)))
            return false;
        return CanBeWritten(field.FieldType);
    }

    public static bool CanBeWritten(Type type)
    {
        if (type.IsPointer || type.IsByRefLike || typeof(Delegate).IsAssignableFrom(type))
            return false;
        // A struct passes whatever it holds; its own fields are judged when it is described in
        // turn.
        if (type.IsValueType || type == typeof(string) || typeof(EngineObject).IsAssignableFrom(type))
            return true;
        if (type.IsArray)
            return CanBeWritten(type.GetElementType());
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return CanBeWritten(type.GetGenericArguments()[0]);
        // Classes of the core library are refused even when marked Serializable, such as
        // Dictionary. Lists were let through above.
        return type.Assembly != typeof(object).Assembly && type.IsDefined(typeof(SerializableAttribute), inherit: true);
    }

    public void Copy(object from, object to, Cloner cloner)
    {
        // Boxed structs can't be written through a cast; they always go field by field.
        if (!type.IsValueType && copies <= WorthCompiling && ++copies > WorthCompiling)
            Task.Run(() => compiled = Compile());
        // Both ways give the same result, so it doesn't matter when the delegate arrives.
        if (compiled != null)
            compiled(from, to, cloner);
        else
            foreach (var field in Fields)
                field.SetValue(to, IsPlain(field.FieldType) ? field.GetValue(from) : cloner.Map(field.GetValue(from)));
    }

    Action<object, object, Cloner> Compile()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var cloner = Expression.Parameter(typeof(Cloner));
        // Gives a class without authored fields a valid body that does nothing.
        var steps = new List<Expression> { Expression.Empty() };
        foreach (var field in Fields)
        {
            // The parameters are plain objects, so each access casts to the class that declares
            // the field, which may be a base.
            Expression value = Expression.Field(Expression.Convert(from, field.DeclaringType), field);
            if (!IsPlain(field.FieldType))
                value = Expression.Convert(
                    Expression.Call(cloner, typeof(Cloner).GetMethod(nameof(Cloner.Map)), Expression.Convert(value, typeof(object))),
                    field.FieldType);
            steps.Add(Expression.Assign(Expression.Field(Expression.Convert(to, field.DeclaringType), field), value));
        }
        return Expression.Lambda<Action<object, object, Cloner>>(Expression.Block(steps), from, to, cloner).Compile();
    }

    /// <summary>The copy holds the same value, private parts included.</summary>
    static bool IsPlain(Type type) => type.IsPrimitive || type == typeof(string) || type.IsValueType && !holdReferences.GetOrAdd(type, HoldsReferences);

    /// <summary>
    /// The type is known only at run time, so the generic method is built for it. A struct of two
    /// floats gives false and is copied whole; one with a list inside gives true and goes through
    /// Map.
    /// </summary>
    static bool HoldsReferences(Type type) =>
        (bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences)).MakeGenericMethod(type).Invoke(null, null);
}
