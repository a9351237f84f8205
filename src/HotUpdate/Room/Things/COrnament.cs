/// <summary>
/// Adds nothing to CFurniture but a component type of its own.
/// </summary>
public class COrnament(string uid) : CFurniture(uid);
