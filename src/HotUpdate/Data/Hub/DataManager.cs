using System;
using System.Collections.Generic;

/// <summary>
/// The signed-in user, everyone seen so far, and the data that features share for the whole run.
/// A feature declares its module in a part of its own: <c>partial class DataManager { public NoteDataModule NoteDataModule { get; } = new(); }</c>
/// </summary>
public partial class DataManager : Singleton<DataManager>, IDataManager
{
    /// <summary>The room being shown.</summary>
    public string CurRoomSpaceId { get; set; }

    public GlobalModel GlobalModel { get; } = new();
    public MeModel MeModel { get; } = new();
    public UnityInitModel UnityInitModel { get; } = new();

    /// <summary>Null until the program has started.</summary>
    public InteractTableModel InteractTableModel { get; private set; }

    public Dictionary<string, AvatarInfo> TotalAvatarInfoDic { get; set; } = [];

    public void Init()
    {
        InitPersonalHomePage();
        InitAnchorAvatar();
        InteractTableModel = new();
        InitNotes();
    }

    // Written where the modules are.
    partial void InitPersonalHomePage();
    partial void InitAnchorAvatar();
    partial void InitNotes();
    partial void ClearAnchorAvatar();

    /// <summary>These and nobody else.</summary>
    public void SetToTalAvatarInfo(List<AvatarInfo> infos)
    {
        TotalAvatarInfoDic.Clear();
        foreach (var info in infos)
            SetAvatarInfo(info);
    }

    public void SetAvatarInfo(AvatarInfo info)
    {
        if (!string.IsNullOrEmpty(info?.uid))
            TotalAvatarInfoDic[info.uid] = info;
    }

    /// <summary>A copy: changes reach the hub only through <see cref="SetAvatarInfo"/>.</summary>
    public bool GetAvatarInfo(string uid, out AvatarInfo info)
    {
        bool known = TotalAvatarInfoDic.TryGetValue(uid ?? "", out var stored);
        info = stored?.Copy();
        return known;
    }

    /// <summary>Entries go only all together.</summary>
    public void DelAvatarInfo(string uid) { }

    public Dictionary<string, AvatarInfo> GetTotalAvatarInfoDic() => TotalAvatarInfoDic;

    /// <summary>Signs the user out.</summary>
    public void Reset()
    {
        try
        {
            MeModel.Reset();
            ClearAnchorAvatar();
        }
        catch (Exception e)
        {
            YLog.Error(e, "DataManager Reset");
        }
        TotalAvatarInfoDic.Clear();
    }

    public void OnRegister() { }

    public void OnUnRegister() { }
}
