/*
 * Runs a card with two sides, each with a CreatureStage of its own. SetData fills the front and
 * creates its stage; the back, with its HeardPost, is made by the first ShowHeard and reused for
 * later posts. OnBtnFlip turns the card and, halfway, swaps which side is active, drawn and heard.
 * NeedFlip chooses between a full page with title and flip button and a plain card for a creature
 * that has just come. Work that finishes late is tied to Life, so it ends with the panel.
 */
using System.Linq;
using System.Numerics;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A creature that came, alive, as a card. On its back one's own figure says again what the creature heard.</summary>
public partial class PlimmoDetailPanel : UIPanelViewRef<APP.PlimmoDetailPanelRef>
{
    /// <summary>
    /// Half of a flip, so a whole one takes twice this, 1 second.
    /// </summary>
    const float HalfTurn = 0.5f;

    /// <summary>Heights in the scene: the lowest, and how much of it the picture shows. A figure leaves room for its bubble.</summary>
    const float CreatureLow = -0.1f, CreatureHigh = 0.968f, FigureLow = -0.6f, FigureHigh = 6.3f;

    PlimmoDetailPanelParams shown;
    CreatureStage front, back;
    HeardPost heard;
    /// <summary>
    /// The first changes in the middle of a flip, when the sides are swapped; the second holds from
    /// the click to the end and blocks further flips.
    /// </summary>
    bool isTurned, isTurning;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Track(string action, string creature) => BusinessTrackHelper.ClickWidget(
        new BusinessTrackHelper.Builder().SetPage("PagePlimmoUnlock").SetActionID(action).SetParam("plimmo_id", creature));

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var button in new[] { viewRef.BtnClose, viewRef.BtnCloseRight, viewRef.BgClose })
            button.OnClick.Add(() => Close());
        viewRef.BtnFlip.OnClick.Add(OnBtnFlip);
        viewRef.RightButton.OnClick.Add(OnRightButton);
        InitShowOffList();
        viewRef.PlimmoCollectDetailCell.actionShowList = OnActionShowList;
        viewRef.TxtTitle.Text = Text("plimmo_myplimmo_details_top_haveset");
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Only the first argument counts; if it is something else, the panel stays as it is.
        if (args.FirstOrDefault() is not PlimmoDetailPanelParams found)
            return;
        shown = found;
        viewRef.PlimmoShowOffListPanel.SetActive(false);
        viewRef.PlayerRoot.SceneObject.SetActive(false);
        InitPanel(found.NeedFlip);
        // Has to come before HideNum, since it sets the same button by the count and would bring
        // it back.
        viewRef.PlimmoCollectDetailCell.SetData(found);
        if (!found.NeedFlip)
            viewRef.PlimmoCollectDetailCell.HideNum();
        ShowCreature();
        // Creatures that nobody had to find have heard nothing.
        bool hasBack = found.NeedFlip && found.OwnDetailURLMsg.show_off_detail != null;
        // A deleted post still gets the button, so that a click can tell that it is gone; only the
        // making of the back is left out.
        viewRef.BtnFlip.SceneObject.SetActive(hasBack);
        if (hasBack && !found.OwnDetailURLMsg.show_off_detail.IsGone)
            ShowHeard(found.OwnDetailURLMsg.show_off_detail);
    }

    /// <param name="isPage">Looked at in peace; else it has just come, over the list in which it was called.</param>
    void InitPanel(bool isPage)
    {
        foreach (var element in new[] { viewRef.BtnClose.SceneObject, viewRef.RightButton.SceneObject, viewRef.BtnFlip.SceneObject, viewRef.TxtTitle.SceneObject })
            element.SetActive(isPage);
        viewRef.BtnCloseRight.SceneObject.SetActive(!isPage);
    }

    /// <summary>
    /// Works in stages: the stage gets ready, the creature is made, its skin completes, and only
    /// then is it put on the stage. Quality and idle animation follow after that.
    /// </summary>
    void ShowCreature() => front = new(Life, new PlimmoSceneProvider(), viewRef.RawImagePlimmo, new(2000, 0, 0), CreatureLow, CreatureHigh, () =>
    {
        var creature = Game.PlimmoWorld.CreatePlimmoEntity(shown.AssetID, Vector3.Zero);
        // Registered right after the creation, so the creature goes with the panel even if its
        // skin never completes.
        Life.OnEnd(() => creature.SetDestroy(true));
        creature.GetCom<CM_Plimmo>().onSkinComplete = Life.Guard(() =>
        {
            front.Put(creature.SceneObject);
            // Nowhere else does one see it so near.
            Life.AfterFrames(1, () =>
            {
                foreach (var model in creature.SceneObject.GetAllInChildren<QualityComponent>(true))
                    model.SetQuality(PrefabQuality.VeryHight, 0);
            });
            Life.Play(async () =>
            {
                // The animation sits on the first child, so there must be one. If the manager
                // isn't ready in time, the creature stays without it. The last argument is false
                // for effect type 0 and true for 1 and 2.
                if (await Life.Until(() => BeanManager.Instance.IsReady, 10_000) && creature.SceneObject.Transform.ChildCount > 0)
                    creature.SceneObject.Transform.GetChild(0).SceneObject.GetOrAdd<BeanAnimationController>().Init(BeanManager.AniState.Idle, shown.effectType != 0);
            });
        });
    });

    void ShowHeard(OwnDetailURLMsg.ShowOffDetail post)
    {
        viewRef.PlimmoPlayerDetailCell.SetData(post);
        if (back == null)
        {
            // Only what can be seen has a size.
            viewRef.PlayerRoot.SceneObject.SetActive(true);
            // The layout is computed while the root is active; after the stage is made, the root
            // goes back to the state that fits the visible side.
            Layout.Rebuild(viewRef.PlayerRoot);
            // The callback uses heard, which is assigned only below; that works because the stage
            // calls it at least a frame later. It reads the current post instead of the parameter,
            // so one chosen meanwhile wins.
            back = new(Life, new DefaultSceneProvider(), viewRef.RawImagePlayer, new(1000, 0, 0), FigureLow, FigureHigh, () => heard.Show(shown.OwnDetailURLMsg.show_off_detail));
            // The stage has no box yet, so this only stores the value, which the stage applies
            // once its box is there.
            back.Show(isTurned);
            viewRef.PlayerRoot.SceneObject.SetActive(isTurned);
            heard = new(Life, back, viewRef.PlayerRoot);
            return;
        }
        heard.Show(post);
    }

    void OnBtnFlip()
    {
        if (isTurning)
            return;
        // Only the way to the back is barred; from the back one can always turn to the front.
        if (!isTurned && shown.OwnDetailURLMsg.show_off_detail.IsGone)
        {
            UIManager.Instance.ShowMessageWithKey("global_showoff_others_deleted_toast");
            return;
        }
        Track("turn_around", shown.AssetID);
        isTurning = true;
        // At 90 degrees the card is seen edge-on, so the sides can be swapped unnoticed.
        viewRef.Core.TweenLocalEuler(new(0, 90, 0), HalfTurn).SetEase(Ease.InQuad).OnComplete(() =>
        {
            isTurned = !isTurned;
            viewRef.PlimmoRoot.SceneObject.SetActive(!isTurned);
            viewRef.PlayerRoot.SceneObject.SetActive(isTurned);
            front.Show(!isTurned);
            back?.Show(isTurned);
            heard?.Turn(isTurned);
            // Jumps from 90 to -90, which is edge-on too, and turns on to 0. Going on from 90 to
            // 180 would show the new side mirrored.
            viewRef.Core.LocalEuler = new(0, -90, 0);
            viewRef.Core.TweenLocalEuler(Vector3.Zero, HalfTurn).SetEase(Ease.OutQuad).OnComplete(() => isTurning = false);
        });
    }

    void OnRightButton()
    {
        if (shown?.OwnDetailURLMsg is not { } known)
            return;
        PlimmoMgr.Instance.SingleShare(PlimmoMgr.Card(known, shown.UrlImage));
    }

    /// <summary>
    /// The first press closes an open list and the next one the card. While the list slides away it
    /// no longer counts as open, so a press then closes the card.
    /// </summary>
    public override bool OnEscape()
    {
        if (isListOpen)
            OnBtnCloseShowOffList();
        else
            Close();
        return true;
    }
}
