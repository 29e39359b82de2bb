using System.Globalization;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A menu of plain texts over the cruising ship. It shows after a few lines from the log, or after a touch.</summary>
public class LogicMainMenu : LogicComponent
{
    private const int LastPause = 7, ShowMenu = 8, ShownByIntro = 9, ShownAgain = 10;
    private const string Title = "HudTitleMainMenu", IntroLine = "HudMainMenuIntroText", NewLevelList = "HudTextButtonSelectLevelNew";

    private static readonly Vector3 sCameraCenterDisplacement = new(150, 230, 0);

    private static readonly string[] sEntries =
    [
        "HudTextButtonQuit", "HudTextButtonPlay", "HudTextButtonContinue",
        "HudTextButtonSelectLevel", NewLevelList, "HudTextButtonSelectLevelAllLevels", Title,
    ];

    /// <summary>The texts that make up the line, and the seconds for which it stays.</summary>
    private static readonly (string[] Texts, float Seconds)[] sSteps =
    [
        ([], 3), (["IntroDate"], 2), ([], 0), (["IntroDate", "IntroShip"], 2.5f), ([], 1), (["IntroCrew"], 3), ([], 19), ([], 1), ([], 1),
    ];

    private CameraManager mCameraManager = null!;
    private HudManager mHudManager = null!;
    private LogicNau? mNau;
    private bool mHasHiddenMenu;

    /// <summary>A touch has cut the intro short in the last frame.</summary>
    private bool mHasTouchedKey;

    private float mTimeToSetNextText = 3.13f;
    private float mCurrentTime;
    private int mIntroTextNumber;

    /// <summary>Day, month, year and time of the log's entry.</summary>
    private string numero = "", mes = "", any = "", hora = "";

    private static TextModule Texts => TextModule.GetInstance();

    public override void Initialize()
    {
        base.Initialize();
        mCameraManager = CameraManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        mNau = World.FindFirst<LogicNau>();
        mHasTouchedKey = false;
        HudTextButtonSelectLevel.RemoveList();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        CalculateDate();
        mCameraManager.CameraSetZoomIngame(0);
        mTimeToSetNextText = 0;
    }

    /// <summary>Now, in a thousand years.</summary>
    public void CalculateDate()
    {
        var now = Time.Date;
        (numero, mes, any) = (TextModule.WriteDay(Texts.GetSelectedLanguage(), now.Day), GetMes($"{now.Month}"), $"{now.Year + 1000}");
        hora = now.ToString("HH:mm", CultureInfo.InvariantCulture);
    }

    /// <summary>The name of the month of that number, in the player's language.</summary>
    public static string GetMes(string mes) => int.TryParse(mes, out var month) && month is >= 1 and <= 12
        ? Texts.GetSelectedLanguageCulture().DateTimeFormat.GetMonthName(month)
        : "";

    public static string GetNextYear(string year) => $"{int.Parse(year, CultureInfo.InvariantCulture) + 1}";

    public void SetNextText()
    {
        if (mIntroTextNumber > ShowMenu)
            return;
        (var ids, mTimeToSetNextText) = sSteps[mIntroTextNumber];
        var line = string.Join('\n', ids.Select(static id => Texts.GetTranslatedText("Menu", id)));
        Write(IntroLine, string.Format(CultureInfo.InvariantCulture, line, numero, mes, any, hora));
        if (mIntroTextNumber == ShowMenu)
            SkipIntro();
        else
            mIntroTextNumber++;
    }

    public void SkipIntro()
    {
        if (mIntroTextNumber <= ShowMenu)
            Show(ShownByIntro);
    }

    public void ActivateAll() => Show(ShownAgain);

    public void DeactivateAll() => Array.ForEach(sEntries, mHudManager.DeactivateHudElement);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (SubState != LogicState.Idle)
            return currentState;
        if (!mHasHiddenMenu)
        {
            mHasHiddenMenu = true;
            DeactivateAll();
            Write(IntroLine, "");
        }
        UpdateIntro();
        if (mNau != null)
            mCameraManager.CameraSetPositionVector(mNau.Transform.Position + sCameraCenterDisplacement, true);
        return currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.subState == LogicState.Idle)
            (mIntroTextNumber, mCurrentTime, mHasHiddenMenu) = (0, 0, false);
    }

    private void UpdateIntro()
    {
        mHasTouchedKey = InputManager.GetInstance().mHasTouchedKey && !mHasTouchedKey && mIntroTextNumber <= ShowMenu;
        if (mHasTouchedKey)
        {
            mIntroTextNumber = LastPause;
            SetNextText();
        }
        else if (mCurrentTime > mTimeToSetNextText)
        {
            do
                SetNextText();
            while (mTimeToSetNextText == 0 && mIntroTextNumber <= ShowMenu);
            mCurrentTime = 0;
        }
        else
        {
            mCurrentTime += Time.Delta;
        }
    }

    private void Show(int step)
    {
        mIntroTextNumber = step;
        foreach (var entry in sEntries)
        {
            if (step == ShownByIntro || entry != NewLevelList)
                mHudManager.ActivateHudElement(entry);
        }
        mHudManager.DeactivateHudElement(IntroLine);
        var title = Texts.GetTranslatedText("Menu", "GameTitle");
        Write(Title, title.LastIndexOf(' ') is > 0 and var gap ? $"{title[..gap]}\n{title[(gap + 1)..]}" : title);
    }

    private void Write(string element, string text) => mHudManager.GetHudElement<HudText>(element)?.ForceText(text);
}
