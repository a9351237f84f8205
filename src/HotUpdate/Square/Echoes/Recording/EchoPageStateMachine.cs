/// <summary>Where an <see cref="EchoPage"/> is.</summary>
public class EchoPageStateMachine : StateMachine<EchoPageStateMachine.StateType>
{
    public enum StateType { EchoNoneState, EchoRecordState, EchoListState }

    public EchoPageStateMachine() : base(StateType.EchoNoneState)
    {
        AddState(StateType.EchoNoneState, new EchoNoneState());
        AddState(StateType.EchoRecordState, new EchoRecordState());
        AddState(StateType.EchoListState, new EchoListState());
    }
}

public abstract class EchoPageState : IState<EchoPageStateMachine.StateType>
{
    public EchoPageStateMachine.StateType StateType { get; set; }
    public bool CanEnter() => true;
    public virtual void Enter(params object[] args) { }
    public virtual void Update() { }
    public virtual void Exit() { }
}

public class EchoNoneState : EchoPageState;

/// <summary>The user answers the post.</summary>
public class EchoRecordState : EchoPageState
{
    public override void Enter(params object[] args)
    {
        // Args that don't begin with a CreateParam leave the recorder closed, though the machine
        // is in this state.
        if (args is not [EchoRecordModule.CreateParam param, ..])
            return;
        // Set before OpenWorld, because the world builds its avatars and its publishing request
        // from squareShowOffInfo.
        var world = Game.EchoRecordWorld;
        (world.m_recordType, world.squareShowOffInfo, world.m_InType) = ((int)param.echoRecordType, param.squareShowOffInfo, param.type);
        world.OpenWorld();
    }
}

/// <summary>The post among its answers, on a square of its own.</summary>
public class EchoListState : EchoPageState
{
    SquareMdu _mapSquareMdu;
    ShowoffRetOfSingleShowoff showoffRetOfSingleShowoff;
    /// <summary>
    /// Keeps Enter from resuming a square that is already resumed; OnPause clears it.
    /// </summary>
    bool isResume;

    /// <summary>Without a post the last one comes back.</summary>
    public override void Enter(params object[] args)
    {
        // Pop enters without args, and the data of the last visit is used again; Exit leaves it in
        // place for that.
        if (args.Length > 0)
            showoffRetOfSingleShowoff = args[0] as ShowoffRetOfSingleShowoff;
        else if (showoffRetOfSingleShowoff?.show_off_list is { Count: > 1 } posts)
            // The user's answer has its own place among the others by now.
            posts.RemoveRange(1, posts.Count - 1);
        if (showoffRetOfSingleShowoff is not { show_off_list: [{ } post, ..] } shown)
        {
            YLog.Error("There is no post to show with its echoes");
            return;
        }
        string id = SquareConstant.EchoSquareModuleFlag + post.show_off_id + SquareClusterMgr.Instance.GetCount(SquareMduType.ShowOffSquare);
        // The new id counts only when there is no square yet; entering again without Exit keeps
        // the old square and gives it the new data.
        _mapSquareMdu ??= SquareClusterMgr.Instance.CreateSquareMdu(id, SquareMduType.ShowOffSquare, shown);
        if (_mapSquareMdu == null)
            return;
        _mapSquareMdu.Model.showOffInfo = shown;
        if (args.Length == 0)
            shown.echo_type = EchoType.echolist;
        // The page's OnResume reaches this state only while it is the current one, and may have
        // run before the post arrived, so the state resumes itself on entry.
        if (!isResume)
            OnResume();
    }

    public void OnResume()
    {
        if (_mapSquareMdu == null)
            return;
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.echo_page);
        _mapSquareMdu.OnResume();
        isResume = true;
    }

    public void OnPause()
    {
        isResume = false;
        _mapSquareMdu?.OnPause();
    }

    public override void Exit()
    {
        if (_mapSquareMdu is not { } square)
            return;
        // imInfo is cleared and the square paused while the field still holds it. The field is
        // emptied before disposal, so nothing called from there reaches the old square through it,
        // and the next Enter makes a new one.
        SetImInfo(null);
        OnPause();
        _mapSquareMdu = null;
        SquareClusterMgr.Instance.DisposeSquareMdu(square.UniqueId);
    }

    /// <summary>What a chat asked to see.</summary>
    public void SetImInfo(HotUpdate.Application.NAModuleManage.EchoSquareImModuleEntry.EchoSquare2 imInfo)
    {
        if (_mapSquareMdu is { Model: { } model })
            model.imInfo = imInfo;
    }
}
