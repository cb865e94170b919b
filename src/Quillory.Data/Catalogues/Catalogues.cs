namespace Quillory.Data;

/// <summary>The tables that ship with the game, each as assets/catalogues/(type name).json.</summary>
/// <remarks>Pictures, clips and effects stand in them as paths below assets/.</remarks>
public static class Catalogues
{
    /// <summary>The file of one catalogue, below assets/.</summary>
    public static string PathOf<T>() => $"catalogues/{typeof(T).Name}.json";

    public static T Read<T>(string json) => Serialization.DeserializeObject<T>(json);
}
