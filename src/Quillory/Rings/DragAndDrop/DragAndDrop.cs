using System.Numerics;

namespace Quillory.Rings;

/// <summary>Where a card stands, and where it should.</summary>
public sealed class DragAndDrop
{
    /// <summary>The slot; -1 for none.</summary>
    public int Id { get; set; } = -1;

    /// <summary>The card's own place, from the middle of the board.</summary>
    public Vector2 DefaultPosition { get; set; }

    /// <summary>The slot that is right for it.</summary>
    public int AnswerId { get; set; } = -1;

    public bool IsCorrect => Id == AnswerId;
}
