Console.WriteLine("No pages yet.");
