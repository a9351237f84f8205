/*
 * Builds an OpenGL program from vertex and fragment source on the first Use, and afterwards only
 * makes it current. Build also ties uniform blocks and samplers to fixed binding points and units;
 * the program remembers them, so this happens once per build. A failure is remembered too: Use
 * then returns false without making any program current.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>One variant of a shader; compiled by the drawing thread when it is first drawn with.</summary>
sealed class GpuProgram(Shader shader, string vertex, string fragment, string[] textures)
{
    /// <summary>
    /// Build gives textures the units from 0 up, so a fifteenth would collide with ShadowUnit.
    /// </summary>
    public const int ShadowUnit = 14, BoneUnit = 15, InstanceUnit = 16;

    public bool UsesTime { get; init; }

    public string Name => shader.Name;

    uint program;
    bool failed;

    public bool Use(GL gl)
    {
        if (program == 0 && !failed)
            Build(gl);
        if (failed)
            return false;
        gl.UseProgram(program);
        return true;
    }

    public void Free(GL gl)
    {
        gl.DeleteProgram(program);
        // Zero lets the next Use build it again.
        program = 0;
    }

    void Build(GL gl)
    {
        uint made = gl.CreateProgram();
        uint v = Compile(gl, ShaderType.VertexShader, vertex), f = Compile(gl, ShaderType.FragmentShader, fragment);
        if (v != 0 && f != 0)
        {
            gl.AttachShader(made, v);
            gl.AttachShader(made, f);
            gl.LinkProgram(made);
            if (gl.GetProgram(made, ProgramPropertyARB.LinkStatus) == 0)
                Fail(gl.GetProgramInfoLog(made));
            // What it was made of would stay as long as it does.
            gl.DetachShader(made, v);
            gl.DetachShader(made, f);
        }
        // A stage that didn't compile is 0 here, which OpenGL ignores.
        gl.DeleteShader(v);
        gl.DeleteShader(f);
        if (failed)
        {
            gl.DeleteProgram(made);
            return;
        }

        program = made;
        gl.UseProgram(program);
        BindBlock(gl, "Frame", 0);
        BindBlock(gl, "Object", 1);
        BindBlock(gl, "Material", 2);
        // Uniform1 writes to the current program, hence UseProgram above. A name the program
        // doesn't use gives location -1, and setting that does nothing.
        for (int i = 0; i < textures.Length; i++)
            gl.Uniform1(gl.GetUniformLocation(program, textures[i]), i);
        gl.Uniform1(gl.GetUniformLocation(program, "uShadowMap"), ShadowUnit);
        gl.Uniform1(gl.GetUniformLocation(program, "uBones"), BoneUnit);
        gl.Uniform1(gl.GetUniformLocation(program, "uInstanceRows"), InstanceUnit);
    }

    void BindBlock(GL gl, string name, uint binding)
    {
        uint index = gl.GetUniformBlockIndex(program, name);
        // MaxValue says that the program has no active block of this name.
        if (index != uint.MaxValue)
            gl.UniformBlockBinding(program, index, binding);
    }

    uint Compile(GL gl, ShaderType type, string source)
    {
        uint s = gl.CreateShader(type);
        gl.ShaderSource(s, source);
        gl.CompileShader(s);
        if (gl.GetShader(s, ShaderParameterName.CompileStatus) != 0)
            return s;
        Fail(gl.GetShaderInfoLog(s));
        gl.DeleteShader(s);
        return 0;
    }

    void Fail(string reason)
    {
        failed = true;
        // One failed variant marks the whole shader as unsupported.
        shader.IsSupported = false;
        Log.Error($"The shader \"{shader.Name}\" doesn't compile: {reason}");
    }
}
