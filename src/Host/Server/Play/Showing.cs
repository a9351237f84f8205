namespace Host.Server.Play;

/// <summary>What somebody does until they do something else, or the picture that they hold up; never both.</summary>
/// <param name="Picture">A path of this phone's files.</param>
public readonly record struct Showing(string Status, string Picture);
