using System.Numerics;

/// <summary>The stage on which the user answers a post with words: its writer stands beside them.</summary>
public partial class EchoRecordWorld : ModelWorld
{
    public const string BussinessId = "EchoBorn1";
    const string echoRecordPath = "Assets/GameRes/Prefab/Scene/sc_EchoRecord.prefab";
    const float Audible = 0.1f;

    /// <summary>An <see cref="EchoRecordModule.EchoRecordType"/>.</summary>
    public int m_recordType;

    /// <summary>What is answered.</summary>
    public SquareShowOffInfo squareShowOffInfo;

    /// <summary>Where it was begun: 0 on the home page, 1 before a whole avatar, 2 among other answers.</summary>
    public int m_InType;

    /// <summary>Typed so far.</summary>
    public string m_strInputWord = "";

    bool isOpen, m_enableEffectCirlce = true;
    EchoRecordSceneConfig _echoRecordSceneConfig;

    public bool IsOpen => isOpen;

    protected override string ScenePath => echoRecordPath;
    protected override bool IsPooled => false;

    TabRainbowAnimProgress Wave => _echoRecordSceneConfig.Alive()?.tabRainbowAnimProgress as TabRainbowAnimProgress;

    /// <summary>Leaves; its page too, when it has one.</summary>
    public void Pop()
    {
        if (!isOpen)
            return;
        CloseWorld();
        if (m_InType != 0)
            EchoPage.CacheEchoPageForRecord?.Pop();
    }

    public void ErrorOut(string textKey)
    {
        UIManager.Instance.ShowMessageWithKey(textKey);
        UIManager.Instance.CloseUI(UIType.ShowOffSquarePanel);
        Pop();
    }

    public string GetPageName() => m_InType switch { 1 => "PageAvatarFullScreenFriend", 2 => "PageEchoListFriend", _ => "PageShowOffFocusFriend" };

    public string RecordType() => m_recordType != 0 ? "voice_card" : "text_card";

    /// <summary>Whether the circle below the speaker follows the voice.</summary>
    public void SetShowOffWaveEnable(bool enable)
    {
        m_enableEffectCirlce = enable;
        if (Wave is { } wave)
            wave.disableRainbow = !enable;
    }

    public void SetShowOffWaveObjShow(bool isShow)
    {
        if (_echoRecordSceneConfig.Alive()?.objCircleWave.Alive() is not { } circle)
            return;
        if (isShow)
            circle.SetActive(true);
        else
            circle.Transform.TweenScale(Vector3.Zero, 0.4f);
    }

    public void SetShowOffWaveIntensity(float intensity)
    {
        if (Wave is not { } wave)
            return;
        if (m_enableEffectCirlce && m_recordType == (int)EchoRecordModule.EchoRecordType.Voice)
            wave.disableRainbow = intensity <= Audible;
        wave.volumeOffset = intensity;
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
