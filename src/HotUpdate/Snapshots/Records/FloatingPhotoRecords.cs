using System;
using System.Collections.Generic;
using App.Data.Models;

/// <summary>A picture of two users who met on a boat, to be taken.</summary>
public class FloatingGeneratePhotoData
{
    /// <summary>Their meeting; names the picture when the photo has no id.</summary>
    public string FloatingId;

    public long ct;
    public FloatingPhotoData photo;
}

public class FloatingPhotoData
{
    public string photo_id, photo_desc;
    public FloatingPhotoResData art_res;
    public List<FloatingPhotoSeatData> seats;
}

/// <summary>The scene of the picture.</summary>
public class FloatingPhotoResData
{
    public string asset_id, file_url;
}

public class FloatingPhotoSeatData
{
    public string userid;
    public int seat_index;

    /// <summary>Packed.</summary>
    public string user_dress;

    public FloatingPhotoAniNameData ani_name;

    Equipments _dressData;

    /// <summary>Null when it can't be read.</summary>
    [Newtonsoft.Json.JsonIgnore]
    public Equipments DressData
    {
        get => _dressData ??= PackedOutfit.Read(user_dress);
        set => _dressData = value;
    }
}

public class FloatingPhotoAniNameData
{
    public string head_anim, body_anim;
}

/// <summary>A picture that waits for its turn.</summary>
public class FloatingPhotoLocalData
{
    public FloatingGeneratePhotoData photoData;

    /// <summary>Gets the picture's path.</summary>
    public Action<string> callback;
}

public class FloatingPhotoFileData
{
    public bool success;
    public string errorMsg, photoId, path;
}
