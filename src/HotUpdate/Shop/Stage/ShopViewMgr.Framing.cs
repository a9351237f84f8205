/*
 * Frames what ShopViewMgr has created: chooses the camera parameters, hangs the models below
 * OffsetRoot and broadcasts the target. ShopCameraMgr and ShopPropAdapter both answer that
 * broadcast, and the adapter calls back when the size is settled. Only then is the pivot shifted
 * and the stage put on its visible layer. The roots and the adapter come from ShopPreviewPanel,
 * which must have built the stage by then.
 */
using AssetCfg;
using Vector3 = System.Numerics.Vector3;
using Quaternion = System.Numerics.Quaternion;

// How things come into the picture.
public partial class ShopViewMgr
{
    const string StageLayer = "UI3D";

    // Things count their turn from the other side.
    const float HalfTurn = 180;

    ShopCameraParam _cameraParam;

    // The stage, put together by its panel.
    public Independent3DBox Box { get; set; }
    public Independent3DCameraComponent Independent3DCameraComponent { get; set; }

    /// <summary>Turned by the finger.</summary>
    public SceneObject RotateRoot { get; set; }

    /// <summary>Below it stand the things.</summary>
    public SceneObject OffsetRoot { get; set; }
    public ShopPropAdapter ShopPropAdapter { get; set; }

    public void SetIndependent3DBox(Independent3DBox box)
    {
        Box = box;
        box.TargetImage.RaycastTarget = false;
        Independent3DCameraComponent = box.TargetImage.SceneObject.Get<Independent3DCameraComponent>();
    }

    public void UpdateShopCameraTargetType()
    {
        _cameraParam = ChooseParam();
        var message = new ShopCameraTargetTypeParam { CameraParam = _cameraParam, TargetType = CameraTargetType, OnComplete = ShopCameraTargetChangeOnComplete };
        // Before the broadcast, since the adapter measures whatever hangs below its target.
        UpdateIndependent3DCameraTarget();
        Messenger.Broadcast(MsgType.ShopCameraTargetChange, message);
    }

    ShopCameraParam ChooseParam()
    {
        var shop = Data.ShopType;
        var conf = ViewParam?.Conf;
        switch (CameraTargetType)
        {
            // Flowers have no Conf, so their property comes from the asset table. They use the
            // furniture columns, there being no columns for flowers.
            case ShopCameraTargetType.Model when conf == null && shop == ShopType.FlowerShop:
                return OfTable(AssetConfig<AssetItem>.Get(ViewParam?.AssetId)?.PropertyId ?? 0, false) ?? ShopConst.GetModelScreenParam;
            case ShopCameraTargetType.Model or ShopCameraTargetType.InteractiveProp when conf != null && shop is ShopType.ToyShop or ShopType.FurnitureShop:
                // The table has separate columns for toy and furniture shop. A property of 0 or a
                // missing row falls back to the standard framing.
                return OfTable(conf?.property_id ?? 0, shop == ShopType.ToyShop) ?? ShopConst.GetModelScreenParam;
            case ShopCameraTargetType.Template when shop is ShopType.ToyShop or ShopType.FurnitureShop:
                // Room corners share one row, that of TemplatePId, whatever piece is being sold.
                return OfTable(ShopConst.TemplatePId, shop == ShopType.ToyShop) ?? ShopConst.GetTemplateScreenParam;
            default:
                // Without parameters the camera stays put and the adapter starts no fitting.
                return null;
        }
    }

    static ShopCameraParam OfTable(long property, bool isToy) =>
        property == 0 ? null : isToy ? ShopExcel.GetToyShopCameraParam(property) : ShopExcel.GetFurnitureShopCameraParam(property);

    public void UpdateIndependent3DCameraTarget()
    {
        if (Views == null)
            return;
        ResetViewRoot();
        foreach (var view in Views)
            UpdateCamera(view);
    }

    void ResetViewRoot()
    {
        Reset(OffsetRoot);
        Reset(RotateRoot);
    }

    static void Reset(SceneObject o)
    {
        if (o != null)
            (o.Transform.LocalPosition, o.Transform.LocalRotation, o.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void UpdateCamera(IShopView view)
    {
        if (view?.GetItem() is not { } model || model == null || OffsetRoot == null)
            return;
        model.Transform.SetParent(OffsetRoot.Transform, keepWorld: false);
        // Clears whatever offset the model brought along, so it starts from the root's own origin.
        Reset(model);
        if (_cameraParam == null || Independent3DCameraComponent == null)
            return;
        var (touch, range) = (Independent3DCameraComponent, _cameraParam.RotateRange);
        // A missing range and one of 0 to 0 both mean a free turn.
        bool isLimited = range != null && (range.X != 0 || range.Y != 0);
        touch.SetNeedLimitRotate(isLimited);
        // Both limits shift by the same half turn as the starting angle: -85 to 85 becomes 95 to
        // 265, with 180 in the middle for an InitRotate of 0.
        if (isLimited)
            touch.SetRotateRange(new(range.X + HalfTurn, range.Y + HalfTurn));
        touch.SetRotate(_cameraParam.InitRotate + HalfTurn);
        touch.SetSize(1);
    }

    /// <summary>It has its size. Only now it is seen, so that nobody sees it jump.</summary>
    void ShopCameraTargetChangeOnComplete()
    {
        SetOffset();
        // A thing that starts turned has other bounds than a straight one, so it is fitted once
        // more a frame later and shown after that. The stage may be gone by then, hence the test
        // inside.
        if (_cameraParam.InitRotate == 0)
            OffsetRoot.SetLayerOfAll(Layers.Index(StageLayer));
        else
            CoroutineUtility.YieldFrameAction(1, () =>
            {
                if (OffsetRoot == null)
                    return;
                ShopPropAdapter.UpdateBounds();
                OffsetRoot.SetLayerOfAll(Layers.Index(StageLayer));
            });
    }

    void SetOffset()
    {
        var offset = GetModelOffset();
        ResetViewRoot();
        // The opposite shifts cancel out, so the thing stays in place while its axis moves. With
        // an offset of Y = 1, OffsetRoot goes to -1 and RotateRoot to 1, and a turn now leaves the
        // point at height 1 where it is.
        OffsetRoot.Transform.LocalPosition -= offset;
        RotateRoot.Transform.LocalPosition += offset;
    }

    /// <summary>The point about which it turns: the middle of the stage, as the thing sees it.</summary>
    Vector3 GetModelOffset()
    {
        if (ShopPropAdapter.Alive()?.target is not { } target || Box?.Item is not { } origin || origin == null)
            return Vector3.Zero;
        // Set to the world's zero and then hung below target with its world place kept, the item's
        // local position is that zero as target sees it. For an unturned target at X = 4 with
        // scale 2 this gives X = -2. Only X and Z are used; the height comes from the constants.
        origin.Transform.SetParent(null);
        Reset(origin);
        origin.Transform.SetParent(target.Transform, keepWorld: true);
        var at = origin.Transform.LocalPosition;
        return at with { Y = ViewParam?.ItemCategory == ItemCategory.InteractiveProp ? ShopConst.PlayerOffsetPositionY : ShopConst.PropOffsetPositionY };
    }
}
