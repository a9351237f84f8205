/*
 * Runs the square with the user's own avatar behind the phone's home page, from the page's
 * creation to its exit. The constructor closes the square of the page before it, makes itself the
 * current instance and reads the parameters; OnEnter then creates the square, and the later calls
 * pass resume, pause, show and hide on to it. CloseSquare ends it, either from OnExit or from the
 * constructor of the next page. The static instance also tells a running ReadAhead when to stop.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using AssetCfg;
using Newtonsoft.Json.Linq;

/// <summary>The user's own avatar behind the phone's home page. There is only one: the newest.</summary>
public class IntimateHomePageModuleEntry : NABaseModuleEntry
{
    static IntimateHomePageModuleEntry instance;

    readonly EnterIntimateSquareParams _enterIntimateSquareParams = new();
    /// <summary>In seconds: from then on the page rests, and there is time to take pictures for the tab bar.</summary>
    const float Rest = 12;

    SquareMdu _mdu;
    Routine resting;
    string _SquareUniqueId;

    public IntimateHomePageModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        instance?.CloseSquare();
        // Has to be set before ReadAhead starts, which goes on only while this page is the
        // instance.
        instance = this;
        if (!GameNAMgr.UnityEngineReady)
            GlobalTask.StartCoroutine(ReadAhead());
        if (string.IsNullOrEmpty(jsonParams))
            return;
        try
        {
            // The JSON text null gives new parameters, and broken JSON leaves those of the field
            // initializer, so the field is never null.
            _enterIntimateSquareParams = Json.Read<EnterIntimateSquareParams>(jsonParams) ?? new();
        }
        catch (Exception e)
        {
            YLog.Error($"IntimateHomePageModuleEntry parse params error:{e}");
        }
    }

    /// <summary>What is seen first at a start loads while the rest of it goes on.</summary>
    IEnumerator ReadAhead()
    {
        const float Needed = 5;
        var read = new List<AssetHandleWrapper>();
        void Read(params IEnumerable<string> paths) =>
            read.AddRange(paths.Where(ResourcesMgr.HasAsset).Select(static path => ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(path)));

        while (instance == this && !(ResourcesMgr.HasAsset(SquareConstant.PrefabPath) && AssetConfig<AssetItem>.IsThere))
            yield return null;
        // Nothing has been read yet, so there is nothing to release. After the first Read a change
        // of instance only skips the waits, and the release at the end still runs.
        if (instance != this)
            yield break;
        Read([SquareConstant.PrefabPath, .. GameUtility.BareDressUp(GameUtility.Normal).BodyHeads.Select(static part => part.ResourcePath)]);
        while (instance == this && !DataManager.Instance.TotalAvatarInfoDic.ContainsKey(DataManager.GetMyUid()))
            yield return null;
        // One part can name several files: "a,b" gives two paths. Read skips those for which there
        // is no asset.
        if (instance == this)
            Read(DataUtility.MakeMyNormalDressUp()?.DressProperties.SelectMany(static part => part.ResourcePath.Split(',')) ?? []);
        // The handles are held for 5 seconds more, or until another page takes over. Unscaled time
        // keeps the wait the same when the game's time is slowed or stopped.
        for (double until = Time.UnscaledNow + Needed; instance == this && Time.UnscaledNow < until;)
            yield return null;
        read.ForEach(static handle => ResourcesMgr.ReleaseAssetHandle(handle, "home page"));
    }

    protected override string[] Templates => [SquareConstant.PrefabPath];

    public override void OnEnter()
    {
        AppBoot.AppBoot.Instance.Alive()?.SetBgCameraColor();
        // Kept in a field, because CloseSquare has to dispose of the square under the same id.
        _SquareUniqueId = $"{SquareConstant.IntimateSquareModuleFlag}_{SquareClusterMgr.Instance.GetCount(SquareMduType.IntimateSquare)}";
        _mdu = SquareClusterMgr.Instance.CreateSquareMdu(_SquareUniqueId, SquareMduType.IntimateSquare, _enterIntimateSquareParams);
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        _mdu?.SquareNetGroup.MapSquareNet.GetFloatingStatus(TellOfBrokenMeeting);
    }

    /// <summary>The program ended while the user met a stranger.</summary>
    static void TellOfBrokenMeeting(bool isSuccess, JToken reply)
    {
        // A reply without a stage, or with stage 0, ends here; stage 1 brings the dialog.
        if (!isSuccess || reply is not JObject status || (int?)status["stage"] is not > 0)
            return;
        MapSquareBusinessTrackHelper.ViewDialogFloatingForceCloseDialog((string)status["floatingId"]);
        NativeDialogWidget.Instance.ShowDialog(new()
        {
            title = LanguageManager.Instance.GetStringForKey("map_square_floating_popup_crash_content"),
            positive = LanguageManager.Instance.GetStringForKey("global_popupbutton_general_center_known"),
            showCancel = false,
        });
    }

    public override void OnResume()
    {
        _mdu?.OnResume();
        LeaveWholeWindow();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.IntimateSquare);
    }

    /// <summary>The phone app shows its home page again, not the avatar alone.</summary>
    void LeaveWholeWindow()
    {
        // Without a Space the avatar may keep the whole window. Once the home page's node is the
        // current one, a further call does nothing.
        if (_enterIntimateSquareParams.Space != null && _mdu?.BusinessNodeManager.GetCurrentNode() is IntimateSquareFocusNode whole)
            whole.Push(SquareBusinessNodeType.IntimateSquareHomePageNode, null);
    }

    public override void OnPause()
    {
        _mdu?.OnPause();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.IntimateSquare);
    }

    public override void OnVisible()
    {
        base.OnVisible();
        _mdu?.Root.Alive()?.Show();
        LeaveWholeWindow();
        _mdu?.OnForeground();
        // The old countdown is stopped first, so that only one runs. Shown at 0 seconds and hidden
        // at 8, the page makes no check; shown again at 20, it checks at 32.
        resting?.Stop();
        resting = Life.After(Rest, NaBelowTabAnimCaptureMgr.Check);
    }

    /// <summary>Something of the phone app's own lies over it: nobody moves for nobody.</summary>
    public override void OnInvisible()
    {
        base.OnInvisible();
        resting?.Stop();
        _mdu?.Root.Alive()?.Hide();
    }

    public override void OnExit()
    {
        CloseSquare();
        // A newer page may be the instance by now, its constructor having closed this square.
        // Clearing the field then would stop that page's ReadAhead and hide the page from the next
        // constructor.
        if (instance == this)
            instance = null;
    }

    void CloseSquare()
    {
        if (_mdu == null)
            return;
        // Cleared before the disposal, so that a second call returns at the top and the id isn't
        // disposed of twice.
        _mdu = null;
        SquareClusterMgr.Instance.DisposeSquareMdu(_SquareUniqueId);
    }
}
