using System.Collections;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Newtonsoft.Json.Linq;
using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

/// <summary>The avatar stands there; the person chooses its skin tone, and with Continue it is theirs.</summary>
public class NewUserSkinToneUIPanel : NewUserBasePanel<APP.NewUserSkinToneUIPanelRef, NewUserChooseSkinColorNode>
{
    const string PageName = "PageChooseAvatar", ImagePage = "PageNewUserImage";
    const float ContentAfter = 1, TurnDegrees = 360, PicturesAfter = .8f, PicturesWait = 30;

    static readonly List<string> pictures = ["a_pose_path", "head_path", "empty_state_path", "has_state_path", "sit_state_path"];

    [Runtime] SceneObject colorItemPrefab;
    [Runtime] Color_info _selectedColorProperty, photographedTone;
    [Runtime] System.Threading.Tasks.Task<ServiceBusCaller.Result> photographs;
    [Runtime] Routine photographing;
    [Runtime] bool _isCircling, isPreSaving;

    ET_Avatar Avatar => NewUserMdu.NewUserView.GetAvatar;

    public override void OnAwake()
    {
        base.OnAwake();
        colorItemPrefab = viewRef.ColorItemLayoutRoot.GetChild(0).SceneObject;
        colorItemPrefab.SetActive(false);
        foreach (var unused in new Component[] { viewRef.SuitScrollRect, viewRef.ChangeLoadingLayoutElement })
            unused.SceneObject.SetActive(false);
        viewRef.ContinueBtn.OnClick.Add(OnClickContinueBtn);
        viewRef.FirstPanel.SceneObject.SetActive(false);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(PageName));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        ShowSaving(false);
        PreReqSaveProfile();
        FillColor(NewUserMdu.Model.SkinToneColorInfoList ?? []);
        Life.After(ContentAfter, () =>
        {
            viewRef.FirstPanel.SceneObject.SetActive(true);
            NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.UnCompleteSkinColor);
        });
    }

    void FillColor(List<(string ThumbPath, Color_info Color)> colours)
    {
        viewRef.TglColorGroup.AllowSwitchOff = true;
        ColorItem first = null;
        foreach (var (_, colour) in colours)
        {
            var cell = EngineObject.Instantiate(colorItemPrefab, viewRef.ColorItemLayoutRoot);
            cell.SetActive(true);
            var item = new ColorItem(cell, colour, OnClickSelectedColor, viewRef.TglColorGroup);
            first ??= item;
        }
        first?.Choose();
        viewRef.ContinueBtn.Interactable = first != null;
    }

    public void OnClickSelectedColor(Color_info colour)
    {
        viewRef.TglColorGroup.AllowSwitchOff = false;
        if (_selectedColorProperty == colour)
            return;
        _selectedColorProperty = colour;
        NewUserMdu.NewUserView.WaitForAvatarReadyAndSetColor(colour);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(ImagePage).SetActionID("complexion"));
        // Taken while the person looks, they are ready when they go on.
        photographing?.Stop();
        photographing = Life.After(PicturesAfter, TakePictures);
    }

    void TakePictures()
    {
        photographedTone = _selectedColorProperty;
        photographs = SnapshotService.Instance.StartSnapshotDressUp((Avatar.GetCom<CM_DressUp>().data.DeepClone(), new SnapshotRequestBean { snapImages = pictures }));
    }

    /// <summary>Null as long as there are none.</summary>
    SnapshotResponseBean Photographed => photographs.IsCompletedSuccessfully && photographs.Result.Value is SnapshotResponseBean { success: true } taken ? taken : null;

    void Update()
    {
        if (_isCircling)
            viewRef.AnswerLoadingImage.Transform.LocalEuler = new(0, 0, -TurnDegrees * (float)Time.Now % 360);
    }

    void ShowSaving(bool saving)
    {
        _isCircling = saving;
        viewRef.Mask.SetActive(saving);
        viewRef.AnswerLoadingImage.SetActive(saving);
        viewRef.ContinueText.SceneObject.SetActive(!saving);
    }

    Dictionary<string, object> GetSaveDressUpInfo(bool isFinal, out Equipments record)
    {
        var usual = DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass().property_list;
        var outfits = usual.dress.Keys.ToDictionary(state => state, state => GameUtility.CreateDressUp(state, usual, false));
        var groups = new Dictionary<string, DressupGroupInfo>();
        var body = SpaceDressup.GetSaveDressupInfo(
            GameUtility.Normal, Avatar, outfits, state => groups.TryGetValue(state, out var group) ? group : groups[state] = new(), NewUserMdu.Params.UserId, null, out record);
        body["finish_register"] = isFinal ? 1 : 0;
        return body;
    }

    /// <summary>Whoever leaves now has at least these clothes.</summary>
    void PreReqSaveProfile()
    {
        isPreSaving = true;
        NewUserMdu.Net.StartSaveProfile(GetSaveDressUpInfo(false, out _), (isSaved, _, _) =>
        {
            isPreSaving = false;
            YLog.Debug("the first clothes are saved: " + isSaved);
        });
    }

    public void OnClickContinueBtn()
    {
        if (_isCircling)
            return;
        if (_selectedColorProperty == null)
        {
            YLog.Error("SkinTone | OnBtnSaveClick error, _selectedColorProperty or _selectedDressUpUIItemInfo is null!");
            return;
        }
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(ImagePage).SetActionID("go"));
        ShowSaving(true);
        Life.Run(SaveWorkFlow());
    }

    /// <summary>The button turns until the next page takes over, or until the person can try again.</summary>
    IEnumerator SaveWorkFlow()
    {
        photographing?.Stop();
        if (photographedTone != _selectedColorProperty || photographs.IsCompleted && Photographed == null)
            TakePictures();
        double until = Time.Now + PicturesWait;
        while (!photographs.IsCompleted && Time.Now < until)
            yield return null;
        if (Photographed is not { } taken)
        {
            Fail("2222", "Avatar SnapShot is fail!");
            yield break;
        }
        if (string.IsNullOrEmpty(taken.has_state_path))
            taken.has_state_path = taken.empty_state_path;
        // The server must not get the first clothes after the last ones.
        while (isPreSaving)
            yield return null;
        NewUserMdu.Net.StartSaveProfile(GetSaveDressUpInfo(true, out var record), (isSaved, time, error) =>
        {
            if (isSaved)
                Finish(taken, record, time);
            else
                Fail(error.code.ToString(), error.msg);
        });
    }

    void Fail(string code, string why)
    {
        Track("0", code, why);
        UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        ShowSaving(false);
    }

    void Finish(SnapshotResponseBean taken, Equipments record, long time)
    {
        NewUserHelper.SaveRegisterNode(NewUserMdu, RegisterFlowBlockingProgress.CompleteRegister);
        Track("1", "", "");
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "completedDress", new JObject
        {
            ["dress_update_at"] = time, ["a_pose_path"] = taken.a_pose_path, ["head_path"] = taken.head_path, ["has_state_path"] = taken.has_state_path,
            ["empty_state_path"] = taken.empty_state_path, ["sit_state_path"] = taken.sit_state_path,
        }, new Dictionary<string, object> { ["sceneName"] = "NewUserOnboardingScene" });
        if (DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out var mine) && mine != null)
            mine.SetEquipments(record);
        AvatarInfosRequestTasks.Start();
        CurrentNode?.ToNextNode();
    }

    static void Track(string outcome, string code, string why) => BusinessTrackHelper.GuideState(
        new BusinessTrackHelper.Builder().SetPage(PageName).SetActionID(outcome).SetParam("cp_status_code", code).SetParam("cp_info", why));
}
