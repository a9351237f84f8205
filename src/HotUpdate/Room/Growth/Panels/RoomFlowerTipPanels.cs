/*
 * Two guide pages that play their tweens on opening and lead on when their button is tapped. Each
 * SetData hands its button and curves to the shared Begin, which wires the button to the page's
 * own Next. The first page's Next closes it and starts the guide's next step with the second page
 * as its target; the second page's Next puts the room into RoomEditFlowerState and moves the guide
 * on.
 */
using BaseStates = BaseRoomStateMachine;

namespace KivoroFramework;

/// <summary>The first pages of the garden's guide: what there is, and what comes of it.</summary>
public abstract class RoomFlowerTipPanel<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    protected static OnboardingManager Guides => OnboardingManager.Instance;

    protected void Begin(CustomButton button, CurveManager curves)
    {
        button.onClick = Next;
        foreach (var tween in GetAllInChildren<PropertyTween>())
        {
            // Without a curve called Bezier, a tween keeps the settings it has.
            if (curves["Bezier"] is { } curve)
                (tween.animationCurve, tween.useCurve) = (curve, true);
            // Reset first, so that a page opened again plays from the beginning.
            tween.ResetTween();
            tween.PlayTween();
        }
    }

    protected abstract void Next();
}

public class RoomFlowerTip1Panel : RoomFlowerTipPanel<APP.RoomFlowerTip1PanelRef>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Begin(viewRef.BtnGetFlower, viewRef.CurveManager);
    }

    protected override void Next()
    {
        Close(true);
        Guides.GetRoomFLowerOnboardingProcess()?.NextStep()?.StartStep(new DefaultCustomOnboardingProcessStepParam { TargetUIType = UIType.RoomFlowerTip2Panel });
    }
}

public class RoomFlowerTip2Panel : RoomFlowerTipPanel<APP.RoomFlowerTip2PanelRef>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Begin(viewRef.BtnGetFlower, viewRef.CurveManager);
    }

    protected override void Next()
    {
        Close(true);
        // Without a room world or a state machine the state stays as it is, and the guide still
        // moves on.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(DataManager.Instance.RoomDataModule.SpaceId) is { } machine)
            machine.CurState = BaseStates.StateType.RoomEditFlowerState;
        Guides.GetRoomFLowerOnboardingProcess()?.NextStep();
    }
}
