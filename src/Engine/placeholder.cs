namespace NightShift.Engine;
