/// <summary>The three scenes: where a box is chosen, where one is opened, and where ten are. One shows at a time.</summary>
public class BlindBoxMapCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    /// <summary>
    /// Home comes first and so is the default: until SwitchMap runs, CurType already says Home
    /// although no scene exists yet.
    /// </summary>
    public enum MapType { Home, One, Ten }

    const string Choosing = "sound_blindbox_bgm0", Opening = "sound_blindbox_bgm1";
    const float FadeSeconds = 1;

    SceneObject goMap, goGotchaOne, goGotchaTen, goBgBase;
    BlindBoxInteractorHome _blindBoxInteractorHome;
    BlindBoxInteractorOne _blindBoxInteractorOne;
    BlindBoxInteractorTen _blindBoxInteractorTen;
    BlindBoxInteractorTeartape _blindBoxInteractorTeartape;

    public BlindBoxBG BlindBoxBg;

    /// <summary>Of the series that is shown, and of the one before.</summary>
    public SceneObject currentBg, lastBg;

    /// <summary>
    /// Written by SwitchMap alone; OnUpdate, GetMapByType, SetupBg and SetContentHeightByState read
    /// it to pick the scene that they work on.
    /// </summary>
    public MapType CurType { get; private set; }

    public override void Init() => BlindBoxState.Init();

    /// <summary>
    /// Copies the templates that ResourceCtrl holds, so those have to be loaded before. A template
    /// that is missing gives a null scene, and the lookups below then pass null on to the
    /// interactors' Init.
    /// </summary>
    public void InitMap()
    {
        var resources = BlindBoxMdu.CtrlGroup.ResourceCtrl;
        (goMap, goGotchaOne, goGotchaTen, goBgBase) = (Make(resources.goMap), Make(resources.goGotchaOne), Make(resources.goGotchaTen), Make(resources.goBgBase));
        _blindBoxInteractorOne = new() { mdu = BlindBoxMdu };
        _blindBoxInteractorHome = new() { mdu = BlindBoxMdu };
        _blindBoxInteractorTen = new() { mdu = BlindBoxMdu };
        _blindBoxInteractorTeartape = new();
        BlindBoxBg = goBgBase.Alive()?.Get<BlindBoxBG>();

        var home = goMap.Alive()?.GetInChildren<BlindBoxInteractorHomeReference>(true);
        home.Alive()?.SetInteractor(_blindBoxInteractorHome);
        _blindBoxInteractorHome.Init(home);
        var one = goGotchaOne.Alive()?.GetInChildren<BlindBoxInteractorOneReference>(true);
        one.Alive()?.SetInteractor(_blindBoxInteractorOne);
        _blindBoxInteractorOne.Init(one);
        var ten = goGotchaTen.Alive()?.GetInChildren<BlindBoxInteractorTenReference>(true);
        ten.Alive()?.SetInteractor(_blindBoxInteractorTen);
        _blindBoxInteractorTen.Init(ten);
        // Comes last, because switching calls Setup on the home interactor, which needs its Init
        // and its scene first.
        SwitchMap(MapType.Home);
    }

    static SceneObject Make(SceneObject template) => template == null ? null : EngineObject.Instantiate(template, Game.BlindBoxWorld.Root.Transform);

    public void SwitchMap(MapType type)
    {
        // Set before the check below, so the type is remembered even when no scenes are there to
        // be switched.
        CurType = type;
        // Screens that end with the visit still ask for theirs.
        if (goMap == null)
            return;
        // A child goes dark with its parent. The background is taken out of whichever scene it
        // hangs in before the loop switches all three off.
        if (BlindBoxBg != null)
            BlindBoxBg.Transform.SetParent(null);
        // All off first, then one on: this is what keeps two scenes from showing together,
        // whatever was active before.
        foreach (var map in new[] { goMap, goGotchaOne, goGotchaTen })
            map.Alive()?.SetActive(false);
        GetMapByType().Alive()?.SetActive(true);
        switch (type)
        {
            case MapType.Ten:
                // Both opening scenes share one tear tape, so it is reset before it is handed over
                // and nothing of the last opening carries on.
                _blindBoxInteractorTeartape.Reset();
                _blindBoxInteractorTen.Setup(_blindBoxInteractorTeartape);
                break;
            case MapType.One:
                _blindBoxInteractorTeartape.Reset();
                _blindBoxInteractorOne.Setup(_blindBoxInteractorTeartape);
                break;
            case MapType.Home:
                _blindBoxInteractorHome.Setup();
                break;
            // A value outside the enum shows no scene and leaves the music as it is; only the
            // background is faded in.
            default:
                SetBgActive(true);
                return;
        }
        BlindBoxMdu.CtrlGroup.SoundCtrl.PlayBgmByKey(type == MapType.Home ? Choosing : Opening);
        SetBgActive(true);
    }

    /// <summary>
    /// Takes a position in the list of series, not a series id: BlindBoxPayCtrl finds it with
    /// FindIndex. The state is changed before the home scene is told, and asking for the position
    /// already set does nothing.
    /// </summary>
    public void SwitchModel(int index)
    {
        if (index == BlindBoxState.SeriesId)
            return;
        BlindBoxState.SetSeriesId(index);
        _blindBoxInteractorHome?.SwitchBlindBoxSeries(index, true);
    }

    public override void OnUpdate()
    {
        // Without goMap the interactors may not have been made yet, or are disposed already, so
        // nothing is updated.
        if (goMap == null)
            return;
        switch (CurType)
        {
            case MapType.Ten:
                _blindBoxInteractorTen.Update();
                break;
            case MapType.One:
                _blindBoxInteractorOne.Update();
                break;
            case MapType.Home:
                _blindBoxInteractorHome.Update();
                break;
        }
        // Runs whichever scene shows, the home scene included.
        _blindBoxInteractorTeartape.Update();
    }

    public void SetBgActive(bool active)
    {
        // isBgActive changes only when a fade completes, so during that second it still tells the
        // state from before the fade.
        if (BlindBoxState.isBgActive == active || currentBg == null)
            return;
        var (from, to) = active ? (0f, 1f) : (1f, 0f);
        foreach (var renderer in currentBg.GetAllInChildren<Renderer>(true))
            foreach (var material in renderer.Materials)
            {
                // The starting alpha is set at once rather than left to the tween's first step.
                // Fading in goes from 0 to 1 over one second, fading out from 1 to 0.
                Fade(material, from);
                Tween.Between(from, to, FadeSeconds, alpha => Fade(material, alpha)).SetTarget(currentBg).OnComplete(() => BlindBoxState.isBgActive = active);
            }
    }

    /// <summary>
    /// Only alpha is replaced; red, green and blue stay as the material has them.
    /// </summary>
    static void Fade(Material material, float alpha) => material.SetColor("_BaseColor", material.GetColor("_BaseColor") with { A = alpha });

    public void SetupBg()
    {
        // The background is fitted to the camera of the current scene, so call this after
        // SwitchMap. Without a living scene or a background nothing happens.
        if (GetMapByType() is { IsDestroyed: false } map && BlindBoxBg != null)
            BlindBoxBg.SetUp(map.Transform.FindDeep("Main Camera").Alive()?.Get<Camera>());
    }

    public SceneObject GetMapByType() => CurType switch { MapType.Home => goMap, MapType.One => goGotchaOne, MapType.Ten => goGotchaTen, _ => null };

    public void OpenEasterEgg() => _blindBoxInteractorHome.OpenEasterEgg();

    public void SetContentHeightByState(int state)
    {
        if (CurType == MapType.One)
            _blindBoxInteractorOne.SetContentHeightByState(state);
    }

    /// <summary>
    /// Reaches the hidden scenes too, so a scene shown later already has its lights as they were
    /// last set.
    /// </summary>
    public void SetMapLightActive(bool active)
    {
        foreach (var map in new[] { goMap, goGotchaOne, goGotchaTen })
            map.Alive()?.Transform.FindDeep("lightgroup").Alive()?.SceneObject.SetActive(active);
    }

    /// <summary>The prize that the result is written around.</summary>
    public Transform GetGoodsTransform() => CurType == MapType.One ? _blindBoxInteractorOne?.GetGoodsTransform() : _blindBoxInteractorHome?.EasterEggGoods;

    public override void OnDispose()
    {
        // Scenes go first, then the interactors, then the backgrounds.
        foreach (var map in new[] { goMap, goGotchaOne, goGotchaTen })
            EngineObject.Destroy(map);
        _blindBoxInteractorHome?.OnDispose();
        _blindBoxInteractorOne?.OnDispose();
        _blindBoxInteractorTen?.OnDispose();
        EngineObject.Destroy(goBgBase);
        EngineObject.Destroy(currentBg);
        EngineObject.Destroy(lastBg);
        // With goMap null, a late SwitchMap or OnUpdate returns early instead of touching
        // destroyed scenes.
        goMap = goGotchaOne = goGotchaTen = goBgBase = null;
        // What is built next begins without a series, and so brings its background.
        BlindBoxState.Init();
    }
}
