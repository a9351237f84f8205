namespace Host.Server.Play;

/// <summary>Rooms where people sit in a circle and talk.</summary>
sealed class TopicArea : IServerArea, IPlay
{
    public TopicArea(PlayRooms rooms) => rooms.Add(this);

    public PlayKind Kind => PlayKind.Topics;

    public int Seats => 11;

    public void Map(Routes routes) { }

    public void Hear(PlayRoom room, RoomEvent what, string user) { }

    public void Next(PlayRoom room, string phase) { }
}
