namespace VoiceRooms;

/// <summary>Has the board over the stage.</summary>
public class MedUIMgr(MedCore core) : MedBaseMgr(core)
{
    const string Board = "QuestionBoardCanvas";

    /// <summary>Null until the stage is there.</summary>
    public MedQuestionUI QuestionUI { get; private set; }

    public void Init(SceneObject mapObj)
    {
        if (mapObj.Transform.Find(Board) is not { } board)
        {
            YLog.Warning("未找到名为 QuestionBoardCanvas 的子节点");
            return;
        }
        QuestionUI = board.Get<MedQuestionUI>();
        QuestionUI.Begin(Core.Answers);
    }
}
