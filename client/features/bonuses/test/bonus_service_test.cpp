/*
 * Tests the bonus service and model together, with a held backend, a recording device and a clock
 * that the test moves, while the data router is the real one. The fixture feeds lists in through
 * the router or as answers to requests, and notes what listeners hear in one log. The tests
 * compare that log, the ids in the store, the requests sent and the notifications scheduled.
 */
#include "client/features/bonuses/bonus_service.h"

#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/scheduled_bonus_extensions.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::bonuses {
namespace {

using namespace api::bonuses;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;
using testing::Pair;
using BonusList = network::RecordList<IBonus>;

class BonusStore : public testing::Test {
 protected:
  BonusStore() {
    Container& container = _stage.Container();
    // The doubles go in before the first Service() call, because the service takes its router as
    // it is constructed.
    container.Instance(_server).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_device).As<marketing::INotificationsService>();
    app::BindSlot(container, "BonusesInstaller");
    app::BindSlot(container, "BonusModel");
    Composition::Initialize(container);
    Service().BonusDataUpdated += [this] { _heard.push_back("updated"); };
    _router->Subscribe<api::shared::IPlayer>([this](const auto&) { _heard.push_back("player"); });
    // An exception thrown by a listener comes back from the router as a DataRouterException, so
    // its message lands in the same log.
    _router->Subscribe<network::DataRouterException>(
        [this](const auto& failure) { _heard.push_back(MessageOf(failure->Inner())); });
  }

  IBonusService& Service() { return _stage.Container().Get<IBonusService>(); }
  IBonusModel& Model() { return _stage.Container().Get<IBonusModel>(); }
  // Empties the log, so each check covers what happened since the last one.
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

  void Receive(const std::string& list) { _router->Publish<BonusList>(*api::Read<BonusList>(list)); }
  void Notify(const std::string& json) {
    _router->Publish<IBonusUpdateNotification>(api::Read<BonusUpdateNotification>(json));
  }

  // Lists the ids in store order, since the order is part of what is tested.
  template <class T = IBonus>
  std::vector<int> Ids() {
    std::vector<int> ids;
    for (const auto& each : Service().EnumerateBonusWithType<T>()) ids.push_back(each->Id);
    return ids;
  }

  Stage _stage;
  const std::shared_ptr<HeldBonusBackend> _server = Make<HeldBonusBackend>();
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<marketing::RecordingNotificationsService> _device =
      Make<marketing::RecordingNotificationsService>();
  std::vector<std::string> _heard;
};

constexpr auto kTwoBonuses = R"([{"id": 1, "type": "time_bonus"}, {"id": 2, "type": "mini_bonus"}])";

TEST_F(BonusStore, KeepsTheLatestRecordOfEachKeyInItsFirstPlace) {
  // Records 1 and 5 share a key, since an empty and a missing subtype both mean the default; 3 and
  // 6 share one too. The later record takes the earlier place: 1, 2, 3, 4 becomes 5, 2, 6, 4.
  Receive(R"([{"id": 1, "type": "time_bonus", "subtype": ""}, null, {"id": 2, "type": "time_bonus", "subtype": "gold"},
              {"id": 3, "type": "turbo_reward_bonus"}, {"id": 4, "type": "new_kind"}, {"id": 5, "type": "time_bonus"},
              {"id": 6, "type": "turbo_reward_bonus", "subtype": "general"}])");
  EXPECT_THAT(Heard(), ElementsAre("updated"));
  EXPECT_THAT(Ids(), ElementsAre(5, 2, 6, 4));
  // The type new_kind is kept in the store but is no scheduled bonus.
  EXPECT_THAT(Ids<IScheduledBonus>(), ElementsAre(5, 2, 6));

  EXPECT_EQ(Service().GetBonus("time_bonus", "general")->Id, 5);
  // The stored key reads general, so an empty subtype matches nothing.
  EXPECT_EQ(Service().GetBonus("time_bonus", ""), nullptr);
  EXPECT_EQ(Service().GetBonusWithType<IScheduledBonus>("general")->Id, 5);
  EXPECT_EQ(Service().GetBonusWithType<IRewardBonus>("general")->Id, 6);
  EXPECT_EQ(Service().GetBonusWithType<ITimeBonus>("gold")->Id, 2);
  EXPECT_EQ(Service().GetBonusWithType<ITimeBonus>("Gold"), nullptr);

  // An empty list is still complete, so it clears the store and is announced.
  Receive("[]");
  EXPECT_THAT(Heard(), ElementsAre("updated"));
  EXPECT_THAT(Ids(), IsEmpty());
}

TEST_F(BonusStore, FollowsTheResponseOfEachRequest) {
  using Send = void (*)(IBonusService&, CancellationToken);
  // The last two cases keep bonus 2, because a collect's list is merged: record 3 replaces 1 and
  // leaves 2. The other two requests replace the whole store.
  const struct {
    Send Call;
    const char* Request;
    std::vector<int> Ids;
    std::vector<std::string> Heard;
  } cases[] = {
      {[](IBonusService& service, CancellationToken token) { service.RefreshBonuses(token).Ignore(); },
       "POST /api/bonuses/status api_token=t",
       {3},
       {"updated"}},
      {[](IBonusService& service, CancellationToken token) { service.SkipCooldown("time_bonus", token).Ignore(); },
       "POST /api/bonuses/skip_cooldown bonus_type[]=time_bonus api_token=t",
       {3},
       {"updated", "player"}},
      {[](IBonusService& service, CancellationToken token) { service.CollectBonuses({"b", "a"}, token).Ignore(); },
       R"(POST /api/bonuses/collect bonus_type[]=b bonus_type[]=a api_token=t {"bonuses_to_collect":null})",
       {3, 2},
       {"updated", "player"}},
      {[](IBonusService& service, CancellationToken token) {
         service.CollectBonus<ITimeBonus>("general", token).Ignore();
       },
       R"(POST /api/bonuses/collect bonus_type[]=time_bonus api_token=t {"bonuses_to_collect":[)"
       R"({"bonus_type":"time_bonus","bonus_subtype":null,"index":0,"allocated_item_ids":null}]})",
       {3, 2},
       {"updated", "player"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Request);
    Receive(kTwoBonuses);
    Heard();
    CancellationSource cancellation;
    // Three requests for three outcomes: the first fails, the second answers without bonuses, the
    // third brings a list. The first two must leave the store and the log untouched.
    for (int i = 0; i < 3; ++i) each.Call(Service(), cancellation.Token());
    EXPECT_EQ(_server->Sent.back(), each.Request);

    _server->Fail();
    _server->Answer("{}");
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THAT(Ids(), ElementsAre(1, 2));

    // For a collect, only the third request is still running here, and its count of 1 is enough
    // for a merge.
    _server->Answer(R"({"bonuses": [{"id": 3, "type": "time_bonus"}], "user": {}})");
    EXPECT_EQ(Heard(), each.Heard);
    EXPECT_EQ(Ids(), each.Ids);
    cancellation.Cancel();
    EXPECT_TRUE(_server->LastCancellation.IsCancelled());
  }
}

TEST_F(BonusStore, MergesEveryListUntilTheLastCollectHasEnded) {
  Receive(kTwoBonuses);
  // The count of running collects goes 2, 1, 0 from here on, and a list replaces the store only at
  // 0.
  const auto first = Service().CollectBonuses({"time_bonus"});
  const auto second = Service().CollectBonuses({"mini_bonus"});
  _server->Answer(R"({"bonuses": [{"id": 3, "type": "time_bonus"}]})");
  // The same object, so the caller sees the times that the service stamped on it.
  EXPECT_EQ(first.Result()->Bonuses->at(0), Service().GetBonus("time_bonus", "general"));
  // The second collect still runs, so even a list from elsewhere is merged.
  Receive(R"([{"id": 4, "type": "daily_bonus"}])");
  EXPECT_THAT(Ids(), ElementsAre(3, 2, 4));

  // A failure ends a collect as well; the next list then replaces everything.
  _server->Fail();
  EXPECT_THROW(second.Result(), TimeoutException);
  Receive(R"([{"id": 5, "type": "daily_bonus"}])");
  EXPECT_THAT(Ids(), ElementsAre(5));
}

TEST_F(BonusStore, CollectsOnlyABonusThatItHasAndSendsItsSubtypeAsItCame) {
  Receive(R"([{"type": "item_consume_bonus", "subtype": "gold"}, {"type": "mini_bonus", "subtype": ""}])");
  // No item_consume_bonus has the default subtype, so the lookup finds nothing and the error
  // arrives through the task.
  const auto missing = Service().CollectBonus<IItemConsumeBonus>("general");
  EXPECT_THROW(missing.Result(), ArgumentException);
  EXPECT_THROW(Model().GetBonus<ITimeBonus>().Claimable()->Collect().Result(), ArgumentException);

  Service().CollectBonus<IItemConsumeBonus>("gold").Ignore();
  // Finds the empty subtype as the default one, yet sends it empty.
  Service().CollectBonus<IMiniBonus>("general").Ignore();
  // Exactly two requests: the two failed collects sent nothing.
  EXPECT_THAT(_server->Sent, ElementsAre(testing::HasSubstr(R"("bonus_subtype":"gold")"),
                                         testing::HasSubstr(R"("bonus_subtype":"")")));
  _server->Answer("{}");
  _server->Answer("{}");
}

TEST_F(BonusStore, FinishesACollectWhoseListenerThrows) {
  // Subscribed after the fixture's listener, so updated is logged before the throw.
  Service().BonusDataUpdated += [] { throw Exception("broken listener"); };
  const auto collect = Service().CollectBonuses({"time_bonus"});
  _server->Answer(R"({"bonuses": [{"type": "time_bonus", "time_left": 9, "notification_title": "T"}], "user": {}})");
  EXPECT_TRUE(collect.Result());
  EXPECT_THAT(Heard(), ElementsAre("updated", "broken listener", "player"));
  // The throw ends Merge before it reaches the reminders, so even a bonus with 9 seconds left gets
  // none.
  EXPECT_THAT(_device->Scheduled, IsEmpty());
}

TEST_F(BonusStore, MergesANotificationAndPassesItsManualBonusesOn) {
  Model().Subscribe<IManualOtherBonus>([this](const auto&) { _heard.push_back("other"); });
  Model().Subscribe<IManualVipWeeklyBonus>([this](const auto&) { _heard.push_back("weekly"); });
  Model().Subscribe<IManualVipDiscretionaryBonus>([this](const auto&) { _heard.push_back("discretionary"); });
  // A manual bonus in an ordinary list is not passed on: other is heard once, for record 4.
  Receive(R"([{"id": 1, "type": "time_bonus"}, {"id": 2, "type": "manual_other_bonus"}])");
  // Record 4 takes the place of 2, and the rest go to the end: 1, 4, 3, 5, 6.
  Notify(R"({"bonuses": [{"id": 3, "type": "manual_vip_weekly_bonus"}, {"id": 4, "type": "manual_other_bonus"}, null,
                         {"id": 5, "type": "mini_bonus"}, {"id": 6, "type": "manual_vip_discretionary_bonus"}]})");
  EXPECT_THAT(Heard(), ElementsAre("updated", "updated", "weekly", "other", "discretionary"));

  // Without a list the handler throws before it changes anything.
  Notify("{}");
  EXPECT_THAT(Heard(), ElementsAre("Expected not null bonuses"));
  EXPECT_THAT(Ids(), ElementsAre(1, 4, 3, 5, 6));
}

TEST_F(BonusStore, CountsTimeFromTheArrivalOnTheDevicesClock) {
  // The times from the backend are overwritten on arrival; a bonus without time_left expires at
  // once.
  Receive(R"([{"type": "time_bonus", "time_left": 90, "received_at": 5, "expiration_date": 6},
              {"type": "mini_bonus"}])");
  const auto bonus = Service().GetBonusWithType<ITimeBonus>("general");
  EXPECT_EQ(bonus->ReceivedAt, DateTime::UtcNow());
  EXPECT_EQ(Service().GetBonusWithType<IMiniBonus>("general")->ExpirationDate, DateTime::UtcNow());
  // 60 of 90 seconds leave 30; after 120 the result is 0, not -30.
  for (const int remaining : {30, 0}) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(60));
    EXPECT_EQ(ScheduledBonusExtensions::GetTimeRemaining(*bonus), TimeSpan::FromSeconds(remaining));
  }
}

TEST_F(BonusStore, KeepsOneReminderForEachBonusThatIsNotReady) {
  // Two of the six get a reminder. Mini and daily have no time left, periodic is no scheduled
  // kind, and friends has no title, so the device schedules nothing for it.
  Receive(R"([
    {"type": "time_bonus", "time_left": 90, "notification_title": "Ready", "notification_text": "Come back",
     "notification_ref": "r", "notification_campaign": 7, "notification_channel": 8, "notification_profile": "loud",
     "localised_notification_title": "TITLE", "localised_notification_text": "TEXT"},
    {"type": "mini_bonus", "notification_title": "Has no time"},
    {"type": "daily_bonus", "time_left": -5, "notification_title": "Overdue"},
    {"type": "periodic_bonus", "time_left": 60, "notification_title": "Not a scheduled kind"},
    {"type": "friends_bonus", "time_left": 60},
    {"type": "zarnel_bonus", "time_left": 2147483647, "notification_title": "Plain"}])");
  ASSERT_THAT(_device->Scheduled, ElementsAre(Key(1), Key(2)));
  const auto full = _device->Scheduled[1];
  EXPECT_THAT((std::vector{full.Title, full.Text, full.Profile, full.LocalisedTitleKey, full.LocalisedTextKey}),
              ElementsAre("Ready", "Come back", "loud", "TITLE", "TEXT"));
  EXPECT_THAT(full.Data, ElementsAre(Pair("ref", "r"), Pair("ca", "7"), Pair("ch", "8")));
  EXPECT_EQ(full.SecondsDelay, 90);
  EXPECT_THAT(_device->Scheduled[2].Data, ElementsAre(Pair("ref", ""), Pair("ca", "0"), Pair("ch", "0")));

  _stage.Clock().Advance(TimeSpan::FromSeconds(1.7));
  // An empty notification changes no bonus but renews all reminders: 90 - 1.7 leaves 88.3, rounded
  // up to 89.
  Notify(R"({"bonuses": []})");
  ASSERT_THAT(_device->Scheduled, ElementsAre(Key(3), Key(4)));
  EXPECT_EQ(_device->Scheduled[3].SecondsDelay, 89);
  // Each renewal cancels the ids of the one before, first 1 and 2, then 3 and 4.
  Receive(R"([{"type": "time_bonus", "time_left": 5, "notification_title": "Ready"}])");
  EXPECT_THAT(_device->Cancelled, ElementsAre(1, 2, 3, 4));
}

TEST_F(BonusStore, HasWrappersThatStayWithTheTypeTheyFoundFirst) {
  const auto wrapper = Model().GetBonus<IManualBonus>();
  EXPECT_EQ(wrapper.Claimable(), Model().GetBonus<IManualBonus>().Claimable());
  // The wrapper passes over the gold subtype, settles on manual_other_bonus at record 3, shows
  // nothing when only another type is there, and then picks 6 although 5 comes first.
  const std::pair<const char*, int> steps[] = {
      {R"([{"id": 1, "type": "manual_vip_weekly_bonus", "subtype": "gold"}])", 0},
      {R"([{"id": 2, "type": "time_bonus"}, {"id": 3, "type": "manual_other_bonus"}])", 3},
      {R"([{"id": 4, "type": "manual_vip_weekly_bonus"}])", 0},
      {R"([{"id": 5, "type": "manual_vip_weekly_bonus"}, {"id": 6, "type": "manual_other_bonus"}])", 6},
  };
  for (const auto& [list, id] : steps) {
    Receive(list);
    EXPECT_EQ(wrapper.Value() ? wrapper.Value()->Id : 0, id) << list;
  }

  const Task<> collect = wrapper.Claimable()->Collect();
  // The wrapper collects by type alone, so the body lists no bonus.
  EXPECT_THAT(_server->Sent, ElementsAre("POST /api/bonuses/collect bonus_type[]=manual_other_bonus api_token=t "
                                         R"({"bonuses_to_collect":null})"));
  EXPECT_FALSE(collect.IsDone());
  _server->Answer(R"({"bonuses": [{"type": "manual_other_bonus", "collected": true}]})");
  EXPECT_TRUE(collect.IsDone() && wrapper.Value()->Collected);
}

TEST_F(BonusStore, ForgetsThePlayerAtARestart) {
  Receive(R"([{"id": 1, "type": "manual_other_bonus"}])");
  EXPECT_TRUE(Model().GetBonus<IManualBonus>().Value());
  // The reset must also clear the type that was settled on; with manual_other_bonus still in
  // force, record 2 would not be found.
  Composition::Reset(_stage.Container());
  EXPECT_THAT(Ids(), IsEmpty());
  Receive(R"([{"id": 2, "type": "manual_vip_weekly_bonus"}])");
  ASSERT_TRUE(Model().GetBonus<IManualBonus>().Value()) << "the next account has a bonus of another type";
}

}  // namespace
}  // namespace qs::bonuses
