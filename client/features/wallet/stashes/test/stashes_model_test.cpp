/*
 * Tests the stashes model against an API whose answer the test completes by hand. Answer starts a
 * request, completes it with JSON and expects it to be done at once; Shown then turns the list
 * into strings to compare. The fixture also counts the model's Updated events, which tells an
 * answer from a reset or a failure.
 */
#include "client/features/wallet/stashes/stashes_model.h"

#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/stashes/client.h"
#include "base/completion_source.h"
#include "base/format.h"
#include "client/core/wiring/testing/composition_slot.h"

namespace qs::wallet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct HeldStashesApi final : Object, api::stashes::IStashesApi {
  using Status = std::shared_ptr<api::stashes::IStashesStatusResponse>;
  using Collected = std::shared_ptr<api::stashes::IStashesCollectResponse>;

  // Each call puts a new, pending source into Held, so a test has to make the request before it
  // sets the result.
  Task<Status> StashesStatus(CancellationToken) override { return (Held = {}).GetTask(); }
  Task<Collected> StashesCollect(api::stashes::StashCollectRequestBody, CancellationToken) override {
    throw Exception("The client does not collect stashes");
  }
  CompletionSource<Status> Held;
};

class StashesTest : public testing::Test {
 protected:
  StashesTest() {
    _container->Instance(_api).As<api::stashes::IStashesApi>();
    app::BindSlot(*_container, "StashesModel");
    Model().Updated += [this] { ++_updates; };
  }

  IStashesModel& Model() const { return _container->Get<IStashesModel>(); }
  void Answer(const std::string& stashes) {
    const auto request = Model().GetStatus();
    _api->Held.TrySetResult(api::Read<api::stashes::StashesStatusResponse>(R"({"stashes": [)" + stashes + "]}"));
    EXPECT_TRUE(request.IsDone() && !request.IsFailed());
  }
  static std::string Filled(int id, int amount) {
    return R"({"id": )" + std::to_string(id) + R"(, "max_source_amount": 10, "current_source_amount": )" +
           std::to_string(amount) + R"(, "reward": {"type": "coins", "rewards": [{"type": "coins", "value": 5}]}})";
  }
  // "7: 3 > 5 of 10" for a stash that was filled from 3 to 5.
  std::vector<std::string> Shown() const {
    std::vector<std::string> shown;
    for (const auto& each : Model().Stashes()) {
      shown.push_back(
          Format("{0}: {1} > {2} of {3}", each->Id, each->PreviousAmount, each->CurrentAmount, each->MaxAmount));
    }
    return shown;
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<HeldStashesApi> _api = Make<HeldStashesApi>();
  int _updates = 0;
};

TEST_F(StashesTest, RemembersHowFullEachStashWas) {
  Answer(Filled(7, 3));
  EXPECT_THAT(Shown(), ElementsAre("7: 0 > 3 of 10"));
  // This pointer is kept to show that later answers change the same object.
  const auto stash = Model().Stashes().at(0);
  EXPECT_EQ(stash->Rewards.size(), 1u);
  int changes = 0;
  stash->Updated += [&] { ++changes; };

  // Id 7 comes twice in one answer. Its amount goes from 3 to 5 to 6, so 5 is the previous one at
  // the end and its event fires twice, while 8 is appended behind it.
  Answer(Filled(8, 1) + "," + Filled(7, 5) + "," + Filled(7, 6));
  EXPECT_THAT(Shown(), ElementsAre("7: 5 > 6 of 10", "8: 0 > 1 of 10"));
  EXPECT_EQ(changes, 2);
  // An empty answer removes no stash, yet it counts as the third update.
  Answer("");
  EXPECT_THAT(Shown(), ElementsAre("7: 5 > 6 of 10", "8: 0 > 1 of 10"));
  EXPECT_EQ(_updates, 3);
  // A report without a reward replaces the earlier rewards with an empty list.
  Answer(R"({"id": 7})");
  EXPECT_THAT(stash->Rewards, IsEmpty());
}

TEST_F(StashesTest, BeginsAnewAfterASoftRestart) {
  Answer(Filled(7, 3));
  Composition::Reset(*_container);
  EXPECT_THAT(Shown(), IsEmpty());
  EXPECT_EQ(_updates, 1);
  Answer(Filled(7, 5));
  EXPECT_THAT(Shown(), ElementsAre("7: 0 > 5 of 10"));
}

TEST_F(StashesTest, KeepsTheStashesIfTheRequestFails) {
  Answer(Filled(7, 3));
  const auto request = Model().GetStatus();
  // The exception leaves GetStatus at its co_await, before a stash changes or Updated fires.
  _api->Held.TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(MessageOf(request.Failure()), "no connection");
  EXPECT_THAT(Shown(), ElementsAre("7: 0 > 3 of 10"));
  EXPECT_EQ(_updates, 1);
}

}  // namespace
}  // namespace qs::wallet
