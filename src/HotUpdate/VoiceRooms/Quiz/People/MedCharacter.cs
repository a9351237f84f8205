using System;
using System.Numerics;
using Kivoro.Liveroom.Protobuf;

namespace VoiceRooms;

/// <summary>Somebody on their place of the stage: how they look, what they have answered, and how they take it.</summary>
public partial class MedCharacter(MedCore core, RoomUser user, int seat)
{
    public enum MyIdleType { idle, wait }

    const int FirstMask = 2008;
    const float Growing = 0.3f;

    AvatarAnimPlayer suit;
    int plays;

    public string Uid => user.Uid;
    public string Name => user.NickName;
    public int SeatIndex { get; private set; } = seat;
    public ET_Avatar Avatar { get; private set; }

    /// <summary>What stands on the place: the avatar, the name and the number.</summary>
    public Transform Root { get; private set; }

    public bool IsLoadFinish { get; private set; }
    public string Score { get; private set; } = "";
    public bool GiveUp { get; private set; }

    /// <summary>Known once the answers show: whoever sat down in the middle of the turn has no part in it.</summary>
    public bool HasAnswered => GiveUp || Score != "";

    /// <summary>The answer of this turn has arrived.</summary>
    public bool IsSendAnswer { get; private set; }

    public bool PlayShowAnswerAni { get; private set; }
    public AnimState CurAnimState { get; private set; }
    public bool IsMe => DataManager.IsMe(Uid);
    public StreamRole streamRole => user.Role;

    /// <summary>How often they have thought like another, as their hearts show it.</summary>
    public int HeipaiCount { get; private set; }

    /// <summary>All others have liked this answer, or disliked it: that is shown once.</summary>
    public bool m_allZang, m_allcai;

    /// <summary>A special suit brings its own way to appear and to stand.</summary>
    AvatarAnimPlayer Suit => suit ??= new(Avatar);

    SetFlyingBoxObjectsLayer Light => Avatar?.SceneObject.Alive()?.GetOrAdd<SetFlyingBoxObjectsLayer>();

    /// <summary>In a card after the round: another avatar of the same person.</summary>
    public MedCharacter(MedCore core, RoomUser user, int seat, LogicWorld world, Transform root, Action dressed) : this(core, user, seat)
    {
        Root = root;
        Dress(world, () =>
        {
            IsLoadFinish = true;
            Play(CurAnimState, true, null, null);
            dressed();
        });
    }

    void Dress(LogicWorld world, Action dressed)
    {
        // Without clothes of their own they would wear the user's.
        var outfit = CompressUtility.GetEquipments(user.DressDataGzip, Uid) ?? new Equipments();
        Avatar = GameUtility.CreateAvatarImmediately(outfit, world, dressed, dressed, null, FirstMask);
        Avatar.Transform.SetParent(Root, false);
        Avatar.SetLocalPosition(Vector3.Zero, true);
        Avatar.RequireCom<CM_AvatarSkillPlayController>();
        Avatar.RequireCom<CM_MouthVoice>();
    }

    public void Init(LogicWorld world, Transform root)
    {
        Root = new SceneObject("", root).Transform;
        ChangeSeat(SeatIndex);
        Dress(world, LoadOk);
        Avatar.Transform.LocalScale = Vector3.Zero;
    }

    void LoadOk()
    {
        if (core.Life.HasEnded || IsLoadFinish || Avatar.data.isDestroy)
            return;
        IsLoadFinish = true;
        Avatar.SetLayer("Player", true);
        core.SoundMgr.PlaySfxByKey("sound_med_enter");
        var state = CurAnimState;
        if (state != AnimState.none)
            Play(state, true, null, null);
        else if (Avatar.GetIsWearT0Suit())
            AppearInSuit();
        else
            PlayIdleWithProp();
        Appear();
        Avatar.t0SuitHandle.SetIsShowAllEffect(false, false);
        ShowClothing();
    }

    public void Appear()
    {
        Avatar.Transform.LocalScale = Vector3.Zero;
        Avatar.Transform.TweenScale(1, Growing).SetEase(Ease.OutCirc);
    }

    public void ChangeSeat(int index)
    {
        SeatIndex = index;
        Root.SceneObject.Name = "Player" + index;
        if (MedCore.CurMap.GetTile(index) is { } place)
            Root.Position = place.m_obj.Transform.Position;
        if (!IsLoadFinish)
            return;
        core.SoundMgr.PlaySfxByKey("sound_med_enter");
        Appear();
    }

    public void Show(bool isShown) => Root.SceneObject.SetActive(isShown);

    public void Destroy()
    {
        plays++;
        // Scenes that still name them leave them out.
        IsLoadFinish = false;
        suit?.Destroy();
        foreach (var (key, effect) in loseMedVfx)
            MedEffectManager.Instance.RecycleEffect(key, effect);
        loseMedVfx.Clear();
        Avatar?.SetDestroy(true);
        if (Root != null)
            EngineObject.Destroy(Root.SceneObject);
    }

    /// <summary>Into the light while all else is dark, and back.</summary>
    public void SetDarkLayer(bool isShown)
    {
        if (Light is not { } light)
            return;
        if (isShown)
            light.SetTargetLayer();
        else
            light.SetDefaultLayer();
    }

    public void ShowDarkBg(bool isShown)
    {
        if (isShown)
            Light?.EnableBlackBG_Anim();
        else
            Light?.DisableBlackBG_Anim();
    }

    public void SetHost(bool isHost) => user.Role = isHost ? StreamRole.Anchor : StreamRole.Muilt;

    public void SetScore(string score, bool giveUp) => (Score, GiveUp, HeipaiCount) = (score, giveUp, 0);

    public void SetHepaiCount(int count) => HeipaiCount = Math.Max(count, 0);

    public void SendAnswerOk() => IsSendAnswer = true;

    public void BeginToAnswer()
    {
        ClearAnswerData();
        PlayIdle(MyIdleType.wait);
    }

    public void ClearAnswerData() => (GiveUp, Score, IsSendAnswer, m_allZang, m_allcai) = (false, "", false, false, false);

    public void ShowAnswerNum(bool isMiddle)
    {
        if (!GiveUp)
            core.Answers.SetNumberById(SeatIndex, MedAnswerTextManager.FormatNumberString(Score), isMiddle);
    }

    /// <summary>They show what they have thought, then the number appears.</summary>
    public void ShowAnswerAni(bool isMiddle)
    {
        const float untilNumber = 2.5f;
        PlayShowAnswerAni = false;
        if (!HasAnswered)
            return;
        if (GiveUp)
        {
            Play(AnimState.anim_med_timeout, true, null, null);
            return;
        }
        core.SoundMgr.PlaySfxByKey("sound_med_answer1");
        PlayShowAnswerAni = true;
        core.Life.After(untilNumber, () =>
        {
            PlayShowAnswerAni = false;
            core.SoundMgr.PlaySfxByKey("sound_med_answer2");
            ShowAnswerNum(isMiddle);
        });
        Play((isMiddle ? AnimState.anim_med_answer2_1 : AnimState.anim_med_answer1_1) + SeatIndex, true, () => SetAnswerText(Avatar.SceneObject, MedAnswerTextManager.FormatNumberString(Score)), () => PlayIdle(MyIdleType.wait));
    }

    /// <summary>On whatever they hold up that has a place for it.</summary>
    public static void SetAnswerText(SceneObject held, string text)
    {
        foreach (var place in held.GetAllInChildren<Label>(true).FindAll(static label => label.SceneObject.Name == "answerText"))
            place.Text = text;
    }
}
