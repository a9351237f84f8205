/// <summary>Who has an animation loaded, and may be playing it already.</summary>
public interface IAvatarAnimMgrBase
{
    bool IsPlayingAssetId(string assetId) => false;
}
