using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A part of a <see cref="DialogController"/>.</summary>
public class DialogElement : LogicComponent
{
    /// <summary>For whoever drives the box to set.</summary>
    public bool mClicked;

    public DialogController? mDialogController;
    protected MeshRenderer myRenderer = null!;

    public bool IsShown { get => myRenderer.Enabled; set => myRenderer.Enabled = value; }

    public float Height => myRenderer.Bounds.Size.Y;

    public override void Initialize()
    {
        myRenderer = GetComponent<MeshRenderer>() ?? Owner.AddComponent<MeshRenderer>();
        mDialogController = GetComponentInParent<DialogController>();
        base.Initialize();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mClicked = false;
    }
}
