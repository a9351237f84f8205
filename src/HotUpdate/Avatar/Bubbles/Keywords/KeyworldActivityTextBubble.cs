/*
 * Adds an activity's icon, shadow and pattern to a text keyword. InstantiateBubbleDone finds the
 * scale root and the pattern component and builds the marks, so icon, background and colour can be
 * set only after it has run. KeyworldBubbleItem then fills the part, and Recycle empties it before
 * it returns to its pool.
 */
using App.Common.Localization;

/// <summary>A keyword with the signs of an activity.</summary>
public class KeyworldActivityTextBubble(Transform parent) : KeyworldTextBubble(parent)
{
    const float Rim = .4f;

    SetTMPTexture _setTMPTexture;
    KeyworldMarks marks;

    public Transform ScaleRoot { get; private set; }

    protected override string LettersPath => "root/root/";
    public override float GetItemBaseScale => BubbleRoot.Find("root/root").LocalScale.X;

    public override Color TextColor
    {
        set
        {
            _setTMPTexture.patternTint = _playIconTexture.patternTint = value;
            var rim = _outLine.SharedMaterial;
            rim.SetColor("_OutlineColor", value);
            rim.SetFloat("_OutlineWidth", Rim);
        }
    }

    protected override void InitBubble(Transform parent)
    {
        Init(nameof(KeyworldActivityTextBubble), parent);
        SetLanguage(LanguageManager.Instance.CurLanguage.ToString(), true);
    }

    protected override void InstantiateBubbleDone()
    {
        base.InstantiateBubbleDone();
        ScaleRoot = BubbleRoot.Find("root");
        _setTMPTexture = _outLine.Get<SetTMPTexture>();
        // KeyworldMarks calls this with null at once, and with the picture when it has loaded.
        marks = new(BubbleRoot, picture => _setTMPTexture.patternTexture = picture);
    }

    public void SetIcon(string iconPath) => marks.SetIcon(iconPath);
    public void SetBg(string bgPath, string showOffId) => marks.SetBg(bgPath);

    public override void Recycle()
    {
        RemoveFloatingEffect();
        // Also drops loads under way, so a late picture can't land on a part already in other use.
        marks.Release();
        KeyworldBubbleMgr.Instance.RecycleKeyworldActivityTextBubble(this);
    }
}
