namespace Cairnwake.ContentBuilder;

/// <summary>A mistake in an art file, with the place where it is.</summary>
public sealed class ArtException(string message) : Exception(message)
{
    public ArtException(string file, int line, string message) : this($"{file}:{line}: {message}") { }
}
