/*
 * Runs the client's own live ops calls against the sandbox backend without a network. DirectClient
 * turns each HTTP request into a call of Asked and reads the answer back into the client's types,
 * so both ends of the protocol are covered. The tests also reach past the API to the game objects,
 * to set quantities, to add what a payment brings or to end a stage. Event 1 is the game of the
 * moles with stages from 101, event 2 the snowy one with stages from 201.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <string>

#include "api/event_server/records.h"
#include "api/runtime/http_client.h"
#include "api/shared/records.h"
#include "base/clock.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/asked.h"

namespace qs::sandbox {
namespace {

using liveops::ILiveOpsApi;
using testing::HasSubstr;

// Hands the client's requests to the backend.
class DirectClient final : public api::IHttpClient {
 public:
  explicit DirectClient(Asked& backend) : _backend(backend) {}

  Task<> Send(std::shared_ptr<api::HttpRequest>, CancellationToken) override { return Task<>::FromResult(); }
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                            CancellationToken) override {
    using api::UrlHelper;
    // Encoding the form against an empty address yields a query string with its leading separator,
    // which substr(1) drops below. An empty form means that the request carries its own body,
    // which is then sent as JSON.
    const std::string form = UrlHelper::ConvertToUrlWithQueryParameters("", request->FormParameters());
    const ScriptedAnswer answer = _backend.Send(
        request->Method, UrlHelper::ConvertToUrlWithQueryParameters(request->Url, request->QueryParameters()),
        form.empty() ? request->Body : form.substr(1),
        {{"Content-Type", form.empty() ? "application/json" : "application/x-www-form-urlencoded"}});
    // Thrown inside a coroutine, this becomes a failed task, which is what the tests see through
    // IsFailed().
    if (answer.Status != 200) throw Exception("Refused with " + std::to_string(answer.Status));
    co_return type.Read(answer.Body);
  }

 private:
  Asked& _backend;
};

// The client's own calls, with the answers that the backend gives to them.
class SandboxLiveOps : public testing::Test {
 protected:
  // Clock::Use is static, so the test clock would otherwise stay in use after the fixture is gone.
  ~SandboxLiveOps() override { Clock::Use(nullptr); }

  std::shared_ptr<ILiveOpsApi> Open(int eventId) {
    return liveops::MakeLiveOpsApi({.Host = "/live_ops", .Token = "t", .GameAccountId = "1001", .EventId = eventId},
                                   _client);
  }
  // Returns the id under which the reward waits; 0 if there is none.
  static std::int64_t Play(ILiveOpsApi& api, int event, int stage, const std::string& action) {
    // Each event accepts only the key of its own game; RefusesAnotherGamesSignature shows what a
    // wrong one leads to.
    const std::string key = event == 1 ? "sandbox-mole" : "sandbox-snow";
    const auto played = api.Play(event, stage, {{{"action", action}}}, "{}", key).Result().at(0);
    return played->Rewards.empty() ? 0 : played->Rewards[0]->UncollectedRewardId.value();
  }
  std::int64_t Coins() { return _backend->GetPlayer().Balance("coins"); }
  LiveOpsGame& Moles() { return _backend->Get<LiveOps>().Game("lantern_parade_runtime"); }
  // The cast is to a reference, so a game of another type throws std::bad_cast instead of giving
  // null.
  SnowyAdventure& Snow() { return dynamic_cast<SnowyAdventure&>(_backend->Get<LiveOps>().Game("lagoon_dive_runtime")); }

  // In use before the backend is made.
  const std::shared_ptr<TestClock> _clock = [] {
    const auto clock = std::make_shared<TestClock>();
    Clock::Use(clock);
    return clock;
  }();
  // Members are made in the order of their declaration: the clock above must already be in use
  // here, and the client below keeps a reference to this object.
  Asked _backend;
  const std::shared_ptr<DirectClient> _client = std::make_shared<DirectClient>(_backend);
};

TEST_F(SandboxLiveOps, LeadsThroughTheStagesOfTheMoles) {
  const auto api = Open(1);
  const auto first = api->GetInstance().Result();
  EXPECT_TRUE(first->FirstOpen);
  EXPECT_EQ(first->Collectibles[0]->Quantity, 15);
  EXPECT_EQ(first->Collectibles[0]->UpdatedCount, 10);
  EXPECT_FALSE(api->GetInstance().Result()->FirstOpen);

  const std::int64_t before = Coins();
  const std::int64_t coins = Play(*api, 1, 101, "Coins_1");
  // An id of 0, which Play returns when nothing was won, may be sent along and adds no reward.
  // Collecting the same id again is no failure either: it gives an empty list and pays nothing.
  EXPECT_EQ(api->CollectReward({coins, 0}).Result()->Rewards.size(), 1u);
  EXPECT_TRUE(api->CollectReward({coins}).Result()->Rewards.empty()) << "paid once";
  EXPECT_EQ(Coins(), before + 5000);
  EXPECT_EQ(Play(*api, 1, 101, ""), 0) << "a helmet";
  // Both plays cost one hammer, also the one that won nothing: 15 - 2 = 13.
  EXPECT_EQ(Moles().Quantity(), 13);

  for (const int stage : {101, 102, 103, 104, 105}) {
    // Asked before every one of the five stages, so the trade must be refused even when only the
    // last stage is missing.
    EXPECT_TRUE(api->Trade(1, 13, 1).IsFailed()) << "the final reward comes last";
    const std::int64_t wheel = Play(*api, 1, stage, "Complete_stage");
    const auto event = api->GetInstance().Result();
    // Stage ids start at 101, so stage 103 is found at index 2. The wheel is the action recorded
    // last for its stage.
    const auto& won = event->Collections[stage - 101]->ActionRewards.back()->Rewards[0];
    EXPECT_EQ(won->UncollectedRewardId, wheel);
    // The wheel's reward lists all of its fields, and AwardedIndex tells which one was won. Only
    // that amount may reach the balance.
    const std::int64_t prize = won->Item->Value->Elements->at(*won->Item->AwardedIndex)->Value->Integer.value();
    const std::int64_t had = Coins();
    api->CollectReward({wheel}).Ignore();
    EXPECT_EQ(Coins(), had + prize);
  }
  const auto last = api->Trade(1, 13, 1).Result();
  EXPECT_EQ(last->Status, "completed");
  EXPECT_EQ(last->Collections[0]->ActionRewards.back()->Action->Text, "Coins_5");
  EXPECT_EQ(api->ResetEvent().Result()->Collectibles[1]->Quantity, 0);
  EXPECT_TRUE(api->ResetEvent().IsFailed()) << "not completed again";
}

TEST_F(SandboxLiveOps, TakesAStageUntilThePlayerBuysItBack) {
  const auto api = Open(1);
  // The second collectible counts the completed stages.
  const auto stages = [&] { return api->GetInstance().Result()->Collectibles[1]->Quantity; };
  EXPECT_EQ(stages(), 0);
  Play(*api, 1, 101, "Complete_stage");
  Play(*api, 1, 102, "Minus_stage");
  EXPECT_EQ(stages(), 0);
  Play(*api, 1, 101, "Coins_1");  // while the payment is on its way
  EXPECT_TRUE(Moles().CanUse("mole_stop"));
  // Adding the item directly stands for the payment's arrival. The stage that Minus_stage took
  // comes back, although another round was played in between.
  Moles().Add("mole_stop", 1);
  EXPECT_EQ(stages(), 1);
  EXPECT_EQ(api->GetInstance().Result()->Collections[1]->SavedData, "{}");
  // The saved data is kept as the text it came as, so "null" is a value like any other.
  api->SaveData(1, 102, "null", "sandbox-mole").Ignore();
  EXPECT_EQ(api->GetInstance().Result()->Collections[1]->SavedData, "null");
}

TEST_F(SandboxLiveOps, LeavesTheKeysThatThePlayerHasFoundBeforeHisPaymentCame) {
  const auto api = Open(1);
  const auto saved = [&] { return api->GetInstance().Result()->Collections[0]->SavedData; };
  EXPECT_EQ(saved(), "");
  Play(*api, 1, 101, "Minus_stage");
  const char* found = R"({"saved_data":[{"Reward":"Next_lvl_1","IsActive":false}]})";
  api->SaveData(1, 101, found, "sandbox-mole").Ignore();
  // The payment arrives after the client has saved its progress, and giving the stage back must
  // not overwrite that.
  Moles().Add("mole_stop", 1);
  EXPECT_EQ(saved(), found);
}

// The player leaves at the wheel of the last stage.
TEST_F(SandboxLiveOps, PaysTheFinalRewardAlsoAfterTheEvent) {
  const auto api = Open(1);
  for (const int stage : {101, 102, 103, 104, 105}) Play(*api, 1, stage, "Complete_stage");
  Moles().End = DateTime::UtcNow();
  // The final reward was never traded for, yet it has to be among what is left. The wheels of the
  // five stages were not collected either, so the list is searched rather than compared.
  const JsonArray left = Moles().TakeUncollected();
  EXPECT_TRUE(std::ranges::any_of(left, [](const Json& each) { return each["value"] == 1'000'000; }));
}

TEST_F(SandboxLiveOps, LimitsOnlyWhatRoundsBring) {
  const auto playTenRounds = [&] {
    for (int rounds = 0; rounds < 10; ++rounds) Moles().CountRound();
  };
  // From 98, ten rounds reach the limit of 100 and stop there. The 30 added afterwards go beyond
  // it to 130, and further rounds neither add to that nor cut it back.
  Moles().SetQuantity(98);
  playTenRounds();
  EXPECT_EQ(Moles().Quantity(), 100);
  Moles().Add("hammers", 30);
  playTenRounds();
  EXPECT_EQ(Moles().Quantity(), 130) << "bought hammers stay";
}

TEST_F(SandboxLiveOps, BringsNothingMoreOnceThePlayerHasCompletedItForGood) {
  const auto api = Open(1);
  // Three times five stages are fifteen plays, which 20 hammers cover at one each.
  Moles().SetQuantity(20);
  for (int time = 1; time <= 3; ++time) {
    EXPECT_TRUE(Moles().CanUse("hammers"));
    for (const int stage : {101, 102, 103, 104, 105}) Play(*api, 1, stage, "Complete_stage");
    api->Trade(1, 13, 1).Result();
    // Resetting opens the event again after the first and the second completion; after the third
    // one CanUse turns false.
    api->ResetEvent().Ignore();
  }
  EXPECT_FALSE(Moles().CanUse("hammers")) << "a late payment brings coins instead";
  const auto had = Moles().Quantity();
  for (int rounds = 0; rounds < 10; ++rounds) Moles().CountRound();
  EXPECT_EQ(Moles().Quantity(), had);
}

TEST_F(SandboxLiveOps, RefusesAnotherGamesSignature) {
  // Calls the API directly, because the helper Play would choose the matching key. The refused
  // round must not cost a hammer, hence the 15 below.
  EXPECT_TRUE(Open(1)->Play(1, 101, {{{"action", "Coins_1"}}}, "{}", "sandbox-snow").IsFailed());
  EXPECT_THAT(_backend->Unanswered(), HasSubstr("Not signed"));
  EXPECT_EQ(Moles().Quantity(), 15);
}

TEST_F(SandboxLiveOps, FeedsTheDeerThroughItsStages) {
  const auto api = Open(2);
  api->GetInstance().Ignore();
  Snow().SetQuantity(100);
  const auto feed = [&](int candies) { return !api->Trade(2, 21, candies).IsFailed(); };
  // The first milestone takes 5, so 6 are refused as a whole. Nothing is deducted, or the sum at
  // the end would not come out.
  EXPECT_FALSE(feed(6)) << "more than the milestone takes";
  for (const int stage : {201, 202, 203}) {
    for (const auto& [action, cost] :
         {std::pair{"Milestone_1", 5}, {"Milestone_2", 8}, {"Milestone_3", 10}, {"Wheel", 5}}) {
      EXPECT_TRUE(feed(cost));
      EXPECT_EQ(api->CollectReward({Play(*api, 2, stage, action)}).Result()->Rewards.size(), 1u);
    }
  }
  // A stage costs 5 + 8 + 10 + 5 = 28, so three stages take 84 of the 100 and leave 16.
  EXPECT_EQ(Snow().Quantity(), 100 - 3 * 28);
  const auto done = api->GetInstance().Result();
  EXPECT_EQ(done->Status, "completed");
  EXPECT_EQ(done->Collections[2]->Status, "completed");
  EXPECT_EQ(api->ResetEvent().Result()->Collections[0]->Status, "in_progress");
}

TEST_F(SandboxLiveOps, StartsAFailedStageAnew) {
  // The clock moves before the event is first opened: a stage's time must not run out before the
  // player has seen it.
  _clock->Advance(TimeSpan::FromHours(30));
  const auto api = Open(2);
  EXPECT_EQ(api->GetInstance().Result()->Collections[0]->Status, "in_progress") << "the player has only just come";
  api->Trade(2, 21, 5).Ignore();
  api->CollectReward({Play(*api, 2, 201, "Milestone_1")}).Ignore();
  // Three of the eight for the second milestone, so the stage ends with candy fed to a milestone
  // that was not reached.
  api->Trade(2, 21, 3).Ignore();
  Snow().EndStage();
  EXPECT_EQ(api->GetInstance().Result()->Collections[0]->Status, "failed_resettable");
  EXPECT_TRUE(api->Trade(2, 21, 1).IsFailed());
  api->Sell({{.Id = 21, .Quantity = 3}}).Ignore();
  const auto anew = api->ResetActivity(201).Result()->Collections[0];
  EXPECT_EQ(anew->Status, "in_progress");
  EXPECT_EQ(anew->ActionRewards[0]->Rewards[0]->Status, "");
  // The event starts with 30, as GivesCandyOnceADay shows with 40 after two gifts of 5. Feeding
  // takes 5 and 3, and selling gives the 3 back: 30 - 5 - 3 + 3 = 25. What the won milestone cost
  // stays spent.
  EXPECT_EQ(Snow().Quantity(), 25);
}

TEST_F(SandboxLiveOps, GivesCandyOnceADay) {
  const auto api = Open(2);
  EXPECT_EQ(api->CollectItemGenerator().Result()->Collectibles[0]->UpdatedCount, 5);
  EXPECT_TRUE(api->CollectItemGenerator().IsFailed());
  _clock->Advance(TimeSpan::FromDays(1));
  // Collecting starts the timer again with a full day, and the second gift is possible exactly one
  // day after the first.
  EXPECT_EQ(api->CollectItemGenerator().Result()->ItemGenerator->Timer->TimeRemaining, 24 * 60 * 60);
  EXPECT_EQ(Snow().Quantity(), 40);
}

TEST_F(SandboxLiveOps, TellsOfWhatThePlayerWinsInSlotGames) {
  // Listening begins before the rounds, so that all of their pushes are counted: ten rounds send
  // twenty.
  const auto pushes = _backend.Listen(LiveOps::kChannel);
  for (int round = 0; round < 10; ++round) _backend->Get<Missions>().CountRound(1, 100, 0);
  EXPECT_EQ(pushes->size(), 20u);
  EXPECT_THAT(pushes->back(), HasSubstr(R"("amount":35)"));
  EXPECT_EQ(Open(1)->GetInstance().Result()->Collectibles[0]->Quantity, 18);
}

}  // namespace
}  // namespace qs::sandbox
