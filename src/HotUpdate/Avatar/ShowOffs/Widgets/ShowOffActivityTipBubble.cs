/// <summary>Hides itself after a while.</summary>
public class ShowOffActivityTipBubble : Behaviour
{
    public float maxTime = 3;

    float curCD;

    /// <summary>
    /// Counts anew whenever the bubble is shown, so each showing lasts the full maxTime.
    /// </summary>
    void OnEnable() => curCD = 0;

    void Update()
    {
        curCD += Time.Delta;
        if (curCD >= maxTime)
            SceneObject.SetActive(false);
    }
}
