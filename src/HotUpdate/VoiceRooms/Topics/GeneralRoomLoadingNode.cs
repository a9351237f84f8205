/*
 * Takes a room from entry to its main node. It asks for the resource configuration, compares
 * versions, downloads missing bundles, loads them and builds the stage; each step starts the next,
 * and a failed download or load offers a retry that begins again at the configuration. Once all is
 * loaded, kivChatLoaded opens the gate for the room message, whose arrival sets up game and seats
 * and pushes the main node. The long steps check Life, since the node may end while they wait. The
 * time shown and the bytes fetched are kept for the reports in OnDestroy.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

/// <summary>Fetches what the room needs. It is over with the first word of who is there that comes afterwards.</summary>
public class GeneralRoomLoadingNode : GeneralRoomBaseBusinessNode
{
    public enum RetryType { None, Load }

    const string Loaded = "XUnityKivChatLoaded";
    /// <summary>
    /// Download is the share of the bar that the download fills: it moves from 0 to 0.5, and only
    /// finished loading sets it to 1.
    /// </summary>
    const float Download = 0.5f, Megabyte = 1048576, AskAgain = 4;

    readonly List<string> _assetPathList = [];
    bool kivChatLoaded, loadedSuccess;
    float showTime, downloadProgress;
    long curBytes, sumBytes;
    PackageDownloader _operation;

    public override GeneralRoomBusinessNodeType NodeType => GeneralRoomBusinessNodeType.GeneralRoomLoadingNode;

    GeneralRoomLoadingCtrl Loading => GeneralRoomMdu.CtrlGroup.LoadingCtrl;
    GeneralRoomImpIMReceiver Receiver => GeneralRoomMdu.GeneralRoomImpIMReceiver;
    static GeneralRoomLoadingPanel Panel => UIManager.Instance.GetUI<GeneralRoomLoadingPanel>(UIType.GeneralRoomLoadingPanel);

    public override void OnCreate()
    {
        base.OnCreate();
        Life.Pair(() => Receiver.GRReceivedGameReady += OnReceivedGameRoomInfo, () => Receiver.GRReceivedGameReady -= OnReceivedGameRoomInfo);
        LoadGameEnvironment();
    }

    public override void OnResume()
    {
        base.OnResume();
        Loading.CreateLoadingAndShow();
        ShowBindUI(UIType.GeneralRoomLoadingPanel);
        Loading.PageLoadingExposeTrack();
    }

    /// <summary>
    /// Also the way back in after a retry, so a second attempt gets a fresh configuration and
    /// compares the versions again.
    /// </summary>
    public void LoadGameEnvironment() => GeneralRoomMdu.CtrlGroup.NetCtrl.GameResourcesConfig(Life, answer =>
    {
        if (answer is { IsGood: true, Value: not null })
        {
            // Has to come before the comparison, which reads the configuration from the model.
            GeneralRoomMdu.Model.SetConfigData(answer.Value);
            CompareGameResourcesVersion();
            return;
        }
        // Without a network that is nobody's fault.
        (answer.IsUnknown ? (Action<string>)YLog.Warning : YLog.Error)("GetGameResourcesConfig error: " + answer.Error.msg);
        Leave("global_networkerrorpage_network_popup_error");
    });

    void Leave(string why)
    {
        UIManager.Instance.ShowMessageWithKey(why);
        GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.SendQuitVoiceRoom();
    }

    /// <summary>
    /// The first check that fails decides the message. With server versions 5 and latest 6 the room
    /// is unsupported; with 5 and 5 but 4 in the voice room's model, the room's version is too low.
    /// A local package of 117 against a wanted 118 asks for a restart, while 118 or more goes on.
    /// </summary>
    public void CompareGameResourcesVersion()
    {
        var server = GeneralRoomMdu.Model.APIGameResourcesConfigData;
        // Text that is no whole number fails to parse and counts as too old.
        string local = ResourcesMgr.GetResPackageVersion();
        if (server.GameResourcesVersion != server.LatestGameResourcesVersion)
            Leave("kivshow_list_profile_unsupported");
        else if (GeneralRoomMdu.VoiceRoomMdu.Model.CurrentGameConfigVersion != server.GameResourcesVersion)
            Leave("kivshow_list_profile_roomversiontoolow");
        else if (!long.TryParse(local, CultureInfo.InvariantCulture, out long version) || version < (long)server.AppAssetVersion)
        {
            YLog.Error($"GeneralRoom ResPackageVersion is too low localVersion = {local},serverVersion = {server.AppAssetVersion}");
            Leave("global_general_tip_toast_restart");
        }
        else
            GetExtraAsset();
    }

    public void GetExtraAsset()
    {
        CollectAssets();
        StartDownloadResource();
    }

    public void CollectAssets()
    {
        var server = GeneralRoomMdu.Model.APIGameResourcesConfigData;
        // A retry comes through here again and would otherwise list each path twice.
        _assetPathList.Clear();
        // An asset's own path wins; an empty one is looked up by its id, and what still has no
        // path is dropped.
        _assetPathList.AddRange(server.GameAssetInfos.Select(static a => (a.AssetPath, a.AssetId)).Concat(server.GameSoundInfos.Select(static s => (s.AssetPath, s.AssetId)))
            .Select(static a => a.AssetPath != "" ? a.AssetPath : AssetUtility.LoadAssetItemResourcePath(a.AssetId)).Where(static p => !string.IsNullOrEmpty(p)));
    }

    public void StartDownloadResource()
    {
        _operation = ResourcesMgr.CreateBundleDownloader(_assetPathList);
        // Without a downloader there is nothing to wait for, so loading starts at once with the
        // bar at 0.
        if (_operation == null)
        {
            downloadProgress = 0;
            ProcessLoadResources();
            return;
        }
        // With 30 of 120 bytes the progress is 0.25 and the bar stands at 0.125. A sum of 0 counts
        // as complete, which avoids a division by zero.
        _operation.Progressed = (_, _, sum, now) =>
        {
            (sumBytes, curBytes, downloadProgress) = (sum, now, sum == 0 ? 1 : now / (float)sum);
            Panel.Alive()?.SetProgress(downloadProgress * Download);
        };
        _operation.Finished = succeeded =>
        {
            if (!succeeded)
            {
                OnRetry(RetryType.Load);
                return;
            }
            downloadProgress = 1;
            ProcessLoadResources();
        };
        _operation.Begin();
    }

    /// <summary>
    /// Nobody can await or catch an async void method, so failures of loading have to be handled in
    /// here.
    /// </summary>
    public async void ProcessLoadResources()
    {
        Panel.Alive()?.SetProgress(downloadProgress * Download);
        try
        {
            await GeneralRoomMdu.CtrlGroup.ResourceCtrl.LoadResourceAsync();
            // A stage that can't be built becomes an exception, so that it shares the retry with a
            // failed load.
            if (!Life.HasEnded && !GeneralRoomMdu.CtrlGroup.GameCtrl.CreateGameEnvironment())
                throw new FileNotFoundException("the stage");
        }
        catch (Exception e)
        {
            // A failure after the node has ended needs no retry, as there is no room left to load
            // for.
            if (Life.HasEnded)
                return;
            YLog.Warning("A voice room lacks something: " + e.Message);
            OnRetry(RetryType.Load);
            return;
        }
        if (Life.HasEnded)
            return;
        Panel.Alive()?.SetProgress(1);
        // Set before the native side is told, so that a room message arriving from then on isn't
        // turned away.
        kivChatLoaded = true;
        NativeManager.SendNativeEvent(Loaded);
        // The answer may get lost.
        Life.Every(AskAgain, () => GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.AskForVoiceRoomGroupInStatus(null));
    }

    public void OnRetry(RetryType type) => Panel.Alive()?.ShowRetry(() =>
    {
        if (type == RetryType.Load && !Life.HasEnded)
            LoadGameEnvironment();
    });

    /// <summary>
    /// The message itself isn't read here; it only says that the room's state has come. Before
    /// loading is done there is no stage to fill, so it is ignored, and the repeated question
    /// brings another.
    /// </summary>
    public void OnReceivedGameRoomInfo(RoomInfo.Message message)
    {
        if (!kivChatLoaded)
            return;
        loadedSuccess = true;
        var room = GeneralRoomMdu.CtrlGroup;
        try
        {
            room.GameCtrl.InitGame();
            room.SeatCtrl.CreateMicroSeat();
            room.SeatCtrl.RefreshSeat();
            Loading.FadeLoadingWhenFinished(null);
            room.GameCtrl.DisplayUIElement(true);
        }
        catch (Exception e)
        {
            YLog.Error(e, "A voice room");
        }
        // Stands outside the try: even if the setup throws, the room goes on to its main node and
        // doesn't stay at the loading page.
        Push(GeneralRoomBusinessNodeType.GeneralRoomMainNode, null);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.GeneralRoomLoadingPanel, true, null);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        CloseBindUI(UIType.GeneralRoomLoadingPanel, true, null);
        // The handlers go before the cancelling, so that a cancelled download can't report back to
        // this node and offer a retry.
        if (_operation is { IsDone: false })
        {
            (_operation.Progressed, _operation.Finished) = (null, null);
            _operation.Cancel();
        }
        // Only for a loading that was left early. The sizes go out in megabytes: 5242880 bytes are
        // reported as 5.
        if (!loadedSuccess)
            Loading.PageLoadingCloseTrack(showTime, curBytes / Megabyte, sumBytes / Megabyte);
        Loading.PageLoadingCloseStatusTrack(showTime, loadedSuccess);
    }

    public override void Update() => showTime += Time.Delta;
}
