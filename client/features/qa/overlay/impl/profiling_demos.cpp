/*
 * Small components that each exercise one profiling service and print what it recorded. They share
 * a base that fetches the tools from the engine and prints a log both to the debug log and to a
 * file. Two templates cover services that need no calls to record, printing after a time or a
 * number of frames; the other demos feed their service by hand. What triggers the printing
 * differs: a frame number, a key, or the end of the setup.
 */
#include <chrono>
#include <thread>

#include "base/format.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "engine/device/random.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"
#include "engine/scene/component.h"

namespace qs::qa {

// Examples of what code can measure. A template can place them in a scene.
class ProfilingDemo : public Component {
 protected:
  static void Print(const ProfilingLog& log) {
    log.PrintToDebugLog();
    log.PrintToFile();
  }
  static void Sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }
  // Casts the character straight to Key, so it relies on letter keys having their character's
  // code.
  static bool IsPressed(char key) { return Engine::Current().Get<InputSystem>().KeyPressed(static_cast<Key>(key)); }

  ProfilingTools& _tools = Engine::Current().Get<ProfilingTools>();
};

// Prints the log of a service once, after this many seconds.
template <auto kService, int kSeconds>
class TimedDemo : public ProfilingDemo {
 public:
  void OnUpdate(float seconds) override {
    // Compares the time before and after adding this frame, so it prints only in the frame that
    // crosses the limit. With a limit of 10, going from 9.99 to 10.01 prints, and the next frame
    // does not.
    const bool wasDue = _seconds >= kSeconds;
    _seconds += seconds;
    // kService points to a member of ProfilingTools, so the template argument alone chooses which
    // log is printed.
    if (!wasDue && _seconds >= kSeconds) Print(_tools.*kService);
  }

 private:
  float _seconds = 0;
};
class BatteryServiceDemo final : public TimedDemo<&ProfilingTools::Battery, 10> {};
class GarbageCollectionServiceDemo final : public TimedDemo<&ProfilingTools::GarbageCollections, 60> {};

// Prints the log of a service at its hundredth frame.
template <auto kService>
class HundredFramesDemo : public ProfilingDemo {
 public:
  void OnUpdate(float) override {
    // Tests for equality, not for at least 100, so it prints once while the count goes on.
    if (++_frames == 100) Print(_tools.*kService);
  }

 private:
  int _frames = 0;
};
class MemoryServiceDemo final : public HundredFramesDemo<&ProfilingTools::Memory> {};
class FpsServiceDemo final : public HundredFramesDemo<&ProfilingTools::Fps> {
 public:
  void OnCreated() override { Platform::Get<IDevice>().TargetFrameRate = 60; }
};

class CounterServiceDemo final : public ProfilingDemo {
 public:
  void OnCreated() override {
    // Counts how many random steps it takes to reach 10. Steps average 0.1, so the counter ends
    // near 100.
    for (float sum = 0; sum < 10; sum += Platform::Get<IRandom>().Real(0, 0.2f)) _tools.Counters.Increment("AddSum");
  }
  void OnUpdate(float) override {
    // Stops at 20, while FramesSinceStart goes on counting, so the printed log shows both a fixed
    // and a growing counter.
    if (_frames++ < 20) _tools.Counters.Increment("CallsToFooMethod");
    _tools.Counters.Increment("FramesSinceStart");
    _tools.Counters.Decrement("Example1");
    _tools.Counters.Add("Example2", 2);
    _tools.Counters.Subtract("Example3", 5);
    if (IsPressed('a')) Print(_tools.Counters);
  }

 private:
  int _frames = 0;
};

class FileOutputServiceDemo final : public ProfilingDemo {
 public:
  void OnUpdate(float seconds) override {
    // Frames 1 to 30 append a line to the default file and to FrameTimes. From frame 31 on,
    // nothing is appended and both are saved.
    if (++_frames > 30) {
      _tools.Files.Save();
      return _tools.Files.Save("FrameTimes", FileSaveAction::PrintFilePath);
    }
    const std::string line = Format("{0}\t{1}", _frames, seconds);
    _tools.Files.AppendLine(line);
    _tools.Files.AppendLine(line, "FrameTimes");
  }

 private:
  int _frames = 0;
};

class StopwatchServiceDemo final : public ProfilingDemo {
 public:
  void OnCreated() override {
    StopwatchService& stopwatches = _tools.Stopwatches;
    stopwatches.Start("Init");
    stopwatches.Start("Loop");
    for (int i = 0; i < 10; ++i) {
      // Each iteration gets a stopwatch of its own through its number, while the two parts reuse
      // one name and are started and paused ten times each. All of them run inside Loop, which
      // runs inside Init.
      const std::string iteration = Format("Loop-Iteration-{0}", i);
      stopwatches.Start(iteration);
      stopwatches.Start("Loop-Part-1");
      Sleep(5);
      stopwatches.Pause("Loop-Part-1");
      stopwatches.Start("Loop-Part-2");
      Sleep(Platform::Get<IRandom>().Integer(1, 20));
      stopwatches.Pause("Loop-Part-2");
      stopwatches.Pause(iteration);
    }
    stopwatches.Pause("Loop");
    stopwatches.Pause("Init");
    Print(stopwatches);
  }
  void OnUpdate(float) override {
    // Ends the previous frame's stopwatch before starting the next, so Frame-1 covers the time
    // from the first update to the second.
    _tools.Stopwatches.Pause(Format("Frame-{0}", _frames));
    _tools.Stopwatches.Start(Format("Frame-{0}", ++_frames));
    if (IsPressed('b')) Print(_tools.Stopwatches);
  }

 private:
  int _frames = 0;
};

class TimestampServiceDemo final : public ProfilingDemo {
 public:
  void OnUpdate(float) override {
    const auto log = [this](const char* text) { _tools.Timestamps.LogNow(text); };
    log("Update");
    // One step per frame: a single call in frame 2, a loop in frame 3, a long sleep in frame 4 and
    // the printing in frame 5. Other frames log only Update.
    switch (++_frames) {
      case 2:
        return log("OneCall");
      case 3:
        log("LoopStart");
        log("Loop");
        for (int i = 0; i < 10; ++i) {
          log("LoopIteration");
          // Sleeps in iterations 0, 4 and 8, so three of the ten gaps between timestamps stand out
          // by about 20 milliseconds.
          if (i % 4 == 0) Sleep(20);
        }
        log("Loop");
        return log("LoopEnd");
      case 4:
        log("SleepStart");
        Sleep(200);
        return log("SleepEnd");
      case 5:
        return Print(_tools.Timestamps);
    }
  }

 private:
  int _frames = 0;
};

}  // namespace qs::qa

// Only the concrete demos are listed, not the base or the templates they derive from. A new demo
// needs its own line here to be instantiated like the others.
template class qs::KnownComponent<qs::qa::BatteryServiceDemo>;
template class qs::KnownComponent<qs::qa::GarbageCollectionServiceDemo>;
template class qs::KnownComponent<qs::qa::MemoryServiceDemo>;
template class qs::KnownComponent<qs::qa::FpsServiceDemo>;
template class qs::KnownComponent<qs::qa::CounterServiceDemo>;
template class qs::KnownComponent<qs::qa::FileOutputServiceDemo>;
template class qs::KnownComponent<qs::qa::StopwatchServiceDemo>;
template class qs::KnownComponent<qs::qa::TimestampServiceDemo>;
