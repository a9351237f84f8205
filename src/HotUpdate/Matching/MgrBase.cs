/*
 * Keeps a manager's life in three flags: Start raises _isWorking, Destroy raises _isDestroying,
 * and Finish clears both and raises _isDestroyed. Subclasses put their work into DoStart,
 * DoDestroyAsync and DoDestroySync. After Finish the same object can be started again.
 */
using System;
using System.Collections;

/// <summary>A manager that lives for a while, and may take some frames to end.</summary>
public abstract class MgrBase
{
    bool _isWorking, _isDestroying, _isDestroyed;

    public object Params { get; set; }

    public bool IsDestroyed => _isDestroyed;

    protected virtual void DoStart() { }

    protected virtual IEnumerator DoDestroyAsync()
    {
        yield break;
    }

    protected virtual void DoDestroySync() { }

    public void Start(object param)
    {
        if (_isWorking)
            return;
        _isWorking = true;
        Params = param;
        (_isDestroying, _isDestroyed) = (false, false);
        try
        {
            DoStart();
        }
        catch (Exception e)
        {
            // Destroy gets past its guard because _isWorking is set before DoStart. DoDestroySync
            // must therefore cope with a start that got only halfway.
            Destroy(true);
            Log.Error($"[MgrBase.Start]e: {e}");
        }
    }

    public void Destroy(bool immediately)
    {
        if (!_isWorking || _isDestroying)
            return;
        _isDestroying = true;
        try
        {
            if (immediately)
                Finish();
            else
                CoroutineUtility.StartCoroutine(EndLater());
        }
        catch (Exception e)
        {
            Log.Error($"[MgrBase.Destroy]e: {e}");
        }
    }

    IEnumerator EndLater()
    {
        yield return DoDestroyAsync();
        // DestroySync may have run during the wait, and DoDestroySync must not run again.
        if (!_isDestroyed)
            Finish();
    }

    void Finish()
    {
        DoDestroySync();
        (_isDestroying, _isDestroyed, _isWorking) = (false, true, false);
    }

    public void DestroySync()
    {
        DoDestroySync();
        _isDestroyed = true;
    }
}
