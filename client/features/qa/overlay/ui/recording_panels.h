/*
 * Declares three panels that list what QA records by hand, and the row each of them repeats. Every
 * panel gives its service and a base name to RecordingPanel, which owns the buttons and calls back
 * into Add and Reset. The rows are made and removed to match the service's collection, so they
 * hold no data of their own beyond a key.
 */
#pragma once

#include <string>

#include "client/features/qa/overlay/ui/service_panel.h"

namespace qs::qa {

class CounterView final : public Component {
 public:
  Ref<Text> NameText{"_nameText"};
  Ref<Text> ValueText{"_valueText"};
  Ref<Button> ResetButton{"_resetButton"};
  Ref<Button> DecrementButton{"_decrementButton"};
  Ref<Button> IncrementButton{"_incrementButton"};

  void OnCreated() override;
  void Show(const std::string& name, int value);

 private:
  // Names the counter that the buttons act on. Show has to set it together with the texts, or a
  // reused row would change the wrong counter.
  std::string _counter;
};

class CounterServiceView final : public RecordingPanel {
 public:
  Record<RowList<CounterView>> Rows{"_rows"};

  // The base name is numbered by RecordingPanel, so the first counter added here is
  // "CustomCounter-1".
  CounterServiceView() : RecordingPanel(Profiling().Counters, "CustomCounter") {}
  // Overridden in place of Refresh, so that the rows keep up with every frame.
  void OnUpdate(float seconds) override;

 private:
  void Add(const std::string& name) override { Profiling().Counters.Add(name, 0); }
  void Reset() override { Profiling().Counters.ResetCounters(); }
};

class TimestampView final : public Component {
 public:
  Ref<Text> NameText{"_nameText"};
  Ref<Text> TimeText{"_timeText"};
  Ref<Text> SinceLastText{"_timeSinceLastTimestampText"};
  Ref<Text> SinceLastIdenticalText{"_timeSinceLastIdenticalTimestampText"};
  Ref<Button> ResetButton{"_resetButton"};

  void OnCreated() override;
  void Show(int id, const TimestampService::TimestampLog& log);

 private:
  // Show stores the key of the entry here, and the reset button removes the entry by this key
  // rather than by its text.
  int _id = 0;
};

class TimestampServiceView final : public RecordingPanel {
 public:
  Record<RowList<TimestampView>> Rows{"_rows"};

  TimestampServiceView() : RecordingPanel(Profiling().Timestamps, "CustomTimestamp") {}
  void Refresh() override;

 private:
  // The entry is logged at the moment of the click, with the generated name as its text.
  void Add(const std::string& name) override { Profiling().Timestamps.LogNow(name); }
  void Reset() override { Profiling().Timestamps.Reset(); }
};

class StopwatchView final : public Component {
 public:
  Ref<Text> NameText{"_nameText"};
  Ref<Text> TimeText{"_timeText"};
  Ref<Button> PauseButton{"_pauseButton"};
  Ref<Text> PauseButtonText{"_pauseButtonText"};
  Ref<Button> ResetButton{"_resetButton"};

  void OnCreated() override;
  void Show(const std::string& name);

 private:
  void PauseOrResume();

  // The key into the service's stopwatches. The time and the running state are read from the
  // service on each Show, so the row cannot drift from them.
  std::string _stopwatch;
};

class StopwatchServiceView final : public RecordingPanel {
 public:
  Record<RowList<StopwatchView>> Rows{"_rows"};

  StopwatchServiceView() : RecordingPanel(Profiling().Stopwatches, "CustomStopwatch") {}
  void Refresh() override;

 private:
  // A stopwatch added here is started straight away, so its row offers "Pause" first.
  void Add(const std::string& name) override { Profiling().Stopwatches.Start(name); }
  void Reset() override { Profiling().Stopwatches.ResetStopwatches(); }
};

}  // namespace qs::qa
