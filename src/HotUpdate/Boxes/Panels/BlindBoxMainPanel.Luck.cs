/*
 * Runs the bonus part of the main panel: its bar, its glow effect and the tips that are shown once
 * per user. InitBonusTip is called from SetData once the model and controllers are set, and
 * UpdateBonus again whenever the box status changes. What has been told is kept in cache storage,
 * not in the panel.
 */
using System.Linq;

namespace KivoroFramework;

// Each box brings some luck, and enough of it one of the outfits that are in no box.
public partial class BlindBoxMainPanel
{
    SceneObject goBonusEff;

    void InitBonusTip()
    {
        viewRef.NoticeBubbleItem.Init();
        viewRef.NoticeBubbleItem.OnClose();
        if (goBonusEff == null && ctrlGroup.ResourceCtrl.goBoxEffect_Bonus.Alive() is { } effect)
            goBonusEff = Instantiate(effect, viewRef.ButtonSp.Transform);
        UpdateTip();
        UpdateBonus();
    }

    bool IsFull => model.bonusNeedNum > 0 && model.bonusCurNum >= model.bonusNeedNum;

    void UpdateTip()
    {
        // Asking for a flag also uses it up. When tips 1 and 2 fall due together, 2 wins and 1 is
        // not shown later.
        int due = TakeFlag(1) ? 1 : 0;
        if (model.bonusAddNum != 0 && TakeFlag(2))
            due = 2;
        // False just the first time the bar is found full. IsFull is tested first, so flag 3 is
        // not used up before that.
        bool wasFull = !IsFull || !TakeFlag(3);
        if (!wasFull)
        {
            ShowTip(viewRef.RootSp, BlindBoxConst._(BlindBoxConst.KEY_BONUS_TIP3));
            PlayEffect("open");
            return;
        }
        if (due == 1)
            ShowTip(viewRef.RootSp, BlindBoxConst._(BlindBoxConst.KEY_BONUS_TIP1));
        if (due == 2)
        {
            ShowTip(viewRef.RootCenter, BlindBoxConst._(BlindBoxConst.KEY_BONUS_TIP2, BlindBoxConst.GetI18Num(model.bonusAddNum)));
            model.bonusAddNum = 0;
        }
        if (IsFull)
            PlayEffect("open_idle");
    }

    /// <summary>Each tip is told once.</summary>
    static bool TakeFlag(int tip)
    {
        string flag = $"bbox{DataManager.GetMyUid()}isShowTip{tip}";
        if (CacheStorageUtil.Load(flag, false))
            return false;
        CacheStorageUtil.Save(flag, true);
        return true;
    }

    void ShowTip(SceneObject root, string text)
    {
        viewRef.NoticeBubbleItem.Transform.SetParent(root.Transform, false);
        viewRef.NoticeBubbleItem.Transform.LocalPosition = default;
        viewRef.NoticeBubbleItem.Show(text);
    }

    void PlayEffect(string state)
    {
        if (goBonusEff != null)
            goBonusEff.GetInChildren<Animator>(true).Alive()?.Play(state);
    }

    void UpdateBonus()
    {
        // A need of 0 would divide by zero, so the bar stays empty. 50 of 200 gives 0.25.
        float part = model.bonusNeedNum == 0 ? 0 : (float)((double)model.bonusCurNum / model.bonusNeedNum);
        viewRef.SliderBonus.Value = part;
        viewRef.FXBonusMax.SetActive(part >= 1);
        viewRef.FXBonusNormal.SetActive(part < 1);
    }
}
