using System.Collections.Generic;
using System.Numerics;

/// <summary>Colours the people who are still on their way.</summary>
public class SquareLoadingPeopleAnimHelper : Behaviour
{
    public Color color = Color.White;
    public Vector4 smoothParams;
    public Material copyMat;

    Material mat;

    void Awake()
    {
        Get<MeshRenderer>().SharedMaterial = mat = new(copyMat);
        mat.SetColor("_Tint", default);
    }

    void Update()
    {
        mat.SetVector("_SmoothParams", smoothParams);
        mat.SetColor("_CircleTint", color);
    }

    void OnDestroy() => Destroy(mat);
}

/// <summary>Rings that go out from them, one after the other. The oldest go two at a time.</summary>
public class SquareLoadingPeopleCirclesHelper : Behaviour
{
    public SceneObject circle;

    /// <summary>Frames between two rings, and between two times that some go; how many may stay.</summary>
    public int newObjFrame = 10, frameEnd = 30, startDestroyCount = 2;

    public readonly List<SceneObject> circles = [];
    int currentFrame;

    void Update()
    {
        if (currentFrame % newObjFrame == 0)
        {
            var made = Instantiate(circle, Transform);
            made.Transform.LocalIdentity();
            circles.Add(made);
        }
        if (currentFrame % frameEnd == 0 && circles.Count > startDestroyCount)
        {
            Drop(0);
            // The one after the next: those that stay lie evenly apart.
            if (circles.Count > 1)
                Drop(1);
        }
        currentFrame++;
    }

    void Drop(int index)
    {
        Destroy(circles[index]);
        circles.RemoveAt(index);
    }

    void OnDestroy()
    {
        foreach (var ring in circles)
            Destroy(ring);
        circles.Clear();
    }
}
