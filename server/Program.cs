// Hosts the online services for the players of this machine or of a network.
Console.WriteLine("Mercavia services");
