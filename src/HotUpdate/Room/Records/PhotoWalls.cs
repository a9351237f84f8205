using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

public class PhotoWallInfo
{
    public int num;
    public string title;
    public int max = 100;

    /// <summary>Pinned ones first.</summary>
    public List<PhotoWallImage> image_list;
}

public class PhotoWallImage
{
    /// <summary>While a picture is on its way to the server.</summary>
    public const string LocalId = "-1";

    /// <summary>Not 0 for a pinned one.</summary>
    public int is_top;

    /// <summary>Only this program sets it: a reply could name any file of this device.</summary>
    [JsonIgnore] public bool isLocalPath;
    public string image_id;

    /// <summary>Pictures take turns in two places of the wall's material.</summary>
    public bool isUsedTextureA;
    public string image_url;
}

/// <summary>For the owner's profile.</summary>
public class PostPhotoWallInfo
{
    /// <summary>The wall hangs in the room.</summary>
    public bool isUsedPhotoWall;
    public string spaceId, wallId, title;

    /// <summary>The first three.</summary>
    public List<string> image_list;
    public int num;
}

/// <summary>A cube with this wall is being dragged.</summary>
public class PhotoWallSpaceInfo
{
    public int spaceIndex, wallIndex;
    public string wallId, spaceId;
    public Cells pos;
}
