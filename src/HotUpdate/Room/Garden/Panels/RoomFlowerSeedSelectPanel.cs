/*
 * Shows a ring of flower seeds in three rows that turn together: five small items to tap, three
 * room previews and three texts. SetData wires the view and asks for the seeds, and Take fills the
 * rows around _currentSelectedIndex. After that Tap decides whether a touch counts, and Turn
 * changes the index and moves the same view objects along, refilling the one that comes round.
 * Confirm sends the chosen seed to the server, and Plant hands it on to the planting panel or the
 * room's state machine. Seeds are read through At, which needs a list that isn't empty.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>The first flower is a gift: one of some kinds, which then plants itself.</summary>
public class RoomFlowerSeedSelectPanel : UIPanelViewRef<APP.RoomFlowerSeedSelectPanelRef>
{
    const string Page = "PageSpaceSelectFlower";
    /// <summary>
    /// Rest outlasts the longest tween, .5 s against .433 s, so a turn has ended before Tap lets
    /// the next one begin. Keep it the longest when changing any of the three.
    /// </summary>
    const float _animTime = .3f, _animTime1 = .433f, Rest = .5f;
    /// <summary>
    /// Centre of the five seed items. The two rows of three have theirs at 1, so their loops count
    /// offsets as i - 1.
    /// </summary>
    const int Middle = 2;

    /// <summary>
    /// Looked up by place in the row, from left to right, so an array needs as many entries as its
    /// row has items.
    /// </summary>
    static readonly Vector2[] _flowerRoomPreviewPositions = [new(-1000, -283), new(0, -283), new(1000, -283)],
        _flowerSeedItemPositions = [new(-390, -220), new(-219, -100), new(0, -36), new(219, -100), new(390, -220)],
        _flowerSeedInfoItemPositions = [new(-500, 0), new(0, 0), new(500, 0)];

    [Runtime] Lifetime seedsAsked;
    [Runtime] List<FlowerSeedInfo> _flowerSeedList = [];
    /// <summary>
    /// This row, and the previews and info items below, stand in screen order. Shift reorders them,
    /// so an index tells the place and not which view object stands there.
    /// </summary>
    [Runtime] List<FlowerSeedSelectItem> _flowerSeedSelectItems = [];
    [Runtime] List<Image> _flowerRoomPreviewImages = [];
    [Runtime] List<FlowerSeedInfoItem> _flowerSeedInfoItems = [];
    [Runtime] int _currentSelectedIndex = 1;
    [Runtime] AnimationCurve _bezierCurve, _bezierCurve1;
    /// <summary>
    /// Starts full, so the first tap needn't wait.
    /// </summary>
    [Runtime] float _clickIntervalTime = Rest;

    static float _halfAnimTime => .167f;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static void Track(string action, string asset = null) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
        .SetPage(Page).SetActionID(action).SetAssetId(asset));

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));
        InitView();
        // Comes after InitView, because Take walks the rows that InitView fills.
        Net.GetBeginnerFlowerSeedList(Life.Instead(ref seedsAsked), Take);
    }

    void InitView()
    {
        (_bezierCurve, _bezierCurve1) = (viewRef.CurveMgr["Bezier"], viewRef.CurveMgr["Bezier1"]);
        viewRef.ContentLayout.SetActive(false);
        viewRef.BtnClose.onClick = () =>
        {
            Track("close");
            Close();
        };
        viewRef.ConfirmBtn.onClick = Confirm;
        _flowerSeedSelectItems = [viewRef.FlowerSeedSelectItem1, viewRef.FlowerSeedSelectItem2, viewRef.FlowerSeedSelectItem3,
            viewRef.FlowerSeedSelectItem4, viewRef.FlowerSeedSelectItem5];
        _flowerRoomPreviewImages = [viewRef.Seedicon1, viewRef.Seedicon2, viewRef.Seedicon3];
        _flowerSeedInfoItems = [viewRef.FlowerInfoItem1, viewRef.FlowerInfoItem2, viewRef.FlowerInfoItem3];
    }

    /// <summary>
    /// An empty list is treated like a failed answer, since At divides by its length. The player
    /// gets the same message either way, but the panel stays open when the answer is marked
    /// unknown.
    /// </summary>
    void Take(Answer<BeginnerFlowerSeedListResponse> answer)
    {
        if (!answer.IsGood || answer.Value.FlowerSeedList is not { Count: > 0 } seeds)
        {
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            if (!answer.IsUnknown)
                Close();
            return;
        }
        _flowerSeedList = seeds;
        // The second seed is chosen at first; with a single seed Min(1, 0) gives 0.
        _currentSelectedIndex = Math.Min(1, seeds.Count - 1);
        viewRef.ContentLayout.SetActive(true);
        for (int i = 0; i < _flowerSeedSelectItems.Count; i++)
        {
            // Offsets run from -2 to 2. With fewer than five seeds some show twice: for three
            // seeds and index 1, the places hold seeds 2, 0, 1, 2, 0.
            _flowerSeedSelectItems[i].SetFlowerSeedData(i, At(i - Middle), Tap);
            _flowerSeedSelectItems[i].SetSelectedState(i == Middle);
        }
        for (int i = 0; i < _flowerRoomPreviewImages.Count; i++)
        {
            Show(_flowerRoomPreviewImages[i], i - 1);
            Tell(_flowerSeedInfoItems[i], i - 1);
        }
        Colour();
    }

    /// <summary>
    /// Wraps round at both ends. The remainder of a negative number is negative in C#, so the count
    /// is added before the second one: with 4 seeds, index 0 and offset -2, -2 % 4 is -2, plus 4 is
    /// 2, and seed 2 is taken.
    /// </summary>
    FlowerSeedInfo At(int offset) => _flowerSeedList[((_currentSelectedIndex + offset) % _flowerSeedList.Count
        + _flowerSeedList.Count) % _flowerSeedList.Count];

    void Show(Image preview, int offset) => _ = preview.LoadImageFromUrlAsync(At(offset).PolishedImageUrl, isShowDefaultImage: false);

    void Tell(FlowerSeedInfoItem item, int offset)
    {
        item.FlowerLanguageText.Text = LanguageManager.Instance.GetStringForKey(At(offset).FlowerLanguageKey);
        item.FlowerNameText.Text = LanguageManager.Instance.GetStringForKey(At(offset).NameKey);
    }

    void Colour()
    {
        // A colour that can't be parsed leaves the background as it was.
        if (Color.TryParse(At(0).BackColorOne, out var light))
            viewRef.BgImage.Color = light;
        if (Color.TryParse(At(0).BackColorTwo, out var dark))
            viewRef.BgColorImage.Color = dark;
    }

    void Update() => _clickIntervalTime += Time.Delta;

    /// <summary>
    /// Reacts to the two direct neighbours of the centre, places 1 and 3. Taps on the centre or the
    /// outer places are dropped without restarting the wait.
    /// </summary>
    void Tap(int index)
    {
        if (_clickIntervalTime < Rest || index is not (Middle - 1 or Middle + 1))
            return;
        _clickIntervalTime = 0;
        Turn(index < Middle ? -1 : 1);
    }

    /// <summary>To the one before or after: all rows go along, and what leaves at one end comes back at the other.</summary>
    void Turn(int by)
    {
        // Must come first: the refills and Colour count their offsets from the new choice.
        _currentSelectedIndex = _flowerSeedList.IndexOf(At(by));
        Shift(_flowerRoomPreviewImages, by, i => _flowerRoomPreviewPositions[i], _animTime1, _bezierCurve1, preview => preview.Rect,
            preview => Show(preview, by));
        // The end places fade to 0, so a preview that later jumps from one end to the other is
        // transparent by then.
        for (int i = 0; i < _flowerRoomPreviewImages.Count; i++)
            _flowerRoomPreviewImages[i].TweenAlpha(i == 1 ? 1 : 0, _animTime1).SetEase(_bezierCurve1);
        Shift(_flowerSeedInfoItems, by, i => _flowerSeedInfoItemPositions[i], _animTime, _bezierCurve1,
            item => (RectTransform)item.Transform, item => Tell(item, by));
        for (int i = 0; i < _flowerSeedInfoItems.Count; i++)
            _flowerSeedInfoItems[i].UpdateTransparent(i == 1 ? 1 : 0, _animTime, _bezierCurve1);
        // What comes round lands two places from the new choice: at place 4 with At(2), or at
        // place 0 with At(-2).
        Shift(_flowerSeedSelectItems, by, i => _flowerSeedItemPositions[i], _animTime, _bezierCurve, item => (RectTransform)item.Transform,
            item => item.SetFlowerSeedData(by < 0 ? 0 : _flowerSeedSelectItems.Count - 1, At(by * Middle), Tap));
        for (int i = 0; i < _flowerSeedSelectItems.Count; i++)
        {
            var item = _flowerSeedSelectItems[i];
            // Outer items fade out completely and in a shorter time than the slide, so they are
            // gone before they reach their place.
            bool isChosen = i == Middle, isOuter = i is 0 or Middle * 2;
            item.UpdateIndex(i);
            item.UpdateImageScale(isChosen ? 2 : 1, _animTime, _bezierCurve);
            item.UpdateImageAlpha(isChosen ? 1 : isOuter ? 0 : .5f, isOuter ? _halfAnimTime : _animTime, _bezierCurve);
            item.UpdateBgAlpha(isChosen || isOuter ? 0 : 1, isOuter ? _halfAnimTime : _animTime, _bezierCurve);
        }
        Colour();
    }

    /// <summary>
    /// Moves one end of the row to the other. With by = 1, [a, b, c] becomes [b, c, a]: b and c
    /// slide to places 0 and 1, while a is set at place 2 at once, as a tween would drag it across
    /// the whole row. Then a gets its new content. The row must not be empty.
    /// </summary>
    static void Shift<T>(List<T> row, int by, Func<int, Vector2> place, float seconds, AnimationCurve curve, Func<T, RectTransform> rect,
        Action<T> refill)
    {
        var leaves = by < 0 ? row[^1] : row[0];
        row.Remove(leaves);
        row.Insert(by < 0 ? 0 : row.Count, leaves);
        for (int i = 0; i < row.Count; i++)
            if (ReferenceEquals(row[i], leaves))
                rect(leaves).AnchoredPosition = place(i);
            else
                rect(row[i]).TweenAnchoredPosition(place(i), seconds).SetEase(curve);
        refill(leaves);
    }

    void Confirm()
    {
        // The button is wired before the seeds arrive, and At can't work on an empty list.
        if (_flowerSeedList.Count == 0)
            return;
        // Kept in a local, so the answer plants the seed that was asked for even if the ring has
        // turned meanwhile.
        string asset = At(0).AssetId;
        Track("confirm", asset);
        UIManager.Instance.ShowLoading();
        Net.SelectBeginnerFlowerSeed(asset).completedResult += answer =>
        {
            UIManager.Instance.HideLoading();
            // An answer without a slot number still counts as success and passes 0 on.
            if (answer.IsValid && answer.Result is { } gift)
                Plant(asset, (int?)gift["new_slot_num"] ?? 0);
            else
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        };
    }

    /// <summary>The planting panel does the rest.</summary>
    void Plant(string asset, int count)
    {
        var room = DataManager.Instance.RoomDataModule;
        if (room.PersonalRoomData?.FlowerInfos is { } garden)
            garden.init_flower_selected = 1;
        // The pattern tests the bare reference, while != also goes through an operator that the
        // type may overload, so both are asked.
        if (UIManager.Instance.GetUI<RoomFlowerEditPanel>(UIType.RoomFlowerEditPanel) is { } open && open != null)
            open.SetData(asset, count);
        else if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(room.SpaceId) is { } machine)
        {
            // Args are set before the state, so they are in place when the change happens.
            machine.Args = [asset, count];
            machine.CurState = BaseRoomStateMachine.StateType.RoomEditFlowerState;
        }
        // Inside an instance method the reference itself can't be null; this asks the type's own
        // operator, because the answer may come after the panel has gone.
        if (this != null)
            Close();
    }
}
