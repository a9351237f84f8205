using System.Numerics;

/// <summary>Lets the text beside it run through its window after standing still for a while.</summary>
public class TextScrollHelper : Behaviour
{
    const string ShaderPath = "Assets/IncludeRes/Shader/TMP/TMP_SDF-Mobile Scroll.shader";

    [Runtime] public Label textUGUI;
    [Runtime] public Material mat;

    /// <summary>The shader's numbers while it runs and while it stands: rounds a second, length of a round, edges of the window.</summary>
    public Vector4 scroll, scrollStable;

    /// <summary>Takes up <see cref="scroll"/> when it next begins to run.</summary>
    public bool needReset;

    /// <summary>Seconds that it stands still first.</summary>
    public float timer = 1;

    /// <summary>Seconds that it stays hidden.</summary>
    public float timerOffset;
    [Runtime] public Shader textShader;
    public bool stopScrolling;

    AssetHandleWrapper _handle;

    float Standing => 0.5f / scroll.X;

    void Awake()
    {
        _handle = ResourcesMgr.LoadAssetSyncByHandle<Shader>(ShaderPath);
        textShader = _handle.GetAssetObject<Shader>();
    }

    void Start()
    {
        textUGUI = Get<Label>();
        mat = new Material(textUGUI.SharedMaterial) { Name = "Custom Text Scroll Mat" };
        if (textShader != null)
            mat.Shader = textShader;
        textUGUI.SharedMaterial = mat;
        if (timerOffset > 0)
            Transform.LocalScale = Vector3.Zero;
    }

    void Update()
    {
        if (stopScrolling)
        {
            Show(Standing, scrollStable);
            Transform.LocalScale = Vector3.One;
            return;
        }
        timer -= Time.Delta;
        timerOffset -= Time.Delta;
        if (timerOffset > 0)
            Transform.LocalScale = Vector3.Zero;
        else if (Transform.LocalScale == Vector3.Zero)
            Transform.LocalScale = Vector3.One;
        if (timer > 0)
        {
            Show(Standing, scrollStable);
            return;
        }
        mat.SetFloat("_ScrollTimer", Standing - timer);
        if (!needReset)
            return;
        mat.SetVector("_ScrollParams", scroll);
        needReset = false;
    }

    void Show(float time, Vector4 numbers)
    {
        mat.SetFloat("_ScrollTimer", time);
        mat.SetVector("_ScrollParams", numbers);
    }

    void OnDestroy()
    {
        Destroy(mat);
        ResourcesMgr.ReleaseAssetHandle(_handle, nameof(TextScrollHelper));
    }
}
