/// <summary>Stays under the avatar, which moves and grows when one looks at it from near.</summary>
public class FittingPodium : Behaviour
{
    [Runtime] public Transform under;

    void LateUpdate()
    {
        if (under != null)
            (Transform.Position, Transform.LocalScale) = (under.Position, under.LocalScale);
    }
}
