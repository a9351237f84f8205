using System.Collections.Generic;

namespace App.Data.Models;

static class Gaps
{
    /// <summary>Takes out what is null, for lists that come from elsewhere.</summary>
    public static List<T> WithoutGaps<T>(this List<T> list) where T : class
    {
        list?.RemoveAll(item => item == null);
        return list;
    }
}
