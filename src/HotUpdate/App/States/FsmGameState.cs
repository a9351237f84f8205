/// <summary>The coarse screens of the old bottom bar. Only its panels ask for them; nothing enters one at the start.</summary>
public static class FsmGameState
{
    public static void CreateState(Fsm<Game> fsm)
    {
        fsm.Register<GameStateLoading>();
        fsm.Register<GameStateLogin>();
        fsm.Register<GameStateSquare>();
        fsm.Register<GameStateAvatar>();
    }
}
