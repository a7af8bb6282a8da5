/*
 * Builds a fake season and a running client for tests of completed sets. A few plain fields are
 * turned into the JSON of a season with the player's status, and the stage scripts the backend
 * with it before it starts the client. A test then waits for views, closes them, and reads the
 * coins, the sent requests or the recorded errors. The answers about cards and player are worked
 * out anew at each request from the number of claims sent so far, so the backend seems to remember
 * a claim without keeping a state of its own.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>
#include <string>

#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"

namespace qs::collectables {

// Four sets of two cards and a jackpot set of two letters. The player has all cards of the current set.
struct SampleSeason {
  // Also the last id in the loop of Answer, which gives this set alone its special rewards.
  static constexpr int kJackpotSet = 5;

  int CurrentSet = 1;
  int Replays = 0;
  // Limits the configured cards as well as the player's: 1 makes a current set that consists of
  // one card, not a set that lacks one. The other sets keep two.
  int CardsOfCurrentSet = 2;
  bool HasPrestige = true;
  std::string LetterState = "Uncollected";
  // Lies far ahead, so that the season does not end while a test runs.
  std::string End = "2100-01-01T00:00:00Z";
  JsonObject JackpotRewards{{"player_limit", 5}};

  // Configuration and player status grow in the same pass, so each card that the season lists also
  // has a status under the same id.
  ScriptedAnswer Answer() const {
    JsonArray sets;
    JsonArray cards;
    for (int set = 1; set <= kJackpotSet; ++set) {
      // Without prestige, set 4 is absent from the album and its cards have no status. The loop
      // still goes on to the jackpot set.
      if (set == 4 && !HasPrestige) continue;
      JsonArray items;
      for (int card = 1; card <= (set == CurrentSet ? CardsOfCurrentSet : 2); ++card) {
        // Card 2 of set 3 gets id 302, and the asset id is the same number as text. Ids stay
        // distinct while a set has fewer than 100 cards.
        const int id = set * 100 + card;
        items.push_back(JsonObject{{"id", id}, {"levels", JsonArray{JsonObject{{"asset_id", std::to_string(id)}}}}});
        cards.push_back(JsonObject{{"id", id}, {"status", StateOf(set)}});
      }
      JsonObject configuration{{"id", set}, {"name", "Set " + std::to_string(set)}, {"items", items}};
      if (set == kJackpotSet) configuration["special_rewards"] = JackpotRewards;
      sets.push_back(std::move(configuration));
    }
    const JsonObject album{{"id", 1}, {"sets", sets}};
    const JsonObject replayable{{"enabled", true}, {"limit", 9}, {"current", Replays}};
    const JsonObject status{{"album_id", 1},
                            {"current_set_id", CurrentSet},
                            {"collectable_items", cards},
                            {"unopened_collectables_boxes", JsonArray{JsonObject{{"tier_id", 2}, {"box_count", 0}}}},
                            {"sets", JsonArray{JsonObject{{"set_id", 4}, {"replayable", replayable}}}}};
    const JsonObject season{{"id", 5}, {"name", "a"}, {"end_ts", End}, {"albums", JsonArray{album}}};
    return {.Body = Json(JsonObject{{"season", season}, {"user_albums_status", JsonArray{status}}}).ToString()};
  }

 private:
  // The jackpot set is checked first, so LetterState applies even if CurrentSet is 5. With
  // CurrentSet 3, the cards of sets 1 and 2 are Shown, those of set 3 Collected and those of set 4
  // Uncollected.
  std::string StateOf(int set) const {
    if (set == kJackpotSet) return LetterState;
    return set == CurrentSet ? "Collected" : set < CurrentSet ? "Shown" : "Uncollected";
  }
};

// The client with such a season. Its requests bring 500 coins.
class SetsStage {
 public:
  static constexpr const char* kUpgradeSet = "POST /api/collectables/upgrade_set";
  static constexpr const char* kUpdateItems = "POST /api/collectables/update_items";
  static constexpr const char* kReplay = "POST /api/collectables/replay_set";
  static constexpr const char* kPlayer = "* /api/game_updates";

  // The order matters: StartWithCards comes last, when the answers are in place. Several handlers
  // capture this, so the stage must stay where it was built for as long as the client can send
  // requests.
  explicit SetsStage(const SampleSeason& season) : Client(season.Answer()) {
    Client.SwitchOn({"feature_collectables", "collectables_prestige_set"});
    Client.UseEnglishTexts();
    Client.InitData["user"] = Player(1000);
    Client.Container().Instance(Errors).As<errors::IErrorReporter>().Override();
    for (const char* each : {kUpgradeSet, kUpdateItems}) {
      Client.Backend().Answer(each, [](const SentRequest& request) {
        return ScriptedAnswer{.Body = Won(R"({"type": "coins", "value": 500})", request)};
      });
    }
    // Works on a copy of the season at each request. Collected letters turn to Shown once an
    // update_items request was sent; any other LetterState is returned as it is.
    Client.Backend().Answer(CollectablesStage::kCards, [this, season](const SentRequest&) {
      SampleSeason now = season;
      if (now.LetterState == "Collected" && Sent(kUpdateItems) > 0) now.LetterState = "Shown";
      return now.Answer();
    });
    Client.Backend().Answer(kReplay, {.Body = "{}"});
    Client.Backend().Answer(kPlayer, [this](const SentRequest&) {
      // One claim or several, the balance moves once from 1000 to 1500, which fits a single reward
      // of 500.
      const int coins = Sent(kUpgradeSet) + Sent(kUpdateItems) > 0 ? 1500 : 1000;
      return ScriptedAnswer{.Body = Json(JsonObject{{"user", Player(coins)}}).ToString()};
    });
    Client.StartWithCards();
  }

  // The response to a request to complete a set, which may name the cards.
  static std::string Won(const std::string& reward, const SentRequest& request = {}) {
    // Each card named in the request comes back as Shown. Without item_ids[] the list is empty.
    // The reward goes into the text unchanged, so it must be valid JSON itself.
    JsonArray cards;
    for (const auto& [name, value] : request.Query) {
      if (name == "item_ids[]") cards.push_back(JsonObject{{"id", std::stoi(value)}, {"status", "Shown"}});
    }
    return R"({"album_id": 1, "collectable_item_updates": )" + Json(cards).ToString() +
           R"(, "rewards": [{"source": "collectable_set", "linked_id": "1", "item": )" + reward + "}]}";
  }

  std::shared_ptr<Set> FindSet(int id) {
    return CollectablesExtensions::GetCurrentAlbum(Client.Model().Data())->FindSet(id);
  }
  template <class View>
  Handle<View> Shown(const views::CataloguedView& definition) {
    // The wait must come first, since front() needs at least one view in the scene.
    Client.WaitForView(*definition);
    return Client.Engine().GetScene().FindAll<View>().front();
  }
  void Close(views::IManagedView& view) { Client.Get<views::IQuellstarViewManager>().CloseView(view); }
  // Reads the displayed balance, so a test can tell when the player gets to see the coins.
  std::int64_t Coins() { return Client.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(); }
  std::size_t Sent(const char* route) { return Client.Backend().Sent(route).size(); }

  CollectablesStage Client;
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();

 private:
  static JsonObject Player(int coins) {
    JsonArray currencies{JsonObject{{"type", "coins"}, {"value", coins}}};
    for (const std::string rarity : {"bronze", "silver", "gold", "prestige"}) {
      currencies.push_back(JsonObject{{"type", "collectables_1_a_" + rarity}, {"value", 0}});
    }
    // The coins double as the version, so the answer with 1500 coins also has a higher version
    // than the one with 1000.
    return JsonObject{{"id", 1},
                      {"profile_language", "en"},
                      {"update_version", coins},
                      {"balance", coins},
                      {"currencies", std::move(currencies)}};
  }
};

}  // namespace qs::collectables
