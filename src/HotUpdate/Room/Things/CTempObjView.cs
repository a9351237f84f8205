/// <summary>A parcel in the place of a model that is on its way.</summary>
public class CTempObjView(string uid) : RoomBaseComponent(uid)
{
    public SceneObject BoxGameObject;

    /// <summary>What arrives from now on is thrown away.</summary>
    public bool IsDeleted;
    /// <summary>
    /// While this is set IsRefresh answers false, so one parcel isn't asked for twice.
    /// </summary>
    public bool IsLoading;

    TimelinePlayer _openBoxDirector, _defaultDirector;

    public override void InitParam() => IsDeleted = IsLoading = false;

    public override bool IsRefresh() => !IsLoading;

    /// <summary>
    /// False again after Destroy, which clears the box.
    /// </summary>
    public override bool IsComplete() => BoxGameObject != null;

    public void SetBoxDirector(TimelinePlayer open, TimelinePlayer idle) => (_openBoxDirector, _defaultDirector) = (open, idle);

    public void PlayOpenBoxAnim()
    {
        // The idle player is stopped and hidden before the opening one shows. Either may be
        // missing; without an opening one, only the idling ends.
        if (_defaultDirector != null)
        {
            _defaultDirector.Stop();
            _defaultDirector.SceneObject.SetActive(false);
        }
        if (_openBoxDirector == null)
            return;
        _openBoxDirector.SceneObject.SetActive(true);
        _openBoxDirector.Play();
    }

    /// <summary>
    /// Zero without an opening player, so whoever waits this long goes on at once.
    /// </summary>
    public float GetOpenBoxAnimDuration() => _openBoxDirector != null ? (float)_openBoxDirector.Duration : 0;

    public override void Destroy()
    {
        IsDeleted = true;
        SceneObject.Destroy(BoxGameObject);
        BoxGameObject = null;
    }
}
