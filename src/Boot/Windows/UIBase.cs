using framework.common;

namespace framework.ui;

public enum EUISTATE
{
    NONE,
    SHOW,
    HIDE,
    /// <summary>Closed; the manager disposes of it in its next update.</summary>
    DEAD,
    /// <summary>Parked in the object pool.</summary>
    CACH,
    DESTROY,
}

/// <summary>An element of the screen that is made from the template named after its class.</summary>
public abstract class UIBase : MonoEntity
{
    [Engine.Runtime] public EUISTATE state;

    protected UIBase() => poolType = PoolType.CommonPrefab;

    /// <summary>For finding child controls.</summary>
    public virtual void InitEntity() { }

    /// <summary>When made, and again at each use from the pool.</summary>
    public virtual void OnInit() { }

    public virtual void OnUpdate() { }

    public virtual void OnDispose() { }

    protected virtual void Awake() => InitEntity();

    public void Show() => Switch(EUISTATE.SHOW, true);

    public void Hide() => Switch(EUISTATE.HIDE, false);

    public void Dead() => state = EUISTATE.DEAD;

    void Switch(EUISTATE to, bool active)
    {
        if (state == to)
            return;
        state = to;
        SceneObject.SetActive(active);
    }

    protected void OnDestroy()
    {
        if (state != EUISTATE.DESTROY)
            state = EUISTATE.DEAD;
    }
}

/// <summary>Any number of a class at a time.</summary>
public class UIWindow : UIBase
{
    public void Close(bool hide = false)
    {
        if (hide)
            Hide();
        else
            Dead();
    }
}

/// <summary>One of a class at a time.</summary>
public class UIForm : UIWindow;
