/*
 * Checks how callers that ask for the same key share one running operation, and when a new one
 * starts instead. Downloads stands in for the operation: it records the progress sink and the
 * token it was given, and the test ends it by hand through End. Count tells whether a caller
 * joined or started anew.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "base/cached_tasks_storage.h"
#include "base/completion_source.h"
#include "base/main_thread.h"

namespace qs {
namespace {

using testing::ElementsAre;

// Downloads that the test completes manually.
template <class T>
class Downloads {
 public:
  // The returned factory points to this object, which must therefore outlive it. Each start
  // replaces the sink, the token and the source of the previous one, so a test that still needs
  // the old source copies it first.
  AsyncOperationFactory<T> Start() {
    return [this](ProgressSink progress, CancellationToken token) {
      ++Count;
      Progress = std::move(progress);
      Token = std::move(token);
      return End.emplace().GetTask();
    };
  }

  int Count = 0;
  ProgressSink Progress;
  CancellationToken Token;
  std::optional<CompletionSource<T>> End;
};

class CachedTaskTest : public testing::Test {
 protected:
  Task<int> Get(CancellationToken token = {}, ProgressSink progress = nullptr) {
    return Storage->GetOrCreateTask("url", std::move(progress), std::move(token), Numbers.Start());
  }

  // Declared before the storage and therefore destroyed after it.
  Downloads<int> Numbers;
  std::shared_ptr<CachedTasksStorage<std::string, int>> Storage = Make<CachedTasksStorage<std::string, int>>();
  CancellationSource First;
  CancellationSource Second;
};

TEST_F(CachedTaskTest, CallersShareOneOperation) {
  std::vector<float> heard;
  const auto first = Get(First.Token());
  Numbers.Progress(0.4f);
  // Joins late and hears the last value, 0.4, at once.
  const auto second = Get({}, [&](float value) { heard.push_back(value); });
  Numbers.Progress(0.6f);
  First.Cancel();
  EXPECT_FALSE(Numbers.Token.IsCancelled());
  // A cancelled caller still waits for the shared operation to end. Its token stays untouched
  // because the second caller still wants the result.
  EXPECT_FALSE(first.IsDone());
  Numbers.End->TrySetResult(7);
  EXPECT_TRUE(first.IsCancelled());
  EXPECT_EQ(second.Result(), 7);
  EXPECT_EQ(Numbers.Count, 1);
  EXPECT_THAT(heard, ElementsAre(0.4f, 0.6f));

  const auto failure = std::make_exception_ptr(IoException("lost"));
  // The finished operation isn't reused, so this starts the second one.
  const auto third = Get();
  Numbers.End->TrySetException(failure);
  EXPECT_EQ(third.Failure(), failure);
  EXPECT_EQ(Numbers.Count, 2);
}

TEST_F(CachedTaskTest, EndsOnceAllCallersHaveCancelled) {
  const auto first = Get(First.Token());
  const auto second = Get(Second.Token());
  const auto old = *Numbers.End;
  First.Cancel();
  // Cancelled on another thread, so it takes effect only when the main thread drains its queue.
  std::thread([&] { Second.Cancel(); }).join();
  EXPECT_FALSE(Numbers.Token.IsCancelled());
  MainThread::Drain();
  EXPECT_TRUE(Numbers.Token.IsCancelled());

  // The cancelled operation hasn't ended yet, but a new caller doesn't join it.
  const auto next = Get();
  EXPECT_EQ(Numbers.Count, 2);
  // Ends the old operation late. This must not remove the new one, which the Get below still
  // joins.
  old.TrySetCancelled();
  EXPECT_TRUE(first.IsCancelled());
  EXPECT_TRUE(second.IsCancelled());
  EXPECT_FALSE(Get().IsDone());
  EXPECT_EQ(Numbers.Count, 2);

  Numbers.End->TrySetResult(1);
  EXPECT_EQ(next.Result(), 1);
  // First is already cancelled, so the operation's token is cancelled from the start.
  const auto late = Get(First.Token());
  EXPECT_TRUE(Numbers.Token.IsCancelled());
  Numbers.End->TrySetResult(1);
  EXPECT_TRUE(late.IsCancelled());
}

Task<int> Retry(Task<int> first, std::function<Task<int>()> again) {
  try {
    co_return co_await first;
  } catch (const IoException&) {
  }
  // Outside the handler, because C++ doesn't allow co_await in a catch block.
  co_return co_await again();
}

TEST_F(CachedTaskTest, WhoeverTriesAgainAtTheEndStartsAnew) {
  const auto task = Retry(Get(), [this] { return Get(); });
  const auto old = *Numbers.End;
  // Resumes Retry, which calls Get while the failure is being delivered. It must not get the
  // failed operation again.
  old.TrySetException(std::make_exception_ptr(IoException("lost")));
  EXPECT_EQ(Numbers.Count, 2);
  Numbers.End->TrySetResult(5);
  EXPECT_EQ(task.Result(), 5);
}

TEST_F(CachedTaskTest, AnOperationThatWillNeverEndMakesRoom) {
  Spawn(Get());
  // Destroys the source without a result, so nothing can complete the operation any more.
  Numbers.End.reset();
  const auto next = Get();
  EXPECT_EQ(Numbers.Count, 2);
}

TEST_F(CachedTaskTest, TheStorageCancelsByKindOfOperation) {
  const auto first = Get();
  const auto old = *Numbers.End;
  Storage->Cancel("url");
  // The storage only forgets this operation, which goes on and still delivers 1 to its first
  // caller. The one without a result below has its token cancelled instead.
  EXPECT_FALSE(Numbers.Token.IsCancelled());
  const auto next = Get();
  old.TrySetResult(1);
  EXPECT_EQ(first.Result(), 1);
  EXPECT_FALSE(next.IsDone());

  Downloads<void> files;
  const auto storage = Make<CachedTasksStorage<int>>();
  const auto file = storage->GetOrCreateTask(1, nullptr, {}, files.Start());
  storage->CancelAll();
  EXPECT_TRUE(files.Token.IsCancelled());
  const auto again = storage->GetOrCreateTask(1, nullptr, {}, files.Start());
  EXPECT_EQ(files.Count, 2);
}

TEST_F(CachedTaskTest, NobodyJoinsADisposedOne) {
  int ended = 0;
  const auto task = Make<CachedTask<int>>(Numbers.Start(), [&] { ++ended; });
  task->Dispose();
  task->Dispose();
  EXPECT_EQ(ended, 1);
  // Link reports this through a failed task and doesn't throw.
  EXPECT_EQ(MessageOf(task->Link().Failure()), "Task is already disposed");
}

}  // namespace
}  // namespace qs
