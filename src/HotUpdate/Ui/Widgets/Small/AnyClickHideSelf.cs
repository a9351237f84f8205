/// <summary>Goes at the next touch anywhere.</summary>
public class AnyClickHideSelf : Behaviour
{
    void Update()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..])
            CloseUI();
    }

    public void CloseUI() => SceneObject.SetActive(false);
}
