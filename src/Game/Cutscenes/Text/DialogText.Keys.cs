using System.Numerics;
using System.Text.RegularExpressions;

namespace NightShift.Game;

// Keys of controllers within a text: "#A#" shows as a picture over a gap in the line.
public partial class DialogText
{
    private const string Gap = "    ";

    /// <summary>Button, and how its picture differs from the others in size and height.</summary>
    private static readonly (string Placeholder, string Button, float Size, float Lift)[] sKeys =
    [
        ("#Y#", "ButtonY", 1, 0), ("#X#", "ButtonX", 1, 0), ("#B#", "ButtonB", 1, 0), ("#A#", "ButtonA", 1, 0),
        ("#L#", "ButtonL", 0.9f, -1), ("#R#", "ButtonR", 0.9f, -1), ("#2#", "ButtonZL", 0.88f, -2), ("#3#", "ButtonZR", 0.88f, -2),
        ("#P#", "ButtonPlus", 1, 0), ("#M#", "ButtonLess", 1, 0), ("#J#", "JoystickR", 0.89f, 0), ("#K#", "DPad", 1, 0),
        ("#T#", "JoystickL", 0.89f, 0), ("#U#", "ButtonUp", 1, 0), ("#D#", "ButtonDown", 1, 0), ("#E#", "ButtonLeft", 1, 0),
        ("#I#", "ButtonRight", 1, 0),
    ];

    private readonly List<HudSwitchKeyText> mSwitchKeys = [];
    private bool mHasToReplaceButtonImages;
    private HudElement? mHudElementToFollowForSwitchKeysOffset;
    private GraphicsZ mGraphicsZForSwitchKeys = GraphicsZ.MENU_0;

    public void SetGraphicsZForSwitchKeys(GraphicsZ aZ) => mGraphicsZForSwitchKeys = aZ;

    /// <summary>The keys move along when this element does.</summary>
    public void SetHudElementToFollowForSwitchKeysOffset(HudElement aElement) => mHudElementToFollowForSwitchKeysOffset = aElement;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        ReplaceSwitchButtonsIfNeeded();
    }

    public void DeactivateKeysIfNeeded()
    {
        mHasToReplaceButtonImages = false;
        foreach (var key in mSwitchKeys)
            HudManager.GetInstance().DeactivateHudElement(key);
        mSwitchKeys.Clear();
    }

    private void ReplaceSwitchButtonsIfNeeded()
    {
        if (!mHasToReplaceButtonImages || !mTextMesh.Enabled || !IsEnabled())
            return;
        DeactivateKeysIfNeeded();
        var written = mTextMesh.Text;
        if (!written.Contains('#'))
            return;
        var raw = Tag().Replace(written, "");
        foreach (var key in sKeys)
            written = written.Replace(key.Placeholder, Gap);
        mTextMesh.Text = written;
        var replaced = Tag().Replace(written, "");
        foreach (var (placeholder, button, size, lift) in sKeys)
        {
            if (raw.Contains(placeholder))
                ShowKey(placeholder, button, size, Nudge(button) ?? lift, raw, replaced);
        }
    }

    /// <summary>The lift of the few keys that sit otherwise in some language.</summary>
    private float? Nudge(string button) => (button, TextModule.GetInstance().mSelectedLanguage) switch
    {
        ("ButtonA", Language.Russian) when mGameManager.mCurrentLevelName == "NivellObstacles3" => -5,
        ("ButtonZL" or "ButtonZR", Language.Korean) => -9,
        ("ButtonZR", Language.Deutsch) => 1,
        _ => null,
    };

    private void ShowKey(string placeholder, string button, float size, float lift, string raw, string replaced)
    {
        if (TextModule.sSwitchKeysPool?.Take<HudSwitchKeyText>() is not { } key)
            return;
        var (factor, offset) = GetKeyLayout();
        factor *= size;
        key.Name = $"SwitchKey-{placeholder}{Id}";
        HudManager.GetInstance().ActivateHudElement(key);
        key.Order = mGraphicsZForSwitchKeys;
        key.positionOffset = key.CalculateOffset(mTextMesh, placeholder, factor, raw, replaced, offset.X, offset.Y + lift);
        key.SetSpriteSize(new Vector2(factor * 100));
        key.GetSprite().SetAnimation(InputManager.GetInstance().GetGlyph(button));
        key.SetHudElementToFollowOffsetChanges(mHudElementToFollowForSwitchKeysOffset);
        mSwitchKeys.Add(key);
        key.LateUpdateComponent();
    }

    /// <summary>Size and offset that suit the letters of the language.</summary>
    private (float Factor, Vector2 Offset) GetKeyLayout()
    {
        var isLarge = mGameManager.GetDeviceSize() == DeviceSize.Large;
        return TextModule.GetInstance().mSelectedLanguage switch
        {
            Language.Russian => (isLarge ? 0.65f : 0.7f, new Vector2(0, -5)),
            Language.Japanese => (0.7f, new Vector2(2.5f, -2)),
            Language.Korean => (0.75f, new Vector2(2.5f, 2.5f)),
            Language.SimplifiedChinese => (0.85f, new Vector2(2.5f, isLarge ? 7 : 5)),
            _ => (isLarge ? 0.7f : 0.75f, new Vector2(2.5f, isLarge ? 7 : 5)),
        };
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();
}
