/*
 * Builds the group of parts over one head and keeps it there. The constructor goes one of two
 * ways: a voice sign alone, or rows of text from the bottom up with an optional picture beside the
 * top one. Parts are borrowed from KeyworldBubbleMgr's pools and listed by kind, so that Destroy
 * can hand them back. The manager calls Update; a group should end through
 * DestroyKeyworldBubbleItem, which also takes it off the manager's list.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>What floats over one head: words, a picture, or the sign for a voice without words.</summary>
public class KeyworldBubbleItem
{
    const float _itemSpace = .512f, _imageWidth = .89f, AboveHead = .428f, PictureTilt = 6, FurthestLeft = -1.77f;
    const string MusicColour = "#7CCDB2";

    static readonly Vector3 place = new(0, 2.2f, -1.36f), _offsetKeyWorld = new(0, -.2f, .7f);

    readonly SceneObject _root;
    readonly List<KeyworldTextBubble> _textBubbles = [];
    readonly List<KeyworldImageBubble> _imageBubbles = [];
    readonly List<KeyworldActivityTextBubble> _textActivityBubbles = [];
    readonly List<KeyworldMusicBubble> _musicBubble = [];

    public KeyworldBubbleItem(
        string userId, List<string> texts, string imagePath, float scale, Color color, Transform parent, Transform followTarget, string language,
        string activityIcon, string activityBgIcon, string activityColorStr, bool isMusicBubble)
    {
        FollowTarget = followTarget;
        _root = new("KeyworldBubbleItem_" + userId);
        // Attach zeroes the local position, so the place has to be set after it.
        Parent = parent;
        _root.Transform.LocalPosition = place;
        bool hasActivity = !string.IsNullOrEmpty(activityIcon);
        // A topic colour wins over the emotion colour. The text rows use it only when there is an
        // activity icon too.
        var tint = string.IsNullOrEmpty(activityColorStr) ? color : KeyworldBubbleMgr.Colour(activityColorStr);
        if (isMusicBubble)
        {
            // A topic colour without an icon gives way to the fixed music colour; with neither,
            // the emotion colour stays.
            if (!hasActivity && !string.IsNullOrEmpty(activityColorStr))
                tint = KeyworldBubbleMgr.Colour(MusicColour);
            AddMusic(activityIcon, hasActivity ? activityBgIcon : "", tint);
            return;
        }
        texts ??= [];
        // Row 0 is the lowest, so the last text has to come first. This turns round the caller's
        // own list.
        texts.Reverse();
        KeyworldTextBubble last = null;
        for (int i = 0; i < texts.Count; i++)
        {
            last = hasActivity ? ActivityRow(i, language, tint, activityIcon, activityBgIcon, userId) : Row(i, language, color);
            last.Text = texts[i];
            last.BubbleRoot.LocalPosition = Vector3.Zero;
            last.BubbleRoot.LocalRotation = Angles.ToRotation(0, 0, GetRandomAngle(texts.Count, i, false));
            last.ActiveSelf = true;
            last.AddFloatingEffect();
        }
        // After the loop, last is the top row, or null if there were no texts.
        if (!string.IsNullOrEmpty(imagePath))
            AddPicture(imagePath, texts.Count, last, hasActivity, activityIcon, activityBgIcon, hasActivity ? tint : color);
    }

    public Transform FollowTarget { get; }

    /// <summary>It went together with its parent.</summary>
    public bool IsGone => _root == null;

    public Transform Parent { set => Attach(_root, value); }

    public Vector3 LoaclPosition
    {
        // The group's object can go with its parent at any time, and then this does nothing.
        set
        {
            if (_root != null)
                _root.Transform.LocalPosition = value;
        }
    }

    public Vector3 Position { set => _root.Transform.Position = value; }
    public Quaternion Rotation { set => _root.Transform.Rotation = value; }
    public float Scale { set => _root.Transform.LocalScale = new(value); }

    static void Attach(SceneObject root, Transform parent)
    {
        var own = root.Transform;
        own.SetParent(parent, keepWorld: false);
        (own.LocalPosition, own.LocalRotation, own.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void AddMusic(string icon, string background, Color tint)
    {
        var part = KeyworldBubbleMgr.Instance.GetKeyworldMusicBubble();
        part.Parent = _root.Transform;
        part.ActiveSelf = true;
        part.BubbleRoot.LocalRotation = Quaternion.Identity;
        _musicBubble.Add(part);
        part.SetIcon(icon);
        part.SetBg(background);
        part.TextColor = tint;
        part.AddFloatingEffect();
    }

    KeyworldTextBubble Row(int i, string language, Color color)
    {
        var part = KeyworldBubbleMgr.Instance.GetKeyworldTextBubble();
        part.SetLanguage(language, false);
        part.TextColor = color;
        part.Parent = _root.Transform;
        // Row 2 stands at 1.024 up and .04 back or forth along Z, which keeps overlapping rows at
        // different depths.
        part.LocalPosition = new(0, _itemSpace * i, .02f * i);
        _textBubbles.Add(part);
        return part;
    }

    KeyworldTextBubble ActivityRow(int i, string language, Color tint, string icon, string background, string post)
    {
        var part = KeyworldBubbleMgr.Instance.GetKeyworldActivityTextBubble();
        part.SetLanguage(language, true);
        part.TextColor = tint;
        _textActivityBubbles.Add(part);
        part.SetIcon(icon);
        part.SetBg(background, post);
        part.ScaleRoot.LocalScale = Vector3.One;
        // Parent resets Root, so the row's place follows it.
        part.Parent = _root.Transform;
        part.LocalPosition = new(0, _itemSpace * i, .04f * i);
        return part;
    }

    void AddPicture(string path, int rows, KeyworldTextBubble last, bool hasActivity, string icon, string background, Color outline)
    {
        var part = KeyworldBubbleMgr.Instance.GetKeyworldImageBubble();
        part.SetImagePath(path);
        part.OutlineColor = outline;
        part.SetIcon(icon);
        part.SetBg(hasActivity ? background : "");
        part.Parent = _root.Transform;
        // Half the text's width to the left, up to a limit: with a scale of 1, a length of 2 gives
        // -1, while a length of 5 would give -2.5 and is held at -1.77.
        float x = last == null ? 0 : MathF.Max(FurthestLeft, -.5f * last.GetItemBaseScale * last.TextLength);
        // At the height of the top row: 0 for no row or one, 1.024 for three.
        part.LocalPosition = new(x, _itemSpace * Math.Max(rows - 1, 0), .02f * rows);
        part.ActiveSelf = true;
        part.BubbleRoot.LocalRotation = Angles.ToRotation(0, 0, PictureTilt);
        _imageBubbles.Add(part);
        part.AddFloatingEffect();
        // Moves the words right by half a picture's width, .445, to make room for the picture at
        // their left.
        if (last != null)
            last.BubbleRoot.LocalPosition = last.BubbleRoot.LocalPosition with { X = _imageWidth / 2 };
    }

    /// <summary>Degrees by which a row leans to one side. Rows count from the bottom.</summary>
    public int GetRandomAngle(int maxLineNum, int curLineNum, bool isImage)
    {
        if (isImage)
            return 6;
        // With two or three rows, neighbours lean by different amounts: 6 and 3, or 3, 6 and 3
        // from the bottom. Otherwise chance picks the amount, and in every case it picks the side.
        int angle = maxLineNum switch
        {
            2 => curLineNum == 0 ? 6 : 3,
            3 => curLineNum == 1 ? 6 : 3,
            _ => Random.Shared.Next(2) == 0 ? 6 : 3,
        };
        return Random.Shared.Next(2) == 0 ? -angle : angle;
    }

    public void Show() => _root.SetActive(true);
    public void Hide() => _root.SetActive(false);

    IEnumerable<KeyworldBubbleBase> Parts => [.. _textActivityBubbles, .. _textBubbles, .. _imageBubbles, .. _musicBubble];

    public void Destroy()
    {
        // Parts go back first, because what still hangs under _root is destroyed with it. Those
        // whose Root is already gone are of no use to a pool.
        foreach (var part in Parts)
            if (part.Root != null)
                part.Recycle();
        _textActivityBubbles.Clear();
        _textBubbles.Clear();
        _imageBubbles.Clear();
        _musicBubble.Clear();
        EngineObject.Destroy(_root);
    }

    /// <summary>Stays over the head and turns to whoever looks.</summary>
    public void Update()
    {
        var camera = Camera.Main;
        if (camera == null || _root == null)
            return;
        // With no head to follow, the group rests at its fixed place under the parent.
        if (FollowTarget == null)
        {
            LoaclPosition = place;
            return;
        }
        var forward = camera.Transform.Forward with { Y = 0 };
        // Looking straight up or down leaves no level direction to normalise, so the last rotation
        // stays.
        if (forward.Length() > 1e-5f)
            Rotation = Angles.Look(-Vector3.Normalize(forward));
        // The offsets add up to .228 above the target and .7 along the world's Z, whichever way
        // the camera looks.
        Position = FollowTarget.Position + new Vector3(0, AboveHead, 0) + _offsetKeyWorld;
    }
}
