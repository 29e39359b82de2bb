/*
 * Plays a face with two poses, each with its own mouth, eyes and brows, over a shared base layer.
 * Read turns the characters of a sign into transitions, one slot per layer; UpdateTransitions then
 * moves them on and shows their current steps. Ducking and turning run as transitions of the base,
 * whose callbacks set the flags and hide or bring back the other layers. While such a movement
 * runs, signs are not read, but the transitions still advance. Once turned away, he reacts to '&'
 * alone, which turns him back.
 */
namespace NightShift.Game;

/// <summary>
/// The face of Biscuit. Upright and ducked he has a mouth, eyes and brows of his own; while he changes between the two or
/// turns his back, the base shows all of him.
/// </summary>
public sealed class FaceSpriteControllerRo : FaceSpriteController
{
    private enum Mode { Idle, Down }

    private enum Eyebrows { Idle, Anger, Flat }

    private enum Eyes { Idle, Idle2, Closed, HalfOpen, Anger, Surprise, Left, Right, Up, Down }

    private enum SubMode { Idle, Turn }

    /// <summary>
    /// Places in sLayers and _trans. Each pose takes three in a row, in the order mouth, eyes,
    /// brows: 1 to 3 upright, 4 to 6 ducked. EyesOfPose and BrowsOfPose count on that order.
    /// </summary>
    private const int BASE = 0, MOUTH_BASE1 = 1, MOUTH_BASE2 = 4;
    private const int LayersOfPose = MOUTH_BASE2 - MOUTH_BASE1;

    private static readonly string[] sLayers =
        [Base, "boca_base1", "ojos_base1", "cejas_base1", "boca_base2", "ojos_base2", "cejas_base2"];

    /// <summary>
    /// Indexed by Eyes, so both must keep the same order.
    /// </summary>
    private static readonly string[] sEyes =
        [Idle, "idle2", "cerrados", "entreabiertos", "enfado", "sorpresa", "izquierda", "derecha", "arriba", "abajo"];

    private static readonly MouthTable _mouthIdle = CreateMouths("speakslow7"), _mouthDown = CreateMouths("speakslow6");

    /// <summary>
    /// Runs parallel to sLayers: the transition at an index drives the layer of that index.
    /// </summary>
    private readonly Transition[] _trans = new Transition[sLayers.Length];
    private readonly RandomCallChanger<string> _eyesIdleChanger = new(5, 10, Idle, "idle2");
    private Mode _mode;
    private Eyebrows _eyebrows;
    private Eyes _eyes;
    private bool _turning;
    private bool _turned;
    private bool _ducking;

    /// <summary>His eyes wander by themselves.</summary>
    private bool _eyesIdle;

    private bool IsBase1 => _mode == Mode.Idle;

    /// <summary>
    /// Added when a step is shown, not when it is stored, so the tables and transitions need no
    /// names for each pose.
    /// </summary>
    private string Prefix => IsBase1 ? "base1_" : "base2_";

    private int MouthOfPose => IsBase1 ? MOUTH_BASE1 : MOUTH_BASE2;

    private int EyesOfPose => MouthOfPose + 1;

    private int BrowsOfPose => MouthOfPose + 2;

    protected override void InitLayers()
    {
        mRespirationMax = 0.02f;
        AddLayers(sLayers);
    }

    public override void OnNewAnimationString()
    {
        (_mode, _eyebrows, _eyes) = (Mode.Idle, Eyebrows.Idle, Eyes.Idle);
        Array.Clear(_trans);
        _turning = _turned = _ducking = false;
        _eyesIdle = true;
        // The mode has just been set to upright, so this hides the ducked layers.
        HideOtherPose();
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        // Letters and marks that arrive during a movement are dropped, not kept for later.
        if (!_turning && !_ducking)
            Read(aFace);
        UpdateTransitions();
    }

    private void Read(string face)
    {
        if (_turned)
        {
            if (face.Contains('&'))
                SwitchSubmode(SubMode.Idle);
            return;
        }
        for (var i = 0; i < face.Length; i++)
        {
            switch (face[i])
            {
                case var letter when char.IsLetter(letter):
                    _trans[MouthOfPose] = new Transition(FindMouth(IsBase1 ? _mouthIdle : _mouthDown, letter));
                    break;
                case '$': SwitchEyes(Eyes.Down); break;
                case '%': SwitchEyes(Eyes.Closed); break;
                case '?': SwitchEyes(Eyes.HalfOpen); break;
                // When he is ducked the guard fails, and '^' goes on to the common marks.
                case '^' when IsBase1: SwitchEyes(Eyes.Surprise); break;
                case '/': SwitchEyes(Eyes.Up); break;
                case '(' or '{': SwitchEyes(Eyes.Right); break;
                case ')' or '}': SwitchEyes(Eyes.Left); break;
                case '.': SetBlink(); break;
                case ':': SwitchEyebrows(Eyebrows.Anger); break;
                case ';': SwitchEyebrows(Eyebrows.Flat); break;
                case '&': SwitchSubmode(SubMode.Turn); break;
                case '_': ChangeMode(); break;
                // Does nothing by itself, but keeps '>' away from the common marks.
                case '>': break;
                default: ReadCommonMark(face, ref i); break;
            }
            // After '_' the other pose is the one he has just left, so this is asked anew for each
            // character.
            HideOtherPose();
        }
    }

    private void UpdateTransitions()
    {
        for (var layer = 0; layer < _trans.Length; layer++)
            _trans[layer].Next();
        // The base comes first because its step may start or end a movement. The flags tested next
        // then already hold for this sign, and no mouth or eyes are drawn over a turning body.
        ShowStep(BASE);
        if (_turning || _turned || _ducking)
            return;
        ShowStep(MouthOfPose);
        ShowStep(BrowsOfPose);
        ShowStep(EyesOfPose);
        // While the eyes wander, a running transition is replaced by the changer's next pick. A
        // blink thus shows the closed step and then goes on with that pick; a stopped transition
        // is left alone.
        if (_eyesIdle && !_trans[EyesOfPose].IsStopped)
            _trans[EyesOfPose] = Transition.Through(_eyesIdleChanger.Next());
    }

    private void ShowStep(int layer)
    {
        if (_trans[layer].IsStopped)
            return;
        var step = _trans[layer].Current;
        SetAnimation(sLayers[layer], Prefix + step.Animation, step.Reversed);
        step.OnEnter?.Invoke();
    }

    private void SwitchEyes(Eyes eyes) => SetEyes(Toggled(_eyes, eyes));

    private void SetEyes(Eyes eyes)
    {
        _eyes = eyes;
        _eyesIdle = eyes == Eyes.Idle;
        _trans[EyesOfPose] = Transition.Through(sEyes[(int)eyes]);
    }

    private void SetBlink()
    {
        // Closed eyes have nothing to blink with. Surprise can outlast a duck, and then the blink
        // is left out too, as ducked he cannot be given those eyes.
        if (_eyes != Eyes.Closed && (_eyes != Eyes.Surprise || IsBase1))
            _trans[EyesOfPose] = Transition.Through(sEyes[(int)Eyes.Closed], sEyes[(int)_eyes]);
    }

    private void SwitchEyebrows(Eyebrows brows)
    {
        brows = Toggled(_eyebrows, brows);
        // Picks the movement from the old brows to the new, followed by the picture that stays.
        // From Flat, ':' plays planas_uve and ends on uve_f; a second ':' plays -uve and ends on
        // Idle.
        _trans[BrowsOfPose] = (_eyebrows, brows) switch
        {
            (Eyebrows.Idle, Eyebrows.Anger) => Transition.Through("uve", "uve_f"),
            (Eyebrows.Idle, _) => Transition.Through("planas", "planas_f"),
            (Eyebrows.Flat, Eyebrows.Anger) => Transition.Through("planas_uve", "uve_f"),
            (Eyebrows.Flat, _) => Transition.Through("-planas", Idle),
            (_, Eyebrows.Flat) => Transition.Through("-planas_uve", "planas_f"),
            _ => Transition.Through("-uve", Idle),
        };
        _eyebrows = brows;
        // Uses SetEyes, not SwitchEyes, so that eyes already angry are not toggled off. When the
        // anger ends, the eyes stay until another mark or movement changes them.
        if (brows == Eyebrows.Anger)
            SetEyes(Eyes.Anger);
    }

    private void ChangeMode()
    {
        // Changed before the movement starts, so Prefix already names the new pose: going down
        // shows base2_cambio and then base2_idle.
        _mode = Toggled(_mode, Mode.Down);
        _trans[BASE] = new Transition(new("cambio", false, OnDucking), new(Idle, false, OnEndDucking));
    }

    private void OnDucking()
    {
        _ducking = true;
        HideAllButBase();
    }

    private void OnEndDucking()
    {
        _ducking = false;
        IdleAllButBase();
    }

    private void SwitchSubmode(SubMode submode)
    {
        var away = submode == SubMode.Turn;
        // Turning away plays giro and stays on girado; turning back plays giro in reverse and ends
        // on Idle.
        _trans[BASE] = new Transition(new("giro", !away, OnTurning), new(away ? "girado" : Idle, false, () => OnEndTurning(away)));
    }

    private void OnTurning()
    {
        _turning = true;
        HideAllButBase();
    }

    private void OnEndTurning(bool keepTurned)
    {
        (_turning, _turned) = (false, keepTurned);
        // With his back turned the layers hidden by OnTurning stay hidden, as the base shows all
        // of him.
        if (!keepTurned)
            IdleAllButBase();
    }

    private void IdleAllButBase()
    {
        _eyesIdle = true;
        _eyesIdleChanger.Reset();
        SetPose(MouthOfPose, Prefix + Idle);
        HideOtherPose();
    }

    private void HideAllButBase()
    {
        SetPose(MOUTH_BASE1, Hidden);
        SetPose(MOUTH_BASE2, Hidden);
    }

    private void HideOtherPose() => SetPose(IsBase1 ? MOUTH_BASE2 : MOUTH_BASE1, Hidden);

    private void SetPose(int firstLayer, string animation)
    {
        // Needs firstLayer to be the mouth of a pose: 4 plus 3 just reaches the seven names, and a
        // later start would be out of range.
        foreach (var layer in sLayers.AsSpan(firstLayer, LayersOfPose))
            SetAnimation(layer, animation);
    }

    private static MouthTable CreateMouths(string slowest) =>
        new($"{MouthTable.Keyboard()} ñ {slowest} W idle_triste E idle2 R idle3", "speakslow1", Idle);
}
