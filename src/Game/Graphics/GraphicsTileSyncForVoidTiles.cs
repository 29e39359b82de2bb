namespace NightShift.Game;

/// <summary>For floor pieces that fly out of the ship: their depth can be shifted while they do.</summary>
public class GraphicsTileSyncForVoidTiles : GraphicsTileSync
{
    private float mZDisplacement;

    public override void Initialize()
    {
        base.Initialize();
        mZDisplacement = 0;
    }

    public void SetZDisplacement(float aDisplacement) => mZDisplacement = aDisplacement;

    public override float CalculateZOnFloor() => base.CalculateZOnFloor() + mZDisplacement;
}
