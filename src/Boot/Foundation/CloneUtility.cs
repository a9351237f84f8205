using System;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace framework.common;

/// <summary>Copies that can be changed without touching the original.</summary>
public static class CloneUtility
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>On another object, or on a new one of the same name. What the component refers to is shared.</summary>
    public static T DeepCloneComponent<T>(T source, SceneObject destination = null) where T : Component
    {
        if (destination == null)
            destination = new SceneObject(source.Name);
        destination.Transform.Position = source.Transform.Position;
        destination.Transform.Rotation = source.Transform.Rotation;
        destination.Transform.LocalScale = source.Transform.LocalScale;
        var type = source.GetType();
        var copy = (T)destination.Add(type);
        foreach (var field in type.GetFields(Members))
            if (!IsEngines(field) && !field.IsInitOnly)
                field.SetValue(copy, field.GetValue(source));
        foreach (var property in type.GetProperties(Members))
            if (property is { CanRead: true, CanWrite: true } && !IsEngines(property) && property.GetIndexParameters().Length == 0)
                property.SetValue(copy, property.GetValue(source));
        copy.Enabled = source.Enabled;
        destination.Name += "(Clone)";
        return copy;
    }

    // Its place in its object is the component's own.
    static bool IsEngines(MemberInfo member) =>
        member.DeclaringType == typeof(EngineObject) || member.DeclaringType == typeof(Component) || member.DeclaringType == typeof(Behaviour);

    /// <summary>Field by field. What can't be made anew, such as arrays, stays as a new object has it.</summary>
    public static T DeepCopyByReflection<T>(T obj) => (T)CopyFields(obj);

    static object CopyFields(object obj)
    {
        var type = obj.GetType();
        if (obj is string || type.IsValueType)
            return obj;
        object copy = Activator.CreateInstance(type, nonPublic: true);
        foreach (var field in type.GetFields(Members))
        {
            try
            {
                if (field.GetValue(obj) is { } value)
                {
                    RuntimeHelpers.EnsureSufficientExecutionStack();
                    field.SetValue(copy, CopyFields(value));
                }
            }
            catch (MissingMethodException)
            {
                // What can't be made without arguments stays as the copy's own constructor left it.
            }
        }
        return copy;
    }

    public static T DeepCopyWithBinarySerialize<T>(T obj) => obj == null ? default : GraphSerializer.Copy(obj);

    public static T DeepCopyWithJsonConvert<T>(T obj) => obj == null ? default : Json.Read<T>(Json.Write(obj));
}
