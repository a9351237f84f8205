/*
 * Shows the campaign's sheet during a talk, in one of two forms chosen by ActivityType. For a
 * play, SetData starts listening and Update waits for the script in the model, after which
 * InitScriptUI builds the description and the lines in speaking order. A tap on a line sends it as
 * a chat message, and Hear marks it as said once it arrives, just as it does for the partner's
 * lines. For a voice, the sheet is filled at once. The list of lines, and the script they were
 * built from, decide what RefreshUI may keep.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A sheet over the talk: the lines of a play, or the voice that one has borrowed. It folds into a button.</summary>
public partial class FloatingCampaignScriptPanel : UIPanelViewRef<APP.FloatingCampaignScriptPanelRef>
{
    public class FloatingActivityPanelParam
    {
        /// <summary>The campaign's id.</summary>
        public string ActivityType;

        /// <summary>Comes later: until then the sheet waits.</summary>
        public FloatingCampaignScriptData FloatingCampaignScriptData;
        /// <summary>
        /// Read when ActivityType isn't the play's.
        /// </summary>
        public VoiceCategory VoiceCategory;

        /// <summary>Both know each other, and there is more room.</summary>
        public bool IsPublic;
        /// <summary>
        /// A play can't do without it: it brings the script, the messages and the sending.
        /// </summary>
        public FloatingMdu FloatingMdu;
    }

    /// <summary>For who is who and what has happened, before the first line.</summary>
    const float ReadSeconds = 6;

    /// <summary>
    /// In the order in which they are spoken; Hear and ShowAtTop rely on it.
    /// </summary>
    readonly List<FloatingCampaignScriptTextCellItem> lines = [];
    FloatingActivityPanelParam _paramData;
    /// <summary>
    /// What the present lines were built from, for RefreshUI to compare.
    /// </summary>
    FloatingCampaignScriptData shown;
    bool _setScriptUI;
    /// <summary>
    /// The wait before the first scroll to the lines; Hear ends it.
    /// </summary>
    Lifetime reading;

    /// <summary>
    /// False until SetData has brought a parameter, which also keeps Update idle.
    /// </summary>
    bool IsScript => _paramData?.ActivityType == FloatingActivityType.Script;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnOpen.OnClick.Add(OnBtnOpenClick);
        viewRef.BtnClose.OnClick.Add(OnBtnCloseClick);
        ShowWaiting(true);
    }

    void ShowWaiting(bool isWaiting)
    {
        viewRef.ImgLoaidngBg.SetActive(isWaiting);
        viewRef.ImgCircle.Transform.Spin(isWaiting);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [FloatingActivityPanelParam parameter, ..])
            return;
        _paramData = parameter;
        if (IsScript)
        {
            SetTitle("world_floating_activity_popup_couple_title");
            InitBtnPos(_paramData.IsPublic);
            // Messages may come before the script does; with no lines yet, Hear finds no match and
            // drops them.
            Life.Hear(_paramData.FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnReceivedMessageText, Hear);
        }
        else
        {
            InitVoiceUI(_paramData);
            ShowWaiting(false);
        }
        FloatingBusinessTrackHelper.ShowFloatingCampaignScriptPanel();
    }

    void SetTitle(string key) => viewRef.TxtOpen.Text = viewRef.TxtClose.Text = Text(key);

    /// <summary>The script may take a moment, as the other wheel still turns.</summary>
    void Update()
    {
        if (_setScriptUI || !IsScript || _paramData.FloatingMdu?.Model?.CampaignScriptData is not { } script)
            return;
        // The script is taken over from the model once; later changes come through RefreshUI.
        _setScriptUI = true;
        _paramData.FloatingCampaignScriptData = script;
        InitScriptUI(_paramData);
        ShowWaiting(false);
    }

    /// <summary>The program was away. In the same play, what has been said stays said.</summary>
    public void RefreshUI(FloatingActivityPanelParam parameter)
    {
        // Rebuilding would lose which lines are pale, so it is done only for another play or when
        // there are no lines yet.
        if (lines.Count > 0 && PlayOf(shown) == PlayOf(parameter.FloatingCampaignScriptData))
            InitBtnPos(parameter.IsPublic);
        else
            InitScriptUI(parameter);
    }

    /// <summary>
    /// Compared by value: the same recap and the same two parts count as the same play. A null
    /// script gives three nulls.
    /// </summary>
    static (string Recap, string Own, string Other) PlayOf(FloatingCampaignScriptData script) =>
        (script?.ScriptRecap, script?.OwnInfo?.RoleInfo?.RoleId, script?.OppositeInfo?.RoleInfo?.RoleId);

    void InitScriptUI(FloatingActivityPanelParam parameter)
    {
        var script = shown = parameter.FloatingCampaignScriptData;
        SetTitle("world_floating_activity_popup_couple_title");
        InitBtnPos(parameter.IsPublic);
        Empty();
        Make(viewRef.FloatingTexCharacterDesItem).SetData(script);
        // Without both sides' messages the description stands alone, and the next RefreshUI builds
        // again.
        if (script.OwnInfo?.Messages is not { } own || script.OppositeInfo?.Messages is not { } opposite)
            return;
        // Two may have the same part.
        bool begins = script.OwnInfo.RoleInfo.RoleId != script.OppositeInfo.RoleInfo.RoleId
            ? script.OwnInfo.RoleInfo.RoleId == script.InitiatorRoleId
            : script.OwnInfo.Uid == script.InitiatorUid;
        // Turns alternate, starting with whoever begins. If the other one begins with 3 lines
        // against one's own 2, the order is other, own, other, own, other: Add skips an index past
        // the end.
        for (int i = 0; i < Math.Max(own.Count, opposite.Count); i++)
        {
            Add(begins ? own : opposite, i, begins);
            Add(begins ? opposite : own, i, !begins);
        }
        ShowNext();
        if (lines.Count > 0)
            Life.Instead(ref reading).After(ReadSeconds, () => ShowAtTop(lines[0]));
    }

    void InitVoiceUI(FloatingActivityPanelParam parameter)
    {
        SetTitle("world_floating_activity_popup_voice_title");
        InitBtnPos(parameter.IsPublic);
        Empty();
        Make(viewRef.FloatingVoiceChangerItem).SetData(parameter.VoiceCategory);
    }

    void Empty()
    {
        lines.Clear();
        // From the last to the first, so that a removal can't shift those still to come. The
        // templates that Make copies must not lie in Content, or they would go too.
        for (int i = viewRef.Content.ChildCount - 1; i >= 0; i--)
            EngineObject.Destroy(viewRef.Content.GetChild(i).SceneObject);
    }

    T Make<T>(T template) where T : Component
    {
        var made = EngineObject.Instantiate(template.SceneObject, viewRef.Content);
        made.SetActive(true);
        return made.Get<T>();
    }

    void Add(List<string> messages, int index, bool isOwn)
    {
        if (index >= messages.Count)
            return;
        var line = Make(viewRef.FloatingCampaignScriptTextCellItem);
        line.SetData(messages[index], isOwn);
        // A tap only sends; the line turns pale when the message comes back through Hear.
        line.OnTapped += Say;
        lines.Add(line);
    }

    void ShowNext()
    {
        // If one has nothing left to say, next is null and no line shows its button.
        var next = lines.Find(static line => line.IsOwn && !line.IsSaid);
        foreach (var line in lines)
            line.ShowIsNext(line == next);
    }

    /// <summary>One needn't type one's own lines.</summary>
    void Say(string words) => _paramData.FloatingMdu.FloatingCtrlGroup.FloatingChatCtrl.SendText(words);

    /// <summary>What has been said is pale, with what was skipped, and the next line comes into view.</summary>
    void Hear(FloatingChatModel message)
    {
        // Takes the first unsaid line with exactly these words from the same side, so a line that
        // occurs twice is marked one at a time. Anything else is free talk.
        int said = lines.FindIndex(line => !line.IsSaid && line.Words == message.Content.MessageContent && line.IsOwn == message.IsMe);
        if (said < 0)
            return;
        // Otherwise the pending wait would scroll back to the first line.
        reading?.End();
        for (int i = 0; i <= said; i++)
            lines[i].ShowSaid();
        ShowNext();
        // After the last line there is none to follow, so the view stays on that one.
        ShowAtTop(lines[Math.Min(said + 1, lines.Count - 1)]);
    }

    void ShowAtTop(FloatingCampaignScriptTextCellItem line)
    {
        var view = viewRef.ScrollView;
        var place = (RectTransform)line.Transform;
        // The distance from the top of Content to the line's upper edge: at Y -200, 60 high with
        // its pivot in the middle, that is 200 - 30 = 170.
        float top = -place.LocalPosition.Y - place.Size.Y * (1 - place.Pivot.Y);
        // The furthest scroll that leaves no gap below: content of 250 in a view of 116 gives 134,
        // so 170 becomes 134. Never below 0, as Clamp needs its upper bound not to be less than
        // the lower.
        float most = Math.Max(viewRef.Content.Size.Y - ((RectTransform)view.Transform).Size.Y, 0);
        viewRef.Content.KillTweens();
        viewRef.Content.TweenAnchoredY(Math.Clamp(top, 0, most), ScrollSeconds);
    }
}
