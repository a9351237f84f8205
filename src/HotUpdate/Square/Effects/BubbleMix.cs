/*
 * Feeds two effects to their materials. BubbleMix compares its circles with their last sent places
 * in LateUpdate and passes them on in the next Update, one frame later. EchoTabAnimProgress copies
 * its progress to a picture in each frame. Both destroy their material when they go.
 */
using System.Numerics;

/// <summary>Three circles that flow into each other. Its material hears of them only when one has moved.</summary>
public class BubbleMix : Behaviour
{
    /// <summary>
    /// Compared with a squared distance, so it stands for a move of 0.00001 units.
    /// </summary>
    const float Least = 1e-10f;

    public SceneObject p0, p1, p2;
    public Transform corner1, corner2;
    public int stencilID, circleNum;
    public float interRadius = 0.02f;

    Material mat;
    (Vector3 P0, Vector3 P1, Vector3 P2, Vector3 Scale) previous;
    bool isChanged;

    void Awake() => mat = Get<MeshRenderer>().Material;

    void Update()
    {
        if (!isChanged)
            return;
        // The corners and the three numbers go along with a move; the comparison in LateUpdate
        // looks only at the circles and the scale.
        mat.SetVector("_Corner1Pos", new(corner1.Position, 0));
        mat.SetVector("_Corner2Pos", new(corner2.Position, 0));
        mat.SetVector("_Position0", new(p0.Transform.Position, 0));
        mat.SetVector("_Position1", new(p1.Transform.Position, 0));
        mat.SetVector("_Position2", new(p2.Transform.Position, 0));
        mat.SetFloat("_Stencil", stencilID);
        mat.SetFloat("_CircleNum", circleNum);
        mat.SetFloat("_InterRadius", interRadius);
    }

    void LateUpdate()
    {
        (Vector3 P0, Vector3 P1, Vector3 P2, Vector3 Scale) now = (p0.Transform.Position, p1.Transform.Position, p2.Transform.Position, Transform.WorldScale);
        // previous starts as zeros, so any visible scale counts as a change in the first frame and
        // the material gets its first values.
        isChanged = Differ(now.P0, previous.P0) || Differ(now.P1, previous.P1) || Differ(now.P2, previous.P2) || Differ(now.Scale, previous.Scale);
        if (isChanged)
            previous = now;
    }

    static bool Differ(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) >= Least;

    void OnDestroy() => Destroy(mat);
}

/// <summary>How far something has come, on a picture.</summary>
public class EchoTabAnimProgress : Behaviour
{
    public Material copyMat;
    public Image img;

    /// <summary>Moved by an animation.</summary>
    public float progress;

    Material mat;

    /// <summary>
    /// A copy of its own, so that pictures sharing copyMat can each show different progress.
    /// </summary>
    void Start() => img.Material = mat = new(copyMat);

    void Update() => mat.SetFloat("_Progress", progress);

    void OnDestroy() => Destroy(mat);
}
