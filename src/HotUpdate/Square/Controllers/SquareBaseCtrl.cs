/// <summary>One concern of a square, from its beginning to its end.</summary>
public abstract class SquareBaseCtrl(SquareMdu mdu)
{
    public readonly SquareMdu SquareMdu = mdu;

    public bool Running { get; set; } = true;

    public abstract void Init();
    public virtual void OnUpdate() { }
    public virtual void OnPause() => Running = false;
    public virtual void OnForeground() { }
    public virtual void OnResume() => Running = true;
    public abstract void OnDispose();
}
