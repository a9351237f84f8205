using System;

namespace Engine;

/// <summary>A private field that belongs to the authored state: set by templates, carried over by copies. Public fields do so by themselves.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>A public field that is run-time state: neither set by templates nor copied.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RuntimeAttribute : Attribute;

/// <summary>Places a behaviour's updates before (negative) or after (positive) the others'; equals go by creation.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>OnDestroy runs even if the component never woke.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AlwaysNotifyDestroyAttribute : Attribute;

/// <summary>The component goes on in <see cref="SceneObject.Add{T}"/> only beside this one, which is added when missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    public Type Component => component;
}

/// <summary>A static method without arguments that the engine runs once at that phase of the start.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StartHookAttribute(StartPhase phase) : Attribute
{
    public StartPhase Phase => phase;
}

public enum StartPhase { Registration, ModulesLoaded, BeforeSplash, BeforeScene, AfterScene }
