namespace NightShift.Game.Tests;

public sealed class BlowTests
{
    [Theory]
    [InlineData("Ultor")]
    [InlineData("Bestiola")]
    public void Called_away_before_the_blow_it_lets_go(string attacker)
    {
        foreach (var order in new Action<LogicInGame, Node>[]
        {
            static (it, place) => it.WalkToPosition(place),
            static (it, place) => it.Reiniciar(place),
            static (it, _) => it.Disable(),
        })
        {
            using var room = RoomStage.Build(WormRoom.Corridor, $"""
                {WormRoom.Intern("11,1")}
                <object template='Characters/Creatures/{attacker}' name='It' tile='5,3'/>
                <object template='Characters/Bystanders/Clerk' name='Clerk' tile='8,3'/>
                <object template='Utils/Node' name='Place' tile='1,3'/>
                """);
            var clerk = room.Get<LogicRandomGuy>("Clerk");
            room.Until(clerk.IsMovementBlocked, "it strikes");
            order(room.Get<LogicInGame>("It"), room.Get<Node>("Place"));
            Assert.False(clerk.IsMovementBlocked() || clerk.IsDead());
        }
    }
}
