/*
 * Creates the model of each creature whose data is complete, and keeps the yaw of standing ones in
 * line with their records. LoadView leaves the view at Preparing until the skin is there; the
 * skin's callback then places the model, sets it up and marks the view Done, which the other
 * creature systems wait for. A failed skin sets HasFailed instead.
 */
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Brings each creature's model, and turns those that stand as their records say.</summary>
public class SPlimmoView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoData), nameof(CPlimmoView)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach<CPlimmoData, CPlimmoView>(group.MetaGroupIndex, Componenttypes, _worldBase, static (_, data, view) =>
        {
            if (data.IsComplete() && view.IsRefresh())
            {
                view.CurComState = COMPONENTSTATE.Preparing;
                LoadView(data, view);
            }
            // A creature on furniture is left out, as the seat decides how it is turned.
            if (data.IsCheckRotation && view.IsComplete() && string.IsNullOrEmpty(data.GetFurnitureId()) && view.Go is { } shown)
                Turn(shown.Transform, (int)data.GetRotation());
        });

    static void Turn(Transform model, int yaw)
    {
        var angles = model.LocalEuler;
        // The remainder brings the difference to between -180 and 180, so 370 against 10 counts as
        // equal. The angles are written only when they really differ.
        if (System.MathF.Abs(System.MathF.IEEERemainder(angles.Y - yaw, 360)) > .01f)
            model.LocalEuler = angles with { Y = yaw };
    }

    public static void LoadView(CPlimmoData data, CPlimmoView view)
    {
        if (data.GetPlimmoInfoAssetId() is not { Length: > 0 } asset || RoomMgr.Instance.CurRoomWord?.CreatePlimmoEntity(asset) is not { } creature)
            return;
        view.SetEtPlimmo(creature);
        // Without a skin component, or with a skin already complete, there is no event to wait
        // for, so the view is Done at once.
        if (creature.GetCom<CM_Plimmo>() is not { isSkinComplete: false } skin)
        {
            view.CurComState = COMPONENTSTATE.Done;
            return;
        }
        // Taken now and kept by the callback, which uses this record even if the data has got
        // another by then.
        var record = data.GetPlimmoInfo();
        skin.onSkinComplete += () =>
        {
            if (view.Go is not { } shown)
                return;
            view.CurComState = COMPONENTSTATE.Done;
            // It was kept out of sight until now.
            if (shown.Transform.ChildCount > 0)
                shown.Transform.GetChild(0).Place(shown.Transform.Position, shown.Transform.Rotation);
            shown.GetOrAdd<Plimmo>().Init(view.BussinessId, view.SpaceId, record.Position);
            var box = shown.GetOrAdd<BoxCollider>();
            (box.Center, box.Size) = (new(0, .3f, 0), new(.5f));
            RoomUtil.SetFurnitureToRoot(shown.Transform, view.SpaceId);
        };
        // Lets SPlimmoROV go on without this creature.
        skin.onSkinFailed += () => view.HasFailed = true;
    }
}
