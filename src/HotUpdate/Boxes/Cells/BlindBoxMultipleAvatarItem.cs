/*
 * Shows one prize of a tenfold opening and plays its entrance. Init runs first, then SetData loads
 * the picture and hides everything that the animation will bring in; PlayEffect or PlayT0T1Anim
 * reveals it. Both build on one shared sequence, animSequence, which Begin replaces each time.
 * Their tasks end when the sequence completes or is killed, so destroying the item also releases
 * whoever waits.
 */
using System;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using static WebImagePool;

namespace KivoroFramework;

/// <summary>One of ten prizes.</summary>
public class BlindBoxMultipleAvatarItem : Behaviour
{
    const uint Rare = 300, Rarest = 400;
    const float NewTag = 1;

    [Authored] Image mImgAvatar, mImgAvatarQuality;
    [Authored] SceneObject mGoNewTag;
    [Authored] Button mBtnPreview;
    [Authored] Transform mAbAttach, mSsAttach;

    BlindBoxMdu blindBoxMdu;
    BlindBoxGoods boxGoods;
    int itemIndex;
    Action<string, int> onViewAvatarDetailAct;
    bool isNewAvatar;
    Sequence animSequence;
    string webImageAvatarUrl;

    public RectTransform CacheRectTransform => (RectTransform)Transform;

    bool IsRare => boxGoods.RarityLevel >= Rare;

    public void Init(BlindBoxMdu mdu, int index, Action<string, int> preview)
    {
        (blindBoxMdu, itemIndex, onViewAvatarDetailAct) = (mdu, index, preview);
        // Each call adds another click handler, so Init belongs once to each item. The goods are
        // read at the tap and may change through SetData.
        mBtnPreview.OnClick.Add(() =>
        {
            if (boxGoods != null)
                onViewAvatarDetailAct(boxGoods.GoodsId, itemIndex);
        });
    }

    public void SetData(BlindBoxGoods goods, bool isNew)
    {
        (boxGoods, isNewAvatar) = (goods, isNew);
        // Without goods the old look stays, while taps and PlayEffect do nothing.
        if (goods == null)
            return;
        mImgAvatarQuality.Sprite = blindBoxMdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Tag, goods.RarityLevel);
        // The default vector is zero, so the new tag and the avatar start invisible and grow. The
        // quality tag keeps its size and starts transparent instead.
        mGoNewTag.Transform.LocalScale = default;
        mImgAvatarQuality.Transform.LocalScale = new(1);
        mImgAvatarQuality.Color = mImgAvatarQuality.Color with { A = 0 };
        mImgAvatar.Transform.LocalScale = default;
        LoadAvatar();
    }

    void LoadAvatar()
    {
        mImgAvatar.Color = mImgAvatar.Color with { A = 0 };
        webImageAvatarUrl = blindBoxMdu.CtrlGroup.ResourceCtrl.ResultPicture(boxGoods);
        // The picture is shown now if the request returns one. Otherwise the image stays
        // transparent until OnLoadComplete, which compares URLs to ignore a picture for earlier
        // goods.
        ShowPicture(blindBoxMdu.CtrlGroup.ResourceCtrl.RequestWebImage4TenGacha(webImageAvatarUrl, OnLoadComplete));
    }

    void OnLoadComplete(string url, string flag, ImageRCResource picture)
    {
        if (this != null && url == webImageAvatarUrl)
            ShowPicture(picture);
    }

    void ShowPicture(ImageRCResource picture)
    {
        if (BlindBoxResourceCtrl.ToSprite(picture) is not { } sprite)
            return;
        mImgAvatar.Sprite = sprite;
        mImgAvatar.Color = mImgAvatar.Color with { A = 1 };
    }

    public System.Threading.Tasks.Task PlayAnim()
    {
        Begin();
        var avatar = mImgAvatar.Transform;
        animSequence.Append(avatar.TweenScale(1, 0.3f).SetEase(Ease.Linear));
        // A short wobble in height after the growth: the steps take 0.2 seconds together, so the
        // quality tag follows after 0.5.
        foreach (var (height, seconds) in new[] { (1.03f, 0.05f), (0.98f, 0.08f), (1.01f, 0.05f), (1f, 0.02f) })
            animSequence.Append(avatar.TweenScale(new System.Numerics.Vector3(1, height, 1), seconds));
        if (IsRare)
            StampRare();
        else
            Join(animSequence.Append(mImgAvatarQuality.TweenAlpha(1, 0.2f)));
        blindBoxMdu.CtrlGroup.SoundCtrl.PlaySfxByKey(IsRare ? "sound_blindbox_getspecial" : "sound_blindbox_getnormal");
        return animSequence.Done();
    }

    void Begin()
    {
        animSequence?.Kill();
        animSequence = new();
        animSequence.SetTarget(SceneObject);
    }

    void StampRare()
    {
        var tag = mImgAvatarQuality;
        // Done in a callback, so the tag appears oversized only when the sequence gets here, not
        // while it's being built.
        animSequence.AppendCallback(() =>
        {
            tag.Color = tag.Color with { A = 1 };
            tag.Transform.LocalScale = new(1.5f);
        });
        Join(animSequence.Append(BlindBoxMotion.Shake(tag.Transform, 0.8f, 5)));
        animSequence.Append(tag.Transform.TweenScale(1, 0.2f));
    }

    void Join(Sequence sequence)
    {
        // Joins the step appended last, so the new tag grows along with it. It has to be called
        // right after that Append.
        if (isNewAvatar)
            sequence.Join(mGoNewTag.Transform.TweenScale(NewTag, 0.2f));
    }

    public async System.Threading.Tasks.Task PlayEffect()
    {
        if (boxGoods == null)
            return;
        var resources = blindBoxMdu.CtrlGroup.ResourceCtrl;
        // The order depends on rarity: a common prize appears first and then glitters, a rare one
        // glitters for 0.8 seconds before it appears.
        if (!IsRare)
            await PlayAnim();
        if (this == null)
            return;
        // Level 400 gets the SS effect, exactly 300 the S one, and anything below 300 the AB one.
        // A level such as 350 gets none, but still waits and appears as rare.
        var effect = boxGoods.RarityLevel switch { Rarest => resources.Settle_Huode_SS, Rare => resources.Settle_Huode_S, < Rare => resources.Settle_Huode_AB, _ => null };
        var glitter = effect == null ? null : Instantiate(effect, IsRare ? mSsAttach : mAbAttach);
        await BlindBoxWaits.Seconds(0.8f);
        if (IsRare && this != null)
            await PlayAnim();
        Destroy(glitter);
    }

    /// <summary>The rare one has flown here.</summary>
    public System.Threading.Tasks.Task PlayT0T1Anim()
    {
        Begin();
        // The picture stands at full size from the start, so only the stamp of the quality tag is
        // played.
        mImgAvatar.Transform.LocalScale = new(1);
        StampRare();
        return animSequence.Done();
    }

    void OnDestroy() => animSequence?.Kill();
}
