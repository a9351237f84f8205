/// <summary>What a chat tells of an answer that it wants to show.</summary>
public class EchoSquareImModuleEntry
{
    public class EchoSquare2
    {
        public string show_off_id, content_user_id;
        public int scene;
        public string echo_id;
    }
}
