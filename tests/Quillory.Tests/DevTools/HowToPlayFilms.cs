using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.DevTools;

/// <summary>Films the how-to-play videos in the running game, picture by picture; content/media/how-to-play/film turns them into clips. Runs only when asked for.</summary>
public sealed class HowToPlayFilms
{
    private const int FramesPerPicture = 3;
    private const float BandHeight = 384;

    private string name = "";
    private AppTable table = null!;
    private AppSeat seat = null!;
    private Text caption = null!;
    private Box finger = null!;
    private int pictures;

    [Theory(Explicit = true)]
    [InlineData("en", "UK", "Roll your die, move your piece, and tap the category where you land.", "Everybody hears what comes next.", "Read the question aloud, and answer before the time runs out.", "Right? Then you go on.", "Wrong? Then the next player has the turn.")]
    [InlineData("de", "DE", "Würfelt, zieht eure Figur und tippt auf die Kategorie, auf der ihr landet.", "Alle hören, was jetzt kommt.", "Lest die Frage laut vor und antwortet, bevor die Zeit um ist.", "Richtig? Dann spielt ihr weiter.", "Falsch? Dann sind die Nächsten dran.")]
    [InlineData("fr", "FR", "Lancez le dé, avancez et touchez la catégorie où vous arrivez.", "Tout le monde entend la suite.", "Lisez la question à voix haute et répondez à temps.", "Juste ? Vous continuez.", "Faux ? Au joueur suivant.")]
    [InlineData("it", "IT", "Tirate il dado, muovete e toccate la categoria dove arrivate.", "Tutti sentono che cosa arriva.", "Leggete la domanda ad alta voce e rispondete in tempo.", "Giusto? Allora continuate.", "Sbagliato? Tocca a un altro.")]
    [InlineData("es", "ES", "Tirad el dado, moved la ficha y tocad la categoría en la que caéis.", "Todos oyen lo que viene.", "Leed la pregunta en voz alta y responded a tiempo.", "¿Bien? Entonces seguís.", "¿Mal? Le toca al siguiente.")]
    [InlineData("nl", "NL", "Gooi, zet je pion en tik op de categorie waar je belandt.", "Iedereen hoort wat er komt.", "Lees de vraag hardop voor en antwoord op tijd.", "Goed? Dan ga je door.", "Fout? Dan is de volgende aan de beurt.")]
    public async Task Turn(string language, string region, string choose, string listen, string answer, string result, string goOn)
    {
        await using var running = await Begin("turn-" + language, region);
        Say(choose, 4);
        Tap(seat.Game.Categories[0].Category);
        Until<QuestionIntroView>();
        Say(listen, 3.5f);
        Until<QuestionView>(isFilmed: false);
        Say(answer, 6);
        Tap(seat.Game.CurrentQuestion!.CorrectAnswer!);
        Say("", 2);
        table.Until(() => seat.Sees("Next"), atMost: 12, "The way on");
        Say(result, 3);
        caption.Value = goOn;
        Film(1.5f);
        Tap("Next");
        Film(3.5f);
    }

    [Theory(Explicit = true)]
    [InlineData("en", "UK", "On a ring space, a ring is waiting for you.", "Choose the category that you know best.", "Ring questions are trickier. Take a good look …", "… and lock in your answer.", "The ring is yours! Collect enough of them to reach the final round.")]
    [InlineData("de", "DE", "Auf einem Ringfeld wartet ein Ring auf euch.", "Nehmt die Kategorie, in der ihr euch am besten auskennt.", "Ringfragen sind kniffliger. Schaut genau hin …", "… und gebt eure Antwort ab.", "Der Ring gehört euch! Mit genug Ringen geht es in die Finalrunde.")]
    [InlineData("fr", "FR", "Sur une case anneau, un anneau vous attend.", "Prenez la catégorie que vous connaissez le mieux.", "Les questions anneau sont plus corsées. Regardez bien…", "… et validez votre réponse.", "L'anneau est à vous ! Avec assez d'anneaux, place à la grande finale.")]
    [InlineData("it", "IT", "Su una casella anello vi aspetta un anello.", "Scegliete la categoria che conoscete meglio.", "Le domande anello sono più difficili. Guardate bene…", "… e confermate la risposta.", "L'anello è vostro! Quando ne avete abbastanza, c'è il gran finale.")]
    [InlineData("es", "ES", "En una casilla de anillo os espera un anillo.", "Elegid la categoría que mejor conocéis.", "Las preguntas anillo tienen más miga. Mirad bien…", "… y confirmad la respuesta.", "¡El anillo es vuestro! Con bastantes anillos, llega la ronda final.")]
    [InlineData("nl", "NL", "Op een ringvak wacht een ring op jullie.", "Kies de categorie waar je het meest van weet.", "Ringvragen zijn lastiger. Kijk goed …", "… en zet je antwoord vast.", "De ring is van jullie! Met genoeg ringen volgt de finaleronde.")]
    public async Task Rings(string language, string region, string land, string choose, string look, string lockIn, string won)
    {
        await using var running = await Begin("rings-" + language, region);
        Say(land, 3);
        Tap("RingQuestion");
        Until<SelectRingQuestionView>();
        Say(choose, 3.5f);
        var rings = seat.Get<RingsModel>();
        rings.Force(RingType.SingleChoiceText);
        var model = rings.Models.First(model => model.Type == RingType.SingleChoiceText);
        Tap(seat.Game.Categories[2].Category);
        table.Until(() => model.HasRingData, atMost: 20, "The ring question");
        table.Advance(1.5);
        Say(look, 7);
        caption.Value = lockIn;
        var data = model.State!.RingData!;
        seat.Do(() => seat.Get<RingSingleChoiceTextController>().SelectAnswer(data.Options[data.Answer[0]]));
        Film(1.5f);
        Tap("LockIn");
        Film(2);
        caption.Value = won;
        Film(7);
    }

    private async Task<AppTable> Begin(string film, string region)
    {
        name = film;
        table = await AppTable.Start();
        seat = table.Seats[0];
        seat.Register();
        seat.SetUpGame(("Ada", "Adult", "Mirelda"), ("Ben", "Junior", "Fennick"));
        seat.Do(() => seat.Get<SettingsModel>().SetAppLanguage(region));
        table.Advance(3);
        seat.Tap("Button Play");
        seat.WaitFor<SelectQuestionView>(20);
        table.Advance(9);
        seat.Do(AddBand);
        table.Advance(0.5);
        return table;
    }

    /// <summary>The game gets a wide screen, and below it somebody explains.</summary>
    private void AddBand()
    {
        var scene = seat.Scene;
        scene.Get<UIStoryboard>().Fill(bottom: BandHeight);
        scene.Root.Add(new Box { Colour = Palette.Paper }.High(BandHeight).Across(0)).With(
            new Node { Clips = true }.Size(420, BandHeight - 10).At(0, 0, 40).With(
                new FigureNode(Figure.Load(scene.Get<Assets>().PathOf("Genius/Tamsk.json")!), "Idle").Size(400, 620).At(0.5f, 1, 0, -16)),
            caption = new Text(Fonts.PaperHead) { Align = TextAlign.Left, MinSize = 50, MaxSize = 84 }.Fill(500, 40, 80, 40));
        finger = scene.Root.Add(new Box { Colour = Palette.White.WithAlpha(0x90), Border = 12, BorderColour = Palette.Accent, Radius = 80, Alpha = 0, TakesTaps = false }.Size(160, 160).CentredAt(0, 1));
    }

    private void Say(string text, float seconds)
    {
        if (text.Length > 0)
            caption.Value = text;
        Film(seconds);
    }

    private void Film(float seconds)
    {
        for (var left = seconds * 60; left > 0; left -= FramesPerPicture)
        {
            table.Advance(FramesPerPicture / 60.0);
            seat.Device.SavePicture($"films/{name}/{++pictures:0000}");
        }
    }

    /// <summary>Shows where, and then taps there.</summary>
    private void Tap(string key)
    {
        var target = seat.Device.Find(key)!;
        var place = seat.Scene.Root.FromScreen(target.CentreOnScreen);
        seat.Do(() =>
        {
            finger.AnchoredPosition = new(place.X, -place.Y);
            finger.Scale = new(1.8f);
            finger.FadeTo(1, 0.2f);
            finger.ScaleTo(1, 0.4f).Ease(Ease.OutCubic);
        });
        Film(0.6f);
        seat.Device.Tap(target);
        seat.Do(() => finger.FadeTo(0, 0.25f));
        Film(0.5f);
    }

    private void Until<T>(bool isFilmed = true) where T : UIView
    {
        for (var left = 20f; !seat.Get<T>().InputActive; left -= 0.05f)
        {
            Assert.True(left > 0, typeof(T).Name);
            if (isFilmed)
                Film(0.05f);
            else
                table.Advance(0.05);
        }
    }
}
