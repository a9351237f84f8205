/// <summary>The container of one feature's scene. Made once on first use, opened and closed many times.</summary>
public abstract class LogicWorld
{
    /// <summary>Given by whoever creates the world.</summary>
    public SceneObject Root;

    public WorldSnapshot snapshot = new();
    public bool isDead;

    public abstract void OpenWorld();

    public virtual void OpenWorld(System.Action onComplete) { }

    public virtual void CloseWorld() => ResourcesMgr.UnloadUnusedAndGc(true);

    public virtual void DoUpdate(float deltaTime) => snapshot.DoUpdate(deltaTime);

    public virtual void OnFocus() { }

    public virtual void OnLostFocus() { }

    public void SetWorldParent(SceneObject o)
    {
        o.Transform.SetParent(Root.Transform, true);
        o.SetActive(true);
    }

    public void SetDead() => snapshot.KillAllEntity();

    public void DoRelease()
    {
        snapshot?.DoRelease();
        snapshot = null;
        EngineObject.Destroy(Root);
        YLog.Debug(E_LogType.Game, "logic world released");
    }
}
