#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/gui/views/presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/scene/game_object.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::liveops {

// The client in its lobby, at 15:00 on 2 March 2026, with the events that a test has listed. Each event has a balance,
// progress and an hour left.
class PanelsFixture : public testing::Test {
 protected:
  void StartWith(const std::vector<std::string>& events) {
    _stage.Settings["liveops"] = JsonObject{{"liveops_server_url", "https://events.test"}};
    _stage.InitData["user"] = JsonObject{{"game_account_id", "1001"}, {"profile_language", "en"}};
    JsonArray list;
    for (const auto& each : events) {
      list.push_back(JsonObject{{"id", std::ssize(list) + 1},
                                {"internal_name", each},
                                {"end_date", "2026-03-02T16:00:00Z"},
                                {"balance", JsonObject{{"enabled", true}, {"amount", 10}, {"max_limit", 100}}},
                                {"progress", JsonObject{{"enabled", true}, {"percent", 20}}}});
    }
    const Json answer = JsonObject{{"events", JsonObject{{"active_events", std::move(list)}}}};
    _stage.Backend().Answer("GET /events/current", {.Body = answer.ToString()});
    _stage.StartToLobby();
    _stage.Wait(3);  // until the client has caught up
  }

  ILiveOpsModel& Model() { return _stage.Get<ILiveOpsModel>(); }
  std::shared_ptr<LiveOpsActiveEvent> Event(std::size_t index = 0) { return Model().ActiveEvents()->at(index); }

  // Opens the part of a screen with its presenters.
  template <class View>
  View& Show() {
    auto& view = _stage.Open<View>();
    auto& presenters = _stage.Get<views::PresenterBinder>();
    for (views::SubView* each : view.Owner().template GetAllInChildren<views::SubView>(Search::All)) {
      each->Initialize();
      presenters.CreatePresenter(*each);
    }
    _stage.Step(2);
    return view;
  }

  app::ClientStage _stage;
};

}  // namespace qs::liveops
