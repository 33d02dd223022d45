using Engine;

using var host = new Host(new HostOptions { Title = "The Unwritten Shore" });
host.Run();
