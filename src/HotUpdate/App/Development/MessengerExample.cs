/// <summary>How to send and hear: the exact types of the values choose who is told.</summary>
public class MessengerExample : Behaviour
{
    public class MyTestClass
    {
        public int MyTestInt;
    }

    /// <summary>
    /// These must be in place before Start sends. The type arguments also pick which of the four
    /// methods of the same name is meant.
    /// </summary>
    void Awake()
    {
        Messenger.AddListener(MsgType.MessengerExample, OnMessengerExample);
        Messenger.AddListener<string>(MsgType.MessengerExample, OnMessengerExample);
        Messenger.AddListener<string, int>(MsgType.MessengerExample, OnMessengerExample);
        Messenger.AddListener<string, int, MyTestClass>(MsgType.MessengerExample, OnMessengerExample);
    }

    /// <summary>
    /// The types come from the values here: "str" and 1 reach the listener for string and int, not
    /// the one for string alone.
    /// </summary>
    void Start()
    {
        Messenger.Broadcast(MsgType.MessengerExample);
        Messenger.Broadcast(MsgType.MessengerExample, "str");
        Messenger.Broadcast(MsgType.MessengerExample, "str", 1);
        // The new object keeps MyTestInt at 0, so the last line logged ends in "str---1---0".
        Messenger.Broadcast(MsgType.MessengerExample, "str", 1, new MyTestClass());
    }

    /// <summary>
    /// Takes off one listener for each that Awake added. The type arguments have to be the same
    /// again, since each signature was added by itself.
    /// </summary>
    void OnDestroy()
    {
        Messenger.RemoveListener(MsgType.MessengerExample, OnMessengerExample);
        Messenger.RemoveListener<string>(MsgType.MessengerExample, OnMessengerExample);
        Messenger.RemoveListener<string, int>(MsgType.MessengerExample, OnMessengerExample);
        Messenger.RemoveListener<string, int, MyTestClass>(MsgType.MessengerExample, OnMessengerExample);
    }

    static void OnMessengerExample() => YLog.Debug("OnMessengerExample---no params");
    static void OnMessengerExample(string text) => YLog.Debug($"OnMessengerExample---{text}");
    static void OnMessengerExample(string text, int number) => YLog.Debug($"OnMessengerExample---{text}---{number}");
    static void OnMessengerExample(string text, int number, MyTestClass record) => YLog.Debug($"OnMessengerExample---{text}---{number}---{record.MyTestInt}");
}
