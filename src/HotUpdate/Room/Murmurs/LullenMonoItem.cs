/*
 * Shows one murmur as a bubble in the pile and reads the finger on it. Init must come first, then
 * BeforeDown, which dresses the bubble and puts its Body into the pile; StartExtrude may follow,
 * to let it grow from almost nothing. From then on Body says where the bubble is, and Update
 * copies that to the transform, turns the bubble and watches for a long press. A tap only sets
 * IsRotting and leaves the turning to Flip; a hold is handed to the manager. OnDestroy takes the
 * Body out again.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using AssetCfg;

/// <summary>One murmur: a tap turns it over for a moment, to who wrote it, and a long press offers what may be done with it.</summary>
public class LullenMonoItem : Behaviour, IPointerDown, IPointerUp, IRaycastFilter
{
    const float Usual = 0.35f, Largest = 2, First = 0.05f, TapSeconds = 0.2f, HoldSeconds = 0.5f, NameSeconds = 2, SmallestFont = 5;

    /// <summary>Pixels of its picture to a unit; what the sizes of fonts in the scene and the margins are multiplied with.</summary>
    const float p2u = 100, FontPixels = 10, MarginPixels = 6;

    static readonly Color[] papers = [Color.Parse("#FFF1CC"), Color.Parse("#DDF5EB"), Color.Parse("#FFE1EA"), Color.Parse("#DDEBFD"), Color.Parse("#ECE3FB")];

    public RectTransform transRotate;
    public RawImage transView;
    public Image _tranCircle;
    public Label transTMPMessage, transTMPPlayerName;
    public CapsuleCollider capsule;

    /// <summary>Degrees a second in which it turns over.</summary>
    public float _MaxRotSpeed = 600;

    RoomLullenMgr manager;
    Texture2D _texture2D;
    FurnitureConf _conf;
    /// <summary>
    /// _scaleV is the scale it ends at, shown the one it has now. _currAngle is 0 with the words in
    /// front and 180 with the name.
    /// </summary>
    float _priority, _timer2RecoverMessage, _currAngle, _scaleV, shown;
    double _downTime;
    Vector2 _downPosition;
    bool _extruding, _isByTime, _down;

    /// <summary>
    /// Leads, and the transform follows: moving the transform alone would be undone in the next
    /// Update.
    /// </summary>
    public readonly LullenPile.Body Body = new();

    [Runtime] public RoomMutterItemData MutterItemData;

    /// <summary>The words face the viewer, not the name.</summary>
    public bool IsFaceMessage { get; private set; } = true;
    /// <summary>
    /// True only while it is turning, either way.
    /// </summary>
    public bool IsRotting { get; private set; }

    /// <summary>How deep it lies in the pile.</summary>
    public float Priority => _priority;

    public void Init(RoomMutterItemData murmur, Texture2D picture, FurnitureConf conf, RoomLullenMgr owner)
    {
        (MutterItemData, _texture2D, _conf, manager) = (murmur, picture, conf, owner);
        transTMPPlayerName.SceneObject.SetActive(false);
    }

    public void BeforeDown(Vector2 position, float priority)
    {
        _priority = priority;
        var size = new Vector2(_texture2D.Width, _texture2D.Height);
        transView.Texture = _texture2D;
        // Everybody has a colour of their own.
        transView.Color = papers[(MutterItemData.UserId ?? "").Sum(letter => letter) % papers.Length];
        transRotate.SizeDelta = size;
        ResetColliderSize(size);
        // Without a picture of the writer the circle keeps the one it has.
        if (MutterItemData.Profile is { Length: > 0 } face)
            Extension.ImageExtension.ShowFromUrl(_tranCircle, face);
        // Without a layout for this shell the label keeps its own size, place and fonts.
        if (_conf?.GetMutterBubbleConfig() is { } layout)
        {
            // X and Y are the margins before the text, Z and W those after it. Margins of 2, 1, 4,
            // 3 become 12, 6, 24 and 18 pixels: the label is 36 narrower and 24 lower than the
            // picture, and its centre moves by -6 and 6, away from the wider margins.
            Vector2 before = new Vector2(layout.margins.X, layout.margins.Y) * MarginPixels, after = new Vector2(layout.margins.Z, layout.margins.W) * MarginPixels;
            transTMPMessage.Rect.SizeDelta = size - before - after;
            transTMPMessage.Rect.AnchoredPosition = new((before.X - after.X) / 2, (after.Y - before.Y) / 2);
            (transTMPMessage.SmallestSize, transTMPMessage.LargestSize) = (SmallestFont * FontPixels, layout.FontSize.X * FontPixels);
        }
        // What people write is never markup.
        transTMPMessage.Markup = transTMPPlayerName.Markup = false;
        transTMPMessage.Text = MutterItemData.Content;
        ShowName();
        // Between 0.35 and 0.7, as Held gives 1 to 2. A missing or unreadable scale counts as 1,
        // and 5 as 2.
        _scaleV = Usual * Held(MutterItemData);
        // Gives Body its size, so it has to come before Body enters the pile.
        Resize(_scaleV);
        manager.Pile.Add(Body, position, new(0, -0.1f));
        Place();
    }

    /// <summary>How long its writer has held it. Others may send anything.</summary>
    static float Held(RoomMutterItemData murmur) =>
        float.TryParse(murmur.ContentClient?.GetValueOrDefault("scale")?.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture, out float scale)
            ? Math.Clamp(float.IsNaN(scale) ? 1 : scale, 1, Largest) : 1;

    void ShowName()
    {
        // Shows the nickname at once; a friend's name replaces it when the answer comes, if the
        // bubble is still there.
        transTMPPlayerName.Text = DataManager.IsMe(MutterItemData.UserId) ? DataManager.GetMyName() : MutterItemData.Nickname;
        if (DataManager.IsMe(MutterItemData.UserId))
            return;
        var friends = NetManager.Instance.FriendsNet;
        friends.GetFriendInfoFromNative(MutterItemData.UserId, friend =>
        {
            if (this != null && friend != null)
                transTMPPlayerName.Text = friends.GetFriendName(friend);
        });
    }

    void ResetColliderSize(Vector2 picture)
    {
        // The capsule's length comes from the picture's width, its radius from half the height:
        // 200 by 100 pixels give 2 and 0.5, each plus colliderScale. This is before scaling;
        // Resize multiplies it for the pile.
        capsule.Height = picture.X / p2u + manager.colliderScale;
        capsule.Radius = picture.Y / p2u * 0.5f + manager.colliderScale;
    }

    void Resize(float scale)
    {
        shown = scale;
        Transform.LocalScale = new(scale);
        Body.SetSize(capsule.Height * scale, capsule.Radius * scale);
    }

    /// <summary>It pops out of nothing, and only then begins to fall.</summary>
    public void StartExtrude()
    {
        // A second call would throw a bubble that is already growing back to its first size.
        if (_extruding)
            return;
        _extruding = Body.IsGrowing = true;
        // Grow stops at _scaleV, so BeforeDown must have set that already.
        Resize(First);
    }

    void Update()
    {
        if (_extruding)
            Grow();
        Place();
        Flip();
        if (!_down || Time.Now - _downTime < HoldSeconds)
            return;
        // Cleared whether or not the finger has moved, so a hold is reported once and the release
        // after it is no tap.
        _down = false;
        if (!HasMoved(Input.PointerPosition))
        {
            // Sent before the hold is handed over, for whoever moves the camera with the same
            // finger.
            Messenger.Broadcast(MsgType.ChangeRoomCameraInterrupt);
            manager.Hold(this, Input.PointerPosition);
        }
    }

    void Grow()
    {
        // Capped at _scaleV, so the last step lands on it exactly and the check below ends the
        // growth.
        Resize(MathF.Min(shown + manager.excudeSpeed * Time.Delta, _scaleV));
        if (shown < _scaleV)
            return;
        _extruding = Body.IsGrowing = false;
        LullenPile.Push(Body, new(0, -0.1f));
    }

    void Place()
    {
        Transform.LocalPosition = new(Body.Position, _priority);
        Transform.LocalEuler = new(0, 0, Body.Angle);
    }

    void Flip()
    {
        // Runs only while the name is up; after 2 seconds it starts the turn back.
        if (_isByTime && (_timer2RecoverMessage += Time.Delta) >= NameSeconds)
            (_timer2RecoverMessage, _isByTime, IsRotting) = (0, false, true);
        if (!IsRotting)
            return;
        // At 600 degrees a second a turn takes 0.3 seconds. IsFaceMessage changes only at the end,
        // so the direction holds throughout, and the clamp makes the end exactly 0 or 180, which
        // the checks below rely on.
        _currAngle = Math.Clamp(_currAngle + (IsFaceMessage ? _MaxRotSpeed : -_MaxRotSpeed) * Time.Delta, 0, 180);
        transRotate.LocalEuler = new(0, _currAngle, 0);
        // The sides are swapped halfway, when the bubble is seen edge-on.
        bool isName = _currAngle >= 90;
        _tranCircle.SceneObject.SetActive(!isName);
        transTMPMessage.SceneObject.SetActive(!isName);
        transTMPPlayerName.SceneObject.SetActive(isName);
        if (_currAngle is > 0 and < 180)
            return;
        IsRotting = false;
        IsFaceMessage = _currAngle == 0;
        // With the name now in front the countdown to turn back begins; with the words in front
        // there is none.
        _isByTime = !IsFaceMessage;
    }

    /// <summary>What stands in the room before it takes the finger.</summary>
    public bool IsHit(Vector2 screenPosition) => Camera.Main is { } camera && camera != null
        && (!Physics.Raycast(camera.ScreenRay(screenPosition), out var hit)
            || (Layers.Mask("LullenBubbles", "Lullen") & 1 << hit.SceneObject.Layer) != 0);

    /// <summary>
    /// Measured from where the press began; a distance equal to the limit already counts as a drag.
    /// </summary>
    bool HasMoved(Vector2 position) => Vector2.Distance(position, _downPosition) >= BaseSceneController.MaxTapMove;

    public void OnPointerDown(PointerEvent e) => (_down, _downTime, _downPosition) = (true, Time.Now, e.Position);

    public void OnPointerUp(PointerEvent e)
    {
        // A release between 0.2 and 0.5 seconds is neither tap nor hold and does nothing. While
        // the name is up or turning away, taps are ignored.
        if (_down && Time.Now - _downTime <= TapSeconds && !HasMoved(e.Position) && IsFaceMessage)
            IsRotting = true;
        _down = false;
    }

    /// <summary>
    /// The manager may be gone before its murmurs; otherwise the pile must let go of the Body.
    /// </summary>
    void OnDestroy() => manager.Alive()?.Pile.Remove(Body);
}
