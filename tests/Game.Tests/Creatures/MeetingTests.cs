namespace NightShift.Game.Tests;

/// <summary>Who does what to whom, as docs/creatures.md has it: they meet in a blind corridor, and after 25 s one looks who is dead.</summary>
public sealed class MeetingTests
{
    private const string Nobody = "";

    private const string Window = """
        **********
        **********
        **********
        #####%####
        ####???###
        #####?####
        #####.####
        #.###?####
        ##########
        """;

    private static readonly string[] sKinds =
        ["Furax", "BlackFurax", "Ultor", "Bestiola", "Sagitta", "Spore", "Fulgidus", "Orbis", "Vermis", "Soldier", "Parvus"];

    /// <summary>A lure is an intern at the corridor's end whom nothing kills; else he waits in a cell.</summary>
    [Theory]
    [InlineData("Furax", "Furax", Nobody)]
    [InlineData("Furax", "Ultor", "Furax")]
    [InlineData("Furax", "Bestiola", "Bestiola")]
    [InlineData("Furax", "Sagitta", Nobody)]
    [InlineData("Furax", "Vermis", "Furax")]
    [InlineData("Furax", "Soldier", "Furax")]
    [InlineData("Furax", "Parvus", "Furax")]
    [InlineData("Furax", "Fulgidus", Nobody, true)]
    [InlineData("BlackFurax", "Soldier", "Soldier")]
    [InlineData("BlackFurax", "Parvus", Nobody)]
    [InlineData("BlackFurax", "Fulgidus", "BlackFurax", true)]
    [InlineData("Ultor", "Bestiola", "Bestiola")]
    [InlineData("Ultor", "Sagitta", "Sagitta")]
    [InlineData("Ultor", "Orbis", "Orbis")]
    [InlineData("Ultor", "Spore", Nobody)]
    [InlineData("Ultor", "Fulgidus", "Ultor", true)]
    [InlineData("Ultor", "Vermis", Nobody)]
    [InlineData("Ultor", "Soldier", "Ultor")]
    [InlineData("Ultor", "Parvus", "Ultor")]
    [InlineData("Bestiola", "Vermis", "Bestiola")]
    [InlineData("Bestiola", "Soldier", "Bestiola")]
    [InlineData("Bestiola", "Parvus", Nobody)]
    [InlineData("Sagitta", "Bestiola", "Bestiola", true)]
    [InlineData("Sagitta", "Fulgidus", "Sagitta", true)]
    [InlineData("Sagitta", "Vermis", "Sagitta")]
    [InlineData("Sagitta", "Parvus", "Sagitta")]
    [InlineData("Fulgidus", "Orbis", "Orbis")]
    [InlineData("Fulgidus", "Soldier", "Soldier")]
    [InlineData("Orbis", "Vermis", "Orbis")]
    [InlineData("Orbis", "Soldier", "Soldier")]
    [InlineData("Vermis", "Parvus", "Vermis")]
    [InlineData("Soldier", "Parvus", "Soldier")]
    [InlineData("Soldier", "Clerk", Nobody)]
    [InlineData("Furax", "Clerk", "Clerk")]
    [InlineData("Fulgidus", "Clerk", "Clerk")]
    [InlineData("Orbis", "Clerk", "Clerk")]
    [InlineData("Parvus", "Clerk", "Clerk")]
    public void Two_creatures_meet(string one, string other, string dies, bool hasLure = false)
    {
        using var room = Play("#........#", Place(one, "One", 3, "Right") + Place(other, "Other", 6, "Left"), hasLure);
        Assert.Equal(dies, (IsDead(room, "One") ? one : "") + (IsDead(room, "Other") ? other : ""));
    }

    [Theory]
    [InlineData("gas", "Furax BlackFurax Ultor")]
    [InlineData("flames", "Furax BlackFurax Ultor Bestiola Sagitta Fulgidus Orbis Vermis Soldier")]
    [InlineData("the void", "Furax BlackFurax Ultor Bestiola Sagitta Vermis Soldier Parvus")]
    [InlineData("spikes", "BlackFurax Spore")]
    [InlineData("charged water", "Orbis")]
    public void A_hazard_kills_these_kinds_and_no_other(string hazard, string kinds)
    {
        var (corridor, source) = hazard switch
        {
            "gas" => ("#........#", "<object template='Hazards/GasFountain' tile='5,5'><LogicGasFountain mStartsRemote='true' mInstaExpandAtReset='true'/></object>"),
            "flames" => ("#........#", "<object template='Hazards/FlameThrower' tile='3,5'><LogicFlameThrower mStartsRemote='true'/></object>"),
            "spikes" => ("#........#", "<object template='Hazards/Spikes' tile='3,4'/>"),
            "charged water" => ("#~~~~~~~~~~~~~~~~~~=~#", """
                <object template='Devices/SeaGate' tile='5,5'><LogicSeaGate mDefaultNotActivated='false'/></object>
                <object template='Characters/Creatures/Fulgidus' tile='20,4'/>
                """),
            _ => ("#????????*****", "<object template='Devices/Door' tile='8,4'><LogicDoor InitialOrientation='Right' mDefaultNotActivated='false'/></object>"),
        };
        Assert.Equal(kinds, string.Join(' ', sKinds.Where(Dies)));

        bool Dies(string kind)
        {
            using var room = Play(corridor, source + Place(kind, "One", 3, "Right"), hasLure: false);
            return IsDead(room, "One");
        }
    }

    /// <summary>The device stands between the creature and the lure.</summary>
    [Theory]
    [InlineData("nothing", "Furax BlackFurax Ultor Bestiola Sagitta Fulgidus Orbis Vermis")]
    [InlineData("a door", "Ultor Fulgidus")]
    [InlineData("a door with a terminal", "Furax Ultor Fulgidus")]
    [InlineData("a system door", "Fulgidus")]
    [InlineData("an energy door", "Furax BlackFurax Bestiola Orbis Vermis")]
    [InlineData("a running shower", "Furax BlackFurax Bestiola Sagitta Fulgidus Orbis Vermis")]
    public void These_kinds_and_no_other_get_past(string device, string kinds)
    {
        const string Door = "<object template='Devices/Door' tile='6,4'><LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object>";
        var objects = device switch
        {
            "nothing" => "",
            "a door" => Door,
            "a door with a terminal" => Door + "<object template='Devices/Terminal' tile='2,5'><LogicTerminal mConnectableColor='RED'/></object>",
            "a system door" => "<object template='Devices/SystemDoor' tile='6,4'><LogicSystemDoor InitialOrientation='Right'/></object>",
            "an energy door" => "<object template='Devices/EnergyDoor' tile='6,4'><LogicEnergyDoor InitialOrientation='Right'/></object>",
            _ => "<object template='Devices/Shower' tile='6,4'><LogicShower mDefaultNotActivated='false'/></object>",
        };
        Assert.Equal(kinds, string.Join(' ', sKinds.Where(GetsPast)));

        bool GetsPast(string kind)
        {
            using var room = Build("#........#", objects + Place(kind, "One", 5, "Right"), hasLure: true);
            var (creature, isPast) = (room.Get<LogicInGame>("One"), false);
            room.Frames.Stepped += () => isPast |= creature.GetCurrentTile()!.mPosX > 6;
            room.Wait(25);
            return isPast;
        }
    }

    /// <summary>It breaks the window beside them; the others fly past.</summary>
    [Fact]
    public void The_spider_eats_these_kinds_and_no_other()
    {
        Assert.Equal("Furax Ultor Bestiola Sagitta Vermis Soldier", string.Join(' ', sKinds.Where(IsEaten)));

        static bool IsEaten(string kind)
        {
            // It waits at the hole only while somebody is in the room, and a worm is nobody: then the intern stands behind it.
            using var room = RoomStage.Build(Window, Place(kind, "One", 5, "Up") + $"""
                <object template='Characters/Vavove' name='Vavove' tile='{(kind == "Vermis" ? "5,2" : "1,1")}'/>
                <object template='Devices/Door' tile='5,1'/><object template='Characters/Creatures/Aranea' name='Spider' tile='2,6'/>
                """);
            room.Get<LogicAranea>("Spider").DestroyWall();
            var hasChewed = false;
            room.Frames.Stepped += () => hasChewed |= room.Shows("AbsorbEat");
            room.Wait(12);
            return hasChewed && IsDead(room, "One");
        }
    }

    private static RoomStage Play(string corridor, string objects, bool hasLure)
    {
        var room = Build(corridor, objects, hasLure);
        room.Wait(25);
        return room;
    }

    private static RoomStage Build(string corridor, string objects, bool hasLure)
    {
        var wall = new string('#', 9).PadRight(corridor.Length, corridor[^1]);
        var room = RoomStage.Build(
            string.Join('\n', wall, wall, corridor, wall, wall, "#." + wall[2..], wall),
            $"<object template='Characters/Vavove' name='Vavove' tile='{(hasLure ? "8,4" : "1,1")}'/>{objects}");
        room.Manager.SetGodMode(true);
        return room;
    }

    private static bool IsDead(RoomStage room, string name) => room.Get<LogicInGame>(name).IsDead();

    private static string Place(string kind, string name, int column, string facing)
    {
        if (kind == "Clerk")
            return $"<object template='Characters/Bystanders/Clerk' name='{name}' tile='{column},4'/>";
        var fields = kind switch
        {
            "Furax" => "mDefaultCanOpenDoors='true'",
            "Spore" or "Orbis" => $"mPatrolNodes='{name}Post'",
            "Soldier" => "mIsDefaultGuardMode='true'",
            "Vermis" => $"mVermisTailsAndOrientations='{facing}'",
            _ => "",
        };
        return $"""
            <object template='Utils/Node' name='{name}Post' tile='{column},4'/>
            <object template='Characters/Creatures/{kind}' name='{name}' tile='{column},4'>
              <Logic{kind} InitialOrientation='{facing}' {fields}/>
            </object>
            """;
    }
}
