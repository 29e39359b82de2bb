using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Base of every object placed in a level: characters, creatures, hazards, devices, effects and markers.
/// It binds the drawn part and the solid part, follows the grid, answers to hazards and takes part in every reset.
/// </summary>
public partial class LogicInGame : LogicComponent
{
    /// <summary>An object without a solid part; it is never counted as standing on a tile.</summary>
    public bool DoesNotNeedPhysics;

    /// <summary>Hazards and water streams pass this object by.</summary>
    public bool DoesNotNeedTables;

    public TileOccupyMode mTileOccupyMode;

    /// <summary>Faced after every reset.</summary>
    public Orientation8 InitialOrientation = Orientation8.Down;

    /// <summary>Art drawn facing the other way.</summary>
    public bool OrientationIsReversed;

    /// <summary>Degrees added to the art's turn.</summary>
    public float mGraphicsOrientationOffsetAngle;

    /// <summary>Scripts cannot address this object by its name.</summary>
    public bool DoNotRegisterLUA;

    public InGameType mType;

    /// <summary>Gone once this game event has happened.</summary>
    public string DeactivateIfGameEvent = "";

    /// <summary>Absent until this game event has happened.</summary>
    public string OnlyActivateIfGameEvent = "";

    /// <summary>Notices flood water.</summary>
    public bool mCanBeInsideWater;

    /// <summary>Wears a bubble under water.</summary>
    public bool mUseUnderWaterEffect;

    public bool mUpdateMyPath = true;

    public bool mCanWalkThroughVentilation;
    public bool mCanWalkThroughVoid;

    /// <summary>Is sucked out when the floor opens.</summary>
    public bool mAffectedByVoid;

    /// <summary>Its zone counts as lived in.</summary>
    public bool mCountsForZoneCharacters;

    /// <summary>Does not make the tile it stands on count as occupied.</summary>
    public bool mIgnoreOccupyTiles;

    public bool mIsInsideWaterTongue;
}
