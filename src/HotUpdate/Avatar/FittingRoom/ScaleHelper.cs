/*
 * Passes the gestures that its base class recognises to a camera controller made for this
 * transform. Input is handled in Update and the controller advances in LateUpdate, so a frame's
 * gestures count in that same frame.
 */
using System.Numerics;

/// <summary>Lets a person turn and zoom the avatar that it stands on.</summary>
public class ScaleHelper : BaseSceneController
{
    [Runtime] DressUpCameraController _cameraController;

    protected override bool HandleTap => true;

    protected override bool IsOverUI(int fingerId, Vector2 position) => false;

    /// <summary>
    /// Made once and kept when the component is switched off and on. SwitchSpriteCamera can be
    /// called before that, hence its null check; the gesture handlers have none.
    /// </summary>
    void OnEnable() => _cameraController ??= new(Transform);

    void Update() => HandleInput(GestureDelta);

    void LateUpdate() => _cameraController.OnUpdate(Time.Delta);

    public void SwitchSpriteCamera(LookMode mode, bool immediately) => _cameraController?.SwitchSpriteCamera(mode, immediately);

    public override bool HandleSwipeGesture(float dx, float dy, Vector2 pos)
    {
        _cameraController.OnSwipe(dx, dy);
        return true;
    }

    public override bool HandleSwipeEndGesture()
    {
        _cameraController.OnSwipeEnd();
        return true;
    }

    public override bool HandlePinchGesture(float dp, float dx, float dy)
    {
        _cameraController.OnPinch(dp, dx, dy);
        return true;
    }

    public override bool HandlePinchEndedGesture()
    {
        _cameraController.OnPinchEnd();
        return true;
    }
}
