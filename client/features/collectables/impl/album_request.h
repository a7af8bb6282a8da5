#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/exception.h"
#include "base/task.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/impl/collectables_errors.h"

namespace qs::collectables {

// Exists while a request changes the albums. It keeps the store alive, because a request that still runs when the
// client quits outlives the models.
class AlbumChange final {
 public:
  explicit AlbumChange(CollectablesManager& store) : _store(Self(&store)) { ++_store->RunningChanges; }
  AlbumChange(const AlbumChange&) = delete;
  AlbumChange& operator=(const AlbumChange&) = delete;
  ~AlbumChange() { --_store->RunningChanges; }

 private:
  const std::shared_ptr<CollectablesManager> _store;
};

// Sends a request about the current album and puts the response into the store. Throws before it sends anything if
// there is no album.
//
//   co_await SendForAlbum(_store, [&](int albumId) { return _api.GetBoxes(albumId); });
template <class Send>
auto SendForAlbum(CollectablesManager& store, Send send) -> decltype(send(0)) {
  const auto album = CollectablesExtensions::GetCurrentAlbum(store);
  if (!album) throw InvalidOperationException("There is no album of collectables.");
  const AlbumChange change(store);
  try {
    auto response = co_await send(album->Id());
    store.Update(*response);
    co_return response;
  } catch (...) {
    LogCollectablesError(std::current_exception());
    throw;
  }
}

}  // namespace qs::collectables
