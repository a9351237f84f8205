/// <summary>Says in the log when its object is switched on or off, to find out who does it.</summary>
public class EnableUtil : Behaviour
{
    void OnEnable() => YLog.Debug(Name + " OnEnable");

    void OnDisable() => YLog.Debug(Name + " OnDisable");
}
