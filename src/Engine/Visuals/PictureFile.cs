namespace NightShift.Engine;

/// <summary>Where a texture's picture lies: a PNG file, or a page that starts somewhere in the file of an atlas.</summary>
internal sealed record PictureFile(string Path, long? PageStart = null);
