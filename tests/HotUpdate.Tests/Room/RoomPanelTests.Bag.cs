using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace HotUpdate.Tests;

// What is in the bag, and how one gets to know it.
public partial class RoomPanelTests
{
    const string Bag = "api/proxy/economy-go/asset/space/interact-menu/";

    [Fact]
    public void The_first_look_into_the_bag_leads_through_its_tabs_and_the_next_one_does_not()
    {
        Begin("en-US.json");
        Allow("extra");
        OnServer(Bag + "consumables", new KnapsackMenuMsg { ItemList = [.. Enumerable.Range(120, 3).Select(id => new KnapsackMenuItem { menuId = id, menuType = id, nameKey = "tab" + id })] });
        OnServer(Bag + "assets", new KnapsackMenuDetailMsg { MenuId = 1, last_id = -1 });
        var bag = new KnapsackParams { Style = KnapsackStyle.Room };
        Open(UIType.KnapsackPanel, bag);
        List<string> tips = [];
        while (Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel) is { } guide && tips.Count < 5)
        {
            Frame(10);
            tips.Add(guide.viewRef.TipText.Text.Split(' ')[0]);
            guide.viewRef.MaskBtnList.GetAllInChildren<CustomButton>().Last().onClick();
            Frame(3);
        }
        Assert.Equal(["Sticks", "Fireworks", "With"], tips);

        Panels.CloseUI(UIType.KnapsackPanel);
        Frame(15);
        Open(UIType.KnapsackPanel, bag);
        Assert.Null(Panels.GetUI(UIType.RoomGetInteractionGiftPanel));
    }

    void Murmur(params string[] texts)
    {
        OnServer("api/proxy/userspace/content/listv2", new RoomMessageMsg
        {
            MutterItems = [.. texts.Select((text, i) => new RoomMutterItemData { MutterId = $"m{i}", Content = text, UserId = $"friend {i}", Nickname = "Leo 🌿" })],
        });
        Open(UIType.RoomOperateStatePanel);
        Frame(150);
    }

    [Fact]
    public void Murmurs_come_to_rest_beside_each_other()
    {
        Begin("en-US.json");
        Murmur("Hi", "The moon looks like a pancake", "Who ate the last one?", "Nap time", "So many plants in here, it smells like spring", "Me again");
        var items = Operate.GetAllInChildren<LullenMonoItem>();
        Assert.Equal(6, items.Count);
        foreach (var one in items)
            foreach (var other in items.Where(other => other != one))
            {
                var free = System.Numerics.Vector2.Abs(one.Position - other.Position) - (one.Size + other.Size) / 2;
                Assert.True(System.Math.Max(free.X, free.Y) > -1, $"{one.MutterItemData.Content} lies on {other.MutterItemData.Content}");
            }
        var before = items.Select(item => item.Position).ToList();
        Frame(10);
        Assert.Equal(before, items.Select(item => item.Position));
    }
}
