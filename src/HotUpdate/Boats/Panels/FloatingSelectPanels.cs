using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Extension;

namespace KivoroFramework;

/// <summary>Shows what can be drawn, and which of it one got.</summary>
public abstract class FloatingSelectPanel<TRef, T> : UIPanelViewRef<TRef>, IModulePanel where TRef : IPrefabRef
{
    const int Tries = 3;
    const float BetweenTries = 1, Shown = 1.6f;

    protected FloatingMdu FloatingMdu { get; private set; }
    protected string FloatingId => FloatingMdu.Model.CurrentFloatingStateInfo?.FloatingId;

    protected abstract Label Description { get; }
    protected abstract Image[] Pictures { get; }
    protected abstract FloatingSelectAnim Wheel { get; }

    /// <summary>Texts while it turns, and of the result.</summary>
    protected abstract (string Turning, string Result) Keys { get; }

    void IModulePanel.SetModule(object module) => FloatingMdu = module as FloatingMdu ?? FloatingMdu;

    protected abstract void AskForAll(Action<Answer<List<T>>> then);
    protected abstract void Draw(Action<Answer<T>> then);
    protected abstract (string Id, string Name, string Picture) Describe(T one);
    protected abstract void Tell(T drawn);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Description.Text = LanguageManager.Instance.GetStringForKey(Keys.Turning);
        Wheel.StartPick();
        AskForAll(answer =>
        {
            if (!answer.IsGood)
            {
                GiveUp();
                return;
            }
            for (int i = 0; i < Pictures.Length && i < answer.Value.Count; i++)
                _ = Pictures[i].LoadImageFromUrlAsync(Describe(answer.Value[i]).Picture, isShowDefaultImage: false);
            Draw(answer.Value, 1);
        });
    }

    void Draw(List<T> all, int tries) => Draw(answer =>
    {
        if (answer.IsGood)
        {
            var drawn = Describe(answer.Value);
            Wheel.OnAnimationEnd += Life.Guard(() => Show(answer.Value, drawn.Name));
            Wheel.ChangeFinalIndex(all.FindIndex(one => Describe(one).Id == drawn.Id));
        }
        else if (tries < Tries)
        {
            Life.After(BetweenTries, () => Draw(all, tries + 1));
        }
        else
        {
            GiveUp();
        }
    });

    void GiveUp()
    {
        Close();
        FloatingMdu.FloatingCtrlGroup.FloatingCampaignCtrl.GiveUp();
    }

    void Show(T drawn, string name)
    {
        Description.Text = LanguageManager.Instance.GetStringForKey(Keys.Result).Replace("%s", name);
        Life.After(Shown, () =>
        {
            Close();
            Tell(drawn);
        });
    }

    /// <summary>Who leaves it early has no part, and the other one waits.</summary>
    public override bool OnEscape() => true;
}

public class FloatingSelectCharacterPanel : FloatingSelectPanel<APP.FloatingSelectCharacterPanelRef, RoleInfo>
{
    protected override Label Description => viewRef.TxtDes;
    protected override Image[] Pictures => [viewRef.ImgRole1, viewRef.ImgRole2, viewRef.ImgRole3, viewRef.ImgRole4, viewRef.ImgRole5];
    protected override FloatingSelectAnim Wheel => viewRef.FloatingSelectAnim;
    protected override (string, string) Keys => ("world_floating_matching_activity_couple_lottery_ing", "world_floating_matching_activity_couple_lottery_results");
    protected override void AskForAll(Action<Answer<List<RoleInfo>>> then) => FloatingMdu.FloatingNet.GetFloatingRoleInfo(Life, then);
    protected override void Draw(Action<Answer<RoleInfo>> then) => FloatingMdu.FloatingNet.GetFloatingDrawRoleInfo(Life, FloatingId, then);
    protected override (string, string, string) Describe(RoleInfo one) => (one.RoleId, one.RoleName, one.RoleIcon);
    protected override void Tell(RoleInfo drawn) => FloatingMdu.FloatingCtrlGroup.FloatingCampaignCtrl.Drawn(drawn);
}

public class FloatingSelectVoicePanel : FloatingSelectPanel<APP.FloatingSelectVoicePanelRef, VoiceCategory>
{
    protected override Label Description => viewRef.TxtDes;
    protected override Image[] Pictures => [viewRef.ImgVoice1, viewRef.ImgVoice2, viewRef.ImgVoice3];
    protected override FloatingSelectAnim Wheel => viewRef.FloatingSelectAnim;
    protected override (string, string) Keys => ("world_floating_matching_activity_voice_lottery_ing", "world_floating_matching_activity_voice_lottery_results");
    protected override void AskForAll(Action<Answer<List<VoiceCategory>>> then) => FloatingMdu.FloatingNet.GetFloatingVoiceCategory(Life, then);
    protected override void Draw(Action<Answer<VoiceCategory>> then) => FloatingMdu.FloatingNet.GetFloatingVoiceDrawInfo(Life, FloatingId, then);
    protected override (string, string, string) Describe(VoiceCategory one) => (one.VoiceId, one.VoiceName, one.VoiceIcon);
    protected override void Tell(VoiceCategory drawn) => FloatingMdu.FloatingCtrlGroup.FloatingCampaignCtrl.Drawn(drawn);
}
