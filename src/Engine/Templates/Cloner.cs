/*
 * Copies a tree of scene objects in two passes. Form builds the new objects, components and
 * children and notes in copies which stands for which; Fill then copies the field values. By then
 * each original in the tree has its twin, so Map can turn references within the tree into
 * references within the copy. A Cloner serves one copy, since its tables belong to that tree.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>One copy in the making: knows which copy stands for which original.</summary>
public sealed class Cloner
{
    readonly Dictionary<EngineObject, EngineObject> copies = [];
    /// <summary>
    /// Compared by identity, so two equal but separate records stay separate.
    /// </summary>
    readonly Dictionary<object, object> records = new(ReferenceEqualityComparer.Instance);
    readonly List<SceneObject> formed = [];

    internal static EngineObject Copy(EngineObject original, Transform parent, bool keepWorld)
    {
        if (original == null)
            throw new ArgumentNullException(nameof(original), "nothing to copy");
        // A component is copied with its whole object and children; anything that belongs to no
        // scene object is copied as an asset.
        var source = original as SceneObject ?? (original as Component)?.SceneObject;
        if (source is null)
            return original.CopyAsset();

        var cloner = new Cloner();
        var copy = cloner.Form(source, template: false);
        copy.Name = source.Name + "(Clone)";
        cloner.Fill();
        // The flag covers forming and filling, and is lifted from the whole tree before the scene
        // gets the copy.
        foreach (var o in cloner.formed)
            o.IsForming = false;
        Scene.Place(copy, keepWorld ? null : parent);
        if (keepWorld && parent != null)
            copy.Transform.SetParent(parent);
        // The twin of what was passed in: for a component that component's copy, not its object.
        return cloner.copies[original];
    }

    /// <summary>A copy for use inside another template.</summary>
    internal static SceneObject CopyIntoTemplate(SceneObject template)
    {
        var cloner = new Cloner();
        var copy = cloner.Form(template, template: true);
        cloner.Fill();
        foreach (var o in cloner.formed)
            o.IsForming = false;
        return copy;
    }

    SceneObject Form(SceneObject source, bool template)
    {
        var copy = new SceneObject(source.Name, source.Rect is not null) { IsForming = true, IsTemplate = template };
        formed.Add(copy);
        copies.Add(source, copy);
        copies.Add(source.Transform, copy.Transform);
        copy.Layer = source.Layer;
        copy.Tag = source.Tag;
        copy.Flags = source.Flags;
        copy.SetActive(source.ActiveSelf);
        foreach (var component in source.Components)
        {
            // The new object already has its transform, which was paired above.
            if (component is Transform)
                continue;
            var twin = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true);
            copy.Attach(twin);
            copies.Add(component, twin);
        }
        for (int i = 0; i < source.Transform.ChildCount; i++)
            Form(source.Transform.GetChild(i).SceneObject, template).Transform.Attach(copy.Transform);
        return copy;
    }

    void Fill()
    {
        // Map only looks things up in copies, so the loop isn't disturbed by it.
        foreach (var (original, copy) in copies)
        {
            if (original is not Component component)
                continue;
            AuthoredState.Of(component.GetType()).Copy(component, copy, this);
            component.CopyTo((Component)copy, this);
        }
    }

    /// <summary>What a field of the copy holds where the original holds this.</summary>
    public object Map(object value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case EngineObject o:
                // Objects outside the tree, such as assets, stay shared with the original.
                return copies.TryGetValue(o, out var copy) ? copy : o;
            case Array array:
            {
                // Primitive elements need no mapping, so a shallow clone is enough.
                if (array.GetType().GetElementType().IsPrimitive)
                    return array.Clone();
                var twin = Array.CreateInstance(array.GetType().GetElementType(), array.Length);
                for (int i = 0; i < array.Length; i++)
                    twin.SetValue(Map(array.GetValue(i)), i);
                return twin;
            }
            // Arrays and lists aren't remembered: two fields that share one list get a list each.
            case IList list:
            {
                var twin = (IList)Activator.CreateInstance(list.GetType());
                foreach (var item in list)
                    twin.Add(Map(item));
                return twin;
            }
        }
        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum)
            return value;
        if (records.TryGetValue(value, out var known))
            return known;
        var record = Activator.CreateInstance(type, nonPublic: true);
        // Noted before its fields are copied, so that records pointing at each other come to an
        // end. A boxed struct has no identity worth noting.
        if (!type.IsValueType)
            records.Add(value, record);
        // Only authored fields are carried over; the others keep what the constructor gave them.
        AuthoredState.Of(type).Copy(value, record, this);
        return record;
    }
}
