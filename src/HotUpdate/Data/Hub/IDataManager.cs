using System.Collections.Generic;

/// <summary>The hub as its users see it. Features add their modules beside <see cref="DataManager"/>'s.</summary>
public partial interface IDataManager
{
    string CurRoomSpaceId { get; set; }
    GlobalModel GlobalModel { get; }
    MeModel MeModel { get; }
    UnityInitModel UnityInitModel { get; }

    void Init();
    void SetToTalAvatarInfo(List<AvatarInfo> infos);
    void SetAvatarInfo(AvatarInfo info);
    bool GetAvatarInfo(string uid, out AvatarInfo info);
    void DelAvatarInfo(string uid);
    void Reset();
    void OnRegister();
    void OnUnRegister();
}
