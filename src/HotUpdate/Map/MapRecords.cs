using System.Collections.Generic;

namespace NativeMap;

/// <summary>How near the host's map is; the numbers are those of <see cref="MapState"/>.</summary>
public enum MapUIState { FAR_VIEW, MEDIUM_VIEW, CLOSE_VIEW, FOCUS }

/// <summary>What the map shows now, and which of it one looks at.</summary>
public class MapItems
{
    public MapUIState current_mapui_state;
    public List<POIData> poi_space_list;
    public List<SingleShowOffData> showoff_list;
    public int type;
    public string id;
    public Sky sky;

    /// <summary>Over the part of town in the middle.</summary>
    public class Sky
    {
        public string weather;
        public bool rainbow, tyndall_effect;
        public int hour = 12;
    }
}

/// <summary>A place where people gather.</summary>
public class POIData
{
    public string poi_space_id, title;
    public int showoff_num;
    public bool is_pinned, is_creator;
    public POIContainer container;
    public string container_image;
    public double lon, lat;
    public ShowoffFlag showoff_flag;
    public List<UserInfo> user_info;
    public List<FurnitureInfo> all_furniture_infos;
    public List<ShowOff> show_off_list;
    public string uniquely_id;

    public class POIContainer
    {
        public string topic, asset_id, object_id;
        public int kind;
    }

    public class ShowoffFlag
    {
        public string userid, nickname, apose;
    }

    public class UserInfo
    {
        public string userid, nickname, dress_data;
        public List<string> own_furniture_id;
        public int avatar_anim_index;
        public Dictionary<string, InteractByParam> interacted_by;
        public Dictionary<string, HoldWithParam> hold_with;
        public Dictionary<string, PersistentAnimationParam> persistent_anim;
        public Dictionary<string, PoseAnimationParam> pose_anim;
    }

    public class ShowOff
    {
        public string userid, nickname, show_off_id, action_data, show_data, dress_data;
        public int index;
        public string create_time;
    }
}

/// <summary>Where each item lies on the screen, in pixels from the top left. An item that isn't named is out of sight.</summary>
public class MapItemPositions
{
    public List<MapItemPosition> map_screen_point;

    public class MapItemPosition
    {
        public string uniquely_id;
        public float screen_x, screen_y;
    }
}

/// <summary>What was said at a place, after one has said something there.</summary>
public class ShowoffRetOfPOICloseView
{
    public List<POIData.ShowOff> show_off_list;
}

/// <summary>Whom one looks at, and where that is.</summary>
public readonly record struct FocusData(ItemViewBase.ItemType Type, string Id, double Lon, double Lat);

public class BelongPOI
{
    public POIData near_poi;
}

public class Click
{
    public float screen_x, screen_y;
}
