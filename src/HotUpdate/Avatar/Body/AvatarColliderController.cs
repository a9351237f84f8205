/*
 * Places the colliders of an avatar's body and head. The constructor looks up bones and skins,
 * applies the KivPlayerCollider2 layout and adds a ball to the head skin; the other layout methods
 * replace that later, each clearing the skins' colliders first. The capsule sits on the second
 * spine bone, or in UpdateCollider on the body itself. The layout methods do nothing without a
 * body, which is also the state after Dispose.
 */
using System.Numerics;

/// <summary>What a tap hits of an avatar: a capsule along the spine and a ball around the head, in a few layouts.</summary>
public class AvatarColliderController
{
    const string RootJntName = "DeformationSystem/root_jnt", RootMName = "Root_M", Spine2M = "Spine1_M/Spine2_M";

    Transform _body, _head, _rootJnt, _rootM, _spine2;
    CapsuleCollider _bodySkinMeshCapsuleCollider;
    float _colliderRadius = 1;

    public CapsuleCollider _bodyCollider { get; private set; }
    public SceneObject _bodySkinMesh { get; private set; }
    public SceneObject _headSkinMesh { get; private set; }

    public AvatarColliderController(Transform body, Transform head)
    {
        _body = body;
        _head = head;
        // The body has to come first. Its binding runs RemoveFromSkins, which would take away the
        // head's ball if BindHead had already added it; at this point _headSkinMesh is still null
        // and is passed over.
        BindBody();
        BindHead();
    }

    void BindBody()
    {
        if (_body == null)
            return;
        // Each lookup starts from the one before, so a missing bone leaves the rest null, and
        // AlongSpine then makes no capsule.
        _rootJnt = _body.Find(RootJntName);
        _rootM = _rootJnt?.Find(RootMName);
        _spine2 = _rootM?.Find(Spine2M);
        if (_body.GetInChildren<SkinnedRenderer>(true) is { } skin)
        {
            _bodySkinMesh = skin.SceneObject;
            // KivPlayerCollider2 below removes this capsule again through RemoveFromSkins, so
            // after binding the body's capsule is the one on the spine.
            _bodySkinMeshCapsuleCollider = _bodySkinMesh.GetOrAdd<CapsuleCollider>();
        }
        KivPlayerCollider2();
        DressupUtility.SetShadow(_body, IsStageLit);
    }

    void BindHead()
    {
        if (_head == null)
            return;
        // Takes the first renderer with "head" anywhere in its name. If there is none, the head
        // gets no ball.
        _headSkinMesh = _head.GetAllInChildren<SkinnedRenderer>(true).Find(static r => r.Name.Contains("head"))?.SceneObject;
        if (_headSkinMesh != null)
            _headSkinMesh.GetOrAdd<SphereCollider>().Radius = 0.5f;
        DressupUtility.SetShadow(_head, IsStageLit);
    }

    /// <summary>
    /// Worked out when the body or head is bound, and not followed afterwards. It is true if either
    /// root exists and has at least one child; an empty root counts as absent.
    /// </summary>
    static bool IsStageLit => HasContent("[DressUpWorld]") || HasContent("[ShowOffWorld]");

    static bool HasContent(string world) => SceneObject.Find(world) is { } root && root.Transform.ChildCount > 0;

    static void Remove<T>(SceneObject o, bool atOnce = true) where T : Collider
    {
        if (o == null || o.Get<T>() is not { } collider)
            return;
        if (atOnce)
            EngineObject.DestroyNow(collider);
        else
            EngineObject.Destroy(collider);
    }

    /// <summary>
    /// The body skin's capsule is made only in BindBody, so after the first call its field is null
    /// and only the head's ball can be left to remove.
    /// </summary>
    void RemoveFromSkins(bool bodyAtOnce = true, bool headAtOnce = true)
    {
        if (bodyAtOnce)
            EngineObject.DestroyNow(_bodySkinMeshCapsuleCollider);
        else
            EngineObject.Destroy(_bodySkinMeshCapsuleCollider);
        _bodySkinMeshCapsuleCollider = null;
        Remove<SphereCollider>(_headSkinMesh, headAtOnce);
    }

    CapsuleCollider AlongSpine(float radius, float height, Vector3 center)
    {
        if (_spine2 == null)
            return null;
        // Reuses the capsule that is already on the bone, so a change of layout resizes it and
        // does not add a second.
        var capsule = _spine2.SceneObject.GetOrAdd<CapsuleCollider>();
        (capsule.Radius, capsule.Height, capsule.Center, capsule.Axis) = (radius, height, center, 0);
        return capsule;
    }

    /// <summary>
    /// Called after construction, it also takes the ball off the head skin and puts none back.
    /// </summary>
    public void KivPlayerCollider2()
    {
        if (_body == null)
            return;
        RemoveFromSkins();
        Remove<CapsuleCollider>(_body.SceneObject);
        _bodyCollider = AlongSpine(_colliderRadius = 0.5f, 2.2f, new(0.3f, 0, 0));
    }

    public void UpdChatCollider()
    {
        if (_body == null)
            return;
        RemoveFromSkins();
        Remove<Collider>(_body.SceneObject);
        AlongSpine(0.5f, 1.6f, new(0.55f, 0, 0));
        // The ball goes on the head's parent, not on the skin that was just cleared. Without a
        // head or a parent the layout is the capsule alone.
        if (_head == null || _head.Parent is not { } above)
            return;
        var ball = above.SceneObject.GetOrAdd<SphereCollider>();
        (ball.Radius, ball.Center) = (0.5f, new(0, 0.25f, 0));
    }

    public void UpdateCollider(float radius)
    {
        if (_body == null)
            return;
        RemoveFromSkins(headAtOnce: false);
        // Zero or a negative radius becomes 1, while 0.4 stays 0.4.
        _colliderRadius = radius > 0 ? radius : 1;
        _bodyCollider = _body.SceneObject.GetOrAdd<CapsuleCollider>();
        (_bodyCollider.Radius, _bodyCollider.Height, _bodyCollider.Center) = (_colliderRadius, 2.18309f, new(-0.003014505f, 1.007331f, -0.009502888f));
    }

    public void FloatingUpdateCollider(float radius, Vector3 center, float height = 1.5f)
    {
        if (_body == null)
            return;
        RemoveFromSkins(false, false);
        Remove<CapsuleCollider>(_body.SceneObject, false);
        // In this layout the capsule on the spine is not exposed, so _bodyCollider reads null.
        _bodyCollider = null;
        // The fallback differs from UpdateCollider's: a radius of 0 gives 0.35 here.
        _colliderRadius = radius > 0 ? radius : 0.35f;
        AlongSpine(_colliderRadius, height, center);
    }

    public void RemoveCollider()
    {
        if (_body == null)
            return;
        RemoveFromSkins();
        _bodyCollider = _body.Get<CapsuleCollider>();
        Remove<CapsuleCollider>(_body.SceneObject);
    }

    public void ResetRoot()
    {
        // _rootM is only looked up below this joint, so without the joint there is nothing to
        // reset.
        if (_rootJnt == null)
            return;
        _rootJnt.LocalScale = Vector3.One;
        if (_rootM != null)
            _rootM.LocalPosition = Vector3.Zero;
    }

    /// <summary>The colliders go with the model.</summary>
    public void Dispose() => _rootM = _rootJnt = _head = _body = null;
}
