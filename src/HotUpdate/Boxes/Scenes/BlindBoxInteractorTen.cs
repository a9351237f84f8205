/*
 * Fills the "assemble" places under root with boxes, gives them effects by the rarity of the
 * rewards and opens them all with one strip. SetMdu and timelineRoot must be set before Init, and
 * Init must run before Setup. Setup clears the last round, spawns boxes and effects, and hands the
 * first box to the teartape with two callbacks: PlayTurnOnEffect when the strip is taken, OpenAll
 * when it is off. The strip has its own Update, so the one here has nothing to do.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

/// <summary>Ten boxes at once: tearing the strip of the first opens them all.</summary>
public class BlindBoxInteractorTen
{
    const float PrizeAt = 2.5f, PrizeSeconds = 0.51f, Quiet = 1.5f;

    static readonly string[] parts =
    [
        "Collider_Box", "Collider_Teartape", "down_mod", "teartape_mod", "top_mod", "Point_Bottom", "Point_Teartape", "Point_Top", "Point_Content", "Point_ContentEffect",
    ];

    readonly List<(SceneObject Box, BlindBoxResStructCache Parts)> itemStructCache = [];
    /// <summary>
    /// Runs parallel to itemStructCache, which is what lets PlayOpenBoxEffectById go by the number
    /// of a box.
    /// </summary>
    readonly List<SceneObject> openBoxEffectList = [];
    BlindBoxInteractorTeartape _blindBoxInteractorTeartape;
    BlindBoxTimelineManager _timelineManager;
    BlindBoxInteractorTenReference _reference;
    SceneObject turnOnEffect, huodeEffect;
    /// <summary>
    /// Null if none of the rewards is rare enough; this decides on the timeline, the picture and
    /// the prize effect.
    /// </summary>
    BlindBoxGoods special;
    /// <summary>
    /// Held for as long as the picture is in use and given back in Clear.
    /// </summary>
    WebImagePool.ImageRCResource irc;
    Sprite specialGoodsSprite;

    public SceneObject root, timelineRoot;
    public BlindBoxMdu mdu;

    BlindBoxCtrlGroup Ctrl => mdu.CtrlGroup;

    public void SetMdu(BlindBoxMdu mdu) => this.mdu = mdu;

    public void Init(BlindBoxInteractorTenReference reference)
    {
        _reference = reference;
        _timelineManager = new(reference, mdu);
        _timelineManager.Init(timelineRoot);
    }

    public void Setup(BlindBoxInteractorTeartape teartape)
    {
        Clear();
        if (root == null)
            return;
        _reference.boxId = 0;
        // Must come before MakeEffects, which hangs its effects on the points of these boxes.
        SpawnBoxes();
        // Needs the result to have arrived already. Rewards keep their order, and one whose goods
        // are unknown stays in the list as null, so the numbers still match the boxes.
        var goods = mdu.Model.APIPlayerOpenBoxData.OpenBoxResult.OpenBoxRewards.Select(r => mdu.Model.GetBlindBoxGoodsByGoodsId(r.GoodsId)).ToList();
        special = goods.Find(g => g?.RarityLevel is 300 or 400);
        MakeEffects(goods);
        _timelineManager.PlayTimeline("Timeline_Start");
        _timelineManager.SetUpTenBoxTimeline([.. itemStructCache.Select(i => i.Box)]);
        _blindBoxInteractorTeartape = teartape;
        // If no box was spawned, the strip is not set up and nothing can be torn.
        if (itemStructCache is [var front, ..])
        {
            // Nobody could take the strip of one that hops.
            if (front.Box.Get<Animator>() is { IsDestroyed: false } idle)
                idle.Enabled = false;
            teartape.Setup(front.Box, front.Parts, PlayTurnOnEffect, OpenAll, _timelineManager, turnOnEffect, mdu, _reference);
        }
        _reference.StartRoutine(FitBackground());
        _reference.DelayInvoke(0.5f, () => Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_boxarrange"));
        FetchSpecial();
    }

    IEnumerator FitBackground()
    {
        yield return null;
        Ctrl.MapCtrl.SetupBg();
    }

    void SpawnBoxes()
    {
        var boxes = Ctrl.ResourceCtrl.goBoxList;
        // An unusable series leaves both lists empty, and the rest of Setup copes with that.
        if (BlindBoxState.SeriesId < 0 || BlindBoxState.SeriesId >= boxes.Count || boxes[BlindBoxState.SeriesId].Alive() is not { } template)
            return;
        foreach (var place in root.GetAllInChildren<Transform>().Where(p => p.SceneObject.Name.Contains("assemble")))
        {
            var box = EngineObject.Instantiate(Ctrl.ResourceCtrl.goBoxStruct, place);
            var model = EngineObject.Instantiate(template, box.Transform.FindDeep("Mod"));
            var cache = new BlindBoxResStructCache(box.Transform, parts);
            itemStructCache.Add((box, cache));
            model.PutOnParts(cache);
        }
    }

    void MakeEffects(List<BlindBoxGoods> goods)
    {
        for (int i = 0; i < itemStructCache.Count; i++)
        {
            // A box without known goods counts as 100: with ten boxes and eight rewards, the last
            // two get the effect for 100.
            uint rarity = goods.ElementAtOrDefault(i)?.RarityLevel ?? 100;
            var point = itemStructCache[i].Parts.First("Point_Bottom");
            // An empty place keeps the others at theirs.
            openBoxEffectList.Add(Make(Ctrl.ResourceCtrl.GetBoomEffectByGoodsQuality(rarity), point));
            // Only the first box has a strip to tear, so only it needs this effect.
            if (i == 0)
                turnOnEffect = Make(Ctrl.ResourceCtrl.GetTurnOnEffectByGoodsQuality(rarity), point);
        }
        if (special == null || Camera.Main == null)
            return;
        // Hung on the camera, so it keeps its place in view however the camera moves.
        huodeEffect = Make(Ctrl.ResourceCtrl.GetHuoDeEffectByGoodsQuality(special.RarityLevel), Camera.Main.Transform);
        if (huodeEffect == null)
            return;
        (huodeEffect.Transform.LocalPosition, huodeEffect.Transform.LocalEuler, huodeEffect.Transform.LocalScale) = (new(0, 0, 5), new(0, 180, 0), new(0.4f));
    }

    static SceneObject Make(SceneObject template, Transform parent)
    {
        if (template == null)
            return null;
        var effect = EngineObject.Instantiate(template, parent);
        // Made inactive, so it does not play before it is called for.
        effect.SetActive(false);
        return effect;
    }

    void FetchSpecial()
    {
        if (special == null)
            return;
        // The picture may arrive at any time after this; OpenAll uses what is there by then. One
        // that cannot be made into a sprite leaves the field as it was.
        irc = WebImagePool.SetImage(mdu.Model.APIGameResourcesConfigData.CdnDomain + special.ImagePath, "avatar", (_, _, picture) =>
            specialGoodsSprite = BlindBoxResourceCtrl.ToSprite(picture) ?? specialGoodsSprite);
        if (irc == null)
            YLog.Error($"ImageRCResource is null, url:{special.ImagePath}, flag:avatar.");
    }

    public void Update() { }

    public void PlayTurnOnEffect() => turnOnEffect.Restart();

    public void OpenAll()
    {
        turnOnEffect.FadeTint(0.167f);
        // Searched from the parent, since the picture may lie beside the reference and not below
        // it; without a parent the search starts at the reference itself.
        var shown = (_reference.Transform.Parent ?? _reference.Transform).FindDeep("SpecialGoods");
        if (shown is RectTransform { IsDestroyed: false } rect)
        {
            // The image is switched on only if there are special goods and their picture has
            // arrived, so no empty frame shows.
            var image = rect.Get<Image>();
            (image.Sprite, image.Enabled, rect.LocalPosition) = (specialGoodsSprite, special != null && specialGoodsSprite != null, Vector3.Zero);
        }
        else
        {
            YLog.Debug("there is no SpecialGoods");
        }
        _timelineManager.PlayTimeline(special != null ? "Timeline_OpenBox_Special" : "Timeline_OpenBox");
        if (special != null && huodeEffect == null)
            YLog.Debug("huodeEffect is null");
        if (huodeEffect.Alive() is { } prize)
        {
            prize.SetActive(false);
            // Shown 2.5 seconds after the strip is off and hidden again at 2.5 + 0.51 = 3.01.
            _reference.DelayInvoke(PrizeAt, () => prize.SetActive(true));
            _reference.DelayInvoke(PrizeAt + PrizeSeconds, () => prize.SetActive(false));
        }
        Ctrl.MapCtrl.SetBgActive(false);
        Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_openten");
        _reference.DelayInvoke(Quiet, AudioPlay.Instance.StopSFX);
    }

    public void PlayOpenBoxEffectById(int id)
    {
        // Counts from 0, in the order the boxes were spawned; a number beyond the last box is
        // ignored.
        if (id < openBoxEffectList.Count)
            openBoxEffectList[id].Restart();
    }

    public void Vibrate() => Ctrl.SoundCtrl.RequestVibrate(VibrateNativeService.VibrationLevel.Level1);

    public void DelayInvoke(float seconds, Action callback) => _reference.DelayInvoke(seconds, callback);

    public void DelayAction(Action callback, float seconds) => DelayInvoke(seconds, callback);

    public void DelayPlay(SceneObject target, float seconds) => DelayInvoke(seconds, () =>
    {
        // The target may be gone after the delay; then nothing plays, but the phone still
        // vibrates.
        target.Alive()?.GetInChildren<Animator>().Alive()?.Play("OpenBox");
        Vibrate();
    });

    void Clear()
    {
        foreach (var (box, _) in itemStructCache)
            EngineObject.DestroyNow(box);
        itemStructCache.Clear();
        openBoxEffectList.Clear();
        EngineObject.DestroyNow(turnOnEffect);
        // This one hangs on the camera, so destroying the boxes does not take it along.
        EngineObject.DestroyNow(huodeEffect);
        turnOnEffect = huodeEffect = null;
        irc?.Dispose();
        // Forgotten once disposed, so a second Clear, as when OnDispose follows Setup, does not
        // dispose it again.
        irc = null;
        specialGoodsSprite = null;
    }

    public void OnDispose() => Clear();
}
