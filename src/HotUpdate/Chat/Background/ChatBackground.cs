/*
 * Swaps the chat's surroundings between the default environment and a background loaded by id.
 * Init finds the three scene nodes and has to run before a background can appear. UseChatBg starts
 * a load and remembers its id as downloadingBgId; OnLoaded moves that id to currentBgId, replaces
 * the old copy and tells the native side. SetDefaultBg drops a running load and goes back to the
 * default, and Clear also gives up the nodes and the asset.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>What hangs behind the two avatars: the scene's own surroundings, or what one of the two has chosen.</summary>
public class ChatBackground
{
    SceneObject defaultBgGo, shadowQuad, bgSpriteGo;
    string currentBgId, downloadingBgId;
    bool _isDark;
    AssetWrapper<SceneObject> _downloadingRes, _shownRes;

    public void Init(SceneObject root)
    {
        defaultBgGo = Find("ChatSceneWeatherEnv");
        shadowQuad = Find("ShadowQuad");
        bgSpriteGo = Find("BgObj");

        // A node that isn't found leaves its field null, which the later methods check for.
        SceneObject Find(string name) => root.Transform.FindDeep(name) is { } found && found != null ? found.SceneObject : null;
    }

    public void UseChatBg(string bgId, bool isDark)
    {
        if (string.IsNullOrEmpty(bgId))
        {
            SetDefaultBg();
            return;
        }
        if (bgId == currentBgId || bgId == downloadingBgId)
            return;
        if (!string.IsNullOrEmpty(downloadingBgId))
            _downloadingRes?.Cancel();
        (downloadingBgId, _isDark) = (bgId, isDark);
        // The callback captures this local and not the field, since the field may hold a newer
        // load by the time the answer comes.
        var wrapper = _downloadingRes = AssetWrapper<SceneObject>.StartLoadAsset(bgId);
        wrapper.Completed += template => OnLoaded(wrapper, template);
    }

    void OnLoaded(AssetWrapper<SceneObject> wrapper, SceneObject template)
    {
        // After Clear the node is null, so a late answer ends here.
        if (bgSpriteGo == null)
            return;
        (currentBgId, downloadingBgId) = (downloadingBgId, "");
        // Runs backwards because DestroyNow takes a child out at once and moves the later ones
        // down.
        for (int i = bgSpriteGo.Transform.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(bgSpriteGo.Transform.GetChild(i).SceneObject);
        // The copies made from the old asset are gone by now, so its wrapper can be given up.
        _shownRes?.Cancel();
        (_shownRes, _downloadingRes) = (wrapper, null);
        if (!wrapper.IsValid || template == null)
        {
            SetDefaultBg();
            return;
        }
        var copy = EngineObject.Instantiate(template, bgSpriteGo.Transform);
        copy.Transform.LocalRotation = Quaternion.Identity;
        Show(true);
        UpdateIcon();
        NativeManager.SendNativeEvent("onBackbgSetEvent", new Dictionary<string, object> { ["isDark"] = _isDark });
    }

    /// <summary>
    /// Hides the old copy without destroying it; the next load or Clear does that. With currentBgId
    /// null, choosing the same background again loads it anew.
    /// </summary>
    public void SetDefaultBg()
    {
        _downloadingRes?.Cancel();
        (_downloadingRes, currentBgId, downloadingBgId) = (null, null, null);
        Show(false);
    }

    void Show(bool isChosen)
    {
        if (bgSpriteGo != null)
            bgSpriteGo.SetActive(isChosen);
        if (shadowQuad != null)
            shadowQuad.SetActive(isChosen);
        if (defaultBgGo != null)
            defaultBgGo.SetActive(!isChosen);
    }

    /// <summary>Its front faces the camera.</summary>
    public void UpdateIcon()
    {
        if (string.IsNullOrEmpty(currentBgId) || bgSpriteGo == null || Camera.Main == null)
            return;
        bgSpriteGo.Transform.LookAt(Camera.Main.Transform.Position);
        // LookAt aims the forward axis at the camera and the front is on the opposite side, hence
        // the half turn about Y.
        bgSpriteGo.Transform.Turn(new Vector3(0, 180, 0));
    }

    public void Clear()
    {
        SetDefaultBg();
        if (bgSpriteGo != null)
            bgSpriteGo.DestroyAllChild();
        _shownRes?.Cancel();
        (_shownRes, defaultBgGo, shadowQuad, bgSpriteGo) = (null, null, null, null);
    }
}
