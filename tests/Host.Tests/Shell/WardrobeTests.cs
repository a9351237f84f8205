using System.Linq;
using System.Threading.Tasks;
using Host.Pages;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

public class WardrobeTests
{
    readonly Hand hand = new();
    readonly ListeningGuest guest = new();

    public WardrobeTests()
    {
        hand.Screen.Server = (_, request) => Task.FromResult(JToken.Parse(request == null
            ? "{list:[{menu_id:1,show_name_key:'Tops'},{menu_id:2,show_name_key:'Hats'}]}"
            : $"{{last_id:-1,list:[{{card_id:'a{request["menu_id"]}',color_info_list:[{{asset_id:'red',select_color:'#FF0000'}}]}},{{card_id:'b{request["menu_id"]}'}}]}}"));
        guest.Answers["InitSprite"] = JObject.Parse("{id_list:['b2'],status:0}");
        guest.Answers["NewSaveDress"] = JObject.Parse("{IsShowCompletionPage:true}");
        hand.Screen.Connect(guest);
        hand.Screen.Push(new WardrobePage());
        hand.Screen.Widget("onSceneActived", JObject.Parse("{containerId:'page1'}"));
        hand.Run(0.6);
        guest.Take();
    }

    [Fact]
    public void Cards_dress_the_avatar_and_its_report_marks_them()
    {
        hand.Tap("a1");
        Assert.Equal("isRemove 0, a1 of 1", Dressed());
        hand.Tap("Colourred");
        Assert.Equal("isRemove , a1 of 1, red", Dressed());
        hand.Tap("Menu2");
        hand.Tap("b2");
        Assert.Equal("isRemove 1, b2 of 2", Dressed());
    }

    string Dressed()
    {
        Assert.Equal("SetDressupItemAction", guest.Take().Single());
        var (card, colour) = (guest.Last["assetItem"], guest.Last["assetItem"]["color_info"]?["asset_id"]);
        return $"isRemove {guest.Last["isRemove"]}, {card["card_id"]} of {guest.Last["menuId"]}{(colour == null ? "" : ", " + colour)}";
    }

    [Fact]
    public void Leaving_asks_only_when_something_is_unsaved()
    {
        hand.Tap("a1");
        hand.Screen.Back();
        hand.Run(0.5);
        hand.Tap("Stay");
        hand.Tap("Save");
        Assert.Equal(["SetDressupItemAction", "keypressBack", "NewSaveDress", "SaveDressCompleted"], guest.Take());
        hand.Screen.Back();
        hand.Run(0.5);
        Assert.IsType<HomePage>(hand.Screen.Top);
    }
}
