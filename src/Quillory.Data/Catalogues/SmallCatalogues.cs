/*
 * Holds small tables: flags by region, assists by wheel angle, ring effects by tag, rewards by
 * option text and colours by category. The lookup methods return the first match, or null when
 * there is none, so the order of entries matters wherever two could match.
 */
namespace Quillory.Data;

public sealed class FlagsCatalogue
{
    public List<FlagData> Flags = [];

    /// <summary>
    /// The comparison is exact, case included: "uk" does not find "UK".
    /// </summary>
    public string? GetFlagPath(string region) => Flags.Find(flag => flag.Region == region)?.AssetPath;
}

public sealed class FlagData
{
    public string Region = "";
    public string AssetPath = "";
}

public sealed class SkillWheelCatalogue
{
    public List<SkillWheelData> Rewards = [];

    /// <summary>The sector under an angle; none on the line between two.</summary>
    public SkillWheelData? GetReward(float wheelAngle) =>
        Rewards.Find(sector => sector.AngleMin < wheelAngle && wheelAngle < sector.AngleMax);
}

public sealed class SkillWheelData
{
    /// <summary>Assists won.</summary>
    public int Assists;
    /// <summary>Degrees.</summary>
    public float AngleMin;
    /// <summary>
    /// Angles are compared as given, without wrapping: 370 misses a sector from 0 to 60.
    /// </summary>
    public float AngleMax;
}

public sealed class RingParticleData
{
    public List<Particle> Particles = [];

    public string? GetParticle(string tag) => Particles.Find(particle => particle.Tag == tag)?.RingParticle;

    public sealed class Particle
    {
        public string Tag = "";
        public string RingParticle = "";
    }
}

public sealed class RewardsCatalog
{
    /// <summary>
    /// The lookup takes the first entry whose key occurs anywhere in the option, so a longer key
    /// must stand before a shorter one that it contains.
    /// </summary>
    public List<RewardsOptions> Rewards = [];

    /// <param name="option">Such as "wheelspin_assists_2".</param>
    public Rewards.Types? GetReward(string option) => Rewards.Find(reward => option.Contains(reward.key))?.rewards;
}

public sealed class ColorData
{
    public List<Category> colorDatas = [];

    public sealed class Category
    {
        public int CategoryId;
        public Rgba CategoryColor;
    }
}
