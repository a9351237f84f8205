/*
 * Shows one bonus outfit and lets the user exchange collected points for it. UpdateData compares
 * the model's current and needed numbers and swaps the two buttons accordingly. A tap sends the
 * exchange request, and its success opens the rewards screen.
 */
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

/// <summary>
/// Init must come before UpdateData, because only Init hands over the mdu.
/// </summary>
public class BlindBoxBonusItem : UIItemViewRef<APP.BlindBoxBonusItemRef>
{
    /// <summary>Keeps drags that begin on a figure from the list behind it.</summary>
    public class ImageDrag : Behaviour, IBeginDrag, IDrag
    {
        public void OnBeginDrag(PointerEvent e) { }
        public void OnDrag(PointerEvent e) { }
    }

    BlindBoxGoods boxData;
    int index;
    BlindBoxMdu mdu;

    public override void Awake()
    {
        base.Awake();
        viewRef.ButtonExchange.OnClick.Add(OnExChange);
        viewRef.RawImage.SceneObject.SetActive(false);
    }

    public void Init(int index, BlindBoxGoods goods, BlindBoxMdu mdu) => (this.index, boxData, this.mdu) = (index, goods, mdu);

    public void UpdateData(int index, BlindBoxGoods goods)
    {
        (this.index, boxData) = (index, goods);
        // The needed number must be above zero, or 0 of 0 would count as enough. With 10 needed,
        // 10 is enough and 9 isn't.
        bool isCollected = mdu.Model.IsBlindBoxCollected(goods.GoodsId), isEnough = mdu.Model.bonusNeedNum > 0 && mdu.Model.bonusCurNum >= mdu.Model.bonusNeedNum;
        viewRef.TagCollect.SetActive(isCollected);
        viewRef.TagNotCollect.SetActive(!isCollected);
        viewRef.TextName.Text = BlindBoxConst._(goods.NameKey);
        viewRef.TextDesc.Text = BlindBoxConst._(goods.SloganKey);
        viewRef.ImageQuality.Sprite = mdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Tag, goods.RarityLevel);
        viewRef.ButtonNotEnough.SetActive(!isEnough);
        viewRef.ButtonExchange.SceneObject.SetActive(isEnough);
        viewRef.TxtNotEnough.Text = BlindBoxConst._(BlindBoxConst.KEY_BONUS_NOT_ENOUGH);
    }

    void OnExChange()
    {
        // In test mode the rewards screen opens without any request.
        if (mdu.Model.isTest)
        {
            GoToRewardNode();
            return;
        }
        // Switched off before the request, so that a second tap can't send another exchange while
        // the first is under way. A failure switches it on again.
        viewRef.ButtonExchange.Interactable = false;
        mdu.CtrlGroup.NetCtrl.RequestExchangeEasterEgg(boxData.SeriesId, boxData.GoodsId, _ => GoToRewardNode(), error =>
        {
            BlindBoxNetCtrl.TellUntold(error);
            // The answer may come after the item is destroyed.
            if (this != null)
                viewRef.ButtonExchange.Interactable = true;
        });
    }

    void GoToRewardNode()
    {
        // Whoever has left meanwhile finds it in the album.
        if (mdu.BusinessNodeManager.GetCurrentNode() is BlindBoxEasterEggNode node)
            node.Push(BlindBoxBusinessNodeType.BlindBoxRewardsNode, new BusinessNodeIntent().PutExtra("openBoxType", 3));
    }

    public void UpdateScrollState(bool canOperate) { }
}
