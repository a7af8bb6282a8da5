/*
 * Tests the backend mostly in memory: an Asked passes requests to it, and its arrow operator
 * reaches the features, so that a test can bring the player into some state and then ask as the
 * client would. Answers and pushes are also held against the contract descriptions, and one test
 * sends a file over a real socket. Where time must pass, a test advances the clock of its Stage.
 * The backend remembers what was done to it, so the order of steps matters, and cases that must
 * not influence each other get a backend of their own.
 */
#include "sandbox/backend/backend.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <optional>

#include "engine/assets/assets.h"
#include "engine/device/hashes.h"
#include "engine/net/curl_transport.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/loopback_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/drip_packages.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/piggy_banks.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/seasons.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/test/asked.h"
#include "sandbox/test/descriptions.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

TEST(SandboxBackend, AnswersAsTheContractsSay) {
  const Descriptions descriptions;
  const std::filesystem::path folder = "sandbox/backend/answers";
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    // The file's place gives the request's path: "sandbox/backend/answers/notices/list.json"
    // becomes "/notices/list".
    const std::string path = '/' + file.path().lexically_relative(folder).replace_extension().string();
    // A new backend for each file, so that no request can change the answer to the next.
    Asked backend;
    // The file is checked by itself first, because the answer below may come from elsewhere and
    // would then hide a mistake in it.
    EXPECT_THAT(descriptions.CheckAnswer(path, backend->File("answers" + path + ".json")), IsEmpty());
    // A feature may serve something other than the file, or refuse this request, which has no arguments.
    const ScriptedAnswer answer =
        backend.Send(descriptions.MethodOf(path), "/api" + path + "?api_token=t", "", {{"Authorization", "Bearer t"}});
    // A refusal carries this header and has no body that the contract describes.
    if (answer.Headers.Find("OV_ERROR_CODE")) continue;
    ASSERT_EQ(answer.Status, 200) << path << ": " << answer.Body;
    EXPECT_THAT(descriptions.CheckAnswer(path, Json::Parse(answer.Body)), IsEmpty());
  }
  // These faults change the answer to /init, which the loop above has only seen without a fault.
  for (const Fault each : {Fault::UpdateRequired, Fault::Blocked}) {
    EXPECT_THAT(descriptions.CheckAnswer("/init", Asked(each).AnswerTo("/init")), IsEmpty());
  }
  EXPECT_THAT(descriptions.Check("shared.yaml#/components/schemas/EventActionTriggered",
                                 ReadJsonFile("sandbox/backend/pushes/coin_gift.json")),
              IsEmpty());
}

TEST(SandboxBackend, KeepsTellingAPhoneItsNewsWhenThePlayersOtherPhoneIsOff) {
  Asked backend;
  const auto heard = backend.Listen(PushChannel::kPlayer);
  // The second phone of the same player. Its texts are not needed, only its leaving.
  backend.Listen(PushChannel::kPlayer);
  backend.LetLastListenerLeave();
  backend->Publish(backend->File("pushes/coin_gift.json"));
  // Exactly one: the push must neither be lost with the other phone nor arrive twice.
  EXPECT_THAT(*heard, SizeIs(1));
}

TEST(SandboxBackend, ServesOfferedFilesAndCountsTheRequests) {
  Asked backend;
  auto& downloads = backend->Get<Downloads>();
  // Counts the calls of the generator. Both requests below get "1", so the content is generated
  // once and then kept.
  int generated = 0;
  EXPECT_EQ(downloads.Offer("a/b c/d.png", [&] { return std::to_string(++generated); }),
            "http://a.test/files/a/b c/d.png");
  EXPECT_EQ(backend.Send("GET", "/files/a/b%20c/d.png").Body, "1");
  // The query does not belong to the file's name.
  EXPECT_EQ(backend.Send("GET", "/files/a/b%20c/d.png?v=2").Body, "1");
  // A folder of an offered file is no file.
  EXPECT_EQ(backend.Send("GET", "/files/a").Status, 404);

  downloads.Offer("private/key", "secret");
  // Protects by prefix, and also what was offered before.
  downloads.Protect("private/", [](const Request& request) { return request.Text("token") == "right"; });
  EXPECT_EQ(backend.Send("GET", "/files/private/key").Status, 401);
  EXPECT_EQ(backend.Send("GET", "/files/private/key?token=right").Body, "secret");
  // The two requests for the picture. "/files/a" is not among them, as it lacks the slash.
  EXPECT_EQ(downloads.Requests("a/"), 2);
  // Two for the picture, one for the missing file and two for the key: requests that fail are
  // counted, too.
  EXPECT_EQ(downloads.Requests(), 5);
}

TEST(SandboxBackend, ServesABundleOverARealSocket) {
  Stage stage;
  Platform::Use<IWebTransport>(std::make_shared<CurlTransport>());
  std::optional<Backend> backend;  // must outlive the server
  LoopbackServer server;
  // The backend needs the server's addresses, so it can only be created now, although it is
  // declared first.
  backend.emplace(server, server, Backend::Options{server.Url(), server.SocketUrl()});
  // A zero byte, a byte that is no valid UTF-8 and a line break, which a transfer as text could
  // damage. The length is given because the string would otherwise end at the zero.
  const std::string zip = PackFolder("backend/pushes", {{"generated.txt", std::string("\0\xFF\r\n", 4)}});

  WebRequest request(backend->Get<Downloads>().Offer("bundles/pushes", zip));
  request.Target.Path = stage.Platform().Root / "bundle";
  const std::string path = request.Target.Path;
  request.Send();
  request.WaitUntilDone();
  // The checksum is taken from the bytes that were offered, not from the file that has arrived.
  const auto bundle = Assets::Current().Open(path, Crc32(zip));
  ASSERT_TRUE(bundle);
  EXPECT_THAT(bundle->AssetPaths(), testing::IsSupersetOf({"coin_gift.json", "generated.txt"}));
}

TEST(SandboxBackend, AnnouncesRewardsAsTheContractsSay) {
  // A schema and the name of a push file that must fit it.
  const std::pair<std::string, std::string> events[] = {
      {"uncollected_rewards.yaml#/components/schemas/CollectRewardPush", "rewards_unlocked"},
      {"shared.yaml#/components/schemas/EventActionTriggered", "orb_won"},
      {"shared.yaml#/components/schemas/EventActionTriggered", "coin_zappy_won"},
      {"charms.yaml#/components/schemas/CharmSpinBoostPush", "spin_boosted"},
  };
  const Descriptions descriptions;
  for (const auto& [schema, file] : events) {
    EXPECT_THAT(descriptions.Check(schema, ReadJsonFile("sandbox/backend/pushes/" + file + ".json")), IsEmpty());
  }
}

// Tests the checker itself, since the other tests would prove nothing if it accepted everything.
TEST(SandboxBackend, WouldBeCaughtDriftingFromTheContracts) {
  const auto drifted = Json::Parse(R"({
    "user": {"balance": "5", "currencies": [{"kind": "coins"}]}, "account_status": {"reason": "boredom"}})");
  // One mistake of each kind: a wrong type, a member that the contract does not know, and a value
  // outside the permitted ones. ElementsAre allows no further complaints, so members that are
  // merely left out are not reported.
  EXPECT_THAT(Descriptions().CheckAnswer("/init", drifted),
              ElementsAre("/init.user.balance is no integer", "/init.user.currencies[] has no member kind",
                          "/init.account_status.reason cannot be \"boredom\""));
  EXPECT_THAT(Descriptions().CheckAnswer("/nowhere", JsonObject()), ElementsAre("/nowhere is not described"));
}

TEST(SandboxBackend, TellsABlockedPlayerSoUntilHeHasAnswered) {
  Asked backend(Fault::Blocked);
  const auto answer = [&](const std::string& id) {
    // The further arguments travel behind the token, which Post() puts at the end of the query.
    return Json::Parse(backend.Post("/notices/answer", "", "t&player_answer=accept&notice_id=" + id).Body)["status"];
  };
  backend.Post("/init");
  // No notice has this id, so the answer must not lift anything.
  EXPECT_EQ(answer("1"), "Failed");
  const Json list = backend.AnswerTo("/notices/list");
  EXPECT_THAT(Descriptions().CheckAnswer("/notices/list", list), IsEmpty());
  ASSERT_EQ(list["notice"].Items().size(), 1u);
  // With the id from the list it succeeds, and the notice disappears from the next list.
  EXPECT_EQ(answer(list["notice"].Items()[0]["id"].ToString()), "Success");
  EXPECT_THAT(backend.AnswerTo("/notices/list")["notice"].Items(), IsEmpty());
}

TEST(SandboxBackend, RemembersWhatThePlayerChangesUntilHeGivesUpHisAccount) {
  Asked backend;
  const auto token = backend.AnswerTo("/install")["user"]["api_token"].Or("");
  // Encoded as a form: the plus is a space, and %C3%B6 is the "ö" in UTF-8.
  backend.Post("/user_profiles/profile_name", "name=Lucky+J%C3%B6");
  backend.Post("/user_profiles/profile_language", "profile_language=de");
  EXPECT_EQ(backend.AnswerTo("/user_profiles")["profile_name"], "Lucky Jö");
  EXPECT_EQ(backend.AnswerTo("/init")["user"]["profile_language"], "de");

  backend.Post("/platform_accounts/deactivate", "", token);
  // The token of the account that was given up is refused with another code than the empty token
  // below.
  EXPECT_THAT(backend.Post("/init", "", token).Headers.Find("OV_ERROR_CODE"), testing::Pointee(std::string("1002")));
  EXPECT_EQ(backend.Post("/events/log", "", token).Headers.Find("OV_ERROR_CODE"), nullptr);  // he still plays on
  EXPECT_THAT(backend.Post("/init", "", "").Headers.Find("OV_ERROR_CODE"), testing::Pointee(std::string("1001")));
  // Installing again brings a new token and the default language instead of the German chosen
  // above.
  const Json player = backend.AnswerTo("/install")["user"];
  EXPECT_NE(player["api_token"].Or(""), token);
  EXPECT_EQ(player["profile_language"], "en");
}

TEST(SandboxBackend, GivesANewPlayerNewFeaturesAndNoSecondFault) {
  Asked backend(Fault::Blocked);
  backend.Post("/init");
  backend->GetPlayer().Add("gems", 5);
  // Gives up the account under another token than "t". /init refuses a token that was given up,
  // and the requests below still use "t".
  backend.Post("/platform_accounts/deactivate", "", "old");
  EXPECT_EQ(backend.AnswerTo("/init")["account_status"]["blocked"], false);
  EXPECT_THAT(backend.AnswerTo("/notices/list")["notice"].Items(), IsEmpty());
  EXPECT_EQ(backend->GetPlayer().Balance("gems"), 75);
}

TEST(SandboxBackend, ChoosesTheMostSpecificRoute) {
  Asked backend;
  // The general pattern is registered before the more specific ones, so the order of registration
  // cannot be what decides.
  for (const std::string route : {"/toys/{id}", "GET /toys/{id}", "/toys/all", "/toys/{id}/wind", "{host}/shed/{id}"}) {
    backend->OpenRoute(
        route, [route](const Request& request) { return ScriptedAnswer{.Body = route + '=' + request.Text("id")}; });
  }
  // No route names PUT, so the one without a method answers. The placeholder's value arrives
  // decoded.
  EXPECT_EQ(backend.Send("PUT", "/api/toys/a%20b").Body, "/toys/{id}=a b");
  EXPECT_EQ(backend.Send("GET", "/api/toys/7").Body, "GET /toys/{id}=7");
  // Literal text in the path counts for more than a named method: "GET /toys/{id}" would fit as
  // well. The id is empty because this route has no placeholder.
  EXPECT_EQ(backend.Send("GET", "/api/toys/all").Body, "/toys/all=");
  EXPECT_EQ(backend.Send("GET", "/api/toys/7/wind").Body, "/toys/{id}/wind=7");
  // A route that begins with {host} lies outside of /api.
  EXPECT_EQ(backend.Send("GET", "/shed/7").Body, "{host}/shed/{id}=7");
  EXPECT_EQ(backend->Unanswered(), "");
  // The name of a placeholder makes no difference, so this is the same route as "/toys/{id}" and
  // cannot be opened twice.
  EXPECT_THROW(backend->OpenRoute("/toys/{name}", {}), InvalidOperationException);
}

TEST(SandboxBackend, ReadsArgumentsAndReportsWhatItCouldNotAnswer) {
  Asked backend;
  backend->Route("/toys/{id}", [](const Request& request) {
    return Success(JsonArray{request.Number("id"), request.Number("age"), request.List("kind[]").size()});
  });
  backend->BearerRoute("/echo", [](const Request& request) { return Success(request.JsonBody()); });
  const HeaderList bearer{{"Authorization", "Bearer t"}};

  // The id comes from the path and the rest from the form. "3x" is no number and reads as 0, and
  // kind[], encoded as kind%5B%5D, occurs twice.
  EXPECT_EQ(backend.Post("/toys/7", "age=3x&kind%5B%5D=a&kind%5B%5D=b").Body, "[7,0,2]");
  EXPECT_EQ(backend.Send("POST", "/api/echo", "[1]", bearer).Body, "[1]");
  // Post() sends its token in the query, which a bearer route does not accept.
  EXPECT_EQ(backend.Post("/echo").Status, 401);

  // The body is broken JSON. The exception from the handler becomes an answer with status 500 and
  // does not reach the test.
  EXPECT_EQ(backend.Send("POST", "/api/echo", "[", bearer).Status, 500);
  EXPECT_EQ(backend.Post("/toys/7/wind").Status, 404);
  EXPECT_EQ(backend.Post("/nowhere").Status, 404);
  for (const char* each : {"/api/echo", "/api/toys/7/wind", "/api/nowhere"}) {
    EXPECT_THAT(backend->Unanswered(), testing::HasSubstr(each));
  }
}

TEST(SandboxBackend, MergesWhatFeaturesAddToASharedAnswer) {
  Asked backend;
  // Both add to the same list inside the same object, so merging has to go down into objects and
  // append to lists. The first also shows that {host} is replaced in what a feature adds.
  for (const char* each : {"{host}/a", "b"}) {
    backend->AddTo("/init",
                   [each](const Request&) { return JsonObject{{"settings", JsonObject{{"toys", JsonArray{each}}}}}; });
  }
  const Json settings = backend.AnswerTo("/init")["settings"];
  EXPECT_THAT(settings["toys"].Items(), ElementsAre("http://a.test/a", "b"));
  // What the answer contained before the additions is still there.
  EXPECT_EQ(settings["api_gateway_base_url"], "http://a.test");
  // There is no such answer to add to. A misspelt path is noticed at once and not at the first
  // request.
  EXPECT_THROW(backend->AddTo("/innit", {}), IoException);
}

TEST(SandboxPlayer, RaisesTheUpdateVersionWithEveryChangeAndNeverOverdraws) {
  Player player(Json::Parse(R"({"currencies": [{"type": "coins", "value": 10}]})"));
  const Json before = player.ToJson();
  EXPECT_FALSE(player.Spend("coins", 11));
  // Without this rule, spending a negative amount would give the player coins.
  EXPECT_FALSE(player.Spend("coins", -1));
  // Compares the whole player, so a refused payment must not raise the version either.
  EXPECT_EQ(player.ToJson(), before);

  EXPECT_TRUE(player.Spend("coins", 4));
  player.Add("zarnel", 2);
  // 10 - 4 = 6 coins, and the two changes bring the version to 3. The coins carry the 3 as well,
  // although the second change was to another currency.
  EXPECT_EQ(player.ToJson(), Json::Parse(R"({"balance": 6, "zarnel": {"amount": 2}, "update_version": 3, "currencies": [
      {"type": "coins", "value": 6, "update_version": 3}, {"type": "zarnel", "value": 2, "update_version": 3}]})"));
}

TEST(SandboxMissions, CountOnlyBonusesThatThePlayerCollects) {
  Asked backend;
  const auto collectTwice = [&](const char* bonus) {
    const JsonObject wanted{{"bonuses_to_collect", JsonArray{JsonObject{{"bonus_type", bonus}}}}};
    for (int times = 0; times < 2; ++times) {
      // A wait of no length, so that the bonus can be collected immediately, also the second time.
      backend->Get<Bonuses>().StartWait(bonus, 0);
      EXPECT_EQ(backend.Send("POST", "/api/bonuses/collect?api_token=t", Json(wanted).ToString()).Status, 200);
    }
    // A total over all calls on this backend. The bonus that counts therefore has to come last;
    // before it, the total must stay 0.
    return backend->GetPlayer().CompletedObjectives;
  };
  backend->Get<Bonuses>().Offer("zarnel_headstart_bonus", {{"type", "zarnel_headstart_bonus"}, {"amount", 100}});
  EXPECT_EQ(collectTwice("periodic_bonus"), 0);
  EXPECT_EQ(collectTwice("zarnel_headstart_bonus"), 0);
  EXPECT_EQ(collectTwice("time_bonus"), 1);
}

TEST(SandboxMissions, CountCoinsOfEachKindOfPurchase) {
  const std::function<void(Asked&)> purchases[] = {
      [](Asked& backend) { backend->Get<PiggyBanks>().Break(JsonObject{{"product_id", "piggy_coins"}}); },
      [](Asked& backend) {
        const JsonObject coins{{"type", "coins"}, {"amount", 5}};
        backend->Get<DripPackages>().Start(JsonObject{{"recurring_rewards", JsonArray{coins}}});
      },
      [](Asked& backend) {
        backend->Get<WebStore>().Sell("12");
        // Selling alone is not enough here: the test also has to claim the receipt, under the id
        // of the first sale.
        backend.Post("/payments/update_unseen_payments", "transaction_id[]=web-1");  // the player claims his receipt
      }};
  for (const auto& buy : purchases) {
    // Each purchase must complete the objective by itself, without help from the one before.
    Asked backend;
    buy(backend);
    EXPECT_EQ(backend->GetPlayer().CompletedObjectives, 1) << "the premium mission is unlocked";
    // The purchase has unlocked the mission, so a round must now bring the reward of one of its
    // objectives.
    backend->Get<Missions>().CountRound(1, 1'000, 2'000'000);
    EXPECT_THAT(backend->Get<Rewards>().Take("premium_missions_objective"), SizeIs(1)) << "its orb";
  }
}

TEST(SandboxBonuses, WaitOnWhileThePlayerHasAnotherGame) {
  Stage stage;
  Asked backend;
  // The request after the change lets the backend act for the new account before the test goes on.
  const auto playAs = [&](const char* account) {
    backend->PlayAs(account);
    backend.Post("/bonuses/status");
  };
  backend->Get<Bonuses>().StartWait("time_bonus", 600);
  playAs("2002");
  // Passes while the other account plays. 600 seconds less 4 minutes leave the 360 that are
  // expected below.
  stage.Clock().Advance(TimeSpan::FromMinutes(4));
  playAs("2001");
  EXPECT_EQ(backend->Get<Bonuses>().Bonus("time_bonus")["time_left"], Json(360));
  EXPECT_EQ(backend->Get<Bonuses>().Bonus("zarnel_bonus")["stack_count"], Json(1));
  playAs("2002");
  // With the 4 minutes from before, an hour has passed. The stack has grown from 1 to 3, so more
  // than one wait can end during a single absence.
  stage.Clock().Advance(TimeSpan::FromMinutes(56));
  playAs("2001");
  EXPECT_EQ(backend->Get<Bonuses>().Bonus("zarnel_bonus")["stack_count"], Json(3)) << "several waits have ended";
}

TEST(SandboxBonuses, WaitOnAlthoughOneIsTakenFromAStackThatARewardHasFilled) {
  Asked backend;
  auto& bonuses = backend->Get<Bonuses>();
  bonuses.Offer("zarnel_bonus", {{"stack_count", 2}});
  bonuses.StartWait("zarnel_bonus", 300);
  // 2 + 1 = 3 on the stack. Collecting one leaves 2, and the wait of 300 seconds must neither
  // vanish nor be replaced by another length.
  bonuses.AddToStack("zarnel_bonus");
  const JsonObject wanted{{"bonuses_to_collect", JsonArray{JsonObject{{"bonus_type", "zarnel_bonus"}}}}};
  EXPECT_EQ(backend.Send("POST", "/api/bonuses/collect?api_token=t", Json(wanted).ToString()).Status, 200);
  EXPECT_EQ(bonuses.Bonus("zarnel_bonus")["stack_count"], Json(2));
  EXPECT_EQ(bonuses.Bonus("zarnel_bonus")["time_left"], Json(300));
}

TEST(SandboxZarnel, StillNamesWhatAFrenzyHasRaisedAfterARestart) {
  Asked backend;
  backend->Get<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "952"},
                                                {"item_type", "reward_multiplier"},
                                                {"value", 1.5},
                                                {"reward_type", JsonArray{JsonObject{{"type", "coins"}}}}});
  // Adds just the difference, so that the balance is 750 whatever the player starts with.
  backend->GetPlayer().Add("zarnel", 750 - backend->GetPlayer().Balance("zarnel"));
  const auto coinsAt = [&](std::size_t milestone) {
    // Asks /init anew each time, as a client does after a restart, instead of looking into the
    // feature.
    const Json tier = backend.AnswerTo("/init")["zarnel_reward_set"]["zarnel_tiers"][0];
    return tier["milestones"][milestone]["rewards"][0]["value"];
  };
  // The third milestone, raised by the multiplier: 250'000 * 1.5 = 375'000.
  EXPECT_EQ(coinsAt(2), 375'000);
  // Once the raised reward has been taken, the milestone shows its plain value again.
  backend->Get<Rewards>().Take("zarnel_milestone");
  EXPECT_EQ(coinsAt(2), 250'000);
}

TEST(SandboxSeasons, PayWhatAFrenzyHasAddedWhenTheyEnd) {
  Asked backend;
  const JsonObject coins{{"type", "coins"}, {"value", 75'000}};
  // Granted but not collected, so the end of the season has to pay it out.
  backend->Get<Rewards>().Grant("zarnel_milestone_boost", "500", coins);
  const std::int64_t before = backend->GetPlayer().Balance("coins");
  backend->Get<Seasons>().EndIn(0);
  backend->Get<Seasons>().LeadOn();
  // The coins must be on the balance and no longer in the list of rewards, or the player could get
  // them twice.
  EXPECT_EQ(backend->GetPlayer().Balance("coins"), before + 75'000);
  EXPECT_THAT(backend.AnswerTo("/init")["zarnel_reward_set"]["boost_rewards"].Items(), IsEmpty());
}

TEST(SandboxCollectables, CountTheLastSpinsWhenTheSeasonEnds) {
  std::int64_t coins[2];
  // Two runs that differ by 100 spins. Each has its own backend, so nothing else can explain a
  // difference in coins.
  for (const int i : {0, 1}) {
    Asked backend;
    // Clears the rewards that exist from the start, so that the first one below is the payment for
    // the season.
    backend->Get<Rewards>().RemoveAll();
    backend->GetPlayer().Deeds["spins"] += 100 * i;
    auto& cards = backend->Get<Collectables>();
    cards.EndSeasonIn(0);
    // Lets the season end without any time passing.
    cards.Step(0);
    coins[i] = backend->Get<Rewards>().Uncollected()[0]["item"]["value"].As<std::int64_t>();
  }
  // Compares the two instead of naming amounts, so the rates may change without breaking the test.
  EXPECT_GT(coins[1], coins[0]);
}

TEST(SandboxCollectables, LeaveNoBoxWorthlessOnceThePlayerHasEverything) {
  Asked backend;
  auto& cards = backend->Get<Collectables>();
  const auto boxes = [&] { return Json::Parse(backend.Send("GET", "/api/collectables/boxes?api_token=t").Body); };
  const Json before = boxes();
  cards.SkipToSet(4);
  // With set 5 complete as well, set 4 is the one that the loop still has to finish, once for each
  // level.
  cards.CompleteSet(5);
  for (int level = 1; level <= 4; ++level) {
    EXPECT_FALSE(cards.AreBoxesWorthless()) << "at Prestige level " << level;
    // The set is still open at the first level; afterwards it must be started again before it can
    // be completed.
    if (level > 1) backend.Post("/collectables/replay_set", "set_id=4");
    cards.CompleteSet(4);
  }
  // Only now, after the fourth completion, may the boxes be worthless. The loop has checked before
  // each completion that they were not.
  EXPECT_TRUE(cards.AreBoxesWorthless());
  backend->GetPlayer().Deeds["spins"] += 100;
  // The additional spins must not bring the player closer to a box that is worth nothing.
  EXPECT_EQ(boxes().ToString(), before.ToString());
}

TEST(SandboxCollectables, LeaveNoBoxWorthlessAfterTheSeason) {
  Asked backend;
  auto& rewards = backend->Get<Rewards>();
  rewards.RemoveAll();
  // A box inside a pack, where a search of the outermost rewards alone would miss it.
  const JsonArray contents{JsonObject{{"type", "collectables_box"}, {"value", JsonObject{{"tier_id", 1}}}}};
  rewards.Grant("starscapes", "",
                JsonObject{{"id", 7}, {"type", "reward_pack"}, {"value", JsonObject{{"rewards", contents}}}});
  auto& cards = backend->Get<Collectables>();
  // An unused wildcard is paid for at the end, too.
  cards.AddWildcard(3);
  cards.EndSeasonIn(0);
  cards.Step(0);

  const JsonArray waiting = rewards.Uncollected();
  // The pack from above and the payment for the season, in this order.
  ASSERT_THAT(waiting, SizeIs(2));
  EXPECT_EQ(waiting[0]["item"]["id"], 7) << "by which the client knows whose it is";
  // The box in the pack has turned into coins, while the pack around it has kept its id.
  EXPECT_EQ(waiting[0]["item"]["value"]["rewards"][0]["type"], "coins");
  EXPECT_EQ(waiting[1]["item"]["value"], 15'000 + 10'000) << "for his cards and the wildcard";
  EXPECT_THAT(backend.Post("/bonuses/status").Body, Not(HasSubstr("collectables_box")));
  const auto odds = backend.Send("GET", "/api/rewards/reward_pack/droprates?api_token=t&reward_pack_ids[]=3");
  const Json rates = Json::Parse(odds.Body)["reward_packs"][0]["value"]["droprates"];
  ASSERT_THAT(rates.Items(), SizeIs(2));
  EXPECT_DOUBLE_EQ(rates[0]["chances"][0].As<double>(), 0.8) << "for coins, also instead of a box";
}

TEST(SandboxWebStore, LetsOnlyTheGamePayThatHasOrdered) {
  Asked backend;
  const auto order = Json::Parse(backend.Post("/payments/appcharge/checkout_url", "product_id=31").Body);
  const auto url = order["checkout_url"].As<std::string>();
  const auto pay = [&] {
    // Clears the rewards before the visit, so that what is returned can only come from this
    // payment.
    backend->Get<Rewards>().RemoveAll();
    // The address contains the host, which Send() adds itself, so it is cut off.
    EXPECT_EQ(backend.Send("GET", url.substr(url.find("/api"))).Status, 200);
    return backend->Get<Rewards>().Uncollected();
  };
  // The order was placed before this change, so it belongs to the first account.
  backend->PlayAs("2002");
  backend.Post("/bonuses/status");
  // The page itself answers with 200, but the wrong account gets nothing.
  EXPECT_THAT(pay(), IsEmpty());
  backend->PlayAs("2001");
  backend.Post("/bonuses/status");
  // The same address works for the account that ordered, so the visit in between has not used up
  // the order.
  const JsonArray bought = pay();
  ASSERT_THAT(bought, SizeIs(1));
  EXPECT_EQ(bought[0]["item"]["value"], (JsonObject{{"type", "diamonds"}, {"value", 100}}));
}

TEST(SandboxBonuses, CountTheVisitsToTheWheelAnewAfterTwoWeeks) {
  Asked backend;
  // One visit before the end of the two weeks: the next is the 14th, and the one after it counts
  // as the first.
  backend->Get<Bonuses>().Offer("daily_bonus", {{"visits", 13}});
  for (const int visits : {14, 1}) {
    // Without this, the second round would find the wheel still waiting.
    backend->Get<DailyWheel>().EndWait();
    // Both bonuses in one request, given as a list in the query.
    const char* both = "/api/bonuses/collect?api_token=t&bonus_type[]=spin_wheel_bonus&bonus_type[]=daily_bonus";
    EXPECT_EQ(backend.Send("POST", both).Status, 200);
    EXPECT_EQ(backend->Get<Bonuses>().Bonus("daily_bonus")["visits"], visits);
  }
}

TEST(SandboxPayments, BringSomethingAlsoIfTheyComeAfterTheEnd) {
  Stage stage;
  Asked backend;
  const auto pay = [&](const std::string& product) {
    const std::string receipt = Json(JsonObject{{"orderId", product}, {"productId", product}}).ToString();
    const JsonObject payment{{"receipt_data", receipt},
                             {"receipt_signature", PlayStore::Sign(receipt)},
                             {"transaction_id", product},
                             {"product_id", product}};
    EXPECT_EQ(backend.Send("POST", "/api/payments?api_token=t", Json(payment).ToString()).Status, 200);
  };
  pay("com.quellstar.mole_stop");
  EXPECT_THAT(backend->Get<Rewards>().Take("crm"), SizeIs(1)) << "the player has lost no stage, or got it back";
  // Moves past the end of the offer, so that the next purchase comes too late for what it was
  // meant for.
  stage.Clock().Advance(TimeSpan::FromDays(3));
  pay("com.quellstar.hammers_30");
  const JsonArray coins = backend->Get<Rewards>().Take("crm");
  ASSERT_THAT(coins, SizeIs(1));
  // Coins take the place of the goods that no longer have a use, so the payment is not lost.
  EXPECT_EQ(coins[0]["item"]["value"], 499'000);

  pay("com.quellstar.starship.pack");
  for (const Json& each : backend.AnswerTo("/missions")["missions"].Items()) {
    if (each["display_type"] != "mission_pack") continue;
    // Bought three days late, the pack must still end in the future, or the player could not play
    // its missions.
    EXPECT_GT(DateTime::ParseIso(each["end_time"].As<std::string>()), DateTime::UtcNow());
  }
}

TEST(SandboxWebStore, SellsOnceIfTheBrowserReloadsThePage) {
  Asked backend;
  // The number of payments expected after this round: each order adds one, although its page is
  // visited twice.
  for (const std::size_t sold : {1u, 2u}) {
    const Json answer = Json::Parse(backend.Post("/payments/appcharge/checkout_url", "product_id=12").Body);
    // Keeps the path and the query, since Send() puts the host in front.
    const std::string page = answer["checkout_url"].As<std::string>().substr(std::string("http://a.test").size());
    for (int visits = 0; visits < 2; ++visits) EXPECT_EQ(backend.Send("GET", page).Status, 200);
    const Json unseen = Json::Parse(backend.Send("GET", "/api/payments/unseen_payments?api_token=t").Body);
    EXPECT_EQ(unseen["payment"].Items().size(), sold);
  }
}

}  // namespace
}  // namespace qs::sandbox
