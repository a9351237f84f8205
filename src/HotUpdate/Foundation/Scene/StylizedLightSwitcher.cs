/// <summary>Marks a light of a template.</summary>
public class StylizedLightSwitcher : Behaviour;
