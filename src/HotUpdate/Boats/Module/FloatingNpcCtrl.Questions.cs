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
    public void Ask(Lifetime life, string key, float seconds, Action yes = null, Action no = null) => life.Play(async () =>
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
            LanguageManager.Instance.GetStringForKey(key), null, null, seconds, false, false,
            yes == null ? [] : [(Picture("x"), life.Guard(no ?? (() => { }))), (Picture("sure"), life.Guard(yes))]);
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

    /// <summary>Nothing more is to be said.</summary>
    public void Leave()
    {
        asked++;
        if (NpcMod != null && NpcMod.LocalScale != default)
            Life.Play(() => PlayAnimaFlyOut(FloatingConst.NpcFlySpeed));
    }
}
