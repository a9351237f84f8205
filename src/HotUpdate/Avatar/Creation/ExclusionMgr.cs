/*
 * Counts, for each avatar, the actions that need clothing slots free, and hides the union of those
 * slots. AddAction hides at once; RemoveAction shows slots again at once or after a short delay,
 * counted down by Run as a global task. The table and the task begin with the first add or remove,
 * and Clear drops the table.
 */
using System.Collections.Generic;

/// <summary>Something whose clothes can be hidden by slot.</summary>
public interface IDressUpController
{
    SlotBites HideSlots { set; }
}

/// <summary>Keeps slots hidden as long as any action needs them free.</summary>
public class ExclusionMgr : Singleton<ExclusionMgr>
{
    public struct ActionData
    {
        public int count;
        public SlotBites slots;
    }

    public class AvatarData
    {
        /// <summary>
        /// Runs left until the slots are worked out again; -1 when nothing is due.
        /// </summary>
        public int pending = -1;
        public readonly Dictionary<string, ActionData> data = [];
    }

    const int RemovePending = 3;

    Dictionary<IDressUpController, AvatarData> dic;

    void Begin()
    {
        if (dic != null)
            return;
        dic = [];
        GlobalTask.AddTask("RoomDressUpExclusionMgr", Run);
    }

    bool Run()
    {
        if (dic == null)
            return true;
        // Set to 3, it goes 2, 1, 0, and the third run updates the view.
        foreach (var (view, avatar) in dic)
            if (avatar.pending > 0 && --avatar.pending == 0)
                Hide(view, avatar);
        return false;
    }

    static void Hide(IDressUpController view, AvatarData avatar)
    {
        var slots = SlotBites.Zero;
        foreach (var action in avatar.data.Values)
            slots |= action.slots;
        view.HideSlots = slots;
        // Any fresh calculation makes a delayed one needless.
        avatar.pending = -1;
    }

    public void AddAction(SlotBites slot, string assetId, IDressUpController avatarView)
    {
        Begin();
        if (!dic.TryGetValue(avatarView, out var avatar))
            dic.Add(avatarView, avatar = new());
        bool known = avatar.data.TryGetValue(assetId, out var action);
        // A repeated asset only raises the count; the slots given first stay.
        avatar.data[assetId] = known ? action with { count = action.count + 1 } : new() { count = 1, slots = slot };
        if (!known)
            Hide(avatarView, avatar);
    }

    public void RemoveAction(string assetId, IDressUpController avatarView, bool imediatly)
    {
        Begin();
        if (!dic.TryGetValue(avatarView, out var avatar) || !avatar.data.TryGetValue(assetId, out var action))
            return;
        if (--action.count > 0)
        {
            // The action is a copy of a struct, so the lowered count has to be stored back.
            avatar.data[assetId] = action;
            return;
        }
        avatar.data.Remove(assetId);
        if (imediatly)
            Hide(avatarView, avatar);
        else
            avatar.pending = RemovePending;
    }

    public void Refresh(IDressUpController avatarView)
    {
        if (dic?.TryGetValue(avatarView, out var avatar) == true)
            Hide(avatarView, avatar);
    }

    public void Clear() => dic = null;
}
