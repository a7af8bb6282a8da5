/*
 * Fills the rows for counters, timestamps and stopwatches, and passes their buttons on to the
 * profiling services. The panels hand the service's collection to RowList::Follow, which calls
 * Show on one row for each entry. A row keeps only the key of its entry, and its buttons use that
 * key to reach the service. Counters are followed every frame, the other two on Refresh.
 */
#include "client/features/qa/overlay/ui/recording_panels.h"

#include "base/format.h"

namespace qs::qa {

void CounterView::OnCreated() {
  // The handlers read _counter when clicked, not now: rows are reused by position, so the same row
  // may show another counter later.
  ResetButton->Clicked += {this, [this] { Profiling().Counters.Reset(_counter); }};
  DecrementButton->Clicked += {this, [this] { Profiling().Counters.Decrement(_counter); }};
  IncrementButton->Clicked += {this, [this] { Profiling().Counters.Increment(_counter); }};
}

void CounterView::Show(const std::string& name, int value) {
  _counter = name;
  NameText->SetText(name);
  ValueText->SetText(std::to_string(value));
}

// The base call keeps the refresh once a second going for the rest of the panel. The rows are
// followed outside it, so a changed counter shows in the next frame.
void CounterServiceView::OnUpdate(float seconds) {
  RecordingPanel::OnUpdate(seconds);
  Rows->Follow(Profiling().Counters.Counters(),
               [](CounterView& row, const auto& counter) { row.Show(counter.first, counter.second); });
}

void TimestampView::OnCreated() {
  ResetButton->Clicked += {this, [this] { Profiling().Timestamps.Remove(_id); }};
}

void TimestampView::Show(int id, const TimestampService::TimestampLog& log) {
  _id = id;
  NameText->SetText(log.Log);
  TimeText->SetText(Format("{0:HH:mm:ss}", log.Moment));
  // A gap of 2.5 seconds reads "+2.500s".
  SinceLastText->SetText(Format("+{0:0.000}s", log.SinceLastLog));
  SinceLastIdenticalText->SetText(Format("+{0:0.000}s", log.SinceLastIdenticalLog));
}

void TimestampServiceView::Refresh() {
  RecordingPanel::Refresh();
  Rows->Follow(Profiling().Timestamps.Timestamps(),
               [](TimestampView& row, const auto& timestamp) { row.Show(timestamp.first, timestamp.second); });
}

void StopwatchView::OnCreated() {
  PauseButton->Clicked += {this, &StopwatchView::PauseOrResume};
  ResetButton->Clicked += {this, [this] {
                             Profiling().Stopwatches.Reset(_stopwatch);
                             Show(_stopwatch);
                           }};
}

// The name has to be in the service already, since at() does not add a missing one. 12340 ms reads
// "12.3s".
void StopwatchView::Show(const std::string& name) {
  _stopwatch = name;
  const auto& stopwatch = Profiling().Stopwatches.Stopwatches().at(name);
  NameText->SetText(name);
  TimeText->SetText(Format("{0:0.0}s", static_cast<double>(stopwatch.ElapsedMilliseconds()) * 0.001));
  PauseButtonText->SetText(stopwatch.IsRunning() ? "Pause" : "Resume");
}

void StopwatchView::PauseOrResume() {
  StopwatchService& stopwatches = Profiling().Stopwatches;
  stopwatches.IsRunning(_stopwatch) ? stopwatches.Pause(_stopwatch) : stopwatches.Start(_stopwatch);
  // Shows the new state and the button's other caption at once, without waiting for the panel's
  // next refresh.
  Show(_stopwatch);
}

void StopwatchServiceView::Refresh() {
  RecordingPanel::Refresh();
  Rows->Follow(Profiling().Stopwatches.Stopwatches(),
               [](StopwatchView& row, const auto& stopwatch) { row.Show(stopwatch.first); });
}

}  // namespace qs::qa
