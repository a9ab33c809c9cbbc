// Opens the window, makes the world and runs the game.
Console.WriteLine("Mercavia");
