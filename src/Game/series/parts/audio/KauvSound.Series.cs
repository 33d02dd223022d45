using Engine;
using KAUV;

partial class KauvSound
{
    public string GetAssetPath() => ReadMode != EReadMode.TextAsset ? StreamingFilePath : "";

    public ulong Handle => hsound_;

    public virtual int StreamCount => 1;

    /// <summary>Whoever moves the sound calls this once a frame.</summary>
    public void UpdatePosition()
    {
        if (Is3DSound && hsound_ != 0)
            SendPosition(isMove: true);
    }

    public void SetPanSmoothing(bool enable) => API.kauvSoundSetPanSmoothing(hsound_, enable);

    public void SetVolumeSmoothing(bool enable) => API.kauvSoundSetVolumeSmoothing(hsound_, enable);

    public void SetEnableLowpass(bool enable) => API.kauvSoundSetEnableLowpass(hsound_, enable);

    public void SetLowpassValue(float value, float fadeTime) => API.kauvSoundSetLowpassValue(hsound_, value, fadeTime);

    /// <summary>False, and an error, when the bank is to come from a file that is not there.</summary>
    public bool IsValidStreamingFilePath(string filepath)
    {
        if (ReadMode != EReadMode.ExternalStorage || File.Exists(filepath))
            return true;
        Log.Error($"Can't find {filepath} !");
        return false;
    }
}
