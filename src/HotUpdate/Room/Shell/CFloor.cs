/// <summary>
/// Adds no behaviour to `COtherObj`, just a type of its own.
/// </summary>
public class CFloor(string uid) : COtherObj(uid);
