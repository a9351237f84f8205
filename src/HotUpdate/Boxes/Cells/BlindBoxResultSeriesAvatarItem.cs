/*
 * Fills one album cell: the outfit's picture in colour and in gray, frame and tag by rarity, a
 * background and a matching animation. SetData asks for the picture, which is shown at once if it
 * is there or later through the WebImageLoadCompleted message. Both ways end in ShowPicture, which
 * relies on the flags SetData has stored. PlayAnim flips the card afterwards.
 */
using Extension;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using static WebImagePool;

namespace KivoroFramework;

/// <summary>One outfit's place in the album: an outline until it is there.</summary>
public class BlindBoxResultSeriesAvatarItem : Behaviour
{
    const uint Rare = 300;

    [Authored] Image m_ImgSeries, m_ImgAvatar, m_ImgAvatarGray, m_ImgQualityBg, m_ImgQualityTag;
    [Authored] Animator m_Animator;

    bool isCollected, isNew;
    string webImageAvatarUrl;
    Lifetime life;

    public string GoodsId { get; private set; }

    public RectTransform CacheRectTransform => (RectTransform)Transform;

    public void SetData(BlindBoxMdu mdu, BlindBoxSeries series, BlindBoxGoods goods, bool isCollected, bool isNew)
    {
        (GoodsId, this.isCollected, this.isNew) = (goods.GoodsId, isCollected, isNew);
        var resources = mdu.CtrlGroup.ResourceCtrl;
        // One subscription serves later SetData calls too, so a reused cell doesn't hear a message
        // twice. OnDestroy ends it.
        if (life == null)
        {
            life = new();
            life.Hear<string, string, ImageRCResource>(MsgType.WebImageLoadCompleted, OnLoadComplete);
        }
        // Transparent until a sprite arrives, or a reused cell would show the previous outfit
        // meanwhile.
        m_ImgAvatar.Color = m_ImgAvatar.Color with { A = 0 };
        m_ImgAvatarGray.Color = m_ImgAvatarGray.Color with { A = 0 };
        webImageAvatarUrl = mdu.Model.APIGameResourcesConfigData.CdnDomain + goods.ImagePath;
        ShowPicture(resources.RequestWebImageAsync(webImageAvatarUrl, BlindBoxConst.KEY_WEB_IMAGE_AVATAR_FLAG));
        m_ImgQualityBg.Sprite = resources.GetGoodsQualitySprite(EGoodsQualityType.Frame, goods.RarityLevel);
        m_ImgQualityTag.Sprite = resources.GetGoodsQualitySprite(EGoodsQualityType.Tag, goods.RarityLevel);
        // Rarity 299 still gets CollectBgUrl; from 300 on it is CollectBgUrlSpecial.
        _ = m_ImgSeries.LoadImageFromUrlAsync(goods.RarityLevel < Rare ? series.CollectBgUrl : series.CollectBgUrlSpecial);
        // A new outfit starts as uncollected even when isCollected is true, so that PlayAnim has
        // something to flip.
        if (isCollected && !isNew)
        {
            m_Animator.Play("card_collect");
            return;
        }
        m_ImgAvatarGray.Material = resources.GetAlbumGrayMat(series.IconColor);
        m_Animator.Play("card_uncollect");
    }

    public void PlayAnim() => m_Animator.Play("card_flip");

    void OnLoadComplete(string url, string flag, ImageRCResource picture)
    {
        // The message tells of other cells' pictures too, and of an address this cell had before.
        if (flag == BlindBoxConst.KEY_WEB_IMAGE_AVATAR_FLAG && url == webImageAvatarUrl)
            ShowPicture(picture);
    }

    void ShowPicture(ImageRCResource picture)
    {
        if (BlindBoxResourceCtrl.ToSprite(picture) is not { } sprite)
            return;
        m_ImgAvatar.Sprite = sprite;
        m_ImgAvatar.Color = m_ImgAvatar.Color with { A = 1 };
        if (isCollected && !isNew)
            return;
        m_ImgAvatarGray.Sprite = sprite;
        m_ImgAvatarGray.Color = m_ImgAvatarGray.Color with { A = 1 };
    }

    void OnDestroy() => life?.End();
}
