/*
 * Plays through buying at the till against a server delegate whose prices, purse and payment
 * result are the fields goods, coins and paid. The delegate reads them at each request, so a test
 * can change them while the till is open. Orders are logged as they are sent, whether or not they
 * succeed.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Pages;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>The till with a server that is slow, refuses, or has other prices by now.</summary>
public class TillTests
{
    readonly Hand hand = new();
    readonly List<JToken> orders = [];
    Task<JToken> paid = Task.FromResult<JToken>(new JObject());
    JToken goods = JToken.Parse("{list:[{card_id:'chair',item_list:[{item_id:'sku_chair',origin_price:100000,snapshot_id:'1',content_list:[{id:'chair',have_num_limit:9,object_list:[]}]}]}]}");
    int coins = 500;

    public TillTests()
    {
        hand.Screen.Server = (path, parameters) =>
        {
            if (path == "phone/buy") orders.Add(parameters["items"]);
            return path switch
            {
                "phone/goods" => Task.FromResult(goods),
                "phone/purse" => Task.FromResult<JToken>(new JObject { ["balance"] = coins.ToString() }),
                "phone/buy" => paid,
                _ => Task.FromResult<JToken>(null),
            };
        };
        // Starts the person with the same coins as the purse, so the first Spend is seen as a
        // change from 500.
        hand.Screen.ShowPerson(hand.Screen.Me with { Coins = coins });
    }

    /// <summary>
    /// Changes the purse first and then sends the event that has the phone read it again. A
    /// negative amount adds coins.
    /// </summary>
    void Spend(int some)
    {
        coins -= some;
        hand.Screen.Hear(new Push.Event("refreshBalanceNotification", new JObject()));
        hand.Run(0.1);
    }

    /// <summary>
    /// The task is dropped so that the test can go on tapping while the till is open.
    /// </summary>
    void Open() => _ = CartSheet.Show(hand.Screen, JObject.Parse("{skuInfos:[{skuId:'sku_chair',count:2}]}"));

    [Fact]
    public void One_hears_what_is_paid_and_what_is_refused()
    {
        var heard = new List<string>();
        hand.Screen.Display.Sounds = heard.Add;
        Spend(50);
        Spend(-20);
        hand.Screen.Toast("Saved");
        // Only the fall to 450 is heard; the rise to 470 and the plain note are silent.
        Assert.Equal(["done"], heard);
        hand.Screen.Refuse();
        hand.Screen.Toast("That didn't work");
        hand.Screen.Toast("Saved");
        // Refusing and the note after it make one sound together, and the next note is silent
        // again.
        Assert.Equal(["done", "wrong"], heard);
    }

    [Fact]
    public void Two_quick_taps_open_one_till()
    {
        Open();
        Open();
        hand.Run(0.5);
        hand.Tap("BuyAll");
        // A second till would still show its button after the first has closed.
        Assert.False(hand.Sees("BuyAll"));
        Assert.Single(orders);
    }

    [Fact]
    public void Nothing_more_is_sold_while_an_order_is_under_way()
    {
        var late = new TaskCompletionSource<JToken>();
        // Stays unfinished until SetResult, so the order is under way even after the till is left.
        paid = late.Task;
        Open();
        hand.Run(0.5);
        hand.Tap("BuyAll");
        hand.Tap("CartBack");
        Open();
        hand.Run(0.5);
        Assert.False(hand.Sees("BuyAll"));
        late.SetResult(new JObject());
        hand.Run(0.1);
        Open();
        hand.Run(0.5);
        Assert.True(hand.Sees("BuyAll"));
    }

    [Fact]
    public void The_till_keeps_its_things_when_their_new_price_cant_be_had()
    {
        paid = Task.FromException<JToken>(new ServerError(Sales.PriceChanged, "another price"));
        Open();
        hand.Run(0.5);
        // Taken away only after the till has opened with its first prices, so asking for new ones
        // brings nothing.
        goods = null;
        hand.Tap("BuyAll");
        hand.Tap("BuyAll");
        // The second order shows that the till stayed open with the chair still in it.
        Assert.Equal(["sku_chair", "sku_chair"], orders.ConvertAll(items => (string)items[0]["item_id"]));
    }

    [Fact]
    public void What_the_3D_part_spends_is_missing_at_the_till_which_leads_to_more()
    {
        Open();
        hand.Run(0.5);
        Assert.False(hand.Sees("MoreCoins"));
        hand.Tap("CartBack");
        Spend(485);
        Open();
        hand.Run(0.5);
        // With 15 coins left the till does open, as CartBack shows, but two chairs can't be
        // bought.
        Assert.Equal((true, false), (hand.Sees("CartBack"), hand.Sees("BuyAll")));
        hand.Tap("MoreCoins");
        Assert.True(hand.Sees("TopUp"));
    }
}
