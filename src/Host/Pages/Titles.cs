namespace Host.Pages;

/// <summary>What a person calls the pages of the 3D part.</summary>
static class Titles
{
    public static string Of(string scene) => scene switch
    {
        "UserAvatarSettings" => Say.Of("phone_look"),
        "HomePageScene" => Say.Of("phone_home"),
        "SoulmateScene" => Say.Of("phone_soulmate"),
        Places.WorkshopScene => Say.Of("phone_workshop"),
        Places.QualityScene => Say.Of("phone_settings_quality"),
        "PersonalHomePageScene" or "ShowOffHistoryDetail" or "RecommendDetailScene" => Say.Of("phone_title_Posts"),
        "PlimmoWorld" or "PlimmoNearScene" or "PlimmoIllustrated" => Say.Of("phone_title_Creatures"),
        "NewUserScene" or "NewUserOnboardingScene" => Say.Of("phone_title_Hello"),
        _ => Say.Has("phone_title_" + scene) ? Say.Of("phone_title_" + scene) : "",
    };
}
