using System;
using System.Linq;
using App.Common.Localization;
using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

/// <summary>The wait for the first avatar: the server chooses a look by the answers, the avatar puts it on and steps out.</summary>
public class NewUserGenerateAvatarPanel : NewUserBasePanel<APP.NewUserGenerateAvatarPanelRef, NewUserGenerateAvatarNode>
{
    const string _firstAnimAssetId = "251209101217100100007110", _secondAnimAssetId = "251209101403100100000610";
    const float BarEnd = 4, BarStart = .1f, LongestWait = 10, LeastWait = 1.6f;
    const int Tags = 3;

    static readonly string[] usualTags =
    [
        "onboard_register_account_question1_option2_tag5", "onboard_register_account_question4_option1_tag5",
        "onboard_register_account_question3_option1_tag3",
    ];

    [Runtime] AssetListModel look;
    [Runtime] long _startAvatarWaitingTime;
    [Runtime] bool isAskingLook, isDressed, isPresented;
    [Runtime] double began;
    [Runtime] Tween bar;
    [Runtime] Routine wait;

    bool HasTones => NewUserMdu.Model.SkinToneColorInfoList != null;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        began = Time.Now;
        NewUserMdu.NewUserEffect.PlayAvatarGenerating();
        viewRef.GeneratingFailBtn.OnClick.Add(Retry);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageNewUserImagePending"));
        // The avatar takes a frame of its own.
        Life.AfterFrames(2, () =>
        {
            NewUserMdu.NewUserView.CreateDefaultAvatar();
            Ask();
        });
    }

    public override void OnClose()
    {
        bar?.Kill();
        base.OnClose();
    }

    void Retry()
    {
        BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage("PageNewUserImageFail").SetActionID("retry"));
        Ask();
    }

    /// <summary>For whatever is still missing.</summary>
    void Ask()
    {
        _startAvatarWaitingTime = TimeUtility.GetTimeStamp();
        ShowFailed(false);
        viewRef.SliderRoundImg.MaxValue = BarEnd;
        viewRef.SliderRoundImg.Interactable = false;
        viewRef.SliderRoundImg.Value = BarStart;
        UpdateSliderValue(3, 2);
        wait?.Stop();
        wait = Life.After(LongestWait, () => ShowFailed(isAskingLook || !HasTones));
        if (look == null && !isAskingLook)
            AskLook();
        if (!HasTones)
            NewUserMdu.Net.InitSkinToneNet(tones =>
            {
                NewUserMdu.Model.SkinToneColorInfoList = tones;
                EnterSkinToneUI();
            }, () => ShowFailed(true));
    }

    void AskLook()
    {
        (isAskingLook, isDressed) = (true, false);
        var asking = Life.Part();
        NewUserMdu.Net.ReqAssetsList(asking, NewUserMdu.Model.AnswerDic, answer =>
        {
            (isAskingLook, look) = (false, answer);
            NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.UnCompleteDressUp);
            NewUserMdu.NewUserView.UpdateDressUpAsset(look, Dressed, Dressed);
        }, () =>
        {
            // Nobody who goes on in plain clothes is dressed anew later.
            asking.End();
            isAskingLook = false;
            NewUserMdu.NewUserView.UpdateDressUpAsset(null, Dressed, Dressed);
        });
    }

    void Dressed()
    {
        isDressed = true;
        // The capsule shakes at least once.
        Life.After(MathF.Max(0, LeastWait - (float)(Time.Now - began)), EnterSkinToneUI);
    }

    void ShowFailed(bool failed)
    {
        if (isPresented)
            return;
        viewRef.GeneratingFailBtn.SceneObject.SetActive(failed);
        viewRef.GeneratingFailText.SetActive(failed);
        viewRef.GeneratingText.SetActive(!failed);
        viewRef.SliderRoundImg.SceneObject.SetActive(!failed);
    }

    void EnterSkinToneUI()
    {
        if (!isDressed || !HasTones || isPresented)
            return;
        isPresented = true;
        var view = NewUserMdu.NewUserView;
        view.ReadyAvatar();
        var tags = look?.tag_list;
        var event_ = new BusinessTrackHelper.Builder().SetPage("PageNewUserImage");
        for (int i = 0; i < Tags; i++)
            event_.SetParam("tag" + (i + 1), tags?.ElementAtOrDefault(i)?.tag_id ?? "");
        event_.SetParam("is_abnormal", view.IsWhiteShort ? 1 : 0).SetDurationTime(TimeUtility.GetTimeStamp() - _startAvatarWaitingTime);
        BusinessTrackHelper.ExposePage(event_);
        string[] words = [.. Enumerable.Range(0, Tags).Select(i =>
            tags == null ? LanguageManager.Instance.GetStringForKey(usualTags[i]) : tags.ElementAtOrDefault(i)?.tag_name ?? "")];
        NewUserMdu.NewUserEffect.PlayAvatarReady(words[0], words[1], words[2]);
        view.PlayAnim(_firstAnimAssetId, 1, () => view.PlayAnim(_secondAnimAssetId, -1, null));
        UpdateSliderValue(BarEnd, 0);
        // The next panel takes a frame of its own.
        Life.AfterFrames(2, () => CurrentNode?.PushNextNode());
    }

    void UpdateSliderValue(float to, float seconds)
    {
        bar?.Kill();
        var slider = viewRef.SliderRoundImg;
        bar = Tween.Between(slider.Value, to, seconds, value => slider.Value = value).SetTarget(slider);
    }
}
