using System;
using System.Collections;

/// <summary>Where one meets strangers. No square has one.</summary>
public class SquareFloatingView(SquareFloatingInfo item, Transform parent, SquareMdu squareMdu) : SquareView(item, parent, squareMdu, "Floating-")
{
    public SquareFloatingInfo SquareFloatingInfo { get; } = item;

    /// <summary>Null without one.</summary>
    public SquareFloatingName FloatingName { get; set; }

    /// <summary>There is nothing to load, and nobody may wait for it.</summary>
    public void LoadView(Action<bool> onComplete) => onComplete(false);

    public void ShowTransparent(bool enable) => RootObject.SetActive(!enable);

    public override void Dispose()
    {
        EngineObject.Destroy(FloatingName.Alive()?.SceneObject);
        FloatingName = null;
        base.Dispose();
    }
}

/// <summary>A creature that came with the answers to a post.</summary>
public class SquarePlimmoView(SquarePlimmoInfo item, Transform parent, SquareMdu squareMdu) : SquareView(item, parent, squareMdu, "Plimmo-")
{
    const float Scale = 2.2f;

    public SquarePlimmoInfo SquarePlimmoInfo { get; } = item;

    /// <summary>As long as nobody knows it, there is nothing to see.</summary>
    public void LoadView(Action<bool> onComplete)
    {
        if (EchoSquarePlimmoHelper.GetGlimpse(SquarePlimmoInfo) != EchoSquarePlimmoHelper.Stage.Unlocked || string.IsNullOrEmpty(SquarePlimmoInfo.AssetId))
        {
            onComplete(false);
            return;
        }
        AssetUtility.InstanceByAssetId(SquarePlimmoInfo.AssetId, made =>
        {
            if (made != null && RootObject == null)
                EngineObject.Destroy(made);
            if (made == null || RootObject == null)
            {
                onComplete(false);
                return;
            }
            made.Transform.SetParent(RootObject.Transform, keepWorld: false);
            RootObject.Transform.LocalScale = new(Scale);
            var touched = RootObject.GetOrAdd<BoxCollider>();
            (touched.Center, touched.Size) = (new(0, .3f, 0), new(.6f));
            var body = made.GetOrAdd<BeanAnimationController>();
            body.StartRoutine(Wake(body));
            onComplete(true);
        });
    }

    static IEnumerator Wake(BeanAnimationController body)
    {
        while (!BeanManager.Instance.IsReady)
            yield return null;
        body.Init(BeanManager.AniState.Idle, false);
    }

    public void ShowTransparent(bool enable) => RootObject.SetActive(!enable);

    /// <summary>It has no name plate.</summary>
    public void SetBubbleActive(bool active) { }
}
