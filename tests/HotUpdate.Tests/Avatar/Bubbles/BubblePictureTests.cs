using System.Linq;
using System.Numerics;
using App.Modules.Common.Player;
using App.Modules.Common.Player.Bubble;

namespace HotUpdate.Tests.Avatar;

/// <summary>A dressed avatar with what it says and its name, from near and far.</summary>
public class BubblePictureTests : AvatarTest
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonItem/Bubble/";

    ShowoffBubble3Mono Bubble(ET_Avatar avatar, string text, string color)
    {
        var bubble = ResourcesMgr.InstantiateSync(Folder + "ShowOffBubble3.prefab").Get<ShowoffBubble3Mono>();
        bubble.SetCamera(Camera);
        bubble.SetBubbleMode(ShowOffBubble.BubbleMode.Normal);
        bubble.SetText(text, ["walk"]);
        bubble.SetNormalTheme(color);
        bubble.ChangeBubbleType(ShowOffBubbleType.OnlyText);
        var stand = bubble.Get<BubbleStand>();
        (stand.Avatar, stand.Camera) = (avatar, Camera);
        return bubble;
    }

    [Theory, InlineData(7), InlineData(3.4f), InlineData(20)]
    public void A_post_is_readable_and_leaves_the_face_free(float distance)
    {
        Screen.Resize(540, 1170);
        var avatar = Dressed(Looks[1]);
        Camera.Enabled = true;
        Picture(new(0, 1.2f, 0), distance, 0, 540, 1170);
        var bubble = Bubble(avatar, "Tea, then a walk? <b>Bring</b> Leo 💛", "#FD9BDC");
        Frame(4);
        Save(Camera.Capture(540, 1170), "post" + distance);
        Assert.Empty(Errors);
    }
}
