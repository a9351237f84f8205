/*
 * Gives framework errors a type of their own to catch, passing message and inner exception on to
 * Exception.
 */
using System;

namespace KivoroFramework;

public class FrameworkException : Exception
{
    public FrameworkException() { }

    public FrameworkException(string message) : base(message) { }

    public FrameworkException(string message, Exception innerException) : base(message, innerException) { }
}
