/*
 * Gathers the letters, the leaderboard and the record of what the player has seen, and hands them
 * to the popup. The view reports back each letter it displays, and that is stored for the next
 * opening.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_popup_presenter.h"

#include "api/collectables/records.h"
#include "base/format.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"

namespace qs::collectables {
namespace {

// Names the letter's state too, so that each state is highlighted once.
std::string SeenKeyOf(const Item& letter) {
  // A state without a known name gives an empty ending, such as "Jackpot_501_" for letter 501.
  const auto* const state = api::EnumTypeOf<api::collectables::ItemState>().Find(static_cast<int>(letter.State()));
  return Format("Jackpot_{0}_{1}", letter.Id(), state ? state->CodeName : "");
}

}  // namespace

void CollectablesJackpotCardsPopupPresenter::Initialize() {
  View().BackButtonClicked += {this, &CollectablesJackpotCardsPopupPresenter::CloseView};
  // Attached before SetupView, because the letters are reported as seen during that call.
  View().SetItemUpgradeRequest += {this, &CollectablesJackpotCardsPopupPresenter::SetItemUpgradeSeen};

  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  const auto jackpotSet = album ? CollectablesExtensions::GetJackpotSet(album->Sets()) : nullptr;
  // Without an album or jackpot set the popup stays unfilled, but the back button already works.
  if (!jackpotSet) return;
  std::vector<JackpotCard> cards;
  for (const auto& letter : jackpotSet->Items()) {
    // Has to be read before SetupView, which leads to the same keys being stored.
    cards.push_back({.Letter = letter, .ShouldShowUpgrade = !_store.ContainsKey(SeenKeyOf(*letter))});
  }
  View().SetupView(*jackpotSet, cards, CollectablesJackpotLeaderboard::Of(_collectables.Data()));
}

void CollectablesJackpotCardsPopupPresenter::SetItemUpgradeSeen(const Item& letter) {
  // Just the presence of the key is checked later, so the value merely repeats it.
  _store.AddOrUpdateKeyAndValue(SeenKeyOf(letter), SeenKeyOf(letter));
}

}  // namespace qs::collectables
