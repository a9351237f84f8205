/*
 * Lets a person dress the avatar on a WardrobePage, with a ListeningGuest in the place of the
 * game. The guest answers by the name of the action, notes what it was asked, and can refuse an
 * action or hold back its answer. Take hands over the noted actions and empties the list, so each
 * check sees just what happened since the one before. What is worn changes on the page when the
 * game reports it through setDressupCallback, not when a card is tapped.
 */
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
        // The answers have to stand before the page is pushed, since it asks for menus, cards and
        // worn clothes while it opens. At the start b is worn.
        hand.Screen.Server = (_, _) => Task.FromResult<JToken>(null);
        guest.Answers["getlistwithmenu"] = JToken.Parse("{list:[{menu_id:1,show_name_key:'Tops'},{menu_id:2,show_name_key:'Hats',near:1}]}");
        guest.Answers["getAssetList"] = JToken.Parse("{last_id:-1,list:[{card_id:'a',color_info_list:[{tag:'HairColor',asset_id:'red',select_color:'#FF0000'}]},{card_id:'b'},{card_id:'new',unsupported:true}]}");
        guest.Answers["InitSprite"] = JObject.Parse("{id_list:['b'],status:0}");
        guest.Answers["NewSaveDress"] = JObject.Parse("{IsShowCompletionPage:true}");
        hand.Screen.Connect(guest);
        hand.Screen.Push(new WardrobePage());
        hand.Screen.Widget("onSceneActived", JObject.Parse("{containerId:'page1'}"));
        hand.Run(0.6);
        // Drops the calls made while opening, so that tests count their own.
        guest.Take();
    }

    /// <summary>
    /// Puts the last call to the guest into words. A colour has no card_id, so its asset_id is
    /// named instead, and a missing isRemove leaves a gap, as in "isRemove , red of 1". It works
    /// while the last call was about an item; others have no assetItem to read.
    /// </summary>
    string Dressed() => $"isRemove {guest.Last["isRemove"]}, {guest.Last["assetItem"]["card_id"] ?? guest.Last["assetItem"]["color_info"]["asset_id"]} of {guest.Last["menuId"]}";

    [Fact]
    public void Cards_dress_the_avatar_and_its_report_marks_them()
    {
        // The card marked unsupported is left out.
        Assert.False(hand.Sees("new"));
        Assert.True(hand.Sees("Worn b"));
        hand.Tap("a");
        Assert.Equal("isRemove 0, a of 1", Dressed());
        // The request alone marks nothing; the mark waits for the report below.
        Assert.False(hand.Sees("Worn a"));
        hand.Screen.Widget("setDressupCallback", JObject.Parse("{id_list:['a'],color_info:[{tag:'HairColor',select_color:'#ff0000'}]}"));
        hand.Run(0.1);
        Assert.True(hand.Sees("Worn a"));
        Assert.False(hand.Sees("Worn b"));
        hand.Tap("a");
        Assert.Equal("isRemove 1, a of 1", Dressed());
        // Undo goes back step by step: a, just taken off, is put on again, then b, worn at first,
        // comes back. With no step left the button goes away.
        hand.Tap("Undo");
        Assert.Equal("isRemove 0, a of 1", Dressed());
        hand.Tap("Undo");
        Assert.Equal("isRemove 0, b of 1", Dressed());
        Assert.False(hand.Sees("Undo"));
        hand.Tap("Colourred");
        Assert.Equal("isRemove , red of 1", Dressed());
        guest.Take();
        hand.Tap("Hats");
        // Hats is the menu with "near", so the camera call comes before the request for its cards.
        Assert.Equal(["LookAtHead", "getAssetList"], guest.Take());
    }

    [Fact]
    public void Clothes_that_the_server_could_not_tell_come_by_themselves_and_once()
    {
        guest.Refusals["getAssetList"] = 503;
        hand.Tap("Hats");
        hand.Tap("Tops");
        hand.Run(7);
        Assert.False(hand.Sees("a"));
        int asked = guest.Take().Count(action => action == "getAssetList");
        // In 7 seconds the page has asked several times by itself, but with pauses, not in every
        // frame.
        Assert.InRange(asked, 3, 5);
        guest.Refusals.Clear();
        hand.Run(4);
        Assert.True(hand.Sees("a"));
        hand.Run(10);
        // Covers all 14 seconds since the server recovered: one request brought the cards, and
        // after it there were no more.
        Assert.Single(guest.Take(), "getAssetList");

        // A refusal isn't asked for again, unless the person wants to.
        guest.Refusals["getAssetList"] = 403;
        hand.Tap("Hats");
        hand.Run(10);
        Assert.Single(guest.Take(), "getAssetList");
        guest.Refusals.Clear();
        hand.Tap("Hats");
        Assert.True(hand.Sees("a"));
    }

    [Fact]
    public void Of_quick_taps_the_first_and_the_last_count()
    {
        foreach (string card in new[] { "a", "b", "a", "b" }) Touch(card);
        hand.Run(1);
        // The first tap goes out at once. Of those made meanwhile the last replaces the others,
        // and since b is still reported as worn, it takes b off.
        Assert.Equal(["SetDressupItemAction", "SetDressupItemAction"], guest.Take());
        Assert.Equal("isRemove 1, b of 1", Dressed());
    }

    /// <summary>
    /// Presses and lifts without letting a frame pass, so that several taps can fall into the time
    /// in which the first is still being carried out.
    /// </summary>
    void Touch(string element)
    {
        hand.Screen.Display.TryFind(element, out var box);
        hand.Screen.Display.Touch(new Touch(1, TouchKind.Down, box.MidX, box.MidY));
        hand.Screen.Display.Touch(new Touch(1, TouchKind.Up, box.MidX, box.MidY));
    }

    /// <summary>
    /// The report that a is worn arrives after the taps. With a,a the second tap therefore takes it
    /// off; with a,b,a the person had moved on to b and wants a back, so it is put on although it
    /// is reported as worn.
    /// </summary>
    [Theory]
    [InlineData("a,b,a", "isRemove 0, a of 1")]
    [InlineData("a,a", "isRemove 1, a of 1")]
    public void A_card_tapped_again_while_it_is_put_on_comes_off_unless_another_was_tapped_between(string taps, string last)
    {
        foreach (string card in taps.Split(',')) Touch(card);
        hand.Screen.Widget("setDressupCallback", JObject.Parse("{id_list:['a']}"));
        hand.Run(1);
        Assert.Equal(last, Dressed());
    }

    [Fact]
    public void Taps_in_two_menus_and_on_save_wait_for_what_is_being_put_on()
    {
        var first = guest.Hold("SetDressupItemAction");
        Touch("a");
        Touch("b");
        hand.Tap("Hats");
        hand.Run(0.5);
        Touch("a");
        hand.Tap("Save");
        // The first tap's answer is still held back, so the save may not overtake it.
        Assert.DoesNotContain("NewSaveDress", guest.Take());
        first.SetResult();
        hand.Run(1.5);
        // The two are b in Tops and a in Hats. A later tap replaces a waiting one of the same
        // menu, not of another, and the save follows when both are through.
        Assert.Equal(["SetDressupItemAction", "SetDressupItemAction", "NewSaveDress", "SaveDressCompleted"], guest.Take().Take(4));
    }

    [Fact]
    public void A_failed_save_leads_back_to_the_clothes_and_a_good_one_home()
    {
        hand.Tap("a");
        hand.Screen.Back();
        hand.Run(0.5);
        // Back with unsaved clothes brings up a dialog; closing it stays on the page.
        hand.Tap("DialogClose");
        guest.Take();
        hand.Tap("Save");
        // SaveDressCompleted has no head_path yet, which counts as a failed save, so the game is
        // led back to editing.
        Assert.Equal(["NewSaveDress", "SaveDressCompleted", "BackToEdit", "FullScreenToBefore"], guest.Take());
        hand.Run(1);
        guest.Answers["SaveDressCompleted"] = JObject.Parse("{head_path:'x.png'}");
        hand.Tap("Save");
        hand.Run(1);
        hand.Tap("Done");
        Assert.IsType<HomePage>(hand.Screen.Top);
    }

    [Fact]
    public void Whoever_leaves_while_the_look_is_saved_is_asked_nothing()
    {
        guest.Answers["SaveDressCompleted"] = JObject.Parse("{head_path:'x.png'}");
        var saving = guest.Hold("SaveDressCompleted");
        hand.Tap("a");
        hand.Tap("Save");
        hand.Run(0.5);
        hand.Screen.Back();
        hand.Run(0.5);
        // Going back takes effect when the held answer arrives, and then leads home without a tap
        // on Done.
        Assert.IsType<WardrobePage>(hand.Screen.Top);
        saving.SetResult();
        hand.Run(1);
        Assert.IsType<HomePage>(hand.Screen.Top);
    }
}
