using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Setup;

namespace Quillory.Questions;

internal static class PlayerPictures
{
    /// <summary>As many people as a team has.</summary>
    public const int Most = 4;

    /// <summary>How many people to show. None when nobody has a picture: then their genius stands for them.</summary>
    public static int People(this Player player) =>
        player.ProfilePictures is { } paths && paths.Exists(path => path is { Length: > 0 }) ? Math.Min(paths.Count, Most) : 0;

    /// <summary>Shows the picture of one of the side's people, and keeps it with the side.</summary>
    /// <param name="instead">For who has none; a silhouette without it.</param>
    public static void Load(this PlayerFace face, Player player, int person, Picture? instead = null)
    {
        var path = player.ProfilePictures is { } paths && person < paths.Count ? paths[person] : null;
        face.Load(path, picture =>
        {
            if (picture is not null && person < player.ProfileSprites.Length)
                player.ProfileSprites[person] = picture;
            else if (picture is null && instead is not null)
                face.Take(instead);
        });
    }
}
