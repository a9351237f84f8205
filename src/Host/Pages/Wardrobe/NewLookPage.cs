using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Four questions lead to a new look. Whoever goes back from the first keeps the old one.</summary>
sealed class NewLookPage : ScenePage
{
    public NewLookPage(Person me) : base("", "NewUserScene",
        new JObject { ["userName"] = me.Name, ["userId"] = me.Id, ["registerFlowBlockingPhase"] = 0 }) => ClosesItself = true;

    protected override View Build()
    {
        var page = base.Build();
        var corner = new View { Padding = (18, Theme.HeaderTop, 0, 0), Across = Align.Start, Down = Align.Start };
        page.Add(corner.Add(Buttons.Round("back", () => Screen.Back(), "Back")));
        return page;
    }
}
