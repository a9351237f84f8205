using System;

namespace KivoroFramework;

public class PlimmollustratedListCellParams
{
    public PlimmoNet.RequestGetHandBookListMsg.RequestParam Wish;

    /// <summary>The first page brings the kinds of places, or the lands.</summary>
    public bool NeedMenu;

    /// <summary>Nothing to show: true when there is nobody like that, false when nobody knows.</summary>
    public Action<bool> ErrorAction;

    /// <summary>Told how many of them were called, and how many there are.</summary>
    public Action<int, int> TotalAction;

    public Action<PlimmoNet.RequestGetHandBookListMsg> UpdateMenuAction;
    public Action<PlimmoNet.PlimmoInfo> CoreClickButtonAction;
}

/// <summary>The grid of the book.</summary>
public class PlimmollustratedListCellNew : Behaviour
{
    public CustomLoopVerticalScrollRect ListScrollView;

    CardPages<PlimmoNet.RequestGetHandBookListMsg, PlimmoNet.PlimmoInfo> pages;
    PlimmollustratedListCellParams _params;

    void Awake() => pages = new(this.Life, ListScrollView, one => one.asset_id, Fill)
    {
        Came = Come, Failed = () => _params.ErrorAction(false),
    };

    /// <summary>Begins anew.</summary>
    public void SetData(PlimmollustratedListCellParams owner)
    {
        _params = owner;
        pages.Show((life, last, then) =>
        {
            (owner.Wish.last_id, owner.Wish.need_menu) = (last, owner.NeedMenu && last == "" ? 1 : 0);
            PlimmoNet.Instance.RequestGetHandBookList(life, owner.Wish, then);
        });
    }

    void Come(PlimmoNet.RequestGetHandBookListMsg reply, bool isFirst)
    {
        _params.TotalAction(reply.own_plimmo_num, reply.plimmo_total);
        if (isFirst && reply.IsError)
            _params.ErrorAction(true);
        if (isFirst && _params.NeedMenu)
            _params.UpdateMenuAction(reply);
    }

    void Fill(SceneObject card, PlimmoNet.PlimmoInfo creature) => card.Get<PlimmollustratedCell>().SetPanel(new() { UnlockDetail = creature, CoreClickButtonAction = _params.CoreClickButtonAction });
}
