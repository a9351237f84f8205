/// <summary>Those in the boats write.</summary>
public class FloatingTextChatRoomSubNode : FloatingChatRoomSubNode
{
    /// <summary>Of the phone's line to write in, in pixels.</summary>
    public readonly Signal<int> OnKeyboardHeight = new();

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.TextChatRoomSubNode;

    protected override UIType Panel => UIType.FloatingTextChatPanel;

    /// <summary>
    /// Both listeners hang on Front rather than Life. After a reconnect FetchMissed runs, as
    /// messages may have come while the line was down.
    /// </summary>
    protected override void BeginTalk()
    {
        Front.Hear(Ctrls.FloatingMessageCtrl.OnKeyboardHeight, OnKeyboardHeightChange);
        Front.Hear(Ctrls.FloatingMessageCtrl.OnKimReconnectSuccess, FetchMissed);
    }

    void OnKeyboardHeightChange(int height) => OnKeyboardHeight.Invoke(height);

    /// <summary>
    /// Needs a current state with room and partner: their ids are read at the tap, without a null
    /// check.
    /// </summary>
    public void OnClickBtnInput() =>
        Ctrls.FloatingChatCtrl.OpenKeyBoard(CurrentFloatingStateInfo.FloatingRoomInfo.GroupId, CurrentFloatingStateInfo.OtherInfo.Uid, CurrentFloatingStateInfo.FloatingId);
}
