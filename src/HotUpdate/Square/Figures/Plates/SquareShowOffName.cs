/*
 * Shows a person's name, distance, reason for a match and status icons on a plate that follows its
 * parent. CreateSquareShowOffName loads it, Init ties it to parent and camera, and SetData fills
 * it; LateUpdate then keeps place and size in step with the zoom. The privacy setting of the user
 * decides whether distances show, in SetData and again in UpdatePrivacyAreaStatus. That second
 * method relies on the distance text SetData left in the label.
 */
using System;
using System.Numerics;

/// <summary>Says who somebody on the square is, and how far away. It keeps its size on the screen.</summary>
public class SquareShowOffName : UIItemViewRef<APP.SquareShowOffPlayerNameRef>
{
    internal const string Template = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonItem/Bubble/SquareShowOffPlayerName.prefab";
    const int Operator = 9;
    const float LongestName = 250, LongestReason = 300;

    static readonly Quaternion _defaultRotation = Angles.ToRotation(30, 0, 0);

    [Runtime] public string nickName;

    /// <summary>A little lower.</summary>
    [Runtime] public bool isAdjustPos;

    Camera _camera;
    Vector3 _offsetPos;

    public static SquareShowOffName CreateSquareShowOffName(int? sortingOrder = null)
    {
        var made = ResourcesMgr.InstantiateSync(Template);
        // Without a given order the plate gets -1, below the bubbles, which use 10.
        if (made.Get<Canvas>() is var canvas && canvas != null)
            canvas.SortingOrder = sortingOrder ?? -1;
        InFront.Put(made);
        return made.GetOrAdd<SquareShowOffName>();
    }

    public void Init(Transform parent, Camera mainCamera, SquareMdu squareMdu)
    {
        _camera = mainCamera;
        if (Get<Canvas>() is var canvas && canvas != null)
            canvas.Camera = mainCamera;
        Transform.SetParent(parent, keepWorld: false);
        Transform.LocalPosition = new(0, .95f, 2);
        Transform.LocalScale = new(.0073f);
        Utility.SetLayer(SceneObject, "UI", true);
        // Names and reasons are shown letter for letter, so tags typed into them have no effect.
        viewRef.Name.Markup = viewRef.MatchReasonText.Markup = false;
        // Placed right away, so the first frame doesn't show the rough position set above.
        Place();
    }

    void LateUpdate() => Place();

    void Place()
    {
        if (_camera == null || Transform.Parent == null)
            return;
        float size = _camera.OrthographicSize;
        Transform.Rotation = _defaultRotation;
        // At a camera size of 8.4 the plate is .1 + .84 = .94 above its parent, or .54 when
        // adjusted, and 2 towards negative Z; the extra offset comes on top.
        Transform.Position = Transform.Parent.Position + new Vector3(0, .1f + size / 10 - (isAdjustPos ? .4f : 0), -2) + _offsetPos;
        // Gives .0068 at a camera size of 8.4 and half of that at 4.2, so the plate looks equally
        // large.
        Transform.LocalScale = new(size / 8.4f * .0068f);
    }

    /// <param name="position">Isn't shown.</param>
    /// <param name="fiveFlag">Nobody's but a program's.</param>
    public void SetData(
        string name, string position, bool isVip, int bffState, string userId, OnlineStatus onlineStatus, int userType, string matchReason, bool fiveFlag,
        string distanceStr)
    {
        // Kept so that ShowTime can bring the name back after a time stood in its place.
        nickName = name ?? "";
        Show(viewRef.Name, nickName, LongestName);
        viewRef.BotIcon.SetActive(fiveFlag);
        viewRef.OperationIcon.SetActive(userType == Operator);
        UpdateOnlineStatus(userId, fiveFlag, onlineStatus);
        bool hasReason = !string.IsNullOrEmpty(matchReason);
        viewRef.MatchReason.SetActive(hasReason);
        if (hasReason)
            Show(viewRef.MatchReasonText, matchReason, LongestReason);
        viewRef.PositionBg.SetActive(false);
        // Filled even when it stays hidden, because UpdatePrivacyAreaStatus later reads it to
        // learn whether there is a distance.
        viewRef.TxtDistance.Text = distanceStr ?? "";
        bool isHidden = IsHidden;
        ShowDistance(!isHidden && !string.IsNullOrEmpty(distanceStr));
        // The note about being invisible appears on the user's own plate alone; on others the
        // distance is simply missing.
        viewRef.TxtInvisible.SceneObject.SetActive(isHidden && DataManager.IsMe(userId));
        viewRef.VipIcon.SetActive(isVip);
        viewRef.BffIcon.SetActive(bffState == 1);
        viewRef.EchoIcon.SetActive(false);
        // Comes last, since texts, widths and visible icons above all change the layout.
        Layout.Rebuild((RectTransform)Transform);
    }

    /// <summary>What doesn't fit ends with dots.</summary>
    static void Show(Label label, string text, float longest)
    {
        label.Text = text;
        // The text must be set first, as the wanted width is measured from it. With a limit of
        // 250, a width of 90.2 becomes 91 and one of 312.4 becomes 250.
        label.Get<LayoutElement>().PreferredWidth = MathF.Min(MathF.Ceiling(label.PreferredWidth), longest);
    }

    /// <summary>The user lets nobody see where they are, and sees nobody's distance either.</summary>
    static bool IsHidden => DataManager.GetMyModel().privacy_area_status == 1;

    void ShowDistance(bool isShown)
    {
        viewRef.Line.SetActive(isShown);
        viewRef.TxtDistance.SceneObject.SetActive(isShown);
    }

    /// <summary>
    /// A missing status counts as offline, and the user's own plate never shows the icon.
    /// </summary>
    public void UpdateOnlineStatus(string userId, bool fiveFlag, OnlineStatus onlineStatus) =>
        viewRef.OnlineIcon.SetActive(!DataManager.IsMe(userId) && !fiveFlag && onlineStatus is { Status: >= 1 });

    public void UpdatePrivacyAreaStatus(string userId, bool fiveFlag)
    {
        // For a change of the setting while the plate is up. Unlike SetData, this hides the
        // distance on the user's own plate too.
        bool isMe = DataManager.IsMe(userId), isHidden = IsHidden, hasDistance = !string.IsNullOrEmpty(viewRef.TxtDistance.Text);
        viewRef.Line.SetActive(!isHidden && !fiveFlag && !isMe && hasDistance);
        viewRef.TxtDistance.SceneObject.SetActive(!isHidden && !isMe);
        viewRef.TxtInvisible.SceneObject.SetActive(isMe && isHidden);
    }

    /// <summary>A time in place of the name.</summary>
    public void ShowTime(bool isShow, string time)
    {
        if (this == null)
            return;
        // Goes through Show so that the width fits the new text; nickName itself isn't touched.
        Show(viewRef.Name, isShow ? time : nickName, LongestName);
    }

    /// <param name="themeId">0 has dark letters.</param>
    public void SetTheme(int themeId)
    {
        // Theme 0 gives black letters, any other white; the background takes the same tone at .08
        // opacity.
        float tone = themeId == 0 ? 0 : 1;
        var ink = new Color(tone, tone, tone, 1);
        viewRef.Name.Color = viewRef.Position.Color = viewRef.DistanceTxt.Color = ink;
        viewRef.NameBg.Color = new(tone, tone, tone, .08f);
        // Without a place neither icon shows; with one, the theme picks which of the two.
        bool hasPlace = !string.IsNullOrEmpty(viewRef.Position.Text);
        viewRef.PositionIcon.SetActive(hasPlace && themeId == 0);
        viewRef.LocationImgDarkTheme.SetActive(hasPlace && themeId != 0);
    }

    public void SetBubbleActive(bool active)
    {
        if (this != null)
            SceneObject.SetActive(active);
    }

    public void SetEchoIconActive(bool b) => viewRef.EchoIcon.SetActive(b);
    public void SetLocationIconVisible(bool b) => viewRef.PositionIcon.SetActive(b);
    public void SetPrivateIconVisible(bool b) => viewRef.PrivacyIcon.SetActive(b);
    public void SetAlpha(float alpha) => viewRef.CanvasGroup.Alpha = alpha;
    /// <summary>
    /// Replaces the opacity and keeps the colour.
    /// </summary>
    public void SetTextOpacity(Label text, float alpha) => text.Color = text.Color with { A = alpha };
    public void SetAdjustPos(bool isAdjusted) => isAdjustPos = isAdjusted;
    /// <summary>
    /// Takes effect with the next LateUpdate.
    /// </summary>
    public void SetOffsetPos(Vector3 offset) => _offsetPos = offset;
}
