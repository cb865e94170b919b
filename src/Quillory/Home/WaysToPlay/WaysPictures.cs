/*
 * Composes still scenes from plain boxes, figures and framed screen pictures. Each stage calls
 * Show, directly or through Room, Kitchen or Train, which lays a two-colour background and in it
 * an area of 2048 by 1536 for the things it is given. Positions in that area count from its lower
 * left corner, with y upwards. The order of the arguments is the depth: what comes later covers
 * what came before, so moving an argument changes who stands in front of what.
 */
using Quillory.DevTools;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Home;

/// <summary>The pictures of the ways to play, made of the game's own screens and geniuses. assets/ways/README.md says how they get from here to there.</summary>
internal static class WaysPictures
{
    private static readonly SKColor Wood = new(0xB9, 0x70, 0x45), WoodBelow = new(0x7E, 0x43, 0x2C), Case = new(0x14, 0x0F, 0x2B), Sofa = new(0xE8, 0x6A, 0x6F), SofaBelow = new(0xB9, 0x42, 0x58),
        Keyboard = new(0xC9, 0xC3, 0xE6), KeyboardBelow = new(0x8F, 0x86, 0xBC);

    [Stage] static void Tv1(Scene scene) => Room(scene, Television(scene, "choice"), Floor(), Couch(),
        Genius(scene, "Zelvina", 360, 0, 620), Genius(scene, "Pasko", 800, 0, 620), Genius(scene, "Renwy", 1250, 0, 620), Genius(scene, "Lunor", 1690, 0, 620));

    [Stage] static void Tv2(Scene scene) => Room(scene, Television(scene, "intro"), Floor(),
        Genius(scene, "Fennick", 1760, 40, 980), Laptop(scene, "pad", 760, 430, 1180));

    [Stage] static void Tv3(Scene scene) => Room(scene, Television(scene, "standings"), Floor(), Couch(),
        Genius(scene, "Pasko", 420, 120, 760, "Winning"), Genius(scene, "Zelvina", 1030, 120, 760, "Winning"), Genius(scene, "Ashlow", 1640, 120, 760, "Winning"));

    /// <summary>
    /// The figures come before the table, which hides what is below its upper edge: that edge is at
    /// 660 and the figures stand at 640, so the lowest 20 are covered.
    /// </summary>
    [Stage] static void Table1(Scene scene) => Kitchen(scene,
        Genius(scene, "Tamsk", 300, 640, 760), Genius(scene, "Quenby", 780, 640, 760), Genius(scene, "Brastow", 1270, 640, 760), Genius(scene, "Mirelda", 1750, 640, 760),
        Table(), Laptop(scene, "board", 1024, 450, 1050));

    [Stage] static void Table2(Scene scene) => Kitchen(scene, Table(1500), Laptop(scene, "board", 1024, 800, 1500));

    [Stage] static void Table3(Scene scene) => Kitchen(scene,
        Genius(scene, "Quenby", 330, 560, 900, "Winning"), Genius(scene, "Tamsk", 1720, 560, 900, "Winning"), Table(), Laptop(scene, "winner", 1024, 690, 1100));

    /// <summary>
    /// The sky of Show is seen on the left only, as Half covers the right. Each side is 1024 wide,
    /// so the figures and laptops stand at 512 and 1536, the middles of the two.
    /// </summary>
    [Stage] static void Remote1(Scene scene) => Show(scene, new(0x4D, 0x9D, 0xE8), new(0xA8, 0xDA, 0xF5),
        Half(new(0x2B, 0x1D, 0x6B), new(0x6A, 0x3D, 0xA8)), Circle(420, 1270, 90, new(0xFF, 0xD9, 0x5A)), Circle(1700, 1280, 80, new(0xFF, 0xF4, 0xD2)),
        Genius(scene, "Mirelda", 512, 560, 860, "HappyLoop"), Genius(scene, "Ashlow", 1536, 560, 860, "HappyLoop"),
        Laptop(scene, "board-wide", 512, 350, 900), Laptop(scene, "board-wide", 1536, 350, 900));

    [Stage] static void Remote2(Scene scene) => Show(scene, new(0x2B, 0x1D, 0x6B), new(0x6A, 0x3D, 0xA8),
        Genius(scene, "Fennick", 1024, 700, 780, "HappyLoop"), Laptop(scene, "join", 1024, 490, 1560));

    [Stage] static void Remote3(Scene scene) => Show(scene, new(0x1E, 0x8F, 0x9E), new(0x7B, 0xDC, 0xC4),
        Genius(scene, "Renwy", 1024, 740, 740, "HappyLoop"), Laptop(scene, "pad", 520, 870, 840), Laptop(scene, "pad-right", 1528, 870, 840), Laptop(scene, "standings", 1024, 350, 980));

    [Stage] static void Travel1(Scene scene) => Train(scene, Genius(scene, "Lunor", 420, 240, 1000), Genius(scene, "Brastow", 1640, 240, 1000), Laptop(scene, "board-wide", 1024, 400, 1240));

    [Stage] static void Travel2(Scene scene) => Train(scene, Laptop(scene, "board-wide", 1024, 700, 1700));

    /// <summary>
    /// The big circle is a hill: its middle lies far below the picture and its top at -1500 + 2100
    /// = 600, behind the figures' feet at 360 and 430. The last circle has an alpha of 0x38, about
    /// a fifth, and so only tints what is behind it.
    /// </summary>
    [Stage] static void Travel3(Scene scene) => Show(scene, new(0x0E, 0x0B, 0x2E), new(0x3A, 0x1D, 0x84),
        Circle(1650, 1250, 100, new(0xFF, 0xF4, 0xD2)), Circle(1024, -1500, 2100, new(0x1C, 0x5B, 0x4A)), Circle(1024, 360, 620, new(0xFF, 0xB3, 0x47, 0x38)),
        Genius(scene, "Fennick", 330, 360, 820), Genius(scene, "Quenby", 780, 430, 820), Genius(scene, "Pasko", 1270, 430, 820), Genius(scene, "Renwy", 1720, 360, 820), Laptop(scene, "intro", 1024, 330, 860));

    /// <summary>
    /// Add returns the node it has added, so the area hangs in the background box and the things
    /// hang in the area. The background fills the root, while the area keeps its size whatever the
    /// root measures.
    /// </summary>
    private static void Show(Scene scene, SKColor above, SKColor below, params ReadOnlySpan<Node> things) =>
        scene.Root.Add(new Box { Colour = above, ColourBelow = below }.Fill()).Add(new Node().Size(2048, 1536)).With(things);

    private static void Room(Scene scene, params ReadOnlySpan<Node> things) => Show(scene, new(0x4B, 0x34, 0x9C), new(0x7A, 0x55, 0xC9), things);

    private static void Kitchen(Scene scene, params ReadOnlySpan<Node> things) => Show(scene, new(0xFF, 0xD5, 0x8A), new(0xF7, 0x9F, 0x6B), things);

    private static void Train(Scene scene, params ReadOnlySpan<Node> things)
    {
        // The circles count from the window's own lower left corner and are cut off at its rounded
        // edge. The hills rise to -560 + 860 = 300 and -720 + 1060 = 340 of its 1020.
        var window = new Box { Colour = new(0x6B, 0xC1, 0xF2), ColourBelow = new(0xD8, 0xF1, 0xFF), Clips = true, ClipRadius = 130, Radius = 130 }.Size(1800, 1020).At(0.5f, 1, 0, -110).With(
            Circle(1450, 840, 90, new(0xFF, 0xE0, 0x6B)), Circle(420, -560, 860, new(0x8F, 0xD1, 0x6A)), Circle(1500, -720, 1060, new(0x5D, 0xB3, 0x62)));
        // The window goes first, so that passengers and laptops are in front of it.
        Show(scene, new(0xD9, 0x4F, 0x5C), new(0xA2, 0x2E, 0x4B), [window, .. things]);
    }

    private static Box Floor() => new Box { Colour = new(0x3C, 0x26, 0x7E) }.High(330).Across(0);
    /// <summary>
    /// The lowest 60 lie below the picture's edge, so the couch is seen up to 460 - 60 = 400.
    /// </summary>
    private static Box Couch() => new Box { Colour = Sofa, ColourBelow = SofaBelow, Radius = 120 }.Size(1960, 460).At(0.5f, 0, 0, -60);
    /// <summary>
    /// The depth is how high the table reaches in the picture. The extra 100 hang below the lower
    /// edge and take the rounded corners of 90 with them; at 2300 wide it also runs 126 past each
    /// side, so the upper corners are out of sight too.
    /// </summary>
    private static Box Table(float depth = 660) => new Box { Colour = Wood, ColourBelow = WoodBelow, Radius = 90, Shadow = new(Palette.Shadow, 40, -10) }.Size(2300, depth + 100).At(0.5f, 0, 0, -100);
    private static Box Half(SKColor above, SKColor below) => new Box { Colour = above, ColourBelow = below }.Size(1024, 1536).At(1, 0.5f);
    /// <summary>
    /// A square whose corner radius is half its side is a circle; x and y are its middle.
    /// </summary>
    private static Box Circle(float x, float y, float radius, SKColor colour) => new Box { Colour = colour, Radius = radius }.Size(radius * 2, radius * 2).CentredAt(0, 0, x, y);

    private static Node Television(Scene scene, string screen) => Device(scene, screen, 1024, 1020, 1560, 24, 30);

    /// <param name="y">Of the middle of its screen.</param>
    private static Node Laptop(Scene scene, string screen, float x, float y, float width) => Device(scene, screen, x, y, width, 26, 44).With(
        new Box { Colour = Keyboard, ColourBelow = KeyboardBelow, Radius = width * 0.02f, Shadow = new(Palette.Shadow, 40, 20) }.Size(width * 1.16f, width * 0.045f).At(0.5f, 0, 0, -width * 0.04f).With(
            new Box { Colour = KeyboardBelow, Radius = width * 0.01f }.Size(width * 0.18f, width * 0.014f).At(0.5f, 1)));

    private static Node Device(Scene scene, string screen, float x, float y, float width, float rim, float radius)
    {
        // The exclamation mark only quiets the compiler: a name for which the library gives null
        // fails at the next line.
        var picture = scene.Get<PictureLibrary>()[$"ways/screens/{screen}.webp"]!;
        // The height follows from the picture, so that Stretch doesn't distort it: the rim comes
        // off the width, the rest is scaled, and the rim is added again. A picture of 1600 by 900
        // in a television 1560 wide with a rim of 24 gives 1512 * 900 / 1600 + 48 = 898.5.
        var height = (width - 2 * rim) * picture.Size.Height / picture.Size.Width + 2 * rim;
        return new Box { Colour = Case, Radius = radius, Border = 5, BorderColour = new(0x5B, 0x50, 0x8C), Shadow = new(Palette.Shadow, 50, 26) }.Size(width, height).CentredAt(0, 0, x, y).With(
            new Image(picture) { Fit = Fit.Stretch, Radius = radius - rim * 0.6f }.Fill(rim, rim, rim, rim));
    }

    private static Node Genius(Scene scene, string name, float x, float y, float height, string mood = "Idle")
    {
        var genius = new FigureNode(Figure.Load(scene.Get<Assets>().PathOf($"Genius/{name}.json")!), mood).Size(height * 0.66f, height).At(0, 0);
        // With this pivot x is the middle of the figure and y its lower edge, so figures of
        // different heights with the same y stand on one line.
        genius.Pivot = new(0.5f, 0);
        genius.AnchoredPosition = new(x, y);
        return genius;
    }
}
