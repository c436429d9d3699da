namespace Vantrex;

/// <summary>A record is delivered when its level is not above the one that is set.</summary>
public enum LogLevel { Off = 0, Fatal = 2, Error = 4, Warn = 8, Info = 16, Debug = 128, All = 255 }
