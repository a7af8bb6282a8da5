/*
 * Drives the sandbox backend's charms by requests, by rounds counted in Missions and by the clock,
 * and checks the answers, balances and pushed events that result. A typical test puts a charm into
 * the socket, plays until it is charged, and then looks at what the boost brings. Answers and the
 * events a test listens for are also checked against the API descriptions. Listening moves a
 * shared read position forward, so the order in which a test asks for events matters.
 */
#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/charms.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/asked.h"
#include "sandbox/test/descriptions.h"

namespace qs::sandbox {
namespace {

using testing::IsEmpty;

constexpr int kNativeGame = 2, kScriptGame = 1;
// Enough for a round to charge a charm, where 20'000 is too low. A fifth of it, 6'000, is what a
// teapot_tortoise boost pays.
constexpr std::int64_t kWager = 30'000;

class SandboxCharms : public testing::Test {
 protected:
  // Every answer is checked against its description.
  Json Ask(const std::string& method, const std::string& path, const std::string& arguments = "",
           const std::string& body = "") {
    // The arguments follow the token directly, so they have to begin with an ampersand.
    const ScriptedAnswer answer =
        _backend.Send(method, "/api" + path + "?api_token=t" + arguments, body, {{"Content-Type", "application/json"}});
    // A refused request skips the checks and gives an empty Json, so a test notices a refusal only
    // by looking at the result or at later state.
    if (answer.Headers.Find("OV_ERROR_CODE")) return {};
    EXPECT_EQ(_backend->Unanswered(), "");
    const Json json = Json::Parse(answer.Body);
    if (path == "/charms/socket") {
      EXPECT_THAT(_descriptions.Check("charms.yaml#/components/schemas/CharmsSocketResponse", json), IsEmpty());
    } else {
      EXPECT_THAT(_descriptions.CheckAnswer(path, json), IsEmpty());
    }
    return json;
  }
  Json Perform(int tradeAction) {
    const JsonObject action{{"id", tradeAction}};
    return Ask("POST", "/trade/actions/perform", "",
               Json(JsonObject{{"actions_to_perform", JsonArray{action}}}).ToString());
  }
  // Asks the backend anew on each call, so the status is current; a charm that isn't listed gives
  // an empty Json.
  Json CharmNamed(const std::string& assetId) {
    for (const Json& each : Ask("GET", "/charms")["charms"].Items()) {
      if (each["asset_id"] == assetId) return each;
    }
    return {};
  }
  // Looks up the charm's id by its asset id first. The answer is dropped, so a refusal shows only
  // in what follows.
  void Socket(const std::string& assetId) {
    Ask("POST", "/charms/socket", "&charm_id=" + CharmNamed(assetId)["id"].ToString());
  }
  // Counts rounds directly, without a request. Neither wager nor win is booked to the balance
  // here, so a change in coins comes from the boost alone.
  void Play(int rounds, int game = kNativeGame, std::int64_t wager = kWager, std::int64_t win = 0) {
    for (; rounds > 0; --rounds) _backend->Get<Missions>().CountRound(game, wager, win);
  }
  // The events of this name that the client has heard since the last call.
  std::vector<Json> Hear(const std::string& name, const char* schema) {
    _backend->Step(1);
    std::vector<Json> events;
    // Goes on where the last call stopped. Events of other names are passed over for good:
    // Charged() also uses up any spin_boosted events waiting, and Boosted() the progress events.
    for (; _heard < _pushed->size(); ++_heard) {
      if ((*_pushed)[_heard] == "#1") continue;  // a ping
      const Json event = Json::Parse((*_pushed)[_heard])["data"]["data"];
      if (event["event"] != name) continue;
      events.push_back(event);
      EXPECT_THAT(_descriptions.Check(std::string("charms.yaml#/components/schemas/") + schema, event), IsEmpty());
    }
    return events;
  }
  // Rounds played since the last call come out as one state: after four rounds that charge a
  // charm, the first event already says completed.
  std::vector<Json> Charged() { return Hear("charm_socket_progress", "CharmSocketProgressPush"); }
  std::vector<Json> Boosted() { return Hear("spin_boosted", "CharmSpinBoostPush"); }
  std::int64_t Balance(const std::string& currency) { return _backend->GetPlayer().Balance(currency); }

  Stage _stage;
  const Descriptions _descriptions;
  Asked _backend;
  // Initialised from _backend, so it must stay declared after it. The backend goes on adding to
  // this shared list while _heard marks how far it was read.
  const std::shared_ptr<const std::vector<std::string>> _pushed = _backend.Listen("player");
  std::size_t _heard = 0;
};

// Looks at the first objective only. Pushed events and the socket in the answer of /charms have
// the same shape here, so it serves both.
Json StatusOf(const Json& progress) { return progress["charging_progress"]["objectives"][0]["status"]; }

TEST_F(SandboxCharms, SellsSummonsAndTurnsFragmentsIntoLevelsAndUses) {
  EXPECT_THAT(Ask("GET", "/trade/actions", "&display_types[]=charms")["actions"].Items(), testing::SizeIs(4));
  const std::int64_t shards = Balance("special_shards");
  const Json reward = Perform(603)["rewards"][0];
  EXPECT_EQ(Balance("special_shards"), shards - 5);
  EXPECT_EQ(reward["item"]["value"]["rewards"][0]["value"]["type"], "crown_magpie_fragment");

  EXPECT_EQ(CharmNamed("crown_magpie")["user_status"]["current_level"], 0);
  // Fragments alone leave the level at 0; this request spends them and raises it.
  const Json upgrade = Ask("POST", "/charms/upgrade");
  EXPECT_EQ(upgrade["charms"][0]["user_status"], CharmNamed("crown_magpie")["user_status"]);
  EXPECT_EQ(CharmNamed("crown_magpie")["user_status"]["current_level"], 1);
  EXPECT_EQ(Balance("crown_magpie_fragment"), 0);

  // At its maximum level, a charm gets uses instead.
  _backend->GetPlayer().Add("paper_frog_fragment", 3);
  EXPECT_EQ(Ask("POST", "/charms/upgrade")["max_level_charms"][0]["source_amount"], 5);
  Perform(626);
  EXPECT_EQ(Balance("paper_frog_fragment"), 0);
  EXPECT_EQ(CharmNamed("paper_frog")["user_status"]["usage"]["current_amount"], 5);
  Perform(626);
  EXPECT_EQ(CharmNamed("paper_frog")["user_status"]["usage"]["current_amount"], 5);

  _backend->GetPlayer().Add("paper_frog_fragment", 30);
  // Five trades spend 25 of the 30 fragments and lift the uses from 5 to 10. The sixth finds no
  // room, so 5 fragments stay.
  for (int i = 0; i < 6; ++i) Perform(626);
  EXPECT_EQ(CharmNamed("paper_frog")["user_status"]["usage"]["current_amount"], 10);
  EXPECT_EQ(Balance("paper_frog_fragment"), 5) << "they wait until there is room for another use";
}

TEST_F(SandboxCharms, ChargeWithRoundsThenBoostThenRest) {
  Socket("teapot_tortoise");
  Play(7);
  Play(5, kNativeGame, 20'000);  // too low a bet
  EXPECT_EQ(StatusOf(Charged().at(0)), "in_progress");
  // The eighth round that counts: seven came before, and the five with the lower bet added
  // nothing.
  Play(1);
  const Json full = Charged().at(0);
  EXPECT_EQ(StatusOf(full), "completed");
  EXPECT_EQ(full["usage"]["current_amount"], 4);
  EXPECT_EQ(StatusOf(Ask("GET", "/charms")["socket"]), "completed");

  const std::int64_t coins = Balance("coins");
  Play(1);
  EXPECT_EQ(Balance("coins"), coins + kWager / 5);
  EXPECT_EQ(Boosted().at(0)["user"]["balance"], Balance("coins"));

  _stage.Clock().Advance(TimeSpan::FromSeconds(100));  // rests now
  // Rounds during the rest neither pay nor charge. After 60 more seconds, a round starts a new
  // charge.
  Play(3);
  EXPECT_EQ(Balance("coins"), coins + kWager / 5);
  EXPECT_THAT(Charged(), IsEmpty());
  _stage.Clock().Advance(TimeSpan::FromSeconds(60));
  Play(1);
  EXPECT_EQ(StatusOf(Charged().at(0)), "in_progress");
}

TEST_F(SandboxCharms, PayWhatTheirBoostsPromise) {
  const std::int64_t kWin = 40'000;
  // Extra is the gain in coins expected from the boosted round: lantern_fox adds the win once
  // more, 40'000, and cloud_whale gives back a lost wager, 30'000. Where it is 0, no boost event
  // may come either.
  const struct {
    const char* Charm;
    std::int64_t Win;
    std::int64_t Extra;
  } rounds[] = {{"lantern_fox", kWin, kWin}, {"lantern_fox", 0, 0},    {"teapot_tortoise", 0, kWager / 5},
                {"cloud_whale", 0, kWager},  {"cloud_whale", kWin, 0}, {"crown_magpie", kWin, 0},
                {"clover_badger", kWin, 0}};
  for (const auto& each : rounds) {
    SCOPED_TRACE(each.Charm);
    // Without uses a charm such as cloud_whale can't go into the socket.
    _backend->Get<Charms>().Give(each.Charm, 1);
    Socket(each.Charm);
    _backend->Get<Charms>().FinishBoost();
    Play(10, kScriptGame, kWager, 1);
    // Drops the boost events of the charging rounds, so that the count below belongs to the one
    // measured round.
    Boosted();
    const std::int64_t coins = Balance("coins");
    Play(1, kScriptGame, kWager, each.Win);
    EXPECT_EQ(Balance("coins"), coins + each.Extra);
    EXPECT_EQ(Boosted().size(), each.Extra > 0 ? 1u : 0u);
  }
}

TEST_F(SandboxCharms, StillBoostARoundThatEndsAfterTheBoost) {
  const DateTime begun = DateTime::UtcNow();
  Socket("teapot_tortoise");
  Play(10);
  _stage.Clock().Advance(TimeSpan::FromSeconds(100));
  const std::int64_t coins = Balance("coins");
  // The last argument is when the round began. That was before the boost ran out, so it still pays
  // 6'000, while the round from Play, which passes no such time, pays nothing.
  _backend->Get<Missions>().CountRound(kScriptGame, kWager, 0, begun);
  EXPECT_EQ(Balance("coins"), coins + kWager / 5);
  Play(1, kScriptGame);
  EXPECT_EQ(Balance("coins"), coins + kWager / 5);
}

TEST_F(SandboxCharms, LoseTheirBoostWithWhatItHasGranted) {
  Socket("paper_frog");
  Play(4, 38);
  EXPECT_EQ(StatusOf(Charged().at(0)), "completed");
  // Another charm in the socket ends the boost, and putting the first one back doesn't return its
  // rewards.
  Socket("teapot_tortoise");
  Socket("paper_frog");
  EXPECT_EQ(Ask("GET", "/charms")["socket"]["rewards"], Json());
}

TEST_F(SandboxCharms, RaiseNoMilestonesOfTheSeason) {
  Socket("clover_badger");
  Play(5);
  ASSERT_TRUE(_backend->Get<AllocatedItems>().Has("802"));
  // Tops the balance up to exactly 750 whatever the rounds have brought: with 40 held, it adds
  // 710. The item granted by the charm must not change the reward that follows.
  _backend->GetPlayer().Add("zarnel", 750 - Balance("zarnel"));
  _backend->Step(1);
  EXPECT_EQ(_backend->Get<Rewards>().Uncollected().back()["item"]["value"], 250'000);
}

TEST_F(SandboxCharms, BringAPackAtOnceAndCanChargeAgain) {
  Socket("parcel_crab");
  const std::int64_t gems = Balance("gems");
  Play(3);
  EXPECT_EQ(Balance("gems"), gems + 5);
  // Has to be read before the clock moves, or the first event below would be this one and not that
  // of the emptied socket.
  const Json full = Charged().at(0);
  EXPECT_EQ(full["rewards"]["rewarded"][0]["item"]["type"], "reward_pack");
  _stage.Clock().Advance(TimeSpan::FromSeconds(2));
  _backend->Step(1);
  const Json empty = Charged().at(0);
  EXPECT_EQ(StatusOf(empty), "not_started");
  EXPECT_EQ(empty["rewards"], Json());
}

TEST_F(SandboxCharms, RestOnceTheirFreeSpinIsUsed) {
  constexpr int kItsGame = 38;
  _backend->Get<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "4"},  // it has run out when the charm's is used
                                                 {"item_type", "free_spins"},
                                                 {"game_id", -1},
                                                 {"original_expiration_in_seconds", 1}});
  _stage.Clock().Advance(TimeSpan::FromSeconds(2));
  Socket("paper_frog");
  Play(4, kItsGame);
  EXPECT_EQ(StatusOf(Charged().at(0)), "completed");
  // The added spins lasted one second and are gone, so this must find the charm's own. With that
  // used, the charm loses its rewards and its charge.
  ASSERT_TRUE(_backend->Get<AllocatedItems>().UseFreeSpin(kItsGame));
  Play(1, kItsGame);
  const Json resting = Charged().at(0);
  EXPECT_EQ(StatusOf(resting), "not_started");
  EXPECT_EQ(resting["rewards"], Json());
}

TEST_F(SandboxCharms, LoseTheirChargeSlowly) {
  Socket("comet_hare");
  Play(3);
  _stage.Clock().Advance(TimeSpan::FromSeconds(65));
  Play(1);
  // Three rounds, less two lost over 65 seconds, plus the last one make 2.
  EXPECT_EQ(Charged().at(0)["charging_progress"]["objectives"][0]["targets"][0]["value"], 2);
}

TEST_F(SandboxCharms, RefuseACharmWithoutUses) {
  Socket("cloud_whale");
  EXPECT_EQ(Ask("GET", "/charms")["socket"], Json());
  // With the socket still empty, even twenty rounds must bring no progress event.
  Play(20);
  EXPECT_THAT(Charged(), IsEmpty());
}

}  // namespace
}  // namespace qs::sandbox
