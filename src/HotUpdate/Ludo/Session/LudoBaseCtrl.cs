namespace KivoroGame;

/// <summary>A part of the open board game. What it begins on <see cref="Life"/> ends with the page.</summary>
public abstract class LudoBaseCtrl(LudoMdu mdu)
{
    protected LudoMdu LudoMdu => mdu;
    protected Lifetime Life => mdu.Life;

    /// <summary>When all others are there, too.</summary>
    public virtual void Init() { }

    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }

    /// <summary>Before the page's life ends.</summary>
    public virtual void OnDispose() { }
}
