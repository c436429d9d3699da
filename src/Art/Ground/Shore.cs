namespace Art;

/// <summary>The colours of sea and beach where nothing names others.</summary>
static class Shore
{
    /// <summary>From deep to shallow, then foam.</summary>
    public static readonly string[] BlueSea = ["#2487C6", "#2E95D0", "#3AA7DB", "#46B7E2", "#6FD3EE", "#EAFBFF"];

    /// <summary>The beach and its shade.</summary>
    public static readonly string[] YellowSand = ["#F8E6B4", "#E6CA88"];
}
