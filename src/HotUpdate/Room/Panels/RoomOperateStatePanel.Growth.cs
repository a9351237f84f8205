/*
 * Plays the room's growth feedback and keeps the row of boost signs up to date. Growth_OnAwake
 * wires messages, one host event and the boost button to the handlers. A burst bubble sends icons
 * through two Flights pools, while an energy update stores the new total and then pulses the
 * growth picture, flashes its glow and rolls the number. The three sequences are shared state: a
 * new effect ends the old ones first, and so does closing. _heldUntil lets other code keep the
 * number back while icons are still flying. Boosts are redrawn by SetRoomBuff, which also asks
 * Attention for a one-time tip.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// Energy and experience that fly to their counters, and the boosts of the room.
public partial class RoomOperateStatePanel
{
    const string KBroadcastEnergyUpdate = "BroadcastEnergyUpdate";
    const int ENERGY_FLY_COUNT = 4, EXP_FLY_COUNT = 4;
    /// <summary>
    /// Icon number i leaves at i times the increment, so four icons start at 0, 0.1, 0.2 and 0.3 s.
    /// Aside is added for energy and subtracted for experience, which keeps the two streams 80
    /// units apart at the start.
    /// </summary>
    const float ENERGY_FLY_DELAY_INCREMENT = 0.1f, EXP_FLY_DELAY_INCREMENT = 0.1f, Aside = 40, IconSize = 0.47f;
    const float BuffEffectSeconds = 2, BuffTipSeconds = 5;

    /// <summary>An answer that never comes shall not hold the number for ever.</summary>
    const float LongestHold = 15;

    /// <summary>
    /// Scales of the growth picture, 0.1 s each. The first one is the resting size and is skipped
    /// when playing, so eight steps take 0.8 s and end at 1 again.
    /// </summary>
    static readonly float[] pulse = [1, 0.7f, 1.3f, 0.7f, 1.3f, 0.7f, 1.3f, 0.7f, 1];
    /// <summary>
    /// Target alpha and duration of each flash. Seven steps of 0.1 s and a last fade of 0.9 s make
    /// 1.6 s, ending invisible.
    /// </summary>
    static readonly (float Alpha, float Seconds)[] shine =
        [(1, 0.1f), (0.5f, 0.1f), (1, 0.1f), (0.5f, 0.1f), (1, 0.1f), (0.5f, 0.1f), (1, 0.1f), (0, 0.9f)];

    /// <summary>
    /// One pool for each template, since a pooled icon is reused as it is and must not turn up as
    /// the other kind.
    /// </summary>
    readonly Flights energyFlights = new(), expFlights = new();
    Sequence _hitSeq, _shineSeq, _numberSeq;
    /// <summary>
    /// A moment on the Time.Now scale up to which the number is held; 0 means that it isn't held.
    /// </summary>
    double _heldUntil;

    void Growth_OnAwake()
    {
        Life.Hear<Vector3>(MsgType.PlayEnergyBubbleExplosion, OnPlayEnergyBubbleExplosion);
        Life.Hear(MsgType.PlayEnergyAndExpUpEffect, PlayEnergyAndExpUpEffect);
        Life.Hear(MsgType.UpdateRoomBuffValue, UpdateRoomBuffValue);
        Life.Hear(MsgType.FlowerPlayShakeAnim, OnFlowersPoked);
        Life.Hear(MsgType.PokeFlowerFromRoomFlowerGrowthPanel, PokeFlowers);
        Life.HearHost(KBroadcastEnergyUpdate, OnBroadcastEnergyUpdate);
        viewRef.SelfRoomBuff.OnClick.Add(OnClickRoomBuffBtn);
    }

    void Growth_OnClose()
    {
        // Stops what is still running, as the sequences write to views of this panel.
        EndGrowthEffects();
    }

    void EndGrowthEffects()
    {
        _hitSeq?.Kill();
        _shineSeq?.Kill();
        _numberSeq?.Kill();
    }

    /// <summary>The number waits for the icons that are on their way to it.</summary>
    public void HoldGrowthValue(bool isHeld)
    {
        // Holding again moves the limit to 15 s from now. Holds aren't counted, so a single
        // release ends them whatever the number of calls before it.
        _heldUntil = isHeld ? Time.Now + LongestHold : 0;
        // A release redraws the number at once, because updates may have been kept back meanwhile.
        // The limit running out redraws nothing by itself.
        if (!isHeld)
            UpdateRoomGrowthValue();
    }

    bool IsGrowthValueHeld => Time.Now < _heldUntil;

    void OnPlayEnergyBubbleExplosion(Vector3 from)
    {
        PlayEnergyFlyAnimation(from);
        PlayExpFlyAnimation(from);
    }

    void PlayEnergyFlyAnimation(Vector3 from)
    {
        for (int i = 0; i < ENERGY_FLY_COUNT; i++)
            Fly(energyFlights, viewRef.Energy1, from, Aside, viewRef.ImgGrowth.Transform, i * ENERGY_FLY_DELAY_INCREMENT);
    }

    void PlayExpFlyAnimation(Vector3 from)
    {
        for (int i = 0; i < EXP_FLY_COUNT; i++)
            Fly(expFlights, viewRef.Exp, from, -Aside, viewRef.RoomIcon.Transform, i * EXP_FLY_DELAY_INCREMENT);
    }

    /// <summary>
    /// Brings both ends of the flight into the local space of the template's parent: the start goes
    /// from world to screen to local, the end straight from world to local. Nothing flies when the
    /// template, its parent, the camera or the conversion is missing.
    /// </summary>
    void Fly(Flights flights, SceneObject template, Vector3 from, float aside, Transform to, float delay)
    {
        if (template == null || template.Transform.Parent is not RectTransform parent || MainCamera is not { } camera || camera == null)
            return;
        var screen = camera.WorldToScreen(from);
        if (!parent.ScreenToLocal(new(screen.X, screen.Y), out var start))
            return;
        // The target may sit under another parent, so its own local position would be of no use
        // here.
        var end = Vector3.Transform(to.Position, parent.WorldToLocal);
        flights.Start(template, start + new Vector2(aside, 0), new(end.X, end.Y), delay);
    }

    /// <summary>Icons that fly again and again. Each keeps the delays that its template gave it.</summary>
    sealed class Flights
    {
        /// <summary>
        /// Holds idle icons only: one is taken out when it starts and comes back when its last
        /// tween has ended, so an icon in flight is never handed out twice.
        /// </summary>
        readonly Queue<SceneObject> pool = [];
        /// <summary>
        /// The delays each icon had when it was made, by tween. They are read once, before Start
        /// changes them.
        /// </summary>
        readonly Dictionary<SceneObject, Dictionary<TweenInterface, float>> delays = [];

        public void Start(SceneObject template, Vector2 start, Vector2 end, float delay)
        {
            // The pool has no upper limit; it grows to the largest number of icons that were in
            // the air at once.
            var icon = pool.Count > 0 ? pool.Dequeue() : SceneObject.Instantiate(template, template.Transform.Parent);
            icon.SetActive(true);
            if (!delays.TryGetValue(icon, out var first))
                delays[icon] = first = icon.GetAllInChildren<TweenInterface>(includeInactive: true)
                    .ToDictionary(tween => tween, tween => (tween as PropertyTween)?.delayTime ?? 0);
            // The delay is set from the remembered value, not added to the current one. With a
            // usual 0.2 s and a turn at 0.3 s it is 0.5 s on every flight; adding would give 0.8 s
            // on the next.
            foreach (var (tween, usual) in first)
            {
                // Reset comes before the new path and delay, so that the reset can't undo them.
                tween.ResetTween();
                if (tween is BezierPathTween path)
                    (path.startPosition, path.endPosition) = (start, end);
                // A scale tween from 1 to 1.2 keeps its usual delay and begins at once, one from 1
                // to 0.5 shrinks and waits for the icon's turn as well. Tweens that are no
                // PropertyTween have no delay to set.
                if (tween is PropertyTween property)
                    property.delayTime = usual + (Waits(tween) ? delay : 0);
            }
            // Transparent at first, so an icon waiting for its turn isn't seen at the start point.
            // Nothing else here raises the alpha; that is left to the template's tweens.
            if (icon.Get<Image>() is { } image && image != null)
                image.Color = image.Color with { A = 0 };
            (icon.Transform.LocalScale, icon.Transform.LocalRotation, icon.Rect.AnchoredPosition) = (new(IconSize), Quaternion.Identity,
                start);
            // Counts the tweens still to end. A template without any would never report an end, so
            // its icon goes straight back to the pool.
            int left = first.Count;
            if (left == 0)
                pool.Enqueue(Off(icon));
            // A tween that gives nothing to wait for counts as ended at once. With three tweens of
            // which one doesn't run, left goes from 3 to 2 here and reaches 0 when the other two
            // complete.
            foreach (var tween in first.Keys)
                if (tween.PlayTween() is { } running)
                    running.OnComplete(Ended);
                else
                    Ended();

            void Ended()
            {
                // Only the last tween returns the icon, and only if the icon still exists by then.
                if (--left == 0 && icon != null)
                    pool.Enqueue(Off(icon));
            }
        }

        static SceneObject Off(SceneObject icon)
        {
            icon.SetActive(false);
            return icon;
        }

        // What swells or turns back does so at once, all else when it is the icon's turn.
        static bool Waits(TweenInterface tween) => tween switch
        {
            ScaleTween scale => scale.endScale.X < scale.startScale.X || scale.endScale.Y < scale.startScale.Y
                || scale.endScale.Z < scale.startScale.Z,
            RotationTween turn => turn.endRotation.Z >= turn.startRotation.Z,
            _ => true,
        };
    }

    void PlayEnergyAndExpUpEffect()
    {
        if (IsCoupleRoom)
            return;
        // Lifts the hold without HoldGrowthValue(false), which would redraw the number now and
        // take away the old value that the roll counts from.
        _heldUntil = 0;
        // Two sequences on the same scale, alpha or text would work against each other, so the
        // earlier ones go first.
        EndGrowthEffects();
        var curve = viewRef.CurveMgr["EnergyScale"] ?? AnimationCurve.Bezier(0.3f, 0, 0.3f, 1);
        _hitSeq = new Sequence();
        foreach (float scale in pulse.Skip(1))
            _hitSeq.Append(viewRef.ImgGrowth.Transform.TweenScale(scale, 0.1f).SetEase(curve));
        var glow = viewRef.ImgGrowthShine.SceneObject.GetOrAdd<CanvasGroup>();
        viewRef.ImgGrowthShine.SceneObject.SetActive(true);
        // The glow must be invisible before its first step, or it would flash with whatever alpha
        // the last run left.
        glow.Alpha = 0;
        _shineSeq = new Sequence();
        foreach (var (alpha, seconds) in shine)
            _shineSeq.Append(glow.TweenAlpha(alpha, seconds));
        RollGrowthValue(curve);
    }

    void RollGrowthValue(AnimationCurve curve)
    {
        var number = viewRef.GrowthValue;
        number.SceneObject.SetActive(true);
        // Counting starts from what the player sees, not from stored data. "1,200" is read as
        // 1200; text that isn't a whole number counts from 0.
        long from = long.TryParse(number.Text?.Replace(",", "").Trim(), out long shown) ? shown : 0;
        // Without level data the target equals the start, so the number swells but doesn't change.
        long to = Room.PersonalRoomData?.SpaceLevelInfo?.CurrentEnergyPoints ?? from;
        // From 1200 to 1500 a part of 0.5 shows 1200 + 300 * 0.5 = 1350. The part is widened to
        // double because a float can't hold large whole numbers exactly. The 0.833 s are the two
        // scale steps together, 0.333 and 0.5.
        _numberSeq = new Sequence().Append(number.Transform.TweenScale(1.5f, 0.333f).SetEase(curve)).Append(number.Transform.TweenScale(1,
            0.5f).SetEase(curve))
            .Join(Tween.Between(0f, 1f, 0.833f, part =>
                number.Text = FormatUtil.Instance.GetNumberFormat(from + Math.Round((to - from) * (double)part))));
        // The end of the number's sequence switches the glow object off; PlayEnergyAndExpUpEffect
        // switches it on again for the next run.
        _numberSeq.OnComplete(() => viewRef.ImgGrowthShine.SceneObject.SetActive(false));
    }

    void OnBroadcastEnergyUpdate(JToken body)
    {
        // The body carries the new total, not a gain. A body that is no object, or has no energy
        // field, gives 0 and is dropped below.
        long energy = (long?)(body as JObject)?["energy"] ?? 0;
        if (energy <= 0 || !IsMeRoom || Room.PersonalRoomData?.SpaceLevelInfo is not { } level)
            return;
        level.CurrentEnergyPoints = energy;
        // The effect comes before the broadcast, as it reads the old number from the label. A
        // listener that wrote the new one first would leave nothing to count.
        PlayEnergyAndExpUpEffect();
        Messenger.Broadcast(MsgType.UpdateRoomGrowthValue);
    }

    /// <summary>Flowers like that, and the room grows.</summary>
    void OnFlowersPoked()
    {
        // The server decides on the points; the growth animation is asked for only when the answer
        // is valid and grants more than 0. The panel may be gone by then, which the check on this
        // catches.
        if (IsMeRoom)
            Net.PickFlower(Room.SpaceId).completedResult += done =>
            {
                if (done.IsValid && (int?)done.Result["add_points"] is > 0 and var points && this != null)
                    Messenger.Broadcast(MsgType.ShowRoomAddGrowthAnim, points);
            };
    }

    /// <summary>
    /// Passes the wish on to the flowers and sends no request itself. That happens in
    /// OnFlowersPoked, on a message of its own.
    /// </summary>
    static void PokeFlowers()
    {
        if (Room.PersonalRoomData?.HasFlowers() == true)
            Messenger.Broadcast(MsgType.PokeRoomFlower);
        else
            Toast("room_growth_no_flowers");
    }

    void UpdateRoomBuffValue() => SetRoomBuff(true);

    void SetRoomBuff(bool isPlaying)
    {
        if (RoomType.IsPublic())
        {
            Show(false, viewRef.SelfRoomBuff.SceneObject);
            return;
        }
        // Without boost data the row stays as it was; a pending HasBuffUpdate isn't used up
        // either.
        if (Room.PersonalRoomData?.SpaceBuffInfo is not { } boosts)
        {
            YLog.Error("roomBuffInfo is null");
            return;
        }
        // Either list may be null. Extras come second, so for a name in both lists the extra entry
        // decides whether its sign shows.
        var all = (boosts.PropList ?? []).Concat(boosts.ExtraList ?? []).ToList();
        // An update noted earlier plays the effect even when this call didn't ask for it. Clearing
        // the flag right after makes it count once, also when there is no boost to show.
        isPlaying |= RoomDiskCacheHelper.HasBuffUpdate;
        RoomDiskCacheHelper.HasBuffUpdate = false;
        bool isAny = all.Exists(boost => boost.PropNum >= 1);
        if (isPlaying && isAny)
        {
            Show(true, viewRef.BuffEffectLeft, viewRef.BuffEffectRight);
            Life.After(BuffEffectSeconds, () => Show(false, viewRef.BuffEffectLeft, viewRef.BuffEffectRight));
        }
        var row = viewRef.SelfRoomBuff.SceneObject;
        // The owner finds them in the menu, too.
        Show(isAny || !IsMeRoom, row);
        // With boosts the row gets the filled background, a left padding of 8 and a spacing of -8;
        // without any it is 24 and 8.
        row.Get<Image>().Sprite = isAny ? viewRef.BuffBg : viewRef.NoBuffBg;
        if (row.Get<HorizontalLayout>() is { } line && line != null)
        {
            // The signs have some room of their own.
            (line.Padding, line.Spacing) = (line.Padding with { Left = isAny ? 8 : 24, Right = 24 }, isAny ? -8 : 8);
        }
        if (isAny)
            Attention.Instance.Ask(this, IsBoostNews, ShowBuffBuff);
        else
            Show(false, viewRef.ImgWeather, viewRef.ImgFireworks, viewRef.ImgFertilizer, viewRef.ImgVisitors, viewRef.ImgRoommates);
        // Without boosts the loop has nothing to do, as all five signs were just hidden. Names
        // that SignOf doesn't know are skipped.
        foreach (var boost in isAny ? all : [])
            if (SignOf(boost.Name) is { } sign)
                Show(boost.PropNum > 0, sign);
        // Comes last, since the signs switched above change the width of the row.
        Layout.Rebuild(row.Rect);
    }

    /// <summary>
    /// Matches the server's names to the members of BuffType letter by letter. A new boost needs a
    /// member, a sign in the view and a case here, else it counts as a boost but shows no sign.
    /// </summary>
    SceneObject SignOf(string name) => name switch
    {
        nameof(BuffType.weather_stick) => viewRef.ImgWeather,
        nameof(BuffType.firework) => viewRef.ImgFireworks,
        nameof(BuffType.fertilizer) => viewRef.ImgFertilizer,
        nameof(BuffType.visitor) => viewRef.ImgVisitors,
        nameof(BuffType.roommate) => viewRef.ImgRoommates,
        _ => null,
    };

    /// <summary>Told once, after what there is to tell of the garden.</summary>
    bool IsBoostNews() => IsMeRoom && Room.RoomExtraData is { NoNeedBuffTips510: false, NoNeedFlowerTips510: true };

    void ShowBuffBuff(Action done)
    {
        viewRef.SelfBuffBubble.SetTheNotice(new()
        {
            theText = Text("mine_kzone_flowers_update_hint_visitor"), HorizontalDir = ArrowHorizontalDirection.Left,
            VerticalDir = ArrowVerticallDirection.Top,
            theSpace = 70, theAddType = TheAddType.Add2Right, isShowEffect = false, MaxWidth = 450,
        }, -1);
        Show(true, viewRef.SelfBuffBubble.SceneObject);
        // Marked as seen when it appears, not when it goes, so closing the panel within the 5 s
        // doesn't bring the tip back.
        Room.SetNoNeedBuffTips510();
        // done is called only after the bubble is hidden; until then Attention isn't told that
        // this tip is over.
        Life.After(BuffTipSeconds, () =>
        {
            Show(false, viewRef.SelfBuffBubble.SceneObject);
            done();
        });
    }

    void OnClickRoomBuffBtn()
    {
        Show(false, viewRef.SelfCard.SceneObject);
        if (IsMeRoom)
            RoomBusinessTrackHelper.ClickSelfAdditionCard();
        else
            RoomBusinessTrackHelper.ClickFriendAdditionCard(Room.SpaceId);
        UIManager.Instance.ShowUI(UIType.RoomBuffPanel);
    }
}
