/// <summary>
/// Adds nothing to CFurniture but a type of its own.
/// </summary>
public class CTextBoard(string uid) : CFurniture(uid);
