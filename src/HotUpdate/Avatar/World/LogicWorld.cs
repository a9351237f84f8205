using System;

/// <summary>The container of one feature's scene. Made once on first use, opened and closed many times.</summary>
public abstract partial class LogicWorld
{
    /// <summary>Given by whoever creates the world.</summary>
    public SceneObject Root;

    /// <summary>Of the people in it; see <see cref="CM_DressUp.HeadSize"/>.</summary>
    public virtual float HeadSize => 1;

    public WorldSnapshot snapshot = new();
    public bool isDead;

    /// <summary>What belongs to the open world; see <see cref="NewLife"/>.</summary>
    protected Lifetime Life { get; private set; }

    public abstract void OpenWorld();

    public virtual void OpenWorld(Action onComplete) { }

    /// <summary>For <see cref="OpenWorld()"/>: begins the <see cref="Life"/> that ends with closing.</summary>
    protected Lifetime NewLife()
    {
        Life?.End();
        return Life = new();
    }

    public virtual void CloseWorld()
    {
        Life?.End();
        ResourcesMgr.UnloadUnusedAndGc(true);
        CanvasBG.bgCameraEnabled = true;
    }

    public virtual void DoUpdate(float deltaTime) => snapshot.DoUpdate(deltaTime);

    public virtual void OnFocus() { }

    public virtual void OnLostFocus() { }

    public void PlayAudio() { }

    public void SetWorldParent(SceneObject o)
    {
        o.Transform.SetParent(Root.Transform, true);
        o.SetActive(true);
    }

    public void SetDead() => snapshot.KillAllEntity();

    /// <param name="freshAtOnce">Releases what has settled before the call returns.</param>
    public void KillAllEntity(bool freshAtOnce)
    {
        snapshot.KillAllEntity();
        if (freshAtOnce)
            snapshot.DoUpdate(0);
    }

    public void KillEntity(string uid) => snapshot.KillEntity(uid);

    public T GetEntity<T>(string uid) where T : ET_Entity => snapshot.GetEntity(uid) as T;

    public void DoRelease()
    {
        Life?.End();
        snapshot?.DoRelease();
        snapshot = null;
        Utility.SafeDestroy(Root);
        YLog.Debug(E_LogType.Game, "logic world released");
    }
}
