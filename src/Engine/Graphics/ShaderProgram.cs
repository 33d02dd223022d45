/*
 * Turns a ShaderText into a linked OpenGL program and sends it the uniforms that change between
 * draws. Make is the way in: Link has Compile build both halves, and the constructor wires up what
 * linked. A failure message travels back through the out parameters, and Make then falls back to
 * one shared replacement. Use selects the program and skips calls whose value the card already
 * has. The static fields hold for one card session, so Make drops them when Card.Session changes.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A shader as the card runs it, for one choice of its switches.</summary>
sealed class ShaderProgram
{
    /// <summary>The numbers of what goes into a corner.</summary>
    internal const uint Place = 0,
        Uv = 1,
        Tint = 2,
        Row = 3,
        Uv2 = 4,
        Uv3 = 5,
        Normal = 6;
    internal const int ValuesUnit = 15;

    /// <summary>
    /// current mirrors what the card has in use; a UseProgram call that bypasses it would make Use
    /// skip a needed switch.
    /// </summary>
    static ShaderProgram? broken,
        current;
    static int session;
    readonly uint handle;
    readonly int world,
        row,
        tint;
    /// <summary>
    /// Uniforms stay with their program while another is in use, so the last values are kept per
    /// instance. They start at zero on the card too, which matches these defaults.
    /// </summary>
    Matrix4x4 lastWorld;
    int lastRow;
    Color lastTint;

    ShaderProgram(GL gl, uint handle, ShaderText text)
    {
        this.handle = handle;
        current = this;
        // Uniform1 writes to the program in use, so this must come before the uniforms below.
        gl.UseProgram(handle);
        gl.UniformBlockBinding(handle, gl.GetUniformBlockIndex(handle, "Frame"), 0);
        gl.Uniform1(gl.GetUniformLocation(handle, "g_store"), ValuesUnit);
        foreach (var v in text.Values)
            if (v.Kind == ValueKind.Texture)
                gl.Uniform1(gl.GetUniformLocation(handle, v.Name.ToString()), v.Number);
        // A uniform that the shader does not use has location -1, and OpenGL ignores writes to
        // that.
        world = gl.GetUniformLocation(handle, "g_World");
        row = gl.GetUniformLocation(handle, "g_row");
        tint = gl.GetUniformLocation(handle, "g_tint");
    }

    /// <summary>Makes it current, for corners in the space of this matrix, with values from this row on, in this colour.</summary>
    internal void Use(in Matrix4x4 place, int firstRow, Color color)
    {
        var gl = Card.Gl!;
        if (current != this)
            gl.UseProgram(handle);
        current = this;
        if (place != lastWorld)
        {
            lastWorld = place;
            // Without transposing, the rows of the matrix arrive as GLSL columns, which suits
            // matrix * vector there.
            gl.UniformMatrix4(world, 1, false, in place.M11);
        }
        if (firstRow != lastRow)
            gl.Uniform1(row, lastRow = firstRow);
        if (color == lastTint)
            return;
        lastTint = color;
        gl.Uniform4(tint, color.R, color.G, color.B, color.A);
    }

    /// <summary>A text with errors is logged with its name and lines, and replaced by plain magenta.</summary>
    internal static ShaderProgram Make(string name, ShaderText? text, uint switches)
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            (session, broken, current) = (Card.Session, null, null);
        string message = "";
        if (text != null && Link(gl, text, switches, out message) is { } program)
            return program;
        if (text != null)
            Log.Error($"The shader {name} is broken: {text.Explain(message)}");
        return broken ??= Link(gl, new("broken", Shader.Embedded("broken.shader")!, _ => null), 0, out message)
            ?? throw new NotSupportedException($"The graphics driver draws nothing: {message}");
    }

    static ShaderProgram? Link(GL gl, ShaderText text, uint switches, out string message)
    {
        uint vertex = Compile(gl, ShaderType.VertexShader, text.Write(true, switches), out message);
        // After a failed vertex half the pixel half is not compiled, so message still tells of the
        // vertex error.
        uint pixel = vertex == 0 ? 0 : Compile(gl, ShaderType.FragmentShader, text.Write(false, switches), out message);
        if (pixel == 0)
            return null;
        uint program = gl.CreateProgram();
        gl.AttachShader(program, vertex);
        gl.AttachShader(program, pixel);
        gl.LinkProgram(program);
        // Shaders attached to a program are only marked here; the card frees them along with the
        // program.
        gl.DeleteShader(vertex);
        gl.DeleteShader(pixel);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new(gl, program, text);
        message = gl.GetProgramInfoLog(program);
        gl.DeleteProgram(program);
        return null;
    }

    static uint Compile(GL gl, ShaderType type, string source, out string message)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        message = "";
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        message = gl.GetShaderInfoLog(shader);
        gl.DeleteShader(shader);
        return 0;
    }
}
