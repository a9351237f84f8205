/*
 * Runs numbered states for one owner: Register fills the map, ChangeState moves between states and
 * DoUpdate passes the frame to the current one. Every change goes through Change, which asks the
 * new state, exits the old one and enters the new. The numbers of entered states form a trail that
 * BackToLastState follows backwards.
 */
using System.Collections.Generic;

namespace framework.common;

/// <summary>
/// States by number that know the object they belong to, with a way back. Unlike StateMachine it asks a state before entering it,
/// and ignores a change to the current state unless forced.
/// </summary>
public class Fsm<T>
{
    const int maxState = 15;

    readonly Dictionary<int, State<T>> _stateMap = [];
    /// <summary>
    /// Oldest first; a forced re-entry adds the same number again.
    /// </summary>
    readonly List<int> stateStack = [];
    T _owner;
    /// <summary>
    /// -1 stands for no state yet.
    /// </summary>
    int _curStateIndex = -1, _preStateIndex = -1;

    public static Fsm<T> Create(T owner) => new() { _owner = owner };

    /// <summary>Answers the state that is registered under the new one's id.</summary>
    public State<T> Register<S>() where S : State<T>, new()
    {
        var state = new S();
        int type = state.GetStateType();
        if (_stateMap.TryGetValue(type, out var registered))
        {
            YLog.Error($"state has contain state type{typeof(S).FullName},stateType={type} in Fsm<T>::Register");
            return registered;
        }
        // Set before Init, so that Init can already reach the machine; the owner comes only with
        // OnEnter.
        state.Fsm = this;
        state.Init();
        _stateMap.Add(type, state);
        return state;
    }

    public virtual void DoUpdate(float deltaTime) => GetCurState()?.OnUpdate(_owner, deltaTime);

    public virtual void ChangeState(int stateIndex, object data = null, bool force = false) => Change(stateIndex, data, force, false);

    public virtual int GetCurStateIndex() => _curStateIndex;

    public virtual int GetPreStateIndex() => _preStateIndex;

    public State<T> GetCurState() => _stateMap.GetValueOrDefault(_curStateIndex);

    public void BackToLastState()
    {
        if (stateStack.Count > 0)
            stateStack.RemoveAt(stateStack.Count - 1);
        // From the trail 1, 2, 3 the 3 is dropped and 2 is entered with null data. It is on the
        // trail already, so back keeps Change from adding it twice, and force leaves the previous
        // index alone.
        if (stateStack.Count > 0)
            Change(stateStack[^1], null, true, true);
    }

    public void ExitCurrentState() => GetCurState()?.OnExit(_owner);

    void Change(int stateIndex, object data, bool force, bool back)
    {
        if (!_stateMap.TryGetValue(stateIndex, out var state))
        {
            YLog.Error($"can not find state:{stateIndex}");
            return;
        }
        // Asked before anything changes, so a refusal leaves the current state running without an
        // OnExit.
        if (!state.BeforeEnterCheck(_owner))
            return;
        if (GetCurState() is { } current)
        {
            // A forced change to the same state skips OnExit and only enters it again.
            if (_curStateIndex != stateIndex)
                current.OnExit(_owner);
            else if (!force)
                return;
            if (!force)
                _preStateIndex = _curStateIndex;
        }
        // Set before OnEnter, so that the state finds itself current there.
        _curStateIndex = stateIndex;
        state.data = data;
        state.OnEnter(_owner, data);
        if (back)
            return;
        // At 15 entries the oldest goes, which limits how far back the trail leads.
        if (stateStack.Count >= maxState)
            stateStack.RemoveAt(0);
        stateStack.Add(stateIndex);
    }
}
