/*
 * Plays an array of sprites in a routine, either as the image's override sprite or as the mask
 * texture of a material copy. Switching the object on starts the routine and switching it off
 * stops it, and the index of the last shown picture outlives the routine so that a later run can
 * resume there.
 */
using System.Collections;

/// <summary>Flips through pictures on an image, or through masks of its material.</summary>
public class UIImageSequenceAnim : Behaviour
{
    public Sprite[] sprites = [];
    public float framesPerSecond = 10;
    public bool loop = true, playOnAwake = true;

    /// <summary>The pictures are masks.</summary>
    public bool useMask;

    /// <summary>Goes on where it was when it is switched on again.</summary>
    public bool useLastFrame;
    public bool resetLastFrameIndex;
    public Image image;

    /// <summary>Runs from this frame on.</summary>
    public Animator animator;
    public bool useAnimation;
    public int beginAnimFrame;

    Material mat;
    int lastFrameIndex;

    void Awake()
    {
        if (image == null)
            image = Get<Image>();
        // The copy keeps the mask out of a material that other images may use. It must exist
        // before the first Show, which writes to it, and this object destroys it at its own end.
        if (useMask)
            image.Material = mat = new Material(image.Material == null ? Graphic.DefaultMaterial : image.Material) { Name = "mask (Instance)" };
        if (sprites.Length > 0)
            Show(0);
    }

    void OnEnable()
    {
        // Resuming counts as a wish to play, so useLastFrame starts the run even when playOnAwake
        // is off.
        if (useLastFrame || playOnAwake)
            Play();
    }

    void OnDisable()
    {
        Stop();
        if (resetLastFrameIndex)
            lastFrameIndex = 0;
    }

    public void Play()
    {
        Stop();
        if (sprites.Length > 0)
            StartRoutine(Run());
    }

    public void Stop() => StopAllRoutines();

    IEnumerator Run()
    {
        // The rate is read once per run: 10 frames a second give a pause of 0.1 seconds, and a new
        // rate counts from the next Play.
        var pause = new WaitSeconds(1 / framesPerSecond);
        for (int frame = useLastFrame ? lastFrameIndex : 0; ; frame++)
        {
            if (frame >= sprites.Length)
            {
                if (!loop)
                    yield break;
                frame = 0;
            }
            // With 10 pictures and a begin frame of 3 the animator is switched on at 3 and off at
            // 9. If both are the same frame, on wins.
            if (useAnimation && animator != null && (frame == beginAnimFrame || frame == sprites.Length - 1))
                animator.Enabled = frame == beginAnimFrame;
            Show(frame);
            lastFrameIndex = frame;
            yield return pause;
        }
    }

    void Show(int frame)
    {
        if (useMask)
            mat.SetTexture("_MaskTex", sprites[frame].Texture);
        else
            image.OverrideSprite = sprites[frame];
    }

    void OnDestroy() => Destroy(mat);
}
