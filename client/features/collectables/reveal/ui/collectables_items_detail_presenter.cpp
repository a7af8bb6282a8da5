/*
 * Describes the current set for the detail pages and handles what the player does there.
 * Initialize finds the album, builds the description and passes it to the view. Upgrades that were
 * seen are written to the persistent store under a key made from the card's set, level and state,
 * and the next description leaves them out. An accepted invitation to Prestige opens the
 * collectables again.
 */
#include "client/features/collectables/reveal/ui/collectables_items_detail_presenter.h"

#include <utility>

#include "api/collectables/records.h"
#include "base/format.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"

namespace qs::collectables {
namespace {

// As they are stored. Keep them if an enumerator is renamed.
constexpr const char* kSetTypes[] = {"Bronze", "Silver", "Gold", "Prestige"};
// The position in the array is the enumerator's number, so the order counts as well as the
// spelling.
constexpr const char* kItemStates[] = {"Uncollected", "Collected", "Shown", "Collecting"};

// A number beyond the list is stored as digits, so 7 becomes "7" and the array is not read past
// its end.
template <class E, std::size_t kCount>
std::string StoredNameOf(E value, const char* const (&names)[kCount]) {
  const auto number = static_cast<std::size_t>(value);
  return number < kCount ? names[number] : std::to_string(number);
}

// Such as 12_Silver_2_Collecting. An upgrade that was seen is stored under this key, so a card shows one again on its
// next level, and in another set.
std::string SeenUpgradeKey(const Item& item, const Album& album) {
  const auto setType = CollectablesExtensions::GetAlbumSetTypeByItemId(album.Sets(), item.Id());
  const auto level = CollectablesExtensions::GetCurrentItemLevel(item);
  return Format("{0}_{1}_{2}_{3}", item.Id(), StoredNameOf(setType, kSetTypes), level ? level->Level() : 0,
                StoredNameOf(item.State(), kItemStates));
}

}  // namespace

void CollectablesItemsDetailPresenter::Initialize() {
  IgnoreBackButton = false;
  View().CloseClicked += {this, &CollectablesItemsDetailPresenter::CloseView};
  View().ItemUpgradeSeen += {this, &CollectablesItemsDetailPresenter::MarkItemUpgradeAsSeen};
  View().PrestigeUpgradeClicked += {this, &CollectablesItemsDetailPresenter::InviteToPrestige};
  // The album and the listeners must be in place before the view is set up. SetupView shows the
  // selected page at once, and that can raise ItemUpgradeSeen, whose handler dereferences the
  // album.
  _album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  View().SetupView(std::make_shared<CollectablesItemsDetailViewConfiguration>(
      _album ? Describe(*_album) : CollectablesItemsDetailViewConfiguration()));
}

CollectablesItemsDetailViewConfiguration CollectablesItemsDetailPresenter::Describe(const Album& album) const {
  const int currentSet = _collectables.CurrentSetId();
  CollectablesItemsDetailViewConfiguration details{
      .SetType = CollectablesExtensions::GetAlbumCurrentSetType(album, currentSet),
      .SelectedItemId = _selectedItem->Id(),
      .IsPrestigeEnabled = _prestige.IsPrestigeEnabled(),
      .CanPlayerUpgradeToPrestige = _prestige.CanPlayerUpgradeToPrestige(),
      .SetReplay = _collectables.CurrentSetReplay() + 1};
  const auto set = CollectablesExtensions::GetSet(album, currentSet);
  // With no set the item list stays empty, and the view then only disables its arrows.
  if (!set) return details;
  details.SetItems = set->Items();
  // Adds one flag per item in the same order, since the pages read both lists with one index.
  for (const auto& item : details.SetItems)
    details.ShouldShowItemUpgrade.push_back(ShouldShowItemUpgrade(*item, album));
  return details;
}

bool CollectablesItemsDetailPresenter::ShouldShowItemUpgrade(const Item& item, const Album& album) const {
  const auto level = CollectablesExtensions::GetCurrentItemLevel(item);
  // Level 0 is where a card starts, so there is no upgrade to show yet.
  return level && level->Level() > 0 && !_store.ContainsKey(SeenUpgradeKey(item, album));
}

void CollectablesItemsDetailPresenter::MarkItemUpgradeAsSeen(const Item& item) {
  const std::string key = SeenUpgradeKey(item, *_album);
  // Only the presence of the key is ever checked here, so the value merely repeats it.
  _store.AddOrUpdateKeyAndValue(key, key);
}

void CollectablesItemsDetailPresenter::InviteToPrestige() {
  _inviteToPrestige.Execute({this, &CollectablesItemsDetailPresenter::OnPrestigeAnswer});
}

void CollectablesItemsDetailPresenter::OnPrestigeAnswer(bool hasMovedUp) {
  // The answer can arrive after the player has left, and opening the collectables then would pull
  // him back.
  if (hasMovedUp && !HasPlayerLeft()) _openCollectables.Execute(/*shouldShowLoadingScreen=*/false, "");
}

}  // namespace qs::collectables
