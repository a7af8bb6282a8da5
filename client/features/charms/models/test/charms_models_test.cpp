/*
 * Runs the charm models against a scripted backend and checks what they hold after its answers,
 * its pushes and the passing of time. A test sets what the backend will say, through CharmsData,
 * Socket or an answer for one route, and then acts through the models. Socket works both ways: a
 * test writes it to change the backend's state, and can read it to see what the client's requests
 * did there. The waits carry the client through retries, boosts and cooldowns, so their lengths
 * lie close to the limits under test.
 */
#include <gmock/gmock.h>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_boost_model.h"
#include "client/features/charms/models/charms_fragments_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/charms/testing/charms_stage.h"
#include "client/features/charms/trade/shards_trade_model.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CharmsModelsTest : public testing::Test, protected CharmsStage {
 protected:
  // The catalogue as the backend has it now, with a response that takes a second.
  void AnswerLate() {
    // The body becomes text here and not when the request comes, so a later change of CharmsData
    // or Socket isn't in it. That makes the answer outdated if the player acts before it arrives.
    JsonObject answer{{"charms", CharmsData}};
    if (!Socket.IsNull()) answer["socket"] = Socket;
    Backend().AnswerOnce(kCatalogue, {.Body = Json(std::move(answer)).ToString(), .Seconds = 1});
  }
  // The backend acts, but its answers don't arrive.
  void LoseAnswers(const char* route, std::function<void()> act) {
    // The act runs when the request reaches the backend, and only then is the answer dropped. The
    // backend's state has changed although the caller sees a failure.
    Backend().Answer(route, [act](const SentRequest&) {
      act();
      return ScriptedAnswer{.Fault = Mishap::Drop};
    });
  }
  int Requests(const char* route) { return static_cast<int>(Backend().Sent(route).size()); }

  // A moment in the backend's notation.
  Json After(int seconds) { return Now().ToUnixSeconds() + seconds; }
  DateTime Now() { return Get<app::IServerTimeProvider>().Time().Now(); }
  // The socketed charm is full. Its boost runs for a minute, and then it rests for another one.
  void PushFullCharge(int usesLeft) {
    // The cooldown counts from now like the boost, so its 120 seconds cover the boost's 60 and
    // leave 60 of rest. With usesLeft at 0 the charm has to leave the socket once the boost is
    // over.
    PushProgress(
        Charge(150, 150, "completed"),
        {{"cooldown_end_ts", After(120)},
         {"usage", JsonObject{{"current_amount", usesLeft}, {"max_amount", 5}}},
         {"boost", JsonObject{{"type", "win_multiplier"}, {"seconds_to_expire", 60}, {"expire_time", After(60)}}}});
  }

  CharmSocketModel& InSocket() { return Get<CharmSocketModel>(); }
  CharmsSelectedModel& Selection() { return Get<CharmsSelectedModel>(); }
  // 0 stands for an empty socket, which works because the ids of the test catalogue start at 1.
  int IdInSocket() { return Charms().ActiveCharm() ? Charms().ActiveCharm()->Id() : 0; }
};

std::vector<int> IdsOf(const CharmList& charms) {
  std::vector<int> ids;
  for (const auto& each : charms) ids.push_back(each->Id());
  return ids;
}

TEST_F(CharmsModelsTest, ListTheCatalogue) {
  StartWithCharms();
  EXPECT_THAT(IdsOf(Charms().Charms()), ElementsAre(1, 2, 3, 4));
  EXPECT_THAT(Charms().Categories(), ElementsAre("fire", "air"));
  EXPECT_THAT(Charms().Rarities(), ElementsAre("common", "rare"));
  EXPECT_THAT(IdsOf(Charms().GetCharmsForGame(7)), ElementsAre(1, 3, 4));
  EXPECT_EQ(Charms().GetCharmForFragment("gale_fragment"), Charm(3));
  // The name of a fragment has to match exactly, including its case.
  EXPECT_FALSE(Charms().GetCharmForFragment("Gale_fragment"));
  EXPECT_EQ(Charm(3)->FragmentsAmount(), 12) << "at the maximum level it is the balance";
  EXPECT_EQ(Charm(1)->FragmentsAmount(), 3);
  EXPECT_EQ(Charm(3)->FragmentsNeededPerUsePurchase(), 5);
}

TEST_F(CharmsModelsTest, AskForNothingWhereTheBackendHasNoCharms) {
  Settings["charms_url"] = "";
  StartToLobby();
  // The extra second lets a late request show up before the count is checked.
  Wait(1);
  EXPECT_FALSE(Charms().IsFeatureEnabled() || Charms().HasAnyCharms());
  EXPECT_EQ(Requests(kCatalogue), 0);
}

TEST_F(CharmsModelsTest, FetchTheCatalogueUntilItArrives) {
  // Every answer is dropped, so more than three requests can only come from the client trying
  // again by itself.
  Backend().Answer(kCatalogue, {.Fault = Mishap::Drop});
  StartToLobby();
  WaitUntil([&] { return Requests(kCatalogue) > 3; }, 120);
  EXPECT_FALSE(Charms().HasAnyCharms());
  // The new script takes over while the attempts go on. Nothing here calls Refresh, so the
  // catalogue has to come from one of the client's own attempts.
  Backend().Answer(kCatalogue, [&](const SentRequest&) {
    return ScriptedAnswer{.Body = Json(JsonObject{{"charms", CharmsData}}).ToString()};
  });
  WaitUntil([&] { return Charms().HasAnyCharms(); }, 120);
}

TEST_F(CharmsModelsTest, KeepNothingOfAnotherAccount) {
  Socket = SocketWith(1, Charge(75, 150));
  StartWithCharms();
  EXPECT_EQ(IdInSocket(), 1);
  EXPECT_EQ(Selection().SelectedCharm().Value(), Charm(1));
  // With both routes refused, the second account gets no data of its own. Whatever the models
  // still held after the restart would be left over from the first one.
  for (const char* each : {kCatalogue, kTrades}) Backend().Answer(each, {.Status = 400});
  InitData["user"] = Json::Parse(R"({"game_account_id": "other", "update_version": 1, "currencies": []})");
  Restart();
  WaitForLobby();
  Wait(1);
  EXPECT_FALSE(Charms().HasAnyCharms() || Charms().ActiveCharm() || InSocket().ActiveCharm());
  EXPECT_THAT(Charms().Categories(), IsEmpty());
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::Unknown);
  EXPECT_EQ(InSocket().ChargeProgress(), 0);
  EXPECT_FALSE(Selection().SelectedCharm().Value());
  EXPECT_THAT(Get<CharmsFragmentsModel>().CharmFragments(), IsEmpty());
  EXPECT_THAT(Get<ShardsTradeModel>().TradeActions(), IsEmpty());
}

TEST_F(CharmsModelsTest, ChangeTheCharmInTheSocket) {
  StartWithCharms();
  std::vector<int> ids;
  Charms().ActiveCharmUpdated += [&] { ids.push_back(IdInSocket()); };
  Await(Charms().SetActiveCharm(1));
  Await(Charms().SetActiveCharm(4));
  EXPECT_EQ(InSocket().ActiveCharm(), Charm(4));

  Await(Charms().RemoveActiveCharm(1));
  EXPECT_EQ(IdInSocket(), 4) << "another charm than the one that was removed";
  Await(Charms().RemoveActiveCharm(4));
  EXPECT_FALSE(InSocket().ActiveCharm());
  // Four calls lead to three events: removing charm 1 while charm 4 is in the socket changes
  // nothing and raises none.
  EXPECT_THAT(ids, ElementsAre(1, 4, 0));
}

TEST_F(CharmsModelsTest, KeepTheSocketIfTheBackendRefuses) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  EXPECT_THROW(Await(Charms().SetActiveCharm(99)), InvalidOperationException) << "not in the catalogue";
  // The activation is answered, but without a socket, and the catalogue still has charm 1 there.
  // The model must not conclude that charm 4 went in, so the call throws.
  Socket = SocketWith(1, Charge(75, 150));
  Backend().Answer(kActivate, {.Body = "{}"});
  EXPECT_THROW(Await(Charms().SetActiveCharm(4)), InvalidOperationException);
  for (const char* each : {kActivate, kDeactivate}) Backend().Answer(each, {.Status = 400});
  // The kind of exception is left open here; what counts is that a refused call fails and leaves
  // charm 1 in place.
  EXPECT_ANY_THROW(Await(Charms().SetActiveCharm(4)));
  EXPECT_ANY_THROW(Await(Charms().RemoveActiveCharm(1)));
  EXPECT_EQ(IdInSocket(), 1);
  EXPECT_EQ(InSocket().ActiveCharm(), Charm(1));
}

TEST_F(CharmsModelsTest, AskForTheSocketThatAnEarlierAttemptHasFilled) {
  StartWithCharms();
  // The same answer without a socket as in KeepTheSocketIfTheBackendRefuses, but here the
  // backend's state does have charm 4. The call therefore succeeds instead of throwing.
  Socket = SocketWith(4, Charge(0, 150));
  Backend().Answer(kActivate, {.Body = "{}"});
  Await(Charms().SetActiveCharm(4));
  EXPECT_EQ(InSocket().ActiveCharm(), Charm(4));
}

TEST_F(CharmsModelsTest, IgnoreACatalogueThatIsOlderThanThePlayersChange) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  // The first round puts charm 4 in place of charm 1, the second empties the socket. Each time the
  // late catalogue still has the charm from before the change.
  for (const int id : {4, 0}) {
    AnswerLate();
    const auto refresh = Charms().Refresh();
    // The refresh has to be under way before the player's change, otherwise its answer wouldn't be
    // the older of the two.
    Step();
    Await(id ? Charms().SetActiveCharm(id) : Charms().RemoveActiveCharm(4));
    EXPECT_FALSE(refresh.IsDone());
    Await(refresh);
    EXPECT_EQ(IdInSocket(), id);
    EXPECT_EQ(Charms().ActiveCharm(), Charm(id)) << "an object of the new catalogue";
  }
}

TEST_F(CharmsModelsTest, LearnWhatTheBackendDidThoughItsAnswersWereLost) {
  StartWithCharms();
  LoseAnswers(kActivate, [this] { Socket = SocketWith(1, Charge(0, 150)); });
  EXPECT_ANY_THROW(Await(Charms().SetActiveCharm(1)));
  WaitUntil([&] { return IdInSocket() == 1; }, 120);

  LoseAnswers(kDeactivate, [this] { Socket = {}; });
  EXPECT_ANY_THROW(Await(Charms().RemoveActiveCharm(1)));
  WaitUntil([&] { return IdInSocket() == 0; }, 120);
  EXPECT_FALSE(InSocket().ActiveCharm());

  // The count before the upgrade lets the last check prove that the lost upgrade was sent once and
  // not repeated. The client learns the new level from a later catalogue instead.
  const int before = Requests(kUpgrade);
  LoseAnswers(kUpgrade, [this] {
    const auto upgraded = CharmsData.ToString();
    // Replaces the first level 0 in the text, which belongs to charm 2, with level 1. The search
    // text is 17 characters long and must match the serialized form exactly: without a match, find
    // returns npos and replace throws.
    CharmsData =
        Json::Parse(std::string(upgraded).replace(upgraded.find(R"("current_level":0)"), 17, R"("current_level":1)"));
  });
  EXPECT_ANY_THROW(Await(Charms().UpgradeCharms()));
  WaitUntil([&] { return Charm(2)->IsOwned(); }, 120);
  EXPECT_EQ(Requests(kUpgrade), before + 1);
}

TEST_F(CharmsModelsTest, FollowTheSelectedCharmIntoANewCatalogue) {
  StartWithCharms();
  EXPECT_FALSE(Selection().SelectedCharm().Value());
  Selection().SetCharmSelected(Charm(2));
  // The old object is kept to show that the refresh really made new ones. Otherwise the last check
  // would also pass for a selection that never moved.
  const auto old = Charm(2);
  Await(Charms().Refresh());
  EXPECT_NE(Charm(2), old);
  EXPECT_EQ(Selection().SelectedCharm().Value(), Charm(2));
}

TEST_F(CharmsModelsTest, ChargeBoostAndRest) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  std::vector<std::string> events;
  InSocket().CharmStatusChanged += [&](auto status) { events.push_back(std::string(EnumName(status))); };
  InSocket().ChargeProgressChanged += [&](float progress) { events.push_back(Format("{0}", progress)); };
  // The second push repeats the first. Progress is reported for both, as 75 / 150 = 0.5, but the
  // status only when it changes, hence three events and not four.
  PushProgress(Charge(75, 150));
  PushProgress(Charge(75, 150));
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("0.5", "InProgress", "0.5"));

  PushFullCharge(1);
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("1", "InBoostActive"));
  EXPECT_EQ(Charm(1)->CurrentUses(), 1);
  WaitUntil([&] { return !Logged("charm_charge_completed").empty(); });
  Get<CharmsBoostModel>().ActivateBoost(Charm(1)->Boost());
  // The objective starts again at 0 while the boost still has 30 seconds, so the status stays with
  // the boost. The boost's new end also replaces the 60 seconds of the first push.
  PushProgress(Charge(0, 150, "not_started"),
               {{"cooldown_end_ts", After(120)}, {"boost", JsonObject{{"expire_time", After(30)}}}});
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("0", "InBoostActive")) << "the boost outlasts the objective";

  WaitUntil([&] { return InSocket().CharmStatus() == CharmStatusType::InCooldown; }, 61);
  EXPECT_FALSE(Get<CharmsBoostModel>().CurrentBoost());
  TimeSpan rest;
  // The handler is added once the rest has begun. About 90 of the 120 seconds are left then, well
  // above the 30 that are checked, and the last report has to be zero.
  InSocket().OnCooldownTimeChanged += [&](TimeSpan left) { rest = left; };
  Step();
  EXPECT_GT(rest, TimeSpan::FromSeconds(30));
  WaitUntil([&] { return InSocket().CharmStatus() == CharmStatusType::NotStarted; }, 121);
  EXPECT_EQ(rest, TimeSpan());
}

// The boost that runs is the one of the level before.
TEST_F(CharmsModelsTest, DescribeTheBoostOfANewLevelUnlessOneRuns) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  PushFullCharge(1);
  JsonArray raised;
  // Both charms rise to level 2 in one answer, so the only difference between them is that charm 1
  // has a running boost. Charm 4 takes the new text at once, charm 1 after the boost.
  for (const int id : {1, 4}) {
    raised.push_back(JsonObject{
        {"id", id},
        {"user_status", JsonObject{{"current_level", 2}, {"usage", JsonObject{{"current_amount", 1}}}}},
        {"updated_levels", JsonArray{JsonObject{{"level", 2}, {"boost", JsonObject{{"description", "New"}}}}}}});
  }
  // The socket in this answer has a completed charge and a cooldown but no boost. That must not
  // end the boost that runs.
  JsonObject socket = SocketWith(1, Charge(150, 150, "completed")).Members();
  socket["cooldown_end_ts"] = After(120);
  Backend().Answer(kUpgrade, {.Body = Json(JsonObject{{"charms", raised}, {"socket", socket}}).ToString()});
  Await(Charms().UpgradeCharms());
  EXPECT_EQ(Charm(4)->SkillText(), "New");
  EXPECT_EQ(Charm(1)->SkillText(), "");
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InBoostActive);
  Wait(61);
  EXPECT_EQ(Charm(1)->SkillText(), "New");
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InCooldown);
}

TEST_F(CharmsModelsTest, RestAfterABoostThatEndedInTheLobby) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  PushFullCharge(1);
  // The boost lasts 60 seconds, so 59 and 61 lie on either side of its end. ActivateBoost is never
  // called here: the status follows the time in the push alone.
  Wait(59);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InBoostActive);
  Wait(2);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InCooldown);
}

TEST_F(CharmsModelsTest, RestOnceTheBackendHasEndedTheBoostBeforeItsTime) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  PushFullCharge(1);
  // A report of a new objective without a boost ends the boost, though it had 60 seconds left. The
  // cooldown is now 60 seconds from this push, which the waits of 59 and 2 seconds enclose.
  PushProgress(Charge(0, 150, "not_started"), {{"cooldown_end_ts", After(60)}});
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InCooldown);
  EXPECT_FALSE(Get<CharmsBoostModel>().CurrentBoost());
  Wait(59);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InCooldown);
  Wait(2);
  PushProgress(Charge(75, 150));
  // The status has to stay in progress after the cooldown, with no older timer turning it back.
  Wait(20);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InProgress);
}

// A catalogue can bring another charm into the socket, for example after a lost response.
TEST_F(CharmsModelsTest, EndTheBoostOfACharmThatAnotherHasReplaced) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  PushFullCharge(1);
  Get<CharmsBoostModel>().ActivateBoost(Charm(1)->Boost());
  // Charm 4 comes with 30 of 150, which is the progress of 0.2 checked at the end.
  Socket = SocketWith(4, Charge(30, 150));
  Await(Charms().Refresh());
  EXPECT_FALSE(Get<CharmsBoostModel>().CurrentBoost());
  // This passes the moment at which charm 1's boost would have ended. That end must not send charm
  // 4 into a cooldown.
  Wait(61);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InProgress);
  EXPECT_EQ(InSocket().ChargeProgress(), 0.2f);
}

TEST_F(CharmsModelsTest, DrainTheChargeBetweenTwoReports) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  // The charge loses 10 every 60 seconds, last applied 125 seconds ago. Two whole periods have
  // passed since, so 120 becomes 100, and 100 / 150 is 0.6666667.
  const Json rule = JsonObject{{"period", 60}, {"amount", 10}, {"last_applied_ts", After(-125)}};
  PushProgress(Charge(120, 150, "in_progress", {{"depletion", rule}}));
  EXPECT_EQ(InSocket().ChargeProgress(), 0.6666667f);
  int changes = 0;
  InSocket().ChargeProgressChanged += [&](float progress) {
    ++changes;
    EXPECT_EQ(progress, 0.6f);
  };
  // The third period ends 55 seconds from now and brings 90 / 150 = 0.6. The fourth would end
  // after 115 seconds, so 100 seconds hold exactly one change.
  Wait(100);
  EXPECT_EQ(changes, 1);
}

TEST_F(CharmsModelsTest, KeepTheChargeIfAReportSaysNothingAboutIt) {
  StartWithCharms();
  PushProgress(Charge(75, 150));  // the socket is empty
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::Unknown);
  Await(Charms().SetActiveCharm(1));
  PushProgress(Charge(75, 150));
  // Four ways to leave the charge out: no report, no objectives, an objective with no targets in
  // its list, and one without the list. None may reset the 0.5 from before.
  for (const char* each : {"null", "{}", R"({"objectives": [{"targets": []}]})", R"({"objectives": [{}]})"}) {
    PushProgress(Json::Parse(each));
  }
  EXPECT_EQ(InSocket().ChargeProgress(), 0.5f);
  EXPECT_EQ(InSocket().CharmStatus(), CharmStatusType::InProgress);
}

TEST_F(CharmsModelsTest, TakeAUsedUpCharmOutOfTheSocketAfterItsBoost) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  PushFullCharge(0);
  Get<CharmsBoostModel>().ActivateBoost(Charm(1)->Boost());
  // The boost ends after 60 seconds, so the charm is still there at 50 and has to be gone by 65.
  Wait(50);
  EXPECT_EQ(IdInSocket(), 1);
  WaitUntil([&] { return IdInSocket() == 0; }, 15);
  // The socket is empty on the backend too, so the client has asked for the removal and not just
  // cleared its own copy.
  EXPECT_TRUE(Socket.IsNull());
}

// The client fetches everything after each refusal, so another attempt would lead to the next one, without end.
TEST_F(CharmsModelsTest, AskOnceForAnEmptySocketIfTheBackendRefuses) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(1));
  Backend().Answer(kDeactivate, {.Status = 400});
  JsonArray charms = CharmsData.Items();
  // Charm 1 now has no uses left and no boost, which makes the client ask for its removal as soon
  // as the catalogue arrives.
  charms[0] = Json::Parse(R"({"id": 1, "user_status": {"current_level": 1, "usage": {"current_amount": 0}}})");
  CharmsData = std::move(charms);
  Await(Charms().Refresh());
  // Two minutes are long enough for a loop of refusal, refresh and new attempt to show in the
  // count.
  Wait(120);
  EXPECT_EQ(Requests(kDeactivate), 1);
  EXPECT_EQ(IdInSocket(), 1);
}

// A pack has no boost that runs. The game shows the full charm for a second.
TEST_F(CharmsModelsTest, TakeACharmThatGrantedItsLastPackOutOfTheSocketASecondLater) {
  StartWithCharms();
  // Each round needs charm 4 put in again, because the rounds before end with it out of the
  // socket.
  const auto useUp = [&] {
    Await(Charms().SetActiveCharm(4));
    PushProgress(Charge(10, 150), {{"usage", JsonObject{{"current_amount", 0}}}});
  };
  useUp();
  // The waits end at 0.9 and 1.2 seconds, on either side of the one second.
  Wait(0.9f);
  EXPECT_EQ(IdInSocket(), 4);
  Wait(0.3f);
  EXPECT_EQ(IdInSocket(), 0);

  useUp();
  // The player is faster than the delayed removal, which must then spare the new charm.
  Await(Charms().SetActiveCharm(1));
  Wait(3);
  EXPECT_EQ(IdInSocket(), 1) << "chosen meanwhile";

  useUp();
  Await(Charms().RemoveActiveCharm(4));
  // Counted after the player's own removal, so that any further request would come from the
  // delayed one.
  const int before = Requests(kDeactivate);
  Wait(3);
  EXPECT_EQ(Requests(kDeactivate), before);
}

TEST_F(CharmsModelsTest, RefuseABoostWithoutADuration) {
  StartWithCharms();
  auto& boosts = Get<CharmsBoostModel>();
  const auto boostOf = [](WrappedCharmBoostType type) {
    return std::make_shared<WrappedCharmBoost>(WrappedCharmBoost{.Type = type});
  };
  // These two types are refused outright: no boost becomes current, not even until the next step.
  for (const auto each : {WrappedCharmBoostType::UNKNOWN, WrappedCharmBoostType::INSTANT_REWARD_PACK}) {
    boosts.ActivateBoost(boostOf(each));
    EXPECT_FALSE(boosts.CurrentBoost());
  }
  std::vector<std::string> events;
  boosts.OnBoostExpired += [&] { events.push_back("expired"); };
  boosts.OnBoostActivated += [&](const auto&) { events.push_back("activated"); };
  // Free spins are accepted, but without ExpireTime the boost is current only until the next step.
  // An expiry is also reported before the activation, although no boost was current.
  boosts.ActivateBoost(boostOf(WrappedCharmBoostType::FREE_SPINS));
  EXPECT_TRUE(boosts.CurrentBoost());
  Step();
  EXPECT_FALSE(boosts.CurrentBoost());
  EXPECT_THAT(events, ElementsAre("expired", "activated", "expired")) << "without an end it is over at once";
}

TEST_F(CharmsModelsTest, CountFragmentsByTheLatestRecordOfThePlayer) {
  StartWithCharms();
  auto& fragments = Get<CharmsFragmentsModel>();
  // The cases share one model, so their order matters. Version 40 is older than 50 and ignored, a
  // second 50 counts, and a record without a version counts too. That one doesn't lower the known
  // version, so 49 is still too old.
  const struct {
    const char* Version;
    int Gale;
    int Shown;
    bool HasUnused;
  } cases[] = {
      {"50", 4, 4, false}, {"40", 12, 4, false}, {"50", 5, 5, true}, {"null", 3, 3, false}, {"49", 9, 3, false}};
  for (const auto& each : cases) {
    PushPlayer(Format(
        R"({{"update_version": {0}, "currencies": [{{"type": "gems", "value": 9}}, {{"type": "gale_fragment", "value": {1}}}]}})",
        each.Version, each.Gale));
    // Gems are in the same record but are no fragments, so there is one entry.
    ASSERT_EQ(fragments.CharmFragments().size(), 1u);
    EXPECT_EQ(fragments.CharmFragments().at("gale_fragment"), each.Shown);
    EXPECT_EQ(fragments.ContainsUnusedFragments(Charms().Charms()), each.HasUnused) << "5 buy a use";
  }
  // With a price of 0, the balance of 3 would seem to be enough. The model has to treat 0 as no
  // price at all.
  Charm(3)->SetFragmentsNeededPerUsePurchase(0);
  EXPECT_FALSE(fragments.ContainsUnusedFragments(Charms().Charms())) << "the price is unknown";
}

}  // namespace
}  // namespace qs::charms
