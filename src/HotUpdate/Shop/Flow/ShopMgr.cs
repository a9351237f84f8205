/// <summary>Runs the item shop. Whoever opens it stores its panel's info first (<see cref="ShopDataModule.SetItemShopPanelInfo"/>).</summary>
public partial class ShopMgr : Singleton<ShopMgr>
{
    public void Init(ShopType shopType, bool isTempFitting, ShopForm shopForm)
    {
        var data = DataManager.Instance.ShopDataModule;
        data.SetShopType(shopType);
        data.SetShopForm(shopForm);
        data.IsTempFitting = isTempFitting;
        Begin();
    }

    partial void Begin();
}
