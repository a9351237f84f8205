/// <summary>Why a room can't be shown.</summary>
public class RoomErrorStatePanelParams
{
    public bool IsBlock;

    /// <summary>Of the room's owner.</summary>
    public AccountState AccountState = AccountState.Normal;
    public bool LoadFailed, IsPrivate, IsKickOut, IsLater;
    public ScreenType ScreenType;

    /// <summary>Nobody refused: as soon as the server answers again, so does the room.</summary>
    public bool IsPassing;
    public bool IsUpdateApp;

    /// <summary>The text for a program that is too old.</summary>
    public string LaguageKey;

    /// <summary>0 when the signed-in user blocked the other one, 1 the other way round.</summary>
    public int BlockType;
}
