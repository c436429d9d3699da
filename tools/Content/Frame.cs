namespace ContentTool;

/// <summary>A command of this tool. Any class here that implements it is offered.</summary>
public interface ICommand
{
    string Name { get; }
    string About { get; }

    /// <summary>Answers the program's exit code.</summary>
    int Run(string[] args);
}

/// <summary>One rule that all content must keep. Any class here that implements it is checked.</summary>
public interface IContentRule
{
    /// <summary>What it looks at, in a few words; with counts where they say something.</summary>
    string About { get; }

    IEnumerable<Problem> Check();
}

/// <summary>Something wrong in the content: the file, where in it (a row, line or column), and what.</summary>
public sealed record Problem(string File, string Where, string What);

static class Find
{
    /// <summary>One of each class of this program that can be used as <typeparamref name="T"/>.</summary>
    public static IEnumerable<T> All<T>() =>
        from type in typeof(Find).Assembly.GetTypes()
        where type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T))
        orderby type.Name
        select (T)Activator.CreateInstance(type)!;
}
