/*
 * Runs the stage on which a post is answered by typing or by voice, from loading to teardown.
 * OpenWorld resets the state, subscribes to messages through Life, loads the scene and shows the
 * panel; for a typed answer it also opens the keyboard. Once the words are complete,
 * EchoAvatarThink moves the camera, and GoOverToTheSquare then closes the panel and opens the
 * cached page's list of answers, if there is one. The post, the record type and m_InType are read
 * while opening, so set them first. CloseWorld takes the stage down, and Pop also pops the cached
 * page.
 */
using System;
using System.Numerics;
using App.Data.Models;

/// <summary>
/// The stage on which the user answers a post with words: its writer stands beside them. Then both act the answer out, and step over to
/// the square of all who answered, if there is one around.
/// </summary>
public partial class EchoRecordWorld : ModelWorld
{
    public const string BussinessId = "EchoBorn1";
    const string echoRecordPath = "Assets/GameRes/Prefab/Scene/sc_EchoRecord.prefab";
    /// <summary>
    /// Intensities up to Audible count as silence. ThinkDelay is shorter than CameraMove, so the
    /// thinking effect starts at 0.4 s, before the panel closes at 0.5 s.
    /// </summary>
    const float Audible = 0.1f, CameraMove = 0.5f, ThinkDelay = 0.4f;

    // While the answer is thought about, the stage is seen as the square will be.
    static readonly Vector3 _cameraToEchoPos = new(0, 11.90096f, -21.62915f), _cameraPos = new(-0.23f, 12.6f, -20.78f), _v3Light = new(51.631f, -200, 176.86f);
    const float _cameraToEchoFov = 6.5f, _cameraToEchoPitch = 25.682f;

    public enum EffectType { Think, ThinkFinish, PlayTogether, None }

    /// <summary>An <see cref="EchoRecordModule.EchoRecordType"/>.</summary>
    public int m_recordType;

    /// <summary>What is answered.</summary>
    public SquareShowOffInfo squareShowOffInfo;

    /// <summary>Where it was begun: 0 on the home page, 1 before a whole avatar, 2 among other answers.</summary>
    public int m_InType;

    /// <summary>Typed so far.</summary>
    public string m_strInputWord = "";

    bool isOpen, m_isOpenUI, m_isThink, m_enableEffectCirlce = true;
    float m_fintensity;
    EchoRecordSceneConfig _echoRecordSceneConfig;

    public bool IsOpen => isOpen;

    bool IsVoice => m_recordType == (int)EchoRecordModule.EchoRecordType.Voice;

    protected override string ScenePath => echoRecordPath;
    protected override bool IsPooled => false;

    static ShowOffNet Net => NetManager.Instance.ShowOffNet;

    /// <summary>Null while somebody speaks.</summary>
    TypedWords Typed => IsVoice || squareShowOffInfo == null ? null : SayHiNet.Unsent(squareShowOffInfo);

    /// <summary>
    /// Null once the scene is gone or when the component is of another type, so callers test it
    /// first.
    /// </summary>
    WaveRainbowVoiceAnim Wave => _echoRecordSceneConfig.Alive()?.tabRainbowAnimProgress as WaveRainbowVoiceAnim;

    public override void OpenWorld()
    {
        if (isOpen)
            return;
        (isOpen, m_isThink, m_fintensity, m_strInputWord) = (true, false, 0, Typed?.Text ?? "");
        // The subscriptions below hang on Life, which CloseWorld ends, so each opening begins with
        // a new one.
        NewLife();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.echo_page);
        Net.SetActive(true);
        // Counted up on opening and on closing, so that a late callback can tell its answer is
        // over: one that kept 5 finds 6 after the close and gives up.
        ShowOffWorld.selfFlag++;
        Life.Hear<ShowOffInfos>(MsgType.ShowOffLoading, StartToCallServerToShow);
        Life.Hear(MsgType.EchoAvatarThink, EchoAvatarThink);
        Life.Hear<AIMatchResult>(MsgType.ShowOffAIMatchSucces, AIMatchSucces);
        Life.Hear(MsgType.ShowOffReStart, Pop);
        Load();
        _echoRecordSceneConfig = _root.Alive()?.SceneObject.Get<EchoRecordSceneConfig>();
        // isOpen is already true here, so Pop runs the whole of CloseWorld and takes back what was
        // begun above.
        if (_echoRecordSceneConfig == null)
        {
            Pop();
            return;
        }
        Serve();
        _echoRecordSceneConfig.MainLight.Transform.LocalRotation = Angles.ToRotation(_v3Light.X, _v3Light.Y, _v3Light.Z);
        SetTypeWriterShow(IsVoice);
        PlayEffect(EffectType.None);
        MakeAvatars();
        // The panel's SetData matches these two by type and position: first the post, then the
        // number. For a spoken answer it also starts the recording.
        UIManager.Instance.ShowUI(UIType.ShowOffEchoBornPanel, squareShowOffInfo, m_recordType);
        m_isOpenUI = true;
        if (!IsVoice)
            ShowKeyBoard();
    }

    void ShowKeyBoard()
    {
        Life.Hear(MsgType.OnKeyBoardClosePop, Pop);
        Life.Hear<KeyBoardCloseSyncInfo>(MsgType.OnKeyBoardCloseSyncInfo, typed =>
        {
            // A cancelled close is left to the panel, which asks before leaving. Once thinking has
            // begun, a second submission is ignored.
            if (!typed.isCancel && !m_isThink)
                WordEnterThink(typed.inputText, typed.textLanguage);
        });
        ShowInput();
        Track("keyboard_card");
        _echoRecordSceneConfig.camera.Transform.TweenPosition(_cameraPos, CameraMove);
        SetShowOffWaveEnable(true);
    }

    /// <summary>With what has been typed so far.</summary>
    public void ShowInput() => NativeServiceUtil.ShowInput(
        new() { businessId = BussinessId, textValue = m_strInputWord, showBackButton = false, minLength = 1, maxLength = ShowOffWorld.LongestText });

    public override void CloseWorld()
    {
        if (!isOpen)
            return;
        // Cleared before anything else, so that a Pop or CloseWorld set off by a call below
        // returns at once.
        isOpen = m_isOpenUI = false;
        ShowOffWorld.selfFlag++;
        NativeServiceUtil.HideInput(new() { businessId = BussinessId });
        UIManager.Instance.CloseUI(UIType.ShowOffEchoBornPanel, null, true);
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.echo_page);
        Net.SetActive(false);
        DropAvatars();
        // From here on PlayEffect and the wave and typewriter methods find no scene and do
        // nothing.
        _echoRecordSceneConfig = null;
        Release();
        Life.End();
        // Keeps the unsent words with the post, where the next OpenWorld picks them up. This must
        // come before the field is emptied below.
        if (Typed is { } typed)
            typed.Text = m_strInputWord;
        m_strInputWord = "";
    }

    /// <summary>Leaves; its page too, when it has one.</summary>
    public void Pop()
    {
        if (!isOpen)
            return;
        CloseWorld();
        // Begun on the home page (0), the answer has no page of its own to pop.
        if (m_InType != 0)
            EchoPage.CacheEchoPageForRecord?.Pop();
    }

    /// <summary>
    /// Ends the whole answer after a failure: the reason is shown, the square's panel is closed as
    /// well, and then the stage is left.
    /// </summary>
    public void ErrorOut(string textKey)
    {
        UIManager.Instance.ShowReason(textKey, "map_showoff_echo_toast_fail");
        UIManager.Instance.CloseUI(UIType.ShowOffSquarePanel);
        Pop();
    }

    public string GetPageName() => m_InType switch { 1 => "PageAvatarFullScreenFriend", 2 => "PageEchoListFriend", _ => "PageShowOffFocusFriend" };

    public string RecordType() => m_recordType != 0 ? "voice_card" : "text_card";

    void Track(string card) => BusinessTrackHelper.ClickWidget(
        new BusinessTrackHelper.Builder().SetPage(GetPageName()).SetCard(card).SetParam("show_off_id", squareShowOffInfo?.ShowOffId));

    void WordEnterThink(string text, string language)
    {
        m_strInputWord = text;
        // Comes before the broadcast, so m_isThink is already set when the listeners of
        // ShowOffLoading run.
        EchoAvatarThink();
        // Typed words have no loudness, so fixed values go along where a spoken answer carries
        // measured ones.
        Messenger.Broadcast(MsgType.ShowOffLoading, new ShowOffInfos
        {
            showoffTxt = text, text_language = language, recording_id = _curSelectedRecordingId, recording_max_intensity = 1, average_volume_intensity = 0.5f,
        });
    }

    /// <summary>The words are said. The camera goes where it will look at the square from.</summary>
    void EchoAvatarThink()
    {
        // Reached by message from the panel and directly from WordEnterThink; only the first call
        // in an opening counts.
        if (m_isThink)
            return;
        m_isThink = true;
        Track(RecordType());
        var camera = _echoRecordSceneConfig.camera;
        // The move begun in ShowKeyBoard may still be running, and two tweens would pull the
        // position to different places.
        camera.Transform.KillTweens();
        camera.Transform.TweenPosition(_cameraToEchoPos, CameraMove);
        // Read once before the turn starts: Slerp needs a fixed beginning, or each step would
        // start from the last one.
        var from = camera.Transform.Rotation;
        var to = Angles.ToRotation(_cameraToEchoPitch, 0, 0);
        Tween.Between(0f, 1f, CameraMove, t =>
        {
            // The scene can be released while the turn is still running.
            if (camera != null)
                camera.Transform.Rotation = Quaternion.Slerp(from, to, t);
        });
        Tween.To(() => camera.OrthographicSize, value => camera.OrthographicSize = value, _cameraToEchoFov, CameraMove).SetTarget(camera);
        Life.After(ThinkDelay, () =>
        {
            PlayEffect(EffectType.Think);
            Think();
        });
        // Waits for the full camera move, so that the stage is already seen from the square's
        // angle when the square takes over.
        Life.After(CameraMove, GoOverToTheSquare);
    }

    void GoOverToTheSquare()
    {
        UIManager.Instance.CloseUI(UIType.ShowOffEchoBornPanel);
        m_isOpenUI = false;
        // Without a page there is no square to go to, so the stage stays lit and only the panel
        // has gone.
        if (m_InType == 0 || EchoPage.CacheEchoPageForRecord is not { } page)
            return;
        // The camera, surroundings and light make way for the square, but the scene stays loaded
        // until CloseWorld, so PlayEffect still works.
        _echoRecordSceneConfig.camera.SceneObject.SetActive(false);
        _echoRecordSceneConfig.DovSpaceEnv.SetActive(false);
        _echoRecordSceneConfig.MainLight.SceneObject.SetActive(false);
        page.OpenEchoList(ChangeToShowoffData());
    }

    /// <summary>
    /// Sets all four objects on each call, so the effect before it needs no switching off.
    /// PlayTogether keeps the finishing effect lit beside its own, and None darkens everything.
    /// </summary>
    public void PlayEffect(EffectType effect)
    {
        if (_echoRecordSceneConfig.Alive() is not { } config)
            return;
        void Show(SceneObject shown, bool isOn)
        {
            if (shown != null)
                shown.SetActive(isOn);
        }
        Show(config.thinkPicEffect, effect == EffectType.Think);
        Show(config.thinkEffect, effect == EffectType.Think);
        Show(config.thinkFinishEffect, effect is EffectType.ThinkFinish or EffectType.PlayTogether);
        Show(config.playTogetherEffect, effect == EffectType.PlayTogether);
    }

    /// <summary>Whether the circle below the speaker follows the voice.</summary>
    public void SetShowOffWaveEnable(bool enable)
    {
        m_enableEffectCirlce = enable;
        // Zeroed at once, since the wave would otherwise hold its last value until the next
        // intensity arrives.
        if (!enable && Wave is { } wave)
            wave.voiceValue = 0;
    }

    /// <summary>
    /// Hiding shrinks the circle to nothing within 0.4 s instead of switching it off.
    /// </summary>
    public void SetShowOffWaveObjShow(bool isShow)
    {
        if (_echoRecordSceneConfig.Alive()?.objCircleWave.Alive() is not { } circle)
            return;
        if (isShow)
            circle.SetActive(true);
        else
            circle.Transform.TweenScale(Vector3.Zero, 0.4f);
    }

    /// <summary>
    /// While the circle is enabled, 0.08 becomes 0 and 0.3 stays 0.3; while it is disabled, both
    /// become 0.
    /// </summary>
    public void SetShowOffWaveIntensity(float intensity)
    {
        if (Wave is { } wave)
            wave.voiceValue = m_enableEffectCirlce && intensity > Audible ? intensity : 0;
    }

    public void SetTypeWriterShow(bool isShow) => _echoRecordSceneConfig.Alive()?.typewriter.Alive()?.SceneObject.SetActive(isShow);

    public void SetTypeWriterText(string text)
    {
        if (_echoRecordSceneConfig.Alive()?.typewriter.Alive() is { } writer)
            writer.Text = text;
    }
}

public partial class Game
{
    public static EchoRecordWorld EchoRecordWorld => World<EchoRecordWorld>();
}
