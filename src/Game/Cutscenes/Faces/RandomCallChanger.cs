using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Gives one of at least two items so many times in a row, then another.</summary>
public sealed class RandomCallChanger<T>
{
    private readonly T[] _items;
    private readonly int _min;
    private readonly int _max;
    private int _counter;
    private int _change;
    private int _currItem;

    public RandomCallChanger(int aMin, int aMax, params T[] aItems)
    {
        (_min, _max, _items) = (Math.Max(aMin, 1), aMax + 1, aItems);
        Reset();
    }

    public T Next()
    {
        if (_counter == _change)
            Reset();
        _counter++;
        return _items[_currItem];
    }

    /// <summary>Begins the run of another item.</summary>
    public void Reset()
    {
        _counter = 0;
        var other = Dice.Range(0, _items.Length - 1);
        _currItem = other >= _currItem ? other + 1 : other;
        _change = Dice.Range(_min, _max);
    }
}
