using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>What the cards of players and teams have in common with the empty places beside them.</summary>
public static class SideCard
{
    public const float Width = 460;

    /// <summary>Below keys that stand on the paper of a card.</summary>
    internal static readonly Shadow KeyShadow = new(Palette.Ink.WithAlpha(0x30), 12, 6);

    internal static IconButton Key(string icon, string name, Action onTapped, float size) =>
        new(Scene.Current.Get<PictureLibrary>().Icon(icon), name, onTapped, ButtonLook.Paper, size) { Shadow = KeyShadow };

    public static string TermOf(AgeLevel.Age age) => age switch
    {
        AgeLevel.Age.JUNIOR => "Junior",
        AgeLevel.Age.TEEN => "Teen",
        AgeLevel.Age.ADULT => "Adult",
        _ => "Unknown",
    };
}
