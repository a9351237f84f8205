/// <summary>Marks an object of a template.</summary>
public class CoroutineHelper : Behaviour;
