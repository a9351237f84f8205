/// <summary>
/// Keys under which the manager registers nodes and by which they are pushed.
/// </summary>
public enum BlindBoxBusinessNodeType
{
    BlindBoxInitNode, BlindBoxLoadingNode, BlindBoxNewUserNode, BlindBoxMainNode, BlindBoxLotteryNode, BlindBoxNewUserTipNode, BlindBoxRewardsNode, BlindBoxPreviewNode,
    BlindBoxCollectionGalleryNode, BlindBoxEasterEggNode,
}
