/// <summary>Types of instant messages. "RC:" is the messaging service's own, "QV:" ours.</summary>
public static class ImConstant
{
    /// <summary>
    /// These strings are compared as they stand, capitals included. As constants they are also
    /// copied into the assemblies that use them, so those must be rebuilt after a change.
    /// </summary>
    public const string CmdMsg = "RC:CmdMsg";
    public const string SendTxtMsg = "RC:TxtMsg";
    public const string SendImgMsg = "RC:ImgMsg";
    public const string SendVcMsg = "RC:VcMsg";
    public const string FlowerPowder = "QV:FlowerPowder";
    public const string QuickGreeting = "QV:QuickGreeting";
    /// <summary>
    /// The same value as QuickGreeting, so a switch cannot have both as cases.
    /// </summary>
    public const string QuickGreet = "QV:QuickGreeting";
    public const string UserStatus = "QV:UserStatus";
    public const string UserStatusUpdate = "QV:UserStatusUpdate";
    /// <summary>
    /// Begins with a small c after the prefix, unlike most of its neighbours.
    /// </summary>
    public const string CompressibleOnline = "QV:compressibleOnline";
    public const string PersonalSpaceFurnish = "QV:PersonalSpaceFurnish";
    public const string NotStoredActiveAction = "QV:NotStoredActiveAction";
    public const string ActiveAction = "QV:ActiveAction";
    public const string VipChatBackgroundSet = "QV:VipChatBackgroundSet";
    /// <summary>
    /// The value says EchoGreeting, not EchoAction; search by value when tracing a message.
    /// </summary>
    public const string EchoAction = "QV:EchoGreeting";
    /// <summary>
    /// Invite and result travel under RockPaperScissors, whatever the constants are called.
    /// </summary>
    public const string FingerGuessInvite = "QV:RockPaperScissorsInvite";
    public const string FingerGuessResult = "QV:RockPaperScissorsResult";
    public const string FreezeStatusChange = "QV:FreezeStatusChange";
    public const string GlitchStatusChange = "QV:GlitchStatusChange";
    public const string PassiveAction = "QV:PassiveAction";
    public const string WhatsUp = "QV:WhatsUp";
    /// <summary>
    /// A small p here.
    /// </summary>
    public const string Poke = "QV:poke";
    public const string ActiveActionSynchronize = "QV:ActiveActionSynchronize";
    public const string ConversationStatus = "QV:ConversationStatus";
    /// <summary>
    /// The value ends in "pos", the name in "Pos".
    /// </summary>
    public const string SpaceSwitchPos = "QV:SpaceSwitchpos";
    /// <summary>
    /// Travels as GroupInvitation, while its counterpart RemoveMember keeps its name.
    /// </summary>
    public const string AddGroupMember = "QV:GroupInvitation";
    public const string RemoveMember = "QV:RemoveMember";
    public const string GroupTypingStatus = "QV:GroupTypingStatus";
    public const string ServerToUnityStatus = "QV:ServerToUnityStatusIMMessage";
    public const string GroupSilenceAction = "QV:GroupSilence";
    public const string GiftPresentMessageAction = "QV:GiftPresentMessage";
    public const string AIBOTMESSAGE = "QV:AiBotMessage";
    public const string BoopMatchNotify = "QV:BoopMatchNotify";
    public const string LiveRoomInvite = "QV:LiveRoomInvite";
    /// <summary>
    /// The values of these three are not built from their names: Floating, FloatingFailed and
    /// MsgQuestion.
    /// </summary>
    public const string FloatingNotify = "QV:Floating";
    public const string FloatingRecallMatchingFailed = "QV:FloatingFailed";
    public const string FloatingMsgQuestion = "QV:MsgQuestion";
    public const string BreakIntimateRelation = "QV:BreakIntimateRelation";
    public const string SigningToken = "QV:SigningToken";
}
