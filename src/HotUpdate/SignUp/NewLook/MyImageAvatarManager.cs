/*
 * Loads a silhouette avatar and shares it among those who ask, with a cache of its own for each of
 * the two subclasses. A request is answered at once when the avatar is there and queued otherwise;
 * only the first in the queue starts a load, whose end answers them all. DestroyAllAvatar drops
 * avatar and queue, and a counter outdates a load that still runs.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>That of the questions for a new look.</summary>
public class MyImageAvatarManager : SilhouetteCache<MyImageAvatarManager>;

/// <summary>That of somebody who signs up.</summary>
public class NewUserTASingleton : SilhouetteCache<NewUserTASingleton>;

/// <summary>Keeps a silhouette that questions fill, and its three tags.</summary>
public abstract class SilhouetteCache<T> : Singleton<T> where T : SilhouetteCache<T>
{
    const string AvatarPath = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_newuser/prefab/NewUserAvatarEffWithCam.prefab";

    readonly List<Action<NewUserAnim>> waiting = [];
    SceneObject made;
    /// <summary>
    /// Goes up with each DestroyAllAvatar. A load that began at 2 and ends at 3 destroys what it
    /// loaded.
    /// </summary>
    int round;

    /// <summary>Null until it has loaded.</summary>
    public NewUserAnim NewUserAnim { get; private set; }

    /// <summary>The callback gets null when it can't be had; the next request tries anew.</summary>
    public void StartLoadAvatarWithPath(Action<NewUserAnim> callback)
    {
        if (NewUserAnim != null)
        {
            callback(NewUserAnim);
            return;
        }
        waiting.Add(callback);
        if (waiting.Count > 1)
            return;
        int mine = round;
        ResourcesMgr.Instantiate(AvatarPath, loaded =>
        {
            if (mine != round)
            {
                EngineObject.Destroy(loaded);
                return;
            }
            made = loaded;
            if (loaded != null)
            {
                loaded.Transform.SetParent(Game.SkinToneWorld.Root.Transform, true);
                NewUserAnim = loaded.Transform.GetChild(0).Get<NewUserAnim>();
            }
            // Copied and emptied first, since a callback may ask again after a failure. Its
            // request then starts a new load instead of changing the list during the walk.
            Action<NewUserAnim>[] all = [.. waiting];
            waiting.Clear();
            foreach (var one in all)
                one(NewUserAnim);
        });
    }

    public void FillTagList(List<AssetListModel.Tag_listItem> tags)
    {
        if (NewUserAnim == null)
            return;
        SceneObject[] bubbles = [NewUserAnim.UGUICircleBubbleOuter, NewUserAnim.UGUICircleBubbleMid, NewUserAnim.UGUICircleBubbleInner];
        // Bubbles without a tag are emptied and hidden, and tags after the third are ignored. For
        // a null list the comparison is false, which hides all three.
        for (int i = 0; i < bubbles.Length; i++)
            OneText(bubbles[i], i < tags?.Count ? tags[i].tag_name : "");
    }

    static void OneText(SceneObject bubble, string text)
    {
        bubble.SetActive(!string.IsNullOrEmpty(text));
        foreach (var label in bubble.GetAllInChildren<Label>(true))
            label.Text = text;
    }

    /// <summary>
    /// Callbacks that still wait are dropped without being called.
    /// </summary>
    public void DestroyAllAvatar()
    {
        round++;
        waiting.Clear();
        EngineObject.Destroy(made);
        made = null;
        NewUserAnim = null;
    }
}
