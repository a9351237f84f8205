using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Four questions lead to a new look. Whoever goes back from the first keeps the old one.</summary>
sealed class NewLookPage : ScenePage
{
    public NewLookPage(Person me) : base("", "NewUserScene",
        new JObject { ["userName"] = me.Name, ["userId"] = me.Id, ["registerFlowBlockingPhase"] = 0 }) => (ClosesItself, keepsBack) = (true, true);
}
