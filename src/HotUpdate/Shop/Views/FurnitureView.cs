/*
 * Puts one shop item at a time on the stage: furniture and its variants, or a bare picture for a
 * board. The furniture variants build on ShopView: Create calls Make, the model loads, and
 * ResLoadDone finishes its look before the base version ends the wait. The toy view also loads an
 * avatar, so it hands out a wait of its own that ends when both are ready. Loads may end after
 * Destroy, which is why the video and board views keep an isGone flag.
 */
using Wait = KivoroFramework.TaskControl.CallbackWaitResult<IShopView>;

/// <summary>Furniture; what moves by itself moves here too.</summary>
public class FurnitureView(ViewParam param) : ShopView<ET_Furniture>(param)
{
    /// <summary>
    /// ShopView.Create hangs its loaded and failed callbacks on the CM_Furniture returned here, and
    /// these end the wait.
    /// </summary>
    protected override (ET_Furniture, CM_Thing) Make()
    {
        var furniture = World.CreateFurniture(ID, outOfSight);
        furniture.RequireCom<CM_FurnitureSkillPlayController>();
        return (furniture, furniture.GetCom<CM_Furniture>());
    }

    protected override void ResLoadDone()
    {
        // It fills the picture, whatever detail things in rooms have.
        Entity.GetSkinEntity().Alive()?.SetQuality((int)PrefabQuality.Hight, 0);
        if (RoomUtil.GetDefaultAnim(RoomAnimHelper.GetAssetConf(ID)) is (_, { Length: > 0 } node, true))
            Entity.PlaySkillTimeline(node);
        // Comes last because it ends the wait: whoever is waiting then finds the quality set and
        // the timeline started.
        base.ResLoadDone();
    }

    /// <summary>
    /// A loaded model isn't enough: an ID that the catalogue lacks stays incomplete.
    /// </summary>
    public override bool IsComplete() => base.IsComplete() && ShopHelper.GetFurniture(ID) != null;
}

/// <summary>A screen that is on.</summary>
public class VideoView(ViewParam param) : FurnitureView(param)
{
    readonly PictureFace face = new();
    bool isGone;

    protected override void ResLoadDone()
    {
        face.Find(Go);
        var conf = ViewParam.Conf;
        // The other picture only says that something can be added.
        string picture = string.IsNullOrEmpty(conf?.bgBaseTexture) ? conf?.contentTexture : conf.bgBaseTexture;
        if (!string.IsNullOrEmpty(picture))
            LocalAssets.LoadAssetInCurrentModule<Texture2D>(ID, picture, (shown, _) =>
            {
                // The load is asynchronous, so the view may be gone by now. A size of 1920 by 1080
                // gives about 1.78; without the cast, 1080 by 1920 would divide as integers to 0.
                // A missing or zero size counts as square.
                if (!isGone && shown != null)
                    face.Paint(shown, conf is { contentWidth: > 0, contentHeight: > 0 } ? conf.contentWidth / (float)conf.contentHeight : 1);
            }, E_ResLoadType.Async);
        // Doesn't wait for the picture, so the view can be complete before its screen is painted.
        base.ResLoadDone();
    }

    public override void Destroy()
    {
        isGone = true;
        face.Leave();
        base.Destroy();
    }
}

/// <summary>The catalogue of rooms has no flowers.</summary>
public class FlowerView(ViewParam param) : FurnitureView(param)
{
    /// <summary>
    /// Replaces the load check along with the catalogue check: a scene object is enough, so only
    /// the wait tells that the model has loaded.
    /// </summary>
    public override bool IsComplete() => GetItem() != null;
}

public class WeatherStickView(ViewParam param) : FurnitureView(param)
{
    protected override void ResLoadDone()
    {
        // A room may have had the model before.
        if (Go.Transform.FindDeep("around") is { } around)
            around.SceneObject.SetActive(false);
        if (Go.Transform.FindDeep("preview") is { } preview)
            preview.SceneObject.SetActive(true);
        base.ResLoadDone();
    }
}

/// <summary>A toy with the user's own avatar on it, or holding it.</summary>
public class InteractivePropView(ViewParam param) : FurnitureView(param)
{
    const float TowardsUs = 90;

    /// <summary>
    /// Ends once for toy and avatar together, while the inherited Completed tells of the toy's
    /// model alone.
    /// </summary>
    readonly Wait _humanAndPropCompleted = new();
    ET_Avatar _etAvatar;
    bool _isHumanCompleted, isModelThere;

    static bool HasAvatar => DataManager.Instance.ShopDataModule.ShopType == ShopType.ToyShop;

    public override Wait GetWaitResult() => _humanAndPropCompleted;

    public override bool IsComplete() => base.IsComplete() && (_isHumanCompleted || _etAvatar == null);

    public override IShopView Create(ViewParam param)
    {
        base.Create(param);
        Completed.completed += () =>
        {
            isModelThere = true;
            Settle();
        };
        if (!HasAvatar)
            return this;
        _etAvatar = GameUtility.CreateMyAvatarWithDefault(World);
        _etAvatar.Transform.Position = outOfSight;
        _etAvatar.GetCom<CM_DressUp>().onDressUpComplete = () =>
        {
            _isHumanCompleted = true;
            Settle();
        };
        return this;
    }

    /// <summary>
    /// Called when either load ends, in any order. If the avatar is dressed first, isModelThere is
    /// still false and this returns; the model's end then calls it again and IsComplete passes. A
    /// failed model is passed on as an error without waiting for the avatar.
    /// </summary>
    void Settle()
    {
        if (!isModelThere || _humanAndPropCompleted.IsDone)
            return;
        if (!Completed.IsValid)
        {
            _humanAndPropCompleted.SetError(Completed.Error);
            return;
        }
        if (!IsComplete())
            return;
        // It brings the toy onto the stage, where the avatar joins it.
        _humanAndPropCompleted.SetResult(this);
        // Read only after SetResult: it is null outside the toy shop, and also if a handler of the
        // result has destroyed the view.
        if (_etAvatar is not { } avatar)
            return;
        avatar.Transform.SetParent(Go.Transform.Parent);
        (avatar.Transform.LocalPosition, avatar.Transform.LocalEuler, avatar.Transform.LocalScale) = (default, new(0, TowardsUs, 0), System.Numerics.Vector3.One);
        Entity.PlayWith(avatar, null);
    }

    public override void Destroy()
    {
        // The base resets the layer of the toy only, so the avatar's has to be reset here before
        // it is let go.
        if (_etAvatar?.SceneObject is { } shown && shown != null)
            shown.SetLayerOfAll(0);
        _etAvatar?.SetDestroy(true);
        _etAvatar = null;
        base.Destroy();
    }
}

/// <summary>A board for murmurs has no model: its card's picture stands for it.</summary>
public class LullenView(ViewParam param) : IShopView
{
    readonly Wait completed = new();
    WebImagePool.ImageRCResource picture;
    bool isGone;

    static ShopPreviewPanel Stage => UIManager.Instance.GetUI<ShopPreviewPanel>(UIType.ShopPreviewPanel);

    public IShopView Create(ViewParam param)
    {
        string path = DataManager.Instance.ShopDataModule.ShopItemUIItem?.thumbPath;
        if (string.IsNullOrEmpty(path))
        {
            completed.SetError("no picture");
            return this;
        }
        WebImagePool.SetImage(ItemShopNet.ImageDomain + path, path, (_, _, loaded) =>
        {
            // A picture that failed or came too late is never stored in the field, so Destroy
            // couldn't dispose of it; that happens here.
            if (isGone || loaded.Result == null)
            {
                loaded.Dispose();
                if (!isGone)
                    completed.SetError("no picture");
                return;
            }
            picture = loaded;
            if (Stage is { } stage)
                stage.SetRawImage(loaded.Result);
            completed.SetResult(this);
        });
        return this;
    }

    public Wait GetWaitResult() => completed;

    public ViewParam GetViewParam() => param;

    public SceneObject GetItem() => null;

    public bool IsComplete() => picture != null;

    public void Destroy()
    {
        isGone = true;
        // The stage lets go of the picture before it is disposed of, and only if this view had
        // received one.
        if (picture != null && Stage is { } stage)
            stage.ResetRawImage();
        picture?.Dispose();
        picture = null;
    }
}
