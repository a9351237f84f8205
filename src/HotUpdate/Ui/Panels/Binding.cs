using System;

namespace KivoroFramework;

static class Binding
{
    /// <summary>A new binding object for the element list on the component's own object.</summary>
    public static T Of<T>(Component component, out PrefabReference reference) where T : IPrefabRef
    {
        reference = component.Get<PrefabReference>();
        var made = (T)Activator.CreateInstance(typeof(T), nonPublic: true);
        made.Bind(reference);
        return made;
    }
}
