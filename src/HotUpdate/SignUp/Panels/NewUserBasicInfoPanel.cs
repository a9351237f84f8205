using System;
using System.Collections.Generic;
using System.Globalization;
using App.KivoroFramework.Extension;
using static KivoroFramework.NewUserOnboardingNet;

namespace KivoroFramework;

/// <summary>Name, gender and birthday, which the person gives on the stage's card.</summary>
public partial class NewUserBasicInfoPanel : NewUserBasePanel<APP.NewUserBasicInfoPanelRef, NewUserBasicInfoNode>
{
    /// <summary>WaitingHideName: the name is kept, the keyboard still on its way down.</summary>
    public enum EProgress { Name = 1, Gender, Birthday, BirthdayEnd, WaitingHideName }

    const int Throttle = 300, TurnDegrees = 180;
    const float Ready = 1, NotReady = .32f;

    [Runtime] EProgress _CurrentProgress = EProgress.Name;
    [Runtime] EGender _CurrentGender = EGender.None;
    [Runtime] string _CurrentBirthday = "", _CurrentInputText = "";
    [Runtime] bool isLoading;

    NewUserEffect Effect => NewUserMdu.NewUserEffect;

    string PageName => _CurrentProgress switch
    {
        EProgress.Gender => "PageGenderChoose",
        EProgress.Birthday or EProgress.BirthdayEnd => "PageAgeChoose",
        _ => "PageNickName",
    };

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.BackBtn.OnClick.AddThrottleListener(OnClickBackBtn, Throttle);
        viewRef.NextStepBtn.OnClick.AddThrottleListener(OnClickNextStep, Throttle);
        Effect.ClickName = OnClickNameRootBtn;
        Effect.ClickNameOutside = OnClickBGBtn;
        Effect.OnGenderSelectionChanged = OnReceiveNewUserSelectGender;
        Effect.OnBirthdaySelectionChanged = OnReceiveNewUserSelectBirthday;
        StartInput();
        ShowLoading(false);
        EnterStep(EProgress.Name);
    }

    public override void OnClose()
    {
        EndInput();
        if (Effect != null)
        {
            Effect.ClickName = Effect.ClickNameOutside = null;
            Effect.OnGenderSelectionChanged = null;
            Effect.OnBirthdaySelectionChanged = null;
        }
        base.OnClose();
    }

    void EnterStep(EProgress step)
    {
        _CurrentProgress = Effect._CurrentProgress = step;
        if (step <= EProgress.Birthday)
            BusinessTrackHelper.ExposePage(Track());
        switch (step)
        {
            case EProgress.Name: Effect.PlayNickNameAnim(); break;
            case EProgress.Gender: Effect.PlayGenderAnim(); break;
            case EProgress.Birthday: Effect.PlayBirthdayAnimEnter(NewUserMdu.Model.GetBirthdayOrder(), Born); break;
        }
        UpdateUIState();
    }

    /// <param name="isRefused">The server didn't want that name.</param>
    void UpdateUIState(bool isRefused = false)
    {
        bool isReady = !isRefused && _CurrentProgress switch
        {
            EProgress.Name => _CurrentInputText.Trim() != "",
            EProgress.Gender => _CurrentGender != EGender.None,
            EProgress.Birthday => _CurrentBirthday != "",
            _ => false,
        };
        var face = viewRef.NextStepBtn.Get<Image>();
        face.Color = face.Color.WithAlpha(isReady ? Ready : NotReady);
        viewRef.BackBtn.SceneObject.SetActive(_CurrentProgress <= EProgress.Birthday);
    }

    void ShowLoading(bool shown)
    {
        isLoading = shown;
        viewRef.NextText.SetActive(!shown);
        viewRef.ImageLoading.SetActive(shown);
    }

    void Update()
    {
        if (isLoading)
            viewRef.ImageLoading.Transform.LocalEuler = new(0, 0, -TurnDegrees * (float)Time.Now % 360);
    }

    public void OnClickNextStep()
    {
        if (isLoading)
            return;
        RestWheels();
        switch (_CurrentProgress)
        {
            case EProgress.Name when _CurrentInputText.Trim() == "":
                UIManager.Instance.ShowMessageWithKey("signinup_register_noname_guide");
                break;
            case EProgress.Name:
                BusinessTrackHelper.ClickWidget(Track("next_card"));
                SaveName();
                break;
            case EProgress.Gender when _CurrentGender == EGender.None:
                UIManager.Instance.ShowMessageWithKey("signinup_register_nogender_guide");
                break;
            case EProgress.Gender:
                BusinessTrackHelper.ClickWidget(Track("next_card"));
                EnterStep(EProgress.Birthday);
                break;
            case EProgress.Birthday when _CurrentBirthday == "":
                UIManager.Instance.ShowMessageWithKey("signinup_register_nobirthday_guide");
                break;
            case EProgress.Birthday:
                if (IsPassCheckBirthdayValidUnder16(RequestNextNet))
                    RequestNextNet();
                break;
        }
    }

    /// <summary>What shows is the birthday, though a wheel may still turn.</summary>
    void RestWheels()
    {
        if (_CurrentProgress == EProgress.Birthday && Effect.numberWheelController != null)
            Effect.numberWheelController.Rest();
    }

    void SaveName()
    {
        ShowLoading(true);
        string name = _CurrentInputText.Trim();
        NewUserMdu.Net.RequestUpdateUserInfo(NewUserMdu.Net.CreateNameDic(name), user =>
        {
            typed.Forget();
            user.Name = _CurrentInputText = name;
            isCanChangeInputText = false;
            NewUserMdu.Model.SetBasicUserModel(user);
            _CurrentProgress = Effect._CurrentProgress = EProgress.WaitingHideName;
            HideInputWidget(EnterGender);
        }, error =>
        {
            ShowLoading(false);
            UpdateUIState(isRefused: (int)error.code is >= 400 and < 500);
        });
    }

    /// <summary>The keyboard's way down and the phone app's answer both lead here; the first one counts.</summary>
    void EnterGender()
    {
        if (_CurrentProgress != EProgress.WaitingHideName)
            return;
        SaveNickNameToEffect();
        ShowLoading(false);
        EnterStep(EProgress.Gender);
    }

    public void OnReceiveNewUserSelectGender(int index, SceneObject choice)
    {
        _CurrentGender = (EGender)index;
        UpdateUIState();
    }

    public void OnReceiveNewUserSelectBirthday(int year, int month, int day)
    {
        if (_CurrentProgress != EProgress.Birthday)
            return;
        // While the month turns, the day may not be one of it.
        _CurrentBirthday = $"{year:D4}-{month:D2}-{day:D2}";
        UpdateUIState();
    }

    /// <summary>Null until the wheels have been turned.</summary>
    DateTime? Born => DateTime.TryParseExact(_CurrentBirthday, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var born) ? born : null;

    /// <summary>Whether the flow goes on at once; a teenager confirms first.</summary>
    bool IsPassCheckBirthdayValidUnder16(Action confirm)
    {
        if (Born is not { } born)
        {
            YLog.Error("Invalid birthday format: " + _CurrentBirthday);
            return false;
        }
        var (today, model) = (Time.Local.Date, NewUserMdu.Model);
        int age = today.Year - born.Year - (today.Month < born.Month || today.Month == born.Month && today.Day < born.Day ? 1 : 0);
        int least = model.GetMinRegisterAge();
        if (age < least)
        {
            UIManager.Instance.CreateCommonDialog().SetTitle(Words("signinup_register_birthdaypage_popoup_title", least))
                .SetContentKey("signinup_register_birthdaypage_popoup_content")
                .SetPositiveTextKey("global_popupbutton_general_center_ok").SetShowCancel(false).Show();
            BusinessTrackHelper.ViewDialog(Track("under_16").SetParam("birthday_under16", _CurrentBirthday));
            NewUserMdu.Net.RequestUnder16YearLoginPath(NewUserMdu.Params.UserId, _CurrentBirthday);
            return false;
        }
        model.RegisterAge = age;
        if (!model.IsTeenager())
            return true;
        UIManager.Instance.CreateCommonDialog().SetTitle(Words("signinup_register_birthdaypage_popoup_content_below16age", age))
            .SetContentKey("signinup_register_birthdaypage_popoup_title_below16age")
            .SetPositiveTextKey("global_popupbutton_general_center_confirm").SetPositiveCallBack(confirm)
            .SetNegativeTextKey("global_operate_general_modify").SetShowCancel(false).Show();
        BusinessTrackHelper.ViewDialog(Track("teenager_card").SetParam("birthday_under16", _CurrentBirthday));
        return false;
    }

    void RequestNextNet()
    {
        ShowLoading(true);
        int gender = _CurrentGender switch { EGender.Female => 2, EGender.Male => 1, EGender.Other => 3, _ => 0 };
        var facts = NewUserMdu.Net.CreateGenderBirthdayDic(gender, _CurrentBirthday);
        NewUserMdu.Net.RequestUpdateUserInfo(facts, _ =>
        {
            facts["is_teenager"] = NewUserMdu.Model.IsTeenager() ? 1 : 0;
            NewUserHelper.SendNativeCompleteBasicInfo(facts);
            ShowLoading(false);
            var user = NewUserMdu.Model.GetBasicUserModel();
            (user.Gender, user.Birthday) = (gender, _CurrentBirthday);
            BusinessTrackHelper.ClickWidget(Track("next_card"));
            viewRef.NextStepBtn.SceneObject.SetActive(false);
            EnterStep(EProgress.BirthdayEnd);
            CurrentNode?.PushNextNode();
        }, _ => ShowLoading(false));
    }

    public void OnClickBackBtn()
    {
        if (isLoading)
            return;
        BusinessTrackHelper.ClickWidget(Track("go_back"));
        if (_CurrentProgress != EProgress.Name)
        {
            StepBack();
            return;
        }
        // Nothing has been told that could be forgotten.
        if (_CurrentInputText.Trim() == "")
        {
            Leave();
            return;
        }
        BusinessTrackHelper.ViewDialog(Track("goto_login"));
        UIManager.Instance.CreateCommonDialog().SetTitleKey("content_post_exit_popup_title")
            .SetContentKey("signinup_register_backpop_confirm_explain")
            .SetPositiveTextKey("content_post_exit_popup_confirm").SetNegativeTextKey("global_popupbutton_general_center_think")
            .SetShowCancel(false)
            .SetPositiveCallBack(() =>
            {
                BusinessTrackHelper.ClickDialog(Track("goto_login").SetActionID("ensure"));
                Leave();
            })
            .SetNegativeCallBack(() => BusinessTrackHelper.ClickDialog(Track("goto_login").SetActionID("cancel"))).Show();
    }

    void Leave()
    {
        NativeManager.SendNativeService(NativeServiceUtil.NativeAccountService, "nativeLogout", new Dictionary<string, object> { ["clean_cache"] = true });
        CurrentNode?.Pop();
    }

    /// <summary>From the birthday to the gender, from there to the name. What was chosen stays.</summary>
    void StepBack()
    {
        RestWheels();
        if (_CurrentProgress == EProgress.Birthday)
            Effect.PlayBirthdayAnimBack();
        else
            Effect.PlayGenderAnimBack();
        _CurrentProgress = Effect._CurrentProgress = _CurrentProgress == EProgress.Birthday ? EProgress.Gender : EProgress.Name;
        BusinessTrackHelper.ExposePage(Track());
        UpdateUIState();
    }

    BusinessTrackHelper.Builder Track(string card = null)
    {
        var event_ = new BusinessTrackHelper.Builder().SetPage(PageName);
        return card == null ? event_ : event_.SetCard(card);
    }

    static string Words(string key, int number) =>
        App.Common.Localization.LanguageManager.Instance.StringFormat(key, number.ToString(CultureInfo.InvariantCulture));
}
