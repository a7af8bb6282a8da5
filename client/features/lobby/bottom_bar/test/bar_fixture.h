/*
 * Runs the client on a test stage with a scripted backend and gives tests short ways to read the
 * bottom bar. Start scripts the list of features before it starts the client, so that the answer
 * is ready when the model asks. A test then changes a fake or the model and compares the names
 * that Header and Menu find in the two containers.
 */
#pragma once

#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"
#include "client/features/lobby/bottom_bar/testing/fake_bar_features.h"
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_view.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::lobby {

using testing::ElementsAre;
using testing::IsEmpty;

// The whole client with the sandbox's templates, and fakes of the features that have buttons.
class BarFixture : public testing::Test {
 protected:
  using Names = std::vector<std::string>;

  BarFixture() {
    _stage.UseSandboxContent();
    _stage.Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});
  }

  // The order matters to the tests, which cut the list after n names or count places: with three
  // in the header, Starscapes is the first in the menu.
  static Names AllSeven() {
    return {"MissionsHub", "Collectables", "ZarnelStrikes", "Starscapes", "Charms", "CrashGame", "JackpotTower"};
  }
  // Only scripts the answer, so a running client sees it after the model's next Startup.
  void List(const Names& features) {
    JsonArray items;
    for (const std::string& each : features) items.push_back(JsonObject{{"name", each}});
    const Json body =
        JsonObject{{"lobby_modules", JsonArray{JsonObject{{"internal_name", "bottom_bar_features"}, {"data", items}}}}};
    _stage.Backend().Answer("GET /api/lobby_modules", {.Body = body.ToString()});
  }
  void Start(const Names& features) {
    List(features);
    _stage.StartToLobby();
    _stage.Wait(1);
    Model().OnReloadFeatureButtons += [this] { ++_rebuilds; };
  }

  ILobbyBottomBarModel& Model() { return _stage.Get<ILobbyBottomBarModel>(); }
  // Looked up on each call, so that a test that opens another lobby does not keep the old bar.
  LobbyBottomBarView& Bar() { return *_stage.Find("BottomBar").Get<LobbyBottomBarView>(); }
  static Names ShownIn(const GameObject& container) {
    Names names;
    for (const auto* each : container.GetAllInChildren<BottomBarFeatureButtonBase>())
      names.push_back(*each->FeatureName);
    return names;
  }
  Names Header() { return ShownIn(*Bar().HeaderContainer); }
  Names Menu() { return ShownIn(*Bar().ScrollContainer); }
  template <class T = BottomBarFeatureButtonBase>
  T& ButtonOf(BottomBarFeatureType type) {
    return *Handle<T>(Bar().ButtonViewProvider()->GetButton<T>(type));
  }

  app::ClientStage _stage;
  // Declared after _stage, because members are initialised in this order and the fakes need its
  // container.
  FakeBarFeatures _features{_stage.Container()};
  int _rebuilds = 0;
};

}  // namespace qs::lobby
