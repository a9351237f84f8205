/*
 * Shows a user's name with a mark for mutual friends or an effect for best friends, and passes
 * taps to the controller. Init must run first, as it finds the button and the text's transform.
 * Best-friend state and relationship come through separate calls in either order, so each is
 * remembered and read by the other's method. Clear forgets both, stops the hint animation and
 * removes the tap handlers.
 */
using System.Collections.Generic;
using System.Numerics;
using App.Common.Avatar.Controller;

namespace App.Common.Avatar.Bubble;

/// <summary>A name plate with the marks of a friendship.</summary>
public class PlayerName : Behaviour
{
    public const float ScaleValue = 0.01f;
    const int LongestName = 12;

    static readonly Vector3 place = new(0, -0.7f, -2);
    static readonly Color groupBack = new(1, 1, 1, 0.3f), groupInk = new(11 / 255f, 11 / 255f, 11 / 255f, 0.6f);

    public Label txtName;
    public Image bgImage;
    public SceneObject _bestFriendEffect, _twoWayCollectionMark;

    readonly List<SceneObject> _twoWayCollectionMarkDayObjs = [];
    IAvatarBubbleController _control;
    Button _actionButton;
    Transform _txtTransform;
    Tween _tweener;
    /// <summary>
    /// Null until SetBffState is called, as _relationShip is until SetRelationship is called.
    /// </summary>
    bool? _isBff;
    UserRelationship? _relationShip;
    string _uid, _playerName;

    public void Init(IAvatarBubbleController c, string uid, bool defaultVisibility)
    {
        _control = c;
        _uid = uid;
        _isBff = null;
        _relationShip = null;
        Transform.LocalScale = new(ScaleValue, ScaleValue, 1);
        Transform.LocalPosition = place;
        txtName.Markup = false;
        _txtTransform = txtName.Transform;
        _actionButton = bgImage.Get<Button>();
        _actionButton.OnClick.Add(OnTap);
        // Emptied first, so that the index in the loop below fits both the list and the children,
        // even if Init runs again.
        _twoWayCollectionMarkDayObjs.Clear();
        var days = _twoWayCollectionMark.Transform;
        for (int i = 0; i < days.ChildCount; i++)
        {
            _twoWayCollectionMarkDayObjs.Add(days.GetChild(i).SceneObject);
            _twoWayCollectionMarkDayObjs[i].SetActive(false);
        }
        Mark(friend: false, best: false);
        SceneObject.SetActive(defaultVisibility);
    }

    public void Clear()
    {
        _tweener?.Kill();
        _isBff = null;
        _relationShip = null;
        if (_actionButton != null)
            _actionButton.OnClick.RemoveAll();
        _twoWayCollectionMarkDayObjs.Clear();
    }

    public void SetPositionAndScale(Vector3 position, float scale)
    {
        // Scales depth as well, whereas Init leaves that at 1.
        Transform.LocalScale = new(ScaleValue * scale);
        Transform.LocalPosition = position;
    }

    public void SetName(string playerName)
    {
        playerName ??= "";
        // Null counts as an empty name, and the same name again costs no new layout.
        if (playerName == _playerName)
            return;
        _playerName = playerName;
        txtName.Text = Short(playerName);
    }

    // Never through the middle of an emoji.
    static string Short(string name)
    {
        // Counted in UTF-16 units, so an emoji usually takes two or more of the twelve.
        if (name.Length <= LongestName)
            return name;
        // If the twelfth unit is the first half of a surrogate pair, eleven are kept, otherwise
        // twelve. The ellipsis comes on top of that.
        return name[..(char.IsHighSurrogate(name[LongestName - 1]) ? LongestName - 1 : LongestName)] + "…";
    }

    /// <summary>
    /// Changes the colours too, and SetName doesn't put them back.
    /// </summary>
    public void SetGroupChatName(string playerName)
    {
        SetName(playerName);
        bgImage.Color = groupBack;
        txtName.Color = groupInk;
    }

    public void PlayHintAnim()
    {
        // Two sequences at once would both drive the text's scale.
        _tweener?.Kill();
        // After 0.3 s the text vanishes, grows to 1.6, dips to 0.9 and settles at 1, which takes
        // 0.7 s in all.
        _tweener = new Sequence()
            .AppendInterval(0.3f)
            .AppendCallback(() => _txtTransform.LocalScale = Vector3.Zero)
            .Append(_txtTransform.TweenScale(1.6f, 0.2f))
            .Append(_txtTransform.TweenScale(0.9f, 0.1f))
            .Append(_txtTransform.TweenScale(1, 0.1f))
            .SetTarget(this);
    }

    public void RemoveHintAnim()
    {
        _tweener?.Kill();
        // A sequence stopped midway leaves the text at some other size, even zero.
        _txtTransform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// The best-friend effect replaces the friend mark. When it ends, the mark returns only for a
    /// known Friend; with no relationship known yet, the mark is left alone.
    /// </summary>
    public void SetBffState(bool isBff)
    {
        _isBff = isBff;
        if (isBff)
            _twoWayCollectionMark.SetActive(false);
        else if (_relationShip != null)
            _twoWayCollectionMark.SetActive(_relationShip == UserRelationship.Friend);
        _bestFriendEffect.SetActive(isBff);
    }

    /// <summary>
    /// A Friend shows the effect if known to be a best friend, otherwise the mark. Any other
    /// relationship hides both.
    /// </summary>
    public void SetRelationship(UserRelationship relationship)
    {
        _relationShip = relationship;
        bool friend = relationship == UserRelationship.Friend, best = _isBff == true;
        Mark(friend && !best, friend && best);
    }

    void Mark(bool friend, bool best)
    {
        _twoWayCollectionMark.SetActive(friend);
        _bestFriendEffect.SetActive(best);
    }

    void OnTap() => _control?.BubbleClicked();
}
