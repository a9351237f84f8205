/*
 * Keeps a name plate for each seat and lets won props fly from the pawn to the pocket. OnAwake
 * makes the plates and then subscribes to the messages that drive the rest: they change a plate's
 * height, mark, prop list or visibility. All of this works on listProp, whose index is the seat.
 * Meanwhile LateUpdate eases every plate towards the lift that Lifts works out, so that names
 * close together move apart.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Extension;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

/// <summary>Between the board and what one presses: the names over the pawns, and all that flies from one to the other.</summary>
public class LudoGamePlayingEffectPanel : LudoBasePanel<APP.LudoGamePlayingEffectPanelRef, LudoGamePlayingNode>
{
    const float Usual = 2.7f, Choosing = 3.3f, Chosen = 5, Pop = .15f, Larger = 1.2f, Smaller = .5f, Flight = .7f, Haste = 12;

    /// <summary>By seat.</summary>
    UIPropElement[] listProp;

    static LdGameData Data => LdCore.CurGameData;

    public override void OnAwake()
    {
        base.OnAwake();
        // Plates are numbered from 1 but stored from 0, so seat 0 has "NameBg1". They must exist
        // before the handlers below, which index them.
        listProp = [.. Enumerable.Range(1, LdCore.Seats).Select(Plate)];
        var life = this.Life;
        life.Hear<LdPlayerInfo>(MsgType.LudoUpdatePlayerName, OnUpdatePlayerName);
        life.Hear<LdCharacter, bool>(MsgType.LudoUpdatePlayerNameHeight, OnUpdatePlayerNameHeight);
        life.Hear<bool>(MsgType.EnterTheStoryboardAct, OnEnterTheStoryboardAct);
        life.Hear<bool>(MsgType.LudoUpdatePlayerVisible, OnLudoUpdatePlayerVisible);
        life.Hear<string, PropItem>(MsgType.MySelectPropEnter, (_, prop) => OnReceivePlayingPropSelected(prop.PropId));
        life.Hear<long, List<int>>(MsgType.LudoUpdatePlayerPropUse, OnReceiveMySelectPropPlaying);
        life.Hear(MsgType.LudoUpdatePlayerPropEnd, OnLudoUpdatePlayerPropEnd);
        life.Hear<int, int>(MsgType.LudoUpdatePlayerGetPropAnimStart, OnLudoUpdatePlayerGetPropAnimStart);
        life.Hear<bool>(MsgType.LudoUpdateDiceTipVisible, OnLudoUpdateDiceTipVisible);
        life.Hear<bool, Transform, int>(MsgType.LudoShowDiceNumEff, (isShown, pawn, number) => OnShowDiceNum(isShown, pawn, number));
        life.Hear<bool, Transform, int>(MsgType.LudoShowDiceNumEff_Move, (isShown, pawn, number) => OnShowDiceNum(isShown, pawn, number, isMoving: true));
        life.Hear<bool, Transform, int>(MsgType.LudoShowDiceNumEff_Back, (isShown, pawn, number) => OnShowDiceNum(isShown, pawn, number, isBack: true));
    }

    void LateUpdate()
    {
        // A hidden plate goes in with size zero, so it takes up no room of its own.
        float[] lifts = Lifts([.. listProp.Select(plate => (plate.Follow.Place, plate.SceneObject.ActiveSelf ? plate.Size : default))]);
        // Covers a share of the remaining way: at .02 seconds a frame that is .24. The limit of 1
        // keeps a slow frame from shooting past the goal.
        for (int seat = 0; seat < lifts.Length; seat++)
            listProp[seat].Follow.Lift += (lifts[seat] - listProp[seat].Follow.Lift) * Math.Min(1, Haste * Time.Delta);
    }

    /// <summary>Whoever stands further up makes room for the names below.</summary>
    /// <param name="plates">From the middle of each one's lower edge.</param>
    public static float[] Lifts((Vector2 At, Vector2 Size)[] plates)
    {
        float[] lifts = new float[plates.Length];
        List<int> placed = [];
        // Lowest first, so each plate only gives way to those already placed. With three plates of
        // 100 by 40 at the same X and at heights 0, 10 and 20, the first stays, the second is
        // lifted by 30 to stand at 40, and the third by 60 to stand at 80.
        foreach (int one in Enumerable.Range(0, plates.Length).OrderBy(i => plates[i].At.Y))
        {
            var (at, size) = plates[one];
            // Upwards by their lifted places, because being lifted off one plate may push this one
            // into the next.
            foreach (int other in placed.OrderBy(i => plates[i].At.Y + lifts[i]))
            {
                var (below, theirs) = plates[other];
                float free = below.Y + lifts[other] + theirs.Y, own = at.Y + lifts[one];
                // All comparisons are strict, so plates that merely touch stay where they are.
                if (Math.Abs(at.X - below.X) < (size.X + theirs.X) / 2 && own < free && own + size.Y > free - theirs.Y)
                    lifts[one] = free - at.Y;
            }
            placed.Add(one);
        }
        return lifts;
    }

    /// <summary>
    /// A number of -1 stands for hiding; without a dice controller nothing happens.
    /// </summary>
    static void OnShowDiceNum(bool isShown, Transform pawn, int number, bool isBack = false, bool isMoving = false) =>
        LdCore.Instance.diceController?.PlayDiceNumberVFX(pawn, isShown ? number : -1, isBack, isMoving);

    UIPropElement Plate(int number)
    {
        var made = EngineObject.Instantiate(viewRef.NameBg.SceneObject);
        made.Name = "NameBg" + number;
        made.Transform.SetParent(Transform, false);
        var plate = made.Get<UIPropElement>();
        plate.Height = Usual;
        return plate;
    }

    void OnUpdatePlayerName(LdPlayerInfo player)
    {
        // Without a pawn on that seat the plate stays as it was.
        if (LdCore.CurCharacterMgr.GetPlayer(player.PlayerSeatIndex) is { } pawn)
            listProp[player.PlayerSeatIndex].Show(pawn, player.controlMode == MoveControllMode.Automatic);
    }

    void OnUpdatePlayerNameHeight(LdCharacter pawn, bool isHigher) => listProp[pawn.Seat].Height = isHigher ? Chosen : Choosing;

    void OnEnterTheStoryboardAct(bool isStory) => SetNameVisible(!isStory);

    void OnLudoUpdatePlayerVisible(bool isVisible) => SetNameVisible(isVisible);

    void OnLudoUpdatePlayerPropEnd() => PropPanelHide();

    void SetNameVisible(bool isOn)
    {
        foreach (var plate in listProp)
            plate.Follow.SetEnabled(isOn);
    }

    /// <summary>Whoever may throw is pointed at.</summary>
    void OnLudoUpdateDiceTipVisible(bool isOn)
    {
        // The message alone is not enough: the dice must be free to roll, and then only the seat
        // on turn is pointed at. In every other case all pointers go off.
        bool isOpen = isOn && LdCore.Instance.CanRoll();
        for (int seat = 0; seat < listProp.Length; seat++)
            listProp[seat].gNode.SceneObject.SetActive(isOpen && seat == Data.turnPlayerSeat);
    }

    void OnReceivePlayingPropSelected(int prop)
    {
        SetNameVisible(true);
        OnLudoUpdateDiceTipVisible(false);
        PropPanelHide();
        // Has to follow PropPanelHide, which sets every height back to Usual.
        foreach (var plate in listProp)
            plate.Height = Choosing;
        UpdatePropPanel(prop, []);
    }

    /// <summary>Whoever wants to take something sees first what there is.</summary>
    void UpdatePropPanel(int prop, List<int> targets)
    {
        if (prop != LdSkillMgr.Steal)
            return;
        // Left out are oneself, whoever is on turn and those already picked; of the others' props,
        // those with a count of zero or without a config row.
        foreach (var player in Data.panoramicInfo.listPlayerInfo)
            if (!Data.IsMe(player.PlayerSeatIndex) && player.PlayerSeatIndex != Data.turnPlayerSeat && !targets.Contains(player.PlayerSeatIndex))
                listProp[player.PlayerSeatIndex].ShowProps(player.listPlayerPropInfo.Where(held => held.propCount > 0).Select(held => Data.GetItemData((int)held.propId)).Where(row => row != null));
    }

    void OnReceiveMySelectPropPlaying(long prop, List<int> targets)
    {
        // Every plate is cleared first, so someone just picked loses the list and someone dropped
        // gets it back below. An empty target list removes all marks.
        for (int seat = 0; seat < listProp.Length; seat++)
        {
            listProp[seat].HideProps();
            listProp[seat].gSelect.SetActive(targets.Contains(seat));
        }
        UpdatePropPanel((int)prop, targets);
    }

    void PropPanelHide()
    {
        foreach (var plate in listProp)
        {
            plate.HideProps();
            plate.Height = Usual;
        }
    }

    /// <summary>It pops out of the pawn; one's own flies into the pocket.</summary>
    void OnLudoUpdatePlayerGetPropAnimStart(int seat, int prop)
    {
        // An unknown seat or prop ends here, and no end message follows.
        if (seat < 0 || seat >= listProp.Length || Data.GetItemData(prop) is not { } row)
            return;
        // Read now and kept for the end message, since the choosing may be over by the time the
        // prop lands, and the pocket acts differently for each source.
        var from = LdCore.Instance.IsChoosingProps ? EPropGetFrom.LudoGamePreparePropPanel : EPropGetFrom.LudoGamePlayingPanel;
        var plate = listProp[seat];
        var shown = plate.GetProp;
        // Each plate has a single such picture, so a second prop has to stop the first one's
        // movement and start again from nothing.
        shown.KillTweens();
        shown.AnchoredPosition = default;
        shown.LocalScale = default;
        shown.SceneObject.SetActive(true);
        plate.GetPropImage.ShowFromUrl(row.IconUrl);
        // Up to 1.2, back to 1, then a pause, each .15 seconds: the flight starts after about .45.
        shown.TweenScale(Larger, Pop).OnComplete(() => shown.TweenScale(1, Pop).OnComplete(() => this.Life.After(Pop, () =>
        {
            // Only one's own prop flies, and only while the playing panel is there. Otherwise the
            // picture just vanishes and LudoUpdatePlayerGetPropAnimEnd is not sent.
            if (Data.IsMe(seat) && UIManager.Instance.GetUI<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).Alive() is { } panel)
                Fly(panel);
            else
                shown.SceneObject.SetActive(false);
        })));

        void Fly(LudoGamePlayingPanel panel)
        {
            shown.TweenScale(Smaller, Flight);
            shown.TweenPosition(panel.GetGetItemPos, Flight).SetEase(Ease.InQuart).OnComplete(() =>
            {
                shown.SceneObject.SetActive(false);
                // Sent on arrival; the playing panel answers by letting the pocket pulse and
                // perhaps opening it.
                Messenger.Broadcast(MsgType.LudoUpdatePlayerGetPropAnimEnd, from);
            });
        }
    }
}
