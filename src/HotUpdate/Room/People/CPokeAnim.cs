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
        // Whose state couldn't be loaded stands there, and starts as others do.
        bool isInState = !string.IsNullOrEmpty(used) && World.GetCFurnitureAnim(used, spaceId)?.AssetConf?.AnimType == (int)AnimType.State
            && World.GetCStateAnim(BussinessId, spaceId)?.TruAnimGraph != null;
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
        if (isInState)
            _avatarData.IsPoke = true;
        else
            StartPlayAnim(Poke, 0, false, 1);
        lastPokeTIme = Time.Now;
        return true;
    }

    public void PlayStatePoke()
    {
        if (!isLoading && _avatarData != null)
            _avatarData.IsPoke = true;
    }

    /// <summary>Until then the avatar goes on with what it does.</summary>
    protected override void OnBegin() => _avatarData.IsPoke = true;

    public override void OnAnimCompleted(SkillGraph graph)
    {
        base.OnAnimCompleted(graph);
        _avatarData.IsPoke = false;
        // With full hands nobody takes up a posture by themselves.
        if (_avatarData.Info is { hold_with.Count: > 0, interacted_by: null or { Count: 0 } })
            World.GetCRoomAvatarDefaultAnim(BussinessId, SpaceId)?.PlayCurDefaultAnim();
    }

    public override void OnGraphReplaced(SkillGraph graph)
    {
        base.OnGraphReplaced(graph);
        _avatarData.IsPoke = false;
    }
}
