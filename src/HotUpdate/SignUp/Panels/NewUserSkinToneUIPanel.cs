using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

/// <summary>The avatar stands there; the person chooses its skin tone, and with Continue it is theirs.</summary>
public class NewUserSkinToneUIPanel : NewUserBasePanel<APP.NewUserSkinToneUIPanelRef, NewUserChooseSkinColorNode>
{
    const float ContentAfter = 1;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var elements = new ToneElements(viewRef.FirstPanel, viewRef.Mask, viewRef.TglColorGroup, viewRef.ColorItemLayoutRoot,
            viewRef.ContinueBtn, viewRef.AnswerLoadingImage, viewRef.ContinueText);
        var sheet = new ToneSheet(elements, Life, NewUserMdu.Net, NewUserMdu.NewUserView, NewUserMdu.Params.UserId,
            "NewUserOnboardingScene")
        {
            Saved = () =>
            {
                NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.CompleteRegister);
                CurrentNode?.ToNextNode();
            },
        };
        // One after the other: the avatar steps out just now.
        Life.AfterFrames(1, () => sheet.FillColor(NewUserMdu.Model.SkinToneColorInfoList ?? []));
        Life.AfterFrames(2, sheet.PreReqSaveProfile);
        Life.After(ContentAfter, () =>
        {
            viewRef.FirstPanel.SceneObject.SetActive(true);
            NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.UnCompleteSkinColor);
        });
    }
}
