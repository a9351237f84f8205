using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Refuses a request; everything it had changed is undone.</summary>
public sealed class ServerError(int code, string message, JToken result = null) : System.Exception(message)
{
    public const int Malformed = 400, SignedOut = 401, NotFound = 404, Broken = 500, TimedOut = 504, Full = 507;

    /// <summary>The owner of a room has sent somebody away, and doesn't want them back the same day.</summary>
    public const int ShownOutToday = 30404;

    public int Code => code;

    public JToken Result => result;

    /// <summary>Text key that the 3D part shows to the person, with protobuf requests only.</summary>
    public string Reason { get; init; } = "";
}
