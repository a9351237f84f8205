/// <summary>One concern of a visit to the surprise boxes.</summary>
public abstract class BlindBoxBaseCtrl(BlindBoxMdu mdu)
{
    public BlindBoxMdu BlindBoxMdu = mdu;

    /// <summary>
    /// Init and OnDispose must be written by a controller; the hooks between them are optional.
    /// BlindBoxCtrlGroup passes these calls on.
    /// </summary>
    public abstract void Init();
    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }
    public abstract void OnDispose();
}

/// <summary>
/// Does nothing in its hooks, yet holds the first place in BlindBoxCtrlGroup's order.
/// </summary>
public class BlindBoxDataCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    public override void Init() { }
    public override void OnDispose() { }
}

public abstract class BlindBoxBaseView : Behaviour
{
    [Runtime] public BlindBoxMdu BlindBoxMdu;

    /// <summary>
    /// An override must call this, or BlindBoxMdu stays unset.
    /// </summary>
    public virtual void Init(BlindBoxMdu mdu) => BlindBoxMdu = mdu;
    public virtual void OnShow() { }
    public virtual void OnHide() { }
    public virtual void OnDispose() { }
}
