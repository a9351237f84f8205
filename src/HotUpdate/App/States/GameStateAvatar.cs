/// <summary>
/// Answers to state number 5 and only logs that it was entered.
/// </summary>
public class GameStateAvatar : State<Game>
{
    public override int GetStateType() => 5;

    public override void OnEnter(Game owner, object data)
    {
        base.OnEnter(owner, data);
        YLog.Debug("enter avatar state");
    }
}
