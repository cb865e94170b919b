namespace Quillory.Shell;

/// <summary>Covers the screen while something loads; the scene holds it under this type.</summary>
public interface ILoadingOverlay
{
    bool IsVisible { get; }
    void Show();
    void Hide();
}
