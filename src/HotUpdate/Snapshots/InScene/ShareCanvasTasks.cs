using System;
using System.Numerics;

/// <summary>A card that writes itself before it is photographed.</summary>
public interface IShareCard
{
    /// <param name="ready">Run when everything on it can be seen.</param>
    void Fill(Action ready);
}

/// <summary>Brings a template that is photographed along with the scene, or instead of it.</summary>
public abstract class ShareCanvasTask(string template) : SnapshotStep
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/", Layer = "SnapshotRoomScene";

    protected static int CardLayer => Layers.Mask(Layer);

    protected override async void Run()
    {
        SkinGamePrefab made = null;
        try
        {
            made = await SkinGamePrefabMgr.Instance.CreateUni<SkinGamePrefab>(0, Folder + template, Vector3.Zero, E_ResLoadType.Async, 0);
            if (made == null)
                throw new InvalidOperationException(template + " is missing");
            made.SceneObject.SetActive(false);
            var card = EngineObject.Instantiate(made.SceneObject, Camera.Transform);
            EngineObject.DestroyNow(card.Get<SkinGamePrefab>());
            Utility.SetLayer(card, Layer, true);
            card.SetActive(true);
            Arrange(card);
        }
        catch (Exception e)
        {
            YLog.Error(e, GetType().Name);
            Fail();
        }
        finally
        {
            if (made != null)
                made.SetDead(0, -1);
        }
    }

    protected abstract void Arrange(SceneObject card);

    /// <summary>Right before the camera, over all it sees.</summary>
    protected void Hang(SceneObject card)
    {
        var canvas = card.Get<Canvas>() ?? throw new InvalidOperationException(card.Name + " has no canvas");
        (canvas.Mode, canvas.Camera, canvas.PlaneDistance) = (CanvasMode.Camera, Camera, 1);
        Camera.CullingMask |= CardLayer;
        // As large as the picture, not as the screen.
        Camera.Target = Request.Paper = RenderTexture.Borrow(Request.ImageRequest.Width, Request.ImageRequest.Height);
    }

    protected void FillCard(SceneObject card) =>
        (card.GetInChildren<IShareCard>(true) ?? throw new InvalidOperationException(card.Name + " can't be filled")).Fill(Finish);
}

public class CreateRoomShare2DCanvasTask() : ShareCanvasTask("roomShare/RoomShareCanvas.prefab")
{
    protected override void Arrange(SceneObject card)
    {
        Hang(card);
        FillCard(card);
    }
}

public class CreatePlimmoShare2DCanvasTask() : ShareCanvasTask("roomShare/PlimmoShareCanvas.prefab")
{
    protected override void Arrange(SceneObject card)
    {
        Hang(card);
        FillCard(card);
    }
}

/// <summary>A boat with its people, on a sky of its own.</summary>
public class CreatePlazaFloatingIconTask() : ShareCanvasTask("floating/PlazaFlotingIconSnap.prefab")
{
    protected override void Arrange(SceneObject card)
    {
        card.Transform.LocalIdentity();
        var place = Camera.Transform;
        // Far below what people see meanwhile.
        (place.Position, place.Euler, place.LocalScale) = (new(-1.149f, 6.18f - 500, -10.44f), new(48.332f, 8.77f, 1.9f), Vector3.One);
        (Camera.CullingMask, Camera.OrthographicSize, Camera.Background) = (CardLayer, 1.96f, new(0.6666667f, 0.90588236f, 1, 0));
        SkinEntityMgr.Instance.ResetRenderScale();
        FillCard(card);
    }
}
