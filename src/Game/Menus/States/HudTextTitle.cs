using System.Numerics;

namespace NightShift.Game;

/// <summary>A title. Each script sits at another height in its line.</summary>
public class HudTextTitle : HudText
{
    public float textScale = 0.8f;

    public override void Initialize()
    {
        if (GameManager.IsDLC && Name == "GameTitleSubtitle")
            textID = "GameTitleDLC";
        base.Initialize();
        textScale = 1;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetMeshPositionDependingOnLanguage();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        SetMeshPositionDependingOnLanguage();
    }

    public void SetMeshPositionDependingOnLanguage() => textMesh.Transform.LocalPosition = new Vector3(0, textScale * mTextModule.GetSelectedLanguage() switch
    {
        Language.Russian => -11,
        Language.Japanese => -15,
        Language.SimplifiedChinese => -25,
        _ => -5,
    }, 0);
}
