/*
 * Shows the loading form for as long as the state lasts: opened synchronously on entering, closed
 * on leaving.
 */
using framework.ui;

public class GameStateLoading : State<Game>
{
    public override int GetStateType() => 0;

    public override void OnEnter(Game owner, object data)
    {
        base.OnEnter(owner, data);
        UIMgr.Instance.OpenForm<UILoading>(loadType: framework.resourcemgr.E_ResLoadType.Sync);
    }

    public override void OnExit(Game owner) => UIMgr.Instance.CloseForm<UILoading>();
}
