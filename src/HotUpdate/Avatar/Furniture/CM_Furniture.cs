/*
 * Ties a piece of furniture's data to its entity and tells when its skin is ready. Check passes
 * the first request on to the data, and Complete raises the flag and then calls the listeners.
 */
using System;

public class CM_Furniture : CM_Component
{
    bool isCheck;

    public DT_Furniture data { get; set; }
    public bool isSkinComplete { get; internal set; }
    public Action onSkinComplete;

    /// <summary>Seconds that the model is kept for the next one alike.</summary>
    public float skinCachTime { get; set; } = 10;

    /// <summary>
    /// data has to be set by the time this runs.
    /// </summary>
    public override void DoInit() => data.com = this;

    public override void Check()
    {
        if (isCheck)
            return;
        isCheck = true;
        isSkinComplete = false;
        data.OnChange(null);
    }

    public override void DoRelease()
    {
        data.Release();
        onSkinComplete = null;
    }

    internal void Complete()
    {
        isSkinComplete = true;
        onSkinComplete?.Invoke();
    }
}
