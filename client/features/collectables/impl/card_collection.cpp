/*
 * Serves the rewards feature by passing its requests on to the collectables models, keeping no
 * boxes or wild cards of its own. Boxes go to the album cards model and wild cards to the model of
 * their rewards, while the count of unopened boxes is read from the current album each time it is
 * asked for. Initialize subscribes to the availability property, so that a change there raises
 * AvailabilityChanged here.
 */
#include "client/features/collectables/impl/card_collection.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_command.h"

namespace qs::collectables {

void CardCollection::Initialize() {
  _collectables.Availability().OnChange += {this, [this](const auto&) { AvailabilityChanged(); }};
}

bool CardCollection::IsAvailable() const { return _collectables.Availability().Value()->IsAvailable(); }

int CardCollection::CountUnopenedBoxes() const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  if (!album) {
    Log::Warn(this, "the current Album (from CollectableModel) is null");
    return 0;
  }
  // Adds up the boxes over the tiers: tiers holding 2, 0 and 3 give 5.
  return Seq(album->UnopenedBoxes()).Sum([](const auto& tier) { return tier->Count(); });
}

void CardCollection::AddBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> boxes) {
  _albumCards.SynchroniseBoxes(std::move(boxes));
}

void CardCollection::RefreshBoxes() { _albumCards.GetBoxes(); }

void CardCollection::AddWildCards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> wildCards) {
  _wildCards.AddCollectedWildCardRewards(std::move(wildCards));
}

// The command is resolved when home is opened, not at construction like the injected fields.
void CardCollection::OpenHome() { _container.Resolve<IOpenCollectablesCommand>()->Execute(true, ""); }

void CardCollection::OnHomeButtonClickedInReveal() {
  // Comes before the check, so the wild cards are dropped even when there is no season to log.
  _wildCards.ClearCollectedWildCardRewards();
  if (IsAvailable()) {
    _analytics.LogCollectablesButtonClickedEventFromRewardPackLocation(_collectables.Data().Season().Id());
  } else {
    _analytics.LogCollectablesButtonClickedEventFromRewardPackLocationNoSeason();
  }
}

}  // namespace qs::collectables
