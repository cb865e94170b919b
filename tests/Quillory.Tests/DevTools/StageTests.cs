using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Shell;

namespace Quillory.Tests.DevTools;

/// <summary>Every screen opens in its hard cases; the pictures are for people to look at.</summary>
public sealed class StageTests
{
    /// <summary>All, or those whose names contain what the environment names in STAGES: to look at one screen again and again.</summary>
    public static TheoryData<string> Stages =>
        [.. Stage.All.Select(stage => stage.Name).Where(name => name.Contains(Environment.GetEnvironmentVariable("STAGES") ?? "", StringComparison.OrdinalIgnoreCase))];

    [Theory]
    [MemberData(nameof(Stages))]
    public void Every_stage_opens(string name)
    {
        var stage = Stage.Find(name)!;
        foreach (var (shape, width, height) in new[] { ("4x3", 1280, 960), ("16x9", 1600, 900), ("phone", 1728, 800) })
        {
            using var device = new TestDevice(width, height);
            using (device.Scene.Enter())
                stage.Open(device.Scene);
            device.Scene.AdvanceBy(stage.PictureAfter);
            device.SavePicture($"{name}-{shape}");
            // A label shows a term that has no text as it is.
            var texts = device.Scene.Get<Localisation>();
            Assert.DoesNotContain(device.Scene.Root.FindBelow<Label>().Select(label => label.Term), term => term.Length > 0 && texts.Translate(term) is null);
        }
    }
}
