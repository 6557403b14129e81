using Engine;
using Foundation.Core;

// Counts up in a save file and says each number once it is on the disk, until somebody kills it.
App.DataFolder = args[0];
using var loop = new GameLoop();
var service = new LocalPersistenceService { SyncPeriod = TimeSpan.FromDays(1) };
for (var number = int.Parse(args[1]) + 1; ; number++)
{
    service.Set("number", number, "killed", PersistenceScope.Device);
    service.GetDomains(PersistenceScope.Device);
    Console.WriteLine(number);
}
