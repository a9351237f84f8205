/*
 * Builds its controls by reflection from the objects in Containers. Build sorts and groups their
 * members, Add picks a control by the value's type, and Follow keeps that control in step with
 * changes made elsewhere. An owner that implements INotifyPropertyChanged is listened to; any
 * other is read again at intervals by a Refresher.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Reflection;

/// <summary>
/// The public properties and the actions of some objects, by category: a switch for a bool, a line for a text, a slider for a number
/// with a <see cref="RangeAttribute"/>, a button for a method without parameters.
/// </summary>
public sealed class OptionsPage : ToolPage
{
    /// <summary>
    /// Seconds between two readings of an owner that doesn't tell of its changes.
    /// </summary>
    const float Often = 0.2f;
    /// <summary>
    /// DeclaredOnly keeps out what comes from object; ToString and GetHashCode would otherwise
    /// become buttons.
    /// </summary>
    const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>Whose options the page offers.</summary>
    public static readonly List<object> Containers = [DebugOptions.Current, new PictureOptions()];

    /// <summary>
    /// True while a reading moves a slider, so that the slider's own callback doesn't write the
    /// value back to the owner.
    /// </summary>
    bool isReading;

    protected override void Build()
    {
        foreach (var owner in Containers)
            foreach (var group in owner.GetType().GetMembers(Own).Where(IsOption).OrderBy(static m => m is MethodInfo).GroupBy(static m => m.GetCustomAttribute<CategoryAttribute>()?.Category ?? ""))
            {
                Panel.Text(group.Key.Length > 0 ? group.Key : owner.GetType().Name);
                foreach (var member in group)
                    Add(owner, member);
            }
    }

    /// <summary>
    /// Property accessors are methods too, and a getter has no parameters; IsSpecialName keeps them
    /// from becoming buttons.
    /// </summary>
    static bool IsOption(MemberInfo member) => member switch
    {
        PropertyInfo { CanRead: true, CanWrite: true } => true,
        MethodInfo { IsSpecialName: false } action => action.GetParameters().Length == 0,
        _ => false,
    };

    void Add(object owner, MemberInfo member)
    {
        string name = member.GetCustomAttribute<DisplayNameAttribute>()?.DisplayName ?? member.Name;
        if (member is MethodInfo action)
        {
            Panel.Button(name, () => Guard(name, () => action.Invoke(owner, null)));
            return;
        }
        var option = (PropertyInfo)member;
        var value = option.GetValue(owner);
        if (value is bool isOn)
            Follow(owner, option, Panel.Toggle(name, isOn, on => option.SetValue(owner, on)), static (toggle, now) => toggle.SetWithoutNotice((bool)now));
        else if (value is float number && option.GetCustomAttribute<RangeAttribute>() is { } range)
            Follow(owner, option, Panel.Slider(name, range.Min, range.Max, number, v =>
            {
                if (!isReading)
                    option.SetValue(owner, v);
            }), static (slider, now) => slider.Value = (float)now);
        else if (option.PropertyType == typeof(string))
        {
            var field = Panel.Field(name, text => option.SetValue(owner, text));
            field.Text = (string)value;
            Follow(owner, option, field, static (f, now) => f.Text = (string)now);
        }
    }

    /// <summary>Shows also what others set.</summary>
    void Follow<T>(object owner, PropertyInfo option, T control, Action<T, object> show) where T : Behaviour
    {
        if (owner is not INotifyPropertyChanged told)
        {
            var last = option.GetValue(owner);
            // Sits on the control's own object and so ends with it.
            control.SceneObject.Add<Refresher>().Begin(Often, () =>
            {
                var now = option.GetValue(owner);
                if (now.Equals(last))
                    return;
                (last, isReading) = (now, true);
                // The flag must be set by now, as moving the slider may call back at once. A rate
                // dragged to 59.7 is read as 59, and the slider is moved there.
                show(control, now);
                isReading = false;
            });
            return;
        }
        PropertyChangedEventHandler follow = (_, e) =>
        {
            if (e.PropertyName == option.Name)
                show(control, option.GetValue(owner));
        };
        told.PropertyChanged += follow;
        // The owner may outlive the page, as DebugOptions.Current does, and would otherwise keep
        // calling a control that has ended.
        control.Life.OnEnd(() => told.PropertyChanged -= follow);
    }

    static void Guard(string name, Action action)
    {
        try
        {
            action();
        }
        catch (TargetInvocationException e)
        {
            // An action that throws is logged under its label instead of breaking the button's
            // call.
            YLog.Error(e.InnerException, name);
        }
    }
}

/// <summary>Between which numbers a slider moves.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RangeAttribute(float min, float max) : Attribute
{
    public float Min => min;
    public float Max => max;
}
