/*
 * Checks how promises resolve, notify their listeners and convert to and from coroutine tasks. The
 * Promise tests drive a promise directly and let listeners append to a string or vector, so one
 * comparison covers both which calls came and in what order. The PromiseBridge tests pass promises
 * through ToTask and ToPromise, with a local Mark showing when a coroutine frame is destroyed.
 * Everything resolves inside the triggering call, so expectations follow it without any waiting.
 */
#include "base/promise.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "base/promise_bridge.h"
#include "base/promise_utils.h"

namespace qs {
namespace {

std::exception_ptr Lost() { return std::make_exception_ptr(IoException("lost")); }

// Records the notifications of a promise.
class Journal : public Object {
 public:
  void Fulfilled(int value) { Text += "then" + std::to_string(value) + " "; }
  void Failed(std::exception_ptr failure) { Text += "fail:" + MessageOf(failure) + " "; }
  void Ended() { Text += "finally "; }

  // Each pair of object and member function makes a listener that equals another one built from
  // the same pair. A repeated registration can therefore be recognised, and a listener can be
  // removed by building the pair again.
  template <class P>
  void ListenTo(P& promise) {
    promise.Then({this, &Journal::Fulfilled})->Fail({this, &Journal::Failed})->Finally({this, &Journal::Ended});
  }

  std::string Text;
};

// Collects the exceptions that listeners throw while this object exists.
class CallbackFailures : public Object {
 public:
  // The subscription goes to a hook shared by promises, not to one promise, so failures from
  // promises made later are heard too.
  CallbackFailures() { BasePromise::OnCallbackException += {this, &CallbackFailures::Hear}; }
  void Hear(std::exception_ptr failure) { Text += MessageOf(failure) + ";"; }

  std::string Text;
};

TEST(Promise, ResolvesOnceAndTellsEarlyAndLateListenersAlike) {
  struct Case {
    std::function<void(Promise<int>&)> Resolve;
    PromiseState State;
    float Progress;
    std::string Told;
  };
  // Progress becomes 1 on success, while a failure keeps the 0.25 that the loop reports before it
  // calls Resolve.
  const std::vector<Case> cases = {
      {[](auto& promise) { promise.Dispatch(7); }, PromiseState::Fulfilled, 1, "then7 finally "},
      {[](auto& promise) { promise.ReportFail(Lost()); }, PromiseState::Failed, 0.25f, "fail:lost finally "},
      {[](auto& promise) { promise.Abort("enough"); }, PromiseState::Failed, 0.25f, "fail:enough finally "},
  };
  for (const Case& each : cases) {
    const auto promise = Make<Promise<int>>();
    const auto early = Make<Journal>();
    early->ListenTo(*promise);
    early->ListenTo(*promise);  // equal listeners count once
    promise->ReportProgress(0.25f);
    each.Resolve(*promise);

    // The first outcome wins: these four calls change neither state nor progress, and the early
    // journal hears nothing twice.
    promise->Dispatch(8);
    promise->ReportFail(Lost());
    promise->ReportProgress(0.5f);
    promise->Abort();
    // A listener added after the outcome is told at once, so the late journal ends up with the
    // same text as the early one.
    const auto late = Make<Journal>();
    late->ListenTo(*promise);

    EXPECT_EQ(promise->State(), each.State);
    EXPECT_EQ(promise->CurrentProgress(), each.Progress);
    EXPECT_EQ(early->Text, each.Told);
    EXPECT_EQ(late->Text, each.Told);
  }
}

TEST(Promise, AnnouncesEveryReportOfProgress) {
  const auto promise = Make<Promise<>>();
  std::vector<float> heard;
  promise->ReportProgress(0.2f);
  // The 0.2 reported before this registration is not replayed, unlike an outcome.
  promise->Progress([&](float progress) { heard.push_back(progress); });
  // Reports are neither merged when equal nor required to rise, so 0.2 and then 0.1 both arrive.
  // Dispatch adds no report of its own to the list.
  promise->ReportProgress(0.2f);
  promise->ReportProgress(0.1f);
  promise->Dispatch();
  EXPECT_EQ(heard, (std::vector<float>{0.2f, 0.1f}));
}

TEST(Promise, AbortRunsItsActionAfterAllListeners) {
  std::string log;
  const auto promise = Make<Promise<>>([&] { log += "stopped"; });
  // Finally is registered before Fail on purpose: the expected log shows that the kind of listener
  // decides the order, not the time of registration.
  promise->Finally([&] { log += "finally "; });
  promise->Fail([&](std::exception_ptr failure) {
    const auto* aborted = As<OperationAbortedException>(failure);
    ASSERT_NE(aborted, nullptr);
    log += MessageOf(aborted->Inner()) + " ";
  });
  // The exception given here arrives as the inner one of an OperationAbortedException. The second
  // Abort finds the promise resolved and does not run the action again.
  promise->Abort("", Lost());
  promise->Abort();
  EXPECT_EQ(log, "lost finally stopped");

  // Aborting a promise that is already fulfilled does not run the abort action, so the log stays
  // as it was.
  const auto fulfilled = Make<Promise<>>([&] { log += "never"; });
  fulfilled->Dispatch();
  fulfilled->Abort();
  EXPECT_EQ(log, "lost finally stopped");
}

TEST(Promise, HandsWhatListenersThrowToTheHook) {
  std::string log;
  const auto dispatch = [&] {
    log.clear();
    const auto promise = Make<Promise<>>();
    promise->Then([&] { log += "first "; });
    // The exception ends the round of Then listeners, so the third is skipped, but the Finally
    // listeners still run.
    promise->Then([]() -> void { throw IoException("no"); });
    promise->Then([&] { log += "third "; });
    promise->Finally([&] { log += "finally "; });
    promise->Dispatch();
  };
  // Dispatch returns normally although a listener threw and this test has not yet subscribed to
  // the hook.
  dispatch();
  EXPECT_EQ(log, "first finally ");

  const auto failures = Make<CallbackFailures>();
  dispatch();
  EXPECT_EQ(log, "first finally ");
  EXPECT_EQ(failures->Text, "no;");

  // An exception from an OnCallbackException listener is not caught.
  const Callback<std::exception_ptr> strict = [](std::exception_ptr failure) { std::rethrow_exception(failure); };
  // The strict listener rethrows out of the hook, so the exception leaves Dispatch before the
  // Finally listeners get their turn. That is why the log ends after the first entry.
  BasePromise::OnCallbackException += strict;
  EXPECT_THROW(dispatch(), IoException);
  // The hook outlives this test. If the listener stayed, a throwing listener in a later test would
  // make Dispatch throw there as well.
  BasePromise::OnCallbackException -= strict;
  EXPECT_EQ(log, "first ");
}

TEST(Promise, AListenerAddedWhileItResolvesIsCalledAtOnce) {
  std::string log;
  const auto promise = Make<Promise<>>();
  promise->Then([&] {
    log += "first ";
    // The promise already counts as resolved while its listeners run. This inner Dispatch is
    // ignored, and the Then below calls its listener immediately, ahead of the second one that is
    // still queued.
    promise->Dispatch();
    promise->Then([&] { log += "nested "; });
  });
  promise->Then([&] { log += "second "; });
  promise->Finally([&] {
    log += "finally ";
    promise->Finally([&] { log += "late "; });
  });
  promise->Dispatch();
  EXPECT_EQ(log, "first nested finally late second ");
}

TEST(Promise, RemovedListenersHearNothingMore) {
  std::string log;
  const auto promise = Make<Promise<>>();
  promise->Then([&] {
    log += "first ";
    // Removal during a round does not shorten that round, so the second Then listener is still
    // called. The Finally listeners, whose round has not begun, are gone.
    promise->RemoveAllListeners();
  });
  promise->Then([&] { log += "second "; });
  promise->Finally([&] { log += "finally "; });
  promise->Dispatch();
  EXPECT_EQ(log, "first second ");

  const auto journal = Make<Journal>();
  const auto other = Make<Promise<int>>();
  journal->ListenTo(*other);
  // Freshly built pairs find the registered listeners by equality. The Finally listener is left in
  // place, so it alone hears the dispatch.
  other->RemoveListener({journal.get(), &Journal::Fulfilled});
  other->RemoveFailListener({journal.get(), &Journal::Failed});
  other->Dispatch(1);
  EXPECT_EQ(journal->Text, "finally ");
}

TEST(Promise, MayBeDroppedByItsOwnListenersAndLetsGoOfThem) {
  const auto held = std::make_shared<int>();
  // The abort action and both listeners each hold a copy of the shared pointer, which makes its
  // use count show whether the promise has let go of them.
  auto promise = Make<Promise<int, bool>>([held] {});
  std::string log;
  promise->Then([&, held](int number, bool flag) {
    // This drops the test's own pointer to the promise in the middle of the dispatch. The promise
    // and the running listener must survive until the round is over, since the next line still
    // uses the captures and Finally is yet to come.
    promise.reset();
    log += std::to_string(number) + (flag ? "yes " : "no ");
  });
  promise->Finally([&, held] { log += "finally"; });
  promise->Dispatch(3, true);
  EXPECT_EQ(log, "3yes finally");
  // A count of 1 leaves just the local variable, so the action and both listeners have been
  // destroyed.
  EXPECT_EQ(held.use_count(), 1);
}

TEST(Promise, CanBeMadeFromAKnownOutcome) {
  const auto fulfilled = FulfilledPromise<std::string>("gold");
  std::string heard;
  fulfilled->Then([&](std::string value) { heard = value; });
  EXPECT_EQ(heard, "gold");

  // The promise is a temporary, which works because the listener is called inside Fail, before the
  // statement ends.
  FailedPromise<int>("no gold")->Fail([&](std::exception_ptr failure) { heard = FullTextOf(failure); });
  EXPECT_TRUE(heard.starts_with("Exception: no gold"));

  EXPECT_EQ(TryCatch([] {})->State(), PromiseState::Fulfilled);
  const auto failure = Lost();
  std::exception_ptr caught;
  // Comparing exception pointers checks identity: the listener must get the very exception object
  // that was thrown, not a copy.
  TryCatch([&] { std::rethrow_exception(failure); })->Fail([&](std::exception_ptr each) { caught = each; });
  EXPECT_EQ(caught, failure);
}

TEST(Promise, AWrapperFollowsButDoesNotActBack) {
  const auto source = Make<Promise<int>>();
  const auto wrapper = Wrap(source);
  const auto aborted = Wrap(source);
  // Aborting one wrapper fails that wrapper alone. The source stays pending and can still fulfil
  // the other one, and its later Dispatch does not revive the aborted one.
  aborted->Abort();
  source->ReportProgress(0.5f);
  EXPECT_EQ(wrapper->CurrentProgress(), 0.5f);
  source->Dispatch(1);
  EXPECT_EQ(wrapper->State(), PromiseState::Fulfilled);
  EXPECT_EQ(aborted->State(), PromiseState::Failed);
}

// Its destructor runs when the coroutine frame goes away, whether the body ended or was destroyed
// while suspended. The string is held by reference and must outlive the frame.
struct Mark {
  std::string& Log;
  ~Mark() { Log += "destroyed"; }
};

// The task is taken by value so that it lives in the coroutine frame. The mark is declared outside
// the try block and is therefore destroyed last, after the result or the failure has been logged.
Task<> Await(Task<int> wait, std::string& log) {
  const Mark mark{log};
  try {
    log += std::to_string(co_await std::move(wait)) + " ";
  } catch (const std::exception& failure) {
    log += std::string(failure.what()) + " ";
  }
}

TEST(PromiseBridge, AwaitsEveryOutcome) {
  struct Case {
    std::function<void(Promise<int>&, CancellationSource&)> End;
    std::string Told;
  };
  // The last case removes the listener through which the wait would resume. The coroutine is then
  // destroyed without reaching its catch block, which leaves just the mark's text.
  const std::vector<Case> cases = {
      {[](auto& promise, auto&) { promise.Dispatch(7); }, "7 destroyed"},
      {[](auto& promise, auto&) { promise.ReportFail(Lost()); }, "lost destroyed"},
      {[](auto&, auto& source) { source.Cancel(); }, "The operation was canceled. destroyed"},
      {[](auto& promise, auto&) { promise.RemoveAllListeners(); }, "destroyed"},
  };
  for (const Case& each : cases) {
    std::string log;
    CancellationSource source;
    const auto promise = Make<Promise<int>>();
    Spawn(Await(ToTask(promise, source.Token()), log));
    EXPECT_EQ(log, "");
    each.End(*promise, source);
    EXPECT_EQ(log, each.Told);
    // Once the wait has ended, neither a cancellation nor a result may resume it a second time.
    source.Cancel();
    promise->Dispatch(8);
    EXPECT_EQ(log, each.Told);
  }
}

Task<> Open(std::shared_ptr<IPromise<>> ready, std::string& log, CancellationToken token) {
  const Mark mark{log};
  co_await ToTask(std::move(ready), token);
  log += "never ";
}

TEST(PromiseBridge, ADroppedPromiseDestroysWhoeverAwaitsIt) {
  std::string log;
  CancellationSource source;
  auto promise = Make<Promise<>>();
  // The coroutine owns just the wrapper, and the test keeps the sole named pointer to the promise
  // itself. Resetting that pointer leaves nobody who could resolve the wrapper, so the waiting
  // frame is destroyed.
  Spawn(Open(Wrap(promise), log, source.Token()));
  EXPECT_EQ(log, "");
  promise.reset();
  EXPECT_EQ(log, "destroyed");
  source.Cancel();
}

TEST(PromiseBridge, CancellingEndsTheWaitAndNotThePromise) {
  std::vector<float> reports;
  const Callback<float> sink = [&](float progress) { reports.push_back(progress); };
  CancellationSource source;
  const auto promise = Make<Promise<>>();
  const auto task = ToTask(promise, sink, source.Token());
  promise->ReportProgress(0.5f);
  // Cancelling ends the task but leaves the promise pending, and the sink keeps hearing progress:
  // 0.75 arrives after the cancellation.
  source.Cancel();
  EXPECT_TRUE(task.IsCancelled());
  promise->ReportProgress(0.75f);
  EXPECT_EQ(reports, (std::vector<float>{0.5f, 0.75f}));
  EXPECT_EQ(promise->State(), PromiseState::Pending);

  // A token that is already cancelled gives a cancelled task at once, even though the promise is
  // still pending.
  EXPECT_TRUE(ToTask(promise, source.Token()).IsCancelled());
  promise->Dispatch();
  EXPECT_FALSE(ToTask(promise).IsFailed());
}

TEST(PromiseBridge, ATaskResolvesItsPromise) {
  CompletionSource<int> source;
  const auto promise = ToPromise(source.GetTask());
  const auto aborted = ToPromise(source.GetTask());
  // Aborting this promise does not reach back to the source, which can still deliver 5 to the
  // other promise made from it.
  aborted->Abort();
  EXPECT_EQ(promise->State(), PromiseState::Pending);
  source.TrySetResult(5);
  int value = 0;
  promise->Then([&](int result) { value = result; });
  EXPECT_EQ(value, 5);
  EXPECT_EQ(aborted->State(), PromiseState::Failed);

  const auto cancelled = std::make_exception_ptr(OperationCancelledException());
  std::exception_ptr failure;
  // A cancelled task has no special state on the promise side: it becomes a failure that carries
  // the same exception object.
  ToPromise(Task<>::FromFailure(cancelled))->Fail([&](std::exception_ptr caught) { failure = caught; });
  EXPECT_EQ(failure, cancelled);
}

TEST(Promise, AFinallyListenerMayAskForTheValue) {
  const auto promise = Make<Promise<int>>();
  std::vector<int> heard;
  // The Then listener is added after the Then round is over, so it must be called on the spot with
  // the stored value.
  promise->Finally([&] { promise->Then([&](int value) { heard.push_back(value); }); });
  promise->Dispatch(7);
  EXPECT_EQ(heard, std::vector{7});
}

TEST(PromiseBridge, AFailureWithoutAReasonIsStillOne) {
  // A null exception pointer cannot be rethrown, so the task has to supply an Exception of its own
  // instead of passing for a success. Tasks with and without a value are both checked.
  EXPECT_THROW(ToTask(FailedPromise<>(std::exception_ptr())).Result(), Exception);
  EXPECT_THROW(ToTask(FailedPromise<std::string>(std::exception_ptr())).Result(), Exception);
}

}  // namespace
}  // namespace qs
