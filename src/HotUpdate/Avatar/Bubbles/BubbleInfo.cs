/*
 * Carries the plain data that says what a bubble shows: its kind, the post's type, the name
 * plate's contents and the module it belongs to. BubbleInfo is a struct, so assigning it copies
 * the fields, while NameInfo, contentProvider and Parame still lead to the same objects. Nothing
 * here checks a field: a default BubbleInfo reads as a PlayerName bubble of module None with a
 * null NameInfo.
 */
namespace App.Modules.Common.Player.Bubble;

public enum BubbleType
{
    PlayerName, SmallCloudText, SmallPicture, SmallInteraction, SmallEvent, Text, Picture, Interaction, SelectStatus, FieldTheme,
    Arrow, Unsupported, Event, ContentSensitive,
}

/// <summary>The feature that shows a bubble.</summary>
public enum BubbleModuleEnum { None, AR, Map, DovSpace, BuzzSituation, Square }

/// <summary>Looks of a name plate.</summary>
public enum Style { None, Far, Near }

public enum BubbleEventType { UnInteraction, Interaction }

/// <summary>What a bubble is to show.</summary>
public struct BubbleInfo
{
    public BubbleType BubbleType;
    public PostDataType Type;
    public PlayerNameModel NameInfo;
    public IBubbleContextProvider contentProvider;
    public bool Interactable;
    public BubbleModuleEnum OriginModule;
    public bool IsSelectArrow;
    public object Parame;
}

public class PlayerNameModel
{
    public string uid;
    public AvatarInfo avatarInfo;
    public bool ShowFriendIcon, ShowMsgIcon, ShowPlayerTag;
    public string NickName;
    public bool IsBff;
    public bool ShowTag, Online;
    public ISquareItemBase SquareItemBase;
    /// <summary>
    /// Far unless set, although the enum's own zero value is None.
    /// </summary>
    public Style Style = Style.Far;
}

public class BubbleCreationOptions(BubbleModuleEnum bubbleModule)
{
    public BubbleModuleEnum bubbleModule = bubbleModule;
    public string FromPage;
    public bool isContentSensitive;
}
