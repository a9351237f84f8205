/*
 * Checks that the workshop module can be created only if Runtime.HasWorkshop was set when the page
 * began, and that a fault module stands in otherwise.
 */
namespace HotUpdate.Tests;

public sealed class WorkshopPageTests : PageTest
{
    [Theory]
    [InlineData(false, typeof(DefaultFaultModuleEntry))]
    [InlineData(true, typeof(WorkshopModuleEntry))]
    public void OnlyThoseWhoAskReachIt(bool asked, System.Type entry)
    {
        Runtime.HasWorkshop = asked;
        Begin();
        // The flag is static, so it is put back before anything can fail.
        Runtime.HasWorkshop = false;
        HoldComplete();
        Assert.IsType(entry, NAModuleMgr.Instance.CreateModule("[Workshop]", "", "page"));
    }
}
