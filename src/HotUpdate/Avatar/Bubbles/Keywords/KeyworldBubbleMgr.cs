/*
 * Makes keyword groups from post data, drives them and owns the pools of their parts. The first
 * use of Instance builds the manager and registers OnUpdate, which drops groups whose object is
 * gone and updates the rest. A new KeyworldBubbleItem borrows parts through the Get methods; when
 * it is destroyed, the parts come back through the matching Recycle methods. Destroy forgets the
 * instance, so a later use starts with a new one.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Keywords over the heads of people with posts. It keeps each group at its head, and its parts for the next.</summary>
public class KeyworldBubbleMgr
{
    static KeyworldBubbleMgr _instance;

    readonly SceneObject _root;
    readonly SimpleObjectPool<KeyworldTextBubble> mKeyworldTextBubblePool;
    readonly SimpleObjectPool<KeyworldImageBubble> mKeyworldImageBubblePool;
    readonly SimpleObjectPool<KeyworldActivityTextBubble> mKeyworldActivityTextBubble;
    readonly SimpleObjectPool<KeyworldMusicBubble> mKeyworldMusicBubble;
    readonly List<KeyworldBubbleItem> _keyworldBubbleItems = [];

    static KeyworldBubbleMgr() => TestReset.Register(static () => _instance = null);

    KeyworldBubbleMgr()
    {
        _root = new("KeyworldBubbleCatchRoot");
        // The static instance outlives a scene, so its resting parts must too.
        _root.KeepAcrossLoads();
        mKeyworldTextBubblePool = new(() => new(_root.Transform), Rest);
        mKeyworldImageBubblePool = new(() => new(_root.Transform), Rest);
        mKeyworldActivityTextBubble = new(() => new(_root.Transform), Rest);
        mKeyworldMusicBubble = new(() => new(_root.Transform), Rest);
    }

    public static KeyworldBubbleMgr Instance
    {
        get
        {
            if (_instance == null)
            {
                _instance = new();
                // Registered once, together with the instance; without it no group would follow
                // its head.
                AppEntry.RegisterUpdate(_instance.OnUpdate);
            }
            return _instance;
        }
    }

    /// <summary>
    /// The pools' reset step. It takes the part out of its group, whose object is about to be
    /// destroyed, and an image part also lets its web picture go.
    /// </summary>
    void Rest(KeyworldBubbleBase part)
    {
        part.ActiveSelf = false;
        part.Parent = _root.Transform;
        (part as KeyworldImageBubble)?.ReleaseImage();
    }

    /// <param name="userId">The post's id.</param>
    /// <param name="followTarget">The avatar's head.</param>
    public KeyworldBubbleItem CreateKeyworldBubbleItem(string userId, ShowData showData, Transform parent, Transform followTarget)
    {
        string image = showData.voice_icon;
        // A picture shuts out the keyword, so the group gets one or the other from a post.
        bool hasImage = !string.IsNullOrEmpty(image), hasWord = !hasImage && !string.IsNullOrEmpty(showData.voice_text_keywords_one);
        // The first text that isn't empty. It is never shown; it only helps to decide below
        // whether the post counts as having words.
        string said = new[] { showData.final_text, showData.voice_to_text, showData.origin_voice_text }.FirstOrDefault(t => !string.IsNullOrEmpty(t));
        var activity = showData.activity_info;
        // The last argument asks for the voice sign: no picture, and either no keyword or no text
        // at all. A keyword "Hi" with all three texts empty thus gives the sign, and the word
        // isn't shown.
        return CreateKeyworldBubbleItem(userId, hasWord ? [showData.voice_text_keywords_one] : null, image, GetItemScaleValue(showData.voice_volume),
            Colour(EmotionColors.Play(showData.voice_emotion_color)), parent, followTarget, showData.text_language, activity?.iconUrl, activity?.bubbleTreadUrl, activity?.topicColor,
            !hasImage && (!hasWord || said == null));
    }

    /// <param name="texts">From top to bottom. With a picture, two at most.</param>
    public KeyworldBubbleItem CreateKeyworldBubbleItem(
        string userId, List<string> texts, string imagePath, float scale, Color color, Transform parent, Transform followTarget, string language,
        string activityIcon, string activityBgIcon, string activityColor, bool isMusicBubble)
    {
        // Takes the lowest text out of the caller's own list, so three beside a picture become
        // two. It must happen before the constructor counts the rows.
        if (texts is { Count: >= 3 } && !string.IsNullOrEmpty(imagePath))
            texts.RemoveAt(texts.Count - 1);
        var made = new KeyworldBubbleItem(
            userId, texts, imagePath, scale, color, parent, followTarget, language, activityIcon, activityBgIcon, activityColor, isMusicBubble);
        _keyworldBubbleItems.Add(made);
        return made;
    }

    public void DestroyKeyworldBubbleItem(KeyworldBubbleItem item)
    {
        // A second call for the same group finds nothing to remove, so its parts can't enter the
        // pools twice.
        if (_keyworldBubbleItems.Remove(item))
            item.Destroy();
    }

    /// <summary>
    /// Text that can't be read as a colour, null included in what callers may pass, ends as white
    /// if parsing fails.
    /// </summary>
    internal static Color Colour(string text) => Color.TryParse(text, out var known) ? known : Color.White;

    public KeyworldTextBubble GetKeyworldTextBubble() => mKeyworldTextBubblePool.Allocate();
    public KeyworldActivityTextBubble GetKeyworldActivityTextBubble() => mKeyworldActivityTextBubble.Allocate();
    public KeyworldImageBubble GetKeyworldImageBubble() => mKeyworldImageBubblePool.Allocate();
    public KeyworldMusicBubble GetKeyworldMusicBubble() => mKeyworldMusicBubble.Allocate();
    /// <summary>
    /// Meant for the part's own Recycle, which first stops its motion; calling this directly would
    /// skip that.
    /// </summary>
    public void RecycleKeyworldTextBubble(KeyworldTextBubble part) => mKeyworldTextBubblePool.Recycle(part);
    public void RecycleKeyworldActivityTextBubble(KeyworldActivityTextBubble part) => mKeyworldActivityTextBubble.Recycle(part);
    public void RecycleKeyworldImageBubble(KeyworldImageBubble part) => mKeyworldImageBubblePool.Recycle(part);
    public void RecycleKeyworldMusicBubble(KeyworldMusicBubble part) => mKeyworldMusicBubble.Recycle(part);

    public float GetItemScaleValue(string voiceVal) => voiceVal switch { "loud" => 1.8f, "low" => .8f, _ => 1 };

    public void OnUpdate()
    {
        // Groups may go with what they hang on.
        _keyworldBubbleItems.RemoveAll(static i => i.IsGone);
        for (int i = 0; i < _keyworldBubbleItems.Count; i++)
            _keyworldBubbleItems[i].Update();
    }

    public void Destroy()
    {
        // Equal target and method make equal delegates, so this matches the one registered in
        // Instance.
        AppEntry.UnRegisterUpdate(OnUpdate);
        _instance = null;
    }

    public void ClearMgr()
    {
        mKeyworldTextBubblePool.Clear(static part => part.Destroy());
        mKeyworldImageBubblePool.Clear(static part => part.Destroy());
        Destroy();
    }
}
