using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A picture over the whole screen, which a script pans and zooms like a camera over a drawing.</summary>
public class HudCutsceneBackgroundImage : HudTexture
{
    public class HudCutsceneBackgroundImageState : LogicState
    {
        public const int Center = 3;
        public const int LeftToRight = 4;
        public const int RightToLeft = 5;
        public const int UpToDown = 6;
        public const int DownToUp = 7;
        public const int ZoomIn = 8;
        public const int ZoomOut = 9;
    }

    /// <summary>Pan x, pan y and zoom at both ends.</summary>
    private sealed record Transition(string Name, int State, Vector3 From, Vector3 To);

    private static readonly Vector3 sCentred = new(0.5f, 0.5f, 1);

    private static readonly Transition[] sTransitions =
    [
        new("Center", HudCutsceneBackgroundImageState.Center, sCentred, sCentred),
        new("LeftToRight", HudCutsceneBackgroundImageState.LeftToRight, new(1, 0.5f, 1), new(0, 0.5f, 1)),
        new("RightToLeft", HudCutsceneBackgroundImageState.RightToLeft, new(0, 0.5f, 1), new(1, 0.5f, 1)),
        new("UpToDown", HudCutsceneBackgroundImageState.UpToDown, new(0.5f, 1, 1), new(0.5f, 0, 1)),
        new("DownToUp", HudCutsceneBackgroundImageState.DownToUp, new(0.5f, 0, 1), new(0.5f, 1, 1)),
        new("ZoomIn", HudCutsceneBackgroundImageState.ZoomIn, sCentred, new(0.5f, 0.5f, 0.5f)),
        new("ZoomOut", HudCutsceneBackgroundImageState.ZoomOut, new(0.5f, 0.5f, 0.5f), sCentred),
    ];

    /// <summary>It is that much larger than it must be, so that no edge ever shows.</summary>
    public Vector2 mMargin = new(4, 4);

    /// <summary>A pan ends that far from the picture's edge: a built drawing has an empty rim.</summary>
    public float mRim;

    private float mCurrentScrollX = 0.5f;
    private float mCurrentScrollY = 0.5f;

    /// <summary>At 1 it just covers the screen, at 0.5 it is twice as large.</summary>
    private float mCurrentZoom = 1;

    private float mSpeed = 0.01f;
    private bool mHasChangedMesh;
    private string mLastTransition = "Idle";

    protected override string LogPrefix => "[ LOGIC HUD CUTSCENE BACKGROUND IMAGE ]";

    private Vector3 View
    {
        get => new(mCurrentScrollX, mCurrentScrollY, mCurrentZoom);
        set
        {
            (mCurrentScrollX, mCurrentScrollY, mCurrentZoom) = (value.X, value.Y, value.Z);
            SetScale();
        }
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        foreach (var transition in sTransitions)
            AddStates(transition.State);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasChangedMesh = false;
        mLastTransition = "Idle";
    }

    public void SetPicture(Mesh? aMesh, Material? aMaterial)
    {
        if (GetMesh() is not { } renderer)
            return;
        // Pictures of one size share their mesh.
        mHasChangedMesh |= aMaterial != renderer.SharedMaterial;
        renderer.SharedMaterial = aMaterial;
        if (aMesh is not null)
            SetMesh(aMesh);
    }

    public override void SetMesh(Mesh mesh)
    {
        mHasChangedMesh |= mesh != GetMesh()?.SharedMesh;
        base.SetMesh(mesh);
    }

    /// <summary>Asking for the same one again does not start it anew, unless the picture has changed.</summary>
    public void StartTransition(string aName)
    {
        if (!mHasChangedMesh && aName == mLastTransition)
            return;
        (mLastTransition, mHasChangedMesh) = (aName, false);
        if (aName is "Idle" or "Deactivated")
            SetNewState(aName == "Idle" ? To(LogicState.Idle) : Deactivated);
        else if (Array.Find(sTransitions, transition => transition.Name == aName) is { } found)
            SetNewState(To(found.State));
        else
            Log.Error($"{LogPrefix} : {Name} - ChangeState_Automatic() - Este estado no esta! - {aName}");
    }

    /// <summary>In hundredths of a whole pan a second.</summary>
    public void SetSpeed(float aSpeed) => mSpeed = aSpeed * 0.01f;

    public bool HasFinishedDisplayTransition() => State is LogicState.Idle or LogicState.Deactivated;

    /// <summary>Also at rest, for the window and the camera's zoom change then too.</summary>
    public override void SetScale()
    {
        var screen = mHudManager.GetHudSize();
        var covering = MathF.Max(screen.X / graphicDimensions.X, screen.Y / graphicDimensions.Y);
        Transform.LocalScale = new Vector3(new Vector2(covering / mCurrentZoom) + mMargin / screen, 1);
        SetPositionOffsetPerc(mCurrentScrollX, mCurrentScrollY);
    }

    /// <summary>Like a video it lies just before the black screen, which can so bridge the gap between two scripts.</summary>
    public override void SetPosition()
    {
        base.SetPosition();
        Transform.Position -= new Vector3(0, 0, 0.02f);
    }

    /// <summary>Pictures face the camera as they are.</summary>
    public override void SetRotation() { }

    public override void LateUpdateComponent()
    {
        SetScale();
        base.LateUpdateComponent();
        RecalculateHudQuad();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        _ when TransitionOf(State) is { } transition => MoveTowards(transition.To),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        if (TransitionOf(newState.mainState) is { } transition)
            View = transition.From;
        else if (newState.mainState is not (LogicState.Idle or LogicState.Deactivated))
            UnknownState(newState);
    }

    private static Transition? TransitionOf(int state) => sTransitions.ElementAtOrDefault(state - HudCutsceneBackgroundImageState.Center);

    private StatePair MoveTowards(Vector3 end)
    {
        var (left, step) = (end - View, mSpeed * Time.Delta);
        var hasEnded = left.Length() <= step;
        View = hasEnded ? end : View + Vector3.Normalize(left) * step;
        return hasEnded ? To(LogicState.Idle) : currentState;
    }

    private void SetPositionOffsetPerc(float x, float y)
    {
        var spare = (graphicDimensions - new Vector2(2 * mRim)) * Transform.LocalScale.ToVector2() - mHudManager.GetHudSize();
        positionOffset = (new Vector2(0.5f) - Vector2.Clamp(new(x, y), Vector2.Zero, Vector2.One)) * spare / mCameraManager.mZoom;
    }
}
