using System;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;

// What the seagull asks. It comes flying when it has something to say, and stays.
public partial class FloatingNpcCtrl
{
    const string Buttons = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_floating_sprites/floating_btn_";

    AssetHandleWrapperPool pictures;
    int asked;

    /// <summary>It has been said and not answered yet.</summary>
    public bool IsSpeaking => _commonChatBubbleItem != null && _commonChatBubbleItem.SceneObject.ActiveSelf;

    /// <param name="yes">Null for what needs no answer.</param>
    /// <param name="hidden">When it has been read, or its time is over.</param>
    public void Ask(Lifetime life, string key, float seconds, Action yes = null, Action no = null, Action hidden = null) => life.Play(async () =>
    {
        int mine = ++asked;
        if (NpcMod == null || NpcMod.LocalScale == default)
        {
            await ShowNpc();
            await PlayAnimaFlyIn(-1, FloatingConst.NpcFlySpeed, true);
        }
        if (life.HasEnded || mine != asked)
            return;
        ShowMessage(
            LanguageManager.Instance.GetStringForKey(key), null, hidden == null ? null : life.Guard(hidden), seconds, false, false,
            yes == null ? [] : [(Picture("x"), life.Guard(no ?? (() => { }))), (Picture("sure"), life.Guard(yes))]);
        // It goes with whoever wants to know, unless something else is being said by then.
        var said = hiding;
        life.OnEnd(() =>
        {
            if (hiding == said)
                HideMessage();
        });
    });

    Sprite Picture(string name)
    {
        if (pictures == null)
        {
            pictures = new();
            Life.OnEnd(pictures.Destroy);
        }
        return pictures.LoadAssetSync<Sprite>($"{Buttons}{name}.png");
    }

    /// <summary>Calls out what is on. A tap tells more, if there is more to tell.</summary>
    public void Advertise(string key, Action onTap, float seconds, bool pulse)
    {
        bool isMore = Model.FloatingActivityDesDialogMsg != null;
        ShowMessage(LanguageManager.Instance.GetStringForKey(key), isMore ? onTap : null, null, seconds, false, pulse);
        Part("ImgDownArrow").SetActive(false);
        Part("ImgRightArrow").SetActive(isMore);
    }

    /// <summary>Other voices are of use only to those who speak.</summary>
    public void FollowRoute(int routeType) => Life.Play(async () =>
    {
        HideMessage();
        if (routeType == FloatingConst.Text)
        {
            await PlayAnimaFlyOut(FloatingConst.NpcFlySpeed);
            return;
        }
        await ShowNpc();
        await PlayAnimaFlyIn(-1, FloatingConst.NpcFlySpeed, false);
    });
}
