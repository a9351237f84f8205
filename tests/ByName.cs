using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;
using Xunit.Abstractions;

namespace Tests;

/// <summary>Runs classes in the same order each time: one that another's leftovers disturb fails always, not by chance.</summary>
sealed class ByName : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> classes) =>
        classes.OrderBy(static c => c.DisplayName, StringComparer.Ordinal);
}
