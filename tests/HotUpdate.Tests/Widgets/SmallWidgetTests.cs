/*
 * Checks small widgets one at a time: chat bubble, name shortening, theme, width limit, icon, text
 * box, swiped cards and two panels. Each test builds its scene from a prefab, a JSON description
 * or the panel manager, acts on it, and lets frames pass or waits with Until before looking at the
 * result. Pictures come from a local PictureServer, so loading is real and takes time, and the
 * tests must wait for it. The tests share no state of their own.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

public class SmallWidgetTests : WidgetTest
{
    [Fact]
    public void A_bubble_shows_the_picture_that_was_asked_for_last()
    {
        BeginCanvas();
        using var server = new PictureServer { File = new Texture2D(6, 4).EncodePng() };
        var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "floating/prefab/Item/CommonChatBubbleItem.prefab");
        made.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        var bubble = made.Get<CommonChatBubbleItem>();
        Frame();
        bubble.SetIsImageContent(true, new(200, 200));
        // The second request follows before the first can be answered, and the picture stays
        // hidden until one has arrived.
        bubble.SetImageContent(server.Address + "a.png", false).SetImageContent(server.Address + "b.png", false);
        Assert.False(bubble.ImgContent.SceneObject.ActiveSelf);
        Until(() => bubble.ImgContent.SceneObject.ActiveSelf, 2000);
        for (int i = 0; i < 4; i++)
        {
            var before = bubble.ImgContent.Sprite.Texture;
            bubble.SetImageContent($"{server.Address}{i}.png", false);
            // A new request hides the picture first, so waiting for it to be active means waiting
            // for the new one. Without that the old texture would still be found below.
            Until(() => bubble.ImgContent.SceneObject.ActiveSelf, 2000);
            Assert.NotSame(before, bubble.ImgContent.Sprite.Texture);
        }
        // Six addresses were asked for, yet only the picture on show is still counted, so replaced
        // ones have been let go.
        Assert.Equal(1, Extension.ImageExtension.Count);
    }

    [Fact]
    public void A_name_is_cut_to_the_most_that_fits()
    {
        BeginCanvas();
        var label = Show("""{ "rect": { "size": [600, 60] }, "components": [{ "type": "Label", "Text": "own", "FontSize": 30, "Wrap": false }] }""").Get<Label>();
        // Measures a text with the label's own font by putting it in for a moment. The right side
        // of the assignment is read first, so own holds the old text, which is put back before
        // returning.
        float Width(string text)
        {
            (string own, label.Text) = (label.Text, text);
            float width = label.PreferredWidth;
            label.Text = own;
            return width;
        }
        const string Name = "Maximiliane";
        // For each length the width allowed is that of the shortened text plus 0.1 for rounding:
        // with 3 letters kept, the width of Max... must give exactly that. It stops at 8 of the 11
        // letters, because beyond that the dots may need as much room as the letters they replace.
        for (int kept = 0; kept < Name.Length - 2; kept++)
            Assert.Equal(Name[..kept] + "...", KivoroFramework.RoomVisitorPanel_Item.GetTruncatedText(Name, label, Width(Name[..kept] + "...") + 0.1f));
        // A name that just fits stays whole, and so does any name when the width is 0, as for a
        // label that has no size yet.
        foreach (float width in new[] { Width(Name), 0 })
            Assert.Equal(Name, KivoroFramework.RoomVisitorPanel_Item.GetTruncatedText(Name, label, width));
        // An emoji takes two chars. The width is 1 short of room for the first emoji and the dots,
        // so the cut has to fall before the whole pair and not inside it.
        Assert.Equal("A...", KivoroFramework.RoomVisitorPanel_Item.GetTruncatedText("A😀😀😀😀", label, Width("A😀...") - 1));
        // The shortening measures with this label too and must leave its text as it was.
        Assert.Equal("own", label.Text);
    }

    [Fact]
    public void A_look_for_the_night_changes_all_that_is_listed()
    {
        BeginCanvas();
        var made = Show("""
            { "components": [{ "type": "ThemedComponent", "colors": [{ "Target": "#a:Image", "Light": "#FF0000", "Dark": "#0000FF" }], "actives": [{ "Target": "#a", "Light": true, "Dark": false }] }],
              "children": [{ "name": "a", "id": "a", "rect": {}, "components": ["Image"] }] }
            """);
        var themed = made.Get<ThemedComponent>();
        // The dark look switches this object off, so inactive ones are included in the search.
        var image = made.GetInChildren<Image>(includeInactive: true);
        var told = new List<bool>();
        // Set after the light look has been applied, so only later changes are recorded.
        themed.OnThemeChanged = told.Add;
        Assert.Equal((new Color(1, 0, 0), true), (image.Color, image.SceneObject.ActiveSelf));
        themed.SetDark();
        // Repeating the current look tells nobody: the list below has one true for two calls, then
        // false from Toggle.
        themed.SetDark();
        Assert.Equal((new Color(0, 0, 1), false), (image.Color, image.SceneObject.ActiveSelf));
        themed.Toggle();
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void An_element_grows_only_as_wide_as_it_may()
    {
        BeginCanvas();
        // The inner element asks for 300 and its holder may have 120. The holder's LayoutElement
        // starts switched off, and the outer row takes each child's width from what it prefers.
        var row = Show("""
            { "rect": { "size": [600, 50] }, "components": [{ "type": "HorizontalLayout", "ControlWidth": true }],
              "children": [{ "rect": { "size": [10, 50] }, "components": [{ "type": "HorizontalLayout", "ControlWidth": true }, { "type": "LayoutElement", "Enabled": false }, { "type": "SizeController", "MaxWidth": 120 }],
                "children": [{ "rect": { "size": [10, 50] }, "components": [{ "type": "LayoutElement", "PreferredWidth": 300 }] }] }] }
            """);
        var held = row.GetInChildren<SizeController>(true);
        // The limit isn't set at once; the layout then needs a few more frames to take it up.
        Until(() => held.isHadSet);
        Frame(3);
        Assert.Equal(120, ((RectTransform)held.Transform).Size.X);
    }

    [Fact]
    public void An_icon_shows_the_address_asked_for_last_and_goes_back_to_its_own()
    {
        BeginCanvas();
        using var server = new PictureServer { File = new Texture2D(6, 4).EncodePng() };
        var icon = Show("""{ "rect": {}, "components": [{ "type": "Image" }, { "type": "CustomIcon" }] }""").Get<CustomIcon>();
        icon.icon = icon.Get<Image>();
        // The sprite must be in place before the first SetImage, since it is the one that an empty
        // address brings back. It is 2 wide and the loaded one 6, which tells them apart.
        var own = icon.icon.Sprite = new Sprite(new Texture2D(2, 2));
        icon.SetImage(server.Address + "a.png");
        Until(() => icon.icon.Sprite != own, 2000);
        Assert.Equal(6, icon.icon.Sprite.Texture.Width);
        // Nothing has to be loaded for an empty address, so the sprite is back without waiting.
        icon.SetImage("");
        Assert.Same(own, icon.icon.Sprite);
    }

    [Fact]
    public void A_text_box_grows_up_to_its_height_and_cuts_the_rest()
    {
        BeginCanvas();
        var box = Show("""
            { "rect": { "size": [300, 10] }, "components": [{ "type": "VerticalLayout", "ControlWidth": true, "ControlHeight": true }, { "type": "ContentSizeFitter", "Vertical": "Preferred" }, { "type": "AutoFixMaxHeight", "textSizeMaxHeight": 200, "rectTransform": "#box", "contentSizeFitter": "#box" }], "id": "box",
              "children": [{ "rect": { "size": [300, 10] }, "components": [{ "type": "Label", "FontSize": 30, "Text": "short" }] }] }
            """);
        var text = box.GetInChildren<Label>();
        Frame(3);
        Assert.InRange(box.Rect.Size.Y, 20, 80);
        // Two hundred words at 300 wide need far more than the 200 allowed, so the box stops at
        // that height and the text ends in an ellipsis.
        text.Text = string.Join(' ', Enumerable.Repeat("long", 200));
        box.Get<AutoFixMaxHeight>().UpdateText();
        Frame(3);
        Assert.Equal((200f, TextOverflow.Ellipsis), (box.Rect.Size.Y, text.Overflow));
        text.Text = "short";
        // The limit has to be lifted again for a short text, or the box would stay 200 high.
        // UpdateText is called after each change of the text.
        box.Get<AutoFixMaxHeight>().UpdateText();
        Frame(3);
        Assert.InRange(box.Rect.Size.Y, 20, 80);
    }

    [Fact]
    public void A_swipe_brings_the_next_card_to_the_middle_and_its_neighbour_back()
    {
        BeginCanvas();
        // The name is also the id, so the card can refer to itself and to its two children by
        // path.
        string Card(string name, string type) => $$"""
            { "name": "{{name}}", "id": "{{name}}", "rect": { "size": [300, 300] },
              "components": [{ "type": "CommonKivIdleEditItem", "CurrType": "{{type}}", "MRect": "#{{name}}", "NormalItem": "#{{name}}/Small", "BigItem": "#{{name}}/Big" }],
              "children": [{ "name": "Small", "rect": {}, "components": ["Image"] }, { "name": "Big", "rect": {}, "components": ["Image"] }] }
            """;
        var row = Show($$"""
            { "rect": { "size": [700, 300] }, "components": ["Image", { "type": "InteractComponent", "TextItem": "#text", "ImageItem": "#image", "InteractItem": "#interact" }],
              "children": [{{Card("interact", "Interaction")}}, {{Card("text", "Text")}}, {{Card("image", "Image")}}] }
            """).Get<InteractComponent>();
        void Swipe(float by)
        {
            // Moves in ten equal steps, a frame for each, and lets go at the last point; the 30
            // frames after that are for the cards to glide into place.
            for (int i = 0; i <= 10; i++)
            {
                Press(row.SceneObject, true, by * i / 10);
                Frame();
            }
            Press(row.SceneObject, false, by);
            Frame(30);
        }
        float Alpha(CommonKivIdleEditItem card) => card.NormalItem.Get<Image>().Color.A;

        Swipe(-200);
        // The card in the middle shows its big form, so its small one has alpha 0; after the swipe
        // back it is a neighbour and has alpha 1 again.
        Assert.Equal((2, 0f, 0f), (row.currentIndex, row.ImageItem.anchoredPosition.X, Alpha(row.ImageItem)));
        Swipe(-200);
        // There is no card after index 2, so the same swipe again leaves the choice alone.
        Assert.Equal(2, row.currentIndex);
        Swipe(200);
        Assert.Equal((1, 0f, 1f), (row.currentIndex, row.TextItem.anchoredPosition.X, Alpha(row.ImageItem)));
    }

    [Fact]
    public void The_panel_for_crash_reports_opens()
    {
        BeginCanvas();
        Panels.ShowUI(UIType.FirebaseTestPanel);
        var panel = Panels.GetUI<FirebaseTestPanel>(UIType.FirebaseTestPanel);
        Frame(3);
        Tap(panel.LogExceptionButton);
        // The button logs an exception deliberately, and the test finds it among the collected
        // errors.
        Assert.Contains(Errors, e => e.Contains("on purpose"));
    }

    [Theory]
    [InlineData(UIAnimationStyle.MOVE_FROM_LEFT)]
    [InlineData(UIAnimationStyle.SCALE)]
    public void A_panel_s_root_comes_in_as_its_settings_say(UIAnimationStyle style)
    {
        BeginCanvas();
        Panels.ShowUI(UIType.DefaultFaultPanel);
        var panel = Panels.GetUI(UIType.DefaultFaultPanel);
        // Lets the panel's own opening finish first, so that the place noted next is where the
        // root rests.
        Frame(20);
        var (place, detail) = (panel.m_root.LocalPosition, panel.GetAnimationDetail());
        (detail.m_AnimationType, detail.m_ShowAnimationStyle, detail.m_Scal_Offset) = (UIAnimationType.Custom, style, 0.3f);
        bool ended = false;
        panel.internal_PlayAnimation(() => ended = true, true);
        // Checked before any frame passes: the root must already stand at its starting pose,
        // shrunk to about 0.3 or more than 500 to the left, or it would flash at its final place.
        Assert.True(style == UIAnimationStyle.SCALE ? panel.m_root.LocalScale.X < 0.5f : panel.m_root.LocalPosition.X < place.X - 500);
        Frame(30);
        Assert.Equal((place, 1f, true), (panel.m_root.LocalPosition, panel.m_root.LocalScale.X, ended));
    }
}
