/*
 * Switches between three cameras, one for the start, one rolling round the boats and one above,
 * and moves the last two along waypoint paths by touch. Awake finds them; then SetCameraPath has
 * to supply the paths, as view changes and drags are ignored until _initialized is set. Positions
 * count in waypoints and may run below zero or past the end, so indexes are wrapped before use. A
 * drag goes through HandleTouchInput to EndDrag, which settles the position and decides on the top
 * view. An open keyboard shifts the aim and bars the top view.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Log = MyDebug<FloatingBoatMgrLogConfig>;

/// <summary>Looks at the boats: a still view at first, then one that drags turn around them, and one from above.</summary>
public class FloatingPlayerCameraController : Behaviour
{
    const string LogTag = "[FloatingPlayerCameraController]";
    const int FirstWaypoint = 7;
    const float Usual = -1, TweenTime = 0.5f;

    /// <summary>Of a phone's picture, whose height in pixels the drags are told for.</summary>
    const float DragOfOneWaypoint = 500, SwipeToAbove = 300, PhoneHeight = 2400;

    /// <summary>Of the roll camera, one a waypoint.</summary>
    public List<float> fov = [];

    public bool m_Adsorb = true;

    VirtualCamera m_Camera, m_CameraTop, m_CameraEnter;
    CameraOnPath m_TrackedDolly, m_TrackedDollyTop;
    int m_PathPointCount;
    Vector2 m_prevPosition, m_pointPosition;
    bool _initialized, _isKeyboardShowing, _lastIsShowKeyboard, _isDragging;

    /// <summary>Drags aren't counted.</summary>
    public bool IsTestMode { get; set; }
    public bool CanDrag { get; set; } = true;

    /// <summary>
    /// On a screen 1200 high, the 500 of DragOfOneWaypoint become 500 * 1200 / 2400 = 250 pixels.
    /// </summary>
    static float Pixels(float ofPhone) => ofPhone * Screen.Height / PhoneHeight;

    void Awake()
    {
        m_Camera = Find("RollCamera");
        m_CameraTop = Find("TopCamera");
        m_CameraEnter = Find("EnterCamera");
        m_TrackedDolly = m_Camera.Get<CameraOnPath>();
        m_TrackedDollyTop = m_CameraTop.Get<CameraOnPath>();
        this.Life.HearHost("kKeyboardAndInputBarHeightUpdate", body => OnKeyboardAndInputBarHeight((int)body["height"]));

        VirtualCamera Find(string name) => Transform.Find(name).GetInChildren<VirtualCamera>(true);
    }

    public void SetCameraPath(SceneObject roll, SceneObject top)
    {
        m_TrackedDolly.Path = roll.Get<WaypointPath>();
        m_TrackedDollyTop.Path = top.Get<WaypointPath>();
        m_PathPointCount = m_TrackedDolly.Path.Count;
        // Only logged; the lookups in fov fall back to entry 0 past the end of the list.
        if (m_PathPointCount != fov.Count)
            Log.LogError($"{LogTag}data error: {m_PathPointCount} {fov.Count}");
        _initialized = true;
    }

    public void SetCameraToStart()
    {
        if (!_initialized)
            return;
        CanDrag = false;
        // ShowTop(false) switches the roll camera on, so it has to come before Show, which
        // switches that off again in favour of the start view.
        if (IsTopCameraActive())
            ShowTop(false);
        Show(m_CameraEnter, m_Camera);
    }

    public void SetCameraToRandomMove()
    {
        if (!_initialized)
            return;
        CanDrag = true;
        m_TrackedDolly.Position = m_TrackedDollyTop.Position = FirstWaypoint;
        Show(m_Camera, m_CameraEnter);
        SnapFov();
    }

    static void Show(VirtualCamera shown, VirtualCamera hidden)
    {
        hidden.SceneObject.SetActive(false);
        shown.SceneObject.SetActive(true);
    }

    void ShowTop(bool isTop)
    {
        if (isTop)
            Show(m_CameraTop, m_Camera);
        else
            Show(m_Camera, m_CameraTop);
        Messenger.Broadcast(MsgType.FloatingCameraStatusChanged, isTop);
    }

    public bool IsTopCameraActive() => m_CameraTop.SceneObject.ActiveSelf;

    public int GetDollyPositionIndex() => (int)Around(m_TrackedDolly.Position);

    /// <summary>
    /// In C# the remainder keeps the sign, hence the second turn: with 12 points, -1.5 becomes 10.5
    /// and 12.5 becomes 0.5.
    /// </summary>
    float Around(float position) => (position % m_PathPointCount + m_PathPointCount) % m_PathPointCount;

    void OnKeyboardAndInputBarHeight(int height)
    {
        // Further heights while the keyboard is open don't restart the tween: of 0, 300, 320, 0
        // the 320 is dropped.
        if (_lastIsShowKeyboard && height >= 1)
            return;
        _lastIsShowKeyboard = height > 0;
        OnKeyboardStateChanged(_lastIsShowKeyboard, Usual);
    }

    /// <summary>Makes room below the boats, or takes it back.</summary>
    /// <param name="yOffset">How far above the boats it looks; -1 for the usual.</param>
    public void OnKeyboardStateChanged(bool isShow, float yOffset)
    {
        if (!_initialized)
            return;
        if (IsTopCameraActive())
            ShowTop(false);
        bool isUsual = yOffset == Usual;
        if (isShow)
        {
            bool isRolling = m_Camera.SceneObject.ActiveSelf;
            // Only the camera in view makes room, from 0 to -2 when rolling or to -1 at the start,
            // unless yOffset says otherwise.
            Aim(isRolling ? m_Camera : m_CameraEnter, 0, isUsual ? isRolling ? -2 : -1 : yOffset);
        }
        else
        {
            // Both go back, since the view may have changed while the keyboard was open.
            foreach (var view in new[] { m_Camera, m_CameraEnter })
                Aim(view, view.Get<CameraAim>().Offset.Y, isUsual ? 0.5f : yOffset);
        }
        _isKeyboardShowing = isShow;
    }

    static void Aim(VirtualCamera view, float from, float to)
    {
        var aim = view.Get<CameraAim>();
        // Otherwise an unfinished tween would write the same Offset as the new one.
        aim.KillTweens();
        Tween.Between(from, to, TweenTime, y => aim.Offset = new(0, y, 0)).SetTarget(aim);
    }

    void Update()
    {
        if (CanDrag && _initialized && Input.TouchCount == 1)
            HandleTouchInput(Input.GetTouch(0));
    }

    void HandleTouchInput(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            _isDragging = !RaycastUtility.IsPointerOverUIObject(touch.Position);
            m_pointPosition = m_prevPosition = touch.Position;
        }
        else if (_isDragging && touch.Phase == TouchPhase.Moved)
        {
            // On a screen 2400 high, 250 pixels towards higher X give 0.5, and both paths go back
            // half a waypoint together.
            float way = (touch.Position.X - m_prevPosition.X) / Pixels(DragOfOneWaypoint);
            m_TrackedDolly.Position -= way;
            m_TrackedDollyTop.Position -= way;
            SetCameraFov();
            m_prevPosition = touch.Position;
        }
        else if (_isDragging && touch.Phase == TouchPhase.Ended)
        {
            EndDrag();
        }
    }

    void EndDrag()
    {
        _isDragging = false;
        if (!IsTestMode)
            FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget("boat");
        // With 12 points, 12.6 becomes 1, -0.6 becomes -1 and 11.7 becomes 12; with 12 entries in
        // fov, SnapFov reads the last two as entries 11 and 0.
        if (m_Adsorb)
            m_TrackedDolly.Position = MathF.Round(m_TrackedDolly.Position % m_PathPointCount, MidpointRounding.ToEven);
        SnapFov();
        SetTopCamera();
    }

    void SnapFov()
    {
        int at = (int)(m_TrackedDolly.Position < 0 ? m_TrackedDolly.Position + m_PathPointCount : m_TrackedDolly.Position);
        m_Camera.FieldOfView = fov[at < fov.Count ? at : 0];
    }

    void SetCameraFov()
    {
        float at = Around(m_TrackedDolly.Position);
        int from = (int)at < fov.Count ? (int)at : 0;
        // At 3.25 the angle lies a quarter of the way from entry 3 to entry 4; the last entry
        // blends into entry 0.
        m_Camera.FieldOfView = float.Lerp(fov[from], fov[(from + 1) % fov.Count], at - (int)at);
    }

    void SetTopCamera()
    {
        if (_isKeyboardShowing)
            return;
        // Positive when Y fell during the drag: from 1500 to 1100 gives 400, more than the 300
        // needed on a screen 2400 high, so the top view comes.
        float down = m_pointPosition.Y - m_prevPosition.Y;
        if (down > Pixels(SwipeToAbove))
        {
            // EndDrag has snapped the roll camera only, so the top one takes over its position
            // here.
            m_TrackedDollyTop.Position = m_TrackedDolly.Position;
            ShowTop(true);
        }
        else if (down < -Pixels(SwipeToAbove))
        {
            ShowTop(false);
        }
    }
}
