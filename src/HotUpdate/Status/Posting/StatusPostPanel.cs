/*
 * Lets someone pick a state and shows it on an avatar, with a matching camera and background.
 * SetData must come first, since it stores the StatusPostMdu that nearly all else reads; it then
 * asks for the menus. A good answer fills _postMsg, builds a group for each menu and creates the
 * avatar. A pick arrives as the OnStatusSelected message, which recolours the ground, plays the
 * action and opens the text field. Assets and clothes load in their own time, so late answers are
 * checked against _curSelectAssetId and the avatar.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>How are you? One picks a state, the avatar acts it out, and friends see it move.</summary>
public partial class StatusPostPanel : UIPanelViewRef<APP.StatusPostPanelRef>
{
    const string IdleAsset = "22092816275001010000012", SpeechKey = "ShowOffService";
    const float CameraHeight = 6.29f, CameraDepth = -16.66f;

    /// <summary>
    /// From the first colour of a menu to the begin, middle and end of the ground's gradient. Keys
    /// are matched exactly, case included; a colour not found here leaves the menu's own colours in
    /// use.
    /// </summary>
    static readonly Dictionary<string, string[]> _colorTheme = new()
    {
        ["#FFDBFB"] = ["#F9CDE0", "#FDE8F1", "#FFFFFF"],
        ["#88E7FF"] = ["#B5D8F5", "#E0EFFB", "#FFFFFF"],
        ["#FFF6AA"] = ["#FFE39A", "#FFF4D4", "#FFFFFF"],
        ["#ACFFD4"] = ["#B5E5D0", "#DFF4EA", "#FFFFFF"],
        ["#CCB8FD"] = ["#CFBFF2", "#EBE3FA", "#FFFFFF"],
    };

    /// <summary>Before one has picked anything.</summary>
    static readonly string[] neutral = ["#FBDCCB", "#FDEDE3", "#FFFFFF"];

    StatusPostMdu _statusPostMdu;
    StatusPostMsg _postMsg;
    Lifetime menusAsked;
    ET_Avatar _etAvatar;
    SceneObject _avatarRoot;
    /// <summary>
    /// _curSelectAssetId is null until the first pick, and IdleAsset is played in its place.
    /// _curGrayText is the suggestion in an empty field, and what the bubble says if nothing is
    /// typed.
    /// </summary>
    string _curSelectAssetId, _curGrayText = "", _previousPage = "";
    StatusPostAssetListItem _curSelectedItem;
    /// <summary>
    /// The colours as the menu gives them, not those of the theme. The first one stands behind the
    /// bubble's picture.
    /// </summary>
    List<string> _curColorValue = [];
    SkillTimeline _currentSkillTimeline;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var hidden in new[] { viewRef.Bubble, viewRef.InputBubble, viewRef.NetError, viewRef.GoSee, viewRef.Test })
            hidden.SetActive(false);
        viewRef.TxtPostLoading.SceneObject.SetActive(false);
        viewRef.BtnInputBlocker.SceneObject.SetActive(false);
        viewRef.BtnClose.OnClick.Add(OnClickClose);
        viewRef.BtnPost.OnClick.Add(OnClickPost);
        viewRef.BtnEdit.OnClick.Add(EditText);
        viewRef.BtnTxtBubble.OnClick.Add(EditText);
        viewRef.BtnImgPic.OnClick.Add(OnClickPicture);
        viewRef.BtnInputBlocker.OnClick.Add(EndInput);
        viewRef.BtnRetry.OnClick.Add(AskForMenus);
        viewRef.BtnGo.OnClick.Add(GoSee);
        Life.Hear<string, StatusPostAssetListItem>(MsgType.OnStatusSelected, OnStatusSelected);
        Life.Serve(SpeechKey, OnShowOffService);
        Life.HearHost("SimilarStatusLoadFailed", _ => ShowGoSee());
        // NativeInputWidget is one shared instance, so its handlers are taken off when this
        // panel's life ends; otherwise it would go on calling a closed panel.
        NativeInputWidget.Instance.registerKeyboardEvent(OnKeyboard);
        Life.OnEnd(() => NativeInputWidget.Instance.unRegisterKeyboardEvent(OnKeyboard));
        Inputs.RegisterTextChangedNotification(OnText);
        Life.OnEnd(() => Inputs.UnRegisterTextChangedNotification(OnText));
        // Back is the same as closing.
        Life.Back(OnBackKey);
    }

    /// <summary>
    /// An open field is ended first, and closing takes another press. After that the panel closes
    /// unless a post has been sent and is neither published nor failed in matching. The answer is
    /// true even when nothing closes.
    /// </summary>
    bool OnBackKey()
    {
        if (_inputWidgetId >= 0)
            EndInput();
        // What is on its way can't be taken back.
        else if (!_isSent || _isPublished || _matchingFailed)
            OnClickClose();
        return true;
    }

    /// <summary>
    /// Arguments that don't begin with a StatusPostMdu leave the panel as it is. The model must be
    /// stored before Paint and UpdateCamera, which read the ground and the camera from it.
    /// </summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [StatusPostMdu mdu, ..])
            return;
        _statusPostMdu = mdu;
        if (mdu.Camera == null)
            YLog.Error("StatusPostPanel Camera is null!");
        _previousPage = mdu.Model.EnterStatusPostParams.previous_page ?? "";
        StatusPostBusinessTrackHelper.ShowStatusPostPanel(_previousPage);
        Paint(neutral);
        UpdateCamera(IdleAsset);
        AskForMenus();
    }

    /// <summary>
    /// Also runs on a tap of the retry button. A failed answer shows the network notice and leaves
    /// the menus alone; a good one rebuilds them, while CreateAvatar does nothing if there is an
    /// avatar already.
    /// </summary>
    void AskForMenus()
    {
        viewRef.NetError.SetActive(false);
        _statusPostMdu.StatusPostNet.FetchPostStatusMenuAssets(Life.Instead(ref menusAsked), answer =>
        {
            viewRef.NetError.SetActive(!answer.IsGood);
            if (!answer.IsGood)
            {
                YLog.Notice("StatusPostPanel GetPostStatusMenuAssets failed!");
                return;
            }
            _postMsg = answer.Value;
            _statusPostMdu.Model.GetTheMenuDataDone = true;
            BuildMenus();
            CreateAvatar();
        });
    }

    void BuildMenus()
    {
        var content = viewRef.Content;
        // Counting down keeps the remaining indices right while children go. StatusPostGroup is
        // itself a child here and must stay, as the groups below are copied from it.
        for (int i = content.ChildCount - 1; i >= 0; i--)
            if (content.GetChild(i) != viewRef.StatusPostGroup.Transform)
                Destroy(content.GetChild(i).SceneObject);
        foreach (var menu in _postMsg.MenuInfo?.List ?? [])
        {
            var group = EngineObject.Instantiate(viewRef.StatusPostGroup.SceneObject, content).Get<StatusPostGroup>();
            group.SceneObject.SetActive(true);
            group.SetData(_statusPostMdu, menu, _postMsg);
        }
        Layout.Rebuild(content);
    }

    void CreateAvatar()
    {
        // The pattern rules out a plain null; the comparison after it also catches a root that its
        // own == operator counts as null.
        if (_etAvatar != null || _statusPostMdu.StatusPostRoot is not { } root || root == null)
            return;
        _avatarRoot = new("StatusPlayerRoot");
        _avatarRoot.Transform.SetParent(root.Transform, keepWorld: false);
        _avatarRoot.Transform.LocalEuler = new(0, 197, 0);
        _etAvatar = GameUtility.CreateAvatarWithDefault(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), Game.StatusPostWorld);
        if (_etAvatar == null)
            return;
        _etAvatar.Transform.SetParent(_avatarRoot.Transform, keepWorld: false);
        (_etAvatar.Transform.LocalPosition, _etAvatar.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        var player = _etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.isUseGraphConflict = player.isForceLayer = false;
        _etAvatar.RequireCom<CM_MouthVoice>();
        // Hidden until the clothes are on, so nobody sees the avatar half dressed. Dressed shows
        // it again.
        _avatarRoot.SetActive(false);
        var clothes = _etAvatar.GetCom<CM_DressUp>();
        clothes.onDressUpError = _ => Dressed();
        clothes.onDressUpComplete = Dressed;

        // Runs after success and failure alike, so missing clothes don't keep the avatar hidden.
        // Both handlers are removed first, so a later change of clothes doesn't start it again.
        // TheAvatarIsCreated has to be set before Play, which returns without it. A state picked
        // in the meantime is played now, else the idle one.
        void Dressed()
        {
            (clothes.onDressUpComplete, clothes.onDressUpError) = (null, null);
            if (_avatarRoot == null)
                return;
            _avatarRoot.SetActive(true);
            _statusPostMdu.Model.TheAvatarIsCreated = true;
            Play(_curSelectAssetId ?? IdleAsset);
        }
    }

    /// <summary>
    /// Picks are ignored while publishing, so what is being sent doesn't change. The asset id is
    /// stored before Play, whose answer is compared with it.
    /// </summary>
    void OnStatusSelected(string assetId, StatusPostAssetListItem item)
    {
        if (_isPublishing)
            return;
        (_curSelectAssetId, _curSelectedItem) = (assetId, item);
        // The suggestion is the item's own content text, or its name when it has none.
        _curGrayText = Text(string.IsNullOrEmpty(item.ContentKey) ? item.showNameKey : item.ContentKey);
        UpdateCamera(assetId);
        if (_avatarRoot != null)
            _avatarRoot.Transform.LocalEuler = StatePostConfigHelper.GetAnimDefaultDirection(assetId, "0", 1);
        viewRef.BtnPost.Get<Image>().Color = new(.949f, .467f, .42f);
        SetBgColor(item);
        viewRef.Bubble.SetActive(true);
        SetBubbleText(Text(item.showNameKey));
        Play(assetId);
        // Takes the place of a field left open from the last pick and hides the bubble, whose text
        // then waits until the input ends.
        CreateInputWidget(true);
    }

    /// <summary>
    /// Without a camera, or a row for the asset's first node, the view stays as it was. The row's
    /// two numbers are the sideways position and an offset in depth: [0.5, 2] puts the camera at
    /// (0.5, 6.29, -14.66).
    /// </summary>
    void UpdateCamera(string assetId)
    {
        var camera = _statusPostMdu.Camera;
        if (camera == null || !SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(GameUtility.GetAssetConfArtFirstNodeId(assetId), out var row))
            return;
        camera.OrthographicSize = row.StateSize;
        camera.Transform.LocalPosition = new(row.StatePosition[0], CameraHeight, row.StatePosition[1] + CameraDepth);
    }

    /// <summary>
    /// An item may name its menu in RefMenuId; 0 means it doesn't, and the menu is found by its
    /// card. A menu without colours changes nothing, so the ground keeps the colours of the state
    /// before.
    /// </summary>
    void SetBgColor(StatusPostAssetListItem item)
    {
        int menu = item.RefMenuId != 0 ? item.RefMenuId : _postMsg.GetMenuIdByCardId(item.cardId);
        if (_postMsg.GetAppExtInfoByMenuId(menu)?.ColorValue is not { Count: > 0 } colors)
            return;
        _curColorValue = colors;
        Paint(_colorTheme.GetValueOrDefault(colors[0]) ?? [.. colors]);
        if (HasPicture)
            viewRef.ImagePicBg.Color = viewRef.InputImagePicBg.Color = Parse(colors[0]);
    }

    /// <summary>
    /// Needs at least one colour. With fewer than three the last is repeated, so two colours A and
    /// B give A, B, B; those after the third are not used.
    /// </summary>
    void Paint(string[] colors)
    {
        if (_statusPostMdu.Quad.Alive()?.Get<MeshRenderer>().Alive()?.Material is not { } ground)
        {
            YLog.Error("StatusPostPanel Quad renderer material is null.");
            return;
        }
        string[] names = ["_BeginColor", "_MiddleColor", "_EndColor"];
        for (int i = 0; i < names.Length; i++)
            ground.SetColor(names[i], Parse(colors[Math.Min(i, colors.Length - 1)]));
    }

    /// <summary>
    /// Colours come from the server as text, so a bad one is logged and becomes white rather than
    /// stopping the panel.
    /// </summary>
    static Color Parse(string text)
    {
        if (Color.TryParse(text, out var color))
            return color;
        YLog.Error("StatusPostPanel Color parse failed: " + text);
        return Color.White;
    }

    void Play(string assetId)
    {
        if (_etAvatar == null || !_statusPostMdu.Model.TheAvatarIsCreated)
            return;
        var player = _etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.AddSkillGroup(assetId, model =>
        {
            // Sent before the checks, so the card's loading sign also ends when the asset failed
            // or is no longer wanted.
            Messenger.Broadcast(MsgType.StatusPostCloseAssetLoadingAnim, assetId);
            if (_etAvatar == null || model == null)
                return;
            // Assets may arrive out of order. If A is tapped and then B, a late A is hidden here
            // and only B is played.
            if (assetId != (_curSelectAssetId ?? IdleAsset))
            {
                // Its things would stand about until the chosen one comes.
                player.HideSkillGraphGroup(assetId);
                return;
            }
            _currentSkillTimeline?.Stop();
            player.RemoveAllSkillGraphGroup(assetId);
            _currentSkillTimeline = player.PlaySkillTimeline(GameUtility.GetAssetConfArtFirstNodeId(assetId), true, 0, .3f);
        });
    }

    /// <summary>
    /// The clothes handlers are taken off so that a late end of dressing doesn't reach a closed
    /// panel. _etAvatar becomes null, which makes an answer still due in Play return before it
    /// touches the player.
    /// </summary>
    public override void OnClose()
    {
        DeleteInput();
        if (_etAvatar != null)
        {
            if (_etAvatar.GetCom<CM_DressUp>() is { } clothes)
                (clothes.onDressUpComplete, clothes.onDressUpError) = (null, null);
            _etAvatar.SetDestroy(true);
            _etAvatar = null;
        }
        if (_avatarRoot != null)
            Destroy(_avatarRoot);
        base.OnClose();
    }
}
