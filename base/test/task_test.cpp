/*
 * Checks the life cycle of coroutine tasks and of cancellation. A CompletionSource stands for the
 * operation awaited: completing it resumes the waiters inside that call, and dropping its last
 * copy destroys them without resuming. Marks with logging destructors make the order of
 * destruction visible. The tests thus depend on who holds a copy of a source and for how long.
 */
#include <gtest/gtest.h>

#include <string>
#include <thread>

#include "base/completion_source.h"
#include "base/token_source_utils.h"

namespace qs {
namespace {

// The order of these entries in the log is the order in which frames and their locals are
// destroyed.
struct TextMark {
  std::string& Log;
  std::string Text;
  ~TextMark() { Log += Text + " "; }
};

Task<int> Doubled(CompletionSource<int> source) {
  const int value = co_await source.GetTask();
  co_return 2 * value;
}

TEST(Task, ResumesItsWaiterBeforeTheCompletingCallReturns) {
  CompletionSource<int> source;
  const Task<int> task = Doubled(source);
  EXPECT_FALSE(task.IsDone());
  EXPECT_TRUE(source.TrySetResult(21));
  ASSERT_TRUE(task.IsDone());
  // Reading the result does not use it up, so a second read gives 42 again.
  EXPECT_EQ(task.Result(), 42);
  EXPECT_EQ(task.Result(), 42);
  EXPECT_FALSE(source.TrySetResult(1));
}

TEST(Task, CarriesTheSameExceptionObject) {
  CompletionSource<int> source;
  const Task<int> task = Doubled(source);
  const auto failure = std::make_exception_ptr(IoException("gone"));
  source.TrySetException(failure);
  EXPECT_EQ(task.Failure(), failure);
  EXPECT_THROW(task.Result(), IoException);
}

class Worker : public Object {
 public:
  Worker(std::string& log) : _log(log) {}
  ~Worker() override { _log += "worker "; }
  // The coroutine is a member function and uses the object after its wait, so the object has to
  // live as long as the frame does.
  Task<> Run(Task<> wait) {
    co_await wait;
    _log += "ran ";
  }

  Task<> Running = Task<>::FromResult();

 private:
  std::string& _log;
};

TEST(Task, KeepsItsObjectAlive) {
  std::string log;
  CompletionSource<> source;
  // The temporary pointer is gone after this statement. The worker survives until the source
  // completes and is destroyed after its last line has run.
  Spawn(Make<Worker>(log)->Run(source.GetTask()));
  EXPECT_EQ(log, "");
  source.TrySetResult();
  EXPECT_EQ(log, "ran worker ");
}

Task<> Inner(CompletionSource<> source, std::string& log) {
  const TextMark mark{log, "inner"};
  const auto wait = source.GetTask();
  // The frame must give up its own copy of the source. Otherwise the coroutine would keep alive
  // the source it waits for, and the wait could not be abandoned. The task is fetched first
  // because the source is empty afterwards.
  source = {};
  co_await wait;
  log += "never ";
}
Task<> Outer(CompletionSource<> source, std::string& log) {
  const TextMark mark{log, "outer"};
  const auto wait = source.GetTask();
  Task<> inner = Inner(std::move(source), log);
  try {
    co_await inner;
  } catch (...) {
    // Abandoning a wait destroys the frame instead of throwing into it, so not even a catch-all
    // handler runs.
    log += "caught ";
  }
  log += "never ";
}

TEST(Task, AnAbandonedWaitIsTornDownFromItsOutermostFrame) {
  std::string log;
  {
    CompletionSource<> source;
    Spawn(Outer(source, log));
    EXPECT_EQ(log, "");
  }
  // The outer frame's locals are destroyed in reverse order: the inner task first, then its own mark.
  EXPECT_EQ(log, "inner outer ");
}

TEST(Task, AnAbandonedWaitFreesTheObjectThatHoldsItsTask) {
  std::string log;
  std::optional<CompletionSource<>> source(std::in_place);
  auto worker = Make<Worker>(log);
  // This closes a circle: the worker holds the task, and the task's frame holds the worker.
  // Clearing the pointer below therefore frees nothing, and it takes the end of the source to
  // break the circle.
  worker->Running = worker->Run(source->GetTask());
  const Task<> held = Outer(*source, log);
  worker = nullptr;
  EXPECT_EQ(log, "");
  source.reset();
  EXPECT_EQ(log, "worker inner outer ");
  // The frame has been destroyed, yet the task has no outcome and does not count as done.
  EXPECT_FALSE(held.IsDone());
}

Task<> AwaitGone(Task<> task, std::string& log) {
  const TextMark mark{log, "gone"};
  co_await task;
  log += "never ";
}

TEST(Task, WaitingForSomethingAlreadyAbandonedNeverResumes) {
  std::string log;
  // The source is a temporary, so the task is already abandoned when the next line awaits it.
  const Task<> abandoned = CompletionSource<>().GetTask();
  Spawn(AwaitGone(abandoned, log));
  EXPECT_EQ(log, "gone ");
}

Task<> Fail(std::exception_ptr failure) {
  std::rethrow_exception(failure);
  // The statement is not reached, but it makes the function a coroutine, so the exception is
  // stored in the task and not thrown at the caller.
  co_return;
}

TEST(Task, ReportsAFailureThatNobodyAwaited) {
  std::string heard;
  const Callback<std::exception_ptr> listener = [&](std::exception_ptr failure) { heard += MessageOf(failure) + ";"; };
  UnobservedTaskFailures() += listener;
  Spawn(Fail(std::make_exception_ptr(IoException("lost"))));
  // A cancellation that nobody awaits is not reported as a failure.
  Spawn(Fail(std::make_exception_ptr(OperationCancelledException())));
  Fail(std::make_exception_ptr(IoException("ignored"))).Ignore();
  CompletionSource<> later;
  // Ignore also covers a failure that arrives later. Clearing the source afterwards lets go of the
  // failed task while the listener is still subscribed.
  later.GetTask().Ignore();
  later.TrySetException(std::make_exception_ptr(IoException("ignored")));
  later = {};
  {
    // Reading the result counts as having seen the failure. The block ends the task before the
    // listener is removed, so a wrong report would be noticed.
    const Task<> seen = Fail(std::make_exception_ptr(IoException("seen")));
    EXPECT_THROW(seen.Result(), IoException);
  }
  UnobservedTaskFailures() -= listener;
  EXPECT_EQ(heard, "lost;");
}

TEST(Task, MayBeCompletedFromAnotherThread) {
  // The completion can come before, during or after the start of the wait. Many rounds give each
  // of these orders a chance.
  for (int round = 0; round < 200; ++round) {
    CompletionSource<int> source;
    std::thread other([source] { source.TrySetResult(1); });
    const Task<int> task = Doubled(source);
    other.join();
    EXPECT_EQ(task.Result(), 2);
  }
}

TEST(Cancellation, CallsBackOnceAndPassesOnWhatIsThrown) {
  CancellationSource source;
  const CancellationSource linked({source.Token(), CancellationToken()});
  std::string log;
  const auto first = source.Token().Register([&] { log += "first "; });
  // Callbacks run newest first, and an exception from one does not keep the others from running.
  // Cancel throws it after they are done.
  const auto second = source.Token().Register([&]() -> void {
    log += "second ";
    throw IoException("no");
  });
  {
    // The registration ends with this block and takes its callback with it.
    const auto dropped = source.Token().Register([&] { log += "dropped "; });
  }
  EXPECT_THROW(source.Cancel(), IoException);
  EXPECT_EQ(log, "second first ");
  EXPECT_TRUE(linked.IsCancelled());
  source.Cancel();
  // Registering on a cancelled token calls the callback at once.
  const auto late = source.Token().Register([&] { log += "late "; });
  EXPECT_EQ(log, "second first late ");
  source.Dispose();
  source.Dispose();
  EXPECT_THROW(source.Cancel(), ObjectDisposedException);
}

TEST(Cancellation, ACallbackMayDropTheSourceThatCancels) {
  CancellationSource source;
  CancellationRegistration registration;
  registration = source.Token().Register([&] {
    registration.Dispose();
    // The callback ends its own registration and replaces the source while Cancel is still running
    // on it. The check below reads the new source, which is not cancelled.
    source = CancellationSource();
  });
  source.Cancel();
  EXPECT_FALSE(source.IsCancelled());
}

TEST(Cancellation, AnObjectRenewsTheSourceOfItsOperation) {
  std::optional<CancellationSource> source;
  CancellationSource outer;
  const auto first = TokenSourceUtils::Renew(source);
  // Renewing cancels the previous source. The new one is also linked to the given tokens, so
  // cancelling the outer source reaches it.
  const auto second = TokenSourceUtils::Renew(source, {outer.Token(), CancellationToken()});
  EXPECT_TRUE(first.IsCancelled());
  EXPECT_FALSE(second.IsCancelled());
  outer.Cancel();
  EXPECT_TRUE(second.IsCancelled());
  source->Dispose();
  // Destroy accepts both a source that is already disposed and an empty optional.
  TokenSourceUtils::Destroy(source);
  TokenSourceUtils::Destroy(source);
  EXPECT_FALSE(source);

  const auto throwing = TokenSourceUtils::Renew(source).Register([]() -> void { throw IoException("no"); });
  EXPECT_THROW(TokenSourceUtils::Destroy(source), IoException);
  // If a callback throws, the exception leaves Destroy before the optional is emptied.
  EXPECT_TRUE(source);
}

TEST(Task, ASourceGivesItsResultToEachWhoAsksInTurn) {
  // The source is a parameter and not a capture, because parameters are kept in the coroutine
  // frame while captures stay in the lambda object.
  const auto read = [](CompletionSource<std::string> source) -> Task<std::string> {
    co_return co_await source.GetTask();
  };
  const CompletionSource<std::string> source;
  const auto early = read(source);
  source.TrySetResult("shared");
  EXPECT_EQ(early.Result(), "shared");
  // The string must not be moved out for the first reader, or later ones would find it empty.
  EXPECT_EQ(read(source).Result(), "shared");
  EXPECT_EQ(read(source).Result(), "shared");
}

}  // namespace
}  // namespace qs
