namespace Host.Pages;

/// <summary>What a person calls the pages of the 3D part.</summary>
static class Titles
{
    public static string Of(string scene) => scene switch
    {
        "UserAvatarSettings" => "My look",
        "PrivateChatScene" => "Chat",
        "IMBackgroundScene" => "Chat background",
        "PersonalSpaceScene" => "Room",
        "HomePageScene" => "Home",
        "MapSquareScene" => "Friends’ square",
        "EchoSquare" => "Echoes",
        "ShowOffScene" => "New post",
        "StatusPostScene" => "My status",
        "BuzzSituationScene" => "Activity",
        "PersonalHomePageScene" or "ShowOffHistoryDetail" or "RecommendDetailScene" => "Posts",
        "ItemShopScene" => "Shop",
        "PlimmoWorld" or "PlimmoNearScene" or "PlimmoIllustrated" => "Creatures",
        "BlindBoxScene" => "Surprise box",
        "FloatingScene" => "Drift away",
        "VoiceRoomScene" => "Party room",
        "LudoGameScene" => "Board game",
        "SoulmateScene" => "Soulmate",
        "NewUserScene" or "NewUserOnboardingScene" => "Hello",
        Places.QualityScene => "Picture quality",
        _ => "",
    };
}
