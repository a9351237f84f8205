// What the error panel is to say. Put the record into the machine's arguments and ask for RoomErrorState, or call ShowError.
public static partial class RoomUtil
{
    public static bool IsFullScreen => DataManager.Instance.RoomDataModule.RoomSceneMsg?.CurrentIsFullScreen == true;

    static ScreenType CenterOr(ScreenType small) => IsFullScreen ? ScreenType.Center : small;

    public static RoomErrorStatePanelParams LoadFailed() => new() { LoadFailed = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsPrivate() => new() { IsPrivate = true, ScreenType = CenterOr(ScreenType.TopBig) };

    /// <summary>0 when the signed-in user blocked the other one, 1 the other way round.</summary>
    public static RoomErrorStatePanelParams IsBlock(int blockType) => new() { IsBlock = true, BlockType = blockType, ScreenType = CenterOr(ScreenType.TopBig) };

    public static RoomErrorStatePanelParams IsUpdateApp(string key) => new() { IsUpdateApp = true, LaguageKey = key, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsKickOut() => new() { IsKickOut = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsLater() => new() { IsLater = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsAccountStateError(AccountState state) => new() { AccountState = state };

    /// <summary>With the next frame.</summary>
    public static void ShowError(this CRoomStateMachine machine, RoomErrorStatePanelParams error)
    {
        if (machine != null)
            (machine.Args, machine.CurState) = ([error], BaseRoomStateMachine.StateType.RoomErrorState);
    }
}
