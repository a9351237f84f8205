using Newtonsoft.Json;

namespace App.Modules.Common.Player.Bubble;

static class PostContent
{
    /// <summary>The post's body; null when there is none or it can't be read.</summary>
    public static T Read<T>(IBubbleContextProvider provider) where T : class
    {
        string body = provider.GetContentData();
        if (string.IsNullOrEmpty(body))
            return null;
        try
        {
            return Json.Read<T>(body);
        }
        catch (JsonException e)
        {
            YLog.Error($"Post {provider.GetContentId()} can't be read: {e.Message}");
            return null;
        }
    }
}
