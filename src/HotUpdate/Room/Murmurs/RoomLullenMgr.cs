using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>The box in which a room's murmurs lie, and what may be done with the one that was held last.</summary>
public class RoomLullenMgr : Behaviour
{
    public const int Added = 1, Removed = 2;

    const string Buttons = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/ab_effect_Lullen/";
    const int Text = 1;

    /// <summary>How strongly they fall, what their collider has less than their picture, and how much they grow in a second when they pop out.</summary>
    public float force = 45, colliderScale = -0.1f, excudeSpeed = 0.5f;

    /// <summary>Seconds between two that come.</summary>
    public float _timer2SpawnLullen = 1;

    /// <summary>Where they begin to fall. The floor follows the room's upper edge, high in the middle and lower at its sides; none lies beside the room.</summary>
    public float startPoint = 7, floor = 1.5f, slope = 0.2f, widest = 3.4f;

    public readonly LullenPile Pile = new();

    /// <summary>The button that a long press has opened.</summary>
    [Runtime] public LullenButton currDelete2Report;

    [Runtime] public SceneObject HittedMutterGo;

    public static RoomLullenMgr Instance { get; private set; }

    static RoomLullenMgr() => TestReset.Register(static () => Instance = null);

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public RoomMutterItemData HittedMutterData => HittedMutterGo == null ? null : HittedMutterGo.Get<LullenMonoItem>()?.MutterItemData;

    void Awake() => Instance = this;

    void OnDestroy() => Forget();

    void FixedUpdate()
    {
        // No wider than the view.
        (Pile.Force, Pile.Floor, Pile.Slope, Pile.Width) = (force, floor, slope, MathF.Min(6.9f * Screen.Width / Screen.Height, widest));
        Pile.Step(Time.FixedDelta);
    }

    /// <summary>Who wrote it, and whose room it is, may take it away; all others may report it.</summary>
    public void Hold(LullenMonoItem murmur, Vector2 position)
    {
        Forget();
        HittedMutterGo = murmur.SceneObject;
        currDelete2Report = DataManager.IsMe(murmur.MutterItemData.UserId) || Room.IsMeRoom ? CreateDeleteButton(position) : CreateReportButton(position);
    }

    public void Forget()
    {
        if (currDelete2Report != null)
            Destroy(currDelete2Report.SceneObject);
        (currDelete2Report, HittedMutterGo) = (null, null);
    }

    public LullenDeleteButton CreateDeleteButton(Vector2 showPosition) => Create<LullenDeleteButton>(showPosition);

    public LullenReportButton CreateReportButton(Vector2 showPosition) => Create<LullenReportButton>(showPosition);

    static T Create<T>(Vector2 showPosition) where T : LullenButton
    {
        var made = ResourcesMgr.InstantiateSync(Buttons + typeof(T).Name + ".prefab");
        if (made == null)
            return null;
        made.Transform.SetParent(UIManager.Instance.UICanvas.Transform, keepWorld: false);
        var button = made.Get<T>();
        button.SetBtnActionPos(showPosition);
        return button;
    }

    /// <summary>It goes once the server has let it go.</summary>
    public void RemoveFromOwner(string objectId) => NetManager.Instance.RoomNet.DeleteMutter(objectId, Room.SpaceId, isGone =>
    {
        if (isGone)
            Messenger.Broadcast(MsgType.RoomMutterRemove, objectId);
        else
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
    });

    public void ReportMutter(RoomMutterItemData murmur)
    {
        if (murmur?.Content_extra?.GetValueOrDefault("content_id") is not { } id)
            return;
        RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_LulBarrage_Report_Text, new()
        {
            ContentId = id, Content = murmur.Content, AuditBusinessId = murmur.AuditBusinessId, UserId = murmur.UserId, SpaceUserId = Room.Uid,
            SpaceNickname = DataManager.GetName(Room.Uid), Type = Text, pushScene = ((int)Room.RoomType).ToString(), spaceId = Room.SpaceId,
        });
    }
}
