/*
 * Checks the passage of work and outcomes between the thread pool and the main thread. The test
 * thread plays the main thread: outcomes from other threads wait in a queue until it calls
 * MainThread::Drain, so a task is not done before that even if its work is. Latches and barriers
 * force the orders that matter, and deadlines turn some hangs into failures.
 */
#include "base/task_threading.h"

#include <gtest/gtest.h>

#include <atomic>
#include <barrier>
#include <chrono>
#include <functional>
#include <latch>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace qs {
namespace {

// Drains the main thread's queue until the task is done.
template <class T>
void Finish(const Task<T>& task) {
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
  while (!task.IsDone() && std::chrono::steady_clock::now() < deadline) {
    std::this_thread::yield();
    MainThread::Drain();
  }
  // A fatal assertion leaves just this helper, not the test that called it.
  ASSERT_TRUE(task.IsDone());
}

TEST(TaskThreading, WorksElsewhereAndReturnsToTheMainThread) {
  const auto where = std::make_shared<std::thread::id>();
  const auto task = TaskThreading::RunOnThreadPool([where] {
    *where = std::this_thread::get_id();
    // The result is a type that can be moved but not copied, so the way back must not need a copy.
    return std::make_unique<int>(7);
  });
  EXPECT_FALSE(task.IsDone());
  Finish(task);
  EXPECT_EQ(*task.Result(), 7);
  EXPECT_NE(*where, std::this_thread::get_id());

  const auto failing = TaskThreading::RunOnThreadPool([] { throw IoException("lost"); });
  Finish(failing);
  EXPECT_THROW(failing.Result(), IoException);
}

TEST(TaskThreading, ACancellationGoesBeforeTheOutcome) {
  CancellationSource source;
  for (const bool fails : {false, true}) {
    // Each round needs a fresh source, since a cancelled one stays cancelled.
    source = {};
    std::latch started(1);
    std::latch cancelled(1);
    const auto task = TaskThreading::RunOnThreadPool(
        [&] {
          started.count_down();
          cancelled.wait();
          if (fails) throw IoException("lost");
        },
        source.Token());
    // The work is known to be running when the cancellation comes, and it cannot end before it. In
    // both rounds, success and failure alike give way to the cancellation.
    started.wait();
    source.Cancel();
    cancelled.count_down();
    EXPECT_FALSE(task.IsDone());
    Finish(task);
    EXPECT_TRUE(task.IsCancelled());
  }

  bool ran = false;
  // The token is still cancelled from the last round, so the work is not even started.
  EXPECT_TRUE(TaskThreading::RunOnThreadPool([&] { ran = true; }, source.Token()).IsCancelled());
  EXPECT_FALSE(ran);
}

TEST(TaskThreading, BringsAnOutcomeToTheMainThread) {
  CompletionSource<int> here;
  const auto atOnce = TaskThreading::ToMainThread(here.GetTask());
  // Completed on the main thread, the outcome passes straight through without a Drain.
  here.TrySetResult(1);
  EXPECT_EQ(atOnce.Result(), 1);

  const auto failure = std::make_exception_ptr(IoException("lost"));
  CompletionSource<> there;
  const auto later = TaskThreading::ToMainThread(there.GetTask());
  // The join makes sure that the failure has been set, so what is still missing is the Drain.
  std::thread([&] { there.TrySetException(failure); }).join();
  EXPECT_FALSE(later.IsDone());
  MainThread::Drain();
  EXPECT_EQ(later.Failure(), failure);
}

// Pauses between asking for the switch and awaiting it, like a worker that loses the processor there.
Task<bool> EndsOnMainThread(std::barrier<>& meeting) {
  auto switching = TaskThreading::SwitchToMainThread();
  // The first meeting tells the test that the switch has been asked for, the second that the main
  // thread has drained its queue in between. The wait thus begins after that Drain and must still
  // end on the main thread.
  meeting.arrive_and_wait();
  meeting.arrive_and_wait();
  co_await switching;
  co_return MainThread::IsCurrent();
}

TEST(TaskThreading, SwitchesEvenIfTheMainThreadRunsAFrameBeforeTheWorkerWaits) {
  std::barrier meeting(2);
  std::optional<Task<bool>> task;
  std::thread worker([&] { task = EndsOnMainThread(meeting); });
  meeting.arrive_and_wait();
  MainThread::Drain();
  meeting.arrive_and_wait();
  // The worker writes the optional, so it may be read here only after the join.
  worker.join();
  MainThread::Drain();
  EXPECT_TRUE(task->Result());
}

// Work items that are both due run in parallel, so their order is certain only if one has a much longer delay.
TEST(ThreadPool, RunsLaterWorkInTimeAndDropsWhatIsCancelled) {
  using Clock = std::chrono::steady_clock;
  // Each pending item holds a copy of this pointer, so its use count shows when the pool has let
  // go of an item.
  auto hasRun = std::make_shared<std::atomic<bool>>(false);
  const auto distant = ThreadPool::RunLater(TimeSpan::FromSeconds(3600), [hasRun] { *hasRun = true; });
  // The longest possible delay must not overflow into a time that is already due.
  const auto never = ThreadPool::RunLater(TimeSpan::kMax, [hasRun] { *hasRun = true; });

  // Both delays are far shorter than the hour already queued, so the pool must not sleep until the
  // older item is due.
  for (const int milliseconds : {60, 20}) {
    const auto start = Clock::now();
    Clock::duration waited{};
    std::latch done(1);
    ThreadPool::RunLater(TimeSpan::FromMilliseconds(milliseconds), [&] {
      waited = Clock::now() - start;
      done.count_down();
    });
    done.wait();
    EXPECT_GE(waited, std::chrono::milliseconds(milliseconds));
  }

  ThreadPool::Cancel(distant);
  EXPECT_EQ(hasRun.use_count(), 2) << "the pool holds the other one alone";
  ThreadPool::Cancel(never);
  EXPECT_EQ(hasRun.use_count(), 1);
  EXPECT_FALSE(*hasRun);
}

TEST(ThreadPool, LongWorkHoldsUpNoneOfTheRest) {
  std::latch released(1);
  std::latch waited(1);
  // The blocked item below is released only after this one has run. If long work held up the rest,
  // the test would hang here.
  ThreadPool::RunLater(TimeSpan::FromMilliseconds(20), [&] { waited.count_down(); });
  std::latch ended(1);
  ThreadPool::Run([&] {
    released.wait();
    ended.count_down();
  });
  waited.wait();
  released.count_down();
  ended.wait();
}

TEST(ThreadPool, SequentialWorkEndsInTheOrderInWhichItWasAdded) {
  // The mode belongs to the whole pool, so it is switched back below for the tests that follow.
  ThreadPool::SetSequential(true);
  std::mutex lock;
  std::vector<int> ended;
  for (int number = 0; number < 4; ++number) {
    ThreadPool::Run([&, number] {
      if (number == 0) std::this_thread::sleep_for(std::chrono::milliseconds(20));  // lets the others try to overtake
      const std::lock_guard guard(lock);
      ended.push_back(number);
    });
  }
  // The items refer to locals of this test, so they must all have ended before the list is read
  // and the locals go away.
  ThreadPool::WaitUntilIdle();
  ThreadPool::SetSequential(false);
  EXPECT_EQ(ended, (std::vector{0, 1, 2, 3}));
}

TEST(ThreadPool, FailuresReachTheMainThread) {
  ThreadPool::Run([] { throw IoException("lost"); });
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
  std::string heard;
  while (heard.empty() && std::chrono::steady_clock::now() < deadline) {
    try {
      // The exception comes out of Drain on the main thread. The loop is needed because the worker
      // may not have failed yet when the first calls are made.
      MainThread::Drain();
    } catch (const IoException& failure) {
      heard = failure.Message();
    }
  }
  EXPECT_EQ(heard, "lost");
}

}  // namespace
}  // namespace qs
