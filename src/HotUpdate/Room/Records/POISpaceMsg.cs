/*
 * Holds the room of a map place together with its users, its posts and the covers of places.
 * POISpaceMsg is the outer record: its POISpaceInfo nests the room's contents, and the refresh
 * records carry a shorter form of the posts. The fields have no name attributes, so renaming one
 * also changes the key under which a JSON serializer finds it by default.
 */
using System.Collections.Generic;
using App.Data.Models;

/// <summary>A room at a place of the map, open to all, and what people left there.</summary>
public class POISpaceMsg
{
    public POISpaceInfo poi_space_info;
    public List<POISpaceCoverInfo> cover_list;
}

public class POISpaceInfo
{
    public string poi_space_id, title, describe;
    public bool is_pinned, is_creator;
    public string creator_userid;
    public int showoff_num;
    public string album_cover;
    public double lon, lat;
    public string country_code, geo_city, state;
    public List<POIDressInfo> user_info;
    public POIRoomInfoFocus space_data;
    public List<ShowOffInfo> show_off_list;
}

/// <summary>
/// Resembles IRoomInfo in content but doesn't implement it, so code written for that interface
/// can't take this record directly.
/// </summary>
public class POIRoomInfoFocus
{
    public int dataVersion, minCodeVersion;
    public string greeting_text, bot_userid, bot_assetid;
    public List<FurnitureInfo> AllFurnitureInfos;
    public List<RoomSpaceInfo> SpaceInfos;
    public List<UserAvatarInfo> UserAvatarInfos;
}

public class POIDressInfo
{
    public string userid, nickname, dress_data, brief_describe;
    public int follow_num, followed_num, follow_status;
    public string profile, notename;
}

/// <summary>
/// Repeats the id, title, flags, location and count of POISpaceInfo, but has no room contents,
/// users or posts.
/// </summary>
public class POISpaceCoverInfo
{
    public string poi_space_id, title, image;
    public bool is_pinned, is_creator;
    public double lat, lon;
    public int showoff_num;
}

/// <summary>
/// Spellings differ between these records: userid is user_id in ShowOffPoiRefresh, and nick_name is
/// nickname in POIDressInfo.
/// </summary>
public class ShowOffInfo
{
    public string userid, nick_name, show_off_id, dress_data, action_data, show_data, create_time, profile, brief_describe;
    public int follow_num, followed_num;
    public double lon, lat;
    public string country_code, geo_city, state;
    public int follow_status, stage_position;
    public string notename;
    public float rotate_angle;
    public long activity_id;
    public int privacy_status;
    public string activity_name, start_time, end_time, url_h5, bar_language_key, name_value, desc_value, bar_language_value;
}

public class PoiShowOffRefresh
{
    public string poi_space_id;
    public List<ShowOffPoiRefresh> show_off_list;
}

/// <summary>
/// Code that takes the base record accepts this one too, but doesn't see the user ids or the type.
/// </summary>
public class PoiShowOffRefreshV1 : PoiShowOffRefresh
{
    public List<string> off_userids;
    public int off_type;
}

/// <summary>
/// Has no follow counts, location or activity fields, so a ShowOffInfo filled from it alone lacks
/// them.
/// </summary>
public class ShowOffPoiRefresh
{
    public string show_off_id, user_id, show_data, action_data, create_time, dress_data;
    public int content_type, stage_position;
    public string nick_name;
    public int privacy_status;
}
