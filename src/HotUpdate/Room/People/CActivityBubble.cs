/*
 * Hangs a tappable bubble with words on an avatar. InitBubble creates the object, fills in the
 * text and connects the tap, leaving isInitBubble false. SActivityBubble then finds bubbles with
 * that flag unset, turns and places them by the camera, and sets the flag, so later updates leave
 * them alone.
 */
using System;
using System.Numerics;
using App.Modules.Common.Player.Bubble;
using KivoroFramework.RoomECS;

/// <summary>Words above somebody about something that goes on; a tap leads there.</summary>
public class CActivityBubble(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Holds only until the system places the bubble, which sets half of scale instead: .005 with
    /// the default.
    /// </summary>
    const float Size = .014f;

    public float scale = .01f;
    public SceneObject bubbleObj { get; private set; }

    /// <summary>Has its place.</summary>
    public bool isInitBubble;

    long _activivtyId;
    Button clickArea;
    Action _onBubbleClick;

    public override bool IsRefresh() => true;

    public override bool IsComplete() => isInitBubble;

    public void InitBubble(Transform avatar, string content, long activityId, Action onBubbleClick)
    {
        // Removes an earlier bubble and resets isInitBubble, so the new one is placed afresh.
        Destroy();
        bubbleObj = ResourcesMgr.InstantiateSync(BubbleConfig.ActivityBubblePath);
        if (bubbleObj == null)
            return;
        var place = bubbleObj.Transform;
        place.SetParent(avatar, false);
        place.LocalScale = new(Size);
        place.LocalEuler = new(45, 180, 0);
        place.LocalPosition = new(0, 1.26f, 4.42f);
        // The words go into whichever of these labels exist; a missing one is passed over.
        foreach (string name in (ReadOnlySpan<string>)["content", "contentText"])
            if (place.FindDeep(name)?.SceneObject.Get<Label>() is { } label)
                label.Text = content;
        (_onBubbleClick, _activivtyId) = (onBubbleClick, activityId);
        clickArea = place.FindDeep("clickArea")?.SceneObject.Get<Button>();
        clickArea?.OnClick.Add(OnClickBubble);
    }

    void OnClickBubble()
    {
        YLog.Debug("tapped on activity " + _activivtyId);
        _onBubbleClick?.Invoke();
    }

    public override void Destroy()
    {
        EngineObject.Destroy(bubbleObj);
        (bubbleObj, clickArea, isInitBubble) = (null, null, false);
    }
}

public class SActivityBubble(WorldBase world) : RoomSystemBase(world)
{
    const float Low = .6f, Down = .428f;

    /// <summary>
    /// The same two types that the function in OnUpdate takes.
    /// </summary>
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarView), nameof(CActivityBubble)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarView view, CActivityBubble bubble) =>
        {
            // A bubble whose avatar has no object yet stays unplaced and is tried at a later
            // update.
            if (bubble.isInitBubble || view.avatar?.SceneObject is not { } avatar)
                return;
            UpdateBubble(bubble, avatar.Transform);
            bubble.isInitBubble = true;
        });

    /// <summary>In front of them, and towards the camera.</summary>
    static void UpdateBubble(CActivityBubble bubble, Transform avatar)
    {
        if (Camera.Main is not { } camera || bubble.bubbleObj.Alive() is not { } shown)
            return;
        var way = camera.Transform.Position - avatar.Position;
        // Cut to length 1, so the camera's distance doesn't matter; a camera right at the avatar
        // gives zero instead of a division by zero.
        way = way.Length() > 1e-5f ? Vector3.Normalize(way) : default;
        // Looks along the camera's own direction, which keeps the bubble parallel to the screen.
        shown.Transform.LookAt(shown.Transform.Position + camera.Transform.Forward);
        // Only the height is changed: a Y of .5 becomes .5 * .6 - .428 = -.128, measured from the
        // avatar's position.
        shown.Transform.Position = avatar.Position + way with { Y = way.Y * Low - Down };
        shown.Transform.LocalScale = new(bubble.scale / 2);
    }
}
