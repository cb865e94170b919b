using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A colour as it is stored and sent: {"r":249,"g":181,"b":11,"a":255}.</summary>
[method: JsonConstructor]
public readonly record struct Rgba(
    [property: JsonProperty("r")] byte R,
    [property: JsonProperty("g")] byte G,
    [property: JsonProperty("b")] byte B,
    [property: JsonProperty("a")] byte A = 255);
