namespace Host.Pages;

/// <summary>What a person calls the pages of the 3D part.</summary>
static class Titles
{
    public static string Of(string scene) => scene switch
    {
        "UserAvatarSettings" => Phrase.Of("phone_look"),
        "HomePageScene" => Phrase.Of("phone_home"),
        "SoulmateScene" => Phrase.Of("phone_soulmate"),
        Places.QualityScene => Phrase.Of("phone_settings_quality"),
        "PersonalHomePageScene" or "ShowOffHistoryDetail" or "RecommendDetailScene" => Phrase.Of("phone_title_Posts"),
        "PlimmoWorld" or "PlimmoNearScene" or "PlimmoIllustrated" => Phrase.Of("phone_title_Creatures"),
        "NewUserScene" or "NewUserOnboardingScene" => Phrase.Of("phone_title_Hello"),
        _ => Phrase.Has("phone_title_" + scene) ? Phrase.Of("phone_title_" + scene) : "",
    };
}
