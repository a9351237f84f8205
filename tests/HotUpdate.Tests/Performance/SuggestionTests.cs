/*
 * Plays a player with a fixed quality on a slow square and counts the dialogs and pages the host
 * is asked to open. Both host handlers are in place before Init, and each Check sets a frame rate,
 * runs one decision and lets three frames pass for the dialog's answer to arrive.
 */
using Boot.Tests;
using Kivoro.DynamicPerformance;

namespace HotUpdate.Tests.Performance;

/// <summary>Whoever has fixed the quality and walks a slow square is asked once whether simpler pictures would do.</summary>
public class SuggestionTests : WidgetTest
{
    [Theory]
    [InlineData("positive", 1)]
    [InlineData("negative", 0)]
    public void One_question_that_never_returns(string answer, int pagesOpened)
    {
        BeginCanvas();
        int asked = 0, opened = 0;
        Host.On("WidgetService/dialog_widget", _ =>
        {
            asked++;
            return FakeHost.Success(answer);
        });
        Host.On("PageRouterService/openPage", _ =>
        {
            opened++;
            return FakeHost.Success(true);
        });
        SharePreferenceBridge.SaveString("key_quality_setting", """{"quality_level":3}""");
        var control = global::DynamicPerformance.DynamicPerformanceManager.Instance;
        control.Init();
        Frame(2);
        DynamicPerformanceUtility.SetNeedUpdatePerformanceState(LogicMoudleType.square_page);
        void Check(float framesASecond)
        {
            ((DynamicPerformanceManager)DynamicPerformanceHolder.Instance).FrameTiming = new() { AverageFrameTime = 1 / framesASecond };
            control.HandleGraphicSettingOnConditions();
            Frame(3);
        }

        Check(8);
        // Eight pictures a second are slow enough, but no square is open yet.
        Assert.Equal(0, asked);
        control.IsSquareOpen = () => true;
        Check(28);
        // The square is open now, but 28 a second is no reason to ask.
        Assert.Equal(0, asked);
        Check(8);
        Check(8);
        // Two slow checks lead to one question, whatever the answer. Only "positive" opens a page,
        // and the level stays High because the choice is left to the player.
        Assert.Equal((1, pagesOpened, QualityLevel.High), (asked, opened, DynamicPerformanceUtility.GetCurrentQualityLevel()));
    }
}
