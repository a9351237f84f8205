using System.Collections.Generic;

/// <summary>A page of stickers that the phone app wants.</summary>
public class DollStickerEntity
{
    public List<SnapShotShareData.OneDollStickerEntity> list { get; set; }
    public string cdn_domain { get; set; }
    public int last_id { get; set; }

    /// <summary>Its tab.</summary>
    public int type_id { get; set; }
    public string config_table_name { get; set; }
}

public partial class SnapShotShareData
{
    public class OneDollStickerEntity
    {
        public string photo_id, asset_id, file_path, timeline_name;
        public int config_id, type_id;
        public float timeline_initialize_time;

        /// <summary>Another picture each time it changes.</summary>
        public long update_at;
    }
}
