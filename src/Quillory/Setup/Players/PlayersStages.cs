/*
 * Builds scenes that show the setup's player and team screens with made-up records: selection
 * cards, statistics cards, the home page, the editors and the photo gallery. Each method marked
 * Stage calls AddModels, directly or by way of Gallery, before it shows its views. Family and Team
 * supply the records, while Cards, Page, Editor, Gallery and TeamEditor hold the steps that
 * several stages share. The order counts: selections and new records go into the models before the
 * view that reads them appears.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

internal static class PlayersStages
{
    /// <summary>
    /// The callbacks given to Init do nothing, so no stage reacts to what the models report through
    /// them. The PlayersModel is returned so that a stage can select or create a record in the same
    /// statement.
    /// </summary>
    private static PlayersModel AddModels(Scene scene, string language = "UK")
    {
        OfflineServices.AddTo(scene);
        scene.Get<Localisation>().CurrentLanguage = language;
        scene.Get<GameSetupModel>().Init(_ => { }, (_, _) => { });
        var players = scene.Get<PlayersModel>();
        players.Init(_ => { }, (_, _) => { });
        // Somebody has a picture.
        if (scene.Get<PictureLibrary>()["Genius/heads/quenby.png"] is { } photo)
            PlayersModel.PlayersImageCache.Set("photo", photo);
        return players;
    }

    /// <summary>
    /// A photo of "photo" is the key under which AddModels caches a picture; the default is an
    /// empty path.
    /// </summary>
    private static PlayerData Player(int id, string name, AgeLevel.Age age, string photo = "") =>
        new() { PlayerId = $"{id}", FirstName = name, DisplayName = name, Age = age, ProfilePicturePath = photo };

    /// <summary>
    /// Every call makes new records, so a stage may change characters or statistics without
    /// touching another stage. The ids run from 1 to 5 in list order, which EditTeam relies on.
    /// </summary>
    private static PlayerData[] Family() =>
    [
        Player(1, "Oma", AgeLevel.Age.ADULT, "photo"), Player(2, "Maximilian-Alexa", AgeLevel.Age.JUNIOR),
        Player(3, "Jo", AgeLevel.Age.TEEN, "photo"), Player(4, "Friederike", AgeLevel.Age.ADULT), Player(5, "Wolfgang-Wilhelm", AgeLevel.Age.UNKNOWN),
    ];

    /// <summary>
    /// Without members TeamPlayers is an empty list, not null.
    /// </summary>
    private static TeamInfoData Team(int id, string name, params PlayerData[] members) => new()
    {
        Id = id, TeamName = name, DisplayName = name,
        TeamPlayers = [.. members.Select(member => new TeamMembersData { PlayerData = member })],
    };

    /// <summary>A row as the setup shows it.</summary>
    private sealed class Cards(Func<Node> prototype, params object[] sides) : UIView
    {
        protected override Node Backdrop() => new NightSky();

        protected override Node Layout()
        {
            var list = new UIList(new Row(32), prototype);
            list.Populate(sides);
            return list.High(952).Across(0.5f);
        }
    }

    [Stage] static void SetupPlayers(Scene scene)
    {
        AddModels(scene);
        var setup = scene.Get<GameSetupController>();
        setup.SetPlayersType(Players.Type.Individual);
        var family = Family();
        // Zip stops at the shorter list, so only the first three players enter the game. The
        // second goes in without a genius, which makes its card ask for one.
        foreach (var (player, genius) in family.Zip([CharacterData.CharacterName.Brastow, CharacterData.CharacterName.Unselected, CharacterData.CharacterName.Zelvina]))
        {
            player.CharacterName = genius;
            setup.SelectPlayer(player);
        }
        // Shown last, because a card looks up its stored side while it is initialised. The fourth
        // player was not selected above and so appears as not chosen.
        scene.Show(new Cards(() => new UIPlayerCardCell { AspectRatioFactor = 1.05f }, [.. family.Take(4)]), new PopupOverlayView());
    }

    [Stage] static void SetupTeams(Scene scene)
    {
        AddModels(scene, "DE");
        var setup = scene.Get<GameSetupController>();
        setup.SetPlayersType(Players.Type.Team);
        var family = Family();
        // The ranges give two, four, no and three members; family[1..4] is the players with ids 2,
        // 3 and 4.
        var teams = new[] { Team(1, "Die Unschlagbaren", family[..2]), Team(2, "WWWWWWWWWWWWWWWWWW", family[..4]), Team(3, "Leer"), Team(4, "Drei", family[1..4]) };
        teams[0].CharacterName = CharacterData.CharacterName.Tamsk;
        setup.SelectTeam(teams[0]);
        // This team is in the game but has no character, unlike the first; the last two teams stay
        // outside.
        setup.SelectTeam(teams[1]);
        scene.Show(new Cards(() => new UITeamCardCell { AspectRatioFactor = 1.15f }, teams), new PopupOverlayView());
    }

    [Stage] static void PlayerCards(Scene scene)
    {
        AddModels(scene, "DE");
        var family = Family();
        // Three places for five players: the fourth card gets no statistics and shows its notice
        // instead. Places 1, 2 and 5 mean 3, 6 and 15 games with 2 wins each, so 66, 33 and 13
        // percent, and the last has no medal.
        foreach (var (player, place) in family.Zip([1, 2, 5]))
            player.PlayerStatsData = new PlayerStatsData { GamePlayed = 3 * place, Wins = 2, Position = place };
        scene.Show(new Cards(() => new UIPlayerCard(), [.. family.Take(4)]));
    }

    /// <summary>
    /// Fills the page directly with the given records instead of waiting for the controller's
    /// answer.
    /// </summary>
    private static void Page(Scene scene, params IEnumerable<PlayerData> players)
    {
        var page = new PlayersView();
        // The tabs must hold the same page instance that is shown and filled below.
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = new HomeRegisteredView(), [TabMenu.Tab.GENIUSES] = new GeniusesView(), [TabMenu.Tab.PLAYERS] = page });
        scene.Show(page);
        // Comes after Show, since the card rows it fills exist only once the page has been laid
        // out. It may raise the alert about long names, which is then hidden.
        page.ShowPlayers([.. players]);
        ((ModalView)scene.Get<IAlerts>()).Hide();
    }

    [Stage] static void PlayersPage(Scene scene)
    {
        AddModels(scene, "DE");
        var family = Family();
        foreach (var (player, place) in family.Zip([1, 2, 5]))
            player.PlayerStatsData = new PlayerStatsData { GamePlayed = 3 * place, Wins = 2, Position = place };
        Page(scene, family);
    }

    [Stage] static void PlayersPageNew(Scene scene)
    {
        AddModels(scene);
        // Family sets no statistics, so the only card shows a player without games.
        Page(scene, Family().Take(1));
    }

    /// <summary>In letters that only the machine's own fonts have.</summary>
    [Stage] static void PlayersPageElsewhere(Scene scene)
    {
        AddModels(scene);
        // Select counts from zero, so place + 1 gives the ids 1 to 4.
        Page(scene, new[] { "דנה כהן", "ليلى", "さくら", "สมชาย" }.Select((name, place) => Player(place + 1, name, AgeLevel.Age.TEEN)));
    }

    [Stage] static void TeamCards(Scene scene)
    {
        AddModels(scene);
        var family = Family();
        var teams = new[] { Team(1, "The Unbeatables", family[..2]), Team(2, "WWWWWWWWWWWWWWWWWW", family[..4]), Team(3, "Empty"), Team(4, "Three", family[1..4]) };
        // The places are deliberately out of order: 3, 1 and 5 go to the first three teams, the
        // one without members included. The fourth gets no statistics.
        foreach (var (team, place) in teams.Zip([3, 1, 5]))
            team.TeamStatsData = new PlayerStatsData { GamePlayed = 3 * place, Wins = 2, Position = place };
        scene.Show(new Cards(() => new UITeamCard(), teams));
    }

    private static EditProfileView Editor(Scene scene) => scene.Show(new EditProfileView { HomeView = new HomeRegisteredView() }, new PopupOverlayView());

    [Stage] static void EditProfile(Scene scene)
    {
        // The record is selected before the editor is shown, so that the model already holds it
        // when the view appears.
        AddModels(scene).SelectPlayer(new() { FirstName = "Theodora", LastName = "Featherstonehaugh", Age = AgeLevel.Age.TEEN, AddExtraTime = true, ProfilePicturePath = "photo" });
        Editor(scene);
    }

    [Stage] static void EditProfileRefused(Scene scene)
    {
        AddModels(scene, "DE").CreateNewPlayer();
        // Saves at once, while the new player is still as CreateNewPlayer left it.
        Editor(scene).ButtonSaveTapped();
        ((ModalView)scene.Get<IAlerts>()).Hide();
    }

    /// <summary>
    /// Shows the gallery above the home view and opens it with a callback that ignores the chosen
    /// picture. The gallery is returned for stages that go on to operate it.
    /// </summary>
    private static PhotoGalleryView Gallery(Scene scene, string folder, string language = "UK", bool fromCamera = false)
    {
        AddModels(scene, language);
        var gallery = new PhotoGalleryView { Folder = folder };
        scene.Show(new HomeRegisteredView(), gallery);
        gallery.Choose(fromCamera, _ => { });
        return gallery;
    }

    [Stage] static void PhotoGallery(Scene scene) => Gallery(scene, Path.Join(Assets.FindFolder(), "Genius"));
    [Stage] static void PhotoGalleryEmpty(Scene scene) => Gallery(scene, "/home/friederike/Bilder", "DE");

    [Stage] static void PhotoCropping(Scene scene)
    {
        var gallery = Gallery(scene, Path.Join(Assets.FindFolder(), "Genius"));
        // Waits half a second before tapping the first button named Photo. First throws if there
        // is none by then.
        scene.Root.After(0.5f, () => gallery.FindBelow<UIButton>().First(button => button.Name == "Photo").onClickEvent!());
    }

    [Stage] static void PhotoMirror(Scene scene)
    {
        // The camera is registered before Gallery calls Choose, which is told to start from the
        // camera.
        scene.Add<ICamera>(new StillCamera());
        Gallery(scene, "", "FR", fromCamera: true);
    }

    [Stage] static void PhotoCameraLost(Scene scene)
    {
        scene.Add<ICamera>(new StillCamera { State = CameraState.Lost });
        Gallery(scene, Path.Join(Assets.FindFolder(), "Genius"), "DE", fromCamera: true);
    }

    /// <summary>
    /// One home view serves both as the way back and as the player editor. Take accepts a number
    /// above five and then simply gives the whole family.
    /// </summary>
    private static void TeamEditor(Scene scene, int players)
    {
        var home = new HomeRegisteredView();
        var editor = scene.Show(new EditTeamView { HomeView = home, PlayerEditor = home });
        editor.Show([.. Family().Take(players)]);
    }

    [Stage] static void EditTeam(Scene scene)
    {
        // The ids 1 and 4 are those of Oma and Friederike, so the editor needs at least the first
        // four players to offer both.
        AddModels(scene).SelectTeam(new()
        {
            TeamName = "The Unbeatable Grandparents", TeamPlayers = [new() { UserChildId = 1 }, new() { UserChildId = 4 }],
        });
        TeamEditor(scene, players: 5);
    }

    [Stage] static void EditTeamRefused(Scene scene)
    {
        AddModels(scene, "DE").CreateNewTeam();
        TeamEditor(scene, players: 2);
        // TeamEditor returns nothing, so the view it showed is fetched from the scene.
        scene.Get<EditTeamView>().ButtonSaveTapped();
        ((ModalView)scene.Get<IAlerts>()).Hide();
    }
}
