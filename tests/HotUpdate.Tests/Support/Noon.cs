using Host.Bridge;

namespace HotUpdate.Tests;

/// <summary>Rooms have another light at night, and tests run at any hour.</summary>
static class Noon
{
    public static SettableClock Clock()
    {
        var clock = new SettableClock();
        clock.Advance((36 - clock.GetLocalNow().Hour) % 24 * 3600);
        return clock;
    }
}
