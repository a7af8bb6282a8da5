/*
 * Answers questions about the player's prestige state from the collectables data and the user
 * flags. Each answer is worked out anew from the current album and set id, so nothing here has to
 * be refreshed when the data changes. The questions build on each other: an upgrade needs prestige
 * to be enabled, which in turn needs an album with a prestige set.
 */
#include "client/features/collectables/prestige/collectables_prestige_facade.h"

#include <algorithm>

#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"

namespace qs::collectables {

bool CollectablesPrestigeFacade::HasPrestigeSet() const {
  constexpr int kSetsWithPrestige = 4;
  const auto album = CurrentAlbum();
  if (!album) return false;
  const auto sets = album->Sets();
  // Jackpot sets do not count. Four normal sets and one jackpot set give 4, hence true; three
  // normal sets and a jackpot set give 3, hence false.
  return std::ranges::count_if(sets, [](const auto& set) { return !CollectablesExtensions::IsJackpotSet(*set); }) ==
         kSetsWithPrestige;
}

bool CollectablesPrestigeFacade::IsPrestigeEnabled() const {
  return _collectables.IsPrestigeEnabled() && HasPrestigeSet() && _collectables.Availability().Value()->IsAvailable();
}

bool CollectablesPrestigeFacade::CanPlayerUpgradeToPrestige() const {
  // Only Gold leads to Prestige, so a player already in Prestige gets false.
  if (!IsPrestigeEnabled() || CurrentSetType() != CollectablesAlbumSetType::Gold) return false;
  const auto set = CurrentSet();
  // Every item of the Gold set has to be shown, not just collected.
  return set && CollectablesExtensions::AreAllItemsShown(*set);
}

bool CollectablesPrestigeFacade::PrestigeOnBoardingNotSeen() const {
  // Before the flags have arrived, the default of GetFlag would look like "not seen"; the first
  // check prevents that.
  return _flags.UserFlags().Value() && !_flags.GetFlag(PrestigeOnBoardingSeenFlag, false);
}

std::shared_ptr<Album> CollectablesPrestigeFacade::CurrentAlbum() const {
  return CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
}

std::shared_ptr<Set> CollectablesPrestigeFacade::CurrentSet() const {
  const auto album = CurrentAlbum();
  return album ? CollectablesExtensions::GetSet(*album, _collectables.CurrentSetId()) : nullptr;
}

CollectablesAlbumSetType CollectablesPrestigeFacade::CurrentSetType() const {
  const auto album = CurrentAlbum();
  return album ? CollectablesExtensions::GetAlbumCurrentSetType(*album, _collectables.CurrentSetId())
               : CollectablesAlbumSetType::None;
}

}  // namespace qs::collectables
