/*
 * Gives names to what a placed thing in a room does and to the menus of the room editor.
 */
namespace App.Data.Models;

/// <summary>What a thing does beside standing there.</summary>
public enum FunctionType
{
    /// <summary>
    /// Numbers are implied by position, from None = 0 to Block = 22, so a name put in the middle
    /// shifts those after it.
    /// </summary>
    None, PlayAni, PlaySound, PhotoFrame, Poster, Switch, Palette, ColorCube, video, Lullen, TextBoard, PhotoBoard, PicBoard, WordBoard,
    InteractiveWall, PicWall, VideoWall, TextWall, ScrollHanging, DailyItem, MusicContainer, PhotoWall, Block,
}

public enum RoomEditorMenuType
{
    /// <summary>
    /// A field left unset holds 0, which has no name here and isn't None.
    /// </summary>
    None = -1, Vip = 17, TempFitting = 18, PersonalityDisplay = 26,
    Style = 101, SoftFurnishings = 102, HardFurnishings = 103, SoftAll = 104, HardAll = 105, Dress = 106, Light = 108, LeftWall = 109, RightWall = 110,
    NewFloor = 111, ExternalEnvironment = 112, OfficeStyle = 113, EnvAll = 114, Climate = 115, Atmosphere_Light = 116, Atmosphere_Cliamte = 117,
    Atmosphere_All = 118, Bag = 2003, Flower = 2004,
}
