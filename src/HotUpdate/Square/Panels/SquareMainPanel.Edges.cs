/*
 * Turns a pull at the square's borders into arrows, circles and earth signs. The handlers set up
 * in Listen drive it: a gray arrow appears and moves with the pull, a black one takes its place,
 * and GoOver then shows a circle and asks the node for data in that direction. The direction
 * GoOver stores outlives this step, since ShowPlace later reads it to choose how the titles slide.
 */
using System.Numerics;

namespace KivoroFramework;

// What the edges of the square show while a finger pulls over them.
public partial class SquareMainPanel
{
    const float ArrowFade = 0.167f, ArrowWay = 24;

    SceneObject[] GrayArrows => [viewRef.UpGrayArrow, viewRef.DownGrayArrow, viewRef.LeftGrayArrow, viewRef.RightGrayArrow];
    SceneObject[] BlackArrows => [viewRef.UpBlackArrow, viewRef.DownBlackArrow, viewRef.LeftBlackArrow, viewRef.RightBlackArrow];
    SceneObject[] Circles => [viewRef.UpImgCircle, viewRef.DownImgCircle, viewRef.LeftImgCircle, viewRef.RightImgCircle];

    /// <summary>
    /// The side arrays run up, down, left, right, so the enum must number these 1 to 4: Left is 3
    /// and picks index 2. None gives null.
    /// </summary>
    static SceneObject Of(SceneObject[] sides, RefreshDirection direction) => direction == RefreshDirection.None ? null : sides[(int)direction - 1];

    SceneObject CircleOf(RefreshDirection direction) => Of(Circles, direction);

    /// <summary>
    /// A null argument matches no arrow, so ShowArrow(null, null) hides both sets.
    /// </summary>
    void ShowArrow(SceneObject gray, SceneObject black)
    {
        foreach (var arrow in GrayArrows)
            arrow.SetActive(arrow == gray);
        foreach (var arrow in BlackArrows)
            arrow.SetActive(arrow == black);
    }

    void ShowCircle(RefreshDirection direction)
    {
        foreach (var circle in Circles)
            circle.SetActive(circle == CircleOf(direction));
    }

    void ShowEarth(SceneObject shown)
    {
        viewRef.ImgGrayEarth.SetActive(shown == viewRef.ImgGrayEarth);
        viewRef.ImgBlackEarth.SetActive(shown == viewRef.ImgBlackEarth);
    }

    void ShowGrayArrow(RefreshDirection direction)
    {
        if (SquareModel is not { GetSquareDataDone: true })
            return;
        MapSquareBusinessTrackHelper.ShowGrayArrow(direction);
        ShowArrow(Of(GrayArrows, direction), null);
    }

    void MoveGrayArrow(RefreshDirection direction, float ratio)
    {
        // At ratio 0.5 the arrow is 12 from its resting place: Up gives y -462, Left gives x 92.
        // None yields no arrow, so the last case is Right alone.
        if (Of(GrayArrows, direction)?.Get<RectTransform>() is { } arrow)
            arrow.AnchoredPosition = direction switch
            {
                RefreshDirection.Up => new(0, -450 - ArrowWay * ratio),
                RefreshDirection.Down => new(0, 156 + ArrowWay * ratio),
                RefreshDirection.Left => new(80 + ArrowWay * ratio, 48),
                _ => new Vector2(-80 - ArrowWay * ratio, 48),
            };
    }

    /// <summary>Whoever lets go now goes over.</summary>
    void ShowBlackArrow(RefreshDirection direction)
    {
        if (SquareModel is not { GetSquareDataDone: true })
            return;
        MapSquareBusinessTrackHelper.ShowBlackArrow(direction);
        var arrow = Of(BlackArrows, direction);
        ShowArrow(null, arrow);
        if (arrow?.Get<CanvasGroup>() is { } group)
        {
            group.Alpha = 0;
            group.TweenAlpha(1, ArrowFade);
        }
        Vibrate();
    }

    void GoOver(RefreshDirection direction)
    {
        if (SquareModel is not { GetSquareDataDone: true })
            return;
        ShowArrow(null, null);
        _currentDirection = direction;
        ShowCircle(direction);
        // Update turns the circle while this is set; StopWaiting ends it.
        _rotateTheCircle = true;
        CurrentNode?.DirectionalRefreshData(direction);
    }

    static void Vibrate() => SquareVibrateHelper.PlayVibrate();
}
