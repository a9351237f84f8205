/// <summary>Where the bag opens.</summary>
public enum KnapsackMenuType { defaultType, weather_stick = 120, firework, fertilizer }

/// <summary>For whom the bag opens.</summary>
public enum KnapsackStyle { None, Room, SimpleFieldAR, CreateSimpleField }

public class KnapsackParams
{
    public KnapsackStyle Style;
    /// <summary>
    /// The numbers count on from weather_stick, so firework is 121 and fertilizer 122. A member put
    /// in between would shift those after it.
    /// </summary>
    public KnapsackMenuType MenuType;
}

public partial class RoomTool
{
    const float HeightAboveBag = -6;

    /// <summary>The bag, with the camera on the user's avatar.</summary>
    public static void OpenToyPage(KnapsackMenuType menuType)
    {
        // A missing world, avatar or main camera only costs the focus: it is logged, and the bag
        // opens all the same.
        if (World?.GetCRoomAvatarView(DataManager.GetMyUid(), Here)?.Go is { } me && me != null && Camera.Main != null)
            Camera.Main.SceneObject.Get<RoomCameraComponent>().Alive()?.FocusOnAvatar(me.Transform, true);
        else
            YLog.Error("LookAtTran is nil!");
        // A space without a state machine skips this step alone; the camera height and the panel
        // below don't depend on it.
        if (World?.GetCRoomStateMachine(Here) is { } machine)
            machine.CurState = BaseRoomStateMachine.StateType.RoomKnapsackState;
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, HeightAboveBag);
        UIManager.Instance.ShowUI(UIType.KnapsackPanel, new KnapsackParams { Style = KnapsackStyle.Room, MenuType = menuType });
    }
}
