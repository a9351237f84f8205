/*
 * Shows the login form while the state lasts, opening it synchronously on entering and closing it
 * on leaving; its number comes from E_GameState.
 */
using framework.ui;

public class GameStateLogin : State<Game>
{
    public override int GetStateType() => (int)E_GameState.Login;

    public override void OnEnter(Game owner, object data)
    {
        base.OnEnter(owner, data);
        YLog.Debug("enter login state");
        UIMgr.Instance.OpenForm<UILogin>(loadType: framework.resourcemgr.E_ResLoadType.Sync);
    }

    public override void OnExit(Game owner) => UIMgr.Instance.CloseForm<UILogin>();
}
