/*
 * Holds the steps of the sign-up, from finding the place to resume to handing over to the phone
 * app. The first step reads the saved progress and jumps to the personal data, the questions or
 * the avatar. The full course is personal data, closing animation, questions, avatar, skin colour,
 * exit. The steps with a panel offer a method that pushes the next step; the others go on or
 * finish by themselves. Progress is saved after the personal data and deleted at the exit.
 */
using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

/// <summary>Goes on where the person was when the program ended.</summary>
public class NewUserInitNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.InitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        NewUserBgmPanel.HideBGImage();
        var progress = NewUserHelper.GetRegisterNode(NewUserMdu);
        YLog.Debug("sign-up goes on at " + progress);
        // Progress without a case of its own, UnCompleteGender for one, starts at the personal
        // data. UnCompleteAnswer skips that data and its closing animation.
        Next(progress switch
        {
            RegisterFlowBlockingProgress.UnCompleteAnswer => NewUserBusinessNodeType.UnCompleteMyImageNode,
            RegisterFlowBlockingProgress.UnCompleteDressUp => NewUserBusinessNodeType.GenerateAvatarNode,
            _ => NewUserBusinessNodeType.BasicInfoNode,
        });
    }
}

/// <summary>Name, gender, birthday.</summary>
public class NewUserBasicInfoNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.BasicInfoNode;
    protected override UIType? Panel => UIType.NewUserBasicInfoPanel;

    public void PushNextNode()
    {
        // Saved before the push, so that a program that ends during the animation resumes at the
        // questions.
        NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.UnCompleteAnswer);
        Next(NewUserBusinessNodeType.BasicInfoEndNode);
    }
}

/// <summary>The machine takes the card.</summary>
public class NewUserBasicInfoEndNode : NewUserBaseBusinessNode
{
    /// <summary>
    /// In seconds, the longest wait for the animation's callback.
    /// </summary>
    const double TIMEOUT_DURATION = 5;

    double begun;
    /// <summary>
    /// Set by whichever comes first, the callback or the timeout. The later one finds it true and
    /// does nothing, so the questions are pushed once.
    /// </summary>
    bool _hasPushedNextNode;

    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.BasicInfoEndNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // Taken before the animation starts, so the timeout covers an animation that never calls
        // back.
        begun = Time.Now;
        NewUserMdu.NewUserEffect.PlayBirthdayAnimEnd(() => GoOn("call back"));
    }

    /// <summary>
    /// Gets frames only while the sign-up isn't paused. With begun at 12, the first frame at 17 or
    /// later goes on.
    /// </summary>
    public override void Update()
    {
        if (Time.Now - begun >= TIMEOUT_DURATION)
            GoOn($"timeout after {TIMEOUT_DURATION} seconds");
    }

    void GoOn(string why)
    {
        if (_hasPushedNextNode)
            return;
        _hasPushedNextNode = true;
        YLog.Debug($"[NewUserBasicInfoEndNode] PlayBirthdayAnimEnd {why}, pushing next node");
        Next(NewUserBusinessNodeType.UnCompleteMyImageNode);
    }
}

/// <summary>Four questions.</summary>
public class NewUserMyImageNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.UnCompleteMyImageNode;
    protected override UIType? Panel => UIType.NewUserMyImagePanel;

    public void NextNode() => Next(NewUserBusinessNodeType.GenerateAvatarNode);
}

/// <summary>The avatar is dressed by the answers.</summary>
public class NewUserGenerateAvatarNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.GenerateAvatarNode;
    protected override UIType? Panel => UIType.NewUserGenerateAvatarPanel;

    public override void OnCreate()
    {
        base.OnCreate();
        // Sent on creation, so it also happens when a resumed sign-up starts at this step.
        NewUserBgmPanel.BroadcastPeriod(NewUserBgmPanel.Period.StepTwo);
    }

    public void PushNextNode() => Next(NewUserBusinessNodeType.ChooseSkinColor);
}

/// <summary>
/// NewUserInitNode doesn't jump here; the step follows NewUserGenerateAvatarNode.
/// </summary>
public class NewUserChooseSkinColorNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.ChooseSkinColor;
    protected override UIType? Panel => UIType.NewUserSkinToneUIPanel;

    public void ToNextNode() => Next(NewUserBusinessNodeType.ExitNode);
}

/// <summary>The phone app takes over and closes the page.</summary>
public class NewUserExitNode : NewUserBaseBusinessNode
{
    public override NewUserBusinessNodeType NodeType => NewUserBusinessNodeType.ExitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        NewUserMdu.NewUserView.ReStoreMaterial();
        // Deleted before the jump, so that a finished sign-up isn't resumed at the next start. The
        // jump comes last because the page closes with it.
        NewUserHelper.DeleteRegisterNode(NewUserMdu);
        NewUserOnboardingModuleEntry.JumpToHomePage(NewUserMdu.Params.UserId);
    }
}
