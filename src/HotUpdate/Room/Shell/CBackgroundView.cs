/*
 * Shows the surroundings of a room and colours them. `InitParam` creates the entity, and
 * `ResLoadDone` places, scales and tints it once its skin is ready. `UpdateMatColor` without
 * arguments works out the recorded colour and passes it to the overload that paints and tells
 * others; `TransitionColor` blends to a colour over several frames.
 */
using System;
using System.Collections;
using System.Linq;
using System.Numerics;

/// <summary>What lies around the room.</summary>
public class CBackgroundView(string assetId, string uid) : COtherObjView(assetId, uid)
{
    public const float MESH_SCALE = 40;

    CRoomDataModuleData cRoomDataModuleData;
    Routine transition;

    public override void InitParam()
    {
        var made = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(_assetId, default);
        _entity = made;
        Await(made.GetCom<CM_CommonSkin>(), ResLoadDone);
    }

    /// <summary>
    /// True as soon as the entity exists, which may be before `ResLoadDone` has run.
    /// </summary>
    public override bool IsComplete() => _entity != null;

    public override void Destroy()
    {
        // The blend ends before the model it paints is destroyed.
        transition?.Stop();
        base.Destroy();
    }

    public void ResLoadDone()
    {
        cRoomDataModuleData = World?.GetCRoomDataModuleData(SpaceId);
        if (Go is not { } shown)
            return;
        PutInRoom();
        SetPosition(FaceDirection.FaceY, new(0, -.5f, 0), false);
        SetRotation(Quaternion.Identity);
        shown.Transform.LocalScale = Vector3.One;
        if (shown.GetInChildren<MeshRenderer>(true) is { } drawn && drawn != null)
            drawn.Transform.LocalScale = new(MESH_SCALE);
        UpdateMatColor();
    }

    /// <summary>The colour that its record has, in the light of the scene. Surroundings that were chosen keep their own.</summary>
    public virtual void UpdateMatColor()
    {
        if (cRoomDataModuleData?.RoomDataModule?.RoomInfo?.GetBackgroundInfos() is not { object_id: { } id } record || !id.Contains("default_"))
            return;
        var color = RoomUtil.GetColor(record.colorParam, ItemCategory.OutEnvColor);
        // Looked up by the recorded id, so the view that gets painted may be another than this
        // one.
        if (World.GetFurnitureComponent<CBackgroundView>(id, SpaceId, nameof(CBackgroundView)) is not { Go: { } shown } view)
            return;
        // A loader in the model itself goes before that of the current weather. With neither, the
        // recorded colour stays as it is.
        if (!shown.TryGetDotEffectLoader(out var loader) && DotRoomWeatherManager.Current is { } weather && weather != null)
            loader = weather.Get<DotEffectLoader>();
        if (loader != null && loader.TryGetBackgroundPlaneColor(out var plane))
            color = new(color.R * plane.R, color.G * plane.G, color.B * plane.B, color.A * plane.A);
        view.UpdateMatColor(color);
    }

    public override void UpdateMatColor(Color color)
    {
        base.UpdateMatColor(color);
        Messenger.Broadcast(MsgType.BackGroundChangeColor, color);
    }

    public void TransitionColor(Color target, float duration)
    {
        // Otherwise two blends would paint the same parts in turn.
        transition?.Stop();
        transition = Game.instance.StartRoutine(Blend(target, duration));
    }

    IEnumerator Blend(Color target, float duration)
    {
        var parts = Go?.GetAllInChildren<MeshRenderer>() ?? [];
        if (parts.Count == 0)
            yield break;
        // The first part's colour is the start for all parts.
        var start = parts[0].Material.GetColor("_BaseColor");
        for (float passed = 0; ; passed += Time.Delta)
        {
            // The list is taken once, so a part may have gone since.
            foreach (var part in parts.Where(p => p != null && IsColoured(p)))
                part.Paint(Color.Lerp(start, target, Math.Clamp(passed / duration, 0, 1)));
            // Tested after painting, so the blend ends exactly on the target. With a duration of 1
            // and steps of 0.4 it paints at 0, 0.4, 0.8 and, clamped, 1.
            if (passed >= duration)
                yield break;
            yield return null;
        }
    }
}
