/*
 * Checks promise groups, which start their steps one by one or all together, and MultiPromise,
 * which gathers keyed results. Steps are added with a weight, Do starts them, and the group is
 * fulfilled after the last or fails with the first failure. Rules common to both groups are typed
 * tests that run once for each. Further tests cover lifetime: what keeps a running group alive,
 * and what silences it.
 */
#include "base/promise_group.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "base/multi_promise.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"

namespace qs {
namespace {

// Steps that the test resolves manually, and a record of what their group reports.
template <class Group>
struct Steps {
  // Makes one step per weight but doesn't start the group, so a test can still settle promises or
  // add listeners before Do.
  explicit Steps(std::vector<float> weights) {
    for (std::size_t i = 0; i < weights.size(); ++i) {
      Promises.push_back(Make<Promise<>>());
      const auto start = [this, i] {
        // Noting the index shows which steps were started and in what order. The function points
        // to this object, which therefore must not move.
        Started += std::to_string(i);
        return Promises[i];
      };
      All->Add(start, weights[i]);
    }
    All->Progress([this](float progress) { Progress.push_back(progress); });
    All->Fail([this](std::exception_ptr failure) { Failure = failure; });
  }

  std::vector<std::shared_ptr<Promise<>>> Promises;
  std::shared_ptr<Group> All = Make<Group>();
  std::string Started;
  std::vector<float> Progress;
  std::exception_ptr Failure;
};

TEST(SequentialPromiseGroup, StartsEachStepAfterTheOneBefore) {
  Steps<SequentialPromiseGroup> steps({1, 1, 2});
  EXPECT_EQ(steps.Started, "");
  steps.All->Do();
  EXPECT_EQ(steps.Started, "0");
  steps.Promises[0]->Dispatch();
  steps.Promises[1]->Dispatch();
  EXPECT_EQ(steps.Started, "012");
  steps.Promises[2]->ReportProgress(0.5f);
  EXPECT_EQ(steps.All->State(), PromiseState::Pending);
  steps.Promises[2]->Dispatch();
  EXPECT_EQ(steps.All->State(), PromiseState::Fulfilled);
  // The weights add up to 4: the first two steps bring 0.25 and 0.5, half of the last gives 0.5 +
  // 0.5 * 0.5 = 0.75, and its end brings 1. Fulfilment reports 1 once more.
  EXPECT_EQ(steps.Progress, (std::vector<float>{0.25f, 0.5f, 0.75f, 1, 1}));
}

TEST(ParallelPromiseGroup, StartsAllStepsAndWeighsTheirProgress) {
  Steps<ParallelPromiseGroup> steps({1, 3});
  steps.All->Do();
  EXPECT_EQ(steps.Started, "01");
  steps.Promises[0]->ReportProgress(0.5f);
  steps.Promises[1]->Dispatch();
  // Finishing the heavier step reports nothing by itself. The next report includes it: 0.6 * 0.25
  // + 0.75 = 0.9.
  EXPECT_EQ(steps.All->CurrentProgress(), 0.125f);
  steps.Promises[0]->ReportProgress(0.6f);
  steps.Promises[0]->Dispatch();
  EXPECT_EQ(steps.All->State(), PromiseState::Fulfilled);
  EXPECT_EQ(steps.Progress, (std::vector<float>{0.125f, 0.9f, 1}));
}

template <class Group>
class AnyPromiseGroup : public testing::Test {};
using Groups = testing::Types<SequentialPromiseGroup, ParallelPromiseGroup>;
TYPED_TEST_SUITE(AnyPromiseGroup, Groups);

TYPED_TEST(AnyPromiseGroup, IsFulfilledAtOnceWhenNothingIsLeftToWaitFor) {
  EXPECT_EQ(Make<TypeParam>()->Do()->State(), PromiseState::Fulfilled);

  // With weights of zero the share would be 0 / 0, yet the last progress must be 1.
  Steps<TypeParam> steps({0, 0});
  for (const auto& each : steps.Promises) each->Dispatch();
  EXPECT_EQ(steps.All->Do()->State(), PromiseState::Fulfilled);
  EXPECT_EQ(steps.Progress.back(), 1);
  // A group that was dispatched takes no more steps.
  EXPECT_THROW(steps.All->Add([] { return FulfilledPromise(); }, false, 1), PromiseSequenceDispatchedException);
}

TYPED_TEST(AnyPromiseGroup, FailsWithItsFirstFailedStep) {
  Steps<TypeParam> steps({1, 1, 1});
  steps.All->Do();
  const auto failure = std::make_exception_ptr(IoException("lost"));
  steps.Promises[0]->Dispatch();
  steps.Promises[1]->ReportFail(failure);
  // A second failure must not replace the first.
  steps.Promises[2]->ReportFail(std::make_exception_ptr(IoException("late")));
  EXPECT_EQ(steps.Failure, failure);
  // The sequence never starts its third step, while the parallel group had started all of them.
  EXPECT_EQ(steps.Started.size(), (std::is_same_v<TypeParam, SequentialPromiseGroup>) ? 2u : 3u);
}

Task<> AwaitGroup(Task<> wait, std::string& log) {
  // Its destructor shows when the coroutine's frame goes. "destroyed" without "done" means that it
  // was never resumed.
  struct Mark {
    std::string& Log;
    ~Mark() { Log += "destroyed "; }
  } const mark{log};
  co_await std::move(wait);
  log += "done ";
}

// After the inner block only the pending step keeps the group and the waiting coroutine alive.
// Completing it resumes the coroutine; dropping it unsettled destroys the coroutine unresumed. The
// start function holds the step as well, so a group that kept this function after starting would
// form a ring with the step and never expire.
TYPED_TEST(AnyPromiseGroup, RunsOnWithoutAHolderAndEndsWithItsSteps) {
  std::string log;
  for (const bool isCompleted : {true, false}) {
    log.clear();
    auto step = Make<Promise<>>();
    std::weak_ptr<IPromise<>> group;
    {
      const auto started = Make<TypeParam>()->Add([step] { return step; }, 1)->Do();
      group = started;
      Spawn(AwaitGroup(ToTask(started), log));
    }
    EXPECT_EQ(log, "");
    if (isCompleted) step->Dispatch();
    step.reset();
    EXPECT_EQ(log, isCompleted ? "done destroyed " : "destroyed ");
    EXPECT_TRUE(group.expired());
  }
}

TYPED_TEST(AnyPromiseGroup, ASoftRestartSilencesIt) {
  std::string log;
  Steps<TypeParam> steps({1, 1});
  steps.All->Finally([&] { log += "never "; });
  steps.All->Do();
  const auto value = Make<DisposablePromise<int>>();
  Spawn(AwaitGroup(ToTask(steps.All), log));
  // Reaches all living disposable promises, not just this group. Waiting coroutines are destroyed,
  // listeners are dropped without a call, and the states stay pending.
  DisposablePromiseWrapper::DisposeAll();
  EXPECT_EQ(log, "destroyed ");
  EXPECT_EQ(steps.All->State(), PromiseState::Pending);
  EXPECT_EQ(value->State(), PromiseState::Pending);
  for (const auto& each : steps.Promises) each->Dispatch();
  EXPECT_EQ(log, "destroyed ");
  // The sequence must not go on to its second step, although the first was dispatched after the
  // restart.
  EXPECT_EQ(steps.Started, (std::is_same_v<TypeParam, SequentialPromiseGroup>) ? "0" : "01");
}

class Loader : public Object {
 public:
  std::shared_ptr<IPromise<>> Load() { return FulfilledPromise(); }
  // Throws directly where a failed promise could be returned, to test a start function that
  // breaks.
  std::shared_ptr<IPromise<>> Refuse() { throw IoException("refused"); }
};

TEST(SequentialPromiseGroup, KeepsTheObjectsThatStartItsSteps) {
  const auto first = Make<Promise<>>();
  auto group = Make<SequentialPromiseGroup>();
  // The temporary Loader ends with this statement, but its step starts only when the first is
  // dispatched below, so the group must share ownership of it.
  group->Add([&] { return first; }, 1)->Add({Make<Loader>().get(), &Loader::Load}, 1)->Do();
  first->Dispatch();
  EXPECT_EQ(group->State(), PromiseState::Fulfilled);

  const auto loader = Make<Loader>();
  group = Make<SequentialPromiseGroup>();
  // An exception from a start function leaves through Do and doesn't count as a failed step, so
  // the group stays pending.
  EXPECT_THROW(group->Add({loader.get(), &Loader::Refuse}, 1)->Do(), IoException);
  EXPECT_EQ(group->State(), PromiseState::Pending);
}

TEST(MultiPromise, ReportsEachResultThenAllAndTheFirstFailure) {
  const auto a = Make<Promise<int>>();
  const auto b = Make<Promise<int>>();
  std::string log;
  const auto text = [](const auto& results) {
    std::string text = "[";
    for (const auto& [key, value] : results) text += key + std::to_string(value);
    return text + "] ";
  };
  using Icons = MultiPromise<std::string, int>;
  Icons icons({{"a", a}, {"b", b}});
  icons.Then([&](const Icons::Results& results) { log += "all" + text(results); });
  b->Dispatch(2);
  // Results that came before the listener are replayed to it, so b2 is logged here.
  icons.AnyCompleted([&](const std::string& key, int value) { log += key + std::to_string(value) + " "; });
  a->Dispatch(1);
  // Results are listed in the order of completion, b before a, not in the order of the members.
  EXPECT_EQ(log, "b2 a1 all[b2a1] ");
  log.clear();
  icons.Then([&](const Icons::Results& results) { log += text(results); });
  // Without members there is nothing to wait for, so the listener is called at once with no
  // results.
  Icons().Then([&](const Icons::Results& results) { log += text(results); });
  EXPECT_EQ(log, "[b2a1] [] ");

  log.clear();
  const auto c = Make<Promise<int>>();
  MultiPromise failing(
      Icons::Members{{"a", a}, {"x", FailedPromise<int>("x")}, {"y", FailedPromise<int>("y")}, {"c", c}});
  failing.AnyFail([&](std::exception_ptr failure) { log += MessageOf(failure) + " "; })
      .AnyCompleted([&](const std::string& key, int) { log += key + " "; })
      .Then([&](const Icons::Results&) { log += "never"; });
  // Of the two failures only the first is reported. Results still come in one by one, but the
  // listener for all of them is never called.
  EXPECT_EQ(log, "x a ");
  // After this, the member still pending can complete without anyone hearing of it.
  failing.RemoveAllListeners();
  c->Dispatch(3);
  EXPECT_EQ(log, "x a ");
}

}  // namespace
}  // namespace qs
