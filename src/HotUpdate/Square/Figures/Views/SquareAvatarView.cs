using System;
using System.Linq;
using System.Numerics;

/// <summary>Somebody's avatar on the square, in their own clothes, with a plate that says who it is.</summary>
public abstract partial class SquareAvatarView(ISquareItemBase item, Transform parent, SquareMdu squareMdu, string kind)
    : SquareView(item, parent, squareMdu, kind), ISelectView
{
    const float KeepAssetsSeconds = 10;

    /// <summary>Null once the view has gone.</summary>
    protected SceneObject _avatarRoot;
    protected ET_Avatar _etAvatar;
    protected SquareShowOffName _nameBubble;
    protected SquareItemTransparent _transparent;
    SceneObject _ghostEffectsObj;
    bool _isCheckBubble;

    protected abstract string UserId { get; }
    protected abstract Equipments Outfit { get; }
    protected abstract EffectStack[] EffectStacks { get; }
    protected abstract bool IsBot { get; }

    /// <summary>The step of the square's flow in which somebody is looked at who has been asked for.</summary>
    protected abstract string FocusNode { get; }

    const float TurnSeconds = .35f;
    Tween turn;

    protected bool IsMe => DataManager.IsMe(UserId);
    protected Camera SquareCamera => SquareMdu.ControllerGroup.SquareILCtrl.GetSquareMainCamera();
    protected CM_AvatarSequenceSkillPlayController Sequence => _etAvatar?.RequireCom<CM_AvatarSequenceSkillPlayController>();
    protected SceneObject AvatarObject => _etAvatar?.SceneObject;

    public ET_Avatar GetAvatar() => _etAvatar;

    /// <summary>False when there is nobody to show.</summary>
    protected bool MakeAvatar(Action dressed, Action failed, bool mayLack = false)
    {
        _etAvatar = GameUtility.CreateAvatarWithDefault(Outfit, Game.MapSquareWorld);
        if (_etAvatar == null)
            return false;
        _etAvatar.Person = UserId;
        var body = _etAvatar.Transform;
        body.SetParent(_avatarRoot.Transform, keepWorld: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        var player = _etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.isUseGraphConflict = player.isForceLayer = false;
        _etAvatar.RequireCom<CM_MouthVoice>();
        _avatarRoot.SetActive(false);
        var clothes = _etAvatar.GetCom<CM_DressUp>();
        // Clothes that change later change on somebody who stands there already.
        clothes.onDressUpComplete = () =>
        {
            (clothes.onDressUpComplete, clothes.onDressUpError) = (null, null);
            Try(dressed, failed);
        };
        if (!mayLack)
            clothes.onDressUpError = _ => failed();
        return true;
    }

    /// <summary>A step of loading, as soon as a frame has time for it. Others wait for its end, whatever goes wrong.</summary>
    protected static async void Try(Action step, Action failed)
    {
        try
        {
            await DressingPace.Turn();
            step();
        }
        catch (Exception problem)
        {
            YLog.Error(problem, "Somebody can't be shown on the square");
            failed();
        }
    }

    /// <summary>All that belongs to an avatar which stands there in its clothes.</summary>
    protected void ShowAvatar()
    {
        _avatarRoot.SetActive(true);
        ShowFrozenEffect();
        ShowTheTailingEffect();
        _transparent = new() { RootObject = AvatarObject };
        _transparent.OnAlphaChange += alpha => _nameBubble.Alive()?.SetAlpha(alpha);
        RefreshRender();
        CalculateBounds();
    }

    public void RefreshRender() => _transparent?.RefreshRender(AvatarObject);

    /// <summary>Null while they have none.</summary>
    public Umbrella Umbrella { get; private set; }

    /// <summary>Gives them an umbrella of their own, unless they have one already or aren't to be seen yet.</summary>
    public void Hold(SceneObject umbrella, SquareSky sky)
    {
        if (Umbrella != null || _transparent == null || _etAvatar?.GetCom<CM_DressUp>()?.GetAvatarSkeletonController() is not { } body || body == null)
            return;
        Umbrella = EngineObject.Instantiate(umbrella, AvatarObject.Transform).Get<Umbrella>();
        Umbrella.Begin(sky, body);
        RefreshRender();
    }

    /// <param name="by">Room for the name of somebody beside them.</param>
    public void ShiftName(Vector3 by) => _nameBubble.Alive()?.SetOffsetPos(by);

    void ShowFrozenEffect()
    {
        if (_etAvatar == null)
            return;
        bool Has(string name) => EffectStacks?.FirstOrDefault(e => e?.Name == name)?.State == 1;
        if (IsMe ? DataManager.IsInFrozenState() : Has("frozen"))
            _etAvatar.ShowFrozenEffect();
        else if (IsMe ? DataManager.IsInGlitchState() : Has("glitch"))
            _etAvatar.ShowGlitchEffect();
        else
            _etAvatar.HideClothingEffects();
    }

    void ShowTheTailingEffect() => _etAvatar?.GetT0SuitHandle().SetIsShowAllEffect(true, false);

    /// <summary>Hovers around the user while nobody else can see where they are.</summary>
    protected void CreateGhostEffects()
    {
        const string Ghost = "250106024847101900004810";
        if (!IsMe || DataManager.GetMyModel().privacy_area_status != 1)
        {
            HideGhost();
            return;
        }
        if (_ghostEffectsObj == null)
        {
            _ghostEffectsObj = ResourcesMgr.InstantiateSync(AssetUtility.LoadAssetItemResourcePath(Ghost, 0));
            if (_ghostEffectsObj == null)
                return;
            var ghost = _ghostEffectsObj.Transform;
            ghost.SetParent(RootObject.Transform, keepWorld: false);
            // It grows by itself.
            (ghost.LocalPosition, ghost.LocalRotation, ghost.LocalScale) = (new(0, 1.5f, 0), Quaternion.Identity, Vector3.Zero);
        }
        _ghostEffectsObj.SetActive(true);
    }

    void HideGhost()
    {
        if (_ghostEffectsObj != null)
            _ghostEffectsObj.SetActive(false);
    }

    /// <summary>A finger reaches whoever stands behind somebody who isn't to be seen.</summary>
    public virtual void ShowTransparent(bool enable)
    {
        _transparent?.ShowTransparent(enable);
        if (AvatarObject is { } avatar && avatar != null)
            foreach (var collider in avatar.GetAllInChildren<Collider>(true))
                collider.Enabled = !enable;
        if (enable)
            HideGhost();
        else
            CreateGhostEffects();
    }

    public virtual bool PokeEnable => _etAvatar != null && Sequence.PlayPokeEnable();

    /// <summary>What the avatar answers with. Without an answer, the poke has ended.</summary>
    public virtual (string assetId, string nodeId) Poke(Action onCompleted) => ShowOffAnimHelper.Poke(_etAvatar, onCompleted);

    public virtual void OnPause() { }

    public virtual void OnResume()
    {
        UpdateOnlineStatus();
        UpdatePrivacyAreaStatus();
    }

    void UpdateOnlineStatus()
    {
        if (OnlineStatusManager.Instance.GetOnlineStatus(UserId) is not { } wait)
            return;
        wait.completedResult += answer =>
        {
            if (answer.IsValid && answer.Result is { } status && _nameBubble != null)
                _nameBubble.UpdateOnlineStatus(UserId, IsBot, new() { Status = status.Status, Timestamp = status.Timestamp });
        };
    }

    protected abstract bool KnowsPlace { get; }

    public void UpdatePrivacyAreaStatus()
    {
        if (!KnowsPlace)
            return;
        if (_nameBubble != null)
            _nameBubble.UpdatePrivacyAreaStatus(UserId, IsBot);
        CreateGhostEffects();
    }

    /// <summary>Who has come to see this person knows the name.</summary>
    public void CheckNameBubble()
    {
        if (_isCheckBubble || _nameBubble == null || !_nameBubble.SceneObject.ActiveSelf || SquareMdu.MduType != SquareMduType.MapSquare
            || SquareMdu.Model.EnterMapSquareParameters?.UserId is not { Length: > 0 } wanted || wanted != UserId
            || SquareMdu.BusinessNodeManager.GetCurrentNode()?.GetType().Name != FocusNode)
            return;
        _isCheckBubble = true;
        _nameBubble.SetBubbleActive(false);
    }

    /// <summary>Only where the square shows the place at which the user is.</summary>
    protected string DistanceTo(double lat, double lon)
    {
        var place = SquareMdu.MduType switch
        {
            SquareMduType.MapSquare => SquareMdu.Model.PlaceInfo,
            SquareMduType.AmusementPark => SquareMdu.Model.AmusementParkSquareMsg?.PlaceInfo,
            _ => null,
        };
        return place is { PresentPlace: true } ? SquareLocationStringHelper.GetMapSquareDistanceStr(lat, lon) : "";
    }

    public void SetBubbleTheme(int theme) => _nameBubble.Alive()?.SetTheme(theme);

    /// <summary>Takes over an avatar that stands somewhere already, and turns it to the front. Its own goes.</summary>
    public void SetAvatar(ET_Avatar avatar, float duration)
    {
        if (_etAvatar != avatar)
            _etAvatar?.SetDestroy(true);
        _etAvatar = avatar;
        avatar.GetCom<CM_DressUp>().HeadSize = Game.MapSquareWorld.HeadSize;
        if (!avatar.SceneObject.ActiveSelf)
            avatar.SceneObject.SetActive(true);
        avatar.Transform.SetParent(_avatarRoot.Transform, keepWorld: true);
        avatar.Transform.LocalPosition = Vector3.Zero;
        avatar.Transform.TweenLocalEuler(Vector3.Zero, duration);
    }

    /// <summary>Faces there at once, as far as the square is concerned; one sees the avatar turn.</summary>
    public void TurnTo(Quaternion rotation)
    {
        if (_avatarRoot == null)
            return;
        var body = _avatarRoot.Transform;
        var before = body.Rotation;
        Rotation = rotation;
        body.Rotation = before;
        var start = body.LocalRotation;
        turn?.Kill();
        turn = Tween.Between(0f, 1, TurnSeconds, t => body.LocalRotation = Quaternion.Slerp(start, Quaternion.Identity, t)).SetTarget(body);
    }

    public void UpdatePositionAndRotation(Vector3? position, Quaternion rotation)
    {
        if (position is { } place)
            _avatarRoot.Transform.Position = place;
        _avatarRoot.Transform.Rotation = rotation;
    }

    public void SetShowOffLayer(string layerName)
    {
        Sequence?.SetShowOffLayer(layerName);
        Utility.SetLayer(RootObject, layerName, true);
    }

    public override void Dispose()
    {
        if (_etAvatar?.GetCom<CM_AvatarSequenceSkillPlayController>() is { } player)
            player.OnPrecedingFinishCallback = player.OnResidentFinishCallback = player.OnVoiceFinishCallback = null;
        _transparent?.Dispose();
        _transparent = null;
        DisposeBubbles();
        if (_etAvatar != null)
        {
            if (_etAvatar.GetCom<CM_DressUp>() is { } clothes)
                (clothes.onDressUpComplete, clothes.onDressUpError) = (null, null);
            _etAvatar.SetDestroy(true);
            _etAvatar = null;
        }
        _avatarRoot = null;
        base.Dispose();
        _ghostEffectsObj = null;
        SquareMdu.ControllerGroup?.SquareILCtrl.ForceUnLoadAssetForUserPool((int)KeepAssetsSeconds);
    }

    protected virtual void DisposeBubbles()
    {
        if (_nameBubble != null)
            EngineObject.Destroy(_nameBubble.SceneObject);
        _nameBubble = null;
    }
}
