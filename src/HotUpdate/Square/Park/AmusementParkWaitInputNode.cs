/*
 * Runs the park while the user looks around and picks a way out. On creation it starts the
 * location loader; each resume redraws the people, subscribes to messages and native events and
 * fixes the camera, and each pause unsubscribes and clears the view. A tap on the square comes
 * from the phone app or from a panel and ends in OpenMapSquare, directly when location is
 * permitted, otherwise from Update after the permission prompt. The flags in SquareModel are
 * shared with the data controller and the panels.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;

/// <summary>A few people from nearby. The phone app draws the buttons around them and tells what was tapped.</summary>
public partial class AmusementParkWaitInputNode : SquareBusinessNode
{
    const string XEventEnterMapSquare = "XEventEnterMapSquare", XEventClickLocationEnableBtn = "XEventClickLocationEnableBtn";
    const float CameraSize = 8;

    static readonly Vector3 cameraPosition = new(0, 9, -20);
    static readonly Color ground = new(243 / 255f, 243 / 255f, 243 / 255f);

    SquareLocationLoader location;
    /// <summary>
    /// Carries the wish to enter across frames: raised when the location prompt is opened, lowered
    /// when Update opens the square.
    /// </summary>
    bool _clickClickOpenPositioningBtn;

    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkWaitInputNode;

    public SquareControllerGroup ControllerGroup => SquareMdu.ControllerGroup;
    public SquareDataCtr SquareDataCtrl => ControllerGroup.SquareDataCtr;
    public SquareILCtrl SquareILCtrl => ControllerGroup.SquareILCtrl;
    public AmusementParkEffectCtr AmusementParkEffectCtrl => ControllerGroup.AmusementParkEffectCtr;
    public SquareModel SquareModel => SquareMdu.Model;

    /// <summary>
    /// True means the 2D panel replaces the drawn people and the ripple.
    /// </summary>
    bool IsFlat => SquareModel.DeviceLevel == DeviceLevel.Low;

    public override void OnCreate()
    {
        base.OnCreate();
        // This can only lower the level: a Low already in the model stays. It must come before
        // IsFlat is read below.
        if (DynamicPerformanceUtility.GetCurrentDeviceLevel() == DeviceLevel.Low)
            SquareModel.DeviceLevel = DeviceLevel.Low;
        location = new(SquareModel, SquareDataCtrl);
        location.Begin();
        if (!IsFlat)
            AmusementParkEffectCtrl.CreateRippleEffect();
    }

    public override void OnResume()
    {
        base.OnResume();
        // OnPause cleared the view, and data may have been merged meanwhile, so the people are
        // rebuilt from the model. With no items yet, drawing is left to the next merge.
        if (SquareModel.SquareItemsDataDic.Count > 0 && !IsFlat)
        {
            SquareDataCtrl._ResetView();
            SquareDataCtrl.CreateSquareItems();
        }
        // These four subscriptions are paired with the removals in OnPause; one without its
        // partner would pile up with each resume.
        Messenger.AddListener(MsgType.RequestSquareDataFailed, RequestDataFailed);
        Messenger.AddListener(MsgType.RequestSquareDataSucceed, RequestSquareDataSucceed);
        NativeManager.AddNativeEvent(XEventEnterMapSquare, NaEnterMapSquare);
        NativeManager.AddNativeEvent(XEventClickLocationEnableBtn, OnClickLocationEnableBtn);
        // Sent on each resume as well as on each merge; before the first merge both entries are
        // null.
        SquareDataCtrl.TellNearby();
        PaintGround();
        HoldCamera();
        if (IsFlat)
            ShowSquareUI(UIType.AmusementPark2DPanel);
    }

    void PaintGround()
    {
        if (SquareMdu.WeatherEnvRootRootTrans?.SceneObject.GetInChildren<MeshRenderer>() is { } plane && plane.Material.Has("_PlaneColor"))
            plane.Material.SetColor("_PlaneColor", ground);
    }

    void HoldCamera()
    {
        var controller = ControllerGroup.SquareCameraCtrl;
        // The controller is switched off before the camera is placed, since the place and size are
        // set once per resume and not each frame.
        controller.Enabled = false;
        var camera = controller.GetCurrentCamera();
        (camera.Transform.Position, camera.OrthographicSize) = (cameraPosition, CameraSize);
    }

    public override void Update()
    {
        base.Update();
        location._UpdateLocation();
        // Waits for both: the prompt was opened from here, and the guidance pop-up is over.
        if (!_clickClickOpenPositioningBtn || !SquareModel.TheGeolocationGuidancePopUpIsOver)
            return;
        // Without permission the entry doesn't wait for data: the flag is forced and the check
        // below passes. With permission, Update returns each frame until the data is done.
        if (!SquareModel.IsPermissions)
            SquareModel.GetAmusementParkDataDone = true;
        if (!SquareModel.GetAmusementParkDataDone)
            return;
        // Both drop before the square opens, or the next frame would open it again.
        _clickClickOpenPositioningBtn = SquareModel.TheGeolocationGuidancePopUpIsOver = false;
        OpenMapSquare(CreateMapSquareEnterParams());
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseSquareUI(UIType.AmusementPark2DPanel, false);
        CloseSquareUI(UIType.AmusementParkErrorPanel, false);
        Messenger.RemoveListener(MsgType.RequestSquareDataFailed, RequestDataFailed);
        Messenger.RemoveListener(MsgType.RequestSquareDataSucceed, RequestSquareDataSucceed);
        NativeManager.RemoveNativeEvent(XEventEnterMapSquare, NaEnterMapSquare);
        NativeManager.RemoveNativeEvent(XEventClickLocationEnableBtn, OnClickLocationEnableBtn);
        UIManager.Instance.CancelAllDialog();
        // Only the view is reset; the data is left for OnResume to draw from.
        SquareDataCtrl._ResetView();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        location.Close();
    }

    void RequestDataFailed()
    {
        // Another square has asked.
        if (!SquareModel.GetAmusementParkDataFailure)
            return;
        AmusementParkBusinessTrackHelper.ShowAmusementParkMainPanelErrorUI();
        ClearCurSquareData();
        ShowSquareUI(UIType.AmusementParkErrorPanel);
    }

    void RequestSquareDataSucceed() => CloseSquareUI(UIType.AmusementParkErrorPanel, false);

    public void ClearCurSquareData()
    {
        SquareDataCtrl._ResetView();
        SquareDataCtrl._ResetData(true);
    }

    public void OnClickRetryBtn()
    {
        // Both flags drop before the request goes out, so the square button does nothing until a
        // new answer, and the main panel's polling doesn't take the old result for the new one.
        SquareModel.GetAmusementParkDataDone = SquareModel.GetAmusementParkDataFailure = false;
        SquareDataCtrl.FirstRecallSquareData();
    }

    public Camera GetMainCamera() => SquareILCtrl.GetSquareMainCamera();

    /// <summary>While the error shows, the way in is the way to try again.</summary>
    void NaEnterMapSquare(JToken body)
    {
        if (UIManager.Instance.GetUIIsOpenning(UIType.AmusementParkErrorPanel))
        {
            AmusementParkBusinessTrackHelper.ClickRetryBtn();
            OnClickRetryBtn();
            CloseSquareUI(UIType.AmusementParkErrorPanel, false);
            return;
        }
        AmusementParkBusinessTrackHelper.ClickSquareEntrBtn();
        // If Read gives null or the key is missing, the comparison is false and the plain way in
        // is taken.
        if ((bool?)SquarePositionCtr.Read<JObject>(body)?["needToFocus"] == true)
            OnClickFocusAvatarBtn();
        else
            OnClickSquareEntrBtn();
    }

    public void OnClickSquareEntrBtn()
    {
        if (SquareModel.GetAmusementParkDataFailure || !SquareModel.GetAmusementParkDataDone)
            return;
        if (SquareModel.IsPermissions)
            OpenMapSquare(CreateMapSquareEnterParams());
        else
            AskForLocation();
    }

    void OnClickLocationEnableBtn(JToken body)
    {
        // The same condition as for the square button, but the prompt opens without looking at
        // IsPermissions.
        if (SquareModel.GetAmusementParkDataDone && !SquareModel.GetAmusementParkDataFailure)
            AskForLocation();
    }

    void AskForLocation()
    {
        NativeUtil.OpenTheLocationPermissionsPopUpWindow();
        _clickClickOpenPositioningBtn = true;
    }

    public void OnClickFocusAvatarBtn()
    {
        var parameters = CreateMapSquareEnterParams();
        // The recommended person becomes the one to focus on; without park data or a
        // recommendation this is null.
        parameters.UserId = SquareModel.AmusementParkSquareMsg?.RecommendInfo?.UserId;
        OpenMapSquare(parameters);
    }

    EnterMapSquareParameters CreateMapSquareEnterParams() => new()
    {
        SquareMsg = SquareModel.AmusementParkSquareMsg, SquarePlimmoActivityMsg = SquareModel.SquarePlimmoActivityMsg, ShowOffInfo = new(), EntryMode = 0,
    };

    static void OpenMapSquare(EnterMapSquareParameters parameters) => NativeUtil.OpenMapSquare(parameters, null);
}
