/*
 * Draws a keyword as the same string in three stacked labels: letters, outline and shadow. The
 * constructor calls InitBubble, which creates the root and then, through SetLanguage, instantiates
 * a prefab once and looks up its labels. Text and TextColor write straight to those labels, so
 * they work only after Make has run. A bubble starts hidden, and whoever creates it sets
 * ActiveSelf.
 */
using App.Common.Localization;

/// <summary>A keyword: the letters, their rim and their shadow.</summary>
public class KeyworldTextBubble : KeyworldBubbleBase
{
    protected const string Folder = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/";
    /// <summary>
    /// Limit for the rim's weighted brightness: a yellow rim (1, 1, 0) gives .89 and so dark
    /// letters, a red one (1, 0, 0) gives .3 and so white letters.
    /// </summary>
    const float Bright = .65f;

    static readonly Color ink = Color.Parse("#3B2A3A");

    protected WorldLabel _text, _outLine, _shadow;
    protected SetIconTexture _playIconTexture;

    /// <summary>Null for what has a pattern instead.</summary>
    KeywordPill pill;

    /// <summary>
    /// InitBubble is virtual and runs here, before the constructor body of a derived class, so an
    /// override can't rely on what that body sets.
    /// </summary>
    public KeyworldTextBubble(Transform parent) => InitBubble(parent);

    public string Text
    {
        set
        {
            foreach (var copy in Copies)
                copy.Text = value;
        }
    }

    public float TextLength => _text.PreferredWidth;

    public virtual Color TextColor
    {
        set
        {
            _outLine.OutlineColor = value;
            // White letters can't be told from a bright rim.
            _text.Color = pill != null || .3f * value.R + .59f * value.G + .11f * value.B > Bright ? ink : Color.White;
            if (pill != null)
                pill.Rim = value;
            if (_playIconTexture != null)
                _playIconTexture.patternTint = value;
        }
    }

    /// <summary>
    /// Built at each read from the current fields; its entries are null until InstantiateBubbleDone
    /// has run.
    /// </summary>
    protected WorldLabel[] Copies => [_text, _outLine, _shadow];

    protected virtual void InitBubble(Transform parent)
    {
        Init(nameof(KeyworldTextBubble), parent);
        SetLanguage(LanguageManager.Instance.CurLanguage.ToString(), false);
    }

    public override void Init(string name, Transform parent)
    {
        Root = new SceneObject(name);
        if (parent != null)
            Parent = parent;
    }

    /// <summary>The letters' shape stays that of the language in which the bubble was made.</summary>
    public void SetLanguage(string languageStr, bool isActivity)
    {
        if (string.IsNullOrEmpty(languageStr))
            languageStr = LanguageManager.Instance.CurLanguage.ToString();
        // Only the first call loads a template: "ja" without activity gives TextBubble2.prefab,
        // "en" gives TextBubble.prefab. Later calls change the spacing alone.
        if (_text == null)
            Make(Folder + (isActivity ? "TextBubblePattern" : "TextBubble") + (languageStr is "ko" or "ja" or "zh_hans" or "zh_hant" or "zh" ? "2" : "") + ".prefab");
        foreach (var copy in Copies)
            copy.CharacterSpacing = languageStr == "ko" ? 12 : 0;
    }

    protected void Make(string template)
    {
        BubbleRoot = ResourcesMgr.InstantiateSync(template).Transform;
        Put(BubbleRoot, Root.Transform);
        // Hidden until the caller has set text and colour and switches it on.
        ActiveSelf = false;
        InstantiateBubbleDone();
    }

    protected virtual void InstantiateBubbleDone()
    {
        _text = Copy("Text");
        _outLine = Copy("Outline");
        _shadow = Copy("ShadowStencil");
        // The pill may be missing from a template, but the play icon's object and the three labels
        // must be there, as their lookups are used at once.
        pill = BubbleRoot.Find(LettersPath + "Pill")?.Get<KeywordPill>();
        _playIconTexture = BubbleRoot.Find(LettersPath + "playicon/PicPattern").SceneObject.Get<SetIconTexture>();
    }

    /// <summary>Where its letters are in the template.</summary>
    protected virtual string LettersPath => "root/";

    WorldLabel Copy(string name)
    {
        var label = BubbleRoot.Find(LettersPath + name).SceneObject.Get<WorldLabel>();
        label.Markup = false;
        return label;
    }

    public override void Recycle()
    {
        base.Recycle();
        KeyworldBubbleMgr.Instance.RecycleKeyworldTextBubble(this);
    }

    public override void Destroy()
    {
        // The effect is taken off while the root still exists.
        RemoveFloatingEffect();
        EngineObject.Destroy(Root);
    }
}
