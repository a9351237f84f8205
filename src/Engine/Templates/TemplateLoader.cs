/*
 * Builds a template from parsed JSON with a fresh TemplateReader, logs its problems and returns
 * the template even so.
 */
using Newtonsoft.Json.Linq;

namespace Engine;

sealed class TemplateLoader : JsonLoader
{
    protected override EngineObject Create(AssetSource source, JObject file)
    {
        var reader = new TemplateReader(source.Path, source.Load);
        var template = reader.Read(file);
        foreach (var problem in reader.Problems)
            Log.Error(problem);
        return template;
    }
}
