/*
 * Binds a plate to one character, follows their root and shows name, microphone and hearts.
 * Messages about microphones, volume and hearts reach every plate, so each handler first compares
 * the uid with its own. SetData must therefore set uid before it calls those handlers itself, and
 * isOwner and medName before SetSelected, which builds the name from them.
 */
using App.Common.Localization;
using Kivoro.Liveroom.Protobuf;

namespace VoiceRooms;

/// <summary>The plate at somebody's feet: their name, whether they can be heard, and a heart for each time that they thought like another.</summary>
public partial class MedNameBg : UIItemViewRef<APP.MedNameBgRef>
{
    const int Heard = 1;
    const float Loud = 0.2f, Popping = 0.5f;
    static readonly Color plain = Color.Parse("#4A2F5CB8"), selected = Color.Parse("#FFC94D");

    [Runtime] public string uid = "";

    string medName = "";
    bool isOwner;

    public override void Awake()
    {
        base.Awake();
        this.Life.Hear<string, int>(MsgType.MedUpdateMic, OnUpdateMic);
        this.Life.Hear<string, float>(MsgType.MedMicVolumeChange, OnMicVolumeChange);
        this.Life.Hear<string, int>(MsgType.MedRefreshHepaiFlag, OnRefreshHepaiFlag);
    }

    public void SetData(MedCharacter medCharacter)
    {
        // Has to be compared before the next statement overwrites uid.
        bool isOther = uid != medCharacter.Uid;
        (isOwner, uid, medName) = (medCharacter.streamRole == StreamRole.Anchor, medCharacter.Uid, medCharacter.Name);
        var follow = Get<UIFollowObject>();
        (follow.target, follow.change) = (medCharacter.Root, true);
        SetSelected(false);
        if (!isOther)
            return;
        // Only a new person gets hearts and microphone set afresh; for the same one the messages
        // have kept them up to date.
        OnRefreshHepaiFlag(uid, medCharacter.HeipaiCount);
        viewRef.IconMic.SetActive(true);
        viewRef.ImageBgMic.SetActive(false);
        // The icon was just switched on, and the known microphones now correct it. Somebody
        // without an entry keeps it on.
        foreach (var microphone in MedCore.CurDataMgr.multiMicInfo?.MicInfoMap.Values ?? [])
            OnUpdateMic(microphone.Uid, microphone.MicType);
    }

    public void SetSelected(bool isSelected)
    {
        viewRef.ImageBg.Get<Image>().Color = isSelected ? selected : plain;
        viewRef.Name.Color = isSelected ? Color.Black : Color.White;
        string owner = LanguageManager.Instance.GetStringForKey("kivshow_roompage_top_roomowner"), colour = isSelected ? "#0B0B0BCF" : "#BDFFDD";
        // The name goes through TextLooks.Plain, but the colour tag is put on outside it and so
        // still works as markup.
        viewRef.Name.Text = (isOwner ? $"<color={colour}>{owner}</color> " : "") + TextLooks.Plain(medName);
    }

    public void OnUpdateMic(string who, int micType)
    {
        if (who != uid)
            return;
        viewRef.IconMic.SetActive(micType == Heard);
        // The wave goes with each change and returns only with the next volume message.
        viewRef.ImageBgMic.SetActive(false);
    }

    void OnMicVolumeChange(string who, float volume)
    {
        // A volume of exactly 0.2 isn't loud enough, and a hidden microphone shows no wave however
        // loud it is.
        if (who == uid)
            viewRef.ImageBgMic.SetActive(viewRef.IconMic.ActiveSelf && volume > Loud);
    }

    /// <summary>The last one comes with a little jump.</summary>
    void OnRefreshHepaiFlag(string who, int count)
    {
        if (who != uid)
            return;
        var hearts = viewRef.GroupHeart.Transform;
        for (int i = 0; i < hearts.ChildCount; i++)
        {
            var heart = hearts.GetChild(i);
            // Must be read before SetActive below changes it. Going from one heart to three, the
            // second just appears and the third jumps; the same count again moves nothing.
            bool isNew = i == count - 1 && !heart.SceneObject.ActiveSelf;
            heart.SceneObject.SetActive(i < count);
            if (!isNew)
                continue;
            heart.LocalScale = default;
            heart.TweenScale(1, Popping).SetEase(Ease.OutBack);
        }
    }
}
