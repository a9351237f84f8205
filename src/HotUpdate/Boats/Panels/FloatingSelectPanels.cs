/*
 * Runs a lottery whose result comes from the server while the wheel is already turning. SetData
 * fills the pictures, starts the wheel and either takes a result the model already has or asks for
 * one, with retries. Select then tells the wheel where to stop, and once it rests the text names
 * the result and Tell records it. The two subclasses only supply labels, requests and descriptions
 * for roles and for voices.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Extension;

namespace KivoroFramework;

/// <summary>Shows what can be drawn, and which of it one got.</summary>
public abstract class FloatingSelectPanel<TRef, T> : UIPanelViewRef<TRef> where TRef : IPrefabRef where T : class
{
    /// <summary>
    /// Counts the first request too: at most three, one second apart.
    /// </summary>
    const int Tries = 3;
    const float BetweenTries = 1;

    protected FloatingMdu FloatingMdu { get; private set; }
    protected string FloatingId => FloatingMdu.Model.CurrentFloatingStateInfo?.FloatingId;
    /// <summary>
    /// Unlike FloatingId this does not allow for null, so the panel needs an environment with a
    /// campaign.
    /// </summary>
    protected string Campaign => FloatingMdu.Model.FloatingEnvironmentInfo.FloatingCampaignInfo.CampaignId;

    protected abstract Label Description { get; }
    protected abstract Image[] Pictures { get; }
    protected abstract FloatingSelectAnim Wheel { get; }

    /// <summary>Texts while it turns, and of the result.</summary>
    protected abstract (string Turning, string Result) Keys { get; }

    /// <summary>Whoever was asked has drawn with their yes.</summary>
    protected abstract T Drawn { get; }
    /// <summary>
    /// Implementations must answer in failure too, since retrying and giving up both hang on the
    /// callback.
    /// </summary>
    protected abstract void Draw(Action<Answer<T>> then);
    protected abstract (string Id, string Name, string Picture) Describe(T one);
    protected abstract void Tell(T drawn);

    /// <summary>
    /// Expects the module, the list of what can be drawn, and whether a result in the model may be
    /// used, in this order.
    /// </summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        FloatingMdu = (FloatingMdu)args[0];
        var all = (List<T>)args[1];
        Description.Text = LanguageManager.Instance.GetStringForKey(Keys.Turning);
        // Must run before Select, because it clears the final index; a result set earlier would be
        // lost and the wheel would turn on without end.
        Wheel.StartPick();
        // Stops at the shorter of the two, so a list of another length than the pictures does not
        // throw. The loads are not awaited and the wheel does not wait for them.
        for (int i = 0; i < Pictures.Length && i < all.Count; i++)
            _ = Pictures[i].LoadImageFromUrlAsync(Describe(all[i]).Picture, isShowDefaultImage: false);
        // Even when allowed, a result missing from the model is asked for.
        if ((bool)args[2] && Drawn is { } drawn)
            Select(all, drawn);
        else
            Draw(all, 1);
    }

    void Select(List<T> all, T drawn)
    {
        var (id, name, _) = Describe(drawn);
        // Attached before the wheel learns its index, so the end cannot pass unheard.
        Wheel.OnAnimationEnd += Life.Guard(() =>
        {
            Description.Text = LanguageManager.Instance.GetStringForKey(Keys.Result).Replace("%s", name);
            Tell(drawn);
        });
        // Compared by id, because the drawn object need not be the instance in the list. If none
        // matches, the index is -1, which the wheel takes as 0.
        Wheel.ChangeFinalIndex(all.FindIndex(one => Describe(one).Id == id));
    }

    void Draw(List<T> all, int tries) => Draw(answer =>
    {
        if (answer.IsGood)
        {
            Select(all, answer.Value);
        }
        else if (tries < Tries)
        {
            // The wheel keeps turning in the meantime, as it has no final index yet.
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
        UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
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
    protected override RoleInfo Drawn => FloatingMdu.Model.SelfRoleInfo;
    protected override void Draw(Action<Answer<RoleInfo>> then) => FloatingMdu.FloatingNet.GetFloatingDrawRoleInfo(Life, FloatingId, Campaign, then);
    protected override (string, string, string) Describe(RoleInfo one) => (one.RoleId, one.RoleName, one.RoleIcon);
    /// <summary>
    /// Runs only after the wheel has come to rest, so the finished flag stays untouched while the
    /// result is still open.
    /// </summary>
    protected override void Tell(RoleInfo drawn)
    {
        FloatingBusinessTrackHelper.ShowFloatingSelectCharacterPanelFinish(drawn.RoleId, FloatingId);
        (FloatingMdu.Model.SelfRoleInfo, FloatingMdu.Model.IsRoleDrawAnimFinished) = (drawn, true);
    }
}

public class FloatingSelectVoicePanel : FloatingSelectPanel<APP.FloatingSelectVoicePanelRef, VoiceCategory>
{
    protected override Label Description => viewRef.TxtDes;
    protected override Image[] Pictures => [viewRef.ImgVoice1, viewRef.ImgVoice2, viewRef.ImgVoice3];
    protected override FloatingSelectAnim Wheel => viewRef.FloatingSelectAnim;
    protected override (string, string) Keys => ("world_floating_matching_activity_voice_lottery_ing", "world_floating_matching_activity_voice_lottery_results");
    protected override VoiceCategory Drawn => FloatingMdu.Model.SelfVoiceCategory;
    protected override void Draw(Action<Answer<VoiceCategory>> then) => FloatingMdu.FloatingNet.GetFloatingVoiceDrawInfo(Life, FloatingId, Campaign, then);
    protected override (string, string, string) Describe(VoiceCategory one) => (one.VoiceId, one.VoiceName, one.VoiceIcon);
    protected override void Tell(VoiceCategory drawn)
    {
        FloatingBusinessTrackHelper.ShowFloatingSelectVoicePanelFinish(drawn.VoiceId, FloatingId);
        // Lets others know that the turning is over, not merely that the server has answered.
        FloatingMdu.Model.IsVoiceDrawAnimFinished = true;
    }
}
