/*
 * Holds a loaded model's id, name, state and three clocks, while SkinEntityMgr moves it from Alive
 * through Dead to Destroy, with Cach in between for pooled ones. SetDead only marks the model and
 * hangs it below the manager; the manager's next pass does the rest. The Check methods advance a
 * clock as well as compare it, so each is meant for one call per step. ResName has to be set
 * before Create, which builds the name from it.
 */
using System.Collections.Generic;
using System.Numerics;

public static class SkinIdGenerator
{
    static int s_guid;

    static SkinIdGenerator() => TestReset.Register(Reset);

    /// <summary>
    /// Counts down from -1, so these ids stay clear of 0, which asks Create for a new one, and of
    /// positive ids chosen by callers.
    /// </summary>
    public static int GenId() => --s_guid;

    public static void Reset() => s_guid = 0;
}

/// <summary>A loaded model. Its user keeps the id and gives it back with <see cref="SetDead"/>; nobody else destroys it.</summary>
[AlwaysNotifyDestroy]
public class SkinEntity : MonoEntity
{
    [Runtime] internal float _curLifeTime, _curDeadTime, _curCachTime;
    [Runtime] List<QualityComponent> _qualityComponents;

    public int ID { get; set; }
    public string ResName { get; set; }
    public new string Name { get; set; }
    public E_EntityState State { get; set; }

    /// <summary>Seconds; 0 has no end.</summary>
    public float LifeTime { get; set; }
    public float DeadTime { get; set; }
    public float CachTime { get; set; }
    public bool AutoUpdate { get; set; }

    protected virtual void Awake() => FindQualityComponents();

    protected void FindQualityComponents() => _qualityComponents = SceneObject.GetAllInChildren<QualityComponent>(true);

    protected virtual void OnDestroy() => Release();

    public override void OnAlloc()
    {
        _curLifeTime = _curDeadTime = _curCachTime = 0;
        State = E_EntityState.Alive;
        SceneObject.Name = Name;
    }

    public override void OnRecycle() => SceneObject.Name = "pool_" + Name;

    public override void Release() => CachTime = 0;

    /// <param name="id">0 asks for a new one.</param>
    public virtual void Create(int id)
    {
        // With ResName "lamp" and id 0 as the first request, ID becomes -1 and Name "lamp#-1".
        ID = id == 0 ? SkinIdGenerator.GenId() : id;
        SceneObject.Name = Name = $"{ResName}#{ID}";
    }

    /// <param name="cachTime">-1 for the usual time in the pool.</param>
    public virtual void SetDead(float deadTime = 0, float cachTime = -1)
    {
        // A second call changes nothing: after SetDead(5), SetDead(0) still leaves the five
        // seconds running.
        if (IsGivenBack)
            return;
        if (SkinEntityMgr.Instance is { } manager)
            Transform.SetParent(manager.Transform, false);
        DeadTime = deadTime;
        CachTime = cachTime == -1 ? Game.UserPoolCacheTime : cachTime;
        State = E_EntityState.Dead;
    }

    protected bool IsGivenBack => State is E_EntityState.Dead or E_EntityState.Cach or E_EntityState.Destroy;

    public virtual bool IsDead() => State is E_EntityState.Dead or E_EntityState.Cach;

    public virtual void DoUpdate(float deltaTime) { }

    public virtual void Show() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);

    public void RotateY(float angle) => Transform.Turn(new Vector3(0, angle, 0));

    public void SetQuality(int quality, int LodBias)
    {
        if (_qualityComponents == null)
            return;
        foreach (var component in _qualityComponents)
            if (component != null)
                component.SetQuality((PrefabQuality)quality, LodBias);
    }

    protected void ForgetQuality()
    {
        // Searches again, since the pieces below the model may have changed since Awake.
        FindQualityComponents();
        foreach (var component in _qualityComponents)
            component.Forget();
    }

    public void SetCurLifeTime(float time) => _curLifeTime = time;

    /// <summary>
    /// Strictly less, so LifeTime 2 ends on the first step past 2 seconds; at 0 the clock doesn't
    /// even run.
    /// </summary>
    public bool CheckLifeTime(float time) => LifeTime != 0 && LifeTime < (_curLifeTime += time);

    public bool CheckDeadTime(float time) => DeadTime <= (_curDeadTime += time);

    /// <summary>
    /// 0 expires at once, which is how Release cuts a stay in the pool short.
    /// </summary>
    public bool CheckCachTime(float time) => CachTime == 0 || CachTime <= (_curCachTime += time);
}
