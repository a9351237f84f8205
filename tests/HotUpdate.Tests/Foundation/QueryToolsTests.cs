/*
 * Checks that HttpUtility changes chosen query parameters of an address without touching the
 * others, and how it reads a query into a dictionary.
 */
using System.Collections.Generic;
using KivoroFramework.CKNetwork;

namespace HotUpdate.Tests;

public class QueryToolsTests
{
    /// <summary>
    /// An existing parameter keeps its position and missing ones go to the end; escaped values stay
    /// escaped, and the fragment is dropped.
    /// </summary>
    [Theory]
    [InlineData("http://h/p.png?a=1&type=x", "http://h/p.png?a=1&type=y&cropmode=center")]
    [InlineData("http://h/p.png", "http://h/p.png?type=y&cropmode=center")]
    [InlineData("http://h:81/p?sign=ab%3D=&n=a%26b#x", "http://h:81/p?sign=ab%3D=&n=a%26b&type=y&cropmode=center")]
    public void Sets_parameters_and_leaves_the_others(string address, string expected) =>
        Assert.Equal(expected, HttpUtility.ModifyGetParameters(address, new() { ["type"] = "y", ["cropmode"] = "center" }));

    /// <summary>
    /// A part without "=" or with two of them is left out, and a repeated name keeps its last
    /// value.
    /// </summary>
    [Fact]
    public void Reads_plain_pairs_only() => Assert.Equal(new Dictionary<string, string> { ["a"] = "4" }, HttpUtility.ParseQueryString("?a=1&b&c=2=3&a=4"));
}
