/*
 * Runs a lobby tile from the moment it gets a game until it is reset for reuse. Initialise and
 * SetGameTile must come before Configure and LoadArt, which use the bundles, pool and game they
 * store. The jackpot bar needs both the art's configuration and the game's jackpot settings, so
 * whichever arrives last brings it up. Each tile owns the link effect to its right neighbour and
 * rechecks it when the visuals of either become ready. Reset ends the subscriptions and gives
 * borrowed parts back to the pool.
 */
#include "client/features/lobby/tiles/game_tile_view.h"

#include <utility>

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/tiles/template_pool.h"
#include "client/features/lobby/tiles/ui/jackpot_bar_factory.h"
#include "client/features/lobby/tiles/ui/quellstar_effect.h"
#include "client/features/lobby/tiles/ui/slot_meta_view.h"
#include "client/features/lobby/tiles/ui/tile_parts.h"
#include "engine/waits.h"

template class qs::KnownComponent<qs::lobby::GameTileView>;

namespace qs::lobby {
namespace {

constexpr double kSecondsBeforePreload = 0.5;

// Holds no reference of its own, so the expanded art is unloaded together with the tile's.
Task<> PreloadExpandedArt(Handle<IGameTilesAssetLoader> loader, std::string spriteSheetName) {
  co_await Delay(TimeSpan::FromSeconds(kSecondsBeforePreload));
  // The tile may have been reset during the wait. If that dropped the last reference to the sheet,
  // loading now would bring back art that nobody shows, so a tile visible for only 0.2 seconds
  // costs no expanded load.
  if (!loader || !loader->HasReferences(spriteSheetName)) co_return;
  Spawn(loader->LoadExpandedAssets(spriteSheetName));
  loader->RemoveReference(spriteSheetName);
}

}  // namespace

template <class Part>
void GameTileView::PutBack(Handle<Part>& part) {
  // The handle is emptied first, so a second call finds nothing and cannot return the same item
  // twice.
  const Handle<Part> taken = std::exchange(part, nullptr);
  if (taken && _pool) _pool->PutItemBackInPool(*taken);
}

void GameTileView::Initialise(TemplatePool& pool, assets::IAssetBundlesService& assetBundles) {
  _pool = &pool;
  _assetBundles = &assetBundles;
}

// Needs a non-null tile. Call Reset before setting another one, because only Reset unsubscribes
// from the old tile, whose events would otherwise keep reaching this view.
void GameTileView::SetGameTile(std::shared_ptr<lobby::GameTile> tile, bool isFillerTile) {
  _gameTile = std::move(tile);
  _isFillerTile = isFillerTile;
  _gameTile->PersistenceMissionUpdated += {this, &GameTileView::HandlePersistenceMissionUpdate};
  _gameTile->DailyMissionUpdated += {this, &GameTileView::HandleDailyMissionUpdate};
  _gameTile->JackpotSettingsUpdated += {this, &GameTileView::ConfigureAndInitialiseJackpotBar};
}

void GameTileView::SetGameTileBorderOverride(std::shared_ptr<const Sprite> border) {
  Border->Owner().SetActive(false);
  BorderOverride->SetSprite(std::move(border));
  BorderOverride->Owner().SetActive(true);
}

// May run again for a reused view: old listeners are cleared before the new one is added, so one
// click is not reported twice.
void GameTileView::Configure(int gameTileIndex) {
  _gameTileIndex = gameTileIndex;
  Body->ClearButtonListeners();
  Body->AddBackgroundButtonListener({this, &GameTileView::OnBackgroundClicked});
  // Searched once and kept across resets. The search comes before the footer is added, because the
  // footer goes back to the pool while this list stays.
  if (!_animatedParts) _animatedParts = FindAnimatedParts(Owner());
  CreateFooter();
  // The events report only later changes, so both handlers are called once by hand to show the
  // current state.
  HandleDailyMissionUpdate();
  HandlePersistenceMissionUpdate();
}

void GameTileView::CreateFooter() {
  const auto footer = GameTileFooterLoader::LoadFooter(_gameTile->GameTileSettings()->Footer, *_assetBundles);
  // A footer that is already there is kept, so configuring again does not take a second one from
  // the pool.
  if (footer && !_footer) _footer = &_pool->GetItemFromPool(*footer, *FooterParent);
}

void GameTileView::CreateSlotMeta() {
  const auto& counter = _gameTile->SlotMetaCounter();
  const auto original = SlotMetaViewFactory::GetSlotMetaViewTemplate(counter.get(), *_assetBundles);
  if (!original) return;
  _slotMetaView = &_pool->GetItemFromPool(*original, *SlotMetaParent);
  _slotMetaView->Initialise(counter);
  // A pooled view may have been used before, so its progress is set explicitly to the collapsed
  // end.
  _slotMetaView->SetExpansionProgress(0);
}

void GameTileView::HandleDailyMissionUpdate() {
  if (_gameTile) ShowMissionBadges(MissionBadges.Get(), *_gameTile, *TemplateConfiguration);
}

void GameTileView::HandlePersistenceMissionUpdate() {
  if (_gameTile) ShowPersistenceMissionBadge(MissionBadges.Get(), *_gameTile);
}

void GameTileView::TogglePersistanceContainer(bool isShown) {
  if (MissionBadges) MissionBadges->SetPersistenceBadge(isShown);
}

void GameTileView::AnimateGameTileParts() {
  if (_animatedParts) UpdateAnimatedParts(*_animatedParts);
}

void GameTileView::LoadArt(IGameTilesAssetLoader& loader) {
  Spawn(LoadAndShowArt(loader, _gameTile->GameTileSettings()->SpritesheetName));
}

Task<> GameTileView::LoadAndShowArt(IGameTilesAssetLoader& loader, std::string spriteSheetName) {
  StartLoading();
  // The token belongs to this load alone. If the view is reset and given another game during the
  // await, _gameTile is set again, but this token is cancelled, so the late result or error cannot
  // appear on the wrong tile.
  const CancellationToken released = _art.Hold(loader, spriteSheetName);
  LobbyGameTileAssets art;
  try {
    art = co_await loader.LoadGameTileTexture(spriteSheetName);
  } catch (...) {
    if (!released.IsCancelled()) SetError(StatusOfFailedLoad(std::current_exception()));
    co_return;
  }
  if (released.IsCancelled()) co_return;
  SetConfiguration(art.BackgroundTexture, art.LobbyGameTileConfiguration);
  Spawn(PreloadExpandedArt(&loader, spriteSheetName));
}

void GameTileView::StartLoading() {
  Body->ShowLoading(*_gameTile);
  AnimateGameTileParts();
}

void GameTileView::SetConfiguration(std::shared_ptr<Texture> background,
                                    std::shared_ptr<app::LobbyGameTileConfiguration> configuration) {
  _configuration = std::move(configuration);
  BackgroundImage->SetTexture(std::move(background));
  // Without a configuration the background is still shown, but the light keeps its colour and no
  // jackpot bar is made.
  if (_configuration) TileLight->SetOpaqueTileLightColor(_configuration->GameTileLightColor);
  ExtraPanels->ConfigureSubView(*_gameTile, *TemplateConfiguration, _configuration.get());
  Body->ShowLoaded(*_gameTile);
  AnimateGameTileParts();
  ConfigureAndInitialiseJackpotBar();
  RefreshLinks();
  OnTileVisualsReady();
}

void GameTileView::SetSharedJackpotBar(JackpotBarView& bar) {
  // The tile's own bar goes back to the pool before the handle is overwritten. If the art is still
  // loading, SetConfiguration later finds this bar and fills it instead of creating one.
  ReleaseJackpotBar();
  _jackpotBar = &bar;
  _hasSharedJackpotBar = true;
  if (!_configuration) return;

  // The art came first, so nothing else will fill the shared bar or move the links away from the old one.
  ConfigureAndInitialiseJackpotBar();
  RefreshLinks();
  OnTileVisualsReady();
}

void GameTileView::ConfigureAndInitialiseJackpotBar() {
  // The order of the tests matters: after Reset both _configuration and _gameTile are null, and
  // the first test keeps the second from being reached.
  if (!_configuration || !_gameTile->JackpotSettings()) return;
  if (!_jackpotBar) CreateJackpotBar();
  if (_jackpotBar) JackpotBarFactory::Fill(*_jackpotBar, *_gameTile, *_configuration);
}

void GameTileView::CreateJackpotBar() {
  const auto bars =
      JackpotBarFactory::GetJackpotBarConfiguration(_configuration.get(), *_gameTile, *TemplateConfiguration);
  const bool isGrouped = _gameTile->GameTileGroupSubcategory() || _isFillerTile;
  const JackpotBarView* original = bars ? JackpotBarFactory::GetJackpotBar(*bars, *_gameTile, isGrouped) : nullptr;
  if (!original) return;
  _jackpotBar = &_pool->GetItemFromPool(*original, *HeaderParent);
  // RefreshLinks compares the link types of the two bars, so a bar from the pool must get this
  // game's type before the links are refreshed.
  _jackpotBar->LinkType = _gameTile->GameTileSettings()->LinkType;
  _hasSharedJackpotBar = false;
}

void GameTileView::ReleaseJackpotBar() {
  PutBack(_linkEffect);  // it is a child of the bar
  // A shared bar is only forgotten, since this tile did not take it from the pool. The PutBack
  // below then finds an empty handle.
  if (std::exchange(_hasSharedJackpotBar, false)) _jackpotBar = nullptr;
  PutBack(_jackpotBar);
}

void GameTileView::UpdateAnimations() {
  if (_jackpotBar) _jackpotBar->RefreshVisuals();
  UpdateJackpotTickers();
}

void GameTileView::UpdateJackpotTickers() {
  if (!ShouldUpdateJackpotBar()) return;
  _jackpotBar->UpdateTickers(_gameTile->JackpotSettings().get());
  _jackpotBar->RefreshVisuals();
}

// Of the tiles that share a bar, only the rightmost updates it.
bool GameTileView::ShouldUpdateJackpotBar() const {
  // With tiles A, B and C from left to right on one shared bar, A and B each see a right neighbour
  // with the same jackpot and return false. C has no such neighbour and returns true.
  if (!_gameTile || !_jackpotBar) return false;
  return !(_hasSharedJackpotBar && _rightNeighbour && _rightNeighbour->HasSameJackpot(*_gameTile));
}

bool GameTileView::HasSameJackpot(const lobby::GameTile& other) const {
  return _gameTile && _gameTile->GameTileGroupSubcategory() == other.GameTileGroupSubcategory() &&
         _gameTile->GameTileSettings()->LinkType == other.GameTileSettings()->LinkType;
}

void GameTileView::SetRightNeighbourTile(GameTileView& neighbour) {
  // Unsubscribing first also covers the same neighbour being set twice, which leaves one
  // subscription. The neighbour's event is needed because its bar may appear long after this call.
  if (_rightNeighbour) _rightNeighbour->OnTileVisualsReady -= {this, &GameTileView::RefreshLinks};
  _rightNeighbour = &neighbour;
  neighbour.OnTileVisualsReady += {this, &GameTileView::RefreshLinks};
  RefreshLinks();
}

void GameTileView::ClearRightNeighbourTile() {
  PutBack(_linkEffect);
  if (_rightNeighbour) _rightNeighbour->OnTileVisualsReady -= {this, &GameTileView::RefreshLinks};
  _rightNeighbour = nullptr;
}

void GameTileView::RefreshLinks() {
  JackpotBarView* rightBar = _rightNeighbour ? _rightNeighbour->JackpotBar() : nullptr;
  if (!_jackpotBar || !rightBar || _jackpotBar->LinkType == LinkType::None) return PutBack(_linkEffect);
  // The effect ends at a point on the neighbour's bar, so it is dropped when that bar has been
  // replaced. If the bar is the same, the next line keeps the existing effect.
  if (_linkedBar != rightBar) PutBack(_linkEffect);
  if (_linkEffect || _jackpotBar->LinkType != rightBar->LinkType) return;
  if (!_jackpotBar->RightLinkPoint) {
    return Log::Warn(this, "{0} does not have RightLinkPoint configured", _jackpotBar->Name());
  }

  const auto& effect = TemplateConfiguration->GetLinkEffect(_jackpotBar->LinkType);
  const auto* original = effect ? effect.Original().Get<QuellstarEffect>() : nullptr;
  if (!original) return;
  _linkEffect = &_pool->GetItemFromPool(*original, *_jackpotBar->RightLinkPoint);
  _linkEffect->SetEndTransform(rightBar->LeftLinkPoint.Get());
  _linkedBar = rightBar;
}

void GameTileView::Reset() {
  ++_generation;
  BackgroundImage->SetTexture(nullptr);
  _configuration = nullptr;
  // Also cancels a load in progress. The image and _configuration let go of the art first, so this
  // view no longer uses it when its reference is released.
  _art.Release();
  if (_gameTile) {
    _gameTile->PersistenceMissionUpdated -= {this, &GameTileView::HandlePersistenceMissionUpdate};
    _gameTile->DailyMissionUpdated -= {this, &GameTileView::HandleDailyMissionUpdate};
    _gameTile->JackpotSettingsUpdated -= {this, &GameTileView::ConfigureAndInitialiseJackpotBar};
  }
  Body->ClearButtonListeners();
  Owner().SetActive(false);

  ReleaseJackpotBar();
  PutBack(_footer);
  // Must precede PutBack, which empties the handle. Otherwise the pooled view would stay
  // subscribed to this game's counter.
  if (_slotMetaView) _slotMetaView->ResetSubscriptions();
  PutBack(_slotMetaView);
  ClearRightNeighbourTile();

  Border->Owner().SetActive(true);
  BorderOverride->Owner().SetActive(false);
  // Cleared last, because the unsubscribing above needs the tile. From here on the mission
  // handlers do nothing.
  _gameTile = nullptr;
}

}  // namespace qs::lobby
