/*
 * Gives the numbers by which a home page places its camera, stage and bubble. The camera methods
 * choose a full and a half view by whose page it is and whether the status is unknown, and Param
 * joins them with the shared settings. Each call builds new objects, so a caller can change its
 * own without moving other pages. The bubble is set separately by SetBubbleRectTransform, which
 * has to be called with the same isMe and screen state to match the camera.
 */
using System;
using System.Numerics;

public class PersonalHomePageCameraParam
{
    public PersonalHomePageConst.TransformParam fullScreen, halfScreen;
    public Vector3 ModelOffset;
    public Vector2 RotateRange;
    public float InitRotate, BoxScale;
    public int FrameIndex;
    public float LockCenterDistance;

    /// <summary>
    /// Zero stands for not set, here as in GetFrameIndex and GetSize, so an object that was only
    /// partly filled still gets usable values. A real zero can't be asked for.
    /// </summary>
    public float GetBoxScale() => BoxScale == 0 ? PersonalHomePageConst.BoxScale : BoxScale;
    public int GetFrameIndex() => FrameIndex == 0 ? PersonalHomePageConst.FrameIndex : FrameIndex;
}

public enum PersonalHomePageCameraScreenType { FullScreen, HalfScreen }

/// <summary>
/// Left at its default this means full screen without animation, as FullScreen is the enum's first
/// value. The methods below that fill it ask for animation.
/// </summary>
public struct PersonalHomePageCameraScreenTypeParam
{
    public PersonalHomePageCameraScreenType ScreenType;
    public bool NeedAnim;
}

public struct PersonalHomePageCameraEchoParam
{
    public PersonalHomePageConst.TransformParam CameraParam;
    public bool NeedAnim;
}

public enum PersonalHomePageCameraTargetType { None }

public class PersonalHomePageCameraTargetTypeParam
{
    public PersonalHomePageCameraScreenTypeParam ScreenTypeParam;
    public PersonalHomePageCameraTargetType TargetType;
    public PersonalHomePageCameraParam CameraParam;
    public Action OnComplete;
}

/// <summary>Where camera and bubble stand on a home page, half open and full.</summary>
public static class PersonalHomePageConst
{
    /// <summary>How the page's camera stands, turned and how much it sees.</summary>
    public class TransformParam
    {
        public Vector3 position, rotation;
        public float size;

        /// <summary>Of the stage with its avatar, and how far down it moves.</summary>
        internal float StageSize = 1, StageDrop;

        public float GetSize() => size == 0 ? HalfScreenCameraSize : size;

        /// <summary>
        /// Changes this object and returns it for chaining. That is harmless only because At has
        /// just made it; on a shared instance it would change the stage for all its users.
        /// </summary>
        internal TransformParam Grown(float stage, float drop)
        {
            (StageSize, StageDrop) = (stage, drop);
            return this;
        }
    }

    public const int ShowOffDetailPageNum = 100;
    public const float PlayerOffsetPositionY = 1;
    /// <summary>
    /// The values rise from 0 to 1, so a new stage needs a value between its neighbours or the
    /// progress would run backwards.
    /// </summary>
    public const float LoadStartProgressValue = 0, LoadDataProgressValue = 0.5f, LoadResProgressValue = 0.9f,
        LoadShowOffProgressValue = 0.93f, LoadPlayerProgressValue = 0.96f, LoadBubbleProgressValue = 0.99f, LoadFinishProgressValue = 1;

    /// <summary>Of a post that knows no mood.</summary>
    public static readonly Color DefaultColor = new(0.35f, 1, 0.66f, 1);
    public static readonly Vector3 InitPosition = Vector3.Zero;
    public const float InitRotate = 0, HalfScreenCameraSize = 1.3f, FullScreenCameraSize = 0.81f, BoxScale = 1, LockCenterDistance = 100,
        ModelMaxScale = 100, ModelMinScale = 0.01f;
    public const int FrameIndex = 1;

    /// <summary>
    /// Camera sizes: Alone goes with an unknown status, Usual with the other views of a person's
    /// page.
    /// </summary>
    const float Usual = 3.5f, Alone = 3;

    public static PersonalHomePageCameraScreenTypeParam GetHalfScreenPersonalHomePageCamera() =>
        new() { ScreenType = PersonalHomePageCameraScreenType.HalfScreen, NeedAnim = true };
    public static PersonalHomePageCameraScreenTypeParam GetFullScreenCamera() =>
        new() { ScreenType = PersonalHomePageCameraScreenType.FullScreen, NeedAnim = true };

    /// <summary>
    /// Views differ only in height and size; the distance of -12 and the tilt of 20 degrees are
    /// common to them all.
    /// </summary>
    static TransformParam At(float height, float size) => new() { position = new(0, height, -12), rotation = new(20, 0, 0), size = size };

    public static TransformParam HalfScreenParam(bool isUnknownStatus) => isUnknownStatus ? At(4.5f, Alone) : At(4.57f, Usual);
    /// <summary>
    /// An unknown status is checked first and so outweighs isMe: it gives height 5.6 and size 3
    /// with the stage at its plain size. Otherwise one's own page gets 6.71 with the stage 1.43
    /// times as large, and somebody else's 6.04 with 1.3 and a drop of 0.04.
    /// </summary>
    public static TransformParam FullScreenParam(bool isMe, bool isUnknownStatus) =>
        isUnknownStatus ? At(5.6f, Alone) : isMe ? At(6.71f, Usual).Grown(1.43f, 0) : At(6.04f, Usual).Grown(1.3f, 0.04f);
    public static TransformParam FullScreenParamRecommendDetail() => At(5.68f, 4.1f).Grown(1.43f, 0.82f);

    public static PersonalHomePageCameraParam GetPersonalHomePageCameraParam(bool isMe, bool isUnknownStatus) =>
        Param(FullScreenParam(isMe, isUnknownStatus), HalfScreenParam(isUnknownStatus));

    /// <summary>Lists of posts are always full.</summary>
    public static PersonalHomePageCameraParam GetPersonalHomePageCameraParamRecommendDetail() =>
        Param(FullScreenParamRecommendDetail(), null);

    /// <summary>
    /// half is null for lists of posts, so halfScreen mustn't be read there without a check.
    /// </summary>
    static PersonalHomePageCameraParam Param(TransformParam full, TransformParam half) => new()
    {
        fullScreen = full, halfScreen = half, RotateRange = new(-180, 180), BoxScale = BoxScale, FrameIndex = FrameIndex,
        InitRotate = InitRotate,
    };

    /// <summary>
    /// Same size as the usual half view but 0.07 lower, 4.5 against 4.57.
    /// </summary>
    public static PersonalHomePageCameraEchoParam GetCameraEchoKeyboard() => new() { CameraParam = At(4.5f, Usual), NeedAnim = true };
    public static Vector2 GetVector2Default() => default;
    public static Vector3 GetVector3Default() => default;

    /// <summary>How far down the words reach: to the avatar's head.</summary>
    internal static float WordsEnd(bool isAlone, bool isMe) => isAlone ? 596 : isMe ? 612 : 545;

    /// <summary>
    /// Measured from the top edge, as the anchors are set below, so the negative numbers lead down:
    /// one's own bubble hangs 155 lower than somebody else's.
    /// </summary>
    public static Vector2 GetBubbleAnchoredPosition(bool isMe) => new(0, isMe ? -748 : -593);
    public static Vector2 GetBubbleAnchoredPositionRecommendDetail() => new(0, -560);
    /// <summary>
    /// At half screen the size is 0, which makes the bubble vanish by its scale while its object
    /// stays active.
    /// </summary>
    public static float GetBubbleSize(bool isFullScreen) => isFullScreen ? 0.95f : 0;

    public static void SetBubbleRectTransform(RectTransform rect, bool isMe, bool isFullScreen) =>
        SetBubbleRectTransform(rect, GetBubbleAnchoredPosition(isMe), isFullScreen);

    internal static void SetBubbleRectTransform(RectTransform rect, Vector2 place, bool isFullScreen)
    {
        // Anchors and pivot all lie at the top centre, so place is the distance from the parent's
        // top centre to the bubble's, and a taller bubble grows downwards only.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f, 1);
        rect.AnchoredPosition = place;
        rect.LocalScale = new(GetBubbleSize(isFullScreen));
    }
}
