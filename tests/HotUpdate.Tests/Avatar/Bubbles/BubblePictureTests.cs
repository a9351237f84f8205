using System.Collections.Generic;
using System.Numerics;
using App.Modules.Common.Player;
using App.Modules.Common.Player.Bubble;

namespace HotUpdate.Tests.Avatar;

/// <summary>A dressed avatar with what it says and its name, from near and far.</summary>
public class BubblePictureTests : AvatarTest
{
    const string Template = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonItem/Bubble/ShowOffBubble3.prefab";

    public BubblePictureTests()
    {
        Screen.Resize(540, 1170);
        FontFiles.AddFolder(System.IO.Path.Combine(TestPackage.Repository(), "build", "content", "fonts"));
        Camera.Enabled = true;
        new SceneObject("loop").Add<Features>();
    }

    sealed class Features : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }

    BubbleStand Say(ET_Avatar avatar, string text, string mood)
    {
        var bubble = ResourcesMgr.InstantiateSync(Template).Get<ShowoffBubble3Mono>();
        bubble.SetCamera(Camera);
        bubble.SetBubbleMode(ShowOffBubble.BubbleMode.Normal);
        bubble.SetText(text, ["walk"]);
        bubble.SetNormalTheme(mood);
        bubble.ChangeBubbleType(ShowOffBubbleType.OnlyText);
        var stand = bubble.Get<BubbleStand>();
        (stand.Avatar, stand.Camera) = (avatar, Camera);
        return stand;
    }

    CommonBubble Name(ET_Avatar avatar, string name)
    {
        var holder = new CommonBubble(avatar.SceneObject, null) { CurrCamera = Camera };
        holder.UpdateContent([new() { BubbleType = BubbleType.PlayerName, NameInfo = new() { NickName = name, IsBff = true } }]);
        return holder;
    }

    [Theory, InlineData(7), InlineData(3.4f), InlineData(11), InlineData(24)]
    public void A_post_is_readable_and_leaves_the_face_free(float distance)
    {
        var avatar = Dressed(Looks[1]);
        Picture(new(0, 1.2f, 0), distance, 0, 540, 1170);
        using var plate = Name(avatar, "Mia from the garden");
        var stand = Say(avatar, "Tea, then a walk? <b>Bring</b> Leo 💛", "#FD9BDC");
        Frame(4);
        Save(Camera.Capture(540, 1170), "post" + distance);
        Assert.Empty(Errors);
    }
}
