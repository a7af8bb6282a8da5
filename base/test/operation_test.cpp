/*
 * Checks operations by completing, failing or cancelling them by hand and reading the result from
 * their promises. It goes from single operations over wrappers, which pass results outwards and
 * cancellations inwards, to sequences and parallel groups. Callbacks run during the call that
 * settles a promise, or at once if it is already settled, so the checks can follow directly.
 */
#include <gtest/gtest.h>

#include <string>

#include "base/operations/composite_operation.h"

namespace qs {
namespace {

// Expects a settled operation, because the callbacks write to a local variable that is gone after
// the return.
std::string OutcomeOf(const IOperation& operation) {
  std::string outcome = "pending";
  operation.MakePromise()->Then([&] { outcome = "fulfilled"; })->Fail([&](std::exception_ptr failure) {
    outcome = MessageOf(failure);
  });
  return outcome;
}

std::exception_ptr Stop() { return std::make_exception_ptr(IoException("stop")); }

TEST(Operation, IsCancelledOnceWhileItIsOpen) {
  int starts = 0;
  const auto lazy = Make<LazyOperation<>>([&]() -> std::shared_ptr<IOperation> {
    ++starts;
    return PredefinedOperations::CompletedOperation();
  });
  lazy->Cancel();
  // The first cancellation wins, so the outcome is the default message and not "stop". A later
  // Start must not call the factory.
  lazy->Cancel(Stop());
  lazy->Start();
  EXPECT_EQ(starts, 0);
  EXPECT_EQ(OutcomeOf(*lazy), "The operation was cancelled.");

  const auto completed = PredefinedOperations::CompletedOperation(7);
  // A completed operation ignores cancellation and keeps its value.
  completed->Cancel(Stop());
  int value = 0;
  completed->MakeOutcome()->Then([&](int result) { value = result; });
  EXPECT_EQ(value, 7);
  EXPECT_EQ(OutcomeOf(*PredefinedOperations::FailedOperation<int>(Stop())), "stop");

  const auto disposed = Make<EmptyOperation>();
  const auto earlier = disposed->MakePromise();
  // Disposing silences promises handed out earlier, while one requested afterwards fails as
  // cancelled.
  disposed->Dispose();
  EXPECT_EQ(earlier->State(), PromiseState::Pending);
  EXPECT_EQ(OutcomeOf(*disposed), "The operation was cancelled.");
}

TEST(Operation, WrappersPassOnValuesFailuresAndCancellations) {
  const auto input = Make<ValueOperation<int>>();
  const AdapterOperation<int, std::string> text(input, [](int value) { return std::to_string(value); });
  // A converter that throws makes its adapter fail; the input and the other adapter are
  // unaffected.
  const AdapterOperation<int, int> refusing(input, [](int) -> int { throw IoException("refused"); });
  input->ReportProgress(0.5f);
  EXPECT_EQ(text.Progress(), 0.5f);
  input->Complete(7);
  std::string heard;
  text.MakeOutcome()->Then([&](std::string value) { heard = value; });
  EXPECT_EQ(heard, "7");
  EXPECT_EQ(OutcomeOf(refusing), "refused");

  const auto promise = Make<Promise<>>();
  bool isStopped = false;
  const auto wrapper = Make<PromiseWrapperOperation<>>(promise, [&] { isStopped = true; });
  const auto lazy = Make<LazyOperation<>>(wrapper);
  lazy->Start();
  // The cancellation passes from the lazy operation to the wrapper, whose callback is the way to
  // stop the work behind the promise.
  lazy->Cancel(Stop());
  EXPECT_TRUE(isStopped);
  EXPECT_EQ(OutcomeOf(*wrapper), "stop");
  EXPECT_EQ(OutcomeOf(*lazy), "stop");
}

TEST(Operation, ASequenceStartsEachWhenTheOneBeforeIsDone) {
  std::string log;
  const auto first = Make<ValueOperation<int>>();
  const auto last = Make<ValueOperation<std::string>>();
  const auto sequence = Make<SequentialOperation>();
  sequence->Add<int>(first, [&](int value) { log += std::to_string(value) + " "; }, 1);
  // The factory runs only when the first operation is done, so it can use what that one produced.
  const auto all = AddLastOperationAndStart<std::string>(
      sequence,
      [&] {
        log += "last ";
        return last;
      },
      1);
  EXPECT_EQ(log, "");
  first->Complete(7);
  EXPECT_EQ(log, "7 last ");
  // One of two equal weights is done: 1 / (1 + 1) = 0.5.
  EXPECT_EQ(all->Progress(), 0.5f);
  // A started sequence accepts no more operations.
  EXPECT_THROW(sequence->Add(first, 1), InvalidOperationException);
  all->MakeOutcome()->Then([&](std::string value) { log += value; });
  last->Complete("done");
  EXPECT_EQ(log, "7 last done");
  EXPECT_EQ(OutcomeOf(*sequence), "fulfilled");
}

// Run twice: once a member fails, once the whole is cancelled. Either way the members still
// running are cancelled with the same reason.
TEST(Operation, AFailureCancelsAllThatRunBeside) {
  for (const bool isCancelledFromOutside : {false, true}) {
    const auto first = Make<EmptyOperation>();
    const auto second = Make<EmptyOperation>();
    const auto third = Make<EmptyOperation>();
    auto all = Make<ParallelOperation>()->Add(first, 1)->Add(second, 1)->Add(third, 1);
    all->Start();
    // Taken before the composite may be released below, since its result can be watched only
    // through this promise then.
    const auto outcome = all->MakePromise();
    if (isCancelledFromOutside) {
      all->Cancel(Stop());
    } else {
      all.reset();  // the work continues after the composite is released
      second->Cancel(Stop());
    }
    EXPECT_EQ(OutcomeOf(*first), "stop");
    EXPECT_EQ(OutcomeOf(*third), "stop");
    EXPECT_EQ(outcome->State(), PromiseState::Failed);
  }
  // Without members nothing would ever report completion, so Start itself has to fulfil it.
  const auto empty = Make<ParallelOperation>();
  empty->Start();
  EXPECT_EQ(OutcomeOf(*empty), "fulfilled");
}

}  // namespace
}  // namespace qs
