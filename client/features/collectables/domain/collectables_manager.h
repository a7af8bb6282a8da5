#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/features/collectables/domain/game_details.h"
#include "client/features/collectables/domain/opened_boxes.h"
#include "client/features/collectables/domain/season.h"

namespace qs::collectables {

// What the player has of several albums, from a response that the store does not know.
struct AlbumStatusesUpdate {
  std::vector<std::shared_ptr<api::collectables::IUserAlbumStatus>> Statuses;
};

// Keeps the season's albums and what the player has of them. It sends no requests: whoever gets a response of the
// collectables backend passes it to Update.
class CollectablesManager final : public Object {
 public:
  explicit CollectablesManager(std::shared_ptr<utils::ITime> time);

  mutable Event<> Updated;  // raised several times by some updates
  mutable Event<> Reset;

  mutable Event<const AlbumList&> AlbumsAdded;
  mutable Event<const AlbumList&> AlbumsRemoved;
  mutable Event<const BoxTierList&> BoxTiersAdded;
  mutable Event<const BoxTierList&> BoxTiersRemoved;
  mutable Event<int, int> UnrecognisedBoxTierIdEncountered;  // album id, tier id
  mutable Event<const OpenedBoxes&> BoxesOpened;
  mutable Event<const RewardList&> AlbumOrSetCompleted;  // a set that completes later reports it twice

  // The rewards of any album or set.
  mutable Event<const RewardList&> RewardsUnlocked;
  mutable Event<> RewardsUpdated;

  int RunningChanges = 0;  // requests that change the albums

  const collectables::Season& Season() const { return *_season; }
  AlbumList Albums() const { return _season->Albums(); }
  std::shared_ptr<Album> FirstAlbum() const { return _season->FirstAlbum(); }  // may be null
  BoxTierList BoxTiers() const;                                                // of all albums
  const CollectablesGameDetails& GameDetails() const { return _gameDetails; }
  // Whether screens count down to the end of the season. Empty if the backend's last response does not say.
  std::optional<bool> EnableEndOfSeasonTimer() const { return _enableEndOfSeasonTimer; }
  // Rewards that belong to no album and no set.
  RewardList OrphanedRewards() const { return _orphanedRewards.UnlockedRewards(); }

  // What names an album that the season does not have is ignored.
  void Update(const api::collectables::ICollectablesResponse& response);
  void Update(const api::collectables::IItemsStatusResponse& response);
  void Update(const api::collectables::IBoxesResponse& response);
  void Update(const api::collectables::ITradeResultResponse& response);
  void Update(const api::collectables::ISetStatusResponse& response);
  void Update(const api::shared::ICollectablesBoxAward& award);
  void Update(const api::collectables::IApplyWildcardResponse& response);
  void Update(const AlbumStatusesUpdate& update) { UpdateStatuses(update.Statuses); }
  // All rewards that wait for the player.
  void Update(const UncollectedRewardList& rewards);
  void Update(const api::collectables::IBoxDeliveryFayePush& delivery);
  // Both return nothing if the season does not have the album.
  std::optional<OpenedBoxes> Update(const api::collectables::IOpenedBoxResponse& response);
  std::optional<OpenedBoxes> Update(const api::collectables::IOpenedBoxesResponse& response);

  // Null until the player has received the reward.
  std::shared_ptr<api::shared::IUncollectedReward> GetUncollectedReward(const api::shared::IReward& reward) const;
  void Collect(const RewardList& rewards);

  // For a replay: takes the player's cards back.
  void ResetCollectableItemsStatusInAlbum(int albumId);
  void ResetCollectableItemsStatusInSet(int setId);

  // Removes the season.
  void DoReset();

 private:
  template <class Response>
  void UpdateAlbum(const Response& response);
  void UpdateStatuses(const std::vector<std::shared_ptr<api::collectables::IUserAlbumStatus>>& statuses);
  OpenedBoxItem Open(Album& album, const std::vector<std::shared_ptr<api::collectables::IItemStateUpdate>>& updates,
                     std::optional<api::collectables::BoxModCategory> category) const;
  template <class Response>
  OpenedBoxes Finish(Album& album, const Response& response, std::vector<OpenedBoxItem> boxes);

  void Follow(const RewardCollection& rewards);

  void OnAlbumsAdded(const AlbumList& albums);
  void OnSetsAdded(const SetList& sets);

  const std::shared_ptr<collectables::Season> _season;
  RewardCollection _orphanedRewards;
  CollectablesGameDetails _gameDetails;
  std::optional<bool> _enableEndOfSeasonTimer;
};

}  // namespace qs::collectables
