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

    /// <summary>Whoever has no outfit gets the default one, and keeps it.</summary>
    public Equipments GetEquipments() =>
        user_asset?.dress is { Count: > 0 } ? user_asset : user_asset = DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass().property_list;

    /// <returns>Whether it is another outfit than before.</returns>
    public bool SetEquipments(Equipments equipments)
    {
        bool isOther = Json.Write(equipments).Md5() != Json.Write(user_asset).Md5();
        user_asset = equipments;
        return isOther;
    }

    public object Clone() => MemberwiseClone();
}

public class RequestUserDetailInfosMsg : asset_user_info;
