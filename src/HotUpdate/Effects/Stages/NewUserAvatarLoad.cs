/*
 * Builds an avatar on waking from two templates, a body and a head. Awake replaces both fields
 * with copies placed under this object, then poses, prunes and prepares them by name through scene
 * lookups, and shows them last. Later code that paints the skin can rely on the widened material
 * lists that this leaves behind.
 */
using System.Linq;
using System.Numerics;

/// <summary>A body and a head out of their templates, for a scene that dresses somebody new from the first material on.</summary>
public class NewUserAvatarLoad : Behaviour
{
    const float ArmsDown = -52;
    const int Slots = 3;

    static readonly Vector3 neck = new(0, 1.742f, -0.05f);

    static readonly string[] removeList =
    [
        "body_LOD1", "body_LOD2", "head_LOD1", "head_LOD2", "markpoints_base",
        "eyes_startled_LOD0", "eyes_startled_LOD1", "eyes_startled_LOD2", "eyes_pain_LOD0", "eyes_pain_LOD1", "eyes_pain_LOD2",
    ];

    /// <summary>Templates at first, then their copies.</summary>
    public SceneObject body, head;

    void Awake()
    {
        // With either template missing nothing is copied, and the fields keep what they held.
        if (body == null || head == null)
        {
            Log.Error("The body's or the head's template is missing.");
            return;
        }
        // Nobody sees how they are put together.
        (body, head) = (Hidden(body, default), Hidden(head, neck));
        foreach (string shoulder in new[] { "Shoulder_R", "Shoulder_L" })
            if (Find(shoulder) is { } arm)
                arm.Transform.LocalEuler = arm.Transform.LocalEuler with { Y = ArmsDown };
        foreach (string part in removeList)
            Destroy(SceneObject.Find(part));
        ExpandMaterialSlots("body_LOD0");
        ExpandMaterialSlots("head_LOD0");
        // Hidden gave the copies a scale of zero, so they come into view here, once the arms,
        // parts and materials are done.
        body.Transform.LocalScale = head.Transform.LocalScale = Vector3.One;
    }

    SceneObject Hidden(SceneObject template, Vector3 place)
    {
        var copy = SceneObject.Instantiate(template, Transform);
        (copy.Transform.LocalPosition, copy.Transform.LocalEuler, copy.Transform.LocalScale) = (place, default, default);
        return copy;
    }

    static SceneObject Find(string name)
    {
        var found = SceneObject.Find(name);
        if (found == null)
            Log.Warning(name + " not found in the scene.");
        return found;
    }

    /// <summary>Room for what is painted over the skin.</summary>
    static void ExpandMaterialSlots(string name)
    {
        if (Find(name) is not { } part)
            return;
        // Appending three nulls and taking three always gives three entries: one material becomes
        // itself and two empty slots, while a fourth would be cut off.
        if (part.Get<Renderer>() is { } renderer)
            renderer.SharedMaterials = [.. renderer.SharedMaterials.Concat(Enumerable.Repeat<Material>(null, Slots)).Take(Slots)];
        else
            Log.Warning($"Renderer not found on {name}.");
    }
}
