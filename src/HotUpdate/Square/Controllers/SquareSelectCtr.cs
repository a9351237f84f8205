/// <summary>Keeps who is selected, and tells when that changes.</summary>
public class SquareSelectCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string FocusChange = "EventSquareFocusChange";

    public enum FromState { WaitInputState, FocusState }

    public override void Init() { }
    public override void OnDispose() { }

    /// <summary>Who was selected until now.</summary>
    public (ISquareView View, ISquareItemBase Item) UnSelectLast()
    {
        var last = SquareMdu.Model.SelectItem;
        last.View?.Select(false);
        return last;
    }

    public void Select(ISquareView view, ISquareItemBase item, FromState from)
    {
        UnSelectLast();
        view?.Select(true);
        SquareMdu.Model.SelectItem = (view, item);
        Messenger.Broadcast(MsgType.Square_Select, (view, item));
    }

    public void UnSelect()
    {
        Messenger.Broadcast(MsgType.Square_UnSelect, UnSelectLast());
        SquareMdu.Model.SelectItem = default;
        NativeManager.SendNativeEvent(FocusChange);
    }

    /// <summary>No kind of item has a panel of its own.</summary>
    public UIType GetUIType(SquareItemType itemType = default) => UIType.None;
}
