/*
 * Opens the real view on scripted data. One object plays six of the view's services, so a test
 * changes its public fields and sees the effect in the view. Fill the tiles first, then call Open,
 * which builds the view and hands it the list; later changes to the list count only after another
 * CreateTiles. Art requests and releases are counted by name. Group configurations arrive at once,
 * or when a test completes GroupsLoaded.
 */
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/games/records.h"
#include "api/init/records.h"
#include "base/completion_source.h"
#include "base/json.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/lobby/data/content_grouping_asset_provider.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/strip/ui/game_tile_group_item.h"
#include "client/features/lobby/strip/ui/game_tiles_view.h"
#include "client/features/skins/feature_skin_asset_provider.h"
#include "engine/assets/assets.h"
#include "engine/assets/template_reader.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::lobby {

// The strip on the sandbox's templates, without a presenter, and with all its services scripted. For tests and the
// benchmark. The installed data must be "sandbox/content".
class ScriptedStrip final : public Object,
                            public IGameTilesAssetLoader,
                            IGameTilesGroupOrganizer,
                            IGameTileGroupAssetLoader,
                            IContentGroupingAssetProvider,
                            skins::IFeatureSkinAssetProvider,
                            crm::ICrmTileDataReader {
 public:
  LobbyTileList Tiles;
  std::map<int, SubcategoryPtr> Fillers;  // by tile id
  std::map<std::string, crm::CrmTileDataList> Crms;
  // Holds only names with a count other than zero, so a test can compare the whole map.
  std::map<std::string, int> ArtReferences;
  std::shared_ptr<GameObject> Header = Make<GameObject>("Header");  // the template for every group
  std::shared_ptr<GameObject> SkinnedHeader;
  std::shared_ptr<GameTileGroupConfiguration> GroupConfiguration = Make<GameTileGroupConfiguration>();
  // Set it before Open, as a request that finds it empty does not wait. Completing it with an
  // exception makes the waiting requests fail.
  std::optional<CompletionSource<>> GroupsLoaded;  // if set, group configurations wait for it

  ScriptedStrip() {
    Header->Rect().SetSizeDelta({1000, 100});
    Header->Add<GameTileGroupItem>();
    GroupConfiguration->GameTileGroupEntries.Add();
    // Undone by the destructor.
    utils::ApplicationFacade::Initialize({});
  }
  ~ScriptedStrip() override { utils::ApplicationFacade::Clear(); }

  static SubcategoryPtr MakeGroup(int id, std::string assetId) {
    auto group = std::make_shared<api::init::Subcategory>();
    group->SubcategoryId = id;
    group->AssetId = std::move(assetId);
    return group;
  }
  // The name is also that of its art. Its game id is 100 more than its tile id.
  void AddGame(const std::string& name, SubcategoryPtr group = nullptr) {
    // The id is the position at which the tile is added, so after a CRM tile G0 has id 1 and game
    // id 101. To start again from 0, clear the list.
    const int id = static_cast<int>(Tiles.size());
    auto settings = std::make_shared<api::init::GameTileConfiguration>();
    settings->GameId = 100 + id;
    settings->DisplayName = settings->SpritesheetName = name;
    const auto tile = Make<GameTile>(id, std::make_shared<api::games::GameData>(), settings);
    tile->SetGameTileGroupSubcategory(std::move(group));
    Tiles.push_back(tile);
  }
  // "G0", "G1" and so on. Of every fifteen games, the first four form a group.
  void AddGames(int count) {
    SubcategoryPtr group;
    for (int i = 0; i < count; ++i) {
      // With 30 games, G0 to G3 are in "group0" and G15 to G18 in "group15". The eleven games
      // after each group have none.
      if (i % 15 == 0) group = MakeGroup(i, "group" + std::to_string(i));
      AddGame("G" + std::to_string(i), i % 15 < 4 ? group : nullptr);
    }
  }
  void AddCrmTile(std::string tileId, int scrollInterval) {
    auto settings = std::make_shared<api::init::CrmTileConfiguration>();
    settings->CrmTileId = std::move(tileId);
    settings->ScrollInterval = scrollInterval;
    // The cast is needed because the base is private: it converts here, but not inside Make.
    Tiles.push_back(Make<CrmTile>(static_cast<int>(Tiles.size()), settings, static_cast<ICrmTileDataReader&>(*this)));
  }

  // Holds one view at a time, so call Close before opening again. The returned reference is good
  // until then.
  GameTilesView& Open(GameObject& canvas) {
    // The tests count with these measures, whatever the look of the sandbox's lobby.
    const auto original = ReadTemplate(Json::Parse(R"({"template": "GamesScrollerNew", "components": [
        {"type": "GameTilesView", "fields": {"_screenPaddingForGameTiles": 120, "_groupPadding": 200}}]})"),
                                       Assets::Current());
    _view = Instantiate(*original, &canvas).Get<GameTilesView>();
    _view->PreInitialize();
    // The container is found through the view's list of template instances, not among its
    // children, and is looked up after PreInitialize.
    _container = _view->GetListOfNonChildTemplateInstances().front()->Get<GameTilesContainer>();
    auto& scaler = *_container->Owner().GetInChildren<CanvasScaler>(Search::All);
    // On a screen of 1920 by 1080 this makes a unit one pixel.
    scaler.ReferenceResolution = Vector2(1920, 1080);
    scaler.MatchMode = ScreenMatchMode::Expand;
    _view->InitializeView(false, std::make_shared<NoPresenters>());
    // Each of the six references to this object stands for a different interface. The tiles come
    // last, when the services they ask for are set.
    _view->SetServices({*_bundles, *this, *this, *this, *this, *this, *this, nullptr});
    _view->CreateTiles(Tiles);
    return *_view;
  }
  void Close() {
    if (!_view) return;
    _view->DestroyView();
    // The exchange empties the handle, so a second Close does nothing.
    Destroy(std::exchange(_view, nullptr)->Owner());
  }

  // This and the two methods below need an Open first.
  GameTilesContainer& Container() const { return *_container; }
  float ContentX() const { return _container->Content().AnchoredPosition().X; }
  void SetContentX(float x) { _container->Content().SetAnchoredPosition({x, 0}); }
  // Includes the idle ones in the pool.
  int CountTileViews() const { return std::ssize(_container->Owner().GetAllInChildren<GameTileView>(Search::All)); }

 private:
  using Text = const std::string&;

  // Starts and ends the parts of the view directly, with no presenter attached to them.
  struct NoPresenters final : views::ISubViewInitialiser {
    void InitialiseSubView(views::ISubView& part) override { part.Initialize(); }
    void DestroySubView(views::ISubView& part) override { part.Dispose(); }
  };

  Task<LobbyGameTileAssets> LoadGameTileTexture(std::string name) override {
    ++ArtReferences[name];
    co_return LobbyGameTileAssets{_look, Texture::White()};
  }
  // Counts under the same name as the tile's own art, so an open tile adds a second reference.
  Task<ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string name) override {
    ++ArtReferences[name];
    co_return ExpandedLobbyGameTileAssets{_look, {}, Texture::White()};
  }
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string) override { throw Exception("not used"); }
  void RemoveReference(Text name) override {
    // The entry goes with the last reference. One release too many leaves -1 in the map, which a
    // test that compares the whole map will notice.
    if (--ArtReferences[name] == 0) ArtReferences.erase(name);
  }
  bool HasReferences(Text name) const override { return ArtReferences.contains(name); }

  const GroupMap& GameTilesGroupMap() const override { throw Exception("not used"); }
  // Keeps the order given, so the tests decide where each tile stands.
  LobbyTileList OrganizeGameTilesGroups(const LobbyTileList& tiles, const lobby::GameTileGroupData*) override {
    return tiles;
  }
  // Answers from Fillers alone. A tile's own group is not looked at here.
  SubcategoryPtr GetGameTileGroupConfigForGameTileId(const ILobbyTile& tile) const override {
    return Fillers.contains(tile.Id()) ? Fillers.at(tile.Id()) : nullptr;
  }

  Task<GroupDataPtr> LoadContentGroupingConfiguration(ProgressSink, CancellationToken) override { co_return nullptr; }
  GroupDataPtr GameTileGroupData() const override { return nullptr; }
  bool IsGameTileGroupAvailable(Text) const override { return true; }
  Task<std::shared_ptr<GameTileGroupConfiguration>> GetGameTileGroupConfiguration(std::string, ProgressSink,
                                                                                  CancellationToken) override {
    // All groups wait for the same source, and an exception set on it is thrown from here to the
    // caller. All get the same configuration object.
    if (GroupsLoaded) co_await GroupsLoaded->GetTask();
    co_return GroupConfiguration;
  }
  Task<> DownloadGameTileGroup(std::string, ProgressSink, CancellationToken) override { co_return; }
  Task<> LoadGameTileGroupFromCache(std::string, ProgressSink, CancellationToken) override { co_return; }

  const GameObject* GetGameTileGroupAsset(const IGameTilesGroupOrganizer&, const GameTileGroupConfiguration&,
                                          const SubcategoryPtr&) override {
    return Header.get();
  }
  Task<> DecorateGameTileGroup(std::shared_ptr<views::FeatureSkinPlaceholderHelper>, GameObject&,
                               CancellationToken) override {
    co_return;
  }
  // Without a skin the result is false and the output is set to null.
  bool TryGetSkinForAsset(Text, Text, std::shared_ptr<GameObject>& skinned) override {
    return (skinned = SkinnedHeader) != nullptr;
  }

  const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { return Crms; }
  bool ContainsAnyCrmForTile(Text tileId) const override { return Crms.contains(tileId); }

  const std::shared_ptr<assets::ScriptedAssetBundles> _bundles = Make<assets::ScriptedAssetBundles>();
  const std::shared_ptr<app::LobbyGameTileConfiguration> _look = Make<app::LobbyGameTileConfiguration>();
  Handle<GameTilesView> _view;
  Handle<GameTilesContainer> _container;
};

}  // namespace qs::lobby
