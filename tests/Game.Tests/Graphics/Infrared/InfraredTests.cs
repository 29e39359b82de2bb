using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class InfraredTests : IDisposable
{
    private const string Level = """
        <tilemap>
        ####
        #..#
        ####
        </tilemap>
        <object name="Warm" tile="1,1">
          <InfraredWatcher/>
          <MeshRenderer SharedMesh="quad" SharedMaterial="- Unlit/Texture"/><GraphicsTexture mGraphicsShaderMode="InfraredHot"/>
        </object>
        <object name="Cool" tile="2,1">
          <MeshRenderer SharedMesh="quad" SharedMaterial="- Unlit/Transparent"/><GraphicsTexture mGraphicsShaderMode="InfraredCold"/>
        </object>
        <object name="Composite" tile="1,1">
          <CompositeSprite/><GraphicsSprite mGraphicsShaderMode="InfraredHot" mDontSubscribeToInfrared="true"/>
          <object name="Part"><AtlasSprite SharedMaterial="- Unlit/Texture"/></object>
        </object>
        <object name="Barrier" tile="2,1"><LogicInfrared/></object>
        """;

    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private static string Look =>
        string.Join(' ', ((string[])["Warm", "Cool"]).Select(name => World.Find(name)!.GetComponent<Renderer>()!.SharedMaterial!.Shader.Name));

    [Fact]
    public void The_parts_of_a_composite_sprite_glow_too()
    {
        mGame.Add("shaders/Unlit/Texture.fs", "");
        mGame.Add("shaders/Unlit/Transparent.fs", "");
        mGame.AddLevel("Night", Level);
        TestGame.Play("Night");
        GraphicsManager.GetInstance().ForceActivateInfrared();
        TestGame.Run(1);
        Assert.Equal("Infrared/Hot", World.FindFirst<CompositeSprite>()!.Parts[0].SharedMaterial!.Shader.Name);
    }

    [Fact]
    public void Shaders_and_watchers_follow_the_view_and_a_reset_ends_it()
    {
        mGame.Add("shaders/Unlit/Texture.fs", "");
        mGame.Add("shaders/Unlit/Transparent.fs", "");
        mGame.AddLevel("Night", Level);
        TestGame.Play("Night");
        var watcher = World.FindFirst<InfraredWatcher>()!;
        watcher.Seen = "";
        Assert.Equal("Unlit/Texture Unlit/Transparent", Look);

        var graphics = GraphicsManager.GetInstance();
        graphics.ActivateInfrared();
        graphics.ActivateInfrared();
        TestGame.Run(1);
        Assert.Equal("Infrared/Hot Infrared/Cold", Look);
        TestGame.Run(2);
        graphics.ForceActivateInfrared();
        Assert.Equal("+", watcher.Seen);

        TestGame.Root.ResetLevel();
        TestGame.Run(1);
        Assert.Equal("Unlit/Texture Unlit/Transparent", Look);
        Assert.Equal("+-", watcher.Seen);
        Assert.True(CameraManager.GetInstance().InfraredHasBeenEnabledThisLevel());
    }
}
