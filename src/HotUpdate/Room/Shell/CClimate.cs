/// <summary>
/// Adds no behaviour to `CFurniture`, just a type of its own.
/// </summary>
public class CClimate(string uid) : CFurniture(uid);
