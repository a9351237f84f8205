/*
 * Holds the scene in which a post is made, together with its opening parameters, its draft and its
 * pause state. OpenWorld needs openParam to be set; it starts a new Life, loads the scene,
 * registers services and listeners, and shows the main panel. CloseWorld undoes this and clears
 * openParam and Config. The setters for the typewriter and the wave look at Config first, so they
 * do nothing while there is no stage. NoticeNALeaveShowoff pops the page, at most once per
 * opening.
 */
using System.Globalization;
using App.Data.Models;

/// <summary>The stage on which a new post is made, and what its panel, its requests and the phone app share meanwhile.</summary>
public partial class ShowOffWorld : ModelWorld
{
    public const string BussinessId = "ShowOff", AmbienceBussinessId = "ShowOffAmbience", RecordBussinessId = "ShowOffRecord";

    /// <summary>As much as a bubble can hold.</summary>
    public const int LongestText = 180;

    const string BlitToggle = "_NativeBlitToggle", PlaceIsElsewhere = "map_showoff_toast_otherentrances";
    const int FromHomeTab = 1;

    /// <summary>Brought before they are asked for.</summary>
    static readonly string[] _preloadAnimId =
    [
        "22102022360001010000015", "22229781166856534215", "22100723424901010000015", "22092623585501010000015", "22102022362701010000015",
        "22226046166849312115", "22100723534501010000015", "23021521142701010000015", "22092714055101010000015", "22100723552001010000015",
        "22120718481801020000015",
    ];

    /// <summary>Counts what the server is asked to propose: an answer to an earlier question is dropped.</summary>
    public static int selfFlag = int.MinValue;

    /// <summary>Given by whoever opens the world.</summary>
    public ShowOffOpenParam openParam;

    /// <summary>The activity that the phone app named last.</summary>
    public string tempActiviyId;

    /// <summary>What will be published.</summary>
    public ShowData curShowData = new();

    bool isLeft, _isPause;

    public bool IsOpen { get; private set; }

    public ShowOffSceneConfig Config { get; private set; }

    public string CurServiceConstant => SceneUi;

    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/sc_showoff.prefab";

    protected override bool IsPooled => false;

    /// <summary>
    /// selfFlag is static and outlives the world, so its starting value is registered here to be
    /// restored on a reset.
    /// </summary>
    static ShowOffWorld() => TestReset.Register(static () => selfFlag = int.MinValue);

    static ShowOffNet Net => NetManager.Instance.ShowOffNet;

    public override void OpenWorld()
    {
        // A second call while open changes nothing: neither Life nor selfFlag is renewed.
        if (IsOpen)
            return;
        IsOpen = true;
        isLeft = false;
        // Comes before Serve and Life.Hear, which attach to the Life that is current at that
        // moment.
        NewLife();
        Net.SetActive(true);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.showoff);
        if (EnvSettingsLoader.instance.currentScene != CurrentScene.NativeMapScene)
            EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        // Raised on opening and on closing, so that an answer to a question from an earlier
        // opening no longer matches. A question asked at 7 is outdated once closing has made it 8.
        selfFlag++;
        ShaderGlobals.SetFloat(BlitToggle, 1);
        ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.ShowOffPost, true);
        // The downloads are begun but not waited for; the scene loads whether or not they have
        // finished.
        foreach (string id in _preloadAnimId)
            if (!HasLocalCache(id, out var download))
                download?.Begin();
        Load();
        // Everything below needs the scene. If it couldn't be loaded, the page is left without
        // going to the square, and IsOpen stays set until CloseWorld.
        if (_root == null)
        {
            NoticeNALeaveShowoff(false, null);
            return;
        }
        // Until this is set the setters further down do nothing, so it comes before the panel is
        // shown.
        Config = _root.SceneObject.Get<ShowOffSceneConfig>();
        Serve();
        // Asks for the matching place again whenever the server's location changes, in addition to
        // the request at the end of this method.
        Life.Hear<LocationMgr.ServerLocationInfo>(MsgType.HomePageTabServerLocationChanged, _ => Net.RequestOSMMatch());
        Config.camera.SceneObject.SetActive(true);
        Config.envObj.SetActive(true);
        Config.showEffect.SetActive(false);
        UIManager.Instance.ShowUI(UIType.ShowOffMainPanel, openParam);
        GetShowInputAreaHeight();
        Net.RequestTheShowOffVoiceList();
        Net.RequestOSMMatch();
    }

    public override void CloseWorld()
    {
        Net.SetActive(false);
        openParam = null;
        // The pause is forgotten as well, so that the first OnResume after a new opening doesn't
        // announce a resume that had no pause before it.
        IsOpen = _isPause = false;
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.showoff);
        Messenger.Broadcast(MsgType.OnConversationShow, true);
        UIManager.Instance.CloseUI(UIType.ShowOffMainPanel, null, true);
        // Cleared before Release, so that a late call to one of the setters doesn't reach into a
        // scene that is being taken down.
        Config = null;
        Release();
        selfFlag++;
        ShaderGlobals.SetFloat(BlitToggle, 0);
        ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.ShowOffPost, false);
        base.CloseWorld();
    }

    public void OnPause()
    {
        _isPause = true;
        Messenger.Broadcast(MsgType.ShowOffWorldPause);
    }

    public void OnResume()
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        // The page also calls this when it has just opened the stage; the listeners hear of a
        // resume only if a pause came before.
        if (_isPause)
            Messenger.Broadcast(MsgType.ShowOffWorldResume);
        _isPause = false;
    }

    public bool GetWorldIsPause() => _isPause;

    /// <summary>Leaves the page; with a published post, it can be looked for on the square.</summary>
    public void NoticeNALeaveShowoff(bool isEnterToSquare, object data)
    {
        // A second time would close the page below.
        if (isLeft || isEnterToSquare && data == null)
            return;
        // Set before the pop, so that a call made while the page is closing returns at the check
        // above.
        isLeft = true;
        HotUpdate.Application.NAModuleManage.NAModuleMgr.Instance.PopModule(null);
        // The toast is for posts begun anywhere but the home tab: flag 0 shows it, flag 1 doesn't.
        // A missing openParam counts as elsewhere.
        if (isEnterToSquare && openParam?.flag != FromHomeTab)
            UIManager.Instance.ShowMessageWithKey(PlaceIsElsewhere);
    }

    /// <summary>Null while nobody knows where the phone is.</summary>
    public ShowOffLocationAndCountryCode GetLocationInfo() => LocationMgr.Instance.LocationDetail is not { } here ? null : new()
    {
        lon = here.longitude.ToString(CultureInfo.InvariantCulture),
        lat = here.latitude.ToString(CultureInfo.InvariantCulture),
        country_code = here.countryCode,
        geo_sub_locality = here.subLocality,
        geo_administrative_area = here.adminArea,
        geo_sub_administrative_area = here.subAdminArea,
        geo_locality = here.locality,
        geo_country = here.countryName,
    };

    public void SetTypeWriterShow(bool isShow, bool isActivity)
    {
        if (Config == null || Config.typewriter.Alive() is not { } writer)
            return;
        // The masks are set only when the typewriter is shown. On hiding, isActivity is ignored
        // and they stay as they were.
        if (isShow)
            writer.viewRef.MaskImage.Enabled = writer.viewRef.MaskRoot.Enabled = isActivity;
        writer.SceneObject.SetActive(isShow);
    }

    public void SetTypeWriterText(string text)
    {
        if (Config != null && Config.typewriter != null)
            Config.typewriter.Text = text;
    }

    public void SetShowOffWaveObjShow(bool isShow)
    {
        if (Config != null && Config.showOffWaveObj != null)
            Config.showOffWaveObj.SetActive(isShow);
    }

    public void SetShowOffWaveIntensity(float value)
    {
        // The field must also hold a WaveRainbowVoiceAnim; with anything else, or with nothing,
        // the value is dropped.
        if (Config != null && Config.waveRainbowVoiceAnim is WaveRainbowVoiceAnim wave && wave != null)
            wave.voiceValue = value;
    }
}

public partial class Game
{
    public static ShowOffWorld ShowOffWorld => World<ShowOffWorld>();
}
