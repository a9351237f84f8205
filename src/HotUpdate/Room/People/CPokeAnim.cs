using AssetCfg;

/// <summary>How an avatar starts when it is poked.</summary>
public class CPokeAnim(string uid) : CPassiveAnim(uid)
{
    const string Poke = "000_hd_contact_chuoyichuo";
    const double Rest = 5;

    double lastPokeTIme = -Rest;

    /// <returns>False when it is too soon, or not allowed.</returns>
    public bool PlayPokeAnim(string spaceId)
    {
        string used = _avatarData?.GetFirstInteractFurnitureId();
        bool isInState = !string.IsNullOrEmpty(used) && World.GetCFurnitureAnim(used, spaceId)?.AssetConf?.AnimType == (int)AnimType.State;
        if (DataManager.GetMyAvatarInfo()?.accountState == AccountState.Suspended)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_account_frozen");
            return false;
        }
        if (_avatarData == null || Time.Now - lastPokeTIme <= Rest)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return false;
        }
        _avatarData.IsPoke = true;
        if (!isInState)
            StartPlayAnim(Poke, 0, false, 1);
        lastPokeTIme = Time.Now;
        return true;
    }

    public void PlayStatePoke()
    {
        if (!isLoading && _avatarData != null)
            _avatarData.IsPoke = true;
    }

    public override void OnAnimCompleted(SkillGraph graph)
    {
        base.OnAnimCompleted(graph);
        _avatarData.IsPoke = false;
    }

    public override void OnGraphReplaced(SkillGraph graph)
    {
        base.OnGraphReplaced(graph);
        _avatarData.IsPoke = false;
    }
}
