using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Asks the player to take a controller in hand, and shows in turn those that will do.</summary>
public class GamestateSwitchRemoveJoycons : GameStateHelp
{
    private enum Controller { RightHalf, BothHalves, OnePiece }

    private const float TimeEachJoystick = 1, ChanceOfGlitch = 0.1f;

    private HudSprite? mJoyConLeft, mJoyConRight, mProController;
    private Controller mShown;
    private float mCurrentTime;

    public override void StartState()
    {
        base.StartState();
        Write("RemoveJoyconText");
        mGameManager.StartRemovedJoyconsOrIsHandheld();
        mJoyConLeft = FindActive<HudSprite>("RemoveJoyconTutorialL");
        mJoyConRight = FindActive<HudSprite>("RemoveJoyconTutorialR");
        mProController = FindActive<HudSprite>("RemoveJoyconProController");
        mCurrentTime = TimeEachJoystick;
        Show(Controller.RightHalf);
    }

    public override void FinishState()
    {
        base.FinishState();
        mGameManager.UpdateProControllerMaterials();
    }

    public override void UpdateState()
    {
        if (Time.Delta > mGameManager.MaxDeltaTimeForUpdates)
            return;
        if (mGameManager.IsNotResetingOrLoadingNextLevel() && (mCurrentTime -= Time.Delta) < 0)
            ShowNext();
        if (!mGameManager.mHasRemovedJoyconsOrIsHandheld)
            return;
        Graphics.CancelSetRemoveJoyCons();
        mGameManager.SetHasDoneRemoveJoyConsFirstTime();
        Graphics.ForceSetCenterJoystick();
        Graphics.SetFramesToZero();
        Return();
    }

    private void ShowNext()
    {
        mCurrentTime = TimeEachJoystick;
        if (Dice.Value < ChanceOfGlitch)
            mGameManager.ForceHudEffect();
        Show(mShown switch
        {
            Controller.RightHalf => Controller.BothHalves,
            Controller.BothHalves when !mGameManager.IsLeftJoyConConnected() => Controller.OnePiece,
            _ => Controller.RightHalf,
        });
    }

    private void Show(Controller controller)
    {
        mShown = controller;
        if (controller == Controller.OnePiece)
            mGameManager.SetProControllerMaterials();
        else
            mGameManager.SetJoyConMaterials();
        mJoyConLeft?.GetSprite().SetEnabled(controller == Controller.BothHalves);
        mJoyConRight?.GetSprite().SetEnabled(controller != Controller.OnePiece);
        mProController?.GetSprite().SetEnabled(controller == Controller.OnePiece);
        mJoyConRight?.positionOffset = new Vector2(controller == Controller.BothHalves ? 250 : 0, 100);
    }
}
