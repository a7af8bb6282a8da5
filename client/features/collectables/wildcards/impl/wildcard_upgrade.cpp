/*
 * Works out what a wildcard's points do to a card, without changing the card. Offer sums up the
 * levels and rewards gained, while Steps describes the same climb as pairs of start and end
 * states. Both begin at the card's level index and collected points.
 */
#include "client/features/collectables/wildcards/impl/wildcard_upgrade.h"

#include <algorithm>

#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

// The card is kept by reference and read again on each call, so it must outlive this object.
WildcardUpgrade::WildcardUpgrade(const Item& item, int wildcardPoints, CollectablesAlbumSetType setType, int play)
    : _item(item), _wildcardPoints(wildcardPoints), _setType(setType), _play(play) {}

CollectablesWildcardUpgradeSelectionItem WildcardUpgrade::Offer() const {
  CollectablesWildcardUpgradeSelectionItem offer{
      .ItemId = _item.Id(), .State = StateAt(_item.ItemLevelIndex(), _item.CollectedPoints(), false)};
  int points = _item.CollectedPoints() + _wildcardPoints;
  for (int index = _item.ItemLevelIndex(); const auto level = CollectablesExtensions::GetItemLevel(_item, index);
       ++index) {
    // With 50 points and a wildcard of 300, 350 pays the 200 of level 0. The 150 left are fewer
    // than the 400 of level 1, so one level is offered.
    if (points < level->Points()) break;
    points -= level->Points();
    ++offer.UpgradeLevels;
    const auto rewards = rewards::WrappedRewardExtension::ToWrappedRewards(level->Rewards());
    offer.UpgradeRewards.insert(offer.UpgradeRewards.end(), rewards.begin(), rewards.end());
  }
  return offer;
}

CollectablesWildcardItemUpgradeData WildcardUpgrade::Steps() const {
  // Holds the points not yet spent. It ends below 0 when the last step falls short, as in 150 -
  // 200 = -50.
  CollectablesWildcardItemUpgradeData upgrade{.OverflowPoints = _item.CollectedPoints() + _wildcardPoints};
  const int last = static_cast<int>(_item.Levels().size()) - 1;
  int startPoints = _item.CollectedPoints();
  for (int index = _item.ItemLevelIndex(); index <= last && upgrade.OverflowPoints > 0; ++index) {
    const int required = _item.Levels()[index]->Points();
    const bool isReached = upgrade.OverflowPoints >= required;
    const bool isCompleted = isReached && index == last;
    // A reached level ends with the number and requirement of the next one but with its own full
    // points, such as 200/400 on level 1.
    auto end =
        StateAt(isReached ? std::min(index + 1, last) : index, std::min(upgrade.OverflowPoints, required), isCompleted);
    // No level follows the last one, so its number is raised here, for example from 2 to 3.
    if (isCompleted) ++end.Level;
    upgrade.Steps.push_back({StateAt(index, startPoints, false), std::move(end)});
    upgrade.OverflowPoints -= required;
    startPoints = 0;
  }
  return upgrade;
}

ItemUpgradeState WildcardUpgrade::StateAt(int levelIndex, int points, bool isCompleted) const {
  ItemUpgradeState state{.Points = points, .IsItemCompleted = isCompleted};
  state.AssetId = CollectablesExtensions::GetItemAssetId(_item, _setType, _play, levelIndex, isCompleted);
  if (const auto level = CollectablesExtensions::GetItemLevel(_item, levelIndex)) {
    state.RequiredPoints = level->Points();
    state.Level = level->Level();
  }
  return state;
}

}  // namespace qs::collectables
