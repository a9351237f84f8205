using System;

namespace HotUpdate.Application.NAModuleManage;

public partial class GameNAMgr
{
    /// <summary>The entry of every scene that the host may ask for.</summary>
    static (string Scene, Type Entry)[] Scenes =>
    [
        ("DefaultFaultScene", typeof(DefaultFaultModuleEntry)),
        ("PersonalSpaceScene", typeof(RoomModuleEntry)),
        ("DovSpace", typeof(DovSpaceModuleEntry)),
        ("UserAvatarSettings", typeof(UserAvatarSettingModuleEntry)),
        ("PrivateChatScene", typeof(PrivateChatModuleEntry)),
        ("GroupChatScene", typeof(GroupChatModuleEntry)),
        ("SoulmateScene", typeof(SoulmateModuleEntry)),
        ("HomePageScene", typeof(IntimateHomePageModuleEntry)),
        ("MapSquareScene", typeof(MapSquareModuleEntry)),
        ("NativeMapScene", typeof(NativeMapModuleEntry)),
        ("ShowOffHistoryMapScene", typeof(ShowOffHistoryMapModuleEntry)),
        ("AmusementParkScene", typeof(AmusementParkModuleEntry)),
        ("BuzzSituationScene", typeof(BuzzSituationModuleEntry)),
        ("ItemShopScene", typeof(ItemShopSceneModuleEntry)),
        ("NewUserScene", typeof(NewUserModuleEntry)),
        ("NewUserOnboardingScene", typeof(NewUserOnboardingModuleEntry)),
        ("ShowOffScene", typeof(ShowOffModuleEntry)),
        ("PersonalHomePageScene", typeof(PersonalHomePageModuleEntry)),
        ("ShowOffHistoryDetail", typeof(PersonalHomePageShowOffHistoryDetailModuleEntry)),
        ("RecommendDetailScene", typeof(RecommendDetailEntry)),
        ("EchoSquare", typeof(EchoSquareModuleEntry)),
        ("EchoListScene", typeof(EchoSquareImModuleEntry)),
        ("EchoBornScene", typeof(EchoBornModuleEntry)),
        ("[QualitySetting]", typeof(QualitySettingMoudleEntry)),
        ("[Workshop]", Runtime.HasWorkshop ? typeof(WorkshopModuleEntry) : typeof(DefaultFaultModuleEntry)),
        ("FloatingScene", typeof(FloatingModuleEntry)),
        ("PlimmoWorld", typeof(PlimmoModuleEntry)),
        ("PlimmoNearScene", typeof(PlimmoNearEntry)),
        ("PlimmoIllustrated", typeof(PlimmoIllustratedEntry)),
        ("LudoGameScene", typeof(LudoModuleEntry)),
        ("VoiceRoomScene", typeof(VoiceRoomModuleEntry)),
        ("IMBackgroundScene", typeof(ImBackgroundModuleEntry)),
        ("BlindBoxScene", typeof(BlindBoxModuleEntry)),
        ("StatusPostScene", typeof(StatusPostModuleEntry)),
    ];
}
