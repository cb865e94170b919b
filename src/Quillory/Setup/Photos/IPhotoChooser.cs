using Quillory.Engine.Drawing;

namespace Quillory.Setup;

/// <summary>Lets the user take a picture or pick one of the device's photos, and cut it to a square; the scene holds it under this type.</summary>
public interface IPhotoChooser
{
    /// <param name="onChosen">Not called when the user gives up.</param>
    void Choose(bool fromCamera, Action<PixelPicture> onChosen);
}
