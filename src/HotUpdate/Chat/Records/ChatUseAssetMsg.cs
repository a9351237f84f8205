using System.Collections.Generic;

namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>The user picked something in the host's chat screen. Only the first content of the first item counts.</summary>
public class ChatUseAssetMsg
{
    public string profile, show_name_key;
    public List<Item_list> item_list;
    public string push_msg_key, card_id, nickName;
    public int actionCount;
    public string actionIcon;
    public bool is_show_loading;
    public int vip_type;
    public string card_type, thumb_path;
}

public class Item_list
{
    public List<Content_list> content_list;
    public string item_type;
}

public class Content_list
{
    public int use_type, type;
    public string id;
    public Tag tag;
}

public class Tag
{
    public int disposable;
    public string substance, min_uv;
}
