using System;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

/// <summary>The user's own avatar behind the phone's home page. There is only one: the newest.</summary>
public class IntimateHomePageModuleEntry : NABaseModuleEntry
{
    static IntimateHomePageModuleEntry instance;

    readonly EnterIntimateSquareParams _enterIntimateSquareParams = new();
    SquareMdu _mdu;
    string _SquareUniqueId;

    public IntimateHomePageModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        instance?.CloseSquare();
        instance = this;
        if (string.IsNullOrEmpty(jsonParams))
            return;
        try
        {
            _enterIntimateSquareParams = Json.Read<EnterIntimateSquareParams>(jsonParams) ?? new();
        }
        catch (Exception e)
        {
            YLog.Error($"IntimateHomePageModuleEntry parse params error:{e}");
        }
    }

    public override void OnEnter()
    {
        AppBoot.AppBoot.Instance.Alive()?.SetBgCameraColor();
        _SquareUniqueId = $"{SquareConstant.IntimateSquareModuleFlag}_{SquareClusterMgr.Instance.GetCount(SquareMduType.IntimateSquare)}";
        _mdu = SquareClusterMgr.Instance.CreateSquareMdu(_SquareUniqueId, SquareMduType.IntimateSquare, _enterIntimateSquareParams);
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        _mdu?.SquareNetGroup.MapSquareNet.GetFloatingStatus(TellOfBrokenMeeting);
    }

    /// <summary>The program ended while the user met a stranger.</summary>
    static void TellOfBrokenMeeting(bool isSuccess, JToken reply)
    {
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
    }

    /// <summary>Something of the phone app's own lies over it: nobody moves for nobody.</summary>
    public override void OnInvisible()
    {
        base.OnInvisible();
        _mdu?.Root.Alive()?.Hide();
    }

    public override void OnExit()
    {
        CloseSquare();
        if (instance == this)
            instance = null;
    }

    void CloseSquare()
    {
        if (_mdu == null)
            return;
        _mdu = null;
        SquareClusterMgr.Instance.DisposeSquareMdu(_SquareUniqueId);
    }
}
