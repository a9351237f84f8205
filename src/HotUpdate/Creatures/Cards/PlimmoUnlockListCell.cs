using System;

namespace KivoroFramework;

public class PlimmoUnlockListCellParams
{
    /// <summary>Nothing to show: true when there is nobody, false when nobody knows.</summary>
    public Action<bool> ErrorAction;

    /// <summary>Told how many wait, and how many were called.</summary>
    public Action<int> LeftTabNumTxtAction, RightTabNumTxtAction;
}

/// <summary>The creatures that wait to be called, those that can be called first first.</summary>
public class PlimmoUnlockListCell : Behaviour
{
    public CustomLoopVerticalScrollRect ListScrollView;
    public SceneObject LoadingSmile;

    CardPages<GetUnlockListURLMsg, UnlockDetail> pages;
    PlimmoUnlockListCellParams _params;

    /// <summary>The one that is being called just now.</summary>
    string requesting;

    static UIManager Panels => UIManager.Instance;

    void Awake() => pages = new(this.Life, ListScrollView, one => one.CellId, Fill)
    {
        Came = (reply, _) =>
        {
            LoadingSmile.SetActive(false);
            _params.LeftTabNumTxtAction(reply.GetUnlockTotalCount());
            _params.RightTabNumTxtAction(reply.GetOwnTotalCount());
            if (pages.Count == 0)
                _params.ErrorAction(true);
        },
        Failed = () =>
        {
            LoadingSmile.SetActive(false);
            _params.ErrorAction(false);
        },
    };

    public void SetData(PlimmoUnlockListCellParams owner)
    {
        _params = owner;
        LoadingSmile.SetActive(true);
        pages.Show((life, last, then) => PlimmoNet.Instance.GetUnlockList.Post(life, new() { last_id = last }, then));
    }

    void Fill(SceneObject card, UnlockDetail one) => card.Get<PlimmoUnlockCell>().SetData(new()
    {
        UnlockDetail = one, IsCalled = one.object_id == requesting,
        CollectButtonAction = () => Collect(one, true), AddSpeedButtonAction = () => AddSpeed(one, true),
        CoreClickButtonAction = () => Panels.ShowUI(UIType.PlimmoUnlockPanel, new PlimmoUnlockPanelParams
        {
            UnlockDetail = one, AddSpeedButtonAction = () => AddSpeed(one, false), CollectButtonAction = () => Collect(one, false),
        }),
    });

    PlimmoUnlockCell CellOf(UnlockDetail one) => ListScrollView.GetAllInChildren<PlimmoUnlockCell>().Find(cell => cell.Name == one.object_id);

    /// <summary>One after the other.</summary>
    /// <param name="fromCell">Called from the list; else from its own card, which can then be turned over.</param>
    void Collect(UnlockDetail one, bool fromCell)
    {
        if (requesting != null)
            return;
        requesting = one.object_id;
        CellOf(one).Alive()?.ShowLoading();
        PlimmoNet.Instance.Unlock.Post(this.Life, new() { object_id = one.object_id }, answer =>
        {
            if (!answer.IsGood)
            {
                requesting = null;
                CellOf(one).Alive()?.HideLoading();
                Panels.ShowReason(answer.Error.msg);
                return;
            }
            PlimmoMgr.Instance.OpenDetail(new() { effectType = 1, NeedFlip = !fromCell, AssetID = one.asset_id, ObjectID = one.object_id, UrlImage = one.image }, () =>
            {
                requesting = null;
                Remove(one);
            });
        });
    }

    /// <inheritdoc cref="Collect"/>
    void AddSpeed(UnlockDetail one, bool fromCell) => Panels.ShowUI(UIType.PlimmoPayPanel, one, fromCell, (Action)(() => Remove(one)));

    void Remove(UnlockDetail one)
    {
        // Paid for twice, it comes once.
        if (this != null && pages.Remove(one.object_id))
            Messenger.Broadcast(MsgType.PlimmoUnlockSuccess, one.object_id);
    }
}
