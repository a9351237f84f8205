namespace Host.People;

/// <summary>Someone who lives in this phone's world.</summary>
public sealed record Profile(string Id, string Name, int Gender, string Region, string Brief, string Temper);
