/*
 * Gives bubbles their common life: making, placing, turning with the camera, folding and disposal.
 * Create must come first, as it runs Init, where a subclass makes m_GameObjet, usually through
 * Make; Show, Hide and scaling rely on that object. Created with a provider, a bubble hangs on the
 * provider's canvas and OnUpdate moves it to the pivot; created under a plain transform it has no
 * provider, and OnUpdate leaves it where it is. UpdateContent stores the data and may fold the
 * post, by a flag kept in the post's model that IsCurFolded and Unfold use as well.
 */
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

/// <summary>A small panel above or beside an avatar. Its owner moves it every frame.</summary>
public abstract class BaseBubble : IBubble
{
    const int Folded = 1, EventUnderReview = 3;

    protected IBubbleProvider m_Provider;
    protected SceneObject m_GameObjet, m_SelectArrow;
    protected Transform m_Transform;
    protected bool m_IsActivity = true;
    protected Vector3 m_Offset;
    protected BubbleInfo m_Data;
    protected float m_ScaleNum = 1;
    protected string _fromPage;

    /// <summary>
    /// Set once this bubble has folded its content, so that later updates don't close a post the
    /// reader has opened. Only Create resets it.
    /// </summary>
    bool isSetFold;

    public BubbleType BubbleType { get; set; }
    public Transform BubbleTransform => m_Transform;
    public bool IsActivity => m_IsActivity;

    protected Camera Camera
    {
        get
        {
            var own = m_Provider?.GetCurrCamera();
            return own == null ? Camera.Main : own;
        }
    }

    public BaseBubble Create(IBubbleProvider provider)
    {
        m_Provider = provider;
        var root = provider?.GetRoot();
        // Taken from the X axis alone and only here, so it presumes an even scale and doesn't
        // follow later changes of the root.
        m_ScaleNum = root == null ? 1 : root.Transform.LocalScale.X;
        m_Offset = Vector3.Zero;
        // Runs after the fields above are set, because InitTransform reads the provider and the
        // offset.
        Init();
        isSetFold = false;
        return this;
    }

    public BaseBubble Create(Transform parent)
    {
        Init();
        var transform = m_GameObjet.Transform;
        transform.SetParent(parent, keepWorld: false);
        transform.LocalScale = Vector3.One;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalPosition = Vector3.One;
        isSetFold = false;
        return this;
    }

    protected virtual void Init() { }

    /// <summary>A copy of the template, in its place.</summary>
    protected void Make(string template)
    {
        m_GameObjet = ResourcesMgr.InstantiateSync(template);
        InitTransform();
    }

    protected void InitTransform()
    {
        m_Transform = m_GameObjet.Transform;
        // Without a provider there is no canvas or pivot; Create(Transform) does the placing after
        // Init returns.
        if (m_Provider == null)
            return;
        m_Transform.SetParent(m_Provider.GetBubbleCanvas().Transform, keepWorld: false);
        m_Transform.LocalScale = Vector3.One;
        m_Transform.LocalRotation = Quaternion.Identity;
        m_Transform.Position = m_Provider.GetBubblePivot() + m_Offset;
    }

    public virtual void Show(bool immediately)
    {
        m_IsActivity = true;
        m_GameObjet.SetActive(true);
    }

    public virtual void Hide(bool immediately)
    {
        m_IsActivity = false;
        m_GameObjet.SetActive(false);
    }

    public virtual void UpdateContent(BubbleInfo bubbleInfo)
    {
        m_Data = bubbleInfo;
        if (isSetFold)
            return;
        switch (m_Data.contentProvider)
        {
            case PostModel post when ARConst.IsGMModelFolded || post.ShowType == Folded:
                // The flag sits in the model, so whatever else reads the same post sees it folded
                // too.
                post.isFolderNow = isSetFold = true;
                break;
            // An event whose info is null matches no case and stays open, and the next update
            // tests it again.
            case IEventBubbleContextProvider content when content.GetEventInfo() is { } info && (ARConst.IsGMModelFolded || info.EventAuditStatus == EventUnderReview):
                info.isFirstFolded = isSetFold = true;
                break;
        }
    }

    public virtual void OnUpdate()
    {
        var camera = Camera;
        if (camera == null || m_Transform == null || m_Provider == null)
            return;
        m_Transform.Position = m_Provider.GetBubblePivot() + m_Offset;
        // Takes the camera's own direction, not the line from bubble to camera, so that
        // neighbouring bubbles stay parallel to each other and to the screen.
        m_Transform.Rotation = Angles.Look(camera.Transform.Forward);
    }

    public virtual void Remove() { }

    public virtual void Dispose()
    {
        // With the transform gone a late OnUpdate returns early, and a second Dispose finds
        // nothing left to destroy.
        m_Transform = null;
        if (m_GameObjet != null)
            EngineObject.Destroy(m_GameObjet);
        m_GameObjet = null;
    }

    /// <summary>
    /// Zero for a bubble without a RectTransform, and also after Dispose.
    /// </summary>
    public virtual Vector2 GetSize() => m_Transform is RectTransform rect ? rect.Size : Vector2.Zero;

    public bool IsCurFolded()
    {
        // One's own content never counts as folded, whatever the flag in the model says. Needs an
        // earlier UpdateContent, since m_Data is read without a test.
        if (m_Data.NameInfo != null && DataManager.IsMe(m_Data.NameInfo.uid))
            return false;
        return m_Data.contentProvider switch
        {
            PostModel post => post.isFolderNow && (ARConst.IsGMModelFolded || post.ShowType == Folded),
            IEventBubbleContextProvider content when content.GetEventInfo() is { } info =>
                info.isFirstFolded && (ARConst.IsGMModelFolded || info.EventAuditStatus == EventUnderReview),
            _ => false,
        };
    }

    public void SetBubbleScale(Vector3 scale) => m_GameObjet.Transform.LocalScale = scale;
    public void SetFromPage(string fromPage) => _fromPage = fromPage;

    /// <summary>Opens a folded post for good.</summary>
    protected void Unfold()
    {
        if (m_Data.contentProvider is PostModel post)
            post.isFolderNow = false;
        // Goes through the virtual method so that a subclass redraws itself opened. The base part
        // doesn't fold the post again, as isSetFold is still set from when this bubble folded it.
        UpdateContent(m_Data);
    }
}
