/*
 * Orders charms by a tuple of keys that is compared from left to right, with the active charm set
 * apart if it must lead.
 */
#include "client/features/charms/parts/charms_panel_presenter.h"

#include <algorithm>
#include <tuple>

namespace qs::charms {

CharmList SortEligibleCharms(const CharmList& charms, const std::shared_ptr<CharmData>& activeCharm,
                             const std::vector<std::string>& rarities, DateTime now, bool activeCharmFirst) {
  CharmList sorted = charms;
  const bool hasFirst = activeCharmFirst && activeCharm;
  // Taken out before sorting, so that the insertion below doesn't show it twice.
  if (hasFirst) std::erase(sorted, activeCharm);

  const auto rank = [&](const std::shared_ptr<CharmData>& charm) {
    const auto rarity = std::ranges::find(rarities, charm->Rarity());
    const bool isActive = activeCharm && activeCharm->Id() == charm->Id();
    // False sorts before true, and negated numbers put the higher first: 5 uses become -5 and
    // precede 3. Rarities follow their order in the list, with unknown ones at -1 ahead of them.
    return std::tuple(!charm->IsOwned(), charm->IsCooldownState(now, isActive), charm->CurrentUses() == 0,
                      rarity == rarities.end() ? -1 : rarity - rarities.begin(), -charm->CurrentUses(),
                      -charm->Level());
  };
  std::ranges::stable_sort(sorted, {}, rank);
  if (hasFirst) sorted.insert(sorted.begin(), activeCharm);
  return sorted;
}

}  // namespace qs::charms
