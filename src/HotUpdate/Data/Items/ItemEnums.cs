/*
 * Names the card types, categories, use types and scenes by which the card classes choose their
 * path. The card types are texts that are compared exactly, case included, with cardType and
 * itemType. The categories are numbers that leave the enums through GetCategory and
 * GetCategoryOne, so renumbering a member changes what their callers receive.
 */
namespace App.Data.Models;

/// <summary>What kind of card or item it is, as the servers write it.</summary>
public static class UICardOrItemType
{
    public const string None = "None";
    public const string Free = "free";
    public const string Bag = "bag";
    public const string Vip = "vip";
    public const string Sku = "sku";
    public const string Suit = "suit";
    public const string Ship = "ship";
    public const string Collocation = "collocation";
    public const string UserSpace = "user_space";
    public const string OfficialSpace = "official_space";
    public const string Disable = "disable";
    public const string U3DCustom = "u3dCustom";
    public const string Activity = "activity";
    public const string Goods = "goods";
    /// <summary>
    /// TryGetPrice reports this one as kivergyPrice and unscaled, whereas a sku price is divided
    /// first.
    /// </summary>
    public const string BSku = "bsku";
    public const string Animation = "animation";
    public const string BagCouple = "bag_couple";
}

public enum CategoryOne
{
    None = 0, VirtualAvatar = 10, Motion = 12, Item = 13, ExteriorScene = 14, Sound = 15, Hardware = 16, Photo = 17, CubeSpace = 18, Vehicle = 19,
}

public enum ItemCategory
{
    /// <summary>
    /// Also the answer for a card without items, which makes GetCategory return 0.
    /// </summary>
    None = 0,
    FloorColor = 111,
    WallColor = 222,
    OutEnvColor = 333,
    SpaceAdd = 444,
    KnapsackDefaultItem = 445,
    LeftWallColor = 555,
    RightWallColor = 666,
    NewFloorColor = 777,
    CubeColor = 888,
    Dress = 1000,
    Ornament = 1301001,
    Furniture = 1302001,
    HangingObject = 1303001,
    Carpet = 1304001,
    InteractiveProp = 1305001,
    Flower = 1308001,
    Light = 1401001,
    ExternalEnvironment = 1402001,
    Weather = 1403001,
    BackgroundMusic = 1501001,
    LeftWall = 1601001,
    RightWall = 1601002,
    Wall = 1601003,
    NewFloor = 1602001,
    Floor = 1602002,
}

public enum ItemUseType
{
    /// <summary>One object can be used in several places.</summary>
    UseTypeApply = 0,
    UserTypeNotReuse = 1,
    UserTypeWithState = 2,
    /// <summary>
    /// Not 0, because 0 is UseTypeApply. GetItemUseType therefore has to name None itself when a
    /// card has no asset.
    /// </summary>
    None = 9,
}

/// <summary>
/// Asset is the default value of this type. GetGoodsIds takes whatever isn't Asset, so a new member
/// would count as goods there.
/// </summary>
public enum ItemIdType { Asset = 0, Custom = 99 }

public enum CampaginType { None, Discount }

public enum ObjectUseSceneType
{
    None = 0,
    PersonSpace = 1,
    PersonSpaceInteractPropSelf = 2,
    PersonSpaceInteractPropOther = 3,
    Gathering = 11,
    GatheringInteractPropSelf = 12,
    GatheringInteractPropOther = 13,
}
