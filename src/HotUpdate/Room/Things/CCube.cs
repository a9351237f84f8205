/// <summary>
/// Adds only a distinct type; its state is the inherited FurnitureSource.
/// </summary>
public class CCube(string uid) : CFurniture(uid);
