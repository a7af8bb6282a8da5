/*
 * Writes one line of the leaderboard, rank and name, and picks the material that sets free places
 * and the player's own place apart.
 */
#include "client/features/collectables/cards/collectables_jackpot_leaderboard_item_view.h"

#include "base/format.h"
#include "client/core/localisation/localization_manager.h"

namespace qs::collectables {

void CollectablesJackpotLeaderboardItemView::SetupView(const CollectablesLeaderboardListItemPayload& place) {
  // Only the text of a free place is a key to translate. A player's name is shown as it is.
  const std::string name = place.RealPlayer ? place.PlayerName : _texts.Translate(place.PlayerName);
  NameText->SetText(Format("{0}. {1}", place.PlayerRank, name));
  // A free place is tested first, so CurrentPlayer counts only for a real player.
  const auto& material = !place.RealPlayer     ? DisabledMaterial
                         : place.CurrentPlayer ? HighlightedMaterial
                                               : GenericMaterial;
  if (material) NameText->SetMaterial(material);
}

}  // namespace qs::collectables
