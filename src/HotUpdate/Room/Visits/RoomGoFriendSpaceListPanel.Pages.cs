using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

// The four lists, each of which fetches the next page when it is scrolled to its end.
public partial class RoomGoFriendSpaceListPanel
{
    const long NoMore = -1;

    /// <summary>One list: how far it has come, and whether it waits for the server.</summary>
    abstract class Pages
    {
        public bool IsLoading { get; protected set; }
        public bool HasMore { get; protected set; } = true;
        public int Count { get; protected set; }

        /// <summary>It comes by itself, or is asked for when its tab is chosen anew, but not by the same scrolling.</summary>
        public bool HasFailed { get; set; }

        /// <summary>Something was there at least once.</summary>
        public bool IsStarted => Count > 0;

        /// <summary>The server has answered, and there is nothing; or it couldn't yet.</summary>
        protected bool IsEmpty, isLate;

        public abstract void Ask();

        /// <summary>Why nothing is there, if so.</summary>
        public abstract void Tell(bool isShown);
    }

    sealed class Pages<T>(RoomGoFriendSpaceListPanel panel, RectTransform content, SceneObject empty, Func<T, string> id,
        Action<Pages<T>, Lifetime, Action<Answer<List<T>>, long>> ask, Action<T> add) : Pages
    {
        readonly HashSet<string> shown = [];
        Lifetime asking;

        public long Last { get; private set; }

        public override void Ask()
        {
            if (IsLoading || !HasMore)
                return;
            IsLoading = true;
            ask(this, panel.Life.Instead(ref asking), (answer, last) =>
            {
                IsLoading = false;
                isLate = answer.IsUnknown && Count == 0;
                Take(answer.IsGood, last, answer.Value ?? []);
            });
        }

        public override void Tell(bool isShown) => empty.Tell(isShown && IsEmpty, isShown && isLate);

        /// <summary>Of two alike on a page the later one stays; what is listed already isn't listed again.</summary>
        void Take(bool success, long last, List<T> page)
        {
            HasFailed = !success;
            if (success)
            {
                HasMore = last != NoMore;
                Last = last;
            }
            var fresh = page.Where(item => id == null || !string.IsNullOrEmpty(id(item)))
                .Reverse().DistinctBy(item => id == null ? item : (object)id(item)).Reverse()
                .Where(item => id == null || shown.Add(id(item))).ToList();
            foreach (var item in fresh)
                add(item);
            Count += fresh.Count;
            IsEmpty = success && Count == 0;
            Tell(panel.Shown == this);
            if (!HasMore && Count > 0)
                panel.CreateItemTailTip(content, Count);
        }
    }

    Pages homes, friends, recent, visits;

    Pages ListAt(int index) => index switch { 0 => homes, 1 => friends, _ => recent };

    Pages Chosen => ListAt((int)_selectToggleType);

    Pages Shown => OuterTabCurentIndex == 1 ? visits : Chosen;

    /// <summary>What was loaded stays; an empty list asks again.</summary>
    void Enter(Pages pages)
    {
        if (!pages.IsStarted)
            pages.Ask();
    }

    void MakeLists()
    {
        var net = NetManager.Instance.RoomNet;
        string lastFriend = "";
        homes = new Pages<RoomData.PinRoomInfo>(this, viewRef.ContentMyCheckIn, viewRef.EmptyMyCheckIn, room => room.SpaceId,
            (pages, life, done) => net.GetRequestRoomPinList(life, pages.Last, a => done(With(a, a.Value?.PinRoomInfos), a.Value?.LastId ?? 0)),
            room => Add(viewRef.MyCheckInRoomPinListItem, viewRef.ContentMyCheckIn).SetData(room));
        friends = new Pages<FriendRoomInfo>(this, viewRef.FriendScrollView.Content, viewRef.EmptyFriend, room => room.space_id,
            (pages, life, done) => net.GetRequestRoomFriendList(life, pages.Last, lastFriend, a =>
            {
                lastFriend = a.Value?.LastUserId ?? lastFriend;
                done(With(a, a.Value?.RoomInfos), a.Value?.LastTs ?? 0);
            }),
            room => Add(viewRef.RoomGoFriendRoomListItem, viewRef.FriendScrollView.Content).SetData(EntryType.MineTab_Friend, room, OnClickItemGo));
        recent = new Pages<FriendRoomInfo>(this, viewRef.RecentFriendScrollView.Content, viewRef.EmptyRecentFriend, room => room.space_id,
            (pages, life, done) => net.GetRequestMyBrowseRoomList(life, pages.Last, a => done(With(a, a.Value?.RoomInfos), a.Value?.LastId ?? 0)),
            room => Add(viewRef.RoomGoFriendRoomListItem, viewRef.RecentFriendScrollView.Content).SetData(EntryType.MineTab_Recent, room, OnClickItemGo));
        visits = new Pages<RoomData.VisitorListInfo>(this, viewRef.ContentVisitRecord, viewRef.VisitRecordTabImgEmpty, null,
            (pages, life, done) => net.GetRequestVisitorRecordList(life, pages.Last, a => done(With(a, a.Value?.VisitorListInfo), a.Value?.LastId ?? 0)),
            visit => Add(viewRef.RoomVisitorRecordItemMono, viewRef.ContentVisitRecord).InitializeTaskItem(visit));
    }

    static Answer<List<T>> With<TPage, T>(Answer<TPage> page, List<T> list) => new(list, page.Error, page.IsGood);

    static T Add<T>(T template, RectTransform content) where T : Component
    {
        var item = EngineObject.Instantiate(template, content);
        item.SceneObject.SetActive(true);
        item.Transform.LocalScale = new(1);
        return item;
    }
}
