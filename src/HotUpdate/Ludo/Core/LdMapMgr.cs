using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The one board of a round.</summary>
public class LdMapMgr : LdBaseMgr
{
    public const string m_s_resMapPath = "Assets/GameRes/Prefab/Scene/Chess.prefab";

    public LdMapMgr(LdCore core) : base(core) => CurMap = new(core, m_s_resMapPath);

    public LdMap CurMap { get; }

    /// <summary>False when there is nothing to play on.</summary>
    public Task<bool> Init() => CurMap.Init();

    public void Destroy() => CurMap.Destory();
}
