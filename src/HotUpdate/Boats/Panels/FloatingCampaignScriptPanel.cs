/*
 * Drives a prompter in one of two modes: lines of a script, or a borrowed voice with a toggle.
 * SetData shows the voice at once if there is one, while Update waits for the script to turn up in
 * the model and shows it a single time. The list of lines is the shared state: Show fills it,
 * ShowLines puts its first two on the buttons, SayLine sends one, and Hear takes it out when the
 * message arrives, closing the panel after the last.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A prompter over the water: the next lines of a play, one's own to be tapped; or the voice that one has borrowed.</summary>
public class FloatingCampaignScriptPanel : UIPanelViewRef<APP.FloatingCampaignScriptPanelRef>
{
    public class FloatingActivityPanelParam
    {
        public string ActivityType;
        public FloatingCampaignScriptData FloatingCampaignScriptData;
        public VoiceCategory VoiceCategory;

        /// <summary>Both know each other.</summary>
        public bool IsPublic;
        public FloatingMdu FloatingMdu;
    }

    /// <summary>Until the line has come back and left the prompter.</summary>
    const int Throttle = 1000;

    static readonly Color mine = Color.Parse("#F2776B"), theirs = Color.Parse("#FFFFFF"), ink = Color.Parse("#3B2A3A");

    readonly List<(string Text, bool IsMine)> lines = [];

    FloatingActivityPanelParam _paramData;
    bool _setScriptUI;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => Fold(true));
        viewRef.BtnOpen.OnClick.Add(() => Fold(false));
        viewRef.BtnLine1.OnClick.AddThrottleListener(() => SayLine(0), Throttle);
        viewRef.BtnLine2.OnClick.AddThrottleListener(() => SayLine(1), Throttle);
        viewRef.ToggleVoice.OnValueChanged.Add(ChangeVoice);
        viewRef.Bg.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _paramData = (FloatingActivityPanelParam)args[0];
        Life.Hear(_paramData.FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnReceivedMessageText, Hear);
        if (_paramData.VoiceCategory != null)
            Show(_paramData.VoiceCategory);
    }

    void Update()
    {
        // The script may reach the model after the panel has opened, so it's looked for each
        // frame; the flag keeps later frames from filling the list again with lines already said.
        if (_setScriptUI || _paramData?.FloatingMdu.Model?.CampaignScriptData is not { } script)
            return;
        _setScriptUI = true;
        Show(script);
    }

    public void RefreshUI(FloatingActivityPanelParam parameter) => Show(parameter.FloatingCampaignScriptData);

    /// <summary>
    /// Off, no voice or an id that is no number all end in 0.
    /// </summary>
    void ChangeVoice(bool isOn) => FloatingChangeVoiceHelper.ChangeVoice(isOn && int.TryParse(_paramData.VoiceCategory?.VoiceId, out int voice) ? voice : 0);

    void Fold(bool isFolded)
    {
        FloatingBusinessTrackHelper.ScriptSwitchButtonClick(isFolded);
        viewRef.Bg.SetActive(!isFolded);
        viewRef.BtnOpen.SceneObject.SetActive(isFolded);
    }

    void Show(FloatingCampaignScriptData script)
    {
        FloatingBusinessTrackHelper.ShowFloatingCampaignScriptPanel();
        lines.Clear();
        bool begins = script.InitiatorUid == DataManager.GetMyUid();
        // The initiator's side speaks first, so the order doesn't depend on who is looking. With
        // three lines for the first and two for the second it becomes: first 0, second 0, first 1,
        // second 1, first 2.
        var (first, second) = begins ? (script.OwnInfo, (OwnInfo)script.OppositeInfo) : (script.OppositeInfo, script.OwnInfo);
        for (int i = 0; i < Math.Max(first.Messages.Count, second.Messages.Count); i++)
            foreach (var side in new[] { first, second })
                if (i < side.Messages.Count)
                    lines.Add((side.Messages[i], side == script.OwnInfo));
        viewRef.TxtOpen.Text = viewRef.TxtClose.Text = script.EnvDesc;
        viewRef.Lines.SetActive(true);
        viewRef.Voice.SetActive(false);
        Show();
    }

    void Show(VoiceCategory voice)
    {
        viewRef.TxtOpen.Text = viewRef.TxtClose.Text = LanguageManager.Instance.GetStringForKey("world_floating_matching_activity_voice_lottery_results").Replace("%s", voice.VoiceName);
        viewRef.Lines.SetActive(false);
        viewRef.Voice.SetActive(true);
        viewRef.ToggleVoice.IsOn = true;
        // Called here as well, so that the voice doesn't depend on the toggle reporting a change.
        ChangeVoice(true);
        Show();
    }

    void Show()
    {
        viewRef.Bg.SetActive(true);
        viewRef.BtnOpen.SceneObject.SetActive(false);
        ShowLines();
    }

    void ShowLines()
    {
        (Button Button, Label Text)[] places = [(viewRef.BtnLine1, viewRef.TxtLine1), (viewRef.BtnLine2, viewRef.TxtLine2)];
        for (int i = 0; i < places.Length; i++)
        {
            var (button, text) = places[i];
            button.SceneObject.SetActive(i < lines.Count);
            if (i >= lines.Count)
                continue;
            text.Text = lines[i].Text;
            text.Color = lines[i].IsMine ? Color.White : ink;
            button.Get<Image>().Color = lines[i].IsMine ? mine : theirs;
        }
    }

    void SayLine(int index)
    {
        // Sending takes nothing off the list; Hear does that once the message comes back. A tap on
        // the other's line does nothing.
        if (index < lines.Count && lines[index].IsMine)
            _paramData.FloatingMdu.FloatingCtrlGroup.FloatingChatCtrl.SendText(lines[index].Text);
    }

    /// <summary>What has been said leaves the prompter, with what was skipped.</summary>
    void Hear(FloatingChatModel message)
    {
        // Text and speaker must both match, and the first match counts. A hit at index 2 removes
        // three lines, 0 to 2; free talk finds nothing and changes nothing. With a voice the list
        // is empty, so that mode isn't closed from here.
        int said = lines.FindIndex(line => line.Text == message.Content.MessageContent && line.IsMine == message.IsMe);
        if (said < 0)
            return;
        lines.RemoveRange(0, said + 1);
        ShowLines();
        if (lines.Count == 0)
            Close();
    }
}
