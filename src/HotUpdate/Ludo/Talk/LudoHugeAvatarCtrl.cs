using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace KivoroGame;

/// <summary>Whoever writes, speaks or acts during a round leans into the picture, with their words beside them.</summary>
public class LudoHugeAvatarCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string TextAnimKey = "anim_4p_text_input", VoiceAnimKey = "anim_4p_voice_input";
    const float Loud = .4f, AtLeast = 3.2f, PerLetter = .055f, WideLetters = 2.4f, Longest = 8, Spoken = 1.4f, Acted = 3.4f, First = 1, Between = 1.5f;

    /// <summary>In front of everything on the board.</summary>
    const float Near = -60, Size = .36f, Out = .1f;

    /// <summary>Where they stand, from the middle in heights of the picture: two above the pawn there, and two below, whose heads no keyboard hides.</summary>
    static readonly float[] heights = [-.03f, -.06f, -.42f, -.44f];

    readonly Dictionary<int, LudoHugeAvatarView> _hugeAvatarViewList = [];

    /// <summary>While they are switched on.</summary>
    Lifetime active;

    LdCore core;
    Transform root;

    public override void Init() => Life.Hear<bool>(MsgType.LudoHugeAvatarActive, LudoHugeAvatarActive);

    void LudoHugeAvatarActive(bool isActive)
    {
        RemoveAllResource();
        if (isActive)
            InitAllResource(LdCore.Instance);
    }

    /// <summary>They go, and hear nothing any more.</summary>
    void RemoveAllResource() => active?.End();

    void InitAllResource(LdCore round)
    {
        // At the latest it ends with the round.
        (core, active) = (round, round.Life.Part());
        root = new SceneObject("HugePlayerRoot", core.Map.MapObj.Transform).Transform;
        active.OnEnd(_hugeAvatarViewList.Clear);
        active.Pair(() => UIManager.Instance.ShowUI(UIType.LudoAvatarChatPanel), () => UIManager.Instance.CloseUI(UIType.LudoAvatarChatPanel, null, true));
        var room = LudoMdu.GameRoomMgr;
        active.Hear(room.OnReceivedChatMessage, said =>
        {
            // A picture isn't a voice.
            if (said.Content?.MessageContent is { Length: > 0 } words)
                PlayHugeAvatarOnce(said.SenderUserId, core.LudoGameData.GetAssetId(TextAnimKey), "", Reads(words), words);
        });
        active.Hear(room.OnReceivedAnimMessage, acted => PlayHugeAvatarOnce(acted.Uid, acted.AssetId, acted.NodeId, Acted, null));
        active.Hear(room.OnUserVoiceVolume, OnUserVoiceVolume);
        active.EachLateFrame(Follow);
        // One after the other, so that no frame has to carry them all.
        for (int i = 0; i < LdCore.Seats; i++)
        {
            int seat = i;
            active.After(First + Between * i, () => ViewOf(seat));
        }
    }

    LudoHugeAvatarView ViewOf(int seat)
    {
        if (!_hugeAvatarViewList.TryGetValue(seat, out var view))
            _hugeAvatarViewList.Add(seat, view = new(active, core.World, root, core.CharacterMgr.GetPlayer(seat).RoomUserInfo, SideOf(seat)));
        return view;
    }

    static float Reads(string text) => Math.Clamp((text ?? "").Sum(c => c > 0x2E80 ? WideLetters : 1) * PerLetter + 1.4f, AtLeast, Longest);

    void OnUserVoiceVolume(IReadOnlyList<(string Uid, float Volume)> told)
    {
        foreach (var (uid, volume) in told)
        {
            if (core.CharacterMgr.GetPlayerByUid(uid) is not { } pawn || volume <= Loud)
                continue;
            if (_hugeAvatarViewList.GetValueOrDefault(pawn.Seat) is { IsShown: true } shown)
            {
                shown.Stay(Spoken, () => Fall(pawn.Seat, true));
                Messenger.Broadcast(MsgType.UpdateAvatarVolume, pawn.Seat, volume);
            }
            else
                PlayHugeAvatarOnce(uid, core.LudoGameData.GetAssetId(VoiceAnimKey), "", Spoken, "");
        }
    }

    /// <param name="words">Empty for a voice, null for nothing beside the avatar.</param>
    void PlayHugeAvatarOnce(string uid, string asset, string node, float seconds, string words)
    {
        if (core.CharacterMgr.GetPlayerByUid(uid) is not { } pawn || string.IsNullOrEmpty(asset))
            return;
        int seat = pawn.Seat;
        var view = ViewOf(seat);
        if (words == null)
            Fall(seat, false);
        else
            Messenger.Broadcast(MsgType.RefreshHugeAvatarChatContent, new RefreshContent(true, seat, words, pawn.RoomUserInfo.NickName, words.Length > 0, false));
        view.PlayAnim(asset, node, seconds, () =>
        {
            Follow();
            if (words != null)
                Messenger.Broadcast(MsgType.SetHugeAvatarBubblePos, seat, view.avatarHead, core.Cameras.mainCamera);
        }, () => Fall(seat, true));
    }

    /// <summary>Nothing is said there any more.</summary>
    static void Fall(int seat, bool isSlow) => Messenger.Broadcast(MsgType.RefreshHugeAvatarChatContent, new RefreshContent(false, seat, null, null, false, isSlow));

    /// <summary>-1 stands at the left edge, 1 at the right one.</summary>
    public static int SideOf(int seat) => seat % 2 == 0 ? -1 : 1;

    /// <summary>At the same place of the picture, whatever the camera shows.</summary>
    void Follow()
    {
        if (core.Cameras?.mainCamera is not { IsDestroyed: false } camera)
            return;
        root.Place(camera.Transform.Position, camera.Transform.Rotation);
        float height = 2 * camera.OrthographicSize, width = height * Screen.Width / Screen.Height;
        foreach (var (seat, view) in _hugeAvatarViewList)
        {
            view.Root.LocalPosition = new(SideOf(seat) * (width / 2 + Out * height / 5), heights[seat] * height, Near);
            view.Root.LocalScale = new(Size * height / 2.2f);
        }
    }
}
