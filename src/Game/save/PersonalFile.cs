using Engine;
using Systems.Files;
using Former = Systems.Files.FileOperationUtility.Former;

namespace Vorn.Management;

/// <summary>
/// What belongs to the player whatever he plays, in a file of its own. One that can't be read is put aside when the next is written, and all goes on from the one before it.
/// </summary>
sealed class PersonalFile(string name)
{
    Former old = Former.Stays;

    /// <param name="take">Answers false for a text that holds nothing.</param>
    public void Read(Func<string, bool> take)
    {
        if (Take(isFormer: false))
            return;
        old = FileOperationUtility.Exists(name) ? Former.IsDamaged : Former.Stays;
        Take(isFormer: true);

        bool Take(bool isFormer)
        {
            try
            {
                return take(FileOperationUtility.FileRead(name, isFormer));
            }
            catch (FormatException e)
            {
                Log.Error($"{name} can't be read: {e.Message}");
                return false;
            }
        }
    }

    /// <summary>Beside the game.</summary>
    public void Save(string text) => FileWork.Do(Writing(text)).Forget();

    /// <summary>For whoever writes it together with others.</summary>
    public Func<bool> Writing(string text)
    {
        var former = old;
        old = Former.Stays;
        return () => FileOperationUtility.FileWrite(name, text, former) == FileOperationUtility.ResultCode.Success;
    }
}
