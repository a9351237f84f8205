/*
 * Checks that SpareFiles.Trim deletes by age of last write until the rest fits into a number of
 * bytes. The test fills a folder with three files of ten bytes, trims it and looks at which
 * subfolders still hold a file.
 */
using System;
using System.IO;
using System.Linq;
using Host.Services;
using Xunit;

namespace Host.Tests.Inside;

public class SpareFilesTests
{
    [Theory]
    [InlineData(100, "new old middle")]
    [InlineData(25, "new middle")]
    [InlineData(5, "")]
    public void The_oldest_go_until_the_rest_fits(int most, string left)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            foreach (var (name, days) in new[] { ("new", 0), ("middle", 2), ("old", 5) })
            {
                var file = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, name)).FullName, "picture");
                File.WriteAllBytes(file, new byte[10]);
                File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-days));
            }
            // The files make 30 bytes. A limit of 25 costs only "old" and leaves 20, while a limit
            // of 5 is less than one file, so nothing stays.
            SpareFiles.Trim(folder, most);
            Assert.Equal(left.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetFileName(Path.GetDirectoryName(file))).Order());
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
