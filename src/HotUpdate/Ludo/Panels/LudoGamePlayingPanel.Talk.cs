/*
 * Wires up the keyboard, conversation, volume, microphone and gesture buttons around the board.
 * AwakeTalk subscribes once and fetches the gestures; a pick there comes back through Act, which
 * sends it and closes the dialog.
 */
using App.Data.Models;
using KivoroGame;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// What one says and does beside the game.
public partial class LudoGamePlayingPanel
{
    const string Actions = "api/proxy/economy-go/asset/getgamechatasset";

    static readonly Color silent = Color.Parse("#FFFFFF"), speaking = Color.Parse("#F2776B"), ink = Color.Parse("#3B2A3A");

    GameRoomMgr Room => CurrentNode.LudoMdu.GameRoomMgr;

    void AwakeTalk()
    {
        viewRef.BtnInput.OnClick.Add(() => CurrentNode.LudoMdu.CtrlGroup.MessageCtrl.OpenKeyBoard());
        viewRef.TogIMMessage.OnClick.Add(() => Room.ShowConversation());
        viewRef.BtnMusic.OnClick.Add(LudoVolumeCtr.ShowVolumeSettingPage);
        // Asks for the opposite of the present state; the button is coloured from the answer, not
        // from the tap.
        viewRef.TogMic.OnClick.Add(() => Room.MuteAudio(!Room.IsMute, this.Life.Guard<bool>(ShowMicrophone)));
        viewRef.ActionBtn.OnClick.Add(() => viewRef.ActionDialog.MoveActionDialog(!viewRef.ActionDialog.SceneObject.ActiveSelf));
        // The bar gives way while the keyboard is up. A message without a height counts as 0 and
        // brings the bar back.
        this.Life.HearHost("kKeyboardAndInputBarHeightUpdate", body => viewRef.TalkBar.SetActive(((int?)JObject.Parse(Json.TextOf(body))["height"] ?? 0) < 1));
        this.Life.Fetch<CommonAnimAssetListMsg>(Actions, new { last_id = 0 }, answer =>
        {
            // Without a good answer the dialog gets no gestures, and nothing here asks again.
            if (answer.IsGood)
                viewRef.ActionDialog.InitData(answer.Value, Act);
        });
    }

    void Act(string asset, string node)
    {
        Room.SendAnimMsg(asset, node);
        viewRef.ActionDialog.MoveActionDialog(false);
    }

    void ShowMicrophone(bool isOn)
    {
        viewRef.TogMic.Get<Image>().Color = isOn ? speaking : silent;
        viewRef.TogMic.Transform.Find("Sign").Get<Image>().Color = isOn ? silent : ink;
    }
}
