using NightShift.Trials;

// The trial that kills the game starts this program anew.
if (args is [EndlessSaver.Word, var folder, var place])
    EndlessSaver.Run(folder, place);
