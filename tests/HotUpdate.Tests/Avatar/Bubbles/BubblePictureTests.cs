/*
 * Draws a dressed avatar together with its speech bubble and name plate, and checks that no errors
 * were logged on the way. Say builds the bubble and ties it to avatar and camera through its
 * BubbleStand, while Name makes the plate. Both follow the live camera, so each test first places
 * it with Picture and then takes its pictures with Capture. Features runs the application's own
 * update in the frame loop.
 */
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
        // The base class leaves the camera off; here it takes part in the frames, at the same 540
        // by 1170 that the pictures use.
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
        // The stand needs both the avatar and the camera before frames run, as it places the
        // bubble from them.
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
        // Called to place the camera; the picture it returns isn't used.
        Picture(new(0, 1.2f, 0), distance, 0, 540, 1170);
        using var plate = Name(avatar, "Mia from the garden");
        var stand = Say(avatar, "Tea, then a walk? <b>Bring</b> Leo 💛", "#FD9BDC");
        // Lets bubble and plate take their places before the picture is taken.
        Frame(4);
        Save(() => Camera.Capture(540, 1170), "post" + distance);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_post_is_acted_out_under_its_bubble()
    {
        var avatar = Dressed(Looks[0]);
        Picture(new(0, 1.25f, 0), 10, 0, 540, 1170);
        using var plate = Name(avatar, "Mia");
        var stand = Say(avatar, "Tea, then a walk?", "#FFD432");
        var bubble = stand.Get<ShowoffBubble3Mono>();
        var words = new KeyworldTextBubble(null) { Text = "walk", TextColor = Color.Parse("#F2776B"), Position = new(-.75f, 1.5f, 0), ActiveSelf = true, Scale = .6f };
        // Turned along the camera's view, so that the word is seen flat and not at a slant.
        words.Rotation = Angles.Look(Camera.Transform.Forward);
        var sequence = ShowOffAnimHelper.GetPlayShowOffSequence(
            null, new("card_wave", "0", SequenceSkillType.Preceding), [new("22092821120901010000015", "0", SequenceSkillType.Resident)],
            new() { isPlayAudio = true, maxDb = 1 });
        var player = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
        // The voice's end stops the bubble, which ties the two together; set before PreLoad so
        // that it can't be missed.
        player.OnVoiceFinishCallback = () => bubble.Stop(false);
        player.PreLoad(sequence, "", _ => player.PlayWithUrl(sequence, "", false, AudioSession.ShowOffPost), null, 0);
        // The sequence is set once loading has finished and PlayWithUrl has run. Starting the
        // bubble sooner would put it ahead of the avatar.
        Until(() => player.showOffSequence != null);
        bubble.Play(8);
        for (int i = 0; i < 8; i++)
        {
            Frame(40);
            Save(() => Camera.Capture(540, 1170), "whole" + i);
        }
        words.Destroy();
        // After 8 times 40 frames the bubble must have left its playing state.
        Assert.False(bubble.viewRef.StatePlayIcon.ActiveSelf);
        Assert.Empty(Errors);
    }
}
