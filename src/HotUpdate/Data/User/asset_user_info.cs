using System;

namespace App.Data.Models;

/// <summary>One user as the servers describe it: card, current status, outfit.</summary>
public class asset_user_info : ICloneable
{
    public int is_me;
    public user_info user_info;
    public state_info state_info;
    public Equipments user_asset;
    public string update_version;

    public bool IsFrozen => user_info?.IsFrozen == true;
    public bool IsGlitch => user_info?.IsGlitch == true;

    public object Clone() => MemberwiseClone();
}

public class RequestUserDetailInfosMsg : asset_user_info;
