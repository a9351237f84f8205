/*
 * Shows the first reward of an exchange in a new box at easterEggPoint, while the current series'
 * box is hidden. OpenEasterEgg starts timeline, sound and effect at once; the picture comes later
 * through a callback. Reset removes the box and its picture request again.
 */
using System.Linq;

// What luck has bought comes out of a box of its own.
public partial class BlindBoxInteractorHome
{
    /// <summary>The prize that stands there, if one does.</summary>
    public Transform EasterEggGoods => easterEggBlindBox == null ? null : easterEggBlindBox.Transform.FindDeep("Goods");

    public void OpenEasterEgg()
    {
        // Without a reward or its goods it leaves before anything is changed, so the series' box
        // stays in view.
        if (mdu.Model.APIPlayerExchangeEasterEggData?.ExchangeResult?.OpenBoxRewards.FirstOrDefault() is not { } reward
            || mdu.Model.GetBlindBoxGoodsByGoodsId(reward.GoodsId) is not { } goods)
            return;
        // Must come before the new box is made, or the earlier one and its request would lose
        // their only reference.
        Reset();
        easterEggBlindBox = EngineObject.Instantiate(Ctrl.ResourceCtrl.goBoxStruct, easterEggPoint.Transform);
        if (currentBlindBox != null)
            currentBlindBox.SetActive(false);
        // The callback keeps this box, not the field: a late picture for a destroyed box is
        // dropped and can't land on the next one.
        var prize = easterEggBlindBox;
        irc = WebImagePool.SetImage(mdu.Model.APIGameResourcesConfigData.CdnDomain + goods.ImagePath, "avatar", (_, _, picture) =>
        {
            if (picture is not { IsValid: true, Result: { } texture } || prize == null || prize.Transform.FindDeep("Goods") is not { IsDestroyed: false } shown)
                return;
            var material = shown.Get<Renderer>().Material;
            material.SetTexture("_BaseMap", texture);
            material.SetColor("_BaseColor", material.GetColor("_BaseColor") with { A = 1 });
        });
        // Only logged: the box opens without its picture.
        if (irc == null)
            YLog.Error($"ImageRCResource is null, url:{goods.ImagePath}, flag:avatar.");
        _timelineManager.PlayTimeline("Timeline_OpenBox", easterEggBlindBox);
        easterEggBlindBox.Get<Animator>().Alive()?.Play("BlindBox_AfterOpen");
        Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_getspecial");
        if (Ctrl.ResourceCtrl.GetHuoDeEffectByGoodsQuality(goods.RarityLevel) is { IsDestroyed: false } effect)
            EngineObject.Instantiate(effect, easterEggBlindBox.Transform.FindDeep("Point_ContentEffect")).SetActive(true);
    }
}
