/*
 * Draws the face of a card: a picture, a colour swatch or an add sign, along with its count, cart
 * badge and activity tip. SetData hides the optional parts first and then calls ShowFace, so the
 * code here mostly switches parts on and relies on that clearing. An ordinary card starts with
 * only its loading sign, until ShowPicture, which derived cards can call, gets the picture and
 * Arrived swaps the two. The virtual methods let derived cards show their tag, count or activity
 * differently.
 */
using System.Globalization;
using App.Common.Localization;
using static App.Data.Models.UICardOrItemType;

// What the card shows: a picture or a colour, and how many.
public abstract partial class AssetCell<T>
{
    /// <summary>
    /// Poster is compared with a frame's functionType. Many is the highest count that still gets
    /// the first badge: 9 takes Item_Count_Back_1, 10 takes Item_Count_Back_2.
    /// </summary>
    const int Poster = 4, Many = 9;
    const string LocalPicture = "local_";

    ItemCategory Category => (ItemCategory)itemData.GetCategory();

    void ShowFace()
    {
        switch (Category)
        {
            case ItemCategory.FloorColor or ItemCategory.OutEnvColor:
                ShowSwatch("loopItembg");
                break;
            case ItemCategory.NewFloorColor:
                ShowSwatch("floor");
                break;
            case ItemCategory.LeftWallColor:
                ShowSwatch("leftWall");
                break;
            case ItemCategory.RightWallColor:
                ShowSwatch("rightWall");
                break;
            case ItemCategory.SpaceAdd:
                ShowAdd(viewRef.AddIcon, "mine_personalspace_decorate_panel_savecollocation");
                break;
            case ItemCategory.KnapsackDefaultItem:
                ShowAdd(viewRef.DefaultPosIcon, "mine_personalspace_knapsack_bottom_defaultpose");
                break;
            default:
                // Stays on until Arrived turns it off.
                viewRef.Loading.SetActive(true);
                ShowNew();
                SetPhotoFrameImg();
                break;
        }
        // Cells are reused, so this removes the faded tint a used-up card may have left. ShowCount
        // can fade it again and has to run later.
        viewRef.Image.Color = Color.White;
    }

    protected virtual void ShowNew() => viewRef.NewTag.SetActive(itemData.cardType == Bag && itemData.GetIsNew());

    void ShowSwatch(string sprite)
    {
        // The icon object is kept and may be asked to show another picture later, so Dispose must
        // leave it usable.
        icon?.Dispose();
        viewRef.Image.Texture = null;
        viewRef.ColorBg.Sprite = sprites.LoadAssetSync<Sprite>(RoomSprites + sprite + ".png");
        // White leaves the sprite untinted until SetColor gives the card its colour.
        viewRef.ColorBg.Color = Color.White;
        viewRef.ColorBg.SceneObject.SetActive(true);
    }

    /// <summary>
    /// The sign must be one of the two icons; comparing against both shows that one and hides the
    /// other.
    /// </summary>
    void ShowAdd(SceneObject sign, string text)
    {
        viewRef.Add.SetActive(true);
        viewRef.AddIcon.SetActive(sign == viewRef.AddIcon);
        viewRef.DefaultPosIcon.SetActive(sign == viewRef.DefaultPosIcon);
        viewRef.TextLegacy.Text = LanguageManager.Instance.GetStringForKey(text);
    }

    /// <summary>A poster's picture lies in a frame of its own shape.</summary>
    public void SetPhotoFrameImg()
    {
        // Only a hanging object whose frame has the poster's function type goes on; for others the
        // mask stays as HideAll left it.
        if (Category != ItemCategory.HangingObject || itemData is not AssetUIItem { tag.PrPictureSettInfo: { functionType: Poster } frame })
            return;
        viewRef.PosterMask.SetActive(true);
        var styles = viewRef.PosterMask.Transform;
        for (int i = 0; i < styles.ChildCount; i++)
        {
            // Each child of the mask is one frame shape, picked by name. If none is called like
            // functionParams, all end up hidden.
            var style = styles.GetChild(i);
            bool isShown = style.Name == frame.functionParams;
            style.SceneObject.SetActive(isShown);
            if (isShown && style.Find("Mask/Photo") is { } photo)
                photo.SceneObject.SetActive(false);
        }
    }

    protected void ShowPicture()
    {
        icon ??= new(viewRef.Image);
        string path = itemData.thumbPath;
        // Such pictures ship with the app. The prefix is part of the file name: "local_lamp" loads
        // "local_lamp.png" from LightIcons. A null path fails the comparison and takes the way
        // below.
        if (itemData is AssetUIItem && path?.StartsWith(LocalPicture, System.StringComparison.Ordinal) == true)
        {
            icon.Dispose();
            viewRef.Image.Texture = sprites.LoadAssetSync<Texture2D>(LightIcons + path + ".png");
            // The texture is loaded synchronously, so there is no later callback to do this.
            Arrived();
            return;
        }
        // The type of item decides which server has the picture; for VIP things
        // RoomNet.ImageDomain is the alternative to the VIP one.
        icon.Show(itemData switch
        {
            ShopItemUIItem => ItemShopNet.ImageDomain,
            AssetUIItem asset => asset.GetIsVip() ? RoomNet.VipImageDomain.Or(RoomNet.ImageDomain) : RoomNet.ImageDomain,
            _ => RoomNet.UserSpaceImageDomain,
        }, path, Arrived);
    }

    /// <summary>
    /// The image is hidden until now, so the reused cell doesn't show the previous card's picture
    /// under the loading sign.
    /// </summary>
    void Arrived()
    {
        viewRef.Image.SceneObject.SetActive(true);
        viewRef.Loading.SetActive(false);
    }

    protected virtual void ShowCount(int count, bool isDisappearItem)
    {
        viewRef.Bg.Sprite = Badge(count);
        // Must follow the sprite, from which the size is taken.
        viewRef.Bg.SetNativeSize();
        viewRef.TxtCount.Text = count.ToString(CultureInfo.InvariantCulture);
        // A count means something only for things one places: not for activities, sold things or
        // those of the apply type.
        bool isUsed = itemData.cardType != Activity && !IsSold && itemData.GetItemUseType() != ItemUseType.UseTypeApply;
        viewRef.TxtCountRoot.SetActive(count > 0 && (isUsed || ShowsOwnCount));
        // With isDisappearItem, a count of 0 fades the picture to an alpha of 0.2, while 3 leaves
        // it white.
        viewRef.Image.Color = isUsed && isDisappearItem && count == 0 ? usedUp : Color.White;
    }

    /// <summary>
    /// Decides in ShowCount whether the count is about things left to place; derived cards must
    /// answer it.
    /// </summary>
    protected abstract bool IsSold { get; }

    /// <summary>Of something sold, how many one has.</summary>
    protected virtual bool ShowsOwnCount => false;

    protected Sprite Badge(int count) =>
        sprites.LoadAssetSync<Sprite>(ShopSprites + (count > Many ? "Item_Count_Back_2.png" : "Item_Count_Back_1.png"));

    /// <summary>How many lie in the cart.</summary>
    public void SetAddShoppingCartCount(int count)
    {
        viewRef.ObjCurSelCount.SetActive(count > 0);
        // The badge is hidden by now, so its old number can stay.
        if (count == 0)
            return;
        viewRef.ImgBlackGround.Sprite = Badge(count);
        viewRef.ImgBlackGround.SetNativeSize();
        viewRef.TextCurSelCount.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    protected virtual void ShowActivity(bool isSelected, bool isForced)
    {
        // Exactly one of the two tips shows. A card of the apply type leads on only when selected
        // or forced; other types do so either way.
        bool leads = isForced || isSelected || itemData.GetItemUseType() != ItemUseType.UseTypeApply;
        viewRef.ActivityTip.SetActive(true);
        viewRef.CheckTip.SceneObject.SetActive(leads);
        viewRef.UnCheckTip.SetActive(!leads);
    }
}
