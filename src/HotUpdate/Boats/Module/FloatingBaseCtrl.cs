using HotUpdate.Application.Module.Floating.MVC.Model;

/// <summary>One thing that the boats do, from the page's opening to its end.</summary>
public abstract class FloatingBaseCtrl(FloatingMdu mdu)
{
    protected FloatingMdu FloatingMdu => mdu;
    protected FloatingModel Model => mdu.Model;
    protected FloatingCtrlGroup Ctrls => mdu.FloatingCtrlGroup;

    /// <summary>Until the page closes.</summary>
    protected Lifetime Life { get; } = new();

    /// <summary>In front.</summary>
    public bool Running { get; private set; } = true;

    public virtual void Init() { }
    public virtual void OnUpdate() { }
    public virtual void OnPause() => Running = false;
    public virtual void OnResume() => Running = true;

    public virtual void OnDispose()
    {
        Running = false;
        Life.End();
    }
}
