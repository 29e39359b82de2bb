using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Which objects take a command, and what becomes of one that is addressed to another.</summary>
public class CommandKindTests
{
    private static readonly Dictionary<string, FunctionInfo> sCommands = CommandTable.Read().ToDictionary(static command => command.mName);

    /// <summary>For kinds that share a class. The rows are in the order of their commands' names.</summary>
    [Theory]
    [InlineData("Activate", typeof(LogicRo), InGameType.Fire, InGameType.Ro)]
    [InlineData("Dead", typeof(LogicRandomGuy), InGameType.ProfessorOstrak, InGameType.RandomGuy)]
    [InlineData("DisablePhysics", typeof(LogicRo), InGameType.Fire, InGameType.Ro)]
    [InlineData("ForceHide", typeof(LogicGoalMarker), InGameType.Trigger, InGameType.Item)]
    [InlineData("ForceShow", typeof(LogicGoalMarker), InGameType.Item, InGameType.GraphicsController)]
    [InlineData("ForceSpeak", typeof(LogicRo), InGameType.Fire, InGameType.Ro)]
    [InlineData("HandsUp", typeof(LogicRandomGuy), InGameType.RandomGuy, InGameType.ProfessorOstrak)]
    [InlineData("Hide", typeof(LogicGoalMarker), InGameType.Marker, InGameType.Item)]
    [InlineData("MoveToHudElementPosition", typeof(LogicGoalMarker), InGameType.Marker, InGameType.Trigger)]
    [InlineData("ShowAtPosition", typeof(LogicGoalMarker), InGameType.Marker, InGameType.Item)]
    [InlineData("Silence", typeof(LogicFurax), InGameType.Furax, InGameType.BlackFurax)]
    [InlineData("Transform", typeof(LogicRo), InGameType.Ro, InGameType.Fire)]
    public void A_command_goes_by_the_kind(string command, Type type, InGameType accepted, InGameType refused)
    {
        Assert.True(CommandHandlers.IsKnownTo(sCommands[command], type, accepted));
        Assert.False(CommandHandlers.IsKnownTo(sCommands[command], type, refused));
    }

    [Fact]
    public void A_method_for_a_class_of_objects_names_its_kinds() => Mistakes.AssertNone(sCommands.Values
        .SelectMany(CommandHandlers.MethodsOf)
        .Where(static method => method.IsForLevelObjects && method.Target != typeof(LogicInGame) && method.Kinds is null)
        .Select(static method => $"{method.Info}"));

    [Theory]
    [InlineData("IsVoid", "Marker", true)]
    [InlineData("IsActivated", "Trigger", true)]
    [InlineData("AttackDone", "Node", false)]
    [InlineData("AttackDone", "Ro", false)]
    [InlineData("HasGotItem", "Marker", false)]
    public void The_wrong_kind_or_class_answers_false_and_the_script_may_go_on(string question, string kind, bool isReported)
    {
        using var stage = new ScriptStage($"""<object name="Mark"><Node mType="{kind}"/></object>""", ("Main", $"""
            WaitTimeNow(0.1)
            WaitCondition(Not(Mark:{question}()))
            Count("{question}{kind}")
            End()
            """));
        TestGame.Manager.Debugging.DebuggingGeneral.HaltCutsceneOnError = false;
        TestGame.RunUntil(static () => !ScriptStage.IsRunning("Main"));
        TestGame.Manager.Debugging.DebuggingGeneral.HaltCutsceneOnError = true;
        Assert.Equal(1, ScriptStage.Lua.GetCount(question + kind));
        Assert.Equal(isReported, stage.Lines.Exists(line =>
            line.EndsWith($"Type Error: Function {question}() does not exist for type {kind} - object name: Mark")));
    }

    [Fact]
    public void A_swarm_asked_about_the_way_to_something_that_is_no_node_complains()
    {
        const string Script = "scripts/Sketch-Ask_LUA.txt";
        using var room = RoomStage.Play("Sketch", static () =>
        {
            Resources.Supply(Script, "WaitTimeNow(3)\nWaitCondition(Swarm:HasAnyObstacle(Vavove))\nEnd()");
            Resources.Supply("scenes/Sketch.xml", $"""
                <scene>
                  <object template="Roots/Level"/>
                  <tilemap>
                    #####
                    #.#.#
                    #####
                  </tilemap>
                  <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
                  <object template="Characters/Creatures/Parvus" name="Swarm" tile="3,1"/>
                  <object name="Scripts"><LuaLoader LuasToLoad="{Script}" LuaToExecute="{Script}"/></object>
                </scene>
                """);
        });
        room.ExpectFault("Only works with node parameter");
        room.ExpectFault("Forced cutscene End()");
        room.ExpectFault($"{Script}(2): ");
        room.Wait(4);
    }

    [Theory]
    [InlineData(typeof(LogicGoalMarker), InGameType.Node, "anybody")]
    [InlineData(typeof(LogicGoalMarker), InGameType.Marker, "a marker")]
    [InlineData(typeof(Node), InGameType.Marker, "a node")]
    public void The_most_specific_method_runs(Type type, InGameType kind, string answer)
    {
        var target = (LogicInGame)Activator.CreateInstance(type)!;
        target.mType = kind;
        var call = new CallInfo { mObjectInfo = new ObjectInfo { mLogicInGame = target } };
        var command = new FunctionInfo("Who", CType.String, []);
        var methods = new Delegate[] { Anybody, AMarker, ANode }.Select(who => new CommandMethod(who.Method, command));
        Assert.Equal(answer, CommandHandlers.Join(command, methods)(call).StringValue);
        Assert.Equal(answer, CommandHandlers.Join(command, methods.Reverse())(call).StringValue);
    }

    private static string Anybody(LogicInGame _) => "anybody";

    [For(InGameType.Marker)]
    private static string AMarker(LogicInGame _) => "a marker";

    private static string ANode(Node _) => "a node";
}
