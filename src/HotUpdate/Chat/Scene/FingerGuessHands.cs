/*
 * Places two hand images over the avatars' heads and pops them up to show a result. Show positions
 * them through Follow before the pop, and LateUpdate repeats Follow so that they stay with the
 * heads. Follow works in screen pixels: it places both, pushes them apart, then lowers them below
 * the title.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using PlayType = PrivateChatMgr.ResultData.RockPaperScissorsPlayType;

/// <summary>What both have shown, large over their heads; the winner's larger.</summary>
public class FingerGuessHands : Behaviour
{
    const float PopTime = 0.35f, Won = 1, Lost = 0.75f;
    static readonly Vector3 aboveHead = new(0, 0.98f, 0);

    public SceneObject mine, friends;
    public Image myHand, friendsHand;

    /// <summary>Rock, paper, scissors.</summary>
    public List<Sprite> hands = [];

    public void Show(PlayType my, PlayType peer, bool isWon)
    {
        SceneObject.SetActive(true);
        Follow();
        Pop(mine, myHand, my, isWon);
        Pop(friends, friendsHand, peer, !isWon);
    }

    void Pop(SceneObject bubble, Image hand, PlayType play, bool isWinner)
    {
        // Values from 1 to hands.Count pick the sprite one place lower; others leave the image as
        // it was.
        if ((int)play > 0 && (int)play <= hands.Count)
            hand.Sprite = hands[(int)play - 1];
        bubble.KillTweens(false);
        bubble.Transform.LocalScale = new(0.01f);
        bubble.Transform.TweenScale(isWinner ? Won : Lost, PopTime).SetEase(Ease.OutBack).SetTarget(bubble);
    }

    public void Hide() => SceneObject.SetActive(false);

    void LateUpdate() => Follow();

    void Follow()
    {
        Place(mine, PrivateChatViewMgr.Instance.myAvatarView);
        Place(friends, PrivateChatViewMgr.Instance.friendAvatarView);
        // Heads may touch, and reach up to the title.
        var (one, other) = (mine.Transform, friends.Transform);
        float wide = ((RectTransform)one).Size.X * myHand.Canvas.ScaleFactor, between = other.Position.X - one.Position.X;
        // Each hand takes half of the overlap: with a width of 200 and heads 120 apart, 80 is
        // missing and both move 40 outwards. A negative distance flips the sign, so they still
        // part; with enough room the shift is 0.
        var aside = new Vector3(MathF.Max(0, wide - MathF.Abs(between)) / 2 * (between < 0 ? -1 : 1), 0, 0);
        one.Position = Lowered(one.Position - aside, wide);
        other.Position = Lowered(other.Position + aside, wide);
    }

    /// <summary>
    /// The image counts as square and centred: its width serves as its height, and half of that has
    /// to fit under the title.
    /// </summary>
    static Vector3 Lowered(Vector3 place, float tall) =>
        place with { Y = MathF.Min(place.Y, Screen.Height - BaiscService.TitleHeight - tall / 2) };

    static void Place(SceneObject bubble, ChatAvatarView view)
    {
        var cameras = ChatCameraMgr.Ins;
        // Without a head or a camera the bubble keeps its last place.
        if (view?.GetHead() is { } head && head != null && cameras != null && cameras.controlCamera != null)
            bubble.Transform.Position = cameras.controlCamera.WorldToScreen(head.Transform.Position + aboveHead) with { Z = 0 };
    }
}
