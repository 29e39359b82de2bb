using System.Numerics;

namespace NightShift.Engine.Tests;

public sealed class ContactTests : PhysicsFixture
{
    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        public Action? OnEnter { get; set; }

        public string Take()
        {
            var heard = string.Join(", ", Heard);
            Heard.Clear();
            return heard;
        }

        protected override void OnContact(ContactPhase phase, SceneObject other) => Hear("Contact", phase, other);

        protected override void OnTrigger(ContactPhase phase, SceneObject other) => Hear("Trigger", phase, other);

        private void Hear(string kind, ContactPhase phase, SceneObject other)
        {
            Heard.Add($"{kind}{phase} {other.Name}");
            if (phase == ContactPhase.Enter)
                OnEnter?.Invoke();
        }
    }

    private readonly Listener mZone;
    private readonly Listener mVisitor;
    private readonly Body mBody;
    private readonly SphereCollider mHull;

    // The visitor's hull hangs below its body, as a character's does.
    public ContactTests()
    {
        var zone = Wall(200, 0, 100, 100);
        zone.Name = "Zone";
        zone.IsTrigger = true;
        mZone = zone.Owner.AddComponent<Listener>();
        mBody = new SceneObject("Visitor").AddComponent<Body>();
        mHull = new SceneObject("Hull", mBody.Owner).AddComponent<SphereCollider>();
        mHull.Radius = 20;
        mVisitor = mHull.Owner.AddComponent<Listener>();
    }

    private void GoTo(float x)
    {
        mBody.MoveTo(new Vector3(x, 0, 0));
        Step();
    }

    [Fact]
    public void A_zone_and_its_visitor_hear_of_each_other_once_in_each_step()
    {
        GoTo(100);
        Assert.Equal("", mZone.Take());
        GoTo(200);
        Assert.Equal("TriggerEnter Hull", mZone.Take());
        Assert.Equal("TriggerEnter Zone", mVisitor.Take());
        Step();
        Assert.Equal("TriggerStay Hull", mZone.Take());
        GoTo(0);
        Assert.Equal("TriggerExit Hull", mZone.Take());
        Step();
        Assert.Equal("", mZone.Take());
    }

    [Fact]
    public void What_vanishes_is_not_reported_and_enters_anew_when_it_comes_back()
    {
        GoTo(200);
        mZone.Take();
        mHull.Enabled = false;
        Step();
        Assert.Equal("", mZone.Take());
        mHull.Enabled = true;
        Step();
        Assert.Equal("TriggerEnter Hull", mZone.Take());

        // Off and on again between two steps.
        mHull.Owner.SetActive(false);
        mHull.Owner.SetActive(true);
        Step();
        Assert.Equal("TriggerEnter Hull", mZone.Take());
    }

    [Fact]
    public void Whoever_is_destroyed_by_the_news_hears_nothing_more()
    {
        mZone.OnEnter = mVisitor.Owner.Destroy;
        mVisitor.OnEnter = mZone.Owner.Destroy;
        GoTo(200);
        Step();
        Assert.Equal(1, mZone.Heard.Count + mVisitor.Heard.Count);
    }

    [Fact]
    public void Solid_contact_names_the_body_and_lasts_while_pressed()
    {
        var wall = Wall(-100, 0, 20, 100);
        wall.Name = "Wall";
        var listener = wall.Owner.AddComponent<Listener>();
        GoTo(-200);
        GoTo(-200);
        Step();
        Assert.Equal("ContactEnter Visitor, ContactStay Visitor, ContactStay Visitor", listener.Take());
        Assert.Equal("ContactEnter Wall, ContactStay Wall, ContactStay Wall", mVisitor.Take());
        GoTo(0);
        Assert.Equal("ContactExit Visitor", listener.Take());
    }

    [Fact]
    public void While_physics_is_off_nothing_moves_and_nobody_hears()
    {
        Physics.AutoSimulation = false;
        GoTo(200);
        Assert.Equal("", mZone.Take());
        Physics.AutoSimulation = true;
        Step();
        Assert.Equal("TriggerEnter Hull", mZone.Take());
    }
}
