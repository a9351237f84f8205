/*
 * Keeps pictures from the server in three stores: a bounded cache whose arrivals are broadcast,
 * one for the prizes just drawn, and one for callers who want a sprite. Each request returns or
 * uses the kept picture unless it failed, and otherwise asks SetImage anew and stores the result
 * under its address. A null result is logged and not stored, so the next request tries again.
 * ForgetPictures disposes of all three stores.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static WebImagePool;

// Pictures of prizes and series, from the server.
public partial class BlindBoxResourceCtrl
{
    const int MostPictures = 37, MostDrawn = 10;

    readonly Dictionary<string, ImageRCResource> tenGachaCache2DRc = [], imageRCResourceDict = [];
    LruCache<string, ImageRCResource> imageRcResourceCache;

    /// <summary>The picture may still be on its way: <see cref="MsgType.WebImageLoadCompleted"/> tells of it once.</summary>
    public ImageRCResource RequestWebImageAsync(string url, string flag)
    {
        // Made on first use, which is why ForgetPictures has to check for null.
        imageRcResourceCache ??= new(MostPictures);
        if (imageRcResourceCache.TryGet(url, out var kept) && !Failed(kept))
            return kept;
        var picture = SetImage(url, flag, OnLoadWebImageCompleted);
        if (picture == null)
            YLog.Error($"ImageRCResource is null, url:{url}, flag:{flag}.");
        else
            imageRcResourceCache.Put(url, picture);
        return picture;
    }

    /// <summary>Lets go of what didn't arrive, so that it is asked for again.</summary>
    static bool Failed(ImageRCResource picture)
    {
        // A picture still loading has not failed. Only one that is done without being valid is
        // disposed of, and the caller then puts a new one in its place.
        if (!picture.IsDone || picture.IsValid)
            return false;
        picture.Dispose();
        return true;
    }

    static void OnLoadWebImageCompleted(string url, string flag, ImageRCResource picture) => Messenger.Broadcast(MsgType.WebImageLoadCompleted, url, flag, picture);

    public ImageRCResource RequestWebImage4TenGacha(string url, Action<string, string, ImageRCResource> loadCallback)
    {
        if (tenGachaCache2DRc.TryGetValue(url, out var kept) && !Failed(kept))
        {
            // The callback is only attached while the picture is loading. If it is done, the
            // caller has to use the returned picture, as no callback follows.
            if (loadCallback != null && !kept.IsDone)
                kept.completed += () => loadCallback(url, "", kept);
            return kept;
        }
        var picture = SetImage(url, "", loadCallback);
        if (picture == null)
            YLog.Error($"ImageRCResource is null, url:{url}.");
        else
            tenGachaCache2DRc[url] = picture;
        return picture;
    }

    public void RequestWebImageAsync(string url, Action<Sprite> action)
    {
        if (imageRCResourceDict.TryGetValue(url, out var kept) && !Failed(kept))
        {
            kept.completedResult += _ => Give(kept);
            return;
        }
        var picture = SetImage(url, "Common", (_, _, loaded) => Give(loaded));
        if (picture == null)
            YLog.Error($"ImageRCResource is null, url:{url}, flag:Common.");
        else
            imageRCResourceDict[url] = picture;

        void Give(ImageRCResource loaded)
        {
            // A picture that fails to load never reaches the action, so the caller should show
            // something of its own until then.
            if (ToSprite(loaded) is { } sprite)
                action(sprite);
        }
    }

    /// <summary>Null while there is no picture.</summary>
    public static Sprite ToSprite(ImageRCResource picture) => picture is { IsValid: true, Result: { IsDestroyed: false } texture } ? new Sprite(texture) : null;

    /// <summary>What was just drawn is fetched while its box is still closed.</summary>
    public void PreloadOpenAvatarAssets()
    {
        // Checked before a draw is added, so the new pictures survive. With 9 kept, a draw of ten
        // may bring the store to 19; the next draw then empties it.
        if (tenGachaCache2DRc.Count >= MostDrawn)
            Forget(tenGachaCache2DRc);
        // No result gives an empty loop, and rewards without known goods are skipped. The null
        // callback means that the pictures are only stored for later.
        foreach (var reward in Model.APIPlayerOpenBoxData?.OpenBoxResult?.OpenBoxRewards ?? [])
            if (Model.GetBlindBoxGoodsByGoodsId(reward.GoodsId) is { } goods)
                RequestWebImage4TenGacha(ResultPicture(goods), null);
    }

    /// <summary>The address of a prize as it comes out of its box.</summary>
    public string ResultPicture(Kivoro.Blindbox.Protobuf.GameResourcesConfig.BlindBoxGoods goods) =>
        Model.APIGameResourcesConfigData.CdnDomain + (goods.SingeDrawResultImgPath != "" ? goods.SingeDrawResultImgPath : goods.ImagePath);

    static void Forget(Dictionary<string, ImageRCResource> pictures)
    {
        // Disposed of before clearing, because afterwards nothing here would refer to them.
        foreach (var picture in pictures.Values)
            picture.Dispose();
        pictures.Clear();
    }

    void ForgetPictures()
    {
        if (imageRcResourceCache != null)
        {
            foreach (var (_, picture) in imageRcResourceCache)
                picture.Dispose();
            imageRcResourceCache.Clear();
        }
        Forget(tenGachaCache2DRc);
        Forget(imageRCResourceDict);
    }
}
