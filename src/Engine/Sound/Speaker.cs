/*
 * Has Mixer.Render fill blocks of stereo floats on a background thread and pushes them into an SDL
 * audio stream. Open connects the device and starts Feed; Close raises isClosing, waits for the
 * thread and only then destroys the stream. In between Feed alone replaces the stream: it drops a
 * device that takes no more samples, goes on by a stopwatch and later tries to connect again.
 */
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The thread that keeps the sound device fed, a few blocks ahead: enough for a pause of the garbage collector, little enough to be heard at once.
/// Without a device, time passes here all the same.
/// </summary>
static unsafe class Speaker
{
    /// <summary>
    /// A pass of Feed that finds the queue empty adds a step to the lead, another one takes off the
    /// decay, so a step is gone after 0.006 / 3e-7 = 20000 passes.
    /// </summary>
    const double Ahead = 0.018,
        MostAhead = 0.06,
        AheadStep = 0.006,
        AheadDecay = 3e-7; // seconds
    static SDL_AudioStream* stream;
    static Thread? thread;
    static volatile bool isClosing;

    internal static bool IsOpen => thread != null;

    /// <summary>Seconds that are mixed and wait for the device.</summary>
    internal static double Waiting => stream is null ? 0 : (double)SDL_GetAudioStreamQueued(stream) / (Mixer.Rate * 2 * sizeof(float));

    internal static void Open()
    {
        if (IsOpen)
            return;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "256"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !Connect())
            Log.Warn($"No sound device, so all is silent: {SDL_GetError()}");
        // Left true by an earlier Close, it would end the new thread's loop at once.
        isClosing = false;
        thread = new Thread(Feed) { IsBackground = true, Name = "Mixer" };
        thread.Start();
    }

    internal static void Close()
    {
        if (!IsOpen)
            return;
        // The order matters: Feed uses the stream until it has seen the flag and returned, so
        // Disconnect must come after Join.
        isClosing = true;
        thread!.Join();
        thread = null;
        Disconnect();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool Connect()
    {
        var format = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = 2,
            freq = Mixer.Rate,
        };
        // Without a callback, Feed pushes the samples itself. SDL opens such a stream paused,
        // hence the resume.
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        return stream is not null && SDL_ResumeAudioStreamDevice(stream);
    }

    static void Disconnect()
    {
        if (stream is not null)
            SDL_DestroyAudioStream(stream);
        stream = null;
    }

    static void Feed()
    {
        if (!SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL))
            Log.Info($"The mixer has no priority: {SDL_GetError()}");
        var samples = new float[Mixer.Block * 2];
        int bytes = samples.Length * sizeof(float);
        double ahead = Ahead - AheadStep; // grows when the device had to wait, and shrinks within a minute: late is better than torn
        var sinceMove = Stopwatch.StartNew(); // of the device's queue
        var silence = new Stopwatch();
        // The sleep stands in the loop's head, so that a continue passes through it, too.
        for (double passed = 0; !isClosing; Thread.Sleep(3))
            try
            {
                if (stream is not null)
                {
                    int queued = SDL_GetAudioStreamQueued(stream);
                    ahead = queued == 0 ? Math.Min(MostAhead, ahead + AheadStep) : Math.Max(Ahead, ahead - AheadDecay);
                    int full = (int)(ahead * Mixer.Rate) * 2 * sizeof(float);
                    // Below the mark, the device has taken samples since the last filling; a queue
                    // that stays full for half a second counts as standing still.
                    if (queued < full)
                        sinceMove.Restart();
                    for (; queued < full; queued += bytes)
                    {
                        Mixer.Render(samples, Hearing.Live);
                        fixed (float* s = samples)
                            SDL_PutAudioStreamData(stream, (nint)s, bytes);
                    }
                    if (sinceMove.Elapsed.TotalSeconds < 0.5)
                        continue;
                    Log.Warn("The sound device stands still, so all is silent for now");
                    Disconnect();
                }
                if (!silence.IsRunning)
                    (silence, passed) = (Stopwatch.StartNew(), 0);
                // Renders as many blocks as the clock asks for and drops them, so that voices
                // still move on and end.
                for (; passed < silence.Elapsed.TotalSeconds; passed += (double)Mixer.Block / Mixer.Rate)
                    Mixer.Render(samples, Hearing.Live);
                if (passed < 5)
                    continue;
                silence.Reset(); // perhaps there is one by now
                if (Connect())
                    sinceMove.Restart();
            }
            catch (Exception e)
            {
                Log.Error($"The mixer stumbled: {e}");
            }
    }
}
