/*
 * Builds the menu cards that need no server answer. Of picks them by menu type, and RoomEditMod
 * adds them to a menu's list when that menu's data is set. The cards are made anew on each call,
 * so a change to one doesn't reach another menu.
 */
using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>Cards that menus have without the server: colours for what every room has, its usual weather and light, and to keep a look.</summary>
static class DefaultCards
{
    /// <summary>
    /// A menu type that isn't named here gets an empty sequence, not null, so callers can add the
    /// result without a check.
    /// </summary>
    public static IEnumerable<BaseUIItemInfo<BaseItemInfo>> Of(RoomEditorMenuType menu) => menu switch
    {
        RoomEditorMenuType.Style => [KeepLook()],
        RoomEditorMenuType.Light or RoomEditorMenuType.Atmosphere_Light => [UsualLight()],
        RoomEditorMenuType.LeftWall => [Colour(ItemCategory.LeftWallColor)],
        RoomEditorMenuType.RightWall => [Colour(ItemCategory.RightWallColor)],
        RoomEditorMenuType.NewFloor => [Colour(ItemCategory.NewFloorColor)],
        RoomEditorMenuType.ExternalEnvironment => [Colour(ItemCategory.OutEnvColor)],
        RoomEditorMenuType.Climate or RoomEditorMenuType.Atmosphere_Cliamte => [UsualWeather()],
        RoomEditorMenuType.Atmosphere_All => [UsualWeather(), UsualLight()],
        _ => [],
    };

    /// <summary>
    /// Its content is of type Custom, which keeps it out of RoomEditMod's store of known assets.
    /// </summary>
    static SpaceAssetUIItem KeepLook() => new()
    {
        cardId = nameof(ItemCategory.SpaceAdd), cardType = UICardOrItemType.U3DCustom,
        itemList = [new() { contentList = [new() { id = nameof(ItemCategory.SpaceAdd), type = ItemIdType.Custom, categoryThree = ItemCategory.SpaceAdd }] }],
    };

    /// <summary>
    /// A colour has no asset, so the category's name serves as its id.
    /// </summary>
    static AssetUIItem Colour(ItemCategory category) => Applied(category.ToString(), category, null, null);
    static AssetUIItem UsualWeather() => Applied(RoomConst.weather_01_mod().Item1, ItemCategory.Weather, "local_climate", UICardOrItemType.Free);
    static AssetUIItem UsualLight() => Applied(RoomConst.room_default_light().Item1, ItemCategory.Light, "local_default", UICardOrItemType.Free);

    // Everybody has one.
    static AssetUIItem Applied(string id, ItemCategory category, string picture, string itemType) => new()
    {
        cardId = id, cardType = UICardOrItemType.U3DCustom, thumbPath = picture,
        itemList =
        [
            new()
            {
                itemType = itemType,
                contentList =
                [
                    new()
                    {
                        // Tag and category name make the same id that RoomConst gives to the
                        // default object: Weather becomes "default_Weather", which equals
                        // WeatherObjectId. Both sides must keep this form for the card to match
                        // what stands in the room.
                        id = id, categoryThree = category, useType = ItemUseType.UseTypeApply,
                        objectList = [new() { objectId = RoomConst.DefaultObjectIdTag + category }],
                    },
                ],
            },
        ],
    };
}
