/*
 * Plain classes for messages about the signed-in user, the global configuration and the friends'
 * accounts. Where no attribute names the JSON member, the field's own name does, so renaming such
 * a field breaks reading. LocalUserInfoMsg is also what MeModel stores on the device.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>What the host knows about the signed-in user.</summary>
public class LocalUserInfoMsg
{
    public string userid;
    public string nickname;
    public int user_status;
    public string region;
    public string birthday;
}

public class LocalUserAccountStatus
{
    public int user_status;
}

public class EcoSystemStateMsg
{
    public bool ecoSystemEnable;
}

public class VipSwitchMsg
{
    public bool vipSwitch;
}

public class VipInfoMsg
{
    public int vipType;
}

public class GlobalConfig
{
    public U3DGlobalConfig global;
}

public class U3DGlobalConfig
{
    /// <summary>
    /// The attribute fixes the JSON name, so the field itself can be renamed.
    /// </summary>
    [JsonProperty("enter_showoff_max_count")] public int enterShowoffMaxCount;
}

public class FriendsUserAccountStatus
{
    public List<DataItem> data;
}

public class DataItem
{
    public string userid;
    public string friends_userid;
    public string nickname;
    public string profile;
    public int friends_status;
}
