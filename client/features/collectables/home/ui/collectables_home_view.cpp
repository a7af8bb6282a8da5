/*
 * Shows the state of the album and plays the changes to it. The presenter calls SetupView with a
 * configuration and then, if there is progress, StartSynchronisingView. That routine waits for the
 * album's own routine, pauses, and raises SynchroniseViewCompleteReported, on which the presenter
 * continues. Clicks are passed on as events, except for the skip button, which acts on the album
 * directly.
 */
#include "client/features/collectables/home/ui/collectables_home_view.h"

#include "base/log/log.h"
#include "client/core/utils/point_format_utils.h"
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/home/ui/collectables_home_view_configuration.h"
#include "engine/scene/routine_runner.h"

namespace qs::collectables {

void CollectablesHomeView::Initialize() {
  BaseClosableView::Initialize();
  TradeButton->Clicked += {this, [this] { TradeButtonClicked(); }};
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
  SkipButton->Clicked += {&*AlbumView, &CollectablesHomeAlbumView::StopSynchronisingView};
  for (const auto& button : TrophiesButtons) button->Clicked += {this, [this] { TrophiesButtonClicked(); }};
  InfoPanel->SetActive(false);
  SkipButton->Owner().SetActive(false);
  SetUpgrading(false);
}

void CollectablesHomeView::SetLoading(bool isLoading) {
  MainLoadingSpinnerPanel->SetActive(isLoading);
  HomePanel->SetActive(!isLoading);
}

void CollectablesHomeView::SetupView(const CollectablesHomeViewConfiguration& configuration) {
  AlbumView->SetupView(configuration);
  RewardGroup->SetActive(!configuration.CanPlayerUpgradeToPrestige);
  ShowSeason();
  TradePointsText->SetText(utils::TradePointFormatUtil::Format(configuration.Album->DuplicatesBalance()));
  TradeButton->Owner().SetActive(configuration.IsCollectablesTradePossible);
  TrophiesNotificationBadge->SetActive(configuration.HasUnseenTrophies);
  WildcardsView->SetupWildcard(configuration.IsWildcardsEnabled, configuration.UnopenedWildcardsAmount);
  // While an upgrade is pending, SynchroniseView will switch these elements itself. Switching them
  // back here would show the settled state before the cards have changed.
  if (!configuration.IsItemUpgradePending) SetUpdatingElements(false);
}

void CollectablesHomeView::ShowSeason() {
  SeasonalDecorationsView->SetupView();
  JackpotLettersViewHelper::SetupJackpotLetters(_assets, JackpotLetters);
  const auto background = _assets.GetAssetSprite("QSab_computer_sakura");
  // Without the sprite the screens stay as they are, but the decorations and letters above are
  // already set up.
  if (!background) return Log::Warn(this, "Unable to locate season background screen asset.");
  for (const auto& screen : BackgroundScreens) {
    screen->SetEnabled(true);
    screen->SetSprite(background);
  }
}

void CollectablesHomeView::StartSynchronisingView() { _synchronisation = StartRoutine(SynchroniseView()); }

bool CollectablesHomeView::IsSynchronisingView() const { return RoutineRunner::IsRunning(_synchronisation); }

// The pause lets the player look at what has changed.
Routine CollectablesHomeView::SynchroniseView() {
  // Counted before the album's routine runs, since bringing the cards up to date may change the
  // number.
  const auto count = static_cast<float>(AlbumView->CanBeSynchronisedItemViewsCount());
  SkipButton->Owner().SetActive(true);
  SetUpdatingElements(true);
  // Skipping ends the album's routine, so this wait ends early, but the pause below still follows.
  co_yield Wait::ForRoutine(AlbumView->StartSynchronisingView());
  SkipButton->Owner().SetActive(false);
  // The pause grows with the number of cards: with settings of 0.5 and 1, three cards give 3 * 0.5
  // + 1 = 2.5 seconds.
  co_yield Wait::ForSeconds(count * ShowLevelUpgradeRewardsDelayPerItemUpgraded + ShowLevelUpgradeRewardsAdditiveDelay);
  // This must come before the event, whose listener asks IsSynchronisingView and would otherwise
  // return without enabling the handlers.
  _synchronisation = nullptr;
  SetUpdatingElements(false);
  SynchroniseViewCompleteReported();
}

void CollectablesHomeView::SetUpdatingElements(bool isUpdating) {
  for (const auto& each : ActivateWhenUpdatingElements) each->SetActive(isUpdating);
  for (const auto& each : DeactivateWhenUpdatingElements) each->SetActive(!isUpdating);
}

}  // namespace qs::collectables
