/*
 * Takes the responses of the collectables backend to the albums they concern, and passes the
 * events of the season, albums and sets on as its own. A response is matched by album id, and one
 * whose album the season lacks changes nothing. So the season has to arrive before anything that
 * refers to its albums. Opened boxes take a longer path: Open describes each box against the old
 * state, then Finish updates the album and reports the result. Uncollected rewards of missions and
 * objectives are kept apart from those of albums and sets.
 */
#include "client/features/collectables/domain/collectables_manager.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"

namespace qs::collectables {

using api::collectables::BoxModCategory;
using api::collectables::IItemStateUpdate;
using api::collectables::ItemCategory;
using api::shared::IUncollectedReward;
using api::shared::RewardSourceType;

namespace {

// The rewards of albums and sets come with the responses of the collectables backend.
bool IsAdmitted(const IUncollectedReward& reward) {
  return reward.Source == RewardSourceType::Mission || reward.Source == RewardSourceType::Objective ||
         reward.Source == RewardSourceType::ObjectiveCount;
}

}  // namespace

CollectablesManager::CollectablesManager(std::shared_ptr<utils::ITime> time)
    : _season(Make<collectables::Season>(std::move(time))) {
  _season->Updated += {this, std::ref(Updated)};
  // Added albums and sets go through methods rather than straight to an event, because their
  // reward collections have to be followed too.
  _season->AlbumsAdded += {this, &CollectablesManager::OnAlbumsAdded};
  _season->AlbumsRemoved += {this, std::ref(AlbumsRemoved)};
  _season->BoxTiersAdded += {this, std::ref(BoxTiersAdded)};
  _season->BoxTiersRemoved += {this, std::ref(BoxTiersRemoved)};
  _season->SetsAdded += {this, &CollectablesManager::OnSetsAdded};
  _season->AlbumOrSetCompleted += {this, std::ref(AlbumOrSetCompleted)};
}

BoxTierList CollectablesManager::BoxTiers() const {
  BoxTierList all;
  for (const auto& album : Albums()) {
    const auto tiers = album->BoxTiers();
    all.insert(all.end(), tiers.begin(), tiers.end());
  }
  return all;
}

void CollectablesManager::Update(const api::collectables::ICollectablesResponse& response) {
  // The season goes first because UpdateStatuses looks albums up in it. The status of an album
  // that is new in this same response would otherwise be dropped.
  if (response.Season) {
    _season->Update(response.Season);
    Updated();
  }
  // Details stay as they were if the response has none. If a game is listed twice the constructor
  // throws before the assignment: the old details remain, and the statuses below are not applied.
  if (response.GameDetails) _gameDetails = CollectablesGameDetails(*response.GameDetails);
  UpdateStatuses(response.UserAlbumsStatus);
  _enableEndOfSeasonTimer = response.EndOfSeasonTimer;
  Updated();
  Updated();
}

void CollectablesManager::Update(const api::collectables::IApplyWildcardResponse& response) {
  UpdateStatuses(response.Statuses);
}

void CollectablesManager::UpdateStatuses(
    const std::vector<std::shared_ptr<api::collectables::IUserAlbumStatus>>& statuses) {
  for (const auto& status : statuses) {
    if (const auto album = _season->FindAlbum(status->AlbumId)) album->Update(*status);
  }
  Updated();
}

// The type of the response picks the overload of the album's Update. Without a matching album no
// event is raised.
template <class Response>
void CollectablesManager::UpdateAlbum(const Response& response) {
  const auto album = _season->FindAlbum(response.AlbumId);
  if (!album) return;
  album->Update(response);
  Updated();
}

void CollectablesManager::Update(const api::collectables::IItemsStatusResponse& response) { UpdateAlbum(response); }
void CollectablesManager::Update(const api::collectables::IBoxesResponse& response) { UpdateAlbum(response); }
void CollectablesManager::Update(const api::collectables::ITradeResultResponse& response) { UpdateAlbum(response); }
void CollectablesManager::Update(const api::collectables::ISetStatusResponse& response) { UpdateAlbum(response); }
void CollectablesManager::Update(const api::shared::ICollectablesBoxAward& award) { UpdateAlbum(award); }

void CollectablesManager::Update(const UncollectedRewardList& rewards) {
  UncollectedRewardList admitted;
  RewardList items;
  for (const auto& reward : rewards) {
    // A reward without an item is left out of both lists, so they stay parallel: items[i] belongs
    // to admitted[i].
    if (!reward->Item || !IsAdmitted(*reward)) continue;
    admitted.push_back(reward);
    items.push_back(reward->Item);
  }
  if (admitted.empty()) return;
  _orphanedRewards.UpdateTemplates(items);
  _orphanedRewards.Update(admitted);
}

void CollectablesManager::Update(const api::collectables::IBoxDeliveryFayePush& delivery) {
  const auto album = _season->FindAlbum(delivery.AlbumId);
  if (!album) return;
  // The album gets the delivery before the tier is checked, so an unknown tier does not hold it
  // back. In that case UnrecognisedBoxTierIdEncountered is raised here in place of Updated.
  album->Update(delivery);
  if (std::ranges::any_of(BoxTiers(), [&](const auto& tier) { return tier->Id() == delivery.TierId; })) {
    return Updated();
  }
  Log::Warn(this, "Unrecognised boxTierId: {0}", delivery.TierId);
  UnrecognisedBoxTierIdEncountered(delivery.AlbumId, delivery.TierId);
}

std::optional<OpenedBoxes> CollectablesManager::Update(const api::collectables::IOpenedBoxResponse& response) {
  const auto album = _season->FindAlbum(response.AlbumId);
  if (!album) return std::nullopt;
  // Open runs while the arguments are evaluated, so it sees the album before Finish updates it.
  return Finish(*album, response, {Open(*album, response.ItemStateUpdates, response.BoxModCategory)});
}

std::optional<OpenedBoxes> CollectablesManager::Update(const api::collectables::IOpenedBoxesResponse& response) {
  const auto album = _season->FindAlbum(response.AlbumId);
  if (!album) return std::nullopt;
  std::vector<OpenedBoxItem> boxes;
  // The album stays unchanged until Finish, so each box is compared with the same old state. If
  // two boxes both hold card 7 and the player had none, both list it as new.
  for (const auto& box : response.Boxes) {
    boxes.push_back(Open(*album, box->ItemStateUpdates, box->BoxModCategory));
    boxes.back().AdditionalRewards = box->BoxAdditionalRewards;
    for (const auto& additional : box->ItemAdditionalRewards) {
      // Additional rewards name their card by id and are looked up only among the cards of this
      // box. AllItems can hold nulls, hence the check.
      for (const auto& item : boxes.back().AllItems) {
        if (item && item->Id() == additional->ItemId) item->SetAdditionalRewards(additional->Rewards);
      }
    }
  }
  return Finish(*album, response, std::move(boxes));
}

// Call before the album is updated, because afterwards no card is new.
OpenedBoxItem CollectablesManager::Open(Album& album, const std::vector<std::shared_ptr<IItemStateUpdate>>& updates,
                                        std::optional<BoxModCategory> category) const {
  OpenedBoxItem box{.BoxModifierCategory = ToBoxModifierCategory(category)};
  for (const auto& update : updates) {
    const auto item = album.FindItem(update->ItemId);
    // A card that the album does not know is kept here as null, so AllItems matches the updates by
    // position: updates for 7 and an unknown 99 give card 7 and null. NewItems and SpecialItems
    // hold no nulls.
    box.AllItems.push_back(item);
    if (item && !item->UserHasItem()) box.NewItems.push_back(item);
    if (item && item->Category() != ItemCategory::Standard) box.SpecialItems.push_back(item);
  }
  return box;
}

template <class Response>
OpenedBoxes CollectablesManager::Finish(Album& album, const Response& response, std::vector<OpenedBoxItem> boxes) {
  // The response carries the new total, so the points gained are the difference from the album's
  // balance: 150 against 120 gives 30. This must be worked out before album.Update.
  const OpenedBoxes opened{.AlbumId = album.Id(),
                           .AdditionalDuplicatePoints = response.DuplicateBalance - album.DuplicatesBalance(),
                           .SpecialDuplicatePoints = response.SpecialDuplicateBalance.value_or(0),
                           .OpenedBoxItems = std::move(boxes),
                           .DuplicateUpdates = response.DuplicateUpdates};
  album.Update(response);
  // Raised after the album's update, so listeners that look at the album see it with the boxes
  // already opened.
  BoxesOpened(opened);
  Updated();
  return opened;
}

// The first match wins: each album is asked before its own sets, and the orphaned rewards come
// last.
std::shared_ptr<api::shared::IUncollectedReward> CollectablesManager::GetUncollectedReward(
    const api::shared::IReward& reward) const {
  for (const auto& album : Albums()) {
    if (auto found = album->RewardStates().GetUncollectedReward(reward)) return found;
    for (const auto& set : album->Sets()) {
      if (auto found = set->RewardStates().GetUncollectedReward(reward)) return found;
    }
  }
  return _orphanedRewards.GetUncollectedReward(reward);
}

// The list does not say who owns which reward, so each collection is given the whole of it.
void CollectablesManager::Collect(const RewardList& rewards) {
  for (const auto& album : Albums()) {
    album->RewardStates().Collect(rewards);
    for (const auto& set : album->Sets()) set->RewardStates().Collect(rewards);
  }
  _orphanedRewards.Collect(rewards);
}

void CollectablesManager::ResetCollectableItemsStatusInAlbum(int albumId) {
  if (const auto album = _season->FindAlbum(albumId)) album->ResetCollectableItemsStatus();
}

void CollectablesManager::ResetCollectableItemsStatusInSet(int setId) {
  // Only the set id is known here, not its album, so the call goes to all albums.
  for (const auto& album : Albums()) album->ResetCollectableItemsStatusInSet(setId);
}

void CollectablesManager::DoReset() {
  _season->Dispose();
  _gameDetails.Reset();
  // Raised last, so that listeners find the season disposed of and the game details empty.
  Reset();
}

void CollectablesManager::OnAlbumsAdded(const AlbumList& albums) {
  // Followed before AlbumsAdded is raised, so a reward that unlocks while its listeners run is
  // already passed on.
  for (const auto& album : albums) Follow(album->RewardStates());
  AlbumsAdded(albums);
}

void CollectablesManager::OnSetsAdded(const SetList& sets) {
  for (const auto& set : sets) {
    Follow(set->RewardStates());
    // A set that is already complete when it arrives is reported at once, and its Completed event
    // is not followed. Any other set is reported when it completes.
    if (set->IsCompleted()) {
      AlbumOrSetCompleted(set->Rewards());
    } else {
      set->Completed += {this, std::ref(AlbumOrSetCompleted)};
    }
  }
}

void CollectablesManager::Follow(const RewardCollection& rewards) {
  rewards.RewardsUnlocked += {this, std::ref(RewardsUnlocked)};
  rewards.RewardsUpdated += {this, std::ref(RewardsUpdated)};
}

}  // namespace qs::collectables
