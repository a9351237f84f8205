/*
 * Names the prefab for each sort of bubble, all in one folder, to be handed to ResourcesMgr as
 * BubbleHolder does with PlayerBubblePath. The compiler can't check these strings: a prefab that
 * is moved or renamed without its entry here shows up only when that bubble is loaded.
 */
namespace App.Modules.Common.Player.Bubble;

/// <summary>The bubbles' templates.</summary>
public static class BubbleConfig
{
    /// <summary>
    /// Must keep its closing slash, because the file names are appended directly: PlayerBubblePath
    /// ends in "Bubble/PlayerBubble.prefab".
    /// </summary>
    public const string BubbleRootPath = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonItem/Bubble/";

    /// <summary>
    /// Fields, not constants, so they can't be used as case labels, attribute arguments or default
    /// parameter values.
    /// </summary>
    public static readonly string
        UnsupportedPath = BubbleRootPath + "BubbleUnsupported.prefab",
        PlayerBubblePath = BubbleRootPath + "PlayerBubble.prefab",
        PlayerNameBubblePath = BubbleRootPath + "BubblePlayerName.prefab",
        SmallCloudTextPath = BubbleRootPath + "BubbleSmallText.prefab",
        SmallPicturePath = BubbleRootPath + "BubbleSmallPicture.prefab",
        SmallInteractionPath = BubbleRootPath + "BubbleSmallInteraction.prefab",
        SmallEventPath = BubbleRootPath + "BubbleSmallEvent.prefab",
        TextPath = BubbleRootPath + "BubbleText.prefab",
        PicturePath = BubbleRootPath + "BubblePicture.prefab",
        InteractionPath = BubbleRootPath + "BubbleInteraction.prefab",
        SelectStatusPath = BubbleRootPath + "BubbleSelectStatus.prefab",
        FieldThemePath = BubbleRootPath + "BubbleFieldTheme.prefab",
        FieldRoomPath = BubbleRootPath + "BubbleFieldRoom.prefab",
        BubbleEventPath = BubbleRootPath + "BubbleEvent.prefab",
        BubbleContentSensitivePath = BubbleRootPath + "BubbleContentSensitive.prefab",
        ArrowPath = BubbleRootPath + "BubbleArrow.prefab",
        POIAvatarNameBubblePath = BubbleRootPath + "POIAvatarNameBubble.prefab",
        POIMapNameBubblePath = BubbleRootPath + "POIMapNameBubble.prefab",
        POIFootprintNameBubblePath = BubbleRootPath + "POIFootprintNameBubble.prefab",
        ShowOffRecomandBubblePath = BubbleRootPath + "ShowOffRecomandBubble.prefab",
        ActivityBubblePath = BubbleRootPath + "ActivityBubble.prefab",
        SquareSpaceChatBubble = BubbleRootPath + "SquareSpaceChatBubble.prefab";
}
