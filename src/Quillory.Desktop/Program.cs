Console.WriteLine("Quillory");
