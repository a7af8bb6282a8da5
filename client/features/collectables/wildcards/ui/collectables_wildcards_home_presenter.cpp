/*
 * Joins the wildcard upgrade screen to the collectables and wildcards models. Initialize
 * subscribes to the view, fills it with the unfinished cards of the current set, and then lets
 * changes of availability refresh the rewards until a card is confirmed. A confirmed card is
 * looked up again by id, its steps are worked out, and the request is sent; the view plays the
 * steps only after the request has succeeded. CreateViewModel has to find the wildcard before
 * UpgradeOf is of use, because it stores the points and the set type that UpgradeOf reads.
 */
#include "client/features/collectables/wildcards/ui/collectables_wildcards_home_presenter.h"

#include <algorithm>

#include "api/collectables/records.h"
#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/collectables/wildcards_model.h"

namespace qs::collectables {

void CollectablesWildcardsHomePresenter::Initialize() {
  View().UpgradeItemSelected += {this, &CollectablesWildcardsHomePresenter::OnUpgradeItemSelected};
  View().LabButtonClicked += {this, &CollectablesWildcardsHomePresenter::OpenHome};
  View().Setup(CreateViewModel());
  _collectables.Availability().OnChange += {this, [this](const auto&) { ShowNewRewards(); }};
  _tutorial.TryStartTutorial({tutorials::TutorialEvent::WildCardInfo});
}

// Without the wildcard there are no cards to choose, and the player can only go on to the home.
CollectablesWildcardsHomeViewModel CollectablesWildcardsHomePresenter::CreateViewModel() {
  CollectablesWildcardsHomeViewModel model;
  const auto wildcards = _wildcards.Wildcards();
  const auto wildcard = std::ranges::find(wildcards, _boxId, [](const auto& each) { return each->BoxId; });
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  const auto set = album ? CollectablesExtensions::GetSet(*album, _collectables.CurrentSetId()) : nullptr;
  // A missing wildcard, album or set all end here: the model keeps its defaults, with no items and
  // 0 points, and the stored points and set type stay as they were.
  if (wildcard == wildcards.end() || !set) {
    Log::Warn(this, "There is no wildcard with the box id {0}", _boxId);
    return model;
  }
  // Stored before the loop below, because UpgradeOf reads both fields for each item.
  _wildcardPoints = (*wildcard)->ShardAmount;
  _setType = CollectablesExtensions::GetAlbumCurrentSetType(*album, set->Id());
  model.AlbumSetType = _setType;
  model.WildcardPoints = _wildcardPoints;
  model.SetRewards = set->Rewards();
  model.TradePoints = album->DuplicatesBalance();
  for (const auto& item : set->Items()) {
    if (!CollectablesExtensions::IsCompleted(item->State())) model.Items.push_back(UpgradeOf(*item).Offer());
  }
  return model;
}

// The offer on a tile and the steps of the animation both start here, so they follow the same
// inputs. A current replay of 0 is passed on as 1.
WildcardUpgrade CollectablesWildcardsHomePresenter::UpgradeOf(const Item& item) const {
  return {item, _wildcardPoints, _setType, _collectables.CurrentSetReplay() + 1};
}

// They are lower once Lab Overdrive has ended.
void CollectablesWildcardsHomePresenter::ShowNewRewards() {
  // After the confirmation the tiles and the stored points stay as they are while the request runs
  // and the steps play.
  if (!_isConfirmed) View().ShowRewards(CreateViewModel());
}

void CollectablesWildcardsHomePresenter::OpenHome() { _openCollectables.Execute(false, ""); }

void CollectablesWildcardsHomePresenter::OnUpgradeItemSelected(int itemId) {
  // Set before the request starts, so that a change of availability during it cannot rebuild the
  // model.
  _isConfirmed = true;
  // The view hands over just an id, so the card is taken from the current data and not from the
  // model that filled the screen.
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  const auto item =
      album ? CollectablesExtensions::GetItem(*album, itemId, _collectables.CurrentSetId(), true) : nullptr;
  if (!item) return OpenHome();  // a refresh has brought another set
  // The shared pointer goes in by value, so the coroutine keeps the card alive across its awaits.
  Spawn(Upgrade(item));
}

// The request is not cancelled with the screen: the backend applies the wildcard anyway, and the album must follow.
Task<> CollectablesWildcardsHomePresenter::Upgrade(std::shared_ptr<Item> item) {
  const CancellationToken closed = Token();
  // Worked out before the request, from the card as it is now. After the await the card could
  // already hold its new level, and the steps would start from there.
  auto upgrade = UpgradeOf(*item).Steps();
  try {
    co_await _wildcards.UpgradeItemWithWildcard(item->Id(), _boxId);
  } catch (...) {
    // The order of the checks counts: a closed screen ends quietly, a refusal after the season
    // closes the screen with no report, and just the remaining failures reach the player with a
    // restart action.
    if (closed.IsCancelled()) co_return;
    if (IsRefusedAfterSeason(std::current_exception())) co_return CloseView();
    _errors.Report(errors::CollectablesError::WildcardsApplyError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
    co_return;
  }
  if (!closed.IsCancelled()) co_await View().ShowUpgrade(std::move(upgrade));
}

}  // namespace qs::collectables
