/*
 * Implements the panels for memory, frame rate, garbage collection and battery. Each constructor
 * gives the base panel its service and a static table of figures, whose functions read the service
 * anew when called. The views add what a table cannot show: a switch for the full memory log, a
 * frame limiter with bars and timings, and a list of battery logs. Control runs the other way too,
 * as clicks and typed text change the memory service and the device's frame rate.
 */
#include "client/features/qa/overlay/ui/measuring_panels.h"

#include <algorithm>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/parse_number.h"
#include "engine/graphics/graphics_device.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

// The limiter accepts rates from 10 to 120, both included. EndEdit and LimitFrameRate must use the
// same bounds, or the field would show another rate than the device gets.
constexpr int kMinDesiredFrameRate = 10;
constexpr int kMaxDesiredFrameRate = 120;
constexpr const char* kDefaultDesiredFrameRate = "60";
// The value of TargetFrameRate that means no limit. It lies below 1, so IfLimited then shows a
// dash.
constexpr int kNoFrameLimit = -1;
// The height of the fullest bar. The others are scaled against it.
constexpr float kLongestBar = 200;

// The cast comes before the division, so fractions survive: 1572864 bytes give "1.5MB".
template <std::int64_t MemoryFigures::* kSize>
std::string Megabytes() {
  return Format("{0:0.##}MB", static_cast<float>(Profiling().Memory.LastMemoryLog().Sizes.*kSize) / 1024 / 1024);
}

// Divides without a cast to float, so an integer size loses its fraction: 1572864 bytes give "1MB"
// here.
std::string WholeMegabytes() {
  return Format("{0}MB", Profiling().Memory.LastMemoryLog().Sizes.UsedHeapSize / (1024 * 1024));
}

const Property kMemoryFigures[] = {
    {"Memory leaked per second", [] { return Format("{0:0}", Profiling().Memory.MemoryLeakedPerSecond()); }},
    {"Memory allocated per second", [] { return Format("{0:0}", Profiling().Memory.MemoryIncreasePerSecond()); }},
    {"Increase from frame to frame", [] { return Format("{0:0}", Profiling().Memory.FrameToFrameMemoryIncrease()); }},
    {"Log number", [] { return Format("{0}", Profiling().Memory.LastMemoryLog().LogNumber); }},
    {"Time", [] { return Format("{0:0}s", Profiling().Memory.MemoryMeasurementTime()); }},
    {"Used heap", WholeMegabytes},
    {"Managed heap", Megabytes<&MemoryFigures::ManagedHeapSize>},
    {"Managed heap used", Megabytes<&MemoryFigures::ManagedUsedSize>},
    {"Temporary allocator", Megabytes<&MemoryFigures::TempAllocatorSize>},
    {"Total allocated", Megabytes<&MemoryFigures::TotalAllocated>},
    {"Total reserved", Megabytes<&MemoryFigures::TotalReserved>},
    {"Reserved but not used", Megabytes<&MemoryFigures::TotalUnusedReserved>},
    {"Full log time", [] { return Format("{0:0}s", Profiling().Memory.MemoryFullLogTime()); }},
};

// Without a target, no frame counts as dropped.
template <class Figure>
std::string IfLimited(std::string_view format, Figure figure) {
  // A target of 60 shows the figure, while 0 or -1 shows "-". The caller has already computed the
  // figure by then, so this only decides what is shown.
  return Platform::Get<IDevice>().TargetFrameRate < 1 ? "-" : Format(format, figure);
}

const Property kFpsFigures[] = {
    {"Current fps", [] { return Format("{0}", Profiling().Fps.Frames().CurrentFps()); }},
    {"Average fps", [] { return Format("{0:0.###}", Profiling().Fps.Frames().AverageFps()); }},
    {"Standard deviation", [] { return Format("{0:0.###}", Profiling().Fps.Frames().FpsStandardDeviation()); }},
    {"Dropped frames", [] { return IfLimited("{0}", Profiling().Fps.DroppedFrames()); }},
    {"Dropped frames per minute", [] { return IfLimited("{0:0.###}", Profiling().Fps.DroppedFramesPerMinute()); }},
    {"Graphics device", [] { return EnumName(Engine::Current().Get<GraphicsDevice>().Api); }},
    {"Target frame rate", [] { return Format("{0}", Platform::Get<IDevice>().TargetFrameRate); }},
};

// Kept apart from kFpsFigures because these rows sit under TimingsAvailable and disappear with it
// when the timings are unknown.
const Property kFrameTimings[] = {
    {"CPU frame time", [] { return Format("{0}", Profiling().Fps.Timings().CpuMilliseconds); }},
    {"GPU frame time", [] { return Format("{0}", Profiling().Fps.Timings().GpuMilliseconds); }},
    {"CPU frequency", [] { return Format("{0}", Profiling().Fps.Timings().CpuFrequency); }},
    {"GPU frequency", [] { return Format("{0}", Profiling().Fps.Timings().GpuFrequency); }},
};

const Property kGarbageCollectionFigures[] = {
    {"Collections", [] { return Format("{0}", Profiling().GarbageCollections.NumberOfTimesGarbageWasCollected()); }},
    {"Collections per minute",
     [] { return Format("{0:0.###}", Profiling().GarbageCollections.GarbageCollectionsPerMinute()); }},
};

// Fetches the log with each call, so the four rows below follow the service when it moves to a new
// entry.
const BatteryService::BatteryLog& CurrentBattery() { return Profiling().Battery.CurrentBatteryLog(); }

const Property kBatteryFigures[] = {
    {"Service running time", [] { return Format("{0:0.#}", CurrentBattery().SecondsSinceLoggingStarted); }},
    {"Battery level", [] { return Format("{0}", CurrentBattery().Level); }},
    {"Battery state", [] { return EnumName(CurrentBattery().Status); }},
    {"Time since last change", [] { return Format("{0:0.#}", CurrentBattery().SecondsSinceLastLog); }},
};

}  // namespace

MemoryServiceView::MemoryServiceView() : MeasuringPanel(Profiling().Memory, kMemoryFigures) {}

void MemoryServiceView::OnCreated() {
  MeasuringPanel::OnCreated();
  FullLogButton->Clicked +=
      {this, [this] {
         MemoryService& memory = Profiling().Memory;
         // Flips the setting from its current state. The Refresh that follows updates the button
         // at once instead of at the next regular refresh.
         memory.PrintLogToFileEnabled() ? memory.DisablePrintLogToFile() : memory.EnablePrintLogToFile();
         Refresh();
       }};
}

void MemoryServiceView::Refresh() {
  MeasuringPanel::Refresh();
  const bool isOn = Profiling().Memory.PrintLogToFileEnabled();
  // The label names what a click will do, while the colour tells the present state. While printing
  // is on, it offers to disable it and has the running colour.
  FullLogButtonText->SetText(isOn ? "Disable Printing Full Log to File" : "Enable Printing Full Log to File");
  FullLogButtonText->SetColor(isOn ? kRunningColor : kNotRunningColor);
}

// Decides from the service's own flag and not from a copy in the view, so it stays right if the
// service is switched elsewhere.
void MemoryServiceView::EnableOrDisable() {
  MemoryService& memory = Profiling().Memory;
  memory.ServiceRunning ? memory.DisableService() : memory.EnableService();
}

FpsServiceView::FpsServiceView() : MeasuringPanel(Profiling().Fps, kFpsFigures) {}

void FpsServiceView::OnCreated() {
  MeasuringPanel::OnCreated();
  // The rows use the parent that Refresh shows and hides, so they need no switching of their own.
  _timings.Add(kFrameTimings, *TimingsAvailable, FigureTemplate.Original());
  const int limit = Platform::Get<IDevice>().TargetFrameRate;
  // Without a limit the field suggests 60 and the toggle is off. A limit of 30 gives "30" and a
  // toggle that is on.
  TargetFps->SetText(limit == kNoFrameLimit ? kDefaultDesiredFrameRate : std::to_string(limit));
  // Set before the handlers are attached, so that filling in the controls cannot call
  // LimitFrameRate and write to the device.
  FrameLimiter->SetOn(limit != kNoFrameLimit);
  TargetFps->EndEdit += {this, &FpsServiceView::EndEdit};
  FrameLimiter->Changed += {this, [this](bool) { LimitFrameRate(); }};
}

// Corrects the field before the limit is applied: 200 becomes 120 and 5 becomes 10. Text that is
// not a whole number is left in the field and changes nothing.
void FpsServiceView::EndEdit(const std::string& text) {
  const auto typed = TryParseNumber<int>(text);
  if (!typed) return;
  const int allowed = std::clamp(*typed, kMinDesiredFrameRate, kMaxDesiredFrameRate);
  if (allowed != *typed) TargetFps->SetText(std::to_string(allowed));
  LimitFrameRate();
}

// Reads the field itself, because the toggle calls it without a text. Only an enabled limiter
// needs a number, so switching it off works with any text in the field.
void FpsServiceView::LimitFrameRate() {
  const auto typed = TryParseNumber<int>(TargetFps->GetText());
  if (FrameLimiter->IsOn() && !typed) return;
  IDevice& device = Platform::Get<IDevice>();
  // The early return guarantees a number wherever `typed` is dereferenced. The value is clamped
  // again because a click on the toggle does not pass through EndEdit.
  device.TargetFrameRate =
      FrameLimiter->IsOn() ? std::clamp(*typed, kMinDesiredFrameRate, kMaxDesiredFrameRate) : kNoFrameLimit;
  // Vsync ties frames to the display's refresh, so it is turned off both when a limit is set and
  // when it is lifted.
  device.VsyncCount = 0;
}

void FpsServiceView::Refresh() {
  MeasuringPanel::Refresh();
  const FrameStatistics& frames = Profiling().Fps.Frames();
  for (const auto& each : FpsBars) {
    // Looks the length up without inserting it. A length that no frame has had counts as 0 and
    // gives a bar without height.
    const auto found = frames.FramesWithFrameTime().find(each->DisplayKey);
    const int count = found == frames.FramesWithFrameTime().end() ? 0 : found->second;
    // At least 1, so that the division below is defined before any frame has been counted. If the
    // most frequent length has 60 frames, a bar with 30 becomes 100 high and the fullest one 200.
    const auto most = static_cast<float>(std::max(1, frames.MostFramesInALength()));
    each->BarRectangle->SetSizeDelta({10, static_cast<float>(count) * kLongestBar / most});
  }

  const FrameTimings& timings = Profiling().Fps.Timings();
  // One figure that is not zero is enough to show the timings. The times are compared with a small
  // threshold, as they are fractions.
  const bool areKnown = timings.CpuMilliseconds > 0.0001 || timings.GpuMilliseconds > 0.0001 ||
                        timings.CpuFrequency != 0 || timings.GpuFrequency != 0;
  _timings.Refresh();
  TimingsAvailable->SetActive(areKnown);
  TimingsUnavailable->SetActive(!areKnown);
}

GarbageCollectionServiceView::GarbageCollectionServiceView()
    : MeasuringPanel(Profiling().GarbageCollections, kGarbageCollectionFigures) {}

// Overwrites all four texts, so a row can be reused for another log without leftovers.
void BatteryView::Show(const BatteryService::BatteryLog& log) {
  LevelText->SetText(Format("{0}", log.Level));
  DateText->SetText(Format("{0}", log.Moment));
  SinceStartText->SetText(Format("{0:0.#}", log.SecondsSinceLoggingStarted));
  SinceLastChangeText->SetText(Format("{0:0.#}", log.SecondsSinceLastLog));
}

BatteryServiceView::BatteryServiceView()
    : MeasuringPanel(Profiling().Battery, kBatteryFigures, ServerSuccessAction::None) {}

void BatteryServiceView::Refresh() {
  MeasuringPanel::Refresh();
  // The function fills a row from the log it is given and captures nothing, so the rows depend
  // only on the logs.
  Rows->Follow(Profiling().Battery.BatteryLogs(),
               [](BatteryView& row, const BatteryService::BatteryLog& log) { row.Show(log); });
}

}  // namespace qs::qa
