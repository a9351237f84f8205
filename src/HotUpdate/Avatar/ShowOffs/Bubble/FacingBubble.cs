using System.Numerics;

/// <summary>A bubble in the scene that faces one camera and stands a step towards it.</summary>
public abstract class FacingBubble<T> : UIItemViewRef<T> where T : IPrefabRef
{
    public float temp = 0.015f;

    protected Camera _ca;
    protected bool _isUpdateScale;

    protected float _audioDuration, _audioLeftTime;
    protected bool _isPlaying, _isScrollText = true;

    protected abstract Transform Body { get; }

    public void SetCamera(Camera camera)
    {
        var canvas = Get<Canvas>();
        if (canvas == null)
            return;
        _ca = camera;
        canvas.Camera = camera;
    }

    public void SetParent(Transform parent)
    {
        Transform.SetParent(parent, keepWorld: false);
        Transform.LocalPosition = Vector3.Zero;
    }

    public void SetUpdateScale(bool isUpdateScale) => _isUpdateScale = isUpdateScale;

    /// <summary>The same size on the screen however much an even camera takes in.</summary>
    public void UpdateBubbleScale()
    {
        if (_ca != null && _isUpdateScale)
            Transform.LocalScale = new(_ca.OrthographicSize / 12 * temp);
    }

    protected void Face()
    {
        if (_ca == null)
            return;
        Body.Rotation = Angles.Look(_ca.Transform.Forward);
        Body.Position = Transform.Position + CM_MoveTo.Direction(Transform.Position, _ca.Transform.Position);
    }

    /// <summary>How much of the voice is left, 1 to 0.</summary>
    protected float VoiceLeft => _audioLeftTime <= 0 ? 0 : System.Math.Clamp(_audioLeftTime / _audioDuration, 0, 1);
}
