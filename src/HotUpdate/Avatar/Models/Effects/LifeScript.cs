/// <summary>How long an effect lives, in seconds; 0 without end.</summary>
public class LifeScript : Behaviour
{
    public float lifeTime = 1;
}
