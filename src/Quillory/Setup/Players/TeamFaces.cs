/*
 * Loads up to four member faces and spaces them again whenever the node is resized.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The faces of a team's players side by side, closer together the more there are.</summary>
internal sealed class TeamFaces(float size) : Node
{
    private const int MostFaces = 4;

    public void Load(TeamInfoData team)
    {
        DestroyChildren();
        foreach (var member in (team.TeamPlayers ?? []).Take(MostFaces))
            Add(new PlayerFace(size) { Border = 6, BorderColour = Palette.Paper }).Load(member.PlayerData?.ProfilePicturePath);
        Arrange();
    }

    protected override void OnResized() => Arrange();

    private void Arrange()
    {
        // With size 100, width 260 and three faces the step is the smaller of 82 and 80, so the
        // last face ends exactly at 260. Fewer than two faces need no step, which also avoids
        // dividing by zero.
        var step = Children.Count < 2 ? 0 : MathF.Min(size * 0.82f, (Width - size) / (Children.Count - 1));
        for (var i = 0; i < Children.Count; i++)
            Children[i].At(0, 0.5f, i * step);
    }
}
