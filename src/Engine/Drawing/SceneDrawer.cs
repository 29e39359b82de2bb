using System.Numerics;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>Draws what all cameras see.</summary>
internal sealed unsafe class SceneDrawer : IDisposable
{
    private readonly GpuTextures mTextures = new();
    private readonly Dictionary<Shader, GpuShader> mShaders = [];

    // They take turns, so that the graphics card can still read the last list while the next is sent.
    private readonly GpuBuffers[] mBuffers = [new(), new(), new()];

    private readonly List<Camera> mCameras = [];
    private readonly CameraView mView = new();
    private readonly DrawList mList = new();
    private int mTurn;

    /// <summary>Calls to the graphics card for the last picture.</summary>
    internal int CallCount { get; private set; }

    internal GpuTextures Textures => mTextures;

    internal void Draw(PictureArea area)
    {
        CallCount = 0;
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
        var isFirst = true;
        Camera.Collect(mCameras);
        foreach (var camera in mCameras)
        {
            if (camera.Target is { } target)
            {
                Rlgl.EnableFramebuffer(mTextures.FindBuffer(target));
                Rlgl.Viewport(0, 0, target.Width, target.Height);
                Draw(camera, camera.Clears, upsideDown: true);
                Rlgl.DisableFramebuffer();
                continue;
            }
            Rlgl.Viewport(0, area.Bottom, area.Width, area.Height);
            Draw(camera, camera.Clears || isFirst, upsideDown: false);
            isFirst = false;
        }
        if (isFirst)
            Clear(Color.Black);
        else if (area.Height < area.WindowHeight)
            DrawBars(area);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        mTextures.Tidy();
    }

    public void Dispose()
    {
        foreach (var buffer in mBuffers)
            buffer.Dispose();
        foreach (var shader in mShaders.Values)
            Rlgl.UnloadShaderProgram(shader.Id);
        mTextures.Dispose();
    }

    private void Draw(Camera camera, bool clears, bool upsideDown)
    {
        if (clears)
            Clear(camera.ClearColor);
        mView.Collect(camera);
        mView.Draw(mList);
        if (mList.Calls.Count == 0)
            return;
        foreach (var font in Font.Used)
            GlyphPainter.PaintWaiting(font);

        // Small ones that are not there yet are read side by side.
        for (var i = 0; i < mList.Calls.Count; i++)
            TextureFiles.Want(mList.Calls[i].Texture);

        var buffers = mBuffers[mTurn++ % mBuffers.Length];
        buffers.Fill(mList);
        var view = camera.View;
        // The top row of a picture comes first, that of a frame buffer last.
        if (upsideDown)
            view *= Matrix4x4.CreateScale(1, -1, 1);
        Send(buffers, Matrix4x4.Transpose(view));
    }

    private void Send(GpuBuffers buffers, Matrix4x4 view)
    {
        GpuShader? shader = null;
        var (page, texture) = (-1, 0u);
        foreach (var call in mList.Calls)
        {
            var picture = mTextures.Find(call.Texture);
            if (picture == 0)
                continue;
            var wanted = Find(call.Shader);
            if (shader != wanted)
            {
                shader = wanted;
                Rlgl.EnableShader(shader.Id);
                Rlgl.SetUniformMatrix(shader.View, view);
                var time = (float)Time.SinceStart;
                if (shader.Time >= 0)
                    Rlgl.SetUniform(shader.Time, &time, (int)ShaderUniformDataType.Float, 1);
            }
            if (call.Material is { } material)
                shader.Use(material, mTextures);
            if (texture != picture || call.Material is not null)
            {
                texture = picture;
                Rlgl.ActiveTextureSlot(0);
                Rlgl.EnableTexture(texture);
            }
            if (page != call.Page)
            {
                page = call.Page;
                buffers.UsePage(page);
            }
            Rlgl.DrawVertexArrayElements(call.FirstIndex, call.IndexCount, null);
            CallCount++;
        }
    }

    private GpuShader Find(Shader shader)
    {
        if (!mShaders.TryGetValue(shader, out var program))
            mShaders[shader] = program = GpuShader.Load(shader);
        return program;
    }

    // A camera clears the whole window in its own colour.
    private static void DrawBars(PictureArea area)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, area.Width, area.Bottom);
        Clear(Color.Black);
        Rlgl.Scissor(0, area.Bottom + area.Height, area.Width, area.WindowHeight);
        Clear(Color.Black);
        Rlgl.DisableScissorTest();
    }

    private static void Clear(Color color)
    {
        var packed = color.ToPremultiplied();
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
    }
}
