/*
 * Lets a new user choose a skin tone, has pictures of the avatar taken, and saves the look.
 * FillColor builds the row and chooses its first tone; each new tone tints the avatar and
 * schedules pictures. Continue starts SaveWorkFlow, which waits for pictures of the chosen tone
 * and for a running PreReqSaveProfile, then saves and ends in OnSaveSuccess or Fail. chosen,
 * photographed and photographs decide together whether pictures can be reused. Saved has to be
 * assigned before a save succeeds, because it is called unconditionally.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>The elements of a panel with skin tones.</summary>
public record ToneElements(RectTransform Sheet, SceneObject Mask, ToggleGroup Tones, RectTransform Row, Button Continue,
    SceneObject Spinner, Label ContinueText);

/// <summary>
/// The last step to a look of one's own: a skin tone, then pictures and the save. Continue turns until the next page takes over, or it
/// can be tried again.
/// </summary>
public class ToneSheet
{
    public const string PageName = "PageChooseAvatar";
    const string ImagePage = "PageNewUserImage", SnapshotAction = "SnapshotDressUp";
    const float TurnDegrees = 360, PicturesAfter = .5f, PicturesWait = 30;

    /// <summary>Nobody does anything particular yet: one standing picture serves for both kinds.</summary>
    static readonly List<string> pictures = ["a_pose_path", "head_path", "empty_state_path", "sit_state_path"];

    readonly ToneElements view;
    readonly Lifetime life;
    readonly NewUserOnboardingNet net;
    readonly NewUserView person;
    readonly string userId, sceneName;
    /// <summary>
    /// photographed is the tone that photographs was started for; the pictures can be used only
    /// while it equals chosen.
    /// </summary>
    Color_info chosen, photographed;
    Task<ServiceBusCaller.Result> photographs;
    Routine photographing;
    /// <summary>
    /// True between the start of PreReqSaveProfile and its answer.
    /// </summary>
    bool isPreSaving;

    /// <summary>The look is on its way, and can't be taken back.</summary>
    public bool IsSaving { get; private set; }

    /// <summary>The server has the look and the phone app its pictures.</summary>
    public Action Saved;

    /// <summary>Gets each tone that is chosen.</summary>
    public Action<Color> Toned;

    public ToneSheet(ToneElements view, Lifetime life, NewUserOnboardingNet net, NewUserView person, string userId, string sceneName)
    {
        (this.view, this.life, this.net, this.person, this.userId, this.sceneName) = (view, life, net, person, userId, sceneName);
        view.Continue.OnClick.Add(OnClickContinueBtn);
        view.Sheet.SceneObject.SetActive(false);
        ShowSaving(false);
        life.EachFrame(Turn);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(PageName));
    }

    public void FillColor(List<(string ThumbPath, Color_info Color)> colours)
    {
        var template = view.Row.GetChild(0).SceneObject;
        template.SetActive(false);
        // No tone is on while the row is being filled, so the group has to allow that. The first
        // choice takes the permission back.
        view.Tones.AllowSwitchOff = true;
        ColorItem first = null;
        foreach (var (_, colour) in colours)
        {
            var cell = EngineObject.Instantiate(template, view.Row);
            cell.SetActive(true);
            var item = new ColorItem(cell, colour, OnClickSelectedColor, view.Tones);
            first ??= item;
        }
        // Goes through the toggle to OnClickSelectedColor, so the first tone is tinted and
        // photographed like a tapped one. An empty list leaves Continue disabled.
        first?.Choose();
        view.Continue.Interactable = first != null;
    }

    void OnClickSelectedColor(Color_info colour)
    {
        view.Tones.AllowSwitchOff = false;
        // A tone reported again changes nothing, so pictures already taken or under way stay good.
        if (chosen == colour)
            return;
        chosen = colour;
        person.WaitForAvatarReadyAndSetColor(colour);
        Toned?.Invoke(colour.mid.HtmlStringToColor());
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(ImagePage).SetActionID("complexion"));
        // Taken while the person looks, they are ready when they go on.
        photographing?.Stop();
        // Only a running task is cancelled. A finished one is left and replaced later, as
        // photographed no longer equals chosen.
        if (photographs is { IsCompleted: false })
            SnapshotService.Instance.TryCancelSnapshotTask(SnapshotAction);
        // Starts the half second anew: tones chosen at 0 and 0.3 seconds lead to one shot at about
        // 0.8.
        photographing = life.Run(TakePicturesSoon());
    }

    IEnumerator TakePicturesSoon()
    {
        yield return new WaitSeconds(PicturesAfter);
        // Tones can be there before the new clothes are.
        while (!person.IsDressed)
            yield return null;
        TakePictures();
    }

    void TakePictures()
    {
        // Noted together with the start, so SaveWorkFlow can tell which tone the pictures show.
        photographed = chosen;
        // A copy, so that later changes to the avatar's clothes don't reach the pictures under
        // way.
        var outfit = person.GetAvatar.GetCom<CM_DressUp>().data.DeepClone();
        photographs = SnapshotService.Instance.StartSnapshotDressUp((outfit, new SnapshotRequestBean { snapImages = pictures }));
    }

    /// <summary>Null as long as there are none.</summary>
    SnapshotResponseBean Photographed => photographs.IsCompletedSuccessfully
        && photographs.Result.Value is SnapshotResponseBean { success: true } taken ? taken : null;

    void Turn()
    {
        // One turn a second: at Time.Now 1.25 the product is -450 and the remainder -90.
        if (IsSaving)
            view.Spinner.Transform.LocalEuler = new(0, 0, -TurnDegrees * (float)Time.Now % 360);
    }

    void ShowSaving(bool saving)
    {
        IsSaving = saving;
        view.Mask.SetActive(saving);
        view.Spinner.SetActive(saving);
        view.ContinueText.SceneObject.SetActive(!saving);
    }

    /// <summary>
    /// Builds the body of a save from the outfits the user had, or the default ones, with the
    /// avatar's present clothes as the normal outfit. record is what OnSaveSuccess remembers.
    /// isFinal decides finish_register, 1 or 0.
    /// </summary>
    Dictionary<string, object> GetSaveDressUpInfo(bool isFinal, out Equipments record)
    {
        // What somebody with an older look wears on other occasions stays.
        var before = DataManager.GetAvatarInfo(userId)?.assetInfo?.user_asset is { dress.Count: > 0 } own
            ? own
            : DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass().property_list;
        var outfits = new Dictionary<string, DT_DressUp>();
        var groups = new Dictionary<string, DressupGroupInfo>();
        foreach (var (state, worn) in before.dress.Where(outfit => outfit.Value != null))
        {
            outfits[state] = GameUtility.CreateDressUp(state, before, false);
            groups[state] = new() { style = worn.style, collocation = worn.collocation, blindBox = worn.bindbox };
        }
        // Comes after the loop, so that the present clothes replace a stored normal outfit.
        outfits[GameUtility.Normal] = person.GetAvatar.GetCom<CM_DressUp>().data;
        groups[GameUtility.Normal] = new();
        var body = SpaceDressup.GetSaveDressupInfo(GameUtility.Normal, person.GetAvatar, outfits, groups.GetValueOrDefault, userId, null, out record);
        body["finish_register"] = isFinal ? 1 : 0;
        return body;
    }

    /// <summary>Whoever leaves now has at least these clothes.</summary>
    public void PreReqSaveProfile()
    {
        // Set before the request, so that even an immediate answer clears it, and cleared whatever
        // the answer is, or SaveWorkFlow would go on waiting.
        isPreSaving = true;
        net.StartSaveProfile(GetSaveDressUpInfo(false, out _), (isSaved, _, _) =>
        {
            isPreSaving = false;
            YLog.Debug("the first clothes are saved: " + isSaved);
        });
    }

    void OnClickContinueBtn()
    {
        // IsSaving turns true below before the routine starts, so a second tap can't begin a
        // second save.
        if (IsSaving || chosen == null)
            return;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(ImagePage).SetActionID("go"));
        ShowSaving(true);
        life.Run(SaveWorkFlow());
    }

    IEnumerator SaveWorkFlow()
    {
        photographing?.Stop();
        // photographed is null before the first shot, which makes the left side true and keeps
        // photographs, null as well, from being read. Failed pictures are taken again; a shot
        // still running for this tone is waited for.
        if (photographed != chosen || photographs.IsCompleted && Photographed == null)
            TakePictures();
        // Gives up after 30 counted seconds. Photographed is null then, and the save fails.
        for (float waited = 0; !photographs.IsCompleted && waited < PicturesWait; waited += SnapshotTaskManager.PatientDelta)
            yield return null;
        if (Photographed is not { } taken)
        {
            Fail("2222", "Avatar SnapShot is fail!");
            yield break;
        }
        // The list of wanted pictures doesn't name has_state_path, so the empty state's picture
        // serves for it.
        if (string.IsNullOrEmpty(taken.has_state_path))
            taken.has_state_path = taken.empty_state_path;
        // The server must not get the first clothes after the last ones.
        while (isPreSaving)
            yield return null;
        net.StartSaveProfile(GetSaveDressUpInfo(true, out var record), (isSaved, time, error) =>
        {
            if (isSaved)
                OnSaveSuccess(taken, record, time);
            else
                Fail(error.code.ToString(), error.msg);
        });
    }

    /// <summary>
    /// Brings Continue back, so that the save can be tried again; OnSaveSuccess leaves the spinner
    /// turning.
    /// </summary>
    void Fail(string code, string why)
    {
        SaveStateBusinessTrack("0", code, why);
        UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        ShowSaving(false);
    }

    void OnSaveSuccess(SnapshotResponseBean taken, Equipments record, long time)
    {
        SaveStateBusinessTrack("1", "", "");
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "completedDress", new JObject
        {
            ["dress_update_at"] = time, ["a_pose_path"] = taken.a_pose_path, ["head_path"] = taken.head_path,
            ["has_state_path"] = taken.has_state_path,
            ["empty_state_path"] = taken.empty_state_path, ["sit_state_path"] = taken.sit_state_path,
        }, new Dictionary<string, object> { ["sceneName"] = sceneName });
        // The record is remembered only when there is already an entry for this user.
        if (DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out var mine) && mine != null)
            SpaceDressup.Remember(record);
        // Whoever had another look before stands at home.
        Messenger.Broadcast(MsgType.DressUpCompleted);
        AvatarInfosRequestTasks.Start();
        // Comes last, when the phone app and the listeners have been told.
        Saved();
    }

    /// <summary>
    /// outcome is 1 for a save and 0 for a failure; code and why are empty for a save.
    /// </summary>
    static void SaveStateBusinessTrack(string outcome, string code, string why) => BusinessTrackHelper.GuideState(
        new BusinessTrackHelper.Builder().SetPage(PageName).SetActionID(outcome).SetParam("cp_status_code", code).SetParam("cp_info", why));
}
