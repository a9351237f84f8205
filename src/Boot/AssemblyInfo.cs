using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Boot.Tests")]
[assembly: InternalsVisibleTo("HotUpdate")]
[assembly: InternalsVisibleTo("HotUpdate.Tests")]
