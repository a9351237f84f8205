/// <summary>A series' model is spread over the moving parts of the box that carries it.</summary>
static class BlindBoxParts
{
    public static void PutOnParts(this SceneObject model, BlindBoxResStructCache cache)
    {
        if (model.Get<BlindboxRandomizer>() is { IsDestroyed: false } randomizer)
        {
            randomizer.Init();
            foreach (var set in randomizer.GetBlindboxRandomSets())
                set.Transform.SetParent(cache.First("Point_Bottom"));
        }
        foreach (var (part, point) in new[] { ("down_mod", "Point_Bottom"), ("teartape_mod", "Point_Teartape"), ("top_mod", "Point_Top") })
            cache.First(part).Alive()?.SetParent(cache.First(point));
    }
}
