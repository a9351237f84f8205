/*
 * Keeps one singer's name plate up to date. SetData takes over who it is, lets the plate follow
 * the avatar, draws it through SetSelected and runs the known microphones through OnUpdateMic.
 * Later changes come as messages that Awake listens to, and both handlers drop those about other
 * users.
 */
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>Who sings, at their feet: the name, whether they host the room, and whether one hears them.</summary>
public class KTVNameBg : UIItemViewRef<APP.KTVNameBgRef>
{
    const string Host = "kivshow_roompage_top_roomowner", Mint = "#BDFFDD", Dark = "#0B0B0BCF";
    const int MicrophoneOn = 1;
    const float Speaks = 0.2f, PaddingOn = 8, PaddingOff = 24;

    /// <summary>The plate, and the one of somebody who is pointed at.</summary>
    public Color plate = Color.Parse("#3B2A3A99"), selected = Color.White;

    string uid = "", medName = "";
    bool isOwner;
    HorizontalLayout layoutGroup;
    Image imageBg;

    public override void Awake()
    {
        base.Awake();
        (layoutGroup, imageBg) = (viewRef.ImageBg.Get<HorizontalLayout>(), viewRef.ImageBg.Get<Image>());
        this.Life.Hear<string, int>(MsgType.MedUpdateMic, OnUpdateMic);
        this.Life.Hear<string, float>(MsgType.MedMicVolumeChange, OnMicVolumeChange);
    }

    public string GetUid() => uid;

    public void SetData(KTVCore core, KTVCharacter singer)
    {
        (uid, medName, isOwner) = (singer.Uid, singer.Name, core.DataMgr.IsRoomOwner(singer.Uid));
        var follow = SceneObject.Get<UIFollowObject>();
        (follow.target, follow.change) = (singer.Avatar.Transform, true);
        // Counts as on until an entry says otherwise, as in KTVCharacter.GetMicOpen.
        viewRef.IconMic.SetActive(true);
        // Builds the text from the name and the owner flag, so both must be set before.
        SetSelected(false);
        if (core.DataMgr.multiMicInfo is { } microphones)
            foreach (var microphone in microphones.MicInfoMap.Values)
                OnUpdateMic(microphone.Uid, microphone.MicType);
    }

    /// <summary>
    /// Writes the whole text anew, because the colour of the host's label is part of it.
    /// </summary>
    public void SetSelected(bool isSelected)
    {
        imageBg.Color = isSelected ? selected : plate;
        viewRef.Name.Color = isSelected ? Color.Black : Color.White;
        // What people call themselves stays text.
        viewRef.Name.Text = (isOwner ? $"<color={(isSelected ? Dark : Mint)}>{LanguageManager.Instance.GetStringForKey(Host)}</color> " : "") + TextLooks.Plain(medName);
        if (viewRef.ImageBg.Get<AutoFixMaxWidth>() is var fit && fit != null)
        {
            // Fitted after the new text is in, since the text decides the width.
            fit.UpdateText();
            fit.SetSize();
        }
    }

    public void OnUpdateMic(string userId, int micType)
    {
        if (userId != uid)
            return;
        viewRef.IconMic.SetActive(micType == MicrophoneOn);
        // Off at each change of the microphone; the next volume message can bring it back.
        viewRef.ImageBgMic.SetActive(false);
        // Only the right side changes: 8 with the icon, 24 without.
        layoutGroup.Padding = layoutGroup.Padding with { Right = micType == MicrophoneOn ? PaddingOn : PaddingOff };
    }

    public void OnMicVolumeChange(string userId, float volume)
    {
        // Exactly 0.2 is not loud enough yet.
        if (userId == uid)
            viewRef.ImageBgMic.SetActive(viewRef.IconMic.ActiveSelf && volume > Speaks);
    }
}
