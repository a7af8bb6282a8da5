/*
 * Sets up a client on a stage whose start data describes a change of season, and lets tests vary
 * that data. The season is kept as a JSON object next to the stage; the helpers edit it and put it
 * into the start data again. They belong before the client reads this data, while Reach and Sent
 * look at the views and requests that follow.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/ui_state.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::seasons {

// Notes the requested tab instead of opening a screen; the other arguments are dropped.
struct FakeSeasonsScreen final : Object, IOpenSeasonsViewCommand {
  void Execute(app::UIState tab, bool, app::UIState, std::string) override { Opened.push_back(tab); }

  std::vector<app::UIState> Opened;
};

// The whole client. The season "Summer" follows "Spring", in which the player has collected 340 points.
class TurnoverFixture : public testing::Test {
 protected:
  static constexpr const char* kCollectBonus = "POST /api/bonuses/collect";
  static constexpr const char* kCollectRewards = "POST /api/rewards/collect";
  static constexpr const char* kSeen = "POST /api/user_profiles/season_info_seen";
  static constexpr const char* kUpdate = "POST /api/season";

  TurnoverFixture() {
    _stage.Container().Instance(_seasonsScreen).As<IOpenSeasonsViewCommand>().Override();
    _stage.InitData["season"] = _season;
    _stage.InitData["user"] = Json::Parse(
        R"({"game_account_id": "1", "profile_language": "en", "currencies": [{"type": "zarnel", "value": 0}]})");
    _stage.Backend().Answer(kSeen, {.Body = "{}"});
  }

  void Change(const JsonObject& members) {
    for (const auto& [name, value] : members) _season[name] = value;
    _stage.InitData["season"] = _season;
  }
  // Copies the nested object, replaces one member and writes the whole object back, so the other
  // members keep their values.
  void ChangePrevious(const std::string& name, Json value) {
    JsonObject previous = _season["previous_season_info"].Members();
    previous[name] = std::move(value);
    Change({{"previous_season_info", previous}});
  }
  // The 250 points equal the Silver tier of the season below, so the view finds a tier to mark.
  // The answer raises the wallet from 0 to 250 to match.
  void OfferHeadStart() {
    _stage.InitData["bonuses"] =
        Json::Parse(R"([{"type": "zarnel_headstart_bonus", "amount": 250, "collected": false}])");
    _stage.Backend().Answer(kCollectBonus, {.Body = R"({"bonuses": [{"type": "zarnel_headstart_bonus", "amount": 250,
        "collected": true}], "user": {"currencies": [{"type": "zarnel", "value": 250, "update_version": 1000}]}})"});
  }

  // Waits for the view and returns what is current on its layer. The cast is to a reference, so
  // another type there throws std::bad_cast instead of giving null.
  template <class View>
  View& Reach(const views::CataloguedView& view) {
    _stage.WaitForView(*view);
    return dynamic_cast<View&>(*_stage.Get<views::IViewManager>().GetLayer(view->LayerId).CurrentView());
  }
  std::size_t Sent(const char* route) { return _stage.Backend().Sent(route).size(); }

  JsonObject _season = Json::Parse(R"({"name": "Summer", "time_left": 600, "headstart_configuration": [
      {"tier_name": "Bronze", "zarnel_amount": 100}, {"tier_name": "Silver", "zarnel_amount": 250}],
      "previous_season_info": {"zarnel_collected": 340, "biggest_win": 5000, "zarnel_rewards_count": 3,
          "objectives_completed": 12, "season": {"name": "Spring", "season_info_popup_seen": true,
              "start_time": "2026-01-05T00:00:00Z", "end_time": "2026-03-02T00:00:00Z"}}})")
                           .Members();
  app::ClientStage _stage;
  const std::shared_ptr<FakeSeasonsScreen> _seasonsScreen = Make<FakeSeasonsScreen>();
};

}  // namespace qs::seasons
