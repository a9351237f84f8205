using App.Modules.Common.Player.Bubble;

/// <summary>A bubble that says only what a field is about.</summary>
public class SimpleFieldBubbleRenderVo : IEventBubbleContextProvider
{
    public string FieldTheme;

    public PostDataType GetContentType() => PostDataType.NoText;

    public string GetContentData() => FieldTheme;

    public string GetUserId() => null;

    public string GetContentId() => null;

    public EventPostModel GetEventInfo() => null;
}
