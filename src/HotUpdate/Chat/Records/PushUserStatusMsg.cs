using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Modules.Common.Helper.IM;

/// <summary>The signed-in user's account state has changed. Senders use either key.</summary>
public class PushUserStatusMsg
{
    public string uid;
    public int accountState;

    [JsonProperty] string user_id { set => uid = value; }
    [JsonProperty] int user_status { set => accountState = value; }
}

/// <summary>The signed-in user's stacked effects have changed.</summary>
public class PushUserStatusUpdateMsg
{
    public string uid;
    public List<user_info.EffectStackItem> EffectStackItems;

    [JsonProperty] string user_id { set => uid = value; }
    [JsonProperty] List<user_info.EffectStackItem> effect_stack { set => EffectStackItems = value; }
}

/// <summary>Something that the host may leave out when the connection is busy.</summary>
public class PushCompressibleOnlineContentMsg
{
    public string type, data;
}
