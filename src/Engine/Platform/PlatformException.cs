using System;

namespace Engine;

/// <summary>The machine can't show the program. The message is one sentence for the person in front of it.</summary>
public sealed class PlatformException(string message) : Exception(message);
