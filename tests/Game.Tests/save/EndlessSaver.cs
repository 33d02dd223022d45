using System.Globalization;
using System.Security.Cryptography;
using Vorn.Management;
using Former = Systems.Files.FileOperationUtility.Former;

namespace Game.Tests.Save;

/// <summary>A program that saves one game after the other until somebody ends it. It tells the number of each that is done.</summary>
static class EndlessSaver
{
    public const string Word = "save";

    public static void Run(string folder)
    {
        Engine.Files.Folder = folder;
        for (int number = 1; ; number++)
        {
            SaveSlotManager.Write(Game(number), Former.Stays, "{}");
            Console.WriteLine(number);
        }
    }

    /// <summary>As long as a real one, and no two are alike.</summary>
    public static SavedGame Game(int number) =>
        new()
        {
            Id = 1,
            PlayTime = number,
            PictureData = Convert.ToBase64String(
                Enumerable.Range(0, 1500).SelectMany(i => SHA256.HashData(BitConverter.GetBytes(number + i))).ToArray()
            ),
            TimeStamp = number.ToString(CultureInfo.InvariantCulture),
        };
}
