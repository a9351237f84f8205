/*
 * Fills the cards used in the room, on top of what AssetCell does. ShowOffer sets the tag, then
 * picture, price and cart count, and SetSellingPrice chooses the plain or the discount view by
 * IsDiscount.
 */
using System.Globalization;
using System.Numerics;
using static App.Data.Models.UICardOrItemType;

/// <summary>The card of menus that are used in the room itself.</summary>
public class PSLoopScrollItem : UsedAssetCell<APP.PSLoopScrollItemRef>;

public abstract class UsedAssetCell<T> : AssetCell<T> where T : class, IPrefabRef, IAssetCellRef
{
    protected override bool IsSold => itemData.cardType == Sku;

    public override void Awake()
    {
        base.Awake();
        // One template serves lists of several cell heights.
        var tips = viewRef.EndingTips.Transform;
        tips.LocalPosition = tips.LocalPosition with { Y = 0 };
    }

    protected override void ShowOffer(int count, int inCart)
    {
        // The tag comes before the check of thumbPath, so a card without a picture still gets it.
        SetItemTag();
        if (string.IsNullOrEmpty(itemData.thumbPath))
            return;
        ShowPicture();
        if (HasPrice(itemData))
            SetSellingPrice();
        if (itemData is ShopItemUIItem)
            SetAddShoppingCartCount(inCart);
    }

    void SetSellingPrice()
    {
        // Shop items of any cardType pass; others must be Sku or OfficialSpace. Without a price
        // the views stay as they are.
        if (itemData is not ShopItemUIItem && itemData.cardType is not (Sku or OfficialSpace) || !itemData.TryGetPrice(out var price, out _))
            return;
        viewRef.ObjSellingPrice.SetActive(!IsDiscount);
        viewRef.ObjSellingDiscountPrice.SetActive(IsDiscount);
        viewRef.TextSellingPrice.Text = viewRef.TextSellingPriceCur.Text = price.Item1.ToString(CultureInfo.InvariantCulture);
        viewRef.TextSellingPriceOrgin.Text = price.Item2.ToString(CultureInfo.InvariantCulture);
    }
}
