/// <summary>
/// Adds nothing to COtherObj but a component type of its own.
/// </summary>
public class CWall(string uid) : COtherObj(uid);
