/*
 * Checks that YLog.Error puts the caller's text in front of the message inside the exception
 * object itself, and that the joined text also reaches Errors.
 */
using System;
using System.IO;
using framework.common;
using Xunit;

namespace Boot.Tests.Foundation;

public class LogTests : FreshStart
{
    [Theory]
    [InlineData("load", "load : boom")]
    [InlineData("", "boom")]
    [InlineData(null, "boom")]
    public void An_error_joins_its_text_into_the_exception(string text, string message)
    {
        var e = new InvalidOperationException("boom");
        YLog.Error(e, text);
        Assert.Equal(message, e.Message);
        Assert.Contains(message, Assert.Single(Errors));
    }

    [Fact]
    public void Exceptions_that_build_their_own_message_keep_it_behind_the_text()
    {
        var argument = new ArgumentException("bad", "speed");
        YLog.Error(argument, "load");
        Assert.Equal("load : bad (Parameter 'speed')", argument.Message);

        var plain = new FileNotFoundException();
        // The framework supplies this message, so it is read before the call, which changes what
        // Message returns.
        string former = plain.Message;
        YLog.Error(plain, "load");
        Assert.Equal("load : " + former, plain.Message);

        YLog.Error(new ComputedException(), "load");
        Assert.Contains("load", Errors[^1]);
        Assert.Contains("computed", Errors[^1]);
    }

    sealed class ComputedException : Exception
    {
        /// <summary>
        /// Message is computed here, so only the logged line can be expected to show both texts.
        /// </summary>
        public override string Message => "computed";
    }
}
