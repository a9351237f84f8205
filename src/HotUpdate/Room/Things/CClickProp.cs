/// <summary>Answers to taps.</summary>
public class CClickProp(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// False until somebody outside sets it; IsComplete just passes it on.
    /// </summary>
    public bool isInit;

    public override bool IsComplete() => isInit;
}
