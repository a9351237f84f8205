public class GameStateLoading : State<Game>
{
    public override int GetStateType() => 0;
}
