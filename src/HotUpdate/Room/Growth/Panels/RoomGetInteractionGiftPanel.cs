/*
 * Shows up to three gifts from the room's interaction guide data and moves that guide on when it
 * is dismissed. SetData fills the cells and hides the spare ones; with no gifts it dismisses
 * itself a frame later, so the guide does not get stuck. Dismiss advances the guide and tells the
 * knapsack panel if there is one, and otherwise skips the process.
 */
using System;

namespace KivoroFramework;

/// <summary>What one gets for a first time together in a room.</summary>
public class RoomGetInteractionGiftPanel : GrowthSheet<APP.RoomGetInteractionGiftPanelRef>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        FlowerGetSeedItem[] cells = [viewRef.FlowerGetSeedItem0, viewRef.FlowerGetSeedItem1, viewRef.FlowerGetSeedItem2];
        var gifts = Room.PersonalRoomData?.InteractionGuideData?.GotAssetsGifting ?? [];
        // Bounds both arrays: 5 gifts fill the three cells, and 1 gift leaves cells 1 and 2
        // hidden.
        int count = Math.Min(gifts.Count, cells.Length);
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SceneObject.SetActive(i < count);
            if (i < count)
                cells[i].SetData(new SeedItem { Image = gifts[i].Icon, NameKey = gifts[i].Name, Count = gifts[i].Num });
        }
        viewRef.BtnGetFlower.onClick = Dismiss;
        if (count == 0)
            Life.AfterFrames(1, Dismiss);
    }

    internal override void Dismiss()
    {
        // Nobody leads on from here but the bag, which began it.
        var guide = OnboardingManager.Instance.GetRoomSpaceInteractionOnboardingProcess();
        if (UIManager.Instance.GetUI<KnapsackPanel>(UIType.KnapsackPanel) is { } bag)
        {
            guide?.NextStep();
            bag.OnRoomSpaceInteractionGiftComplete();
        }
        else
            guide?.SkipProcess();
        Close(true);
    }
}
