/*
 * Hands page requests to the phone's UI; "pop" is answered only once ui.Pop has finished.
 */
using Host.Bridge;

namespace Host.Services;

sealed class PageRouterService : HostService
{
    public PageRouterService(IPhoneUi ui) : base("PageRouterService")
    {
        On("openPage", p => ui.OpenPage(p.Get("routePath", ""), Json.Object(p["params"])));
        On("pop", async _ =>
        {
            await ui.Pop();
            return null;
        });
    }
}
