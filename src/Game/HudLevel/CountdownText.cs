/*
 * Passes strings to a text mesh and ties the mesh to the component's own activation, clearing it
 * at each switch.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A text on an object of the level, empty again after every reset.</summary>
public class CountdownText : LogicComponent
{
    private TextMesh mTextMesh = null!;

    public override void Initialize()
    {
        base.Initialize();
        mTextMesh = Part<TextMesh>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetText();
    }

    /// <summary>
    /// Needs Initialize to have run, as the mesh is looked up there.
    /// </summary>
    public void SetText(string aTextToWrite) => mTextMesh.Text = aTextToWrite;

    public void ResetText() => SetText("");

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        // Emptied before the mesh is enabled, or an old text could show again.
        ResetText();
        mTextMesh.Enabled = true;
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        ResetText();
        mTextMesh.Enabled = false;
    }
}
