using Quillory.Backend;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Video;

namespace Quillory.Shell.Video;

/// <summary>What every video of a scene is loaded with.</summary>
/// <param name="Cache">Without one, the storage host's cached videos fail to load.</param>
public sealed record VideoServices(Worker Worker, IVideoDecoder Decoder, AudioMixer Mixer, Assets Assets, IWebFileCache? Cache = null);
