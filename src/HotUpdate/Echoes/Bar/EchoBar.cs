using System;
using System.Numerics;
using KivoroFramework;
using Track = EchoBarTrackHelper;

/// <summary>
/// Below a post: say something to it, write something, or throw things at its avatar. The panel that carries the bar tells it whose post
/// it is, and may do so again for the next one.
/// </summary>
public partial class EchoBar : Behaviour
{
    public const int FirstProp = (int)EBtnType.Duck;

    /// <summary>What a typed and a spoken answer are called.</summary>
    public const string KeyText = "map_showoff_sayhi_note_word", KeyAudio = "map_showoff_sayhi_note_record";

    const float SecondChildAtMiddle = -459, EnterAlpha = 0.2f, _enterDuration = 0.4f, CancelDialogAfter = 0.1f;
    const int _defaultCenterType = FirstProp;

    /// <summary>The cell of a prop, to copy; where props start from; the row's content.</summary>
    public SceneObject gPrefabItem, PropsHangPoint;
    public RectTransform ScrollContentRect;

    EchoBarUIParam _uiParam;
    EchoBarServerData _echoBarServerData;
    Track.EchoBarTrackData _echoBarTrackData;
    EchoBarTrackClickParma _trackClickParma;
    LayerType m_layerType;
    ScrollRectCenterScale m_scrollRectCenterScale;
    Tween _playTween, tween;
    bool isSet, isDestroying;

    readonly AssetHandleWrapperPool tool = new();

    [Runtime] public EKeyboardMicroType CurrentKeyboardMicroType = EKeyboardMicroType.None;

    /// <summary>In front of the paths of props' pictures.</summary>
    public static string CdnDomain { get; private set; } = "";

    /// <summary>Of the bar that was set up last: only its answers are told of.</summary>
    public static int PageId { get; private set; }

    static EchoBar() => TestReset.Register(static () => (CdnDomain, PageId) = ("", 0));

    void Awake()
    {
        m_scrollRectCenterScale = SceneObject.GetInChildren<ScrollRectCenterScale>(true);
        MoveToSecondChildImmediately();
    }

    /// <summary>Brings a cell to the middle, the first prop for -1. Owners call it before <see cref="InitEchoBar"/>.</summary>
    public void ResetEchoBar(int centerType, bool isTween, Action callback) =>
        m_scrollRectCenterScale.Alive()?.ResetCenter(centerType, isTween, callback);

    /// <summary>May be called again for the next post: cells, effects and listeners stay.</summary>
    public void InitEchoBar(
        EchoBarUIParam uiParam, EchoBarServerData serverParam, Track.EchoBarTrackData echoBarTrackData, LayerType layer,
        EchoBarTrackClickParma trackClickParma = null)
    {
        string missing = uiParam == null || serverParam == null ? "uiParam or serverParam"
            : string.IsNullOrEmpty(uiParam.TargetUserId) ? "TargetUserId"
            : uiParam.TargetAvatarGameObject == null ? "TargetAvatarGameObject" : null;
        if (missing != null)
        {
            YLog.Error($"EchoBar SetEchoBar {missing} is null!");
            return;
        }
        UpdateEchoBarParams(uiParam, serverParam);
        (m_layerType, _echoBarTrackData, _trackClickParma) = (layer, echoBarTrackData, trackClickParma);
        SceneObject.SetActive(true);
        PageId = SayHiHelper.GetPageId();
        if (!isSet)
        {
            isSet = true;
            SetUp();
        }
        if (uiParam.IsShowGuide)
            SayHiGuidePanel.CheckSayHiHIsFirstTime();
    }

    void SetUp()
    {
        if (m_scrollRectCenterScale == null)
            m_scrollRectCenterScale = SceneObject.GetInChildren<ScrollRectCenterScale>(true);
        m_scrollRectCenterScale.SetParam(this, _defaultCenterType, StopTheWorld, CancelShoot);
        FillCells();
        this.Life.Hear<EKeyboardMicroType>(MsgType.SayHiKeyboardMicroType, _OnReceiveEvent);
        this.Life.Hear<EEchoBarState>(MsgType.EchoBarState, _OnReceiveEchoBarStateEvent);
        this.Life.Hear<EEchoBarNotificationBar>(MsgType.EchoBarNotificationBar, _OnReceiveNotificationBarEvent);
        LoadEffects();
        if (_uiParam.BusinessFromType == SayHiEchoBornPanel.BusinessFromType.PersonalHomePage)
            return;
        LoadBlur();
        this.Life.After(CancelDialogAfter, NativeDialogWidget.Instance.CancelDialog);
    }

    /// <summary>For the next post on the same page. What was thrown at the one before still goes there.</summary>
    public void UpdateEchoBarParams(EchoBarUIParam uiParam, EchoBarServerData serverParam)
    {
        if (_echoBarServerData != null && _echoBarServerData.ShowOffId != serverParam?.ShowOffId)
            CancelShoot();
        (_uiParam, _echoBarServerData) = (uiParam, serverParam);
    }

    public void UpdateIsShowGuide(bool isShowGuide)
    {
        if (_uiParam != null)
            _uiParam.IsShowGuide = isShowGuide;
        if (isShowGuide)
            SayHiGuidePanel.CheckSayHiHIsFirstTime();
    }

    internal void MoveToSecondChildImmediately()
    {
        if (ScrollContentRect == null)
        {
            YLog.Error("ScrollContentRect is null in MoveToSecondChildImmediately in EchoBar");
            return;
        }
        ScrollContentRect.AnchoredPosition = ScrollContentRect.AnchoredPosition with { X = SecondChildAtMiddle };
        Layout.Rebuild(ScrollContentRect);
    }

    internal void PlayEnterAlphaAnim()
    {
        tween?.Kill();
        var group = Group;
        group.Alpha = EnterAlpha;
        tween = group.TweenAlpha(1, _enterDuration).SetEase(Ease.OutQuad);
    }

    CanvasGroup Group => Get<CanvasGroup>() is { } group && group != null ? group : SceneObject.Add<CanvasGroup>();

    /// <summary>Ends what is being thrown, then goes.</summary>
    public void DestroyEchoBar()
    {
        if (this != null && SceneObject != null)
            Destroy(SceneObject);
    }

    void OnDestroy()
    {
        isDestroying = true;
        CancelShoot();
        foreach (var prop in PropItemDic.Values)
            if (prop.echoPropShoot != null)
                prop.echoPropShoot.ComboEnd();
        if (UIManager.Instance.Alive()?.GetUI(UIType.SayHiEchoBornPanel) is SayHiEchoBornPanel panel)
            panel.OnCloseMySelf();
        if (isSet)
        {
            SayHiGuidePanel.CloseMySelf();
            SayHiNotificationBarPanel.CloseMySelf();
        }
        tool.Destroy();
        EchoBarAudioPlayHelper.Instance.ReleaseEchoBarAudio();
    }

    void OnDisable()
    {
        if (!isDestroying && isSet)
            CancelShoot();
    }
}
