using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>One side's token on the board: its genius's head.</summary>
/// <remarks>The cell fills the board, so that a place on the one is a place on the other.</remarks>
public sealed class UIUserBoard : ListCell<Player>
{
    private const float TokenSize = 122, HopHeight = 46;

    private readonly Node Character;
    private readonly Image head;
    private Player player = null!;
    private Vector2 characterSize;
    private Tween? moveUserAnimation;

    public UIUserBoard()
    {
        TakesTaps = false;
        Character = Add(new Node(
            new Box { Colour = Palette.Midnight.WithAlpha(120), Radius = 40 }.Size(84, 26).CentredAt(0.5f, 0, 0, 6),
            head = new Image { Name = "Head" }) { Name = "Token", FadesAsOne = true }.Size(TokenSize, TokenSize).Hidden());
    }

    /// <summary>Seconds for each step.</summary>
    public float stepDuration { get; set; } = 0.2f;

    /// <summary>-1 beside the board. It changes when a walk has ended.</summary>
    public int CurrentIndexPosition { get; private set; } = -1;

    public Player GetPlayer() => player;

    public override void Init(Player data)
    {
        player = data;
        characterSize = Character.SizeDelta;
        head.Picture = Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(data.CharacterName) is { } sprite ? Scene.Get<PictureLibrary>()[sprite] : null;
        Character.IsShown = false;
    }

    /// <summary>Beside the board.</summary>
    public void SetUserOnBoard(Vector2 position)
    {
        TakeFromSpace();
        Character.AnchoredPosition = position;
        Character.IsShown = true;
        CurrentIndexPosition = -1;
    }

    public void SetUserOnBoard(TokenPlace place, int index)
    {
        moveUserAnimation?.Kill();
        head.Shift = default;
        place.Take(Character);
        Character.IsShown = true;
        CurrentIndexPosition = index;
    }

    /// <param name="diceCount">With a 1 the token makes room: the spaces to choose from lie beside it.</param>
    public void SetCharacterSize(int diceCount) => Character.ScaleTo(diceCount == 1 ? 0.6f : 1, 0.15f);

    public void SetCharacterAlpha(float alpha) => Character.Alpha = alpha;

    public void MoveUserOnBoard(IReadOnlyList<TokenPlace> rects, int index, Action onComplete)
    {
        moveUserAnimation?.Kill();
        if (rects.Count == 0)
        {
            onComplete();
            return;
        }
        TakeFromSpace();
        var walk = Sequence();
        foreach (var rect in rects)
        {
            walk.Call(() => Scene.Get<AudioController>().PlaySound(Constants.SFX_GENIUS_BOARD_MOVE))
                .Append(Character.MoveTo(rect.AnchoredPosition + TokenPlace.Middle, stepDuration).Ease(Ease.Linear))
                .Join(head.ShiftTo(new(0, HopHeight), stepDuration / 2).Ease(Ease.OutQuad).Loop(2, LoopType.Yoyo));
        }
        moveUserAnimation = walk.Call(() =>
        {
            SetUserOnBoard(rects[^1], index);
            onComplete();
        });
    }

    public void Reset()
    {
        moveUserAnimation?.Kill();
        TakeFromSpace();
        (Character.Scale, Character.Alpha, head.Shift) = (Vector2.One, 1, default);
    }

    /// <summary>Above all the others, where it stands.</summary>
    private void TakeFromSpace()
    {
        if (Character.Parent is TokenPlace place)
        {
            var position = place.AnchoredPosition + Character.AnchoredPosition;
            Add(Character);
            Character.AnchoredPosition = position;
            place.Arrange();
        }
        Character.SizeDelta = characterSize;
        MoveToFront();
    }

    // The token may stand on a space, which lives longer.
    protected override void OnDestroyed()
    {
        moveUserAnimation?.Kill();
        Character.Destroy();
    }
}

/// <summary>Where tokens stand on a space: side by side when there are several.</summary>
public sealed class TokenPlace : Node
{
    /// <summary>Of a token that stands alone: the space's colour shows below it.</summary>
    public static readonly Vector2 Middle = new(0, 36);

    private const float Apart = 46;

    public TokenPlace() => TakesTaps = false;

    public void Take(Node token)
    {
        if (token.Parent != this)
        {
            var from = token.AnchoredPosition - AnchoredPosition;
            Add(token);
            token.AnchoredPosition = from.LengthSquared() < 200 * 200 ? from : default;
        }
        Arrange();
    }

    public void Arrange()
    {
        for (var i = 0; i < Children.Count; i++)
        {
            var beside = i - (Children.Count - 1) / 2f;
            Children[i].MoveTo(Middle + new Vector2(beside * Apart, -10 * MathF.Abs(beside)), 0.15f);
        }
    }
}
