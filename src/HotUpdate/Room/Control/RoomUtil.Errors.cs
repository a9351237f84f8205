/*
 * Builds the records that tell the room's error panel what to say and where to stand. ErrorOf
 * picks one from a server code, or falls back on the record its caller supplies. ShowError hands a
 * record to the room's state machine, which then goes to its error state. The position depends on
 * IsFullScreen at the moment a record is built, so build it when it is needed and don't keep it.
 */
using Code = ServiceBusCaller.ErrorCode;

// What the error panel is to say. Put the record into the machine's arguments and ask for RoomErrorState, or call ShowError.
public static partial class RoomUtil
{
    /// <summary>
    /// Without a scene message the comparison with true fails, so the room counts as not full
    /// screen.
    /// </summary>
    public static bool IsFullScreen => DataManager.Instance.RoomDataModule.RoomSceneMsg?.CurrentIsFullScreen == true;

    /// <summary>
    /// Full screen overrides the position each error would otherwise choose.
    /// </summary>
    static ScreenType CenterOr(ScreenType small) => IsFullScreen ? ScreenType.Center : small;

    public static RoomErrorStatePanelParams LoadFailed() => new() { LoadFailed = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsPrivate() => new() { IsPrivate = true, ScreenType = CenterOr(ScreenType.TopBig) };

    /// <summary>0 when the signed-in user blocked the other one, 1 the other way round.</summary>
    public static RoomErrorStatePanelParams IsBlock(int blockType) => new() { IsBlock = true, BlockType = blockType, ScreenType = CenterOr(ScreenType.TopBig) };

    public static RoomErrorStatePanelParams IsUpdateApp(string key) => new() { IsUpdateApp = true, LaguageKey = key, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsKickOut() => new() { IsKickOut = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsLater() => new() { IsLater = true, ScreenType = CenterOr(ScreenType.Top) };
    public static RoomErrorStatePanelParams IsAccountStateError(AccountState state) => new() { AccountState = state, ScreenType = CenterOr(ScreenType.TopBig) };

    /// <summary>With the next frame.</summary>
    public static void ShowError(this CRoomStateMachine machine, RoomErrorStatePanelParams error)
    {
        // Args is assigned before CurState, so the error state finds its record when it begins.
        // Without a machine nothing happens.
        if (machine != null)
            (machine.Args, machine.CurState) = ([error], BaseRoomStateMachine.StateType.RoomErrorState);
    }

    /// <param name="other">For what has no words of its own.</param>
    public static RoomErrorStatePanelParams ErrorOf(int code, string key, RoomErrorStatePanelParams other) => (Code)code switch
    {
        Code.NeedUpdateAppToOpenRoom => IsUpdateApp(key),
        Code.ByRoomUserKickOut => IsKickOut(),
        Code.BlockFriends => IsBlock(1),
        Code.PrivateUser => IsPrivate(),
        Code.SelfBlockFriend => IsBlock(0),
        _ => other.Passing(PatientCall.IsPassing(new() { code = (Code)code })),
    };

    /// <summary>
    /// Writes into the record it is given and returns that same one. ErrorOf therefore marks its
    /// caller's record, and only for codes that have no record of their own.
    /// </summary>
    static RoomErrorStatePanelParams Passing(this RoomErrorStatePanelParams error, bool isPassing)
    {
        error.IsPassing = isPassing;
        return error;
    }

    /// <summary>
    /// Being offline is taken as passing outright, with no code to ask PatientCall about.
    /// </summary>
    public static RoomErrorStatePanelParams IsOffline() => LoadFailed().Passing(true);

    /// <summary>The couple's room came or went.</summary>
    public static void ShowSpaceChangedCodeTips(int code)
    {
        // Only 1, 2 and 3 have a text; any other code leaves the key null and shows nothing.
        string key = code switch
        {
            1 => "mine_kzone_toast_brokeup_nospace", 2 => "mine_kzone_toast_nozone", 3 => "mine_kzone_toast_exchanged_hidespace", _ => null,
        };
        if (key != null)
            UIManager.Instance.ShowMessageWithKey(key);
    }
}
