using Quillory.Data;

namespace Quillory.Setup;

/// <summary>Lets a side choose its genius; the scene holds it under this type.</summary>
public interface ICharacterChoice
{
    /// <param name="OnSelected">Gets the chosen genius, which is taken from the free ones afterwards. Not called when the user gives up.</param>
    void Show(Action<CharacterData.CharacterName> OnSelected);
}
