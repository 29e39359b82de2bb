Console.WriteLine("Night Shift Intern");
