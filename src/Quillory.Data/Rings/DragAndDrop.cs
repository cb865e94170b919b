using System.Numerics;

namespace Quillory.Data;

/// <summary>One draggable answer; it stays on its device.</summary>
public sealed class DragAndDrop
{
    /// <summary>The slot that the card stands in; -1 for none.</summary>
    public int Id = -1;
    /// <summary>The card's home.</summary>
    public Vector2 DefaultPosition;
    /// <summary>The card's right slot.</summary>
    public int AnswerId = -1;

    public bool IsCorrect => Id == AnswerId;
}
