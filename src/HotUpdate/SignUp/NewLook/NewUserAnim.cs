/*
 * Drives a capsule model through a questionnaire and hands its place to a loaded avatar. AddState
 * and SubState only set currentState; LateUpdate does the rest in a fixed order. Fill moves the
 * level and lets prevState catch up, GoToCentre flies once both are at Last, Dance replaces the
 * trembling at the centre, and MakeRoom follows when the avatar is there. Update keeps the render
 * texture as large as the screen. CompleteAddState has to come before BindAvatarRT, which picks
 * the starting place.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>
/// A capsule with a face that fills with colour at every answer, and can hardly wait any more. After the last one it flies to the middle, turns and makes room for the avatar.
/// Its own camera draws it into a picture of the page. It moves in steps of a frame.
/// </summary>
public class NewUserAnim : Behaviour
{
    const string Silhouette = "Assets/ExportRemote/IncludeRes/defaultAsset/newuser_new/NewUserAvatarNewVersion.prefab";
    const int Last = 4, ColourFrames = 3, TagFrames = 8, SmallestScreen = 5;
    const float Filled = -.6f, Near = .01f, Tremble = 2;

    public Camera cam;
    public Material fillMat, outlineMat1, outlineMat2;
    public Color color1, color2, color3, color4, color5;

    /// <summary>Of the two waves: how many, how far on, how high, and the level.</summary>
    public Vector4 sinParams1, sinParams2;

    /// <summary>The levels after no, one, two and three answers.</summary>
    public Vector4 stateOffsetProgress;
    public SceneObject outVfx, outVfxLoop, loadFinishCircles, circleTags, avatarObj, UGUICircleBubbleOuter, UGUICircleBubbleMid,
        UGUICircleBubbleInner;
    public Transform avatarLoadRoot, corner1, corner2;
    public float wave2Offset, speedOffset, speedAcceleration, speedPatternChange, speedST, speedLoadFinish, speedRotate, startScale,
        endScale, loadFinishScale;
    public Vector3 camPosOffset, endPos, loadFinishPos;

    /// <summary>
    /// currentState is the wanted state, 0 to Last; prevState is the last one whose level was
    /// reached, so the two differ while Fill is on its way.
    /// </summary>
    [Runtime] public int currentState, prevState;
    [Runtime] public bool avatarLoadFinish, avatarLoadFail, needAtCenterAtFirst;
    [Runtime] RenderTexture rt;
    [Runtime] RawImage picture;
    [Runtime] Vector3 startPos;
    [Runtime] Action OnInScreenCenterCallback;
    [Runtime] float waves, curPatternProgress, curSTProgress, curLoadFinishProgress, ratio;
    [Runtime] int curFrame, tagsDelayFrame;

    bool IsInCentre => curSTProgress >= 1;

    void Awake()
    {
        (fillMat, outlineMat1, outlineMat2) = (new(fillMat), new(outlineMat1), new(outlineMat2));
        // LateUpdate overwrites both Y values from waves, so the configured ones survive only as
        // this ratio: 2 and 3 give 1.5, and the second wave runs half as far again as the first.
        // sinParams1.Y must not be zero.
        ratio = sinParams2.Y / sinParams1.Y;
        Transform.LocalScale = new(startScale);
        ResourcesMgr.Instantiate(Silhouette, model =>
        {
            // The model can arrive after this object is destroyed; then it has no parent to go to
            // and is removed.
            if (model == null || this == null)
            {
                EngineObject.Destroy(model);
                return;
            }
            model.Transform.SetParent(avatarObj.Transform, false);
            foreach (var part in model.GetAllInChildren<MeshRenderer>(true))
                if (part.SharedMaterials.Length == 0)
                    part.SharedMaterials = [fillMat, outlineMat1, outlineMat2];
            SceneObject.SetLayer(SceneObject.Layer, true);
        });
    }

    /// <param name="start">Where it stands at first, in pixels from the lower left.</param>
    public void BindAvatarRT(RawImage image, Vector2 start, Action inCentre)
    {
        (picture, OnInScreenCenterCallback) = (image, inCentre);
        startPos = needAtCenterAtFirst ? endPos : cam.ScreenToWorld(new(start, 0)) + camPosOffset;
        Transform.Position = startPos;
        Transform.LocalScale = new(needAtCenterAtFirst ? endScale : startScale);
        TakeScreenSize();
        // Needed although TakeScreenSize sets the texture too: it returns early when rt already
        // fits, and this image would get none.
        image.Texture = rt;
    }

    void TakeScreenSize()
    {
        bool isFitting = rt != null && (rt.Width, rt.Height) == (Screen.Width, Screen.Height);
        if (isFitting || Screen.Width <= SmallestScreen || Screen.Height <= SmallestScreen)
            return;
        rt.Alive()?.Return();
        cam.Target = rt = RenderTexture.Borrow(Screen.Width, Screen.Height);
        if (picture != null)
            picture.Texture = rt;
    }

    public void AddState() => SetState(currentState + 1);

    public void SubState() => SetState(currentState - 1);

    /// <summary>The questions are answered already: it begins full and in the middle.</summary>
    public void CompleteAddState()
    {
        needAtCenterAtFirst = true;
        SetState(Last);
    }

    void SetState(int state) => currentState = Math.Clamp(state, 0, Last);

    void PlayVFX()
    {
        if (currentState == Last)
            return;
        // Off and on again restarts the burst, even if the last one still shows.
        outVfx.SetActive(false);
        outVfx.SetActive(true);
    }

    void Update() => TakeScreenSize();

    void LateUpdate()
    {
        waves += speedAcceleration;
        sinParams1.Y = waves;
        sinParams2.Y = waves * ratio;
        Fill();
        // Waits for prevState, so the flight starts only after the level has come to Filled.
        if (currentState == Last && prevState == Last)
            GoToCentre();
        // Asked after GoToCentre, so the dance starts in the frame of arrival. Until then the
        // swing grows with the state: 2 × 3 = 6 degrees either way at state 3, none at 0.
        if (IsInCentre)
            Dance();
        else
            avatarObj.Transform.LocalEuler = new(0, 180, MathF.Sin(waves * 3) * Tremble * currentState);
        if (IsInCentre && avatarLoadFinish && avatarLoadRoot.ChildCount > 0)
            MakeRoom();
        fillMat.SetColor("_TintColor2", color4);
        fillMat.SetColor("_PatternTintColor", Color.Lerp(Color.Black, color5, curPatternProgress));
        fillMat.SetVector("_SinParams1", sinParams1);
        fillMat.SetVector("_SinParams2", sinParams2);
        fillMat.SetVector("_Corner1Pos", new(corner1.Position, 0));
        fillMat.SetVector("_Corner2Pos", new(corner2.Position, 0));
    }

    /// <summary>The level moves to that of the state.</summary>
    void Fill()
    {
        // The vector has four components, for states 0 to 3; index 4 would be out of range, so
        // Last takes its level from Filled.
        float target = currentState == Last ? Filled : stateOffsetProgress[currentState];
        float away = sinParams1.W - target;
        // Steps of speedOffset go on until the level is within .01 of the target. A step above .02
        // could jump over that band, and prevState would not catch up.
        if (MathF.Abs(away) > Near)
            sinParams1.W += MathF.Sign(away) * speedOffset;
        else if (prevState != currentState)
        {
            prevState = currentState;
            PlayVFX();
        }
        sinParams2.W = sinParams1.W + wave2Offset;
    }

    void GoToCentre()
    {
        curPatternProgress = Math.Clamp(curPatternProgress + speedPatternChange, 0, 1);
        // Leaving here after arrival keeps the callback to a single call, while the pattern above
        // still fades in.
        if (IsInCentre)
            return;
        curSTProgress = needAtCenterAtFirst ? 1 : Math.Clamp(curSTProgress + speedST, 0, 1);
        Transform.LocalScale = new(float.Lerp(startScale, endScale, curSTProgress));
        Transform.Position = Vector3.Lerp(startPos, endPos, curSTProgress);
        if (!IsInCentre)
            return;
        OnInScreenCenterCallback?.Invoke();
    }

    /// <summary>It turns, and three colours go round, until the avatar is there.</summary>
    void Dance()
    {
        ReadOnlySpan<Color> colours = [color3, color1, color2];
        // Three frames a colour: frames 0 to 2 give turn 0, so color3, color1, color2 for body and
        // outlines; frames 3 to 5 give turn 1, so color1, color2, color3. After a failed load turn
        // stays 0.
        int turn = avatarLoadFail ? 0 : curFrame++ / ColourFrames % colours.Length;
        fillMat.SetColor("_TintColor1", colours[turn]);
        outlineMat1.SetColor("_OutlineColor", colours[(turn + 1) % colours.Length]);
        outlineMat2.SetColor("_OutlineColor", colours[(turn + 2) % colours.Length]);
        outVfxLoop.SetActive(!avatarLoadFail && avatarObj.ActiveSelf);
        if (avatarLoadFail)
            avatarObj.Transform.LocalEuler = new(0, 180, 0);
        else
            avatarObj.Transform.Turn(new Vector3(0, speedRotate, 0));
    }

    void MakeRoom()
    {
        if (curLoadFinishProgress < 1)
        {
            curLoadFinishProgress = Math.Clamp(curLoadFinishProgress + speedLoadFinish, 0, 1);
            Transform.Position = Vector3.Lerp(endPos, loadFinishPos, curLoadFinishProgress);
            Transform.LocalScale = new(float.Lerp(endScale, loadFinishScale, curLoadFinishProgress));
            return;
        }
        // Swaps once, since avatarObj is inactive afterwards. From the next frame tagsDelayFrame
        // counts up from 0, and at 8, the ninth frame after the swap, the tags appear.
        if (avatarObj.ActiveSelf)
        {
            avatarObj.SetActive(false);
            avatarLoadRoot.SceneObject.SetActive(true);
            loadFinishCircles.SetActive(true);
        }
        else if (tagsDelayFrame++ == TagFrames)
            circleTags.SetActive(true);
    }

    void OnDestroy()
    {
        rt.Alive()?.Return();
        rt = null;
    }
}
