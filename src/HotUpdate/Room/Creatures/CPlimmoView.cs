using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>A creature's model. Its scene object is moved by where the creature lives; the body below it hops.</summary>
public class CPlimmoView(string uid) : RoomBaseComponent(uid)
{
    static readonly Vector3 ToTop = new(0, 1, 0);

    ET_Plimmo _etPlimmo;

    /// <summary>It has been put somewhere.</summary>
    public bool IsSetPositon { get; set; }

    /// <summary>Its model can't be had.</summary>
    public bool HasFailed;

    public SceneObject Go => _etPlimmo is { SceneObject: { } shown } && shown != null ? shown : null;

    public override void InitParam() => CurComState = COMPONENTSTATE.None;
    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public override void Destroy()
    {
        _etPlimmo?.SetDestroy(true);
        _etPlimmo = null;
    }

    public void SetEtPlimmo(ET_Plimmo creature) => _etPlimmo = creature;

    public Vector3 GetBottomPosition() => Go is { } shown ? shown.Transform.Position : default;
    public Vector3 GetTopPosition() => Go is { } shown ? shown.Transform.Position + ToTop : default;
}
