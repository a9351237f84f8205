using System.Collections.Generic;

namespace App.Data.Models;

public class BaseInfo : DataCloneable
{
    /// <summary>The server's record that the rest was made from.</summary>
    public asset_user_info assetInfo;
}

/// <summary>A user as the features see one. The hub hands out copies.</summary>
public class AvatarInfo : BaseInfo
{
    public string uid;
    public string name;
    public int sex;
    public bool isMe;
    public bool newUser;
    public StatusInfo statusInfo = new();
    public DressupInfo dressupInfo = new();
    public AccountState accountState;
    public AvatarVipType vipType;
    public bool isBFF;
    public string avatarUrl;
    public List<user_info.Tag> tags;
    public int privacy_area_status;
    public List<user_info.EffectStackItem> effectItems;

    public string GetDisplayName() => name;

    public AvatarInfo Copy() => (AvatarInfo)Clone();

    public override object Clone()
    {
        var copy = (AvatarInfo)base.Clone();
        copy.statusInfo = CloneIt(statusInfo);
        copy.dressupInfo = CloneIt(dressupInfo);
        copy.assetInfo = (asset_user_info)assetInfo?.Clone();
        return copy;
    }
}
