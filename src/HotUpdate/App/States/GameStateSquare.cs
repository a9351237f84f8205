/// <summary>
/// Answers to state number 4 and only logs that it was entered.
/// </summary>
public class GameStateSquare : State<Game>
{
    public override int GetStateType() => 4;

    public override void OnEnter(Game owner, object data)
    {
        base.OnEnter(owner, data);
        YLog.Debug("enter square state");
    }
}
