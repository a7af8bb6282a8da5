/*
 * Checks how progress values travel from the work to those who watch it: added up by weight,
 * passed on to linked sinks, moved to the main thread, or observed on a task reference. Heard
 * records what its sink receives, repeats included, so the tests can compare exact sequences.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>
#include <vector>

#include "base/main_thread.h"
#include "base/progress/linked_progress.h"
#include "base/progress/main_thread_progress_reporter.h"
#include "base/progress/progress_aggregator.h"
#include "base/task_reference.h"

namespace qs {
namespace {

using testing::ElementsAre;

struct Heard {
  std::vector<float> Values;
  ProgressSink Sink() {
    // The sink points to this object, which must outlive it and stay in place. The list has no
    // lock of its own.
    return [this](float value) { Values.push_back(value); };
  }
};

// Adding a part reports the current sum, hence the leading 0 and the second 0.25. Half of the last
// part then gives 0.25 + 0.75 * 0.5 = 0.625.
TEST(Progress, IsSharedByWeight) {
  Heard heard;
  ProgressAggregator parts(heard.Sink());
  const auto quarter = parts.Add(0.25f);
  quarter(1);
  const auto rest = parts.Add(0.75f);
  rest(0.5f);
  EXPECT_THAT(heard.Values, ElementsAre(0, 0.25f, 0.25f, 0.625f));
  // With nobody listening, the part gets an empty sink.
  EXPECT_FALSE(ProgressAggregator(nullptr).Add(1));
}

TEST(Progress, PartsMayReportFromManyThreads) {
  Heard heard;
  ProgressAggregator parts(heard.Sink());
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i) {
    threads.emplace_back([part = parts.Add(0.25f)] {
      for (int step = 1; step <= 100; ++step) part(static_cast<float>(step) / 100);
    });
  }
  for (auto& each : threads) each.join();
  // Four reports from Add and 4 * 100 from the threads. They arrive in rising order only if adding
  // up and passing on happen under one lock.
  EXPECT_EQ(heard.Values.size(), 404u);
  EXPECT_TRUE(std::ranges::is_sorted(heard.Values));
  EXPECT_EQ(heard.Values.back(), 1);
}

TEST(Progress, ReachesWhoeverIsLinked) {
  Heard first;
  Heard second;
  LinkedProgress progress(first.Sink());
  progress.Report(0.4f);
  // A new sink gets the latest value at once, here 0.4.
  progress.Link(second.Sink());
  // When a sink throws, the later sinks do not get the value.
  progress.Link([&](float value) {
    if (value > 0.9f) throw IoException("full");
  });
  Heard last;
  progress.Link(last.Sink());
  EXPECT_THROW(progress.Report(1), IoException);
  progress.Dispose();
  // Disposing removes the sinks but not the memory: 0.7 reaches nobody now, yet is given to the
  // sink linked next.
  progress.Report(0.7f);
  progress.Link(last.Sink());
  EXPECT_THAT(first.Values, ElementsAre(0.4f, 1));
  EXPECT_THAT(second.Values, ElementsAre(0.4f, 1));
  EXPECT_THAT(last.Values, ElementsAre(0.4f, 0.7f));
}

void ReportElsewhere(const ProgressSink& sink, float value) {
  std::thread([&] { sink(value); }).join();
}

TEST(Progress, ArrivesOnTheMainThread) {
  Heard heard;
  const MainThreadProgressReporter reporter(heard.Sink());
  reporter.Report(0.1f);
  ReportElsewhere(reporter, 0.2f);
  EXPECT_THAT(heard.Values, ElementsAre(0.1f));
  MainThread::Drain();
  EXPECT_THAT(heard.Values, ElementsAre(0.1f, 0.2f));
  ReportElsewhere(reporter, 0.3f);
  // The 0.3 is still queued at this point, and disposing keeps it from being delivered.
  reporter.Dispose();
  MainThread::Drain();
  EXPECT_THAT(heard.Values, ElementsAre(0.1f, 0.2f));
}

TEST(Progress, OfAReferencedTaskCanBeObserved) {
  Heard heard;
  auto reference = Make<TaskReference<int>>();
  const ProgressSink sink = reference->Sink();
  // With false, the sink isn't called with the present value, so the record starts at 0.5. Setting
  // an equal value again isn't reported either.
  reference->Progress.Bind(heard.Sink(), false);
  sink(0.5f);
  sink(0.5f);
  ReportElsewhere(sink, 0.8f);
  EXPECT_EQ(reference->Progress.Value(), 0.5f);
  MainThread::Drain();
  EXPECT_THAT(heard.Values, ElementsAre(0.5f, 0.8f));
  reference.reset();
  // The sink doesn't keep the reference alive and does nothing once it is gone.
  sink(1);
  EXPECT_THAT(heard.Values, ElementsAre(0.5f, 0.8f));
}

}  // namespace
}  // namespace qs
