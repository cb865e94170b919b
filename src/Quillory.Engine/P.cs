namespace Quillory.Engine; internal static class Placeholder;
