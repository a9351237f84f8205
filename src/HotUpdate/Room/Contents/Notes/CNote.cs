/// <summary>
/// Adds nothing to CFurniture but a type of its own.
/// </summary>
public class CNote(string uid) : CFurniture(uid);
