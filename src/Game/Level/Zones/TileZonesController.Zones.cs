/*
 * Divides the walkable tiles into zones, then keeps track of which zones reach a breach or a
 * character. CalculateLevelTileZones floods the map, doors standing apart as zones of one tile;
 * doors and breaches then change links and lists, after which UpdateVoidStartPoints recounts.
 * UpdateZoneHasCharacter ages the zones and spreads presence along the links. Walks over the links
 * share IsChecked and mConnectedZones, so the marks must be cleared before a new search and the
 * list read before the next walk. In a level without a breach there are no zones, and the
 * questions about them answer no.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Rooms as the doors divide them. A door tile is a zone of its own, linked to its neighbours while open.</summary>
public sealed partial class TileZonesController
{
    private sealed class Zone
    {
        /// <summary>Mutual, each once.</summary>
        public readonly List<int> Linked = [];

        public readonly List<LogicVoidStartPoint> VoidStartPoints = [];

        /// <summary>Breaches in this zone and in all it is connected to.</summary>
        public int ConnectedVoidStartPoints;

        /// <summary>Since it, or a zone it is connected to, last held a character.</summary>
        public float SecondsWithoutCharacter;

        public bool IsChecked;
    }

    /// <summary>
    /// Index into mZones, so both are cleared together. A tile without an entry belongs to no zone.
    /// </summary>
    private readonly Dictionary<Tile, int> mTileZone = [];
    private readonly List<Zone> mZones = [];
    private readonly List<LogicInGame> mCharactersToUpdate = [];
    private readonly Stack<Tile> mTilesToFill = [];

    /// <summary>Zones that a walk over the links has come to, in that order.</summary>
    private readonly List<int> mConnectedZones = [];

    /// <summary>Only levels whose hull can break use zones.</summary>
    private bool mHasToUpdate;

    private bool mHasToManageAraneaHeat;

    public int mNumberOfZones => mZones.Count;

    public bool HasToManageAraneaHeat() => mHasToManageAraneaHeat;

    public void SetHasToManageAraneaHeat(bool aHasTo) => mHasToManageAraneaHeat = aHasTo;

    public void AddCharacterToUpdate(LogicInGame aCharacter)
    {
        if (!mCharactersToUpdate.Contains(aCharacter))
            mCharactersToUpdate.Add(aCharacter);
    }

    public void CalculateLevelTileZones()
    {
        mTileZone.Clear();
        mZones.Clear();
        mHasToUpdate = World.FindFirst<LogicVoidStartPoint>() is not null;
        if (!mHasToUpdate || mTileMapModule.GetTileMapGame() is not { } tileMap)
            return;
        for (var x = 0; x < tileMap.tileMapSizeX; x++)
        {
            for (var y = 0; y < tileMap.tileMapSizeY; y++)
            {
                var tile = tileMap.GetTile(x, y)!;
                // A tile that an earlier fill reached keeps its zone. A void tile may start a zone
                // though nobody can walk on it, but a fill does not enter such a tile from its
                // neighbours.
                if (TileHasZone(tile) || !(CanBeInZone(tile) || LogicVoidTile.sVoidTileInstances.ContainsKey(tile)))
                    continue;
                // Starts at the limit, so the zone counts as empty until a character enters:
                // TileZoneHasCharacter asks for strictly less.
                mZones.Add(new Zone { SecondsWithoutCharacter = LongestMemory });
                SetZoneAndExpandToNearTiles(tile, mZones.Count - 1);
            }
        }
    }

    private float LongestMemory => mGameManager.mMaxTimeAraneaCanDetectAfterCharactersLeaveRoom;

    public bool TileHasZone(Tile? aTile) => aTile is not null && mTileZone.ContainsKey(aTile);

    private static bool CanBeInZone(Tile aTile) => aTile.mIsWalkableNormal || aTile.mIsWalkableVoid;

    /// <summary>
    /// In a corridor of five tiles with a door on the third, scanned from the first, the fill gives
    /// tiles one and two zone 0 and stops at the door; the door becomes zone 1 by itself, and tiles
    /// four and five zone 2.
    /// </summary>
    private void SetZoneAndExpandToNearTiles(Tile aTile, int aZone)
    {
        mTileZone[aTile] = aZone;
        if (IsDoorTile(aTile))
            return;
        mTilesToFill.Push(aTile);
        while (mTilesToFill.TryPop(out var tile))
        {
            foreach (var side in sSides)
            {
                // TryAdd comes last, since it also claims the tile: a tile is pushed once, and one
                // of another zone is left alone.
                if (mTileMapModule.GetTile(tile, side) is not { } near || !CanBeInZone(near) || IsDoorTile(near)
                    || !mTileZone.TryAdd(near, aZone))
                {
                    continue;
                }
                mTilesToFill.Push(near);
            }
        }
    }

    private Zone? ZoneOf(Tile? aTile) => aTile is not null && mTileZone.TryGetValue(aTile, out var zone) ? mZones[zone] : null;

    /// <summary>
    /// Links stay mutual and without repeats; UnLinkZones relies on this, as it removes a single
    /// entry from either side.
    /// </summary>
    private void LinkZones(int aZone1, int aZone2)
    {
        if (aZone1 == aZone2 || mZones[aZone1].Linked.Contains(aZone2))
            return;
        mZones[aZone1].Linked.Add(aZone2);
        mZones[aZone2].Linked.Add(aZone1);
    }

    private void UnLinkZones(int aZone1, int aZone2)
    {
        mZones[aZone1].Linked.Remove(aZone2);
        mZones[aZone2].Linked.Remove(aZone1);
    }

    /// <summary>
    /// A missing or unwalkable tile, or one without a zone, is ignored, so callers can pass all the
    /// neighbours of a door, walls included.
    /// </summary>
    public void SetZonesLinked(bool aLinked, Tile? aTile1, Tile? aTile2)
    {
        if (aTile1 is null || aTile2 is null || !CanBeInZone(aTile1) || !CanBeInZone(aTile2)
            || !mTileZone.TryGetValue(aTile1, out var zone1) || !mTileZone.TryGetValue(aTile2, out var zone2))
        {
            return;
        }
        if (aLinked)
            LinkZones(zone1, zone2);
        else
            UnLinkZones(zone1, zone2);
    }

    private void LinkDoorZones(Tile aTile, bool aIsOpen)
    {
        SetZonesLinked(aIsOpen, aTile, mTileMapModule.GetTile(aTile, Orientation8.Down));
        SetZonesLinked(aIsOpen, aTile, mTileMapModule.GetTile(aTile, Orientation8.Up));
        SetZonesLinked(aIsOpen, aTile, mTileMapModule.GetTile(aTile, Orientation8.Left));
        SetZonesLinked(aIsOpen, aTile, mTileMapModule.GetTile(aTile, Orientation8.Right));
        if (aIsOpen && HasHeatOfCharacters && IsLivedInAround(aTile))
            LogicAraneaHeat.TryCreateNewAraneaHeat(aTile);
    }

    private bool HasHeatOfCharacters => mHasToManageAraneaHeat && mGameManager.mAraneaHeatMode == AraneaHeatMode.CharacterZone;

    /// <summary>
    /// Asks the neighbours too: links just made do not carry presence to the door's zone until the
    /// next UpdateZoneHasCharacter.
    /// </summary>
    private bool IsLivedInAround(Tile aTile)
    {
        if (TileZoneHasCharacter(aTile))
            return true;
        foreach (var side in sSides)
        {
            if (TileZoneHasCharacter(mTileMapModule.GetTile(aTile, side)))
                return true;
        }
        return false;
    }

    /// <summary>A closing door cuts its links. What an opening door links is up to the breaches.</summary>
    public void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (!mHasToUpdate || aIsOpen || aType is not (InGameType.Door or InGameType.SystemDoor))
            return;
        LinkDoorZones(aTile, false);
        // Zones cut off from a breach would keep their old count without this.
        UpdateVoidStartPoints();
    }

    public void ForceOpenDoorChange(Tile aTile)
    {
        LinkDoorZones(aTile, true);
        UpdateVoidStartPoints();
    }

    private void ResetLevelLinkedZones()
    {
        // Old links go first, as doors may have changed during play; each door then links or cuts
        // according to its default state, not its present one.
        foreach (var zone in mZones)
            zone.Linked.Clear();
        foreach (var door in World.FindAll<LogicDoor>())
            LinkAsAtStart(door);
        foreach (var door in World.FindAll<LogicSystemDoor>())
            LinkAsAtStart(door);
        // The breaches register anew in their own reset.
        foreach (var zone in mZones)
        {
            zone.SecondsWithoutCharacter = LongestMemory;
            zone.VoidStartPoints.Clear();
            zone.ConnectedVoidStartPoints = 0;
        }
    }

    private void LinkAsAtStart(LogicDoorBase aDoor)
    {
        if (GetTileOf(aDoor) is { } tile)
            LinkDoorZones(tile, !aDoor.mDefaultNotActivated);
    }

    public void AddConnectedVoidStartPoint(LogicVoidStartPoint aPoint, Tile aTile, bool aUpdateStartPoints)
    {
        if (!mHasToUpdate || ZoneOf(aTile) is not { } zone)
            return;
        if (!zone.VoidStartPoints.Contains(aPoint))
            zone.VoidStartPoints.Add(aPoint);
        UpdateVoidStartPoints();
    }

    public void RemoveConnectedVoidStartPoint(LogicVoidStartPoint aPoint, Tile aTile, bool aUpdateStartPoints)
    {
        if (mHasToUpdate && ZoneOf(aTile) is { } zone && zone.VoidStartPoints.Remove(aPoint))
            UpdateVoidStartPoints();
    }

    /// <summary>Counts anew how many breaches each zone reaches.</summary>
    public void UpdateVoidStartPoints()
    {
        ClearCheckedZones();
        // If zone 0 holds one breach, is linked to zone 1 with two, and zone 2 stands alone with
        // none, the walk from 0 gives both 0 and 1 the count 3. Zone 1 is then skipped as checked,
        // and zone 2 gets 0.
        for (var i = 0; i < mZones.Count; i++)
        {
            if (mZones[i].IsChecked)
                continue;
            var count = 0;
            FindConnectedZones(i);
            foreach (var zone in mConnectedZones)
                count += mZones[zone].VoidStartPoints.Count;
            foreach (var zone in mConnectedZones)
                mZones[zone].ConnectedVoidStartPoints = count;
        }
    }

    /// <summary>
    /// Reads the last count and walks no links, so whoever changes links through SetZonesLinked
    /// must call UpdateVoidStartPoints afterwards.
    /// </summary>
    public bool IsConnectedToOpenVoidStartPoint(Tile? aTile) => ZoneOf(aTile) is { ConnectedVoidStartPoints: > 0 };

    /// <summary>Every breach the tile's zone reaches, each once.</summary>
    public void FillConnectedOpenVoidStartPoints(Tile? aTile, List<LogicVoidStartPoint> rPoints)
    {
        rPoints.Clear();
        if (aTile is null || !mTileZone.TryGetValue(aTile, out var start))
            return;
        ClearCheckedZones();
        FindConnectedZones(start);
        foreach (var zone in mConnectedZones)
        {
            foreach (var point in mZones[zone].VoidStartPoints)
            {
                // A breach can be listed in two linked zones, as AddConnectedVoidStartPoint looks
                // for repeats only within one zone.
                if (!rPoints.Contains(point))
                    rPoints.Add(point);
            }
        }
    }

    public bool AreSameZonesOrLinked(Tile? aTile1, Tile? aTile2)
    {
        if (aTile1 is null || aTile2 is null
            || !mTileZone.TryGetValue(aTile1, out var zone1) || !mTileZone.TryGetValue(aTile2, out var zone2))
        {
            return false;
        }
        ClearCheckedZones();
        FindConnectedZones(zone1);
        // The walk marks its own start, so two tiles of one zone answer yes without a link.
        return mZones[zone2].IsChecked;
    }

    private void ClearCheckedZones()
    {
        foreach (var zone in mZones)
            zone.IsChecked = false;
    }

    /// <summary>Follows the links depth first to zones not checked yet.</summary>
    private void FindConnectedZones(int aZone)
    {
        mConnectedZones.Clear();
        Visit(aZone);

        void Visit(int zone)
        {
            // Marked before its links are followed, or two zones linked to each other would call
            // Visit without end.
            mZones[zone].IsChecked = true;
            mConnectedZones.Add(zone);
            foreach (var linked in mZones[zone].Linked)
            {
                if (!mZones[linked].IsChecked)
                    Visit(linked);
            }
        }
    }

    /// <summary>Somebody is there, in a connected zone, or left only a moment ago.</summary>
    public bool TileZoneHasCharacter(Tile? aTile) => ZoneOf(aTile) is { } zone && zone.SecondsWithoutCharacter < LongestMemory;

    private void UpdateZoneHasCharacter()
    {
        // Time is added first and presence sets it back to exactly 0, which the loop below takes
        // as the sign of an occupied zone. If the limit were 5 seconds, a zone left 4 seconds ago
        // would still count as lived in, and at 5 it no longer would.
        foreach (var zone in mZones)
            zone.SecondsWithoutCharacter += Time.Delta;
        foreach (var character in mCharactersToUpdate)
        {
            if (character.IsDead() || character.GetCurrentTile() is not { } tile || ZoneOf(tile) is not { } zone)
                continue;
            zone.SecondsWithoutCharacter = 0;
            if (HasHeatOfCharacters)
                LogicAraneaHeat.TryCreateNewAraneaHeat(tile);
        }
        ClearCheckedZones();
        for (var i = 0; i < mZones.Count; i++)
        {
            if (mZones[i].SecondsWithoutCharacter > 0 || mZones[i].IsChecked)
                continue;
            FindConnectedZones(i);
            foreach (var zone in mConnectedZones)
                mZones[zone].SecondsWithoutCharacter = 0;
        }
    }
}
