/*
 * Plays the post editor from the user's side: a test opens it, types words, waits for IsReady,
 * invokes the OnClick of the editor's own buttons and then looks at the request or at the avatar.
 * Open, Type, Until, Frame, Fault and Sent are inherited, as are the shared Editor, Avatar and the
 * list asked, which holds the requests made. Work runs over frames, so a result is awaited with
 * Until, while a fixed Frame(n) gives something unwanted the time to happen. Published posts are
 * recognised by the text Publish in a request's written parameters.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class SaySomethingTests : PostEditorTest
{
    /// <summary>
    /// A row gives the typed words, the movement they must lead to and the colour the post must
    /// carry. "so tired", for instance, has to end in status_sleep and #48C9F8.
    /// </summary>
    [Theory]
    [InlineData("so happy today", "post_bounce", "#FDB0F6")]
    [InlineData("so tired", "status_sleep", "#48C9F8")]
    public void Words_are_acted_out_with_a_voice_and_published_once(string words, string movement, string colour)
    {
        // Counted before the editor opens, so posts that are there already do not disturb the
        // comparison with before + 1.
        int before = Posts().Count;
        Open();
        Type(words);
        Until(() => IsReady);
        // The words must have set two things going on the avatar: the row's movement as a Resident
        // entry and a Voice entry that is active.
        var playing = Avatar.GetCom<CM_AvatarSequenceSkillPlayController>().GetSkillDataList();
        Assert.Contains(playing, s => s.type == SequenceSkillType.Resident && s.assetId == movement);
        Assert.Contains(playing, s => s.type == SequenceSkillType.Voice && s.isActive);
        // Three presses without a frame between them, as from an impatient finger. They may lead
        // to one post only.
        for (int i = 0; i < 3; i++)
            Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => Posts().Count > before);
        // The wait above ends with the first post. These frames give a second or third one time to
        // appear, or else the count below would prove little.
        Frame(60);
        var posts = Posts();
        Assert.Equal(before + 1, posts.Count);
        // The new post is taken from index 0, so this relies on Posts() putting the newest first.
        string post = Json.Write(posts[0]);
        Assert.Contains(words, post);
        Assert.Contains(colour, post);
        Assert.Contains(".wav", post);
    }

    /// <summary>
    /// A suit and a voice are chosen for the post. Both must be in the request, while the player's
    /// own equipment, written out before and after, must be the same text.
    /// </summary>
    [Fact]
    public void Other_clothes_and_another_voice_are_the_posts_alone()
    {
        const int Robot = 6;
        ShowOffDressupItem Suit() => Editor.viewRef.ShowOffDressupItem1;
        string everyday = Json.Write(DataManager.GetMyAvatarInfo().assetInfo.GetEquipments());
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Editor.viewRef.ClothItemBtn.OnClick.Invoke();
        Until(() => Suit().itemData != null);
        Suit().viewRef.BtnDressupItem.OnClick.Invoke();
        Until(() => Suit().viewRef.Selected.IsActive);
        // Takes a piece of the suit that is not among the everyday equipment. A piece worn anyway
        // would be in the request without the suit and prove nothing.
        string piece = Suit().itemData.GetAssetIds().Find(id => !everyday.Contains(id));
        Editor.viewRef.BtnPanelComplete.OnClick.Invoke();
        // Has to be read before the voice changes, since it is the address of the old recording
        // that the request must not contain.
        string usual = Avatar.GetCom<CM_AvatarSequenceSkillPlayController>().showOffSequence.audioUrl;
        Messenger.Broadcast(MsgType.ShowOffAudioIdChange, new NAChangeVoiceId { audioId = Robot });
        // Before that voice has come.
        Editor.viewRef.DownBtn.OnClick.Invoke();
        // Waits for the request itself, because Sent(Publish) below needs one to read. The same
        // wait comes before the other looks at a published post.
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        Assert.Contains(piece, Sent(Publish));
        Assert.Contains($"\"timbre_id\":\"{Robot}\"", Sent(Publish));
        // Makes sure that there was a recording to replace. Otherwise its absence from the request
        // would mean nothing.
        Assert.Contains(".wav", usual);
        Assert.DoesNotContain(usual, Sent(Publish));
        Assert.Equal(everyday, Json.Write(DataManager.GetMyAvatarInfo().assetInfo.GetEquipments()));
    }

    /// <summary>
    /// Goes through the menu of movements in one run: choose and confirm, change and cancel,
    /// publish, then open the editor anew. Each stage builds on what the one before has left
    /// chosen.
    /// </summary>
    [Fact]
    public void Chosen_movements_are_acted_out_taken_off_again_and_found_first_next_time()
    {
        const string dance = "post_disco", otherDance = "post_sway", balloon = "post_balloon", emotion = "card_wave";
        MultiLevelScrollAreaWidget Menu() => Editor.viewRef.PropMultiLevelScrollAreaWidget;
        // Cells whose ItemRoot is inactive are left out, so that index i here belongs to index i
        // in Offered(). Marked() and Tap() depend on that.
        ShowOffPropItem[] Cells() => [.. Menu().GetAllInChildren<ShowOffPropItem>().Where(c => c.viewRef.ItemRoot.IsActive)];
        // Sorted and joined, so that a comparison does not depend on the order of the skill list.
        // Voices and other types are left out.
        string Playing() => string.Join(' ', Avatar.GetCom<CM_AvatarSequenceSkillPlayController>().GetSkillDataList()
            .Where(s => s.type is SequenceSkillType.Resident or SequenceSkillType.Preceding).Select(s => s.assetId).Order());
        // Asks the module's data, not the cells, for the first asset id of each entry in the
        // current menu. A card with several movements is therefore known by its first one.
        string[] Offered() => [.. Enumerable.Range(0, ShowOffMainPanelMod.Instance.GetAssetListCount(Menu().CurSelectedMenuId))
            .Select(i => ShowOffMainPanelMod.Instance.GetAssetItemData(Menu().CurSelectedMenuId, i).GetFirstAssetId())];
        // Pairs the offered ids with the cells by index and skips ids beyond the last cell shown.
        // With both cards selected it gives "post_balloon post_disco", in sorted order whatever
        // was tapped first.
        string Marked() => string.Join(' ', Offered().Where((_, i) => i < Cells().Length && Cells()[i].viewRef.SelectedIcon.ActiveSelf).Order());
        void Show(ShowOffMenuType menu)
        {
            var tabs = Menu().viewRef.FirstContent.GetAllInChildren<CommonAnimTextItem>();
            // Counted from the end: Animation is the last tab, any other value takes the last but
            // one. It is thus good for Animation and Emotion, which are the menus asked for here.
            tabs[^(menu == ShowOffMenuType.Animation ? 1 : 2)].SelectItem();
            Until(() => Menu().CurSelectedMenuType == (int)menu && Cells().Length > 3);
        }
        // The expected marks are part of the wait, so a tap with another outcome fails here. A
        // movement that is not offered gives index -1 and fails at once.
        void Tap(string movement, string marked)
        {
            Cells()[System.Array.IndexOf(Offered(), movement)].viewRef.Button.OnClick.Invoke();
            Until(() => Marked() == marked);
        }
        // Picks from the list that a card with several movements opens. Index 0 is post_disco and
        // index 1 post_sway, as the checks below show.
        void Choose(int movement) => Editor.viewRef.ActionListItem.GetAllInChildren<ActionAssetItem>()[movement].viewRef.Button.OnClick.Invoke();
        void OpenMenu()
        {
            Editor.viewRef.AddItemBtn.OnClick.Invoke();
            Until(() => Cells().Length > 0);
        }

        Open();
        Type("so happy today");
        Until(() => IsReady);
        OpenMenu();
        Show(ShowOffMenuType.Animation);
        // Nothing counts as chosen yet, so the marks that follow come from the taps.
        Assert.Equal("", Marked());
        Tap(balloon, balloon);
        // All dances are on one card. Nobody dances two at once.
        Tap(dance, balloon);
        // The tap on the dances' card has marked nothing so far; the mark comes with the choice
        // from its list. Although post_sway is playing then, the mark reads post_disco, because
        // Offered() names the card by its first movement.
        Choose(1);
        Until(() => Marked() == $"{balloon} {dance}" && Playing().Contains(otherDance));
        // A tap on a marked card takes its movement off again instead of opening the list.
        Tap(dance, balloon);
        Assert.DoesNotContain(otherDance, Playing());
        Choose(0);
        Until(() => Marked() == $"{balloon} {dance}" && Playing().Contains(dance));
        Assert.False(Editor.viewRef.ActionListItem.SceneObject.ActiveSelf);
        Editor.viewRef.BtnPanelComplete.OnClick.Invoke();
        // Kept after the panel was confirmed, as the state to which a later cancel has to return.
        string confirmed = Playing();

        OpenMenu();
        Show(ShowOffMenuType.Emotion);
        Tap(emotion, emotion);
        // An emotion joins the balloon and the dance and replaces neither. The order is that of
        // sorting, with card_ before post_.
        Assert.Equal($"{emotion} {balloon} {dance}", Playing());
        // Clears everything and then cancels, so the cancel must undo two things: the emotion that
        // was added and the removal of what had been confirmed.
        Editor.viewRef.BtnPropClear.OnClick.Invoke();
        Editor.viewRef.BtnPanelCancel.OnClick.Invoke();
        Until(() => Editor.viewRef.RootTop.IsActive);
        Assert.Equal(confirmed, Playing());

        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        string post = Sent(Publish);
        Assert.Contains(dance, post);
        Assert.Contains(balloon, post);
        // post_sway was tried and taken off, and must leave no trace in the request.
        Assert.DoesNotContain(otherDance, post);

        // Leaves the page and enters it again within the same test, so what is found afterwards
        // has outlived the editor's visit.
        page.OnExit();
        Frame(5);
        Open();
        Type("so tired");
        Until(() => IsReady);
        OpenMenu();
        Assert.Equal((int)ShowOffMenuType.RecentlyUsed, Menu().CurSelectedMenuType);
        // The latest choice comes first: the dance was chosen after the balloon. The emotion is
        // missing because its panel was cancelled.
        Assert.Equal([dance, balloon], Offered());
    }

    /// <summary>
    /// Publishes twice: first with the photo while the server fails, then without it. This shows
    /// that a failed post leaves the editor usable and that a removed photo is gone from the next
    /// request.
    /// </summary>
    [Fact]
    public void A_photo_goes_with_the_post_while_the_avatar_holds_it()
    {
        const string frame = "photo_in_hands";
        var held = new AnimIdsInfo(frame, "0", SequenceSkillType.Resident);
        bool Holds() => Avatar.GetCom<CM_AvatarSequenceSkillPlayController>().GetSkillDataList().Exists(s => s.assetId == frame);
        string photo = Phone.Files.Save(Texture2D.White.EncodePng(), "png");
        Open();
        Type("look at this");
        Until(() => IsReady);
        // The message carries the absolute path, while the request is searched for the name that
        // Save returned.
        Messenger.Broadcast(MsgType.ShowOffPhotoUpLoadCallBack, held, Phone.Files.Absolute(photo));
        Until(Holds);
        // The publish path now answers 500 and the answer to a question is "negative". The editor
        // must come back to IsReady after that, which the wait below includes.
        Fault(new { path = Publish, status = 500 });
        Ui.Answer = "negative";
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)) && IsReady);
        Assert.Contains(photo, Sent(Publish));

        Fault(new { });
        // Without this the failed request would still be in the list, and the next wait would end
        // before anything new was sent.
        asked.Clear();
        Editor.SetRemoveTheContentItem(held);
        // The photo has to be off the avatar before publishing, or the request could still name
        // the movement that holds it.
        Until(() => !Holds());
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        Assert.DoesNotContain(frame, Sent(Publish));
    }

    /// <summary>
    /// The menu is opened twice: once for the back key to close, once to change who may see the
    /// post.
    /// </summary>
    [Fact]
    public void A_post_can_be_for_friends_and_the_back_key_closes_what_lies_over_the_editor()
    {
        CommonHandlePanel Menu() => UIManager.Instance.GetUI<CommonHandlePanel>(UIType.CommonHandlePanel);
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Editor.viewRef.BtnMore.OnClick.Invoke();
        Until(() => Menu() != null);
        Call("systemEventService", "keypressBack", new { });
        Until(() => Menu() == null);
        // Some frames for the same key press to reach the editor too. It must close the menu alone
        // and leave the editor ready.
        Frame(10);
        Assert.True(IsReady);
        Editor.viewRef.BtnMore.OnClick.Invoke();
        Until(() => Menu() != null);
        Menu().viewRef.ChangeBtn.OnClick.Invoke();
        // Told by the square.
        DataManager.Instance.GlobalCacheModule.Add("CacheMySquareData", new PlaceInfo { PlaceName = "Old harbour" });
        // The place was put into the cache after the editor had opened, so a value read once at
        // the opening would miss it. One press of ChangeBtn is what makes privacy_status 1.
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        Assert.Contains("Old harbour", Sent(Publish));
        Assert.Contains("\"privacy_status\":1", Sent(Publish));
    }

    /// <summary>Words, picture and voice of the post can be changed where they stand.</summary>
    [Fact]
    public void The_bubble_of_a_finished_post_can_be_tapped()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Frame(60);
        var bubble = Game.ShowOffWorld.Root.GetInChildren<ShowoffBubble3Mono>(true);
        var button = bubble.viewRef.BtnEditPic.Transform;
        // The button stands in the world and not on the flat interface, so its position goes
        // through the world's camera to get the point on the screen that a finger would touch.
        var place = Game.ShowOffWorld.Config.camera.WorldToScreen(button.Position);
        List<PointerHit> hits = [];
        EventSystem.RaycastAll(new(place.X, place.Y), hits);
        // The first hit is the one in front. It must be the button or something below it;
        // otherwise the message names what covers it.
        Assert.True(hits.Count > 0 && hits[0].SceneObject.Transform.IsBelow(button), $"{hits.FirstOrDefault().SceneObject?.Name} lies there");
    }

    /// <summary>
    /// The first request for activities is made to fail. They are asked for again while the
    /// keyboard is open, and must show once typing is cancelled.
    /// </summary>
    [Fact]
    public void Activities_that_come_while_somebody_types_are_there_afterwards()
    {
        Fault(new { path = "api/proxy/activity-internal/topic/available/location/list", silent = true });
        Open();
        Frame(30);
        Editor.viewRef.BtnKeyBoard.OnClick.Invoke();
        Fault(new { });
        Editor.RequestActivityMsg();
        // While the keyboard is open just the cell's own flag is awaited. IsActive follows after
        // the cancel.
        Until(() => Editor.viewRef.ActivityList.ActivityItems[0].SceneObject.ActiveSelf);
        Type("", isCancel: true);
        Until(() => Editor.viewRef.ActivityList.ActivityItems[0].SceneObject.IsActive);
    }

    [Fact]
    public void Leaving_the_wardrobe_by_cancel_takes_everything_back()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        // Sorted, because pieces put back may come in another order than before.
        List<string> Worn() => [.. Avatar.GetCom<CM_DressUp>().GetAllPartIds().Order()];
        var before = Worn();
        Editor.viewRef.ClothItemBtn.OnClick.Invoke();
        var suit = Editor.viewRef.ShowOffDressupItem2;
        Until(() => suit.itemData != null);
        suit.viewRef.BtnDressupItem.OnClick.Invoke();
        Until(() => suit.viewRef.Selected.IsActive);
        // Shows that the suit was really on. Without this the last wait could pass although
        // nothing had been there to take back.
        Assert.NotEqual(before, Worn());
        Editor.viewRef.BtnPanelCancel.OnClick.Invoke();
        Until(() => IsReady && Worn().SequenceEqual(before));
    }

    [Fact]
    public void A_post_joins_an_activity_with_its_place_and_clothes_until_it_is_taken_back()
    {
        const string Yellow = "yellow", Tee = "top_star_tee_sun";
        Open();
        // The activity is selected by its id, so the list must have arrived first.
        Until(() => Editor.ActivityListParentGo != null && Editor.viewRef.ActivityList.ActivityItems.Exists(cell => cell.SceneObject.ActiveSelf));
        Call("ShowOffService", "SelectActivity", new { activityId = Yellow });
        Assert.Equal(Yellow, Editor.CurSelectActivityInfo?.activityID);
        Assert.True(Editor.IsShowLocation);
        Assert.True(Editor.viewRef.ShowOffSelectActivityDetail.Active);
        // Taking the choice back must drop the place as well; the activity is then selected afresh
        // for the post itself.
        Editor.SetUnSelectItem();
        Assert.False(Editor.IsShowLocation);

        Call("ShowOffService", "SelectActivity", new { activityId = Yellow });
        Type("so happy today");
        Until(() => IsReady);
        // Publishing waits for the activity's shirt to be on, since a request sent sooner could
        // carry the old clothes.
        Until(() => Avatar.GetCom<CM_DressUp>() is { isDressUpComplete: true } dress && dress.GetAllPartIds().Contains(Tee));
        Editor.viewRef.DownBtn.OnClick.Invoke();
        // Checked on one and the same request, so clothes and activity cannot come from two
        // different ones.
        Until(() => asked.Exists(a => Json.Write(a.Parameters) is var sent && sent.Contains(Publish) && sent.Contains(Tee) && sent.Contains($"\"activity_id\":\"{Yellow}\"")));
    }

    [Fact]
    public void The_card_of_an_activity_keeps_nothing_of_the_one_before()
    {
        Open();
        Until(() => Editor.viewRef.ActivityList.ActivityItems[0].SceneObject.ActiveSelf);
        Call("ShowOffService", "SelectActivity", new { activityId = "yellow" });
        var card = Editor.viewRef.ShowOffSelectActivityDetail;
        Until(() => card.Icon.SceneObject.IsActive);
        // The icon's address is used again as the frame of the next activity, which gives that one
        // a picture that can be loaded.
        string picture = Editor.CurSelectActivityInfo.activityContent.activityElemtnt.IconUrl;
        Editor.SetSelectItem(new() { activityID = "framed", activityContent = new() { activityElemtnt = new() { SelectBoxURL = picture } } }, false);
        // Chosen without a frame in between, so the picture of "framed" may still be loading. It
        // must not land on this card, which has no content at all.
        Editor.SetSelectItem(new() { activityID = "plain" }, false);
        Frame(30);
        Assert.True(card.Bg.SceneObject.IsActive && card.Bg.Color.A == 1 && card.Bg.Sprite == null);
        Assert.False(card.Icon.SceneObject.ActiveSelf);
    }

    [Fact]
    public void An_activity_chosen_while_the_avatars_are_made_dresses_them_all()
    {
        const string Tee = "top_star_tee_sun";
        Open();
        // Follows Open() directly, without a wait, so that the choice falls into the time when the
        // avatars are being made.
        Editor.SetSelectItem(new() { activityID = "yellow", currentProp = [Tee] }, false);
        Until(() => Game.ShowOffWorld.snapshot.GetAllEntities().Values.OfType<ET_Avatar>().ToArray() is { Length: 2 } avatars
            && avatars.All(avatar => avatar.GetCom<CM_DressUp>() is { isDressUpComplete: true } dress && dress.GetAllPartIds().Contains(Tee)));
        // One child per holder: dressing an avatar that was still being made must not leave a
        // second one behind.
        Assert.All(["IdleETPlayer", "LoadingETPlayer"], holder => Assert.Equal(1, Game.ShowOffWorld.Root.Transform.Find(holder).ChildCount));
    }

    /// <summary>
    /// Minutes are cut off, not rounded: 0.5654 × 60 is 33.9 and gives 33’, 0.033 × 60 is 1.98 and
    /// gives 1’. The sign becomes the letter, so -0.5 is 0°30’ W.
    /// </summary>
    [Theory]
    [InlineData(121.5654f, 25.033f, "121°33’ E", "25°1’ N")]
    [InlineData(-0.5f, -33.9f, "0°30’ W", "33°54’ S")]
    public void Places_without_a_name_are_told_by_their_degrees(float lon, float lat, string east, string north) =>
        Assert.Equal((east, north), (ShowOffMainPanel.FormatLongitude(lon), ShowOffMainPanel.FormatLatitude(lat)));

    [Fact]
    public void A_suit_stays_when_another_panel_is_cancelled()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        List<string> Worn() => [.. Avatar.GetCom<CM_DressUp>().GetAllPartIds().Order()];
        var suit = Editor.viewRef.ShowOffDressupItem2;
        Editor.viewRef.ClothItemBtn.OnClick.Invoke();
        Until(() => suit.itemData != null);
        suit.viewRef.BtnDressupItem.OnClick.Invoke();
        // Done before it is on.
        Editor.viewRef.BtnPanelComplete.OnClick.Invoke();
        // Two waits, because the flag may still be true from the clothes before. Dressing must
        // first be seen to begin and then to end.
        Until(() => !Avatar.GetCom<CM_DressUp>().isDressUpComplete);
        Until(() => Avatar.GetCom<CM_DressUp>().isDressUpComplete);
        var worn = Worn();
        // The voice panel is left with the same cancel button as the wardrobe, but must not take
        // back the suit that was already confirmed.
        Editor.viewRef.VoiceBtn.OnClick.Invoke();
        Editor.viewRef.BtnPanelCancel.OnClick.Invoke();
        Until(() => IsReady);
        Frame(30);
        Assert.Equal(worn, Worn());
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters) is var sent && sent.Contains(Publish) && suit.itemData.GetAssetIds().TrueForAll(sent.Contains)));
    }

    [Fact]
    public void A_ready_made_post_tells_the_part_of_town()
    {
        DataManager.Instance.GlobalCacheModule.Add("CacheMySquareData", new PlaceInfo { PlaceName = "Old harbour" });
        Open();
        Editor.viewRef.BtnQuicklyShowOff.OnClick.Invoke();
        var choice = Editor.viewRef.QuicklyShowOffPanel;
        // No words are typed here, so there is no IsReady to wait for; a focused bubble tells that
        // there is something to publish.
        Until(() => choice.bubbleMgr.FocusIndex >= 0);
        choice.publishBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        Assert.Contains("Old harbour", Sent(Publish));
    }

    [Fact]
    public void Only_the_avatar_of_the_post_moves_while_it_is_looked_at()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Assert.All(["IdleETPlayer", "LoadingETPlayer"], holder => Assert.False(Game.ShowOffWorld.Root.Transform.Find(holder).SceneObject.ActiveSelf));
    }

    [Fact]
    public void A_suit_without_a_picture_shows_neither_a_spinner_nor_the_one_before()
    {
        Allow("no-such-picture");
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Editor.viewRef.ClothItemBtn.OnClick.Invoke();
        var suit = Editor.viewRef.ShowOffDressupItem0;
        // A picture must have been shown first, or there would be none that could wrongly stay.
        Until(() => suit.itemData != null && suit.viewRef.DressupIcon.Enabled && !suit.viewRef.LoadingIcon.ActiveSelf);
        suit.itemData.thumbPath = "no-such-picture.png";
        // Fills the same cell again, now with a path that leads to no picture.
        suit.SetData(Phone.Files.Absolute("files/"), Editor, suit.itemData, null, false, false);
        Until(() => !suit.viewRef.DressupIcon.Enabled && !suit.viewRef.LoadingIcon.ActiveSelf);
    }

    /// <summary>On a phone; the title and the place end 16 % below the upper edge.</summary>
    [Fact]
    public void A_bubble_with_a_picture_leaves_the_title_free()
    {
        Screen.Resize(540, 1170);
        Open();
        Type("look at this lovely evening");
        Until(() => IsReady);
        var bubble = Game.ShowOffWorld.Root.GetInChildren<ShowoffBubble3Mono>(true);
        bubble.ChangeBubbleType(ShowOffBubbleType.TextAndPic);
        Frame(90);
        float bottom = Game.ShowOffWorld.Config.camera.WorldToViewport(bubble.Transform.Position).Y;
        // The bubble's lower edge plus its height, both as parts of the screen's height, gives the
        // upper edge. 0.84 is what remains below the 16 % kept for title and place.
        Assert.InRange(bottom + bubble.Get<BubbleStand>().Bubble.Size.Y / 1624, 0.6f, 0.84f);
    }

    /// <summary>On a phone only who lies down needs more room than there is.</summary>
    [Theory]
    [InlineData(40, false)]
    [InlineData(80, true)]
    public void Who_leans_aside_keeps_their_size(float degrees, bool isSmaller)
    {
        Screen.Resize(540, 1170);
        Open();
        Type("hello");
        Until(() => IsReady);
        Frame(60);
        float before = Avatar.Transform.WorldScale.X;
        Avatar.Transform.LocalEuler = new(0, 0, degrees);
        Frame(60);
        // Less than 95 % of the former size counts as smaller, which leaves room for slight
        // changes. At 40 degrees the avatar must stay above that, at 80 it must fall below.
        Assert.Equal(isSmaller, Avatar.Transform.WorldScale.X < 0.95f * before);
    }
}
