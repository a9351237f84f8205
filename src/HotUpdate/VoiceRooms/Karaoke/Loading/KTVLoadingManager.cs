/*
 * Shows a turning prefab while the stage loads and plays its exit. Init builds it hidden,
 * ShowLoadingPrefab turns it on, and HideLoadingPrefab starts Leave, which pops the middle and
 * sends six sprites off through Fly. The last sprite to finish destroys the prefab, so Init must
 * run again before another showing.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;

namespace VoiceRooms;

/// <summary>What turns in the air until the stage is ready, and how it flies into the stage then.</summary>
public class KTVLoadingManager(KTVCore core)
{
    const string KTV_LOADING_PREFAB_PATH = "Assets/IncludeRes/ExportBundle/sc_ktv/vfx_ktv_bg/prefab/KTVLoadingPrefab.prefab";
    /// <summary>
    /// Pop, Apart and Falling are in milliseconds, as Life.Wait takes them; tweens want seconds,
    /// hence the divisions by 1000. Turn is already in seconds.
    /// </summary>
    const int Sprites = 6, Pop = 200, Apart = 70, Falling = 500;
    const float Turn = 20, Hop = 0.2f, Large = 1.2f;

    SceneObject _loadingPrefabInstance;
    Tween _rotateTween;
    int started, finished;

    public void Init()
    {
        if (_loadingPrefabInstance == null)
            PreloadLoadingPrefab();
    }

    void PreloadLoadingPrefab()
    {
        try
        {
            _loadingPrefabInstance = ResourcesMgr.InstantiateSync(KTV_LOADING_PREFAB_PATH);
            // Without the prefab the field stays null, and showing, giving way and hiding do
            // nothing, so the karaoke goes on without the animation.
            if (_loadingPrefabInstance == null)
            {
                YLog.Error("unable to load prefab: " + KTV_LOADING_PREFAB_PATH);
                return;
            }
            core.World.SetWorldParent(_loadingPrefabInstance);
            _loadingPrefabInstance.Name = "KTVLoadingBackground";
            var turning = _loadingPrefabInstance.Transform.FindDeep("Ani");
            _rotateTween = Tween.Between(0f, 360f, Turn, angle => turning.LocalEuler = new(0, angle, 0)).SetEase(Ease.Linear).SetLoops(-1).SetUnscaled().SetTarget(turning);
            _loadingPrefabInstance.SetActive(false);
        }
        catch (Exception e)
        {
            YLog.Error("preload loading prefab failed: " + e.Message);
        }
    }

    public void ShowLoadingPrefab() => _loadingPrefabInstance.Alive()?.SetActive(true);

    /// <summary>The stage has a camera, a light and a sky of its own.</summary>
    public void GiveWay() => _loadingPrefabInstance.Alive()?.Transform.Find("Own").Alive()?.SceneObject.SetActive(false);

    public void HideLoadingPrefab()
    {
        if (_loadingPrefabInstance != null && !core.Life.HasEnded)
            core.Life.Play(Leave);
    }

    async Task Leave()
    {
        var loadingVfx = _loadingPrefabInstance.Transform.FindDeep("vfx_game_ktv_BG_02");
        var mkRoot = loadingVfx.FindDeep("MkRoot");
        core.SoundMgr.PlaySfxByKey("sound_ktv_loading_1");
        mkRoot.TweenScale(Large, Pop / 1000f).SetEase(Ease.Linear);
        await core.Life.Wait(Pop);
        core.Effects?.OpenCenterDisk();
        mkRoot.TweenScale(0, Pop / 1000f).SetEase(Ease.InQuad);
        await core.Life.Wait(Pop);
        (started, finished) = (0, 0);
        for (int k = 1; k <= Sprites; k++)
        {
            // A for loop has a single k for all rounds; the copy gives each sprite's lambda its
            // own number.
            int number = k;
            core.Life.Play(() => Fly(loadingVfx.FindDeep($"Eff_T_kivkara_sprite_00{number}_dz"), number));
        }
    }

    async Task Fly(Transform sprite, int number)
    {
        // The sprites leave one after another: number 1 at once, number 6 after 350 ms. The
        // turning stops only when the sixth leaves.
        await core.Life.Wait((number - 1) * Apart);
        if (++started == Sprites)
            _rotateTween.Kill();
        var (place, size) = (sprite.LocalPosition, sprite.LocalScale);
        // Falls to floor height and halfway to the middle: from (4, 3, 2) to (2, 0, 1).
        sprite.TweenLocalPosition(new(place.X / 2, 0, place.Z / 2), Falling / 1000f).SetEase(Ease.InQuad);
        sprite.TweenScale(size / 2, Falling / 1000f).SetEase(Ease.InQuad);
        await core.Life.Wait(Falling);
        // Sound 1 belongs to the pop, so sprites 1 to 6 play sounds 2 to 7.
        core.SoundMgr.PlaySfxByKey("sound_ktv_loading_" + (number + 1));
        sprite.TweenLocalPosition(new Vector3(place.X / 2, Hop, place.Z / 2), Pop / 1000f).SetEase(Ease.OutQuad);
        await core.Life.Wait(Pop);
        sprite.TweenScale(0, Pop / 1000f);
        await core.Life.Wait(Pop);
        // Whichever sprite finishes sixth cleans up; destroying earlier would take the others away
        // in mid-flight.
        if (++finished < Sprites)
            return;
        Destroy();
        if (core.CharacterMgr.Character == null)
            core.MapMgr.CurMap?.ShowBg(true);
    }

    public void Destroy()
    {
        _rotateTween?.Kill();
        if (_loadingPrefabInstance != null)
            EngineObject.Destroy(_loadingPrefabInstance);
        // Cleared so that a second call finds nothing to destroy and Init can build the prefab
        // anew.
        _loadingPrefabInstance = null;
    }
}
