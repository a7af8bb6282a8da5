/*
 * Keeps the albums in step with the season's configuration and passes their events on as its own,
 * so that listeners need not follow single albums. Update merges the albums and then starts the
 * two lifecycles, which read their times back from the current configuration. Dispose empties the
 * season, after which the getters return their fallbacks until the next Update.
 */
#include "client/features/collectables/domain/season.h"

#include <functional>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/features/collectables/domain/impl/merge.h"

namespace qs::collectables {

// The lifecycles get _time, which is declared before them and so is already set; the parameter has
// been moved from by then. Their lambdas look up the times when called and thus follow a new
// configuration.
Season::Season(std::shared_ptr<utils::ITime> time)
    : _time(std::move(time)),
      _lifecycle(Make<utils::Lifecycle>(
          _time, [this] { return StartTime(); }, [this] { return EndTime(); })),
      _countDownLifecycle(
          Make<utils::Lifecycle>(_time, [this] { return CountdownStart(); }, [this] { return EndTime(); })) {}

int Season::Id() const { return _configuration ? _configuration->Id : -1; }
int Season::AssetId() const { return _configuration ? _configuration->AssetId : -1; }
std::string Season::Name() const { return _configuration ? _configuration->Name : ""; }
std::string Season::CompletionMessage() const { return _configuration ? _configuration->CompletionMessage : ""; }
RewardList Season::Rewards() const {
  return _configuration ? _configuration->Rewards.value_or(RewardList()) : RewardList();
}

utils::ILifecycle& Season::Lifecycle() const { return *_lifecycle; }
utils::ILifecycle& Season::CountDownLifecycle() const { return *_countDownLifecycle; }

DateTime Season::StartTime() const { return _configuration ? _configuration->StartTs : DateTime(); }
DateTime Season::EndTime() const { return _configuration ? _configuration->EndTs : DateTime(); }
// Without a countdown time the countdown starts at the end, so it has no length.
DateTime Season::CountdownStart() const {
  return _configuration ? _configuration->CountdownTs.value_or(EndTime()) : EndTime();
}

void Season::Update(std::shared_ptr<api::collectables::ISeasonConfiguration> configuration) {
  _configuration = std::move(configuration);
  if (_configuration->Albums) UpdateAlbums();
  // Comes after the new configuration is in place, since the lifecycles take their times from it.
  _lifecycle->Init();
  _countDownLifecycle->Init();
  Updated();
}

void Season::Dispose() {
  // Cleared first, so that listeners to the removals below already see a season without
  // configuration.
  _configuration = nullptr;
  _lifecycle->Dispose();
  _lifecycle->RefreshState(utils::LifecycleState::Unknown);
  _countDownLifecycle->Dispose();
  // A copy that outlasts the removal, because AlbumsRemoved still needs the list.
  const auto albums = Albums();
  RemoveAlbums(albums);
  _albums.Clear();  // the next season's first album is the current one again
  AlbumsRemoved(albums);
}

void Season::UpdateAlbums() {
  const auto merged =
      Merge(_albums, *_configuration->Albums, [this](const auto& configuration) { return CreateAlbum(configuration); });
  if (!merged.Added.empty()) AlbumsAdded(merged.Added);
  if (merged.Missing.empty()) return;
  RemoveAlbums(merged.Missing);
  AlbumsRemoved(merged.Missing);
}

std::shared_ptr<Album> Season::CreateAlbum(Album::Configuration configuration) {
  auto album = Make<Album>(_time, std::move(configuration));
  // Passed by reference, so that the album raises the season's own event and not a copy of it.
  album->BoxTiersAdded += {this, std::ref(BoxTiersAdded)};
  album->BoxTiersRemoved += {this, std::ref(BoxTiersRemoved)};
  album->SetsAdded += {this, std::ref(SetsAdded)};
  album->SetsRemoved += {this, std::ref(SetsRemoved)};
  album->SetCompleted += {this, std::ref(AlbumOrSetCompleted)};
  album->ItemsAdded += {this, std::ref(ItemsAdded)};
  album->ItemsRemoved += {this, std::ref(ItemsRemoved)};
  album->Completed += {this, std::ref(AlbumOrSetCompleted)};
  return album;
}

// Collects the contents before each Dispose, while the album still lists them, and reports them
// once for all the albums, even if there are none.
void Season::RemoveAlbums(const AlbumList& albums) {
  SetList sets;
  ItemList items;
  for (const auto& album : albums) {
    for (const auto& each : album->AllItems()) items.push_back(each);
    for (const auto& each : album->Sets()) sets.push_back(each);
    _albums.Remove(album->Id());
    album->Dispose();
  }
  SetsRemoved(sets);
  ItemsRemoved(items);
}

}  // namespace qs::collectables
