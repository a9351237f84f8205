/*
 * Fills one album cell with an outfit's picture, quality marks and series background. SetData
 * stores the outfit and requests the pictures; each is shown at once if the request returns it, or
 * later when WebImageLoadCompleted brings it. The stored URLs decide which messages belong to this
 * cell, so it can be given another outfit while pictures are still loading.
 */
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using static WebImagePool;

namespace KivoroFramework;

/// <summary>One outfit of the album; a tap tries it on.</summary>
public class BlindBoxAlbumSeriesAvatarItem : Behaviour
{
    const uint Rare = 300;

    [Authored] Button m_BtnDetail;
    [Authored] Image m_ImgSeries, m_ImgAvatar, m_ImgQualityBg, m_ImgQualityTag;
    [Authored] SceneObject m_GoNewTag;

    BlindBoxMdu blindBoxMdu;
    CollectBlindBoxSeries seriesData;
    CollectBlindBoxGoods boxGoods;
    string webImageSeriesUrl, webImageAvatarUrl;

    void Awake()
    {
        // The fields are read at the tap, so a reused cell previews the outfit it shows now.
        // SetData must have run before that.
        m_BtnDetail.OnClick.Add(() => Messenger.Broadcast(MsgType.PreviewBlindBox, seriesData.BoxSeriesId, boxGoods.GoodsId));
        this.Life.Hear<string, string, ImageRCResource>(MsgType.WebImageLoadCompleted, OnLoadWebImageCompleted);
    }

    public void SetData(BlindBoxMdu mdu, CollectBlindBoxSeries series, CollectBlindBoxGoods goods)
    {
        (blindBoxMdu, seriesData, boxGoods) = (mdu, series, goods);
        m_ImgQualityBg.Sprite = mdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Frame, goods.GoodsRarityLevel);
        m_ImgQualityTag.Sprite = mdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Tag, goods.GoodsRarityLevel);
        m_GoNewTag.SetActive(mdu.Model.ShowsNew(goods.GoodsId));
        LoadWebImage();
    }

    void LoadWebImage()
    {
        var resources = blindBoxMdu.CtrlGroup.ResourceCtrl;
        if (seriesData.CategoryId != BlindBoxConst.CATEGORY_BONUS)
        {
            // The special background begins at Rare: level 200 takes CollectBgUrl, level 300
            // CollectBgUrlSpecial. The URL is stored before the request so that a later message
            // can be matched with it.
            webImageSeriesUrl = boxGoods.GoodsRarityLevel < Rare ? seriesData.CollectBgUrl : seriesData.CollectBgUrlSpecial;
            Show(m_ImgSeries, resources.RequestWebImageAsync(webImageSeriesUrl, BlindBoxConst.KEY_WEB_IMAGE_SERIES_FLAG));
        }
        webImageAvatarUrl = blindBoxMdu.Model.APIGameResourcesConfigData.CdnDomain + boxGoods.GoodsImagePath;
        SetAvatarImage(resources.RequestWebImageAsync(webImageAvatarUrl, BlindBoxConst.KEY_WEB_IMAGE_AVATAR_FLAG));
    }

    static void Show(Image image, ImageRCResource picture)
    {
        var sprite = BlindBoxResourceCtrl.ToSprite(picture);
        if (sprite != null)
            image.Sprite = sprite;
        // Without a picture the old sprite stays but turns transparent, so a reused cell doesn't
        // show the previous outfit while the new one loads.
        image.Color = image.Color with { A = sprite == null ? 0 : 1 };
    }

    void SetAvatarImage(ImageRCResource picture)
    {
        Show(m_ImgAvatar, picture);
        // Set along with every picture, since a reused cell may still wear the gray of an outfit
        // not collected.
        m_ImgAvatar.Material = boxGoods.Collected ? null : blindBoxMdu.CtrlGroup.ResourceCtrl.GetAlbumGrayMat(seriesData.IconColor);
    }

    void OnLoadWebImageCompleted(string url, string flag, ImageRCResource picture)
    {
        // The message goes to all listening cells. Flag and URL must both match, which also drops
        // pictures for an outfit this cell has since given up.
        if (flag == BlindBoxConst.KEY_WEB_IMAGE_SERIES_FLAG && url == webImageSeriesUrl)
            Show(m_ImgSeries, picture);
        else if (flag == BlindBoxConst.KEY_WEB_IMAGE_AVATAR_FLAG && url == webImageAvatarUrl)
            SetAvatarImage(picture);
    }
}
