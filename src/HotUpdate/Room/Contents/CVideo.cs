/// <summary>
/// Adds nothing to CFurniture but a type of its own.
/// </summary>
public class CVideo(string uid) : CFurniture(uid);
