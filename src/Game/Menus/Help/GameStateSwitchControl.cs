using System.Numerics;
using NightShift.Engine;
using static NightShift.Engine.TextAnchor;

namespace NightShift.Game;

/// <summary>What each button does: on a gamepad, on its two halves, or with the screen between them. Any key closes it.</summary>
public class GameStateSwitchControl : GameStateHelp
{
    private const string Picture = "SwitchControlTVJoycon", Title = "SCTVTitle", Pointer = "SCTVPointer";

    /// <summary>The gamepad of one piece has words of its own for these.</summary>
    private static readonly string[] sReworded = [Title, Pointer, "SCTVButtonR", "SCTVButtonA", "SCTVButtonMinus"];

    private bool IsOnePiece => mStateType == GameState.SwitchControlProController;

    private static Language Language => TextModule.GetInstance().GetSelectedLanguage();

    public override void StartState()
    {
        base.StartState();
        mGameManager.StartPressAnyKey();
        foreach (var name in sReworded)
            Write(name, IsOnePiece ? name + "Pro" : name);
        var pointerHeight = Language is Language.Japanese or Language.SimplifiedChinese or Language.Korean ? -217 : -235;
        if (IsOnePiece)
        {
            ShowOnePiece();
            SetHeight(Pointer, pointerHeight);
            mGameManager.SetProControllerMaterials();
        }
        else
        {
            ShowHalves();
            Place(Pointer, -10, pointerHeight);
            mGameManager.SetJoyConMaterials();
        }
    }

    public override void FinishState()
    {
        base.FinishState();
        mGameManager.UpdateProControllerMaterials();
    }

    public override void UpdateState()
    {
        if (mGameManager.mHasPressedAnyKey)
            Return();
    }

    private static float Russian(float y, float otherwise) => Language == Language.Russian ? y : otherwise;

    private static float Japanese(float y, float otherwise) => Language == Language.Japanese ? y : otherwise;

    private void ShowOnePiece()
    {
        FindActive<HudSprite>(Picture)?.GetSprite().SetAnimation("OnePiece");
        Place(Title, -60, 380);
        Place(Picture, -62, 60);
        Label("SCTVButtonA", 468, 15, MiddleLeft);
        Label("SCTVButtonB", 468, -73, MiddleLeft);
        Label("SCTVButtonL", -597, 225, MiddleRight);
        Label("SCTVButtonMinus", -447, 115, MiddleRight);
        Label("SCTVButtonPlus", -352, 270, MiddleRight);
        Label("SCTVButtonR", 339, 200, MiddleLeft);
        Label("SCTVButtonX", 303, Russian(100, 85), MiddleLeft);
        Label("SCTVButtonY", 468, -163, MiddleLeft);
        Label("SCTVButtonZR", 339, 290, MiddleLeft);
        Label("SCTVJoystickL", -552, 15, MiddleRight);
        Label("SCTVJoystickR", -552, -104, MiddleRight);
    }

    private void ShowHalves()
    {
        FindActive<HudSprite>(Picture)?.GetSprite().SetAnimation("Halves");
        Place(Title, 0, 380);
        Place(Picture, -10, 15);
        Label("SCTVButtonA", 520, Japanese(-6, Russian(-10, -20.5f)), MiddleLeft);
        Label("SCTVButtonB", 110, Russian(-105, -115), MiddleRight);
        Label("SCTVButtonL", -545, 225, MiddleRight);
        Label("SCTVButtonMinus", -545, 100, MiddleRight);
        Label("SCTVButtonPlus", 110, Russian(90, 70), MiddleRight);
        Label("SCTVButtonR", 190, 215, MiddleRight, TextAlignment.Center);
        Label("SCTVButtonX", 520, Russian(96, 70), MiddleLeft);
        Label("SCTVButtonY", 110, -18, MiddleRight);
        Label("SCTVButtonZR", 520, 170, MiddleLeft);
        Label("SCTVJoystickL", -545, -46, MiddleRight);
        Label("SCTVJoystickR", 520, -150, MiddleLeft);
        SetHeight("SCHButtonX", Japanese(90, 110));
        SetHeight("SCHButtonPlus", Russian(340, 320));
        SetHeight("SCHButtonB", Russian(-165, -155));
        SetHeight("SCHButtonL", Russian(220, 215));
        SetHeight("SCHButtonMinus", Russian(370, 345));
    }

    private void Place(string name, float x, float y)
    {
        if (FindActive<HudElement>(name) is { } element)
            element.positionOffset = new Vector2(x, y);
    }

    private void SetHeight(string name, float y)
    {
        if (FindActive<HudElement>(name) is { } element)
            element.positionOffset.Y = y;
    }

    private void Label(string name, float x, float y, TextAnchor anchor, TextAlignment? alignment = null)
    {
        Place(name, x, y);
        if (FindActive<HudText>(name)?.GetTextMesh() is { } letters)
            (letters.Anchor, letters.Alignment) = (anchor, alignment ?? (anchor == MiddleLeft ? TextAlignment.Left : TextAlignment.Right));
    }
}
