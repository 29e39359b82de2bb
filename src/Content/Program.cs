Console.WriteLine("content: nothing to build yet");
