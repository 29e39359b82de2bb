/*
 * Shares the mesh pieces found under this object among the configured groups and deals each a
 * mesh, a place and speeds. Initialize must run first: it scales the group counts to the level and
 * gives each group the next run of mGraphicsObjects, counting in lMaxObject. PreResetLevel and
 * AfterCrash then go through SetInitialState, which walks the groups in the same order so that a
 * piece meets its own group again. Pieces of groups that start disabled are the debris, which
 * ActivateStartsDisabledGroups switches on.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Deals the pieces of scenery below it out to groups of things that spin and drift outside the ship: shape, place and
/// speed, anew at every reset. A larger level gets more of them.
/// </summary>
public class GeneradorObjetosEspacio : LogicComponent
{
    /// <summary>Area of a level of usual size, in square world units.</summary>
    private const float UsualArea = 21218120;
    private const float GreatestScale = 2;

    public Material? materialDebajoNave;
    public Material? materialEncimaNave;
    public ObjectGroupParameters[] gruposDeObjetos = [];

    /// <summary>Use <see cref="escalaNivel"/> as it is, whatever the size of the level.</summary>
    public bool indicarEscalaManualmente;
    public float escalaNivel = 1;
    public EPerformance mPerformance;

    private readonly List<int> mListaParaRepartir = [];
    private readonly List<Vector2> mListaCuadrantes = [];
    private GraphicsObject[] mGraphicsObjects = [];
    private TileMapGame? mTileMapGame;
    /// <summary>
    /// Pieces below this index belong to a group; those from it onwards are spare.
    /// </summary>
    private int lMaxObject;

    public override void Initialize()
    {
        base.Initialize();
        mTileMapGame = World.FindFirst<TileMapGame>();
        // A level of twice the usual area gives 2, half of it 0.5. Without a tile map the value
        // set by hand stays.
        if (!indicarEscalaManualmente && mTileMapGame != null)
            escalaNivel = mTileMapGame.GetBounds().width * mTileMapGame.GetBounds().height / UsualArea;
        // The cap holds for a scale set by hand as well.
        escalaNivel = MathF.Min(escalaNivel, GreatestScale);

        // PictureOf casts to MeshRenderer, so pieces with another renderer or none must be left
        // out here.
        mGraphicsObjects = [.. GetComponentsInChildren<GraphicsObject>().Where(static piece => piece.GetRenderer() is MeshRenderer)];
        foreach (var piece in mGraphicsObjects)
        {
            piece.Transform.LocalPosition = Vector3.Zero;
            PictureOf(piece).Transform.LocalPosition = Vector3.Zero;
            piece.mPerformance = mPerformance;
            piece.CheckQuality();
        }
        lMaxObject = 0;
        for (var i = 0; i < gruposDeObjetos.Length; i++)
            SetUpGroup(gruposDeObjetos[i], i);
        // Equal means that no spare is left, as SetUpGroup stops at the end of the array.
        if (lMaxObject == mGraphicsObjects.Length)
            Log.Warning($" ERROR HAY DEMASIADOS OBJETOS EN EL GRUPO {Name}");
        foreach (var spare in mGraphicsObjects.AsSpan(lMaxObject))
        {
            spare.ConfigureGraphics.StartsDisabled = true;
            PictureOf(spare).SharedMaterial = materialDebajoNave;
        }
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        SetInitialState(false, false);
    }

    /// <summary>Something hit the ship: the debris flies.</summary>
    public void AfterCrash()
    {
        // Start speeds become the ordinary speeds and the fixed starting points are ignored, so
        // the pieces scatter over the level.
        SetInitialState(true, true);
        for (var i = 0; i < lMaxObject; i++)
            mGraphicsObjects[i].ResetLevel();
        ActivateStartsDisabledGroups();
    }

    /// <summary>Until the next reset.</summary>
    public void ActivateStartsDisabledGroups()
    {
        foreach (var piece in DealtDebris())
        {
            // It keeps its place once the scrolling of its layer is added again.
            var scroll = GraphicsTileSync.GetScrollDisplacement(piece.ConfigureGraphics.GraphicsZ);
            PictureOf(piece).Transform.Position -= scroll.ToVector3();
            piece.Reallocate();
            piece.Enable();
            piece.Owner.SetActive(true);
        }
    }

    /// <summary>The debris will fly in a direction between these, in degrees.</summary>
    public void UpdateAngles(float aMin, float aMax)
    {
        foreach (var piece in DealtDebris())
        {
            // Lasts until DealSpeeds deals a new angle at the next reset or crash.
            piece.ConfigureGraphics.DisplacementAngle = Dice.Range(aMin, aMax);
            piece.RecalculateDisplacementAngle();
        }
    }

    /// <summary>
    /// Take keeps the spares out: they are marked StartsDisabled too, but belong to no group.
    /// </summary>
    private IEnumerable<GraphicsObject> DealtDebris() =>
        mGraphicsObjects.Take(lMaxObject).Where(static piece => piece.ConfigureGraphics.StartsDisabled);

    private static MeshRenderer PictureOf(GraphicsObject piece) => (MeshRenderer)piece.GetRenderer()!;

    private void SetUpGroup(ObjectGroupParameters group, int index)
    {
        // The scaled count is written back into the group, where SetInitialState reads it. Halves
        // round to the even number: 5 at a scale of 0.5 gives 2, at 1.5 it gives 8.
        group.numero = (int)MathF.Round(escalaNivel * group.numero);
        if (group.deshabilitarGrupo)
            return;
        var isAbove = group.capa == ObjetosEspacioPosition.Encima;
        for (var i = 0; i < group.numero && lMaxObject < mGraphicsObjects.Length; i++)
        {
            var piece = mGraphicsObjects[lMaxObject++];
            PictureOf(piece).SharedMaterial = isAbove ? materialEncimaNave : materialDebajoNave;
            var c = piece.ConfigureGraphics;
            c.GraphicsZ = isAbove ? GraphicsZ.ENCIMA_NAVE_SCROLL_2 : GraphicsZ.DEBAJO_NAVE_SCROLL_1;
            c.EnableRotation = group.rotacion;
            // Aleatorio goes by the group's index, not by chance: pieces of groups 0, 2 and 4 turn
            // left, those of 1 and 3 do not.
            c.RotateLeft = group.direccionRotacion == RotationMode.TodosIzquierda
                || (group.direccionRotacion == RotationMode.Aleatorio && index % 2 == 0);
            c.EnableDisplacement = group.desplazamiento;
            c.HasStartSpeed = group.desplazamientoInicial;
            c.StartsDisabled = group.grupoEmpiezaDeshabilitado;
        }
    }

    private void SetInitialState(bool aAfterStartSpeed, bool aForceRandomPosition)
    {
        var next = 0;
        foreach (var group in gruposDeObjetos)
        {
            // Indices left over belong to the previous group's meshes and could lie outside this
            // group's array.
            mListaParaRepartir.Clear();
            mListaCuadrantes.Clear();
            // These conditions must match those in SetUpGroup, or next would drift and pieces
            // would get the values of another group.
            for (var i = 0; !group.deshabilitarGrupo && i < group.numero && next < lMaxObject; i++)
            {
                var piece = mGraphicsObjects[next++];
                DealSpeeds(group, piece.ConfigureGraphics, aAfterStartSpeed);
                PictureOf(piece).SharedMesh = GetNextMesh(group.tiposDeObjeto);
                PictureOf(piece).Transform.Position = GetStart(group, aForceRandomPosition);
                piece.RecalculateSpeeds();
                piece.Reallocate();
            }
        }
    }

    private static void DealSpeeds(ObjectGroupParameters group, CConfigureGraphics c, bool afterStart)
    {
        c.RotationSpeed = Pick(group.utilizarVelocidadRotacionFijas, group.velocidadRotacionMin, group.velocidadRotacionMax);
        c.DisplacementSpeed = Pick(
            group.utilizarVelocidadesDesplazamientoFijas, group.velocidadDesplazamientoMin, group.velocidadDesplazamientoMax);
        c.DisplacementAngle = Pick(
            group.utilizarAnguloDesplazamientoFijas, group.anguloDesplazamientoMin, group.anguloDesplazamientoMax);
        c.DisplacementStartSpeed = afterStart
            ? c.DisplacementSpeed
            : Dice.Range(group.velocidadDesplazamientoInicialMin, group.velocidadDesplazamientoInicialMax);
        c.DisplacementStartSpeedDisacceleration = Dice.Range(
            group.velocidadDesplazamientoInicialDesacceleracionMin, group.velocidadDesplazamientoInicialDesacceleracionMax);
    }

    private Vector3 GetStart(ObjectGroupParameters group, bool forceRandom)
    {
        // The variation is the full width of the spread: with 200, a Dice.Value of 0.25 shifts the
        // place by 50.
        if (group.posicionInicial is { } point && !forceRandom)
            return point.Transform.Position
                + new Vector3(group.variacionPosicionInicial * new Vector2(0.5f - Dice.Value, 0.5f - Dice.Value), 0);
        if (mTileMapGame == null)
            return Vector3.Zero;
        var bounds = mTileMapGame.GetBounds();
        // There are 60 cells either way, with more along the longer side. A level 6000 by 3000
        // gets 10 columns and 6 rows of cells 600 by 500.
        var (columns, rows) = bounds.width < bounds.height ? (6, 10) : (10, 6);
        var size = new Vector2(bounds.width / columns, bounds.height / rows);
        return new Vector3(GetSiguienteCuadrante(columns, rows, size) + size * new Vector2(Dice.Value, Dice.Value), 0);
    }

    // No shape and no part of the level comes again before all others had their turn.
    private Mesh? GetNextMesh(Mesh[] meshes)
    {
        if (meshes.Length == 0)
            return null;
        // Holds indices and is refilled when it runs out, so one shape can still end a round and
        // begin the next.
        if (mListaParaRepartir.Count == 0)
            mListaParaRepartir.AddRange(Enumerable.Range(0, meshes.Length));
        return meshes[TakeOne(mListaParaRepartir)];
    }

    private Vector2 GetSiguienteCuadrante(int columns, int rows, Vector2 size)
    {
        if (mListaCuadrantes.Count == 0)
        {
            var corner = mTileMapGame!.GetBounds().bottomLeft;
            // Goes column by column: with 6 rows, i = 13 is column 2, row 1.
            for (var i = 0; i < columns * rows; i++)
                mListaCuadrantes.Add(corner + size * new Vector2(i / rows, i % rows));
        }
        return TakeOne(mListaCuadrantes);
    }

    /// <summary>
    /// The list must not be empty; both callers refill it first. Removing what was drawn is what
    /// prevents a repeat within a round.
    /// </summary>
    private static T TakeOne<T>(List<T> deal)
    {
        var index = Dice.Range(0, deal.Count - 1);
        var taken = deal[index];
        deal.RemoveAt(index);
        return taken;
    }

    /// <summary>
    /// Fixed values win over the range, which counts only when their array is empty.
    /// </summary>
    private static float Pick(float[] fixedValues, float min, float max) =>
        fixedValues.Length > 0 ? fixedValues[Dice.Range(0, fixedValues.Length - 1)] : Dice.Range(min, max);
}
