/*
 * Ties file extensions to the loaders for shaders, meshes and textures, before other code of this
 * module runs.
 */
using System.Runtime.CompilerServices;

namespace Engine;

static class DrawingLoaders
{
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register()
    {
        AssetLoader.Register(new Shader.Loader(), ".shader");
        AssetLoader.Register(new Mesh.Loader(), ".mesh");
        AssetLoader.Register(new TextureFile.Loader(), ".png", ".jpg", ".jpeg", ".webp");
    }
}
