namespace KivoroFramework;

/// <summary>How far a new post is.</summary>
public enum ShowOffWorkFlowState { None, Edit, Matching, MatchDone, Saving, SaveDone }

/// <summary>How its words come in.</summary>
public enum ShowOffInputStateEnum
{
    Initial, StartRecording, Recording, StopRecording, SlideToDelete, Deleted, SlideToPopUpKeyboard, PopUpKeyboard, None,
}
