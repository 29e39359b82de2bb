namespace NightShift.Engine.Tests;

public class DistanceFieldTests
{
    [Fact]
    public void Every_pixel_knows_its_way_to_the_nearest_mark()
    {
        const int width = 13, height = 9;
        (int X, int Y)[] marks = [(2, 1), (11, 3), (5, 8)];
        var field = Enumerable.Repeat(1e10f, width * height).ToArray();
        foreach (var (x, y) in marks)
            field[y * width + x] = 0;
        DistanceField.Spread(field, width, height);
        for (var i = 0; i < field.Length; i++)
        {
            var (x, y) = (i % width, i / width);
            Assert.Equal(marks.Min(m => (m.X - x) * (m.X - x) + (m.Y - y) * (m.Y - y)), field[i], 0.01f);
        }
    }
}
