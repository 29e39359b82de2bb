namespace NightShift.Game;

/// <summary>The face of Copy. Nothing in it jumps: each layer goes from look to look by a <see cref="Transition"/>.</summary>
public sealed class FaceSpriteControllerClon : FaceSpriteController
{
    private enum Mode { Idle, Down, Anger, Anger2, Meh }

    private enum Eyebrows { Idle, Down, Anger, High, Raised }

    private enum EyesMode { Idle, Down, Panic, Close, Entrecerrados }

    private enum Eyes { Idle, Left, Right }

    private enum Nose { Idle, Anger }

    private enum Necklace { Idle, On }

    private const int MOUTH = 1, EYES = 2, EYEBROWS = 3, NOSE = 4, NECKLACE = 5;

    private static readonly string[] sLayers = [Base, MouthLayer, EyesLayer, BrowsLayer, "nariz", "collar"];
    private static readonly string[] _prefixes = ["normal_", "bajo_", "enfado1_", "enfado2_", "meh_"];
    private static readonly string[] sBrows = [Idle, "bajas", "enfado", "altas", "sobera"];
    private static readonly string[] sGazes = [Idle, "izquierda", "derecha"];
    private static readonly string[] sNecklaces = [Hidden, "shiny"];

    private static readonly MouthTable _mouthBasic = new(
        $"{MouthTable.Keyboard()} ñ speakslow6 W speakslow3 E speakslow1", "speakslow1", Idle);

    private static readonly MouthTable _mouthMeh = new("""
        q speakfast1 w speakfast2 e speakfast3 r speakfast4 t speakfast5 y speakfast6 u speakfast7 i speakfast8 j speakfast9
        a speakfast10 s speakfast11 d speakfast12 f speakfast13 g speakfast14 h speakfast15 z speakfast16 x speakfast17 c speakfast18
        v speak1 b speak2 n speak3 m speak4 kE speakslow1 l speakslow2 ñW speakslow3 o speakslow4 p speakslow5
        """, "speakfast8", "speakslow4");

    private readonly Transition[] _trans = new Transition[sLayers.Length];
    private Mode _mode;
    private Eyebrows _eyebrows;
    private EyesMode _eyesMode;
    private Eyes _eyes;
    private Nose _nose;
    private Necklace _necklace;

    protected override void InitLayers()
    {
        mRespirationMax = 0.02f;
        AddLayers(sLayers);
    }

    public override void OnNewAnimationString()
    {
        (_mode, _eyebrows, _eyesMode) = (Mode.Idle, Eyebrows.Idle, EyesMode.Idle);
        (_eyes, _nose, _necklace) = (Eyes.Idle, Nose.Idle, Necklace.Idle);
        Array.Fill(_trans, Transition.Through(Idle));
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    _trans[MOUTH] = new Transition(FindMouth(_mode == Mode.Meh ? _mouthMeh : _mouthBasic, letter));
                    break;
                case '!': Switch(Mode.Anger2); break;
                case '=': Switch(Mode.Anger); break;
                case '?': Switch(Mode.Meh); break;
                case '_': Switch(Mode.Down); break;
                case ':': Force(Toggled(_eyebrows, Eyebrows.High)); break;
                case ';': Force(Toggled(_eyebrows, Eyebrows.Raised)); break;
                case '·': Force(Toggled(_eyebrows, Eyebrows.Down)); break;
                case '$': Switch(EyesMode.Panic); break;
                case '%': Switch(EyesMode.Close); break;
                case '*': Switch(EyesMode.Entrecerrados); break;
                case '&': Switch(Eyes.Left); break;
                case '/': Switch(Eyes.Right); break;
                case '(' or '{': BlinkNecklace(); break;
                case ')' or '}': SwitchNecklace(); break;
                case '.': _trans[EYES] = Transition.Through("cerrados_f", sGazes[(int)_eyes]); break;
                case '>': break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
        UpdateTransitions();
    }

    private void UpdateTransitions()
    {
        for (var layer = 0; layer < sLayers.Length; layer++)
        {
            var step = _trans[layer].Next();
            if (_trans[layer].IsStopped)
                continue;
            var isHidden = layer is NOSE or NECKLACE && step.Animation == Idle;
            SetAnimation(sLayers[layer], isHidden ? Hidden : Prefix(layer) + step.Animation, step.Reversed);
        }
    }

    private string Prefix(int layer) => layer switch
    {
        MOUTH => _prefixes[(int)_mode],
        EYES => _eyesMode == EyesMode.Down ? "bajos_" : "frente_",
        _ => "",
    };

    /// <summary>A mood pulls brows, nose and eyes along.</summary>
    private void Switch(Mode mode)
    {
        _mode = Toggled(_mode, mode);
        switch (_mode)
        {
            case Mode.Idle:
                Force(Eyebrows.Idle);
                Force(Nose.Idle);
                Force(EyesMode.Idle);
                break;
            case Mode.Down:
                Force(EyesMode.Down);
                break;
            case Mode.Anger or Mode.Anger2:
                Force(Eyebrows.Anger);
                Force(Nose.Anger);
                break;
        }
    }

    private void Switch(EyesMode mode)
    {
        mode = Toggled(_eyesMode, mode);
        _trans[EYES] = (_eyesMode, mode) switch
        {
            (_, EyesMode.Panic) => Transition.Through("abiertos", "abiertos_f"),
            (_, EyesMode.Entrecerrados) => Transition.Through("entrecerrados_f"),
            (EyesMode.Panic, EyesMode.Close) => Transition.Through("-abiertos", "cerrados", "cerrados_f"),
            (EyesMode.Entrecerrados, EyesMode.Close) => Transition.Through("cerrados_f"),
            (_, EyesMode.Close) => Transition.Through("cerrados", "cerrados_f"),
            (EyesMode.Panic, _) => Transition.Through("-abiertos", Idle),
            _ => Transition.Through(Idle),
        };
        _eyesMode = mode;
    }

    private void Switch(Eyes gaze)
    {
        _eyes = Toggled(_eyes, gaze);
        ShowGaze();
    }

    private void ShowGaze() => _trans[EYES] = Transition.Through(sGazes[(int)_eyes]);

    private void Force(EyesMode mode)
    {
        if (_eyesMode == mode)
            return;
        _eyesMode = mode;
        ShowGaze();
    }

    /// <summary>They leave the way they came, arrive, and are held.</summary>
    private void Force(Eyebrows brows)
    {
        if (_eyebrows == brows)
            return;
        string[] leaving = _eyebrows == Eyebrows.Idle ? [] : ["-" + sBrows[(int)_eyebrows]];
        string[] arriving = brows == Eyebrows.Idle ? [Idle] : [sBrows[(int)brows], sBrows[(int)brows] + "_f"];
        _trans[EYEBROWS] = Transition.Through([.. leaving, .. arriving]);
        _eyebrows = brows;
    }

    private void Force(Nose nose)
    {
        if (_nose == nose)
            return;
        _nose = nose;
        _trans[NOSE] = Transition.Through(nose == Nose.Anger ? "enfado" : Hidden);
    }

    private void SwitchNecklace()
    {
        _necklace = Toggled(_necklace, Necklace.On);
        _trans[NECKLACE] = Transition.Through(sNecklaces[(int)_necklace]);
    }

    private void BlinkNecklace() =>
        _trans[NECKLACE] = Transition.Through(sNecklaces[(int)Toggled(_necklace, Necklace.On)], sNecklaces[(int)_necklace]);
}
