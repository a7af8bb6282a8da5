/*
 * Checks how groups of tasks start their steps, add up progress and react to failure and
 * cancellation. The fixture's steps do no work: each records its start and then waits until the
 * test ends or fails it by name. That makes every interleaving explicit and lets the expectations
 * follow directly. The last test covers which forgotten failures are reported.
 */
#include "base/task_groups.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>
#include <string>

#include "base/completion_source.h"
#include "base/task_utils.h"
#include "base/when_all.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::FloatEq;

// Steps that the test completes manually.
class TaskGroupTest : public testing::Test {
 protected:
  // Nothing is recorded until the group calls the returned function. Each start puts a fresh
  // completion source under the name, so a group can run twice, and End and Fail act on the latest
  // start. The token is ignored, so a step does not stop by itself on cancellation.
  AsyncOperationFactory<> Step(const char* name) {
    return [this, name](ProgressSink progress, CancellationToken) {
      Started += name;
      Reports[name] = std::move(progress);
      return (Ends[name] = {}).GetTask();
    };
  }
  void End(const char* name) { Ends[name].TrySetResult(); }
  void Fail(const char* name) { Ends[name].TrySetException(std::make_exception_ptr(IoException(name))); }

  ProgressSink Progress() {
    return [this](float value) { Heard.push_back(value); };
  }

  std::string Started;
  std::map<std::string, CompletionSource<>> Ends;
  std::map<std::string, ProgressSink> Reports;
  std::vector<float> Heard;
  CancellationSource Cancellation;
};

TEST_F(TaskGroupTest, RunsStepsInTurnTheNewestFirst) {
  SequentialTasks group;
  group.Add(Step("a")).Add(Step("b")).Add(Step("c"));
  const auto run = group.Run(Progress());
  EXPECT_EQ(Started, "c");
  // Each of the three steps counts for a third. Since only c reports, the total stays at 1/3 even
  // after b and a have ended: finishing a step does not add its share.
  Reports["c"](1);
  End("c");
  End("b");
  EXPECT_EQ(Started, "cba");
  EXPECT_FALSE(run.IsDone());
  End("a");
  EXPECT_FALSE(run.IsFailed());
  EXPECT_TRUE(run.IsDone());
  const float third = 1.0f / 3;
  EXPECT_THAT(Heard, ElementsAre(0, FloatEq(third), FloatEq(third), FloatEq(third)));

  const auto again = group.Run();
  // A failure ends the run at once, so b and a are not started again and the log grows by a single
  // c.
  Fail("c");
  EXPECT_EQ(MessageOf(again.Failure()), "c");
  EXPECT_EQ(Started, "cbac");
}

TEST_F(TaskGroupTest, RunsStepsAtOnceUntilOneFails) {
  ParallelTasks group;
  group.Add(Step("a"), 0.8f).Add(Step("b"));
  const auto run = group.Run(Progress());
  EXPECT_EQ(Started, "ba");
  Reports["a"](1);
  Reports["b"](1);
  // The shares are not scaled to a sum of 1: a brings 0.8 and b, added without a weight, brings
  // 0.5.
  EXPECT_THAT(Heard.back(), FloatEq(1.3f));
  End("b");
  EXPECT_FALSE(run.IsDone());
  End("a");
  EXPECT_FALSE(run.IsFailed());
  EXPECT_TRUE(run.IsDone());

  const auto failing = group.Run();
  // The group fails while b is still running, which is why b is completed afterwards.
  Fail("a");
  EXPECT_EQ(MessageOf(failing.Failure()), "a");
  Fail("b");  // the second failure is not reported

  EXPECT_TRUE(ParallelTasks().Run(Progress()).IsDone());
}

TEST_F(TaskGroupTest, ACancellationGoesBeforeSuccess) {
  ParallelTasks parallel;
  SequentialTasks sequential;
  parallel.Add(Step("a"));
  sequential.Add(Step("b")).Add(Step("c"));
  const auto first = parallel.Run(nullptr, Cancellation.Token());
  const auto second = sequential.Run(nullptr, Cancellation.Token());
  Cancellation.Cancel();
  // Cancelling does not cut short a step that is running. Once it has ended, the run counts as
  // cancelled although the step succeeded, and the sequential group does not go on to b.
  EXPECT_FALSE(first.IsDone());
  End("a");
  End("c");
  EXPECT_TRUE(first.IsCancelled());
  EXPECT_TRUE(second.IsCancelled());
  EXPECT_TRUE(parallel.Run(nullptr, Cancellation.Token()).IsCancelled());
  EXPECT_EQ(Started, "ac");
}

TEST_F(TaskGroupTest, TheFirstFailureCancelsTheOtherTasksAndWaitsForThem) {
  // The steps get an empty sink and an empty token, so the cancellation does not end them and the
  // test must complete each one itself.
  const auto start = [&] { return std::vector{Step("a")({}, {}), Step("b")({}, {})}; };
  const auto run = WhenAllOrCancel(start(), Cancellation);
  Fail("a");
  EXPECT_TRUE(Cancellation.IsCancelled());
  // The run waits for b although its outcome is settled, and then reports a's failure, not the
  // later one.
  EXPECT_FALSE(run.IsDone());
  Fail("b");
  EXPECT_EQ(MessageOf(run.Failure()), "a");

  const CancellationSource unused;
  const auto successful = WhenAllOrCancel(start(), unused);
  End("a");
  End("b");
  EXPECT_TRUE(successful.IsDone() && !successful.IsFailed() && !unused.IsCancelled());
}

class BrokenException : public ExceptionOf<BrokenException, IoException> {
  using ExceptionOf::ExceptionOf;
};

template <class T>
Task<> Failing() {
  return Task<>::FromFailure(std::make_exception_ptr(T("lost")));
}

TEST(TaskUtils, ReportsForgottenFailuresExceptIgnoredOnes) {
  const auto isReported = [](auto forget) { return TaskUtils::RunAndCheckForUnobservedTaskException(forget); };
  EXPECT_TRUE(isReported([] { TaskUtils::ForgetAndIgnoreExceptions<>(Failing<IoException>()); }));
  EXPECT_TRUE(isReported([] { TaskUtils::ForgetAndIgnoreExceptions<TimeoutException>(Failing<IoException>()); }));
  // The expectations fix the direction of the match: a failure is ignored if its type is the
  // listed type or a base of it. A BrokenException is therefore reported when IoException is
  // listed, while the reverse pair is ignored.
  EXPECT_TRUE(isReported([] { TaskUtils::ForgetAndIgnoreExceptions<IoException>(Failing<BrokenException>()); }));
  EXPECT_FALSE(isReported([] { TaskUtils::ForgetAndIgnoreExceptions<IoException>(Failing<IoException>()); }));
  EXPECT_FALSE(isReported([] { TaskUtils::ForgetAndIgnoreExceptions<BrokenException>(Failing<IoException>()); }));
  EXPECT_FALSE(isReported([] {}));
  EXPECT_THROW(isReported([] { throw IoException("now"); }), IoException);
  // The helper must leave no listener of its own behind.
  EXPECT_TRUE(UnobservedTaskFailures().IsEmpty());
}

}  // namespace
}  // namespace qs
