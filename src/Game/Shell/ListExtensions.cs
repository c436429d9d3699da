namespace Game.Shell;

public static class ListExtensions
{
    /// <summary>Cuts the list to a length, or fills it up to it.</summary>
    public static void Resize<T>(this List<T> list, int size, T fill = default!)
    {
        if (list.Count > size) list.RemoveRange(size, list.Count - size);
        while (list.Count < size) list.Add(fill);
    }
}
