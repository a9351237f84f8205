using System;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>The creatures that wait to be called, those that can be called first first.</summary>
public class PlimmoUnlockListCell : Behaviour
{
    public CustomLoopVerticalScrollRect ListScrollView;
    public SceneObject LoadingSmile;

    CardPages<GetUnlockListURLMsg, UnlockDetail> pages;

    /// <summary>The one that is being called just now.</summary>
    string requesting;

    /// <summary>How many wait, and how many were called.</summary>
    [Runtime] public Action<int, int> Counted;

    [Runtime] public Action Failed;

    static UIManager Panels => UIManager.Instance;

    void Awake() => pages = new(this.Life, ListScrollView, one => one.object_id, Fill)
    {
        Came = (reply, _) =>
        {
            LoadingSmile.SetActive(false);
            Counted?.Invoke(reply.unlock_total_count, reply.own_total_count);
        },
        Failed = () =>
        {
            LoadingSmile.SetActive(false);
            Failed?.Invoke();
        },
    };

    public void Begin()
    {
        LoadingSmile.SetActive(true);
        pages.Show(PlimmoNet.Creatures + "unlock_list", last => new { last_id = last });
    }

    void Fill(SceneObject card, UnlockDetail one)
    {
        var cell = card.Get<PlimmoUnlockCell>();
        cell.CollectButtonAction = Collect;
        cell.AddSpeedButtonAction = found => AddSpeed(found, true);
        cell.CoreClickButtonAction = found => Panels.ShowUI(UIType.PlimmoUnlockPanel, new PlimmoUnlockPanelParams
        {
            UnlockDetail = found, AddSpeedButtonAction = () => AddSpeed(found, false), CollectButtonAction = () => Collect(found),
        });
        cell.SetData(one, one.object_id == requesting);
    }

    void ShowCalled(string id, bool isCalled)
    {
        foreach (var cell in ListScrollView.GetAllInChildren<PlimmoUnlockCell>())
            if (cell.Name == id)
                cell.ShowCalled(isCalled);
    }

    /// <summary>One after the other.</summary>
    void Collect(UnlockDetail one)
    {
        if (requesting != null)
            return;
        requesting = one.object_id;
        ShowCalled(one.object_id, true);
        // Called twice it comes once.
        this.Life.Ask<JToken>(PlimmoNet.Creatures + "unlock", new { one.object_id }, answer =>
        {
            if (!answer.IsGood)
            {
                requesting = null;
                ShowCalled(one.object_id, false);
                Panels.ShowReason(answer.Error.msg);
                return;
            }
            PlimmoMgr.Instance.OpenDetail(new() { effectType = 1, NeedFlip = true, AssetID = one.asset_id, ObjectID = one.object_id, UrlImage = one.image }, () =>
            {
                requesting = null;
                if (this != null)
                    Remove(one);
            });
        }, again: true);
    }

    void AddSpeed(UnlockDetail one, bool isFromCard) => Panels.ShowUI(UIType.PlimmoPayPanel, one, isFromCard, (Action)(() =>
    {
        if (this != null)
            Remove(one);
    }));

    void Remove(UnlockDetail one)
    {
        pages.Remove(one.object_id);
        Messenger.Broadcast(MsgType.PlimmoUnlockSuccess, one.object_id);
    }
}
