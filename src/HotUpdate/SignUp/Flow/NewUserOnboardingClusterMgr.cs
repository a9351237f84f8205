/*
 * Loads the stage, a prefab with the effects, and builds the one NewUserOnboardingMdu on top of
 * it. CreateMdu returns a sign-up that is there, shares a load that runs, or starts a new one. The
 * load's callback fills in the stage's texts, creates the sign-up and completes the task.
 * DisposeMdu undoes this and may come in the middle of a load, which then finds itself outdated.
 */
using System.Threading.Tasks;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Holds the one sign-up that can run, and the stage that it plays on.</summary>
public class NewUserOnboardingClusterMgr : Singleton<NewUserOnboardingClusterMgr>
{
    const string StagePath = "Assets/GameRes/Prefab/Scene/NewUser/NewUserEffect.prefab";

    NewUserOnboardingMdu _currentMdu;
    /// <summary>
    /// Set only while a load runs. It also tells one load from another, as each makes its own.
    /// </summary>
    TaskCompletionSource<NewUserOnboardingMdu> _createMduCompletionSource;
    SkinGamePrefab _newUserEffectSkinGamePrefab;

    public NewUserEffect NewUserEffect { get; private set; }

    /// <summary>Null when the stage can't be had. Whoever asks while one is made gets the same.</summary>
    public Task<NewUserOnboardingMdu> CreateMdu(NewUserOnboardingParams parameters)
    {
        // Parameters count only for the call that starts the load; the later ones get the sign-up
        // made with the first.
        if (_currentMdu != null)
        {
            YLog.Debug("NewUserOnboardingMdu is there already");
            return System.Threading.Tasks.Task.FromResult(_currentMdu);
        }
        if (_createMduCompletionSource != null)
            return _createMduCompletionSource.Task;
        var made = _createMduCompletionSource = new();
        SkinGamePrefabMgr.Instance.Create<SkinGamePrefab>(0, StagePath, default, stage =>
        {
            // DisposeMdu has run in the meantime, and perhaps another CreateMdu. Nobody owns this
            // stage, so it is removed, and the fields are left to the newer load. Those who waited
            // got null already.
            if (_createMduCompletionSource != made)
            {
                if (stage != null)
                    stage.SetDead(0, 0);
                return;
            }
            if (stage != null && FillEffectData(stage))
            {
                _currentMdu = new();
                _currentMdu.Init(parameters, NewUserEffect);
            }
            // Cleared before SetResult, because the code that awaits the task can run inside that
            // call and may ask again. After a failure it then starts a new load.
            _createMduCompletionSource = null;
            NewUserBgmPanel.HideBGImage();
            made.SetResult(_currentMdu);
        }, E_ResLoadType.Async, 0);
        // Taken from the local, as the callback may have cleared the field already.
        return made.Task;
    }

    bool FillEffectData(SkinGamePrefab stage)
    {
        // Kept before the check, so that DisposeMdu can remove even a stage that lacks its
        // NewUserEffect.
        _newUserEffectSkinGamePrefab = stage;
        NewUserEffect = stage.Get<NewUserEffect>();
        if (NewUserEffect == null)
        {
            YLog.Error("NewUserOnboardingMdu OnResourceLoaded CreateMdu Fail!!!! Because null==NewUserEffect~~");
            return false;
        }
        stage.SceneObject.Name = "NewUserEffect";
        stage.isUsePool = false;
        Game.NewUserOnBoardingWorld.SetWorldParent(stage.SceneObject);
        var words = LanguageManager.Instance;
        NewUserEffect.SetNickName(words.GetStringForKey("signinup_register_fullnamepage_top_title"), "");
        NewUserEffect.SetGender(
            words.GetStringForKey("global_user_gender_female"), words.GetStringForKey("global_user_gender_male"),
            words.GetStringForKey("global_user_gender_secret"));
        NewUserEffect.SetBirthdayTitle(
            words.GetStringForKey("global_user_date_day"), words.GetStringForKey("global_user_date_month"),
            words.GetStringForKey("global_user_date_year"));
        return true;
    }

    /// <summary>
    /// Works before, during and after a load. Waiting callers get null, and the sign-up ends before
    /// the stage that it plays on is removed.
    /// </summary>
    public void DisposeMdu()
    {
        _createMduCompletionSource?.TrySetResult(null);
        _createMduCompletionSource = null;
        _currentMdu?.Dispose();
        _currentMdu = null;
        if (_newUserEffectSkinGamePrefab != null)
            _newUserEffectSkinGamePrefab.SetDead(0, -1);
        _newUserEffectSkinGamePrefab = null;
        NewUserEffect = null;
        NewUserTASingleton.Instance.DestroyAllAvatar();
    }
}
