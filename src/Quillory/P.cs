namespace Quillory; internal static class Placeholder;
