/*
 * Keeps a name plate between an avatar and the camera, turned to the view. Init builds the plate
 * and finds its parts, OnUpdate places it, and UpdateContent switches between the near and far
 * marks. The name is written only in the far style.
 */
using System;
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

/// <summary>The name plate. It stands a step in front of the avatar, towards the camera.</summary>
public class BubblePlayerName : BaseBubble
{
    const int LongestName = 12;

    Label TxtName;
    SceneObject NearTransform, FarTransform, BffTransform;
    string _nameCache, _nameSubstringCache;

    protected override void Init()
    {
        var root = m_Provider?.GetRoot();
        // A small shift down the avatar's own up axis, set before the prefab is made.
        if (root != null)
            m_Offset = root.Transform.Up * -0.2f;
        Make(BubbleConfig.PlayerNameBubblePath);
        m_Transform.LocalScale = new(1.1f);
        // Places the plate at once instead of at the next update. It uses none of the parts looked
        // up below.
        OnUpdate();
        if (m_Transform.Parent is { } canvas)
            canvas.LocalPosition = canvas.LocalPosition with { Y = 0.5f };
        TxtName = m_Transform.FindDeep("PlayerName").SceneObject.Get<Label>();
        NearTransform = m_Transform.FindDeep("Near").SceneObject;
        FarTransform = m_Transform.FindDeep("Far").SceneObject;
        BffTransform = m_Transform.FindDeep("Bff").SceneObject;
        TxtName.Markup = false;
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        // Without name data the plate stays as it is.
        var info = bubbleInfo.NameInfo;
        if (info == null)
            return;
        switch (info.Style)
        {
            // Leaves both marks as they were, though the offset below is still applied.
            case Style.None:
                break;
            case Style.Near:
                NearTransform.SetActive(true);
                FarTransform.SetActive(false);
                break;
            case Style.Far:
                NearTransform.SetActive(false);
                FarTransform.SetActive(true);
                SetName(info.NickName);
                BffTransform.SetActive(info.IsBff);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(bubbleInfo), info.Style, null);
        }
        if (bubbleInfo.OriginModule == BubbleModuleEnum.AR)
            m_Offset = Vector3.Zero;
    }

    void SetName(string name)
    {
        // An empty name keeps the text already shown.
        if (string.IsNullOrEmpty(name))
            return;
        // The shortened name is kept, so the cutting is done only when the name changes.
        if (name != _nameCache)
        {
            _nameCache = name;
            _nameSubstringCache = name.SubstringWithEmoji(LongestName, "…");
        }
        TxtName.Text = _nameSubstringCache;
    }

    public override void OnUpdate()
    {
        var camera = Camera;
        var root = m_Provider?.GetRoot();
        if (camera == null || root == null)
            return;
        // Uses the camera's own direction, not the line from plate to camera, so plates at the
        // side of the view are turned just like one in the middle.
        m_Transform.Rotation = Angles.Look(camera.Transform.Forward);
        // Worked out afresh from the avatar's root each time, so the steps never add up.
        m_Transform.Position = root.Transform.Position + CM_MoveTo.Direction(root.Transform.Position, camera.Transform.Position);
        var canvas = m_GameObjet.GetInParents<Canvas>();
        if (canvas != null)
            canvas.SortingOrder = 1;
    }
}
