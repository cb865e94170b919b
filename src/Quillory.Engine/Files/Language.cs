namespace Quillory.Engine.Files;

/// <summary>A language the game can speak, named by its region.</summary>
/// <remarks><c>Fallback</c> is the code of the language that fills in for missing texts.</remarks>
public sealed record Language(string Code, string Name, string Culture, string? Fallback = null);
