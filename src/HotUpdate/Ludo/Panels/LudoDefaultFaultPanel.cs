using KivoroGame;

namespace KivoroFramework;

/// <summary>For whom the board game isn't open.</summary>
public class LudoDefaultFaultPanel : LudoBasePanel<APP.LudoDefaultFaultPanelRef, LudoInitNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(OnReturnBtnClick);
    }

    void OnReturnBtnClick() => CurrentNode?.Pop();
}
