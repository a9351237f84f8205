/*
 * Plays a recorded bubble by writing one set of circle values per picture to a material. Play
 * starts the routine Frames, from Start or from OnEnable depending on the flags, and OnDisable
 * stops it. lastFrameIndex outlives a stop, so useLastFrame can go on from there.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>A bubble of two circles that moves as it was drawn, picture by picture.</summary>
public class EventBubbleAnim : Behaviour
{
    /// <summary>
    /// Entries with the same index make one picture. radius1s sets the count, so the others must be
    /// at least as long.
    /// </summary>
    public Vector4[] radiu0s = [], radius1s = [], position0s = [], position1s = [];
    public float framesPerSecond = 30, alpha, alphaAdd = 0.2f;
    public bool loop = true, playOnAwake = true, useLastFrame, resetLastFrameIndex, useAnimation;
    public int beginAnimFrame;
    public Animator animator;
    public Material curMat;

    [Runtime] public int lastFrameIndex;
    Routine playing;

    void Start()
    {
        if (playOnAwake)
            Play();
    }

    void OnEnable()
    {
        if (useLastFrame)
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
        // Ends a running routine first, or two would write to the same material in turn.
        Stop();
        playing = StartRoutine(Frames());
    }

    public void Stop() => playing?.Stop();

    IEnumerator Frames()
    {
        for (int index = useLastFrame ? lastFrameIndex : 0; ; index++)
        {
            if (index >= radius1s.Length)
            {
                // An empty recording ends here even when looping, since index 0 would not exist.
                if (!loop || radius1s.Length == 0)
                    yield break;
                index = 0;
            }
            if (useAnimation && index == beginAnimFrame)
                animator.Enabled = true;
            // The animator runs from beginAnimFrame until the last picture.
            if (useAnimation && index == radius1s.Length - 1)
                animator.Enabled = false;
            curMat.SetVector("_Radius", radiu0s[index]);
            curMat.SetVector("_Radius1", radius1s[index]);
            curMat.SetVector("_Position0", position0s[index]);
            curMat.SetVector("_Position1", position1s[index]);
            curMat.SetFloat("_Alpha", alpha);
            // From 0 in steps of 0.2, the sixth picture is the first at full alpha. Play does not
            // set it back.
            alpha = Math.Clamp(alpha + alphaAdd, 0, 1);
            lastFrameIndex = index;
            yield return new WaitSeconds(1 / framesPerSecond);
        }
    }
}
