using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

public sealed class HunterCommandTests
{
    [Theory]
    [InlineData("Furax", "It:SetGuardLeft(Place)", "until It is at 3,4; wait 1; expect It faces Left and It is in state GuardUntilDirectPath")]
    [InlineData("Furax", "It:SetGuardUp(Place) It:EndGuard()", "wait 0.2; expect It is in state Idle")]
    [InlineData("Furax", "It:Stop() It:ActivateStartsTransformed()", "wait 0.2; expect It is fierce for 1")]
    [InlineData("Furax", "It:Think()", "until It shows Think within 1")]
    [InlineData("Furax", "Force3ThinksAllFuraxes()", "until It shows Think within 1")]
    [InlineData("BlackFurax", "It:Cridar()", "expect It shows Attack; wait 2; expect It is in state Stop")]
    [InlineData("BlackFurax", "It:Stop() It:Continue()", "expect It is in state Idle")]
    [InlineData("Ultor", "It:ForceGuardMode()", "expect It is in state GuardIdle")]
    [InlineData("Ultor", "It:WalkToPosition(Place)", "until It is at 3,4")]
    [InlineData("Sagitta", "It:WalkToPosition(Place)", "expect script It:IsNotInIdle(); until It is at 3,4; wait 1; expect script It:IsInIdle()")]
    public void A_script_has_it_in_hand(string kind, string orders, string outcome)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Place("3,4") + Creature(kind, "It", "6,4"));
        Order(orders);
        room.Do(outcome);
    }

    [Fact]
    public void A_forced_smell_reaches_through_a_door_at_any_distance()
    {
        using var room = RoomStage.Build(Offices, Intern("12,3") + Door("Red", "7,5") + Door("Blue", "7,1") +
            Creature("Ultor", "It", "1,5", "mGuardAreaTileDistance='0'"));
        room.Do("expect not script It:IsSmellingOrChasing() for 1");
        Order("It:ForceSmell(Vavove)");
        room.Until(room.Intern.IsDead, "it has come for him");
    }

    [Theory]
    [InlineData("Bystanders/Clerk", "It:Idle()")]
    [InlineData("Bystanders/Clerk", "It:HandsUp()")]
    [InlineData("Bystanders/Clerk", "It:SetParent(Vavove)")]
    [InlineData("Creatures/Parvus", "It:ForceIdle()")]
    [InlineData("Creatures/Parvus", "It:Disperse()")]
    [InlineData("Creatures/Furax", "It:SetParent(Vavove)")]
    public void The_dead_obey_no_order(string kind, string order)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + $"<object template='Characters/{kind}' name='It' tile='6,4'/>");
        var it = room.Get<LogicInGame>("It");
        it.OnBestiolaExplosion(null);
        Order(order);
        room.Wait(0.1f);
        Assert.True(it.IsDead());
    }

    [Theory]
    [InlineData("Creatures/Aranea", false)]
    [InlineData("Boss/Figure", false)]
    [InlineData("Creatures/Fulgidus", true)]
    [InlineData("Creatures/Orbis", true)]
    [InlineData("Creatures/Soldier", true)]
    public void Who_is_brought_back_is_seen_again(string kind, bool hasDied)
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ####?#####
            #???????##
            #???????##
            ########.#
            ##########
            """, Intern("8,1") + "<object template='Devices/Door' name='Red' tile='4,4'/>" + $"<object template='Characters/{kind}' name='It' tile='4,{(kind == "Creatures/Aranea" ? 2 : 5)}'/>");
        var it = room.Get<LogicInGame>("It");
        room.Wait(0.1f);
        if (hasDied)
            it.KillMe();
        else
            Order("It:Disable()");
        room.Until(() => !it.IsShown() && !it.IsEnabled(), "it is gone", 6);
        Order("It:Enable()");
        room.Wait(0.1f);
        Assert.True(it.IsShown());
    }

    private static void Order(string orders)
    {
        var commands = LuaModule.GetInstance().mFunctionCaller;
        foreach (var order in orders.Split(' '))
        {
            var call = commands.LoadString(order, out var hasError);
            Assert.False(hasError, order);
            commands.CallFunction(call);
        }
    }
}
