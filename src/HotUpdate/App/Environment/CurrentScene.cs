/// <summary>
/// Names the places of the app, numbered from 0 in this order.
/// </summary>
public enum CurrentScene
{
    ARScene,
    PoiSpace,
    PersonalSpace,
    PrivateChatScene,
    GroupChatScene,
    UserAvatarSettings,
    ShopScene,
    SkinToneScene,
    NativeMapScene,
    FloatingScene,
}
