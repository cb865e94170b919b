namespace Quillory.Questions;

public static class JaccardSimilarity
{
    /// <summary>The share of the texts' distinct characters that both have: 1 when they use the same ones.</summary>
    public static float Calculate(string first, string second)
    {
        var either = first.Union(second).Count();
        return either == 0 ? 1 : (float)first.Intersect(second).Count() / either;
    }
}
