namespace Quillory.Data; internal static class Placeholder;
