/*
 * Checks the scene's nodes: their places, groups, pointer events, scrolling, animation and
 * repainting. The tests share one scene, entered and sized to 1024 x 768 by the constructor. Nodes
 * are measured in units of half a pixel with Y upwards, while BoundsOnScreen and the pointers
 * count pixels from the top. Changes to layout and input take effect as the scene advances, so
 * tests advance it, if only by 0, before they look.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Tests.Engine;

public sealed class NodeTests : IDisposable
{
    /// <summary>
    /// Faults are thrown instead of merely logged, so an error inside the scene fails the test.
    /// </summary>
    private readonly Scene scene = new(log: new Log { FaultsAreThrown = true });
    private readonly IDisposable running;

    public NodeTests()
    {
        running = scene.Enter();
        scene.Resize(1024, 768);
    }

    public void Dispose()
    {
        // The scene is left before it is disposed, the reverse of the constructor.
        running.Dispose();
        scene.Dispose();
    }

    private static (float, float, float, float) Place(Node node)
    {
        var place = node.BoundsOnScreen();
        return (place.Left, place.Top, place.Width, place.Height);
    }

    [Fact]
    public void Nodes_hang_between_their_anchors()
    {
        var filling = scene.Root.Add(new Node().Fill(100, 200, 300, 400));
        // Fill takes left, top, right and bottom: 1024 - 50 - 150 = 824 and 768 - 100 - 200 = 468.
        Assert.Equal((50, 100, 824, 468), Place(filling));
        var corner = filling.Add(new Node().Size(100, 50).At(1, 1, -20, -10));
        // Anchored to the parent's upper right corner, whose x is 50 + 824 = 874; 10 pixels of
        // distance and 50 of width leave 874 - 60.
        Assert.Equal((874 - 60, 105, 50, 25), Place(corner));
        corner.Scale = new(2);
        // Scaling leaves that anchored corner where it is, so the node grows to the left and
        // downwards.
        Assert.Equal((874 - 10 - 100, 105, 100, 50), Place(corner));
        // OffsetMin is the lower left corner: left and bottom move to the screen's edge, top and
        // right stay.
        filling.OffsetMin = new(0, 0);
        Assert.Equal((0, 100, 874, 668), Place(filling));
    }

    [Fact]
    public void A_node_can_move_to_another_parent_without_leaving_its_place()
    {
        var here = scene.Root.Add(new Node().Size(400, 400).At(0, 0, 100, 100));
        var there = scene.Root.Add(new Node().Size(300, 300).At(1, 1, -50, -70));
        // The two parents differ in size and place, so keeping the old offset would make the token
        // jump.
        var token = here.Add(new Node().Size(40, 20).CentredAt(0, 1, 30, -30));
        var before = Place(token);
        token.MoveUnder(there);
        Assert.Equal(before, Place(token));
    }

    [Fact]
    public void A_column_gives_its_rest_to_who_grows()
    {
        Node title, body, button;
        scene.Root.Add(new Column(20,
            title = new Node().High(100),
            body = new Node().Grows(),
            button = new Node().Size(400, 80)) { Padding = 40 });
        scene.Advance(0);
        Assert.Equal((20, 20, 984, 50), Place(title));
        // The body gets what is left of 768 after 80 above it, a gap of 10, the button's 40 and
        // the padding of 20.
        Assert.Equal((20, 80, 984, 768 - 80 - 10 - 40 - 20), Place(body));
        Assert.Equal((412, 708, 200, 40), Place(button));
        title.IsShown = false;
        scene.Advance(0);
        // A hidden child takes neither height nor gap, so the body moves up to the padding.
        Assert.Equal(20, Place(body).Item2);
    }

    [Fact]
    public void Groups_within_groups_follow_a_change_of_the_innermost()
    {
        Node cell;
        var outer = scene.Root.Add(new Column(0, new Row(10, cell = new Node().Size(100, 60), new Node().Size(50, 50)) { Padding = 5 }) { FitsWidth = true, FitsHeight = true }.At(0, 1));
        scene.Advance(0);
        // Size is in units: 5 + 100 + 10 + 50 + 5 = 170 wide and 5 + 60 + 5 = 70 high.
        Assert.Equal(new Vector2(170, 70), outer.Size);
        // The change must pass through the row to the column that fits itself around it, within a
        // single advance.
        cell.PreferredHeight = 200;
        scene.Advance(0);
        Assert.Equal(new Vector2(170, 210), outer.Size);
        Assert.Equal((2.5f, 2.5f, 50, 100), Place(cell));
    }

    [Fact]
    public void A_grid_shares_its_rectangle()
    {
        var cells = Enumerable.Range(0, 4).Select(_ => new Node()).ToArray();
        scene.Root.Add(new Grid(2, cells) { Gap = new(48, 36) }.Size(1048, 436).At(0, 1));
        scene.Advance(0);
        Assert.Equal((0, 0, 250, 100), Place(cells[0]));
        // A cell is (1048 - 48) / 2 = 500 by (436 - 36) / 2 = 200 units. The fourth starts one
        // cell and one gap in: 250 + 24 and 100 + 18 pixels.
        Assert.Equal((274, 118, 250, 100), Place(cells[3]));
    }

    private sealed class Pad(string name, List<string> calls) : Node, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
    {
        public void OnPointerClick(PointerEvent pointer) => calls.Add(name + " click");
        public void OnPointerDown(PointerEvent pointer) => calls.Add(name + " down");
        public void OnPointerUp(PointerEvent pointer) => calls.Add(name + " up");
    }

    private sealed class Scroller(List<string> calls) : Node, IDragHandler
    {
        public void OnBeginDrag(PointerEvent pointer) => calls.Add("begin drag");
        public void OnDrag(PointerEvent pointer) => calls.Add($"drag {pointer.Delta.X} {pointer.Delta.Y}");
        public void OnEndDrag(PointerEvent pointer) => calls.Add("end drag");
    }

    private void Send(PointerPhase phase, float x, float y)
    {
        scene.Pointers.Send(phase, x, y);
        // The short step lets the scene deal with this event before the next is sent.
        scene.Advance(0.01);
    }

    [Fact]
    public void Touches_reach_the_uppermost_and_clicks_come_after_the_release()
    {
        List<string> calls = [];
        scene.Root.Add(new Pad("lower", calls) { CatchesTaps = true });
        var upper = scene.Root.Add(new Pad("upper", calls) { CatchesTaps = true }.Size(200, 200).At(0, 1));
        Send(PointerPhase.Down, 50, 50);
        Send(PointerPhase.Up, 50, 50);
        Assert.Equal(["upper down", "upper up", "upper click"], calls);
        calls.Clear();
        Send(PointerPhase.Down, 50, 50);
        // The upper pad is 100 pixels wide, so this release is outside it. It still gets the up,
        // because it had the press, but no click; the lower one hears nothing.
        Send(PointerPhase.Up, 500, 50);
        Assert.Equal(["upper down", "upper up"], calls);
        calls.Clear();
        upper.TakesTaps = false;
        Send(PointerPhase.Down, 50, 50);
        Assert.Equal(["lower down"], calls);
    }

    [Fact]
    public void A_drag_takes_the_press_over()
    {
        List<string> calls = [];
        var list = scene.Root.Add(new Scroller(calls) { CatchesTaps = true });
        list.Add(new Pad("cell", calls) { CatchesTaps = true }.Size(200, 200).At(0, 1));
        Send(PointerPhase.Down, 50, 50);
        Send(PointerPhase.Move, 50, 54);
        Send(PointerPhase.Move, 50, 90);
        Send(PointerPhase.Up, 50, 90);
        // The first 4 pixels are too few for a drag. Once it begins, the cell gets its up without
        // a click. The delta counts from the last move, 54 to 90, and is negative because Y points
        // up.
        Assert.Equal(["cell down", "cell up", "begin drag", "drag 0 -36", "end drag"], calls);
    }

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_stays_within_its_ends()
    {
        var list = scene.Root.Add(new ScrollView(new Column(0, new Node().High(3000))).Size(800, 1000));
        scene.Advance(0);
        // The content of 3000 less the view of 1000.
        Assert.Equal(2000, list.Range.Y);
        Send(PointerPhase.Down, 512, 500);
        Send(PointerPhase.Move, 512, 450);
        Send(PointerPhase.Move, 512, 400);
        // 100 pixels of the finger are 200 units of the list.
        Assert.Equal(200, list.Offset.Y, 1);
        Send(PointerPhase.Up, 512, 400);
        scene.AdvanceBy(3);
        Assert.InRange(list.Offset.Y, 300, 2000);
        list.NormalisedPosition = 0;
        Send(PointerPhase.Down, 512, 400);
        Send(PointerPhase.Move, 512, 600);
        // Pulled 400 units beyond the start, the list may give way but not run further than the
        // finger; released, it returns to exactly 0.
        Assert.InRange(list.Offset.Y, -400, -50);
        Send(PointerPhase.Up, 512, 600);
        scene.AdvanceBy(2);
        Assert.Equal(0, list.Offset.Y);
        // At rest the scene may be busy only if there is something to paint.
        Assert.False(scene.IsBusy && !scene.Painting.IsDirty);
    }

    [Fact]
    public void An_animator_plays_from_the_rest_pose_and_goes_back_to_it()
    {
        var node = scene.Root.Add(new Node().Size(10, 10));
        var marked = 0;
        // Each entry builds its movement anew when it is played.
        var animator = new Animator(node)
        {
            { "Grow", () => node.Sequence().Append(node.ScaleTo(2, 1)).Call(() => marked++) },
            { "Turn", () => node.RotateTo(90, 1) },
        };
        animator.Play("Grow");
        scene.AdvanceBy(1.1);
        Assert.Equal((new Vector2(2), 1), (node.Scale, marked));
        animator.Play("Turn");
        // The scale is back before any time has passed: Play itself restores the rest pose, so
        // nothing of Grow remains in Turn.
        Assert.Equal(Vector2.One, node.Scale);
        scene.AdvanceBy(0.5);
        // Stops the turn half way; the second that follows must not go on with it.
        animator.Rebind();
        scene.AdvanceBy(1);
        Assert.Equal(0, node.Rotation);
    }

    [Fact]
    public void Only_what_has_changed_is_drawn_again()
    {
        using var surface = SKSurface.Create(new SKImageInfo(1024, 768));
        var box = scene.Root.Add(new Box { Colour = SKColors.Red }.Size(100, 100).At(0, 1, 20, -20));
        var hidden = scene.Root.Add(new Box { Colour = SKColors.Blue, IsShown = false }.Size(50, 50));
        Assert.True(Draw());
        Assert.Equal(SKColors.Red, At(40, 40));
        Assert.False(Draw());

        // Paints over the surface behind the scene's back, so whatever is still lime later was not
        // drawn again.
        surface.Canvas.Clear(SKColors.Lime);
        hidden.Colour = SKColors.Green;
        Assert.False(Draw());
        // The box moves from pixels 10 to 60 over to 110 to 160. Both its old and its new place
        // need painting, the rest does not.
        box.X = 220;
        Assert.True(Draw());
        Assert.Equal((SKColors.Black, SKColors.Red, SKColors.Lime), (At(40, 40), At(140, 40), At(600, 600)));
        box.Destroy();
        Assert.True(Draw());
        Assert.Equal(SKColors.Black, At(140, 40));

        bool Draw()
        {
            scene.Advance(0.01);
            return scene.Painting.Draw(surface.Canvas);
        }
        SKColor At(int x, int y)
        {
            using var picture = surface.Snapshot();
            using var pixels = SKBitmap.FromImage(picture);
            return pixels.GetPixel(x, y);
        }
    }
}
