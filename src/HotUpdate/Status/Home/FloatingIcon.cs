using System;
using System.IO;

/// <summary>A picture of the user in a boat, for the way to the boats. Whoever dresses anew gets a new one.</summary>
public static class FloatingIcon
{
    const string XEventFloatingSnapShotUrl = "XEventFloatingSnapShotUrl";

    static string Kept => LocalStorage.GetString(RoomConst.FloatingIconPathKey) is { Length: > 0 } path && File.Exists(path) ? path : null;

    /// <summary>For the phone app.</summary>
    public static void TellHost(string path) => NativeManager.SendNativeEvent(XEventFloatingSnapShotUrl, new { iconUrl = path });

    /// <param name="callBack">Told the file, at once when there is one.</param>
    public static void LoadFloatingIcon(Lifetime life, SquareMdu mdu, Action<string> callBack)
    {
        if (Kept is { } path)
        {
            callBack(path);
            return;
        }
        if (DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out var me) && me?.GetEquipments() is { dress.Count: > 0 } worn)
            Snap(worn);
        else
            life.Fetch<AssetUserInfoMsg>(RequestMe.RequestUserDetailsPath, new AssetUserInfoMsg.RequestParam { show_self = true }, answer =>
            {
                if (answer.IsGood)
                    Snap(answer.Value.GetEquipments());
            }, byPost: true);

        void Snap(Equipments outfit)
        {
            PlazaFlotingIconSnap.UserAsset = outfit;
            SnapPlazaFloatingIcon(mdu, outfit?.dress is not { Count: > 0 }, callBack);
        }
    }

    /// <param name="isDefaultDress">Not to be kept: the user's own clothes aren't known yet.</param>
    public static void SnapPlazaFloatingIcon(SquareMdu squareMdu, bool isDefaultDress, Action<string> callBack)
    {
        string key = RoomConst.FloatingIconPathKey;
        var request = ImageRequest.CreateFloatingIcon($"{DataManager.GetMyUid()}_InitFloatingIcon_{TimeUtility.GetTimeStamp()}");
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.FloatingMainPanleIcon, request, picture =>
        {
            // The avatar in the boat is gone, and nobody leaves the page for it.
            SpareMemory.Ask();
            if (picture?.LocalImagePath is not { Length: > 0 } path || squareMdu is not { MduRunning: true })
                return;
            if (!isDefaultDress)
                LocalStorage.SetString(key, path);
            callBack?.Invoke(path);
        });
    }
}
