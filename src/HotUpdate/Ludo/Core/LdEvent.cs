using Google.Protobuf;

namespace KivoroGame;

/// <summary>Something that the server has told and that is still to be shown.</summary>
public class LdEvent
{
    public int eventId;
    public IMessage eventData;
}
