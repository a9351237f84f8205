/*
 * Gives a picture or label material copies of its own and writes a view matrix, a projection and
 * the _IsPerspective flag into them. Start prepares the picture at once and leaves the text to a
 * routine that runs InitText a little later. Update writes everything again when the screen size
 * has changed or refresh is set.
 */
using System;
using System.Numerics;

/// <summary>Draws a flat picture or text as if seen by a camera of its own. Its materials take the two matrices.</summary>
public class SetUIPerspective : Behaviour
{
    const float Near = .3f, TextAfter = .1f;

    public Material perspectiveMat;
    public Shader PerspectiveShader_Text;
    public float zfar = 9999, fov = 60, viewDepth = -1408;
    /// <summary>
    /// A change to fov, zfar, viewDepth or isPerspective while running needs refresh set to true;
    /// the next Update applies it and clears the flag.
    /// </summary>
    public bool isPerspective = true, refresh;

    [Runtime] Material perspectiveMat_Text;
    [Runtime] Label text;
    [Runtime] Matrix4x4 V, P;
    [Runtime] (int Width, int Height) screen;

    void Start()
    {
        // Read before the first matrix is made, since SetUIMatMatrix takes its aspect from this
        // field.
        screen = (Screen.Width, Screen.Height);
        if (perspectiveMat == null)
        {
            Log.Error("PerspectiveMaterial Missing!");
        }
        else
        {
            perspectiveMat = new(perspectiveMat);
            SetUIMatMatrix(perspectiveMat);
            if (Get<Graphic>() is { } drawn and (Image or RawImage))
                drawn.Material = perspectiveMat;
        }
        StartRoutine(Later());

        System.Collections.IEnumerator Later()
        {
            yield return new WaitSeconds(TextAfter);
            InitText();
        }
    }

    public void InitText()
    {
        text = Get<Label>();
        if (PerspectiveShader_Text == null || text == null)
            return;
        perspectiveMat_Text = new(text.SharedMaterial) { Name = "PerspectiveUIMat", Shader = PerspectiveShader_Text };
        text.SharedMaterial = perspectiveMat_Text;
        SetText();
    }

    void SetText()
    {
        // Still null when Update comes before InitText, or when there is no label or text shader.
        if (perspectiveMat_Text == null)
            return;
        SetUIMatMatrix(perspectiveMat_Text);
        // Parts of the text draw with materials of their own, which need the same matrices.
        foreach (var part in text.Parts)
            SetUIMatMatrix(part.Material);
        text.Rearrange();
    }

    void Update()
    {
        if (screen != (Screen.Width, Screen.Height))
            (screen, refresh) = ((Screen.Width, Screen.Height), true);
        if (!refresh)
            return;
        if (perspectiveMat != null)
            SetUIMatMatrix(perspectiveMat);
        SetText();
        refresh = false;
    }

    public void SetUIMatMatrix(Material material)
    {
        // With fov 60, y is 1 / tan(30°), about 1.73; at 1920 by 1080 the aspect is 1.78 and the
        // first entry about 0.97.
        float y = 1 / MathF.Tan(fov * Angles.ToRadians / 2), aspect = screen.Width / (float)screen.Height;
        // Looking along -z, as the view has it.
        P = new(y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, -(zfar + Near) / (zfar - Near), -1, 0, 0, -2 * zfar * Near / (zfar - Near), 0);
        // Flips z and shifts it by viewDepth: with -1408, a point at z = 0 lands 1408 units in
        // front of the eye.
        V = Matrix4x4.Identity;
        (V.M33, V.M43) = (-1, viewDepth);
        material.SetFloat("_IsPerspective", isPerspective ? 1 : 0);
        material.SetMatrix("V", V);
        material.SetMatrix("P", P);
    }
}
