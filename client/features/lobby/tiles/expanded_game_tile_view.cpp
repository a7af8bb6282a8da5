/*
 * Shows one lobby tile in its enlarged form, from Open until it is hidden or reset. Open fills the
 * view at once and spawns the art load, which later adds the background, the light and the jackpot
 * bar. Each UpdateView moves the maximization, then the expansion, by one frame and passes the
 * result to the animated parts. Hide runs the motion backwards and leaves the end to a timer,
 * while Reset ends everything immediately. _isOpen is true only while _gameTile is set, and
 * several methods rely on that.
 */
#include "client/features/lobby/tiles/expanded_game_tile_view.h"

#include <utility>

#include "api/init/records.h"
#include "client/core/utils/collection_item_type.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/scene_object_extensions.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/tiles/ui/jackpot_bar_factory.h"
#include "client/features/lobby/tiles/ui/slot_meta_view.h"
#include "client/features/lobby/tiles/ui/tile_parts.h"
#include "client/features/missions/mission_extensions.h"
#include "engine/engine.h"

namespace qs::lobby {
namespace {

using missions::IGameTileDailyMissionsView;
using missions::IGameTileMissionChaseView;
using missions::IGameTileMissionsView;
using missions::IGameTilePremiumMissionsView;

// An animation without a length ends in one step.
float ProgressOfThisFrame(float duration) { return duration > 0 ? Engine::Current().Time().SmoothDelta / duration : 1; }

// The handle is emptied before the object is destroyed, so no later call can reach a part that is
// on its way out.
template <class Part>
void DiscardPart(Handle<Part>& part) {
  GameObject* object = OwnerOf(std::exchange(part, nullptr).Get());
  if (object) utils::SceneObjectExtensions::HideAndDestroy(*object);
}

// Panels differ in what they animate, so the kind is found by casting. A null panel fails every
// cast and nothing happens, which SetIsExpanded relies on.
void SetPanelAnimated(IGameTileMissionsView* panel, bool isAnimated) {
  if (auto* daily = dynamic_cast<IGameTileDailyMissionsView*>(panel)) {
    isAnimated ? daily->PlayRewardAnimation() : daily->ResetRewardAnimation();
  } else if (auto* premium = dynamic_cast<IGameTilePremiumMissionsView*>(panel)) {
    isAnimated ? premium->PlayRewardAnimation() : premium->ResetRewardAnimation();
  } else if (auto* chase = dynamic_cast<IGameTileMissionChaseView*>(panel)) {
    isAnimated ? chase->StartPanelSwapAnimation() : chase->StopPanelSwapAnimation();
  }
}

}  // namespace

// Finds the panel for the current mission, or creates it on first use. The result is null without
// a tile or a mission, and also if the mission's panel is not of the requested type, so callers
// have to check it.
template <class Panel>
Panel* ExpandedGameTileView::GetOrCreateMissionPanel() {
  const lobby::GameTile::MissionPtr mission = _gameTile ? _gameTile->DailyMission() : nullptr;
  if (!mission) return nullptr;
  // Another mission may need another kind of panel, even while the tile is open.
  const bool isOtherMission = std::exchange(_missionId, mission->Id) != mission->Id;
  // Hides the panels of all kinds, since the former mission may have used a different one.
  if (isOtherMission) ToggleMissionPanels(false);

  // The flag serves as the index: 0 for missions without timed objectives, 1 for those with them.
  // A timed premium mission thus uses _missionPanels[1].Premium. The reference makes the
  // assignment below store the new panel there.
  auto& panel = PanelOfKind(_missionPanels[mission->HasTimedObjectives]);
  if (!panel) {
    const auto& provider = mission->HasTimedObjectives ? TimedMissionsPanelProvider : MissionsPanelProvider;
    panel = provider->GetMissionsPanelView(mission->DisplayType.value_or(""), *MissionsPanelParent);
    // Subscribed only on creation, so a panel that is used again does not report a request twice.
    if (auto* premium = dynamic_cast<IGameTilePremiumMissionsView*>(panel.Get())) {
      premium->ShowInfoPopUp += {this, &ExpandedGameTileView::OnPremiumInfoRequested};
    }
  }
  // SetIsExpanded reaches only the panels that exist when it is called. One that turns up while
  // the tile is expanded has to be started here.
  if (isOtherMission && _isExpanded) SetPanelAnimated(panel.Get(), true);
  return dynamic_cast<Panel*>(panel.Get());
}

void ExpandedGameTileView::Open(std::shared_ptr<lobby::GameTile> tile, IGameTilesAssetLoader& loader,
                                assets::IAssetBundlesService& assetBundles) {
  // Must come first: it ends a tile that is still open, tells the listeners, and clears the fields
  // that are set next.
  Reset();
  _assetBundles = &assetBundles;
  _gameTile = std::move(tile);
  _isOpen = true;
  _model = {};
  if (const auto& clip = TemplateConfiguration->TileAnimationSet->HugeToExpanded) {
    _model.MaximizationDuration = clip->Length;
  }
  Owner().SetActive(true);
  Configure();
  ButtonEffects->SetEnabled(false);
  ShowZarnelRequirement();
  AnimateGameTileParts();
  SetIsExpanded(true);
  SetIsMaximized(true);
  UpdateView();
  // Runs last because the load only adds to a view that is already complete without its art.
  Spawn(LoadAndShowArt(loader, _gameTile->GameTileSettings()->SpritesheetName));
}

void ExpandedGameTileView::Configure() {
  // Without a mission, panels from an earlier tile could still be visible.
  if (!GetOrCreateMissionPanel()) ToggleMissionPanels(false);
  // Cleared before adding, so that the play button never has two sets of listeners.
  Body->ClearButtonListeners();
  Body->AddPlayButtonListeners({this, &ExpandedGameTileView::OnPlayClicked},
                               {this, &ExpandedGameTileView::OnZarnelLockClicked});
  // The premium missions' info leaves the receiver locked unless it is closed by its button.
  UnlockBackgroundClickReceiver();
  BackgroundClickReceiver->ClickOnTheEmptySpace += {this, &ExpandedGameTileView::Hide};
  // The search is done once, and its result serves later openings too.
  if (!_animatedParts) _animatedParts = FindAnimatedParts(Owner());
  if (const auto footer = GameTileFooterLoader::LoadFooter(_gameTile->GameTileSettings()->Footer, *_assetBundles)) {
    _footer = &Instantiate(*footer, &*FooterParent);
  }
  OnGameTileUpdated(_gameTile);
}

// A tile in any other status gets an empty text, so no amount is left over from an earlier tile.
void ExpandedGameTileView::ShowZarnelRequirement() {
  if (_gameTile->Status() != GameTileStatus::ZarnelLocked) return ExtraPanels->SetQuellstarStatus("");
  const std::int64_t required = _gameTile->GameTileSettings()->ZarnelRequired;
  ExtraPanels->SetQuellstarStatus(
      utils::CurrencyFormatUtil::Format(required, effects::CollectionItemType::Zarnel, false, false));
}

void ExpandedGameTileView::AddSlotMetaView(const std::shared_ptr<slots::ISlotMetaCounter>& counter) {
  const auto original = SlotMetaViewFactory::GetSlotMetaViewTemplate(counter.get(), *_assetBundles);
  if (!original) return;
  _slotMetaView = &Instantiate(*original, &*SlotMetaParent);
  _slotMetaView->Initialise(counter);
  // Starts at 0, and UpdateAnimations then moves it along with the maximization.
  _slotMetaView->SetExpansionProgress(0);
}

// The name is taken by value because it has to survive the wait for the art.
Task<> ExpandedGameTileView::LoadAndShowArt(IGameTilesAssetLoader& loader, std::string spriteSheetName) {
  StartLoading();
  // The token is taken before the wait and checked after it. Once Reset has released the art,
  // _gameTile is null, and neither the art nor an error may be applied any more.
  const CancellationToken released = _art.Hold(loader, spriteSheetName);
  ExpandedLobbyGameTileAssets art;
  try {
    art = co_await loader.LoadExpandedAssets(spriteSheetName);
  } catch (...) {
    if (!released.IsCancelled()) SetError(StatusOfFailedLoad(std::current_exception()));
    co_return;
  }
  if (!released.IsCancelled()) SetConfiguration(art);
}

void ExpandedGameTileView::StartLoading() {
  Body->ShowLoading(*_gameTile);
  AnimateGameTileParts();
}

void ExpandedGameTileView::SetConfiguration(const ExpandedLobbyGameTileAssets& art) {
  const app::LobbyGameTileConfiguration* configuration = art.LobbyGameTileConfiguration.get();
  BackgroundImage->SetTexture(art.BackgroundTexture);
  // Art can come without a configuration, in which case the light keeps its colour.
  if (configuration) TileLight->SetOpaqueTileLightColor(configuration->GameTileLightColor);
  ExtraPanels->ConfigureSubView(*_gameTile, *TemplateConfiguration, configuration);
  Body->ShowLoaded(*_gameTile);
  AnimateGameTileParts();
  ShowJackpotBar(configuration);
}

void ExpandedGameTileView::ShowJackpotBar(const app::LobbyGameTileConfiguration* configuration) {
  const auto bars = JackpotBarFactory::GetJackpotBarConfiguration(configuration, *_gameTile, *TemplateConfiguration);
  const JackpotBarView* original = bars ? JackpotBarFactory::GetJackpotBar(*bars, *_gameTile, false) : nullptr;
  if (!original) return;
  _jackpotBar = &Instantiate(*original, &*HeaderParent);
  _jackpotBar->LinkType = _gameTile->GameTileSettings()->LinkType;
  JackpotBarFactory::Fill(*_jackpotBar, *_gameTile, *configuration);
  // The bar appears only when the art has arrived, so it plays its own expansion and does not
  // share the one started by Open.
  _jackpotBar->PlayExpansionAnimation();
}

// Needs a tile, because PanelOfKind reads its mission. Hide may call this because Reset clears
// _isOpen before it drops the tile.
void ExpandedGameTileView::SetIsExpanded(bool isExpanded) {
  _isExpanded = isExpanded;
  for (MissionPanels& each : _missionPanels) SetPanelAnimated(PanelOfKind(each).Get(), isExpanded);
}

void ExpandedGameTileView::SetIsMaximized(bool isMaximized) {
  _isMaximized = isMaximized;
  ExtraPanels->ToggleQuellstarStatus(isMaximized);
}

void ExpandedGameTileView::UpdateView() {
  if (!_gameTile) return;
  if (_jackpotBar) _jackpotBar->UpdateTickers(_gameTile->JackpotSettings().get());

  // Read before the step, so the flags below describe the state before this frame. The frame that
  // reaches 1 still counts as playing, and the next one does not.
  const float progress = _model.TotalMaximizationProgress();
  // With a duration of 0.5 seconds and a frame of 0.02 seconds the step is 0.04, so the motion
  // takes about 25 frames.
  const float step = ProgressOfThisFrame(_model.MaximizationDuration);
  _model.IsMinimized = !_isMaximized && progress <= 0;
  _model.IsPlayingMaximizeAnimation = !_isMaximized || progress < 1;
  _model.SetTotalMaximizationProgress(progress + (_isMaximized ? step : -step));
  // While the tile is being minimized, the expansion values stay as they are.
  if (_isMaximized) {
    _model.IsExpanded = _isExpanded;
    // An expanded tile has the progress 0 and a collapsed one has 1, so expanding counts down.
    const float target = _isExpanded ? 0 : 1;
    const float move = (_isExpanded ? -1 : 1) * ProgressOfThisFrame(ExpandAnimation->Length);
    // Until the maximization is complete, the expansion is held at its target, so the two motions
    // never run together. Afterwards it moves by one step a frame: with a length of 0.4 seconds
    // and a frame of 0.02 seconds that is 0.05, or about 20 frames from end to end.
    _model.ExpansionProgress = progress < 1 ? target : Clamp01(_model.ExpansionProgress + move);
  }
  UpdateAnimations();
}

void ExpandedGameTileView::UpdateAnimations() {
  if (_slotMetaView) _slotMetaView->SetExpansionProgress(_model.TotalMaximizationProgress());
  if (_jackpotBar) _jackpotBar->RefreshVisuals();
  AnimateGameTileParts();
}

void ExpandedGameTileView::AnimateGameTileParts() {
  if (_animatedParts) UpdateAnimatedParts(*_animatedParts);
}

void ExpandedGameTileView::Hide() {
  if (!_isOpen) return;
  if (!IsLive()) return CompleteHide();  // neither the animation nor the timer would run
  // Removes the click listener, so another tap on the empty space cannot start the hiding again,
  // and drops an earlier timer, so that two never run at once.
  StopClosingTriggers();
  if (_jackpotBar) _jackpotBar->PlayMinimizeAnimation();
  SetIsMaximized(false);
  SetIsExpanded(false);
  _animator->Play("Hide");
  // The view remains open until this timer fires or Reset comes first.
  _hideTimer = utils::SetTimeout(*this, {this, &ExpandedGameTileView::CompleteHide}, kHideSeconds);
}

void ExpandedGameTileView::CompleteHide() {
  // The timer, Reset and Hide can all lead here, but the listeners are told once for each Open.
  // The flag is cleared before they are called, so a Reset from a listener gets past this method
  // at once.
  if (!std::exchange(_isOpen, false)) return;
  StopClosingTriggers();
  OnHideAnimationComplete();
}

void ExpandedGameTileView::StopClosingTriggers() {
  if (BackgroundClickReceiver) BackgroundClickReceiver->ClickOnTheEmptySpace -= {this, &ExpandedGameTileView::Hide};
  // The member is emptied before the timer is destroyed, so a second call finds nothing to do.
  if (const auto timer = std::exchange(_hideTimer, nullptr)) timer->Destroy();
}

void ExpandedGameTileView::Reset() {
  CompleteHide();  // its listeners may call Reset
  // If a listener has already called Reset, the tile is gone and the outer call ends here. This
  // also makes Reset harmless before the first Open.
  if (!std::exchange(_gameTile, nullptr)) return;
  // The image lets go of the texture before the art that owns it is released.
  BackgroundImage->SetTexture(nullptr);
  _art.Release();
  _model.Reset();
  Body->ClearButtonListeners();
  DiscardPart(_slotMetaView);
  Owner().SetActive(false);
  DiscardPart(_jackpotBar);
  DiscardPart(_footer);
  // The tile is already null here, so PanelOfKind cannot be used. This list needs no tile and
  // covers the panels of every kind.
  for (IGameTileMissionsView* each : ExistingMissionPanels()) each->Dispose();
}

void ExpandedGameTileView::Dispose() {
  SubView::Dispose();
  Reset();
}

// Needs a tile, though its mission may be null, as SetIsExpanded calls this for tiles without one
// too. Premium is tested first and wins over a chase.
Handle<IGameTileMissionsView>& ExpandedGameTileView::PanelOfKind(MissionPanels& panels) const {
  if (missions::MissionExtensions::IsPremiumMission(_gameTile->DailyMission())) return panels.Premium;
  return missions::MissionExtensions::IsMissionChase(_gameTile->DailyMission()) ? panels.Chase : panels.Daily;
}

// Returns plain pointers in a list of its own, without the kinds that were never created.
std::vector<IGameTileMissionsView*> ExpandedGameTileView::ExistingMissionPanels() const {
  std::vector<IGameTileMissionsView*> existing;
  for (const MissionPanels& each : _missionPanels) {
    existing.insert(existing.end(), {each.Daily.Get(), each.Premium.Get(), each.Chase.Get()});
  }
  std::erase(existing, nullptr);
  return existing;
}

void ExpandedGameTileView::ToggleMissionPanels(bool isShown) {
  for (IGameTileMissionsView* each : ExistingMissionPanels()) each->ToggleMissionPanel(isShown);
}

// Does nothing if the tile's current mission calls for another kind of panel. The next two methods
// work the same way.
void ExpandedGameTileView::ConfigurePremiumMission(const lobby::GameTile::MissionPtr& mission) {
  if (auto* panel = GetOrCreateMissionPanel<IGameTilePremiumMissionsView>()) panel->ConfigurePremiumMission(mission);
}

void ExpandedGameTileView::ConfigureDailyMission(
    const lobby::GameTile::MissionPtr& mission,
    const std::shared_ptr<const missions::MissionRewardMultiplier>& multiplier) {
  if (auto* panel = GetOrCreateMissionPanel<IGameTileDailyMissionsView>()) {
    panel->ConfigureDailyMission(mission, TemplateConfiguration->MissionAssetsConfig.Get().get(), multiplier);
  }
}

void ExpandedGameTileView::ConfigureMissionChase(const missions::GameTileMissionChaseMissionViewModel& mission,
                                                 const missions::GameTileMissionChaseObjectiveViewModel& objective) {
  if (auto* panel = GetOrCreateMissionPanel<IGameTileMissionChaseView>()) {
    panel->ConfigureMissionChase(mission, objective);
  }
}

void ExpandedGameTileView::ConfigureTimedMissionObjective(const missions::GameTileTimedObjectiveViewModel& objective) {
  // Timed objectives are part of the common panel interface, so any kind of panel will do.
  if (auto* panel = GetOrCreateMissionPanel()) panel->ConfigureTimedObjective(objective);
}

void ExpandedGameTileView::ConfigureMissionBadges() {
  ShowMissionBadges(MissionBadges.Get(), *_gameTile, *TemplateConfiguration);
}

void ExpandedGameTileView::ConfigurePersistenceMissionBadge() {
  ShowPersistenceMissionBadge(MissionBadges.Get(), *_gameTile);
}

void ExpandedGameTileView::OnPremiumInfoRequested() {
  // A tap outside the pop-up would otherwise count as a click on the empty space and hide the
  // tile.
  LockBackgroundClickReceiver();
  ShowPremiumMissionInfoPopUp();
}

}  // namespace qs::lobby
