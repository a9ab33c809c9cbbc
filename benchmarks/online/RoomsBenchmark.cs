using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>What an event of a room costs in memory, sent and received by all four members, while few or many other rooms are open.</summary>
sealed class RoomsBenchmark : ICrowdBenchmark
{
    const int Members = 4;

    /// <summary>Rooms that speak: always the same few, so that the memory of the machine isn't what is measured.</summary>
    const int Speaking = 100;

    /// <summary>Nobody may say more than 300 things at once.</summary>
    const int Events = 250 * Speaking * Members;

    public object Run(string[] args)
    {
        // The first ones compile the code, at last at its best.
        for (int i = 0; i < 5; i++)
            Measure(Speaking);
        return new { microsecondsIn100Rooms = Measure(Speaking), microsecondsIn10000Rooms = Measure(10_000) };
    }

    static double Measure(int rooms)
    {
        var service = new InMemoryRooms();
        var clients = new RoomClient[rooms][];
        for (int i = 0; i < rooms; i++)
            clients[i] = [.. Enumerable.Range(0, Members).Select(member => Join(service, $"room {i}", $"{i}/{member}"))];
        int heard = 0;
        foreach (var client in clients.SelectMany(room => room))
        {
            client.Pump();
            client.EventReceived += _ => heard++;
        }
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < Events; i++)
        {
            var room = clients[i % Speaking];
            room[i / Speaking % Members].SendEvent(99, i, EventReceivers.All);
            foreach (var client in room)
                client.Pump();
        }
        clock.Stop();
        if (heard != Events * Members)
            throw new InvalidOperationException($"Of {Events * Members} events {heard} arrived.");
        return Math.Round(clock.Elapsed.TotalMicroseconds / Events, 2);
    }

    static RoomClient Join(InMemoryRooms service, string room, string user)
    {
        var client = service.CreateClient(user);
        client.ConnectedToMaster += () =>
        {
            if (user.EndsWith("/0"))
                client.CreateRoom(room, "", new RoomOptions(Members, new Dictionary<string, object?>(), []));
            else
                client.JoinRoom(room);
        };
        client.Connect("eu", "1");
        while (client.Room == null)
            client.Pump();
        return client;
    }
}
