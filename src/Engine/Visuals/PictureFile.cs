namespace NightShift.Engine;

/// <summary>
/// Where a texture's picture lies: a PNG file, or a page in the file of an atlas. There a bundle of pages starts at
/// <paramref name="PageStart"/>, and <paramref name="Skip"/> unpacked bytes of it come before this one.
/// </summary>
internal sealed record PictureFile(string Path, long? PageStart = null, int Skip = 0);
