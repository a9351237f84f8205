using System;
using System.Collections.Generic;
using AssetCfg;
using Cfg;
using Google.Protobuf;

namespace HotUpdate.Tests.Data;

/// <summary>The program with an asset package of its own tables and catalogue rows; all other tables are there and empty.</summary>
public abstract class DataTest : FeatureTest
{
    const string Root = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/";

    protected readonly Dictionary<string, byte[]> Files = [];

    protected DataTest()
    {
        MainThread.Adopt();
        new SceneObject("launcher").Add<YooAssetLauncher>();
        foreach (var message in SchemaReflection.Descriptor.MessageTypes)
            if (message.FindFieldByNumber(1)?.Name == "data_list")
                Files[TablePath(message.ClrType)] = [];
    }

    protected static string TablePath(Type table) => Root + "Data/" + table.Name.ToLowerInvariant() + ".bytes";

    protected static string CataloguePath<T>() => Root + "ResData/" + typeof(T).Name + ".bytes";

    protected void Table(IMessage table) => Files[TablePath(table.GetType())] = table.ToByteArray();

    protected void Catalogue<T>(Dictionary<string, T> rows) => Files[CataloguePath<T>()] = CatalogueFile.Write(rows);

    /// <summary>What is in <see cref="Files"/> now is what the program can load.</summary>
    protected void Pack()
    {
        TestPackage.Open(Folder, Files);
        Errors.Clear();
    }
}
