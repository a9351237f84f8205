/*
 * Walks the space interaction guide through its life: created, started, moved on one step, then
 * skipped. The steps run in that order, since the panel shows up with NextStep and the end
 * callback reports how far the guide had come.
 */
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class GuideTests : WidgetTest
{
    [Fact]
    public void A_guide_leads_from_step_to_step_and_tells_its_end_once()
    {
        BeginCanvas();
        var guides = OnboardingManager.Instance;
        List<(int, int)> ends = [];
        Assert.Null(guides.GetRoomSpaceInteractionOnboardingProcess());
        var guide = guides.InitSpaceInteractionOnboarding();
        Assert.Null(guides.InitSpaceInteractionOnboarding());
        guide.OnProcessEndCallback = (all, done) => ends.Add((all, done));
        var step = guides.StartProcess(OnboardingManager.RoomSpaceInteractionOnboardingProcessName);
        Assert.Equal((guide, true), (guides.GetRoomSpaceInteractionOnboardingProcess(), guides.InOnboardingProcess()));
        Assert.Equal(OnboardingStepStatus.Ready, step.Status);

        step = guide.NextStep();
        Assert.NotNull(Panels.GetUI(UIType.CommonOnboardingPanel));
        step.StartStep(new DefaultOnboardingProcessStepParam { TipTextKey = "tip" });
        // Named before the second StartStep on the same step, which must be refused with this
        // message because the first call already put it in progress.
        Expect("Cannot start step that is already InProgress");
        step.StartStep(new DefaultOnboardingProcessStepParam());
        Frame(8);
        Assert.True(Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel).viewRef.TipLayout.ActiveSelf);

        guide.SkipProcess();
        Assert.Null(Panels.GetUI(UIType.CommonOnboardingPanel));
        // One entry proves a single call; 2 is reached by the start and one NextStep.
        Assert.Equal([(4, 2)], ends);
        Assert.False(guides.InOnboardingProcess());
    }
}
