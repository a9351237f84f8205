/*
 * Brings the shadow floors for the scenes whose flags are set, and overrides how the base class
 * treats turning and flatness. Start asks for each floor that has not been assigned yet; LoadFloor
 * instantiates it, places it beside the component's parent and hands it to the right field through
 * the keep callback. Until that callback has run the field stays null.
 */
using System.Numerics;

namespace App.Common.Shadows;

/// <summary>For scene templates that leave it to the component to bring their shadow floor.</summary>
public class SetShadows : global::SetShadows
{
    public float upFactor = 1, forwardFactor = 1;

    void Start()
    {
        if (isInSquareScene && squareShadowPlane == null)
            LoadFloor(squareShadowPath, .1f, 1, floor => squareShadowPlane = floor);
        if (isInHomePageScene && homepageShadowPlane == null)
            LoadFloor(homepageShadowPath, .1f, 20, floor => homepageShadowPlane = floor);
        if (isInShowOffScene && showoffShadowPlane == null)
            LoadFloor(showoffShadowPath, 0, 1, floor => showoffShadowPlane = floor);
        originalShowOffShadow = SceneObject.Find("ShowOffShadow");
    }

    void LoadFloor(string path, float height, float scale, System.Action<SceneObject> keep) => ResourcesMgr.Instantiate(path, floor =>
    {
        if (floor == null)
            return;
        // The component may be destroyed while its floor loads. Nobody would own the floor then,
        // so it goes too.
        if (this == null)
        {
            Destroy(floor);
            return;
        }
        var grandparent = Transform.Parent == null ? null : Transform.Parent.Parent;
        floor.Transform.SetParent(grandparent);
        // Place and turn are set in world space after SetParent, so the grandparent's own do not
        // shift them; the scale stays relative to the grandparent.
        floor.Transform.Position = new(0, height, 0);
        floor.Transform.Rotation = Quaternion.Identity;
        floor.Transform.LocalScale = new(scale);
        keep(floor);
    });

    void Update()
    {
        if (squareShadowPlane != null && squareShadowPlane.Transform.Parent == null)
            Destroy(squareShadowPlane);
    }

    void OnDestroy() => Destroy(squareShadowPlane);

    protected override Vector3 WhenTurned(Vector3 up, Vector3 forward) => up * upFactor - forward * forwardFactor;

    /// <summary>
    /// Both limits must hold: pitch 19 at size 2.7 is flat, pitch 19 at size 3 is not.
    /// </summary>
    protected override bool IsFlat(float pitch) => pitch < 19.001f && renderingCam.OrthographicSize < 2.71f;

    protected override Vector3 WhenTurning(Vector3 carried) => default;
}
