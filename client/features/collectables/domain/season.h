#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/collectables/domain/album.h"

namespace qs::collectables {

// The season of the cards, with its albums. It is empty until the backend sends one, and after Dispose.
class Season final : public Object {
 public:
  explicit Season(std::shared_ptr<utils::ITime> time);

  mutable Event<> Updated;

  mutable Event<const AlbumList&> AlbumsAdded;
  mutable Event<const AlbumList&> AlbumsRemoved;
  mutable Event<const SetList&> SetsAdded;
  mutable Event<const SetList&> SetsRemoved;
  mutable Event<const ItemList&> ItemsAdded;
  mutable Event<const ItemList&> ItemsRemoved;
  mutable Event<const BoxTierList&> BoxTiersAdded;
  mutable Event<const BoxTierList&> BoxTiersRemoved;
  mutable Event<const RewardList&> AlbumOrSetCompleted;

  bool IsConfigured() const { return _configuration != nullptr; }
  int Id() const;       // -1 until the backend has sent a season
  int AssetId() const;  // likewise
  std::string Name() const;
  std::string CompletionMessage() const;
  RewardList Rewards() const;

  utils::ILifecycle& Lifecycle() const;
  // Runs from the time at which screens begin to count down.
  utils::ILifecycle& CountDownLifecycle() const;

  // The first one is the current album.
  AlbumList Albums() const { return _albums.Values(); }
  std::shared_ptr<Album> FirstAlbum() const { return _albums.First(); }
  std::shared_ptr<Album> FindAlbum(int id) const { return _albums.Find(id); }

  void Update(std::shared_ptr<api::collectables::ISeasonConfiguration> configuration);
  // Removes everything. Another Update fills it again.
  void Dispose();

 private:
  DateTime StartTime() const;
  DateTime EndTime() const;
  DateTime CountdownStart() const;

  void UpdateAlbums();
  std::shared_ptr<Album> CreateAlbum(Album::Configuration configuration);
  void RemoveAlbums(const AlbumList& albums);

  const std::shared_ptr<utils::ITime> _time;
  std::shared_ptr<api::collectables::ISeasonConfiguration> _configuration;
  collections::IdMap<std::shared_ptr<Album>> _albums;
  const std::shared_ptr<utils::IMutableLifecycle> _lifecycle;
  const std::shared_ptr<utils::IMutableLifecycle> _countDownLifecycle;
};

}  // namespace qs::collectables
