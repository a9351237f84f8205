using System;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

/// <summary>A thing that one has. Whoever holds it down reads what it does.</summary>
public class PropItemBtnMono : PreparePropItemBtnMono, IPointerDown, IPointerUp
{
    const float LongPressDuration = .5f;

    Lifetime pressing;
    bool _isLongPress;

    /// <summary>True when it has been held down for long enough, false when it is let go.</summary>
    public Action<bool> LongPressed { get; set; }

    public override void SetData(PropItem row, int count, Action<PropItem> clicked) => base.SetData(row, count, _ =>
    {
        // That was the end of a long press.
        if (_isLongPress)
            return;
        clicked(row);
        TrackProp();
    });

    public void OnPointerDown(PointerEvent e)
    {
        _isLongPress = false;
        this.Life.Instead(ref pressing).After(LongPressDuration, () =>
        {
            _isLongPress = true;
            TrackLongClick();
            LongPressed?.Invoke(true);
        });
    }

    public void OnPointerUp(PointerEvent e)
    {
        pressing?.End();
        if (_isLongPress)
            LongPressed?.Invoke(false);
    }

    void TrackProp() => Track("");

    void TrackLongClick() => Track("press_");

    void Track(string how)
    {
        string what = CurrentConfigItemModel.PropId switch { LdSkillMgr.Rollback => "back", LdSkillMgr.Steal => "theft", LdSkillMgr.Kill => "gohome", LdSkillMgr.Swap => "transposition", _ => "" };
        if (what.Length > 0)
            LudoGamePlayingTrackHelper.ClickWidget(how + what, "");
    }
}
