/*
 * Keeps a table from object name to transform for one model: Init must run first to make it,
 * Recursive then fills it, and GetBone reads it, giving null for an unknown name.
 */
using System.Collections.Generic;

/// <summary>Finds a model's bones by name; of two with one name the first counts.</summary>
public class AvatarModelController : Behaviour
{
    [Runtime] public string m_AssetPath;
    [Runtime] public SceneObject m_Model;
    protected System.Collections.Generic.OrderedDictionary<string, Transform> m_Bones;
    protected readonly List<Renderer> m_Renderers = [];

    public virtual void Init()
    {
        m_Bones ??= [];
        m_Bones.Clear();
    }

    public virtual void Destroy()
    {
        m_Bones?.Clear();
        m_Renderers.Clear();
        EngineObject.Destroy(m_Model);
    }

    public virtual Transform GetBone(string name) => string.IsNullOrEmpty(name) ? null : m_Bones?.GetValueOrDefault(name);

    public Transform[] GetBones() => m_Bones == null ? [] : [.. m_Bones.Values];

    /// <summary>
    /// The parent itself is not entered, and children go in depth first: with A holding A1,
    /// followed by B, the order is A, A1, B.
    /// </summary>
    public void Recursive(Transform parent)
    {
        for (int i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            m_Bones.TryAdd(child.Name, child);
            Recursive(child);
        }
    }
}
