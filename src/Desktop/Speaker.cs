using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Cairnwake.Engine;
using SDL;
using static SDL.SDL3;

namespace Cairnwake.Desktop;

/// <summary>The sound device. It asks the mixer for samples from a thread of its own; without a device the game is silent.</summary>
public sealed unsafe class Speaker : IDisposable
{
    readonly GCHandle mixer;
    readonly SDL_AudioStream* stream;

    public Speaker(World world)
    {
        mixer = GCHandle.Alloc(world.Mixer);
        QuietenAlsa();
        SDL_AudioSpec spec = new() { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Fill, GCHandle.ToIntPtr(mixer));
        if (stream == null || !SDL_ResumeAudioStreamDevice(stream))
            world.Log.Warning($"No sound: {SDL_GetError()}");
    }

    public void Dispose()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        mixer.Free();
    }

    /// <summary>Without a device this library would write a page about it; the one line in the log is enough.</summary>
    static void QuietenAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out nint alsa) && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* text) { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint mixer, SDL_AudioStream* stream, int bytes, int _)
    {
        const int Piece = 1024;
        float* samples = stackalloc float[Piece];
        for (; bytes > 0; bytes -= Piece * sizeof(float))
        {
            ((Mixer)GCHandle.FromIntPtr(mixer).Target!).Fill(new Span<float>(samples, Piece));
            SDL_PutAudioStreamData(stream, (nint)samples, Piece * sizeof(float));
        }
    }
}
