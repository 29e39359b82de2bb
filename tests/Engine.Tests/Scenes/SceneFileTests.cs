using System.Numerics;

namespace NightShift.Engine.Tests;

public sealed class SceneFileTests : IDisposable
{
    private readonly TestContent mContent = new();

    public void Dispose() => mContent.Dispose();

    private static Probe ProbeOf(string name) => World.Find(name)!.GetComponent<Probe>()!;

    [Fact]
    public void EveryKindOfValueReachesItsField()
    {
        mContent.Add("templates/Devices/Lamp.xml", "<object><Probe Speed='2'/></object>");
        mContent.LoadScene("""
            <scene>
              <object name="A" at="1,2" layer="" active="true">
                <Probe Speed="1.5" Mood="Hungry" Goal="1,2,3" Friend="B" Partner="B/Inner" Numbers="1; 2; 3" Spawn="Devices/Lamp">
                  <Tools><item Name="spoon" Weight="0.1"/><item Name="mop" Weight="2"/><item/></Tools>
                </Probe>
              </object>
              <object name="B"><object name="Inner"><Probe/></object></object>
            </scene>
            """.Replace(" layer=\"\"", ""));

        var probe = ProbeOf("A");
        Assert.Empty(ContentProblems.All);
        Assert.Equal(new Vector3(1, 2, 0), probe.Transform.Position);
        Assert.Equal((7, 1.5f, Mood.Hungry, new Vector3(1, 2, 3)), (probe.Count, probe.Speed, probe.Mood, probe.Goal));
        Assert.Same(World.Find("B"), probe.Friend);
        Assert.Same(ProbeOf("Inner"), probe.Partner);
        Assert.Equal([1, 2, 3], probe.Numbers);
        Assert.Equal(["spoon", "mop", ""], probe.Tools.Select(t => t.Name));
        Assert.Equal("Lamp", probe.Spawn!.Create().Name);
    }

    [Fact]
    public void ComponentsAreToldParentsFirstWhenAllReferencesAreSet()
    {
        Probe.Told.Clear();
        mContent.LoadScene("""
            <scene>
              <object name="Parent"><Probe Partner="Last"/><object name="Child"><Probe Partner="Parent"/></object></object>
              <object name="Asleep" active="false"><Probe/></object>
              <object name="Last"><Probe/></object>
            </scene>
            """);
        Assert.Equal(["Parent Last", "Child Parent", "Last "], Probe.Told);

        World.Roots.Single(o => o.Name == "Asleep").SetActive(true);
        Assert.Equal("Asleep ", Probe.Told[^1]);
    }

    [Fact]
    public void TemplatesAreTakenOverChangedAndNested()
    {
        mContent.Add("templates/Base.xml", "<object><Probe Speed='1' Count='1'/><object name='Body'><Probe Partner='..'/><object name='Head'/></object></object>");
        mContent.Add("templates/Better.xml", "<object template='Base'><Probe Speed='2'/><object path='Body/Head'><Probe Count='9'/></object><object name='Hat'/></object>");
        mContent.LoadScene("""
            <scene>
              <object template="Better" name="One"><Probe Count="5"/><object name="Body" at="3,0"/></object>
              <object template="Better" name="Two"><remove path="Hat"/><remove path="Body" component="Probe"/></object>
            </scene>
            """);

        Assert.Empty(ContentProblems.All);
        var one = World.Find("One")!;
        Assert.Equal((2f, 5), (one.GetComponent<Probe>()!.Speed, one.GetComponent<Probe>()!.Count));
        Assert.Equal(9, one.FindChild("Body/Head")!.GetComponent<Probe>()!.Count);
        Assert.Equal(3, one.FindChild("Body")!.Transform.Position.X);
        Assert.Same(one.GetComponent<Probe>(), one.FindChild("Body")!.GetComponent<Probe>()!.Partner);
        Assert.NotNull(one.FindChild("Hat"));
        var two = World.Find("Two")!;
        Assert.Null(two.FindChild("Hat"));
        Assert.Null(two.FindChild("Body")!.GetComponent<Probe>());
        Assert.Equal(1, two.GetComponent<Probe>()!.Count);
    }

    [Fact]
    public void EveryMistakeIsNamedWithFileAndLineAndTheRestStands()
    {
        mContent.Add("templates/Loop.xml", "<object><object template='Loop'/></object>");
        mContent.LoadScene("""
            <scene>
              <object name="A" colour="red">
                <Prob/>
                <Probe Sped="1" Mood="Angry" Count="many"
                       Partner="Nobody"/>
              </object>
              <object template="Nowhere" name="B"/>
              <object template="Loop"/>
              <thing/>
            </scene>
            """);

        string[] expected =
        [
            "(2): an object has no attribute 'colour'", "(3): there is no component 'Prob'", "(4): Probe has no field 'Sped'",
            "(4): Probe.Mood: 'Angry' should be one of Calm, Hungry", "(4): Probe.Count: 'many' should be a whole number",
            "(5): there is no object 'Nobody'", "(7): there is no template 'Nowhere'", "contains itself: Loop > Loop",
            "(9): 'thing' can't stand here",
        ];
        foreach (var problem in expected)
            Assert.Contains(ContentProblems.All, p => p.Contains(problem));
        Assert.NotNull(ProbeOf("A"));
        Assert.NotNull(World.Find("B"));
    }

    [Fact]
    public void ABrokenFileIsOneMessageAndMissingScenesAreLogged()
    {
        mContent.LoadScene("<scene>\n<object>\n</scene>");
        Assert.Contains("scenes/Test.xml(3)", Assert.Single(ContentProblems.All));
        Assert.False(NightShift.Engine.Scenes.Exists("Other"));
    }
}
