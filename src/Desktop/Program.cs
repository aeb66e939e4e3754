Console.WriteLine("Cairnwake");
