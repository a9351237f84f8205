/// <summary>Whose avatar a touch has hit.</summary>
public class PrivateChatPlayer : Behaviour
{
    public string Uid;

    public void Init(string uid) => Uid = uid;
}
