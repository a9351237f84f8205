/// <summary>The servers that speak protobuf; their paths may be alike.</summary>
public enum ServerFamily { Common, BoardGame, QuizShow, Karaoke }
