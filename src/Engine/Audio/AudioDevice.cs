using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The machine's sound card. A machine without one plays the game in silence.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>What the library leaves of each side of a sound in the middle. The volume makes up for it.</summary>
    private const float LeftInTheMiddle = 0.6875f;

    private static AudioMixer? mixer;

    private readonly AudioStream stream;

    private AudioDevice(AudioMixer source)
    {
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        mixer = source;
        source.HasDevice = true;
        Raylib.SetAudioStreamVolume(stream, 1 / LeftInTheMiddle);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Null when there is no sound card.</summary>
    public static AudioDevice? Open(AudioMixer source)
    {
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady()) return new AudioDevice(source);
        Log.Warning("No sound card answers: the game is silent.");
        return null;
    }

    public void Dispose()
    {
        if (mixer is { } source) source.HasDevice = false;
        mixer = null;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        // Nothing may be thrown into the driver.
        try
        {
            if (mixer is { } source) source.Mix(output);
            else output.Clear();
        }
        catch (Exception e)
        {
            output.Clear();
            Log.Exception(e, "mixing sound");
        }
    }
}
