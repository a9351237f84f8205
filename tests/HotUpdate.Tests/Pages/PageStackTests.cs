using System.Linq;

namespace HotUpdate.Tests;

public class PageStackTests : PageTest
{
    [Fact]
    public void The_fault_page_opens_and_its_button_leaves()
    {
        Begin();
        HoldComplete();
        Host.Told.Clear();
        Page("onPause", NAContainerStack.AppBootContainerId);
        Assert.Equal(1, Page("onCreate", "7", "DefaultFaultScene", parameters: "{}"));
        Page("onResume", "7");
        Assert.Equal(
            [
                "AppBoot.OnInvisible", "DefaultFault.OnCreate", "AppBoot.OnPause", "DefaultFault.OnEnter", "DefaultFault.OnResume", "DefaultFault.OnVisible",
            ],
            Steps().Where(s => s is not ("AppBoot.OnCreate" or "Empty.OnCreate")));
        Assert.Equal(1, Host.Told.Count(t => t == "NSceneLifecycleService/onSceneActived"));

        var panel = Panels.GetUI<DefaultFaultPanel>(UIType.DefaultFaultPanel);
        Assert.True(panel.IsActive());
        Frame(20);
        var place = panel.viewRef.BtnReturn.Rect.LocalToScreen(default);
        Input.FeedMouse(place, true);
        Frame();
        Input.FeedMouse(place, false);
        Frame();
        Assert.Contains("PageRouterService/pop", Host.Told);
        Assert.Empty(Errors);
    }
}
