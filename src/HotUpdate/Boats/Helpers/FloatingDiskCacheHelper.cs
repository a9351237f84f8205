/// <summary>What a campaign says only the first time to each user.</summary>
public static class FloatingDiskCacheHelper
{
    const string FirstCampaignBubbleDisplay = "_FirstCampaignBubbleDisplay", FloatingActivityDesDialogDisplay = "_FirstFloatingActivityDesDialogDisplay";

    /// <summary>The seagull's call on the start page.</summary>
    public static bool CheckFirstCampaignBubbleDisplay(string campaignId) => IsFirst(campaignId + FirstCampaignBubbleDisplay);

    /// <summary>Its hint during a search; who has read about the campaign needs none.</summary>
    public static bool CheckFloatingActivityDesDialogDisplay(string campaignId) => IsFirst(campaignId + FloatingActivityDesDialogDisplay);

    static bool IsFirst(string key)
    {
        key = DataManager.MyKey(key);
        bool isFirst = LocalStorage.GetBool(key, true);
        if (isFirst)
            LocalStorage.SetBool(key, false);
        return isFirst;
    }
}
