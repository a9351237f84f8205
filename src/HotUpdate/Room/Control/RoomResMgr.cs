/// <summary>Brings things into the room: its records when it opens, and what is chosen while somebody decorates.</summary>
public partial class RoomResMgr : Singleton<RoomResMgr>;
