/*
 * Starts a full client against a scripted backend and gives tests short ways to wait for its
 * state. The constructor fills in the settings and the backend's answers, so it has to finish
 * before StartWithMap sends the client to the lobby and on to a loaded star map. After that a test
 * drives the client through the inherited stage, and may replace an answer by route before the
 * client asks for it again.
 */
#pragma once

#include <vector>

#include "base/exception.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::starscapes {

// The whole client, with a star map: the completed home sector 1, and sector 2, whose constellation 20 has the star 21
// with a bought planet and planet 23, which costs 50 gems. The seasonal constellation 7 runs until the year 2100.
class StarscapesStage : public app::ClientStage {
 public:
  // The routes that tests are likely to answer differently are named here, so that a replacement
  // uses exactly the same key as the default answer.
  static constexpr const char* kHome = "GET /api/starscapes/v2";
  static constexpr const char* kSector = "GET /api/starscapes/v2/sector";
  static constexpr const char* kConstellation = "GET /api/starscapes/v2/constellations";
  static constexpr const char* kPurchase = "POST /api/starscapes/v2/purchase_planet";

  // Nothing is started here: a fixture that owns the stage can still add answers and container
  // overrides before it calls StartWithMap.
  StarscapesStage() {
    Settings["feature_flags"] = JsonArray{JsonObject{{"name", "starscapes_feature_flag"}, {"value", "enabled"}}};
    Settings["starscapes_v2_url"] = "on";
    Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true,
        "starscapes_nonlinear_onboarding_seen": true}})"});
    Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});
    Backend().Answer(kHome, {.Body = R"({"user_status": {"star_level": 2}, "sectors": [
        {"id": 1, "name": "Home", "shape": "home", "status": "complete"},
        {"id": 2, "name": "Coins", "shape": "coin", "status": "pending", "gems_sufficient": true},
        {"id": 3, "shape": "themed_sector"}],
        "season_constellation": {"id": 7, "name": "Lyre", "shape": "lyre", "active_from": "2020-01-01T00:00:00Z",
            "active_to": "2100-01-01T00:00:00Z", "rewards": [], "stars": [{"id": 71, "status": "pending", "planets": [
                {"id": 72, "cost": 10, "status": "pending", "rewards": []}]}]}})"});
    Backend().Answer(kSector, {.Body = R"({"constellation_dependencies": [
        {"admin_id": 20, "name": "Crown", "status": "ongoing", "dependent_admin_ids": []}]})"});
    Backend().Answer(kConstellation, {.Body = R"({"constellations": [{"admin_id": 20, "name": "Crown", "shape": "crown",
        "rewards": [], "stars": [{"id": 21, "type": "prize", "status": "pending", "total_planets": 2,
            "completed_planets": 1, "planets": [{"id": 22, "cost": 40, "status": "complete", "rewards": []},
                {"id": 23, "cost": 50, "status": "pending", "rewards": []}]}]}]})"});
    // Both lists are empty, so the seasonal constellation 7 comes from the home answer alone.
    Backend().Answer("GET /api/starscapes/v2/season_constellations", {.Body = R"({"season_constellations": []})"});
    Backend().Answer("GET /api/starscapes/v2/timed_constellations", {.Body = R"({"timed_constellations": []})"});
    Backend().Answer("GET /api/starscapes/v2/overview", {.Body = R"({"can_purchase_planet": true})"});
    // The reply is fixed text and not worked out from the price: 30 gems are left whichever planet
    // the client asks for.
    Backend().Answer(kPurchase,
                     {.Body = R"({"user": {"update_version": 99, "currencies": [{"type": "gems", "value": 30}]}})"});
  }

  // Reaching the lobby is not enough, because the home model may still be loading then. Answers
  // meant for the first load must be in place before this call.
  void StartWithMap() {
    StartToLobby();
    WaitUntil([&] { return Home().IsInitialised().Value(); });
  }
  template <class T>
  std::vector<T*> All() {
    return Engine().GetScene().FindAll<T>();
  }
  // Keeps the stage running until the task is done and only then reads its result, so the caller
  // can treat an asynchronous call as a plain one.
  template <class T>
  T Await(Task<T> task) {
    WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }

  StarscapesHomeModel& Home() { return Get<StarscapesHomeModel>(); }
};

}  // namespace qs::starscapes
