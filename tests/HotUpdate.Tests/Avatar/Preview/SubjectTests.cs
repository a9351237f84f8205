/*
 * Checks the motion behind the avatar previews at three levels: the single step of UpdateValue,
 * the turning and zooming of Independent3DCameraController, and the fitting room's camera, which
 * is steered by Messenger broadcasts. The first two are stepped by hand with fixed times, the last
 * by the running loop.
 */
using static CameraHelper;

namespace HotUpdate.Tests.Avatar.Preview;

public class SubjectTests : FeatureTest
{
    static readonly Factors factors = new(80, 0.01f, 1);

    /// <summary>
    /// The rows agree with these sums. Target: momentum 80 * 0.016 * 1 = 1.28, value 1.28 * 0.016 =
    /// 0.02048; very near the target it stops. Free ignores the target: momentum 2 * 0.01^0.5 =
    /// 0.2, value 0.2 * 0.5 = 0.1. KalmanKey: value 0.8 * 10 = 8, momentum 0.8 * 8 / 0.1 = 64; next
    /// the value ends at 10, not beyond, and momentum is 0.2 * 64 + 0.8 * 20 = 28.8.
    /// </summary>
    [Theory]
    [InlineData(UpdateMode.Target, 0, 0, 1, 0.016f, 0.02048f, 1.28f)]
    [InlineData(UpdateMode.Target, 1, 3, 1.000005f, 0.016f, 1, 0)]
    [InlineData(UpdateMode.Free, 0, 2, 9, 0.5f, 0.1f, 0.2f)]
    [InlineData(UpdateMode.KalmanKey, 0, 0, 10, 0.1f, 8, 64)]
    [InlineData(UpdateMode.KalmanKey, 8, 64, 10, 0.1f, 10, 28.8f)]
    public void A_value_moves_by_its_mode(UpdateMode mode, float value, float momentum, float target, float seconds, float then, float thenMomentum)
    {
        UpdateValue(mode, ref value, ref momentum, target, seconds, factors, 0.8f);
        Assert.Equal(then, value, 0.0001f);
        Assert.Equal(thenMomentum, momentum, 0.001f);
    }

    /// <summary>
    /// The default of 90 frames is 1.44 seconds, enough for a turn to settle.
    /// </summary>
    static void Run(SubjectController subject, int frames = 90)
    {
        for (int i = 0; i < frames; i++)
            subject.OnUpdate(0.016f);
    }

    [Fact]
    public void A_swipe_turns_and_a_pinch_springs_back()
    {
        // A known width comes first, so the swipe of 100 is a tenth of the screen.
        Screen.Resize(1000, 2000);
        var preview = new Independent3DCameraController(new SceneObject("subject").Transform);
        preview.SwitchSpriteCamera(LookMode.BODY, true);
        preview.OnSwipe(100, 0);
        // Game time may stand still.
        preview.OnUpdate(0);
        Run(preview);
        Assert.Equal(-66, preview.GetCameraParam().Rotate, 0.1f);
        preview.OnSwipeEnd();
        Run(preview);
        Assert.Equal(0, preview.GetCameraParam().Rotate, 0.5f);

        int settled = 0;
        preview.OnExistScale = () => settled++;
        preview.OnPinch(0.1f, 0, 0);
        // While the pinch is held the size stays away from 1; it springs back after OnPinchEnd,
        // and OnExistScale must fire once, not on each settled frame.
        Run(preview, 20);
        Assert.Equal(0.625f, preview.GetCameraParam().Size, 0.001f);
        preview.OnPinchEnd();
        Run(preview, 300);
        Assert.Equal(1, preview.GetCameraParam().Size, 0.01f);
        Assert.Equal(1, settled);
    }

    [Fact]
    public void The_fitting_room_shows_the_head_and_goes_back_to_the_body()
    {
        var avatar = new SceneObject("avatar");
        var room = new UserAvatarSettingCameraController();
        var gestures = avatar.Add<ScaleHelper>();
        room.Init(gestures);
        room.Enable();
        Assert.Equal(0.93f, avatar.Transform.LocalScale.X);
        Assert.Equal(0.97f, avatar.Transform.Position.Y, 0.0001f);
        // 1 asks for the head and 0 for the body. Going to full screen and back in between must
        // not lose the head, so the scale still has to pass 1.72.
        Messenger.Broadcast(MsgType.LookAtAvatar, 1);
        Messenger.Broadcast(MsgType.FullScreen, "");
        Messenger.Broadcast(MsgType.FullScreenToBefore, "");
        Until(() => avatar.Transform.LocalScale.X > 1.72f);
        Messenger.Broadcast(MsgType.LookAtAvatar, 0);
        Until(() => avatar.Transform.LocalScale.X < 0.94f);
        room.Disable();
    }
}
