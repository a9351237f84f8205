using System;
using KivoroFramework;

namespace KivoroGame;

/// <summary>Clouds that close over the room and open on the board.</summary>
public class LudoTransitionCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    bool isClosed;

    public override void Init() => Life.OnEnd(() => UIManager.Instance.CloseUI(UIType.LudoTransitionView, null, true));

    static LudoTransitionView View => UIManager.Instance.GetUI<LudoTransitionView>(UIType.LudoTransitionView).Alive();

    /// <param name="then">When nothing can be seen any more.</param>
    public void PlayCloseAnim(Lifetime life, Action then)
    {
        isClosed = true;
        UIManager.Instance.ShowUI(UIType.LudoTransitionView);
        View?.PlayCloseAnim();
        life.After(LudoTransitionView.Closing, then);
    }

    public void PlayOpenAnim()
    {
        if (!isClosed)
            return;
        isClosed = false;
        View?.PlayOpenAnim();
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoSfxByKey("sound_flying_through_clouds", false);
    }
}
