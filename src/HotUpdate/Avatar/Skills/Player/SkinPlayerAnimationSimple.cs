/*
 * Poses a model from a single clip: Create must come before PlayAnimation, and the pose changes
 * only with DoUpdate or Evaluate.
 */
namespace Framework;

/// <summary>Holds a model at a moment of one clip.</summary>
public sealed class SkinPlayerAnimationSimple : Behaviour
{
    ClipGraph graph;
    float curTime;

    public void Create()
    {
        if (graph is not { IsValid: true })
            graph = new(SceneObject);
    }

    /// <summary>From its beginning.</summary>
    public void PlayAnimation(AnimationClip clip)
    {
        graph.Source?.Destroy();
        graph.Source = graph.AddClip(clip);
        curTime = 0;
    }

    public void DoUpdate(float deltaTime) => Evaluate(curTime += deltaTime);

    /// <summary>
    /// Leaves curTime alone when called directly: after DoUpdate(1) and Evaluate(5), DoUpdate(.5)
    /// shows 1.5.
    /// </summary>
    public void Evaluate(float time)
    {
        if (graph?.Source is not { } clip)
            return;
        clip.Time = time;
        graph.Evaluate();
    }

    public void Release() => graph?.Destroy();

    void OnDestroy() => Release();
}
