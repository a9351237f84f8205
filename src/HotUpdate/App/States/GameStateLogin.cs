public class GameStateLogin : State<Game>
{
    public override int GetStateType() => 2;
}
