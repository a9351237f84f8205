/*
 * Draws keywords that show a sign or a picture instead of letters. The concrete constructors call
 * Init, which builds the part from the prefab named by Template, finds the component at Pattern
 * and leaves the part hidden until KeyworldBubbleItem shows it. Colours and pictures go through
 * that component, while KeyworldMarks loads the activity's icon and pattern. Recycle clears the
 * marks and returns the part to its pool; Destroy ends it for good.
 */
using System;

/// <summary>A keyword without letters: a sign, perhaps of an activity.</summary>
public abstract class KeyworldSignBubble : KeyworldBubbleBase
{
    protected const string Folder = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/";

    protected SetIconTexture _setIconTexture;
    KeyworldMarks marks;

    protected abstract string Template { get; }
    protected abstract string Pattern { get; }

    /// <summary>
    /// Runs inside the constructors, so Template and Pattern must not depend on anything a
    /// constructor sets later.
    /// </summary>
    public override void Init(string name, Transform parent)
    {
        Root = new SceneObject(name);
        if (parent != null)
            Parent = parent;
        BubbleRoot = ResourcesMgr.InstantiateSync(Folder + Template).Transform;
        Put(BubbleRoot, Root.Transform);
        _setIconTexture = BubbleRoot.Find(Pattern).Get<SetIconTexture>();
        marks = new(BubbleRoot, picture => _setIconTexture.patternTexture = picture);
        ActiveSelf = false;
    }

    public void SetIcon(string iconPath) => marks.SetIcon(iconPath);
    public void SetBg(string bgPath) => marks.SetBg(bgPath);

    /// <summary>
    /// Subclasses call this first and then hand themselves to their own pool, so that a part is
    /// clean before it can be taken again.
    /// </summary>
    public override void Recycle()
    {
        RemoveFloatingEffect();
        marks.Release();
    }

    public override void Destroy()
    {
        RemoveFloatingEffect();
        marks.Release();
        EngineObject.Destroy(Root);
        // Tells Float and KeyworldBubbleItem.Destroy, which test Root for null, to leave this part
        // alone.
        Root = null;
    }
}

/// <summary>For posts that have a voice and no words.</summary>
public class KeyworldMusicBubble : KeyworldSignBubble
{
    public KeyworldMusicBubble(Transform parent) => Init(nameof(KeyworldMusicBubble), parent);

    protected override string Template => "MusicBubblePattern.prefab";
    protected override string Pattern => "root/PicPattern";

    public Color TextColor { set => _setIconTexture.patternTint = value; }

    public override void Recycle()
    {
        base.Recycle();
        KeyworldBubbleMgr.Instance.RecycleKeyworldMusicBubble(this);
    }
}

/// <summary>A picture in place of a word.</summary>
public class KeyworldImageBubble : KeyworldSignBubble
{
    const string DefaultPicture = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_showOff_sprites/keyworlddefaultbg.png";
    const int Width = 96, Height = 111;

    readonly KeyworldPicture picture = new();
    SetIconTexture _playIconTexture;
    Texture2D _defaultTexture;
    AssetHandleWrapper _handle;

    public KeyworldImageBubble(Transform parent) => Init(nameof(KeyworldImageBubble), parent);

    protected override string Template => "TexBubblePicPattern.prefab";
    protected override string Pattern => "root/root/Pic";

    public string _imagePath { get; private set; } = "";

    public Color OutlineColor { set => _setIconTexture.patternTint = _playIconTexture.patternTint = value; }

    public override void Init(string name, Transform parent)
    {
        // Has to come first: the lines below need BubbleRoot and _setIconTexture.
        base.Init(name, parent);
        _playIconTexture = BubbleRoot.Find("root/root/playicon/PicPattern").Get<SetIconTexture>();
        _handle = ResourcesMgr.LoadAssetSyncByHandle<Texture2D>(DefaultPicture);
        // Null if the asset couldn't be loaded; the part then shows no texture until its own
        // picture arrives.
        _defaultTexture = _handle?.AssetObject as Texture2D;
        UpdatePictureShow(_defaultTexture);
    }

    /// <summary>
    /// An empty path, or one that isn't a web address, leaves the usual picture.
    /// </summary>
    public void SetImagePath(string path)
    {
        _imagePath = path;
        LoadImage();
    }

    /// <summary>The usual picture until the own one is there, and in place of one that can't be had.</summary>
    public void LoadImage()
    {
        UpdatePictureShow(_defaultTexture);
        picture.Load(_imagePath, Width, Height, own => UpdatePictureShow(own != null ? own : _defaultTexture));
    }

    void UpdatePictureShow(Texture texture) => (_setIconTexture.mainTex, _setIconTexture.needMainTex) = (texture, true);

    /// <summary>In pixels.</summary>
    public int GetImageWidth() => _setIconTexture.mainTex.Alive()?.Width ?? 0;

    /// <summary>
    /// Follows Root's scale: 96 pixels at a scale of .5 give 48.
    /// </summary>
    public float GetImageShowWidth() => GetImageWidth() * Root.Transform.LocalScale.X;

    public void ReleaseImage()
    {
        // The usual picture goes in before the web one is let go, so the component doesn't keep a
        // released texture.
        UpdatePictureShow(_defaultTexture);
        picture.Release();
        _imagePath = "";
    }

    public override void Recycle()
    {
        base.Recycle();
        KeyworldBubbleMgr.Instance.RecycleKeyworldImageBubble(this);
    }

    public override void Destroy()
    {
        // Must precede base.Destroy, as it still writes to a component under Root, and the
        // handle's release, as it shows the default texture.
        ReleaseImage();
        base.Destroy();
        _handle?.Release();
        (_handle, _defaultTexture) = (null, null);
    }
}
