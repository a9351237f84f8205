namespace KivoroFramework;

public interface IState<T>
{
    /// <summary>Written by the machine.</summary>
    T StateType { get; set; }

    /// <summary>Never asked by <see cref="StateMachine{T}"/>.</summary>
    bool CanEnter();

    void Enter(params object[] args);
    void Exit();
    void Update();
}
