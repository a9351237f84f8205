/*
 * Waits for a group of entities to finish their looks, then runs one callback. Create registers
 * the waiter with ETListWaiterMgr, whose Update calls CheckComplete; the caller adds entities,
 * sets OnSkinAllComplete and calls Start last. A waiter takes itself off the list when it is done
 * or gives up.
 */
using System;
using System.Collections.Generic;

/// <summary>Calls back in the first frame in which all of its entities can be seen whole; never when one of them has gone before.</summary>
public class ETListWaiter
{
    /// <summary>Run once.</summary>
    public Action OnSkinAllComplete;

    readonly List<ET_Entity> waitEntities = [];
    bool isStart;

    ETListWaiter() { }

    public static ETListWaiter Create()
    {
        var waiter = new ETListWaiter();
        ETListWaiterMgr.Instance.AddWaiter(waiter);
        return waiter;
    }

    public void AddEntity(ET_Entity entity) => waitEntities.Add(entity);

    public void Start() => isStart = true;

    public void CheckComplete()
    {
        if (!isStart)
            return;
        if (waitEntities.Exists(static e => e.data.isDestroy && e.SceneObject == null))
        {
            ETListWaiterMgr.Instance.RemoveWaiter(this);
            return;
        }
        // A finished entity is dropped for good and isn't checked again, so later changes to it no
        // longer matter.
        waitEntities.RemoveAll(static e => e.IsSkinComplete());
        if (waitEntities.Count > 0)
            return;
        // Removed and emptied before the call, so a callback that throws isn't run again.
        ETListWaiterMgr.Instance.RemoveWaiter(this);
        var complete = OnSkinAllComplete;
        OnSkinAllComplete = null;
        complete?.Invoke();
    }
}

public class ETListWaiterMgr : SingletonBehaviour<ETListWaiterMgr>
{
    readonly List<ETListWaiter> waiters = [];

    public void AddWaiter(ETListWaiter waiter) => waiters.Add(waiter);

    public void RemoveWaiter(ETListWaiter waiter) => waiters.Remove(waiter);

    public List<ETListWaiter> GetWaiters() => waiters;

    void Update()
    {
        if (waiters.Count == 0)
            return;
        // A copy, since CheckComplete removes waiters from the list during the loop.
        foreach (var waiter in waiters.ToArray())
        {
            try
            {
                waiter.CheckComplete();
            }
            catch (Exception e)
            {
                YLog.Error(e, "ETListWaiter");
            }
        }
    }
}
