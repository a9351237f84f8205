/// <summary>Events that tell where users came from.</summary>
public static class BusinessAfTrackHelper
{
    public static void SendAfTrackMessage(string eventName, BusinessTrackHelper.Builder builder) =>
        BusinessTrackService.SendAfTrackMessage(eventName, builder.Build());
}
