/*
 * Puts up to three words around an avatar, one on each ring of a bubble prefab. CreateAvatarTag
 * makes the prefab, places it under the parent, gives it the camera and then has AssignTextToNode
 * fill the rings one by one. A ring without a word is hidden; the others grow in one after
 * another. The caller gets the made object back, and nothing here keeps or removes it.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>What somebody likes, as words around them.</summary>
public static class SquareTagHelper
{
    const string Template = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_common/default/prefab/UGUICircleBubble2.prefab";
    const int SortingOrder = 10;
    const float PopTime = 0.35f, PopDelay = 0.12f, Widest = 200;

    /// <summary>
    /// From the inside out. The position in this array is also the position in the tag list, so the
    /// first tag lands on the inner ring and a fourth is not shown.
    /// </summary>
    static readonly string[] rings = ["UGUICircleBubbleInner", "UGUICircleBubbleMid", "UGUICircleBubbleOuter"];

    /// <param name="tagList">The user's own are those they have now.</param>
    /// <param name="isBack">Behind them as the camera sees it, wherever they go.</param>
    public static SceneObject CreateAvatarTag(string userId, Transform parent, Camera mainCamera, List<string> tagList, Vector3 offset, bool isBack)
    {
        var made = ResourcesMgr.InstantiateSync(Template);
        made.Transform.SetParent(parent, keepWorld: false);
        made.Transform.LocalPosition = offset;
        if (made.Get<Canvas>() is var canvas && canvas != null)
            (canvas.SortingOrder, canvas.Camera) = (SortingOrder, mainCamera);
        if (made.Get<LookAtCam>() is var facing && facing != null)
        {
            facing.cam = mainCamera;
            // Follows the parent at one unit further along Z: an offset of (0, 2, 0) becomes (0,
            // 2, 1).
            if (isBack)
                (facing.targetTrans, facing.offset) = (parent, offset + Vector3.UnitZ);
        }
        // Overrides whatever list the caller passed for the user themselves.
        if (DataManager.IsMe(userId))
            tagList = DataManager.GetMyModel().GetTagNames();
        for (int i = 0; i < rings.Length; i++)
            AssignTextToNode(made, rings[i], tagList, i);
        return made;
    }

    static void AssignTextToNode(SceneObject root, string name, List<string> tagList, int index)
    {
        if (root.Transform.FindDeep(name) is not { } ring)
        {
            YLog.Error(name + " node not found.");
            return;
        }
        // A null list compares as false, so it hides the ring just like one that is too short.
        // With two tags the outer ring is hidden.
        bool isShown = tagList?.Count > index;
        ring.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        // The text is set first because its width is measured next. That width is read before
        // wrapping is turned on, so it is the width of one line: at 240 the layout holds the label
        // to 200, at 150 the layout element stays off.
        foreach (var text in ring.SceneObject.GetAllInChildren<Label>(true))
        {
            (text.Markup, text.Wrap, text.Text) = (false, false, tagList[index]);
            // Long ones take another line.
            if (text.Get<LayoutElement>() is var layout && layout != null)
                (text.Wrap, layout.Enabled, layout.PreferredWidth) = (true, text.PreferredWidth > Widest, Widest);
        }
        // Starts from a scale of zero so that the tween has something to grow from. The rings
        // begin at 0, 0.12 and 0.24 seconds, and the last is done after 0.59.
        ring.LocalScale = default;
        ring.TweenScale(1, PopTime).SetDelay(PopDelay * index).SetEase(Ease.OutBack);
    }
}
