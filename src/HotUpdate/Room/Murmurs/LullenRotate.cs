/*
 * Takes its object out of the murmur on waking, hangs it under the murmur's own parent, and then
 * copies the murmur's place and roll in each Update, at the depth read once.
 */
using System.Numerics;

/// <summary>Keeps something beside a murmur in line with it.</summary>
public class LullenRotate : Behaviour
{
    const float Above = 1000;

    [Runtime] public LullenMonoItem parent;

    /// <summary>How deep it lies.</summary>
    [Runtime] public float p;

    void Awake()
    {
        parent = Transform.Parent.Get<LullenMonoItem>();
        p = parent.Priority;
        Transform.SetParent(parent.Transform.Parent);
        // Keeps it far off until the first Update puts it in line.
        Transform.Position += new Vector3(0, Above, 0);
    }

    void Update()
    {
        if (parent == null)
            return;
        var (at, own) = (parent.Transform.LocalPosition, Transform.LocalEuler);
        Transform.LocalPosition = new(at.X, at.Y, p);
        Transform.LocalEuler = new(own.X, own.Y, parent.Transform.LocalEuler.Z);
    }
}
