/*
 * Sets up sample screens for the turn overlay, the player footer and the letter particles, each
 * marked with the moment for its picture. All stages but Letters go through Open, which prepares a
 * sample game and its first player, shows a Turn screen and starts the overlay's animation. They
 * differ in the player's data, the language and the PictureAfter value.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Questions;

internal static class DisplayStages
{
    /// <summary>A screen with nothing but whose turn it is.</summary>
    private sealed class Turn : UIView
    {
        public UIUserFooter Footer { get; } = new();
        public UINewTurnOverlay Overlay { get; } = new();

        protected override Node Backdrop() => new NightSky();

        protected override Node Layout()
        {
            Overlay.Target = Footer;
            return new Node(Footer.High(UIUserFooter.Depth).Across(0, 48, 48, 40), Overlay);
        }
    }

    private static void Open(Scene scene, Action<Player>? change = null, Players.Type type = Players.Type.Individual)
    {
        var game = new SampleGame(scene, rings: 6).Data;
        // Team refers to this picture by the same key, "photo", so the two names must stay alike.
        scene.Get<PlayersImageCache>().Set("photo", scene.Get<Engine.Drawing.PictureLibrary>()["Genius/heads/quenby.png"]!);
        var player = game.Players[0];
        player.ProfilePictures = [""];
        // Runs after the default picture list is set, so it can replace it, and before the footer
        // and the overlay receive the player.
        change?.Invoke(player);
        var screen = scene.Show(new Turn());
        screen.Footer.Init(player, game.TargetedRings);
        screen.Overlay.PlayAnimation(player, scene.Get<AudioController>(), type);
    }

    private static void Team(Player side)
    {
        side.Name = "Die Unschlagbaren Vier";
        side.ProfilePictures = ["photo", "", "photo", ""];
    }

    [Stage(PictureAfter = 3)] static void YourTurn(Scene scene) => Open(scene);
    [Stage(PictureAfter = 5.45f)] static void YourTurnLands(Scene scene) => Open(scene, Team, Players.Type.Team);
    /// <summary>
    /// Same scene as YourTurn, only pictured later: at 7 instead of 3.
    /// </summary>
    [Stage(PictureAfter = 7)] static void Footer(Scene scene) => Open(scene);
    [Stage(PictureAfter = 7)] static void FooterOfATeam(Scene scene) => Open(scene, Team, Players.Type.Team);

    [Stage(PictureAfter = 0.25f)]
    static void Letters(Scene scene)
    {
        var text = scene.Root.Add(new Text(Shell.Fonts.Title, "Which planet has the most moons?"));
        var sparks = scene.Root.Add(new TextParticle(text));
        sparks.Init();
        sparks.Play();
    }

    [Stage(PictureAfter = 3.5f)]
    static void YourTurnTeam(Scene scene)
    {
        // Set before Open, so that the language is already in place when the screen is built.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, Team, Players.Type.Team);
    }
}
