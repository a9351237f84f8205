/*
 * Registers a room kind with eleven seats under PlayKind.Topics; Map, TellState and Next are empty
 * here, so other behaviour comes from PartyGame.
 */
namespace Host.Server.Play;

/// <summary>Rooms where people sit in a circle and talk.</summary>
sealed class TopicArea : PartyGame
{
    public TopicArea(ServerTools tools, PartyRecords records, PlayRooms rooms) : base(tools, records) => rooms.Add(this);

    public override PlayKind Kind => PlayKind.Topics;

    public override int Seats => 11;

    public override void Map(Routes routes) { }

    protected override void TellState(PlayRoom room, string user) { }

    public override void Next(PlayRoom room, string phase) { }
}
