/*
 * Builds the shop's 3D stage once SetData gets the ShopViewMgr, then hands that manager the
 * adapter, the two roots and the box it frames things with. The box arrives in a callback, so _box
 * is null until Build has run, and again after OnClose. One RawImage serves both kinds of goods:
 * transparent at full size while the scene is seen, opaque with a texture for a flat thing.
 * SetRawImage and ResetRawImage switch between them, and Move places the image.
 */
using System.Numerics;

namespace KivoroFramework;

/// <summary>The shop's stage: a scene of its own behind all panels, with things that the finger turns. What is flat shows as a picture.</summary>
public class ShopPreviewPanel : UIPanelViewRef<APP.ShopPreviewPanelRef>
{
    const string Adapter = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonPanel/ShopPropAdapter.prefab";
    const float Seconds = 0.5f, PictureScale = 0.5f;

    /// <summary>
    /// Anchors as fractions of the parent: 0.7 centres the picture at 70 percent of the height,
    /// clear of a panel on the lower half.
    /// </summary>
    static readonly Vector2 above = new(0.5f, 0.7f), middle = new(0.5f, 0.5f);

    Independent3DBox _box;

    RectTransform Picture => viewRef.RawImage.Rect;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear<ShopCameraScreenTypeParam>(MsgType.ShopCameraScreenChange, OnShopCameraChangeFov);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args.Length > 0 && args[0] is ShopViewMgr views)
            InitIndependent3DManager(views);
    }

    void InitIndependent3DManager(ShopViewMgr views)
    {
        var size = UIManager.Instance.CanvasScaler.ReferenceSize;
        // A null or empty list, or a first view without an item, leads to the empty
        // CoordinateOrigin, so Create gets an object in each case.
        var item = views.Views is [{ } first, ..] && first.GetItem() is { } model && model != null ? model : new SceneObject("CoordinateOrigin");
        var wait = Independent3DManager.Instance.Create(
            new ShopSceneProvider(), item, viewRef.RawImage, (int)size.X, (int)size.Y, ShopConst.InitPosition, useRenderTexture: false);
        wait.completed += () =>
        {
            if (wait.IsValid)
                Build(wait.Result, views);
        };
    }

    void Build(Independent3DBox box, ShopViewMgr views)
    {
        // Kept before the adapter is tried, so OnClose still releases the box when the prefab is
        // missing and the rest of the set-up is skipped.
        _box = box;
        box.SceneRoot.Transform.SetParent(Game.ItemShopWorld.Root.Transform);
        var adapter = ResourcesMgr.InstantiateSync(Adapter);
        if (adapter == null)
            return;
        adapter.Transform.SetParent(box.Root.Transform, keepWorld: false);
        var fit = adapter.Get<ShopPropAdapter>();
        // Three nested objects share the work: target takes the fitted scale and place, RotateRoot
        // the finger's turn, OffsetRoot the shift of the pivot. Merged, one step would overwrite
        // another.
        var turn = Child(fit.target, "RotateRoot");
        box.Camera.Transform.Find("BgCanvas")?.SceneObject.SetActive(false);
        if (box.Camera.SceneObject.Get<ShopCameraMgr>() == null)
            box.Camera.SceneObject.Add<ShopCameraMgr>();
        (views.ShopPropAdapter, views.RotateRoot, views.OffsetRoot) = (fit, turn, Child(turn, "OffsetRoot"));
        views.SetIndependent3DBox(box);
        ResetSize();
        if (viewRef.RawImage.SceneObject.Get<Independent3DCameraComponent>() is { } touch)
            touch.SetCameraController(new(turn.Transform), box.Camera);
    }

    static SceneObject Child(SceneObject parent, string name)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(parent.Transform, false);
        return made;
    }

    /// <summary>The scene is seen through it.</summary>
    void ResetSize()
    {
        Picture.SizeDelta = UIManager.Instance.CanvasScaler.ReferenceSize;
        Picture.LocalScale = Vector3.One;
        viewRef.RawImage.SetColorAlpha(0);
    }

    public void SetRawImage(Texture picture)
    {
        if (picture == null)
            return;
        viewRef.RawImage.Texture = picture;
        Picture.SizeDelta = new(picture.Width, picture.Height);
        Picture.LocalScale = new(PictureScale);
        viewRef.RawImage.SetColorAlpha(1);
        HalfScreen(false);
    }

    public void ResetRawImage()
    {
        // Putting the box's own texture back is also what tells OnShopCameraChangeFov that the
        // scene is showing again.
        viewRef.RawImage.Texture = _box?.RT;
        ResetSize();
        FullScreen(false);
    }

    public void HalfScreen(bool animated) => Move(above, animated);

    public void FullScreen(bool animated) => Move(middle, animated);

    void Move(Vector2 to, bool animated)
    {
        var rect = Picture;
        // A glide still under way would go on writing the anchors and undo the new place.
        rect.KillTweens();
        if (!animated)
        {
            Place(to, 0);
            return;
        }
        // The start is read once, and both parts run to their ends together: from anchor height
        // 0.5 to 0.7 with Y at 40, done = 0.5 gives 0.6 and 20, done = 1 gives 0.7 and 0.
        var (from, y) = (rect.AnchorMin, rect.AnchoredPosition.Y);
        Tween.Between(0f, 1f, Seconds, done => Place(Vector2.Lerp(from, to, done), y * (1 - done))).SetTarget(rect);

        void Place(Vector2 anchor, float height)
        {
            rect.AnchorMin = rect.AnchorMax = anchor;
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = height };
        }
    }

    void OnShopCameraChangeFov(ShopCameraScreenTypeParam param)
    {
        // While the scene shows, ShopCameraMgr answers the same message by moving the camera;
        // moving the image too is only for a picture.
        if (viewRef.RawImage.Texture == _box?.RT)
            return;
        Move(param.ScreenType == ShopCameraScreenType.HalfScreen ? above : middle, true);
    }

    public override void OnClose()
    {
        base.OnClose();
        _box?.Release();
        _box = null;
    }
}
