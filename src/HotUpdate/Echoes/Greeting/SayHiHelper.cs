using System;
using System.Collections.Generic;

/// <summary>What every answer to a post begins with, and the effects that all of them share.</summary>
public static class SayHiHelper
{
    /// <summary>Bursts from the microphone; letters that fly as one types; what flies as one speaks.</summary>
    public const string SpurtEffectAssetId = "241121074903101100004010", _keyboardChangeTextAssetId = "241126113815101200012010",
        _voiceEchoAssetId = "241121081539101100003410";

    static readonly Dictionary<string, SceneObject> SayHiPreEffectGoPool = [], SayHiShowedEffectGoPool = [];
    static int pageId;

    static SayHiHelper() => TestReset.Register(static () =>
    {
        SayHiPreEffectGoPool.Clear();
        SayHiShowedEffectGoPool.Clear();
        pageId = 0;
    });

    public static int GetPageId() => pageId++;

    /// <summary>Runs the callback when the user may write to somebody; else says why not.</summary>
    public static void CheckEchoAvailable(string targetUserId, Action gratedCallback, Action refused = null)
    {
        if (string.IsNullOrEmpty(targetUserId))
        {
            YLog.Error("CheckEchoAvailable targetUserId is null");
            return;
        }
        if (gratedCallback == null)
        {
            YLog.Error("CheckEchoAvailable callback is null");
            return;
        }
        if (!AccountStateMgr.Instance.CheckMyAccountStateAvailableWithToast())
        {
            refused?.Invoke();
            return;
        }
        SayHiService.CanSendMessage(targetUserId, may =>
        {
            if (may)
                gratedCallback();
            else
            {
                UIManager.Instance.ShowMessageWithKey("message_chat_message_send_fail_toast_limitmax");
                refused?.Invoke();
            }
        });
    }

    /// <summary>The callback gets a new instance; nothing happens while there is one.</summary>
    public static void PreLoadEffectIntoPreCachePool(AssetHandleWrapperPool tool, string assetId, Action<SceneObject> callback)
    {
        if (string.IsNullOrEmpty(assetId) || LoadEffectFromPreCachePool(assetId) != null)
            return;
        SayHiPreEffectGoPool.Remove(assetId);
        string path = AssetUtility.LoadAssetItemResourcePath(assetId, 0);
        if (string.IsNullOrEmpty(path))
            return;
        tool.LoadAssetAsync<SceneObject>(path, template =>
        {
            if (template == null)
            {
                YLog.Error($"PreLoadEffectIntoPreCachePool {path} is null");
                return;
            }
            // Another bar may have asked for it meanwhile.
            if (LoadEffectFromPreCachePool(assetId) != null)
                return;
            var effect = SayHiPreEffectGoPool[assetId] = EngineObject.Instantiate(template);
            effect.KeepAcrossLoads();
            callback?.Invoke(effect);
        });
    }

    public static SceneObject LoadEffectFromPreCachePool(string assetId) => SayHiPreEffectGoPool.GetValueOrDefault(assetId).Alive();

    /// <summary>Switched on.</summary>
    public static SceneObject GetShowedEffect(string assetId)
    {
        var effect = SayHiShowedEffectGoPool.GetValueOrDefault(assetId).Alive();
        effect?.SetActive(true);
        return effect;
    }

    public static void PutShowedEffect(string assetId, SceneObject effectGo)
    {
        if (!string.IsNullOrEmpty(assetId) && effectGo != null && SayHiShowedEffectGoPool.GetValueOrDefault(assetId) == null)
            SayHiShowedEffectGoPool[assetId] = effectGo;
    }
}
