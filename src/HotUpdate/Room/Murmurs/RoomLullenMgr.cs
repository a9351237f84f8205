using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;
using static KivoroFramework.CommonHandlePanel;

/// <summary>Murmurs are light: they rise above the room, push each other aside, and come to rest.</summary>
public class RoomLullenMgr : Behaviour
{
    public const int Added = 1, Removed = 2;

    const string Item = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_common/default/prefab/LulLenItem.prefab";
    const int Text = 1, Most = 6;
    const float Slow = 2, LongestStep = 1 / 30f;

    /// <summary>How strongly they rise, and to their side; what is left of their speed after a second; how far they keep apart.</summary>
    public float force = 900, pull = 3, bounce = 0.04f, gap = 12;

    /// <summary>The room's middle stays free: they go to either side of it, and not above this.</summary>
    public float side = 225, top = -392, margin = 24;

    readonly List<LullenMonoItem> items = [];
    [Runtime] string spaceId;
    bool isResting;

    void Start()
    {
        spaceId = DataManager.Instance.CurRoomSpaceId;
        Messenger.AddListener<int, RoomMutterItemData>(MsgType.RoomMutterChange, OnRoomMutterChange);
        NetManager.Instance.RoomNet.GetPersonalSpaceMessage(spaceId, found =>
        {
            if (this == null)
                return;
            foreach (var murmur in Enumerable.Reverse(found?.MutterItems ?? []))
                OnRoomMutterChange(Added, murmur);
        });
    }

    void OnDestroy() => Messenger.RemoveListener<int, RoomMutterItemData>(MsgType.RoomMutterChange, OnRoomMutterChange);

    void OnRoomMutterChange(int operation, RoomMutterItemData murmur)
    {
        Drop(items.Find(item => item.MutterItemData.MutterId == murmur.MutterId));
        if (operation != Added)
            return;
        if (items.Count == Most)
            Drop(items[0]);
        var made = ResourcesMgr.InstantiateSync(Item).Get<LullenMonoItem>();
        made.Transform.SetParent(Transform, keepWorld: false);
        made.Init(murmur, this, items.Count(item => item.Home < 0) * 2 > items.Count ? side : -side);
        items.Add(made);
        isResting = false;
    }

    void Drop(LullenMonoItem item)
    {
        if (item == null)
            return;
        items.Remove(item);
        Destroy(item.SceneObject);
        isResting = false;
    }

    void Update()
    {
        if (isResting)
            return;
        float step = MathF.Min(Time.Delta, LongestStep);
        var area = SceneObject.Rect.Rect;
        foreach (var item in items)
        {
            item.Velocity += new Vector2((item.Home - item.Position.X) * pull, force) * step;
            item.Velocity *= MathF.Pow(bounce, step);
            item.Position += item.Velocity * step;
        }
        for (int i = 0; i < items.Count; i++)
            for (int k = 0; k < i; k++)
                Part(items[i], items[k]);
        isResting = true;
        foreach (var item in items)
        {
            var (free, high) = (area.Width / 2 - margin - item.Size.X / 2, area.Height / 2 + top - item.Size.Y / 2);
            item.Position = new(Math.Clamp(item.Position.X, -free, free), MathF.Min(item.Position.Y, high));
            isResting &= item.Settle(step) < Slow;
        }
    }

    /// <summary>Along the shorter way out of each other.</summary>
    void Part(LullenMonoItem one, LullenMonoItem other)
    {
        var away = one.Position - other.Position;
        var over = (one.Size + other.Size) / 2 + new Vector2(gap) - Vector2.Abs(away);
        if (over.X <= 0 || over.Y <= 0)
            return;
        var push = over.X < over.Y ? new Vector2(away.X < 0 ? -over.X : over.X, 0) : new(0, away.Y < 0 ? -over.Y : over.Y);
        one.Position += push / 2;
        other.Position -= push / 2;
    }

    /// <summary>Who wrote it, and whose room it is, may take it away; all others may report it.</summary>
    public void Hold(RoomMutterItemData murmur)
    {
        bool isMine = DataManager.IsMe(murmur.UserId) || DataManager.Instance.RoomDataModule.IsMeRoom;
        Action chosen = isMine ? () => AskToDelete(murmur) : () => ReportMutter(murmur);
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel, isMine ? HandleType.Delete : HandleType.Report, chosen);
    }

    void AskToDelete(RoomMutterItemData murmur) => UIManager.Instance.ShowUI(UIType.CommonConfirmPanel,
        LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletemurmur"), (Action)(() => RemoveFromOwner(murmur)), null,
        "mine_personalspace_notes_delete_popup_discard", "global_popupbutton_general_center_think");

    void RemoveFromOwner(RoomMutterItemData murmur) => NetManager.Instance.RoomNet.DeleteMutter(murmur.ObjectId, spaceId, isGone =>
    {
        if (isGone)
            Messenger.Broadcast(MsgType.RoomMutterChange, Removed, murmur);
        else
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
    });

    void ReportMutter(RoomMutterItemData murmur) => RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_LulBarrage_Report_Text, new()
    {
        ContentId = murmur.MutterId, Content = murmur.Content, AuditBusinessId = murmur.AuditBusinessId, UserId = murmur.UserId,
        SpaceUserId = DataManager.Instance.RoomDataModule.Uid, SpaceNickname = DataManager.GetName(DataManager.Instance.RoomDataModule.Uid), Type = Text, spaceId = spaceId,
    });
}
