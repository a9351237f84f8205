/*
 * Answers questions about the outfit's four part lists and makes independent copies of it.
 * GetPartsByType picks the list for a part type and hands out a new list, which the forecasts can
 * then rearrange without touching the outfit. ForecastMutex settles slot conflicts in whatever
 * list it is given; one caller reports the ids that drop out, the other runs it on a DeepClone to
 * get the whole resolved outfit.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

// What the outfit holds, and what it will once its conflicts are resolved.
public partial class DT_DressUp
{
    public class DressUpPartComparer : IEqualityComparer<DT_DressUpPart>
    {
        /// <summary>
        /// Identity is the AssetId alone, so two instances of one asset count as equal whatever
        /// their models.
        /// </summary>
        public bool Equals(DT_DressUpPart a, DT_DressUpPart b) => a?.AssetId == b?.AssetId;

        public int GetHashCode(DT_DressUpPart part) => part.AssetId?.GetHashCode() ?? 0;
    }

    public bool IsEmptyData() => _bodyHeads.Count + _dressProperties.Count + _facials.Count + _stickers.Count == 0;

    /// <summary>Without body and head.</summary>
    public List<string> GetAllPartIds() => GetAllPart().ConvertAll(p => p.AssetId);

    public List<DT_DressUpPart> GetAllPart() => [.. _dressProperties, .. _facials, .. _stickers];

    /// <summary>
    /// Unlike GetPartsByType, the base type gives an empty list here instead of all the parts.
    /// </summary>
    public List<DT_DressUpPart> GetAllDressUpParts<T>() where T : DT_DressUpPart => typeof(T) == typeof(DT_DressUpPart) ? [] : [.. GetPartsByType<T>()];

    public List<T> GetPartsByType<T>() where T : DT_DressUpPart
    {
        if (typeof(T) == typeof(DT_DressUpPart))
            return [.. GetAllPart().Cast<T>()];
        // The type must match exactly; a class derived from one of these three gets an empty list.
        // The Cast only satisfies the compiler, since the test has already settled T.
        return typeof(T) == typeof(DT_DressUpPartCloth) ? [.. _dressProperties.Cast<T>()]
            : typeof(T) == typeof(DT_DressUpPartFacial) ? [.. _facials.Cast<T>()]
            : typeof(T) == typeof(DT_DressUpPartSticker) ? [.. _stickers.Cast<T>()]
            : [];
    }

    public bool CheckBodyHead()
    {
        if (_bodyHeads.Count > 0)
            return true;
        YLog.Error("no body in dt_dressUp, do not use DT_DressUp(),Use GameUtility.CreateDefaultDressUp() instead");
        return false;
    }

    /// <summary>Of two parts that want a slot the later stays; those that stay move to the end.</summary>
    public static void ForecastMutex<T>(List<T> parts) where T : DT_DressUpPart
    {
        // Loops over a snapshot, because a part dropped in an earlier turn must still get its own.
        // If A and B conflict in [A, B], A's turn drops B, then B's turn drops A and adds B back,
        // leaving [B]. A dropped part does not return when its rival falls too: if B conflicts
        // with both A and C, [A, B, C] ends as [C].
        foreach (var part in parts.ToArray())
        {
            if (part?.Slots is not { } slots)
                continue;
            parts.RemoveAll(p => p?.Slots is { } other && other.Conflict(slots));
            parts.Add(part);
        }
    }

    /// <summary>What the next run will take off.</summary>
    public HashSet<string> ForecastMutexRemoveParts<T>() where T : DT_DressUpPart
    {
        var before = GetPartsByType<T>();
        var after = new List<T>(before);
        ForecastMutex(after);
        // Compares instances, so that of two parts with the same AssetId the dropped one is still
        // noticed.
        var stay = new HashSet<T>(after, ReferenceEqualityComparer.Instance as IEqualityComparer<T>);
        return [.. before.Where(p => !stay.Contains(p)).Select(p => p.AssetId)];
    }

    public DT_DressUp GetForecastMutexData()
    {
        // Cloned first so that this outfit stays as it is. Each list is resolved by itself, so
        // conflicts across lists are not looked at, and body and head are left out.
        var data = DeepClone();
        ForecastMutex(data._dressProperties);
        ForecastMutex(data._facials);
        ForecastMutex(data._stickers);
        return data;
    }

    /// <summary>The same outfit for somebody else: parts of its own, nothing loaded.</summary>
    public DT_DressUp DeepClone()
    {
        // Shared by all four Copy calls and keyed by instance, so a part that stands in two lists
        // becomes one copy standing in both.
        var copies = new Dictionary<DT_DressUpPart, DT_DressUpPart>(ReferenceEqualityComparer.Instance);
        List<T> Copy<T>(List<T> parts) where T : DT_DressUpPart => parts.ConvertAll(part =>
        {
            if (!copies.TryGetValue(part, out var copy))
                copies.Add(part, copy = part.Copy());
            return (T)copy;
        });
        return new(stateFlag)
        {
            _name = _name,
            _bodyHeads = Copy(_bodyHeads),
            _dressProperties = Copy(_dressProperties),
            _facials = Copy(_facials),
            _stickers = Copy(_stickers),
            InitialMask = InitialMask,
            _clothMask = _clothMask,
            Model = Model.Clone(),
        };
    }

    /// <summary>
    /// Body and head are not written. Colours are cloned so that the data gets ColorInfo objects of
    /// its own.
    /// </summary>
    public Data_Dress ToDataDress() => new()
    {
        dressProperties = _dressProperties.ConvertAll(p => p.AssetId),
        facials = _facials.ConvertAll(p => p.AssetId),
        stickers = _stickers.ConvertAll(p => p.AssetId),
        ColorInfos = Model.PartColorDatas.ToDictionary(c => c.Key, c => (ColorInfo)c.Value.Clone()),
    };

    public string DebugStr()
    {
        var text = new StringBuilder("body:\nproperties:\n");
        void List(IEnumerable<DT_DressUpPart> parts)
        {
            foreach (var part in parts)
                text.Append($"---assetId:{part.AssetId} path:{AssetUtility.LoadAssetItemResourcePath(part.AssetId, 0)}\n");
        }
        List(_dressProperties);
        text.Append("stickers:\n");
        List(_stickers);
        text.Append("facials:\n");
        List(_facials);
        return text.ToString();
    }
}
