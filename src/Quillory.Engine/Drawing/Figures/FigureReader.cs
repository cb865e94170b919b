/*
 * Turns the JSON text of a figure into a Figure, with a FigurePalette for its colours. Read first
 * collects colours, drawings and clips, those of the file it builds on before its own, so that its
 * own replace them by name. Then it reads the joints, which need the drawings and colours, and
 * last the clips, whose tracks need the joints' indices and drawing names. The fields fill up
 * along the way, so one reader serves one Read. The entry being read is noted in where, which
 * opens the message of a FigureFormatException.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Reads the format that assets/Genius/README.md describes.</summary>
internal sealed class FigureReader(string file, Func<string, string>? open)
{
    private static readonly JsonDocumentOptions Lenient =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Left as JSON until a joint asks for it by name, so a faulty shape in a drawing that no joint
    /// uses raises no error.
    /// </summary>
    private readonly Dictionary<string, JsonElement> drawings = [];
    /// <summary>
    /// Shared marks a clip from the file built on; its tracks may name joints this figure lacks.
    /// </summary>
    private readonly Dictionary<string, (JsonElement Json, bool Shared)> clips = [];
    private readonly FigurePalette palette = new();
    /// <summary>
    /// A name's place here is the joint's index in the Figure.
    /// </summary>
    private readonly List<string> names = [];
    private string where = "";

    public Figure Read(string text)
    {
        where = file;
        try
        {
            var root = Document(text);
            if (root.TryGetProperty("BuildsOn", out var other))
            {
                if (open is null)
                    throw new FormatException("a file it builds on cannot be opened here");
                where = other.GetString()!;
                // Only colours, drawings and clips are taken from the other file; joints or a
                // BuildsOn of its own are not looked at.
                Collect(Document(open(where)), shared: true);
                where = file;
            }
            Collect(root, shared: false);
            var joints = ReadJoints(root.GetProperty("Joints"));
            var order = ParentsFirst(joints);
            return new Figure { Name = file, Joints = joints, ParentsFirst = order, Clips = ReadClips(joints) };
        }
        catch (Exception e) when (e is FormatException or JsonException or KeyNotFoundException
                                      or InvalidOperationException or OverflowException or IOException)
        {
            // GetProperty, the typed getters and the Parse helper throw different exceptions for
            // bad input; here they become one, which names the entry that where last pointed to.
            throw new FigureFormatException($"{where}: {e.Message}", e);
        }
    }

    private static JsonElement Document(string text)
    {
        using var document = JsonDocument.Parse(text, Lenient);
        // The clone outlives the document, which is disposed on return.
        return document.RootElement.Clone();
    }

    private void Collect(JsonElement root, bool shared)
    {
        foreach (var colour in Members(root, "Colours"))
            palette.Add(colour.Name, colour.Value.GetString()!);
        foreach (var drawing in Members(root, "Drawings"))
            drawings[drawing.Name] = drawing.Value;
        foreach (var clip in Members(root, "Clips"))
            clips[clip.Name] = (clip.Value, shared);
    }

    private static IEnumerable<JsonProperty> Members(JsonElement json, string name) =>
        json.TryGetProperty(name, out var value) ? value.EnumerateObject() : [];

    // ---- joints

    private FigureJoint[] ReadJoints(JsonElement json)
    {
        var entries = json.EnumerateObject().ToArray();
        // The names are complete before the first joint is read, so On may point to a joint
        // further down.
        names.AddRange(entries.Select(entry => entry.Name));
        if (names.GroupBy(name => name).FirstOrDefault(group => group.Count() > 1) is { } twice)
            throw new FormatException($"two joints are named {twice.Key}");

        var world = new Matrix3x2?[entries.Length];
        Matrix3x2 World(int i, int depth = 0)
        {
            if (depth > entries.Length)
                throw new FormatException($"joint {names[i]} is its own ancestor");
            if (world[i] is { } known)
                return known;
            var parent = Parent(entries[i]);
            var above = parent < 0 ? Matrix3x2.Identity : World(parent, depth + 1);
            Matrix3x2.Invert(above, out var inverse);
            // At is given in the figure's own coordinates, not the parent's. With an unturned,
            // unscaled parent at 10,20 a joint At 15,50 rests at 5,30 from it. Turn, Scale and
            // Flip, by contrast, count from the parent.
            var at = Vector2.Transform(Pair(entries[i].Value, "At", default), inverse);
            var flip = entries[i].Value.TryGetProperty("Flip", out var f) && f.GetBoolean();
            var scale = Pair(entries[i].Value, "Scale", Vector2.One) * new Vector2(flip ? -1 : 1, 1);
            var rest = Matrix3x2.CreateScale(scale)
                * Matrix3x2.CreateRotation(Number(entries[i].Value, "Turn", 0) * MathF.PI / 180)
                * Matrix3x2.CreateTranslation(at);
            // The rest is noted along with the world matrix, so World has to run for a joint
            // before its FigureJoint is built.
            rests[i] = rest;
            world[i] = rest * above;
            return world[i]!.Value;
        }
        rests = new Matrix3x2[entries.Length];

        return entries.Select((entry, i) =>
        {
            where = $"{file}, joint {entry.Name}";
            // A negative determinant means an odd number of mirrorings, its parents' included.
            var flipped = World(i).GetDeterminant() < 0;
            var (variants, shapes) = ReadDrawings(entry.Value, flipped);
            var joint = new FigureJoint
            {
                Name = entry.Name,
                Parent = Parent(entry),
                Rest = rests[i],
                Sway = Number(entry.Value, "Sway", 0),
                Limb = entry.Value.TryGetProperty("Limb", out var limb) ? ReadLimb(limb) : null,
                DrawingNames = variants,
                Drawings = shapes,
                Bounds = shapes.Select(BoundsOf).ToArray(),
            };
            where = file;
            return joint;
        }).ToArray();
    }

    private Matrix3x2[] rests = [];

    private int Parent(JsonProperty entry) =>
        entry.Value.TryGetProperty("On", out var parent) ? Joint(parent.GetString()!) : -1;

    private int Joint(string name) =>
        names.IndexOf(name) is >= 0 and var index ? index : throw new FormatException($"there is no joint {name}");

    private static int[] ParentsFirst(FigureJoint[] joints)
    {
        // This ends because ReadJoints has already refused circles. OrderBy is stable, so joints
        // of equal depth keep the file's order.
        int Depth(int i) => joints[i].Parent < 0 ? 0 : 1 + Depth(joints[i].Parent);
        return Enumerable.Range(0, joints.Length).OrderBy(Depth).ToArray();
    }

    private static SKRect BoundsOf(FigureShape[] shapes)
    {
        var all = SKRect.Empty;
        foreach (var (path, paint, _) in shapes)
        {
            var one = path.TightBounds;
            if (paint.IsStroke)
                one.Inflate(paint.StrokeWidth / 2, paint.StrokeWidth / 2);
            all = all.IsEmpty ? one : SKRect.Union(all, one);
        }
        return all;
    }

    private FigureLimb ReadLimb(JsonElement json)
    {
        var colour = json.GetProperty("Fill").GetString()!;
        var width = Number(json, "Width", 50);
        // The shade is as wide as the limb and the light 0.76 of it, so a dark edge remains.
        // Without a Length, two joints are joined by a straight tube.
        return new FigureLimb(
            json.GetProperty("Through").GetString()!.Split(' ').Select(Joint).ToArray(),
            width, Number(json, "Length", 0), Number(json, "Bow", 1),
            Stroke(palette.Find(colour + "-"), width), Stroke(palette.Find(colour), width * 0.76f));
    }

    private static SKPaint Stroke(SKColor colour, float width) => new()
    {
        Color = colour, IsAntialias = true, IsStroke = true, StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };

    // ---- shapes

    private (string[] Names, FigureShape[][] Shapes) ReadDrawings(JsonElement joint, bool flipped)
    {
        if (!joint.TryGetProperty("Draw", out var draw))
            return ([], []);
        // Draw takes three forms: the name of an entry in Drawings, a list of shapes, or an object
        // of named variants. A plain list becomes one variant with an empty name, so that Show and
        // Bounds can count on an index in either case.
        if (draw.ValueKind == JsonValueKind.String)
            draw = drawings.TryGetValue(draw.GetString()!, out var shared)
                ? shared
                : throw new FormatException($"there is no drawing {draw}");
        if (draw.ValueKind == JsonValueKind.Array)
            return ([""], [ReadShapes(draw, flipped)]);
        var variants = draw.EnumerateObject().ToArray();
        return (variants.Select(v => v.Name).ToArray(), variants.Select(v => ReadShapes(v.Value, flipped)).ToArray());
    }

    private FigureShape[] ReadShapes(JsonElement list, bool flipped)
    {
        var shapes = new List<FigureShape>();
        // The latest filled shape that is not itself Inside. Several Inside shapes in a row are
        // therefore cut to the same outline, as spots on a coat would be.
        SKPath? outline = null;
        foreach (var json in list.EnumerateArray())
        {
            var paths = ReadPaths(json);
            if (json.TryGetProperty("Inside", out var inside) && inside.GetBoolean())
                paths = paths.Select(path => path.Op(
                    outline ?? throw new FormatException("there is no shape to be inside of"), SKPathOp.Intersect)).ToArray();
            else if (json.TryGetProperty("Fill", out _))
                outline = paths.Aggregate((a, b) => a.Op(b, SKPathOp.Union));
            // A flipped joint is mirrored when drawn, so its light is mirrored here beforehand and
            // falls from the same side as elsewhere.
            foreach (var path in paths)
                AddShape(shapes, json, path, light: flipped ? -1 : 1);
        }
        return shapes.ToArray();
    }

    /// <summary>
    /// The order of adding is the order of painting: fill, shade, rim, line.
    /// </summary>
    private void AddShape(List<FigureShape> shapes, JsonElement json, SKPath path, int light)
    {
        if (json.TryGetProperty("Fill", out var fill))
        {
            shapes.Add(Filled(path, fill.GetString()!));
            // Of a gradient written top>bottom, the shade and rim take the top colour.
            var colour = fill.GetString()!.Split('>')[0];
            // Unflipped, a Shade of 10 cuts away a copy moved 10 left and 8 up, which leaves a
            // crescent at the lower right; Rim moves the other way and leaves the upper left.
            if (Number(json, "Shade", 0) is > 0 and var shade)
                shapes.Add(Filled(Crescent(path, -shade * light, -shade * 0.8f), colour + "-"));
            if (Number(json, "Rim", 0) is > 0 and var rim)
                shapes.Add(Filled(Crescent(path, rim * light, rim * 0.8f), colour + "+"));
        }
        if (json.TryGetProperty("Line", out var line))
        {
            // Line is a colour and, if wanted, a width: "ink 4" gives 4, "ink" alone 6.
            var parts = line.GetString()!.Split(' ');
            shapes.Add(new(path, Stroke(palette.Find(parts[0]), parts.Length > 1 ? Parse(parts[1]) : 6)));
        }
    }

    /// <summary>What stays of a shape when the same shape, moved, is cut out of it: its side in shadow, or in light.</summary>
    private static SKPath Crescent(SKPath path, float x, float y)
    {
        using var moved = new SKPath();
        var by = SKMatrix.CreateTranslation(x, y);
        path.Transform(in by, moved);
        return path.Op(moved, SKPathOp.Difference);
    }

    private FigureShape Filled(SKPath path, string colour)
    {
        if (colour.Split('>') is not [var top, var bottom])
            return new(path, new SKPaint { IsAntialias = true, Color = palette.Find(colour) });
        var box = path.TightBounds;
        var gradient = SKShader.CreateLinearGradient(new(box.MidX, box.Top), new(box.MidX, box.Bottom),
            [palette.Find(top), palette.Find(bottom)], SKShaderTileMode.Clamp);
        return new(path, new SKPaint { IsAntialias = true, Shader = gradient }, gradient);
    }

    private static SKPath[] ReadPaths(JsonElement json)
    {
        var path = OneSide(json);
        if (!json.TryGetProperty("Twin", out var twin) || !twin.GetBoolean())
            return [path];
        var other = new SKPath();
        // The mirror stands at x = 0 of the joint's own coordinates.
        var mirror = SKMatrix.CreateScale(-1, 1);
        path.Transform(in mirror, other);
        // Twins that touch become one, or their shades would show a seam; two apart are drawn faster.
        return path.TightBounds is { Left: < 0, Right: > 0 } && json.TryGetProperty("Fill", out _)
            ? [path.Op(other, SKPathOp.Union)]
            : [path, other];
    }

    private static SKPath OneSide(JsonElement json)
    {
        if (json.TryGetProperty("Path", out var data))
            return SKPath.ParseSvgPathData(data.GetString()) ?? throw new FormatException($"cannot read the path {data}");
        using var builder = new SKPathBuilder();
        // Three numbers make a circle, "0 0 20" having the radius 20 both ways; with fewer the
        // Oval is passed over. A Box without a fifth number has sharp corners.
        if (json.TryGetProperty("Oval", out var oval) && Numbers(oval.GetString()!) is [var cx, var cy, var rx, .. var ry])
            builder.AddOval(new SKRect(cx - rx, cy - ry.FirstOrDefault(rx), cx + rx, cy + ry.FirstOrDefault(rx)));
        else if (json.TryGetProperty("Box", out var box) && Numbers(box.GetString()!) is [var x, var y, var w, var h, .. var round])
            builder.AddRoundRect(new SKRect(x, y, x + w, y + h), round.FirstOrDefault(), round.FirstOrDefault());
        else
            throw new FormatException($"a shape needs a Path, an Oval (x y rx ry) or a Box (x y w h round): {json}");
        return builder.Detach();
    }

    // ---- clips

    private Dictionary<string, FigureClip> ReadClips(FigureJoint[] joints)
    {
        var read = new Dictionary<string, FigureClip>();
        foreach (var name in clips.Keys)
        {
            var (json, shared) = clips[name];
            where = $"{file}, clip {name}";
            // A clip given as a string stands for another clip. The shared flag is that of the
            // clip finally reached, as its tracks decide what may be missing. A circle never
            // reaches an object, so the count of hops breaks it off.
            for (var hops = 0; json.ValueKind == JsonValueKind.String; hops++)
            {
                if (hops > clips.Count || !clips.TryGetValue(json.GetString()!, out var meant))
                    throw new FormatException($"there is no clip {json}");
                (json, shared) = meant;
            }
            read[name] = ReadClip(name, json, shared, joints);
        }
        // Checked last, since a clip may go on with one that is read after it.
        foreach (var clip in read.Values)
            if (clip.Then is { } then && !read.ContainsKey(then))
                throw new FormatException($"{clip.Name} goes on with {then}, which is no clip");
        where = file;
        return read;
    }

    private FigureClip ReadClip(string name, JsonElement json, bool shared, FigureJoint[] joints)
    {
        var length = Number(json, "Length", 0);
        // The player takes times modulo Length and runs loops until the seconds are used up, so a
        // loop of length 0 would never end.
        if (!(length > 0))
            throw new FormatException("its Length must be above 0 seconds");
        var loops = !json.TryGetProperty("Loop", out var loop) || loop.GetBoolean();
        var tracks = new List<FigureTrack>();
        foreach (var track in Members(json, "Tracks"))
        {
            where = $"{file}, clip {name}, track {track.Name}";
            if (track.Name.Split('.') is not [var on, var channelName]
                || !Enum.TryParse<FigureChannel>(channelName, out var channel))
                throw new FormatException("a track is named Joint.Move, .Turn, .Scale or .Show");
            // One entry can move several joints alike: "Arm Leg.Turn" makes two tracks with the
            // same keys.
            foreach (var joint in on.Split(' '))
            {
                // Shared movements serve figures of several builds: what one has not, it does not move.
                if (shared && !names.Contains(joint))
                    continue;
                var index = Joint(joint);
                var keys = track.Value.GetString()!.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    .Select(key => ReadKey(key, channel, joints[index], shared)).ToList();
                // FigureTrack divides by the time between two keys, so equal times are refused
                // along with falling ones.
                if (keys.Count == 0 || keys.Zip(keys.Skip(1)).Any(pair => pair.First.Time >= pair.Second.Time))
                    throw new FormatException("its keys must follow one another in time");
                if (keys[^1].Time > length + 0.001f)
                    throw new FormatException($"its last key lies after the clip's end, {length} s");
                // The track comes back to its start: with a Length of 2, keys 0:0 1:10 gain 2:0.
                // Without it the last value would hold and then jump at the seam. A Show track
                // switches anyway, and a single key never changes.
                if (loops && channel != FigureChannel.Show && keys.Count > 1 && keys[^1].Time < length)
                    keys.Add(keys[0] with { Time = length, Easing = FigureEasing.Smooth });
                tracks.Add(new FigureTrack(index, channel, keys.ToArray()));
            }
        }
        return new FigureClip
        {
            Name = name, Length = length, Loops = loops, Tracks = tracks.ToArray(),
            Then = json.TryGetProperty("Then", out var then) ? then.GetString() : null,
            Marks = Members(json, "Marks").Select(m => (Parse(m.Name), m.Value.GetString()!)).OrderBy(m => m.Item1).ToArray(),
        };
    }

    /// <summary>
    /// A key such as 0.5:10,20:out has a time, one or two values and an easing, which shapes the
    /// way into this key from the one before.
    /// </summary>
    private static FigureKey ReadKey(string text, FigureChannel channel, FigureJoint joint, bool shared)
    {
        var parts = text.Split(':');
        if (parts.Length < 2)
            throw new FormatException($"cannot read the key {text}: it is written time:value or time:value:easing");
        var easing = FigureEasing.Smooth;
        if (parts.Length > 2 && !Enum.TryParse(parts[2], ignoreCase: true, out easing))
            throw new FormatException($"there is no easing {parts[2]}");
        if (channel == FigureChannel.Show)
        {
            var drawing = Array.IndexOf(joint.DrawingNames, parts[1]);
            if (drawing < 0 && shared)
                drawing = 0;                       // a wing has no thumb to show
            if (drawing < 0)
                throw new FormatException($"{joint.Name} has no drawing {parts[1]}");
            // The drawing's index travels as a float in X, and FigureTrack turns it back into an
            // int.
            return new(Parse(parts[0]), new(drawing, 0), easing);
        }
        var value = parts[1].Split(',').Select(Parse).ToArray();
        // A single number fills both axes, so a Scale of 1.2 grows evenly.
        return new(Parse(parts[0]), new(value[0], value.Length > 1 ? value[1] : value[0]), easing);
    }

    // ---- numbers

    private static float Parse(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"{text} is not a number");

    private static float[] Numbers(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Parse).ToArray();

    /// <summary>
    /// A missing entry gives the default, but one of another kind throws an
    /// InvalidOperationException, which Read reports.
    /// </summary>
    private static float Number(JsonElement json, string name, float otherwise) =>
        json.TryGetProperty(name, out var value) ? value.GetSingle() : otherwise;

    private static Vector2 Pair(JsonElement json, string name, Vector2 otherwise) =>
        !json.TryGetProperty(name, out var value) ? otherwise
        : Numbers(value.GetString()!) is [var x, var y] ? new(x, y)
        : throw new FormatException($"{name} takes two numbers");
}
