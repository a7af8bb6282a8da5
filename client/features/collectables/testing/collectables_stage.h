/*
 * A client stage for tests of the cards, with a fake in place of the download manager for season
 * assets. The stage switches the features on, overrides the manager in the container and scripts
 * the response with the season, all before the client starts. A test may then change the flags or
 * the contents of Assets, and calls StartWithCards() to get to the lobby. The fake keeps the name
 * of one downloaded season and finds assets by name in Content.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/exception.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "engine/assets/sprite_sheet.h"
#include "engine/graphics/sprite.h"
#include "engine/scene/game_object.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::collectables {

// Has a season's bundle as soon as it is asked for.
class FakeCollectablesAssets final : public Object, public ICollectablesSeasonalAssetsDownloadManager {
 public:
  bool IsAssetsDownloaded(const std::string& seasonName) const override {
    return !_season.empty() && _season == seasonName;
  }
  Task<> DownloadAssets(std::string seasonName, CancellationToken) override {
    // Forget the old season first, so that a failed download leaves no season marked as present.
    _season.clear();
    if (IsOffline) throw Exception("offline");
    _season = std::move(seasonName);
    // The season is stored before the event is raised, so a listener that asks
    // IsAssetsDownloaded() gets true.
    OnCollectablesAssetsLoaded();
    co_return;
  }
  std::shared_ptr<GameObject> GetAssetItem(const std::string& assetName, CollectablesAssetType type) override {
    // Static assets are null even if Content has an entry with that name.
    return type == CollectablesAssetType::Static ? nullptr : Find<GameObject>(assetName);
  }
  std::shared_ptr<Sprite> GetAssetSprite(const std::string& assetName) override { return Find<Sprite>(assetName); }
  std::shared_ptr<Object> GetAssetObject(const std::string& assetName, const AssetType&) override {
    return Find<Object>(assetName);
  }
  Task<std::shared_ptr<SpriteSheet>> LoadCollectablesSpriteSheet() override { co_return nullptr; }
  std::string GetAssetLocation(const std::string& assetName) const override { return assetName; }

  bool IsOffline = false;
  std::map<std::string, std::shared_ptr<Object>> Content;  // by name

 private:
  template <class T>
  std::shared_ptr<T> Find(const std::string& assetName) const {
    const auto found = Content.find(assetName);
    // Null both for an unknown name and for an object of another type than the one asked for.
    return found == Content.end() ? nullptr : std::dynamic_pointer_cast<T>(found->second);
  }

  std::string _season;
};

// The whole client, with a season of cards.
class CollectablesStage final : public app::ClientStage {
 public:
  static constexpr const char* kCards = "GET /api/collectables/get_collectables";

  // Takes the response to kCards.
  explicit CollectablesStage(ScriptedAnswer season) {
    SwitchOn({"feature_collectables", "feature_wild_card"});
    Container().Instance(Assets).As<ICollectablesSeasonalAssetsDownloadManager>().Override();
    Backend().Answer(kCards, std::move(season));
  }

  // Call it before the start. Switches off what is not named.
  void SwitchOn(const std::vector<std::string>& features) {
    // The whole list is replaced, not extended. A test that calls this again must also name the
    // two features from the constructor if it still needs them.
    JsonArray flags;
    for (const auto& each : features) flags.push_back(JsonObject{{"name", each}, {"value", "enabled"}});
    Settings["feature_flags"] = std::move(flags);
  }
  void StartWithCards() {
    StartToLobby();
    // Gives the client a second in the lobby before the test goes on.
    Wait(1);
  }
  // Runs the stage until the task is done, and reads the result only then.
  template <class T>
  T Await(Task<T> task) {
    WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }

  ICollectablesModel& Model() { return Get<ICollectablesModel>(); }

  const std::shared_ptr<FakeCollectablesAssets> Assets = Make<FakeCollectablesAssets>();
};

}  // namespace qs::collectables
