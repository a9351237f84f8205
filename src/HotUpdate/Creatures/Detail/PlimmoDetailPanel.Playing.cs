/*
 * Passes playback calls on to heard, which is null until a back has been made; until then the
 * calls do nothing and CurrentIsVoiceSequence gives false.
 */
namespace KivoroFramework;

// For whoever shows the card within something else.
public partial class PlimmoDetailPanel
{
    public OwnDetailURLMsg msg => shown?.OwnDetailURLMsg;

    public OwnDetailURLMsg.ShowOffDetail GetCurrentShowOff() => msg?.show_off_detail;

    public void StartPlay() => heard?.ReplayShowOff();

    public void PauseShowOff() => heard?.PauseShowOff();

    public bool CurrentIsVoiceSequence() => heard?.CurrentIsVoiceSequence() == true;

    public void SetBubbleActive(bool isShown) => heard?.SetBubbleActive(isShown);
}
