/*
 * Seats two avatars on a piece of furniture and runs one furniture timeline for each seat.
 * InitDoubleAvatarFurniture sets the avatars and loads their own animations, and Check reports
 * once when none is outstanding. It has to come before the play methods, which use the furniture
 * it stores. A seat is freed either by the end of its timeline, which calls its OnComplete, or by
 * PlaySingleAvatarSkill, which does not.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Two avatars on the left and right seat of one piece of furniture.</summary>
public class CM_DoubleAvatarPlayControl : CM_Component
{
    sealed class Seat(string name)
    {
        public readonly string Name = name;
        public ET_Avatar Avatar;
        public string Node = "";
        public Action OnComplete;

        /// <summary>The furniture's animation while the avatar sits.</summary>
        public SkillTimeline Playing;
        /// <summary>
        /// Made once for each seat, so that the very same delegate can be added to and removed from
        /// a timeline.
        /// </summary>
        public Action<SkillTimeline> End;
    }

    readonly Seat left = new("seat_L"), right = new("seat_R");
    ET_Furniture _furniture;
    Action _onAllCreateComplete;
    HashSet<(ET_Avatar, string)> loading = [];
    bool _allCreateComplete = true;

    public CM_DoubleAvatarPlayControl()
    {
        foreach (var seat in (Seat[])[left, right])
            seat.End = _ =>
            {
                // Getting up comes first, so the callback may start the next animation on this
                // seat without having it undone afterwards.
                GetUp(seat);
                seat.OnComplete?.Invoke();
            };
    }

    /// <param name="singleAvatarNodeIds1">Animations that the first avatar will need for itself.</param>
    /// <param name="onAllCreateComplete">None of them is on its way any more.</param>
    public void InitDoubleAvatarFurniture(
        ET_Avatar avatar1, ET_Avatar avatar2, ET_Furniture furniture, List<string> singleAvatarNodeIds1, List<string> singleAvatarNodeIds2, Action onAllCreateComplete)
    {
        (left.Avatar, right.Avatar, _furniture, _onAllCreateComplete) = (avatar1, avatar2, furniture, onAllCreateComplete);
        _allCreateComplete = false;
        // The callbacks hold this very set. If a second call replaces loading, late arrivals from
        // the first one leave the new set alone.
        var wanted = loading = [.. singleAvatarNodeIds1.Select(id => (avatar1, id)), .. singleAvatarNodeIds2.Select(id => (avatar2, id))];
        // Loops over a copy, since a callback may remove its entry while the loop is still
        // running.
        foreach (var (avatar, id) in wanted.ToArray())
            avatar.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(id, _ => wanted.Remove((avatar, id)));
    }

    public override void Check()
    {
        if (_allCreateComplete || loading.Count > 0)
            return;
        // Set before the callback, which may itself call InitDoubleAvatarFurniture and so clear
        // the flag again.
        _allCreateComplete = true;
        _onAllCreateComplete?.Invoke();
    }

    /// <summary>The furniture moves both. Each gets up when its own part has ended.</summary>
    public void PlayDoubleAvatarFurnitureSkill(string nodeId1, string nodeId2, Action onComplete1 = null, Action onComplete2 = null)
    {
        (left.Node, left.OnComplete) = (nodeId1, onComplete1);
        (right.Node, right.OnComplete) = (nodeId2, onComplete2);
        // Both avatars are bound before either timeline starts.
        foreach (var seat in (Seat[])[left, right])
            _furniture.BindAvatarToSeat(seat.Avatar, seat.Name, seat.Node);
        foreach (var seat in (Seat[])[left, right])
        {
            // Lets go of the earlier timeline, so that its end cannot free the seat under the new
            // one.
            seat.Playing?._OnInnerComplete.Remove(seat.End);
            seat.Playing = _furniture.PlaySkillTimeline(seat.Node, false, 1, 0, false);
            seat.Playing?._OnInnerComplete.Add(seat.End);
        }
    }

    void GetUp(Seat seat)
    {
        // Needs a timeline in Playing. Removing the handler from within its own call is fine, as
        // SafeEvent allows it.
        seat.Playing._OnInnerComplete.Remove(seat.End);
        seat.Playing = null;
        _furniture.UnBindAvatar(seat.Avatar, seat.Node);
    }

    /// <summary>One gets up for an animation of its own; the other stays.</summary>
    public void PlaySingleAvatarSkill(ET_Avatar avatar, string nodeId, bool isMute)
    {
        // Finds nothing for an avatar that is not playing on a seat; it then goes straight to its
        // own animation.
        if (Array.Find([left, right], s => s.Avatar == avatar && s.Playing != null) is { } seat)
        {
            // Unsubscribes before the stop below, so that stopping cannot count as the end and
            // call OnComplete.
            GetUp(seat);
            _furniture.StopSkillTimeline(seat.Node);
        }
        avatar.RequireCom<CM_AvatarSkillPlayController>().SetMuted(isMute);
        avatar.PlaySkillTimeline(nodeId, false, true, 1, 0, -1, 1, false);
    }

    public override void DoRelease() => YLog.DevChannel1("cm FurnitureSkillPlayController do released");
}
